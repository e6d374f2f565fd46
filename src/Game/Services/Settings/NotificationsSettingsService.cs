namespace Ostrevia.Game;

/// <summary>Tells whether reminders are planned: both the saved settings and the device must allow them.</summary>
public interface INotificationsSettingsService
{
    bool IsNotificationsEnabled { get; }

    /// <summary>Whether the saved settings allow reminders. The settings window has no switch for this value.</summary>
    bool IsNotificationsInGameEnabled { get; }

    /// <summary>Whether the device lets the game show reminders.</summary>
    bool IsNotificationsInSettingsEnabled { get; }

    // Nothing in the game uses the members below.
    void SetNotificationsEnabled(bool enabled);
}

public sealed class NotificationsSettingsService(SettingsStorageV1 storage, IPushNotificationService device) : INotificationsSettingsService
{
    public bool IsNotificationsEnabled => IsNotificationsInGameEnabled && IsNotificationsInSettingsEnabled;
    public bool IsNotificationsInGameEnabled => storage.NotificationsEnabled;
    public bool IsNotificationsInSettingsEnabled => device.IsEnabled;

    public void SetNotificationsEnabled(bool enabled)
    {
        storage.NotificationsEnabled = enabled;
        storage.SetDirty();
    }
}

public static class NotificationsSettingsServiceRegistrator
{
    public static void AddNotificationsSettingsService(this ServicesSystem services) =>
        services.Add<INotificationsSettingsService, NotificationsSettingsService>();
}
