namespace Ostrevia.Game;

/// <summary>Shows reminders on the player's device.</summary>
public interface IPushNotificationService
{
    /// <summary>Whether the device lets the game show notifications.</summary>
    bool IsEnabled { get; }

    void RequestNotificationPermission();
    void ClearAllNotification();
    void AddNotification(PushNotification notification, DateTimeOffset fireTime);
}

/// <summary>Writes to the log how long it is until each reminder, since desktops show no reminders for a program that is not running.</summary>
public sealed class MocPushNotificationService(ITimeService time) : IPushNotificationService
{
    public bool IsEnabled => true;

    public void RequestNotificationPermission() { }

    public void ClearAllNotification() { }

    public void AddNotification(PushNotification notification, DateTimeOffset fireTime) =>
        Log.Info($"timeInterval: {fireTime.ToUnixTimeSeconds() - time.NowUtcUnixTime}");
}

/// <summary>Asks once for the permission to show notifications.</summary>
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
