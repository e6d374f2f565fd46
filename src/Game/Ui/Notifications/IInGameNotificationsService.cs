namespace Ostrevia.Game;

/// <summary>
/// The model of a window that shows the same news as some notifications. Such notifications are dropped when the window opens, and while it is
/// on top.
/// </summary>
public interface ISettlesNotifications
{
    /// <summary>Whether other notifications are shown over this window, as they are over the plain city.</summary>
    bool ShowsNotifications => false;

    bool Settles(INotificationProvider notification);
}

/// <summary>Shows short notifications, one after the other, while the player looks at the city.</summary>
public interface IInGameNotificationsService
{
    /// <summary>Makes notifications wait, or lets them go on.</summary>
    void Lock(bool isLocked);

    /// <summary>Switches notifications on or off. While they are off, new notifications are dropped.</summary>
    void SetEnable(bool enable);

    void AddNotification(INotificationProvider notificationProvider);

    /// <summary>Removes notifications that still wait. A notification that is already on the screen stays.</summary>
    void RemoveNotifications(Predicate<INotificationProvider> isPointless);
}
