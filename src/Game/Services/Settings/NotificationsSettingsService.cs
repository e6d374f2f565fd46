namespace Ostrevia.Game;

/// <summary>Whether reminders are planned: both the player and the device must allow them.</summary>
public interface INotificationsSettingsService
{
    bool IsNotificationsEnabled { get; }

    /// <summary>The player's choice.</summary>
    bool IsNotificationsInGameEnabled { get; }

    /// <summary>The device's permission.</summary>
    bool IsNotificationsInSettingsEnabled { get; }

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
