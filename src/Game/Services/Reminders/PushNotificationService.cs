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

/// <summary>
/// Shows reminders on the player's desktop while the game is minimised. While the player sees the game, none comes. Nor does any after the end
/// of the program, since a desktop keeps no reminders for later.
/// </summary>
public sealed class DesktopPushNotificationService : IPushNotificationService
{
    readonly IDesktop _desktop;
    readonly ILocalizationService _texts;
    readonly ITimeService _time;
    readonly DeviceInput _device;
    readonly Dictionary<PushNotificationType, (PushNotification Notification, DateTimeOffset FireTime)> _planned = [];

    public DesktopPushNotificationService(IDesktop desktop, ILocalizationService texts, ITimeService time, Stage stage)
    {
        _desktop = desktop;
        _texts = texts;
        _time = time;
        _device = stage.Device;
        time.OnUnscaledUpdate += ShowDue;
        time.OnApplicationQuitEvent += ClearAllNotification;
    }

    public bool IsEnabled => true;

    /// <summary>Does nothing, since desktops let every program show notifications.</summary>
    public void RequestNotificationPermission() { }

    public void ClearAllNotification()
    {
        _planned.Clear();
        _desktop.WithdrawNotes();
    }

    public void AddNotification(PushNotification notification, DateTimeOffset fireTime) => _planned[notification.Type] = (notification, fireTime);

    /// <summary>Shows the reminder that is due. After a sleep of the computer several may be due: then only the latest of them is shown.</summary>
    void ShowDue()
    {
        // In the first frame of a pause, the reminders of the last pause are still there.
        if (!_time.IsPaused || !_device.Minimised) return;

        var due = _planned.Values.Where(planned => planned.FireTime.ToUnixTimeSeconds() <= _time.NowUtcUnixTime).ToList();
        if (due.Count == 0) return;
        foreach (var (passed, _) in due) _planned.Remove(passed.Type);
        var notification = due.MaxBy(planned => planned.FireTime).Notification;
        string text = _texts.Localize(notification.MessageLocalizeKey);
        _desktop.Notify((int)notification.Type, GameConst.GAME_NAME, text, Assets.Picture(notification.LargeIconKey));
    }
}

/// <summary>Only writes to the log how long it is until each reminder: for a game without a window.</summary>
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
        if (services.Get<Stage>().Desktop is { } desktop) services.Add<IPushNotificationService, DesktopPushNotificationService>(desktop);
        else services.Add<IPushNotificationService, MocPushNotificationService>();
        services.New<RequestNotificationPermissionController>().RequestNotificationPermission();
    }
}
