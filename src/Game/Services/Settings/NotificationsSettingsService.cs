namespace Ostrevia.Game;

/// <summary>Tells whether reminders are planned: both the player and the device must allow them.</summary>
public interface INotificationsSettingsService
{
    bool IsNotificationsEnabled { get; }

    /// <summary>Whether the player wants reminders.</summary>
    bool IsNotificationsInGameEnabled { get; }

    /// <summary>Whether the device lets the game show reminders.</summary>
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
