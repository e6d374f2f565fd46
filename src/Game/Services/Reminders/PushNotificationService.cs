namespace Ostrevia.Game;

/// <summary>The device's side of reminders.</summary>
public interface IPushNotificationService
{
    /// <summary>The device lets the game notify.</summary>
    bool IsEnabled { get; }

    void RequestNotificationPermission();
    void ClearAllNotification();
    void AddNotification(PushNotification notification, DateTimeOffset fireTime);
}

/// <summary>A desktop keeps no reminders for a program that does not run: they go to the log.</summary>
public sealed class MocPushNotificationService(ITimeService time) : IPushNotificationService
{
    public bool IsEnabled => true;

    public void RequestNotificationPermission() { }

    public void ClearAllNotification() { }

    public void AddNotification(PushNotification notification, DateTimeOffset fireTime) =>
        Log.Info($"timeInterval: {fireTime.ToUnixTimeSeconds() - time.NowUtcUnixTime}");
}

/// <summary>Asks for the permission to notify once in the life of an installation.</summary>
public sealed class RequestNotificationPermissionController(IPushNotificationService device, SettingsStore settings)
{
    const string REQUEST_NOTIFICATION_PERMISSON_PLAYER_PREFS_KEY = "request_notification_permission_pp_key";

    public void RequestNotificationPermission()
    {
        Log.Info("RequestNotificationPermissionController::RequestNotificationPermission");
        if (settings.GetNumber(REQUEST_NOTIFICATION_PERMISSON_PLAYER_PREFS_KEY) != 0) return;
        device.RequestNotificationPermission();
        settings.Set(REQUEST_NOTIFICATION_PERMISSON_PLAYER_PREFS_KEY, 1);
        settings.Save();
    }
}

public static class PushNotificationServiceRegister
{
    public static void AddPushNotificationService(this ServicesSystem services)
    {
        services.Add<IPushNotificationService, MocPushNotificationService>();
        services.New<RequestNotificationPermissionController>().RequestNotificationPermission();
    }
}
