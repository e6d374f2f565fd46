namespace Ostrevia.Game;

/// <summary>The model of a window that shows the player what some notifications would tell. These are dropped when it opens, and while it is on top.</summary>
public interface ISettlesNotifications
{
    /// <summary>Other notifications go on over this window, as they do over the plain city.</summary>
    bool ShowsNotifications => false;

    bool Settles(INotificationProvider notification);
}

/// <summary>Shows short notifications, one after another, while the player looks at the city.</summary>
public interface IInGameNotificationsService
{
    /// <summary>While locked, notifications wait.</summary>
    void Lock(bool isLocked);

    /// <summary>While not enabled, new notifications are dropped.</summary>
    void SetEnable(bool enable);

    void AddNotification(INotificationProvider notificationProvider);

    /// <summary>Takes back those that still wait. One that is on the screen stays.</summary>
    void RemoveNotifications(Predicate<INotificationProvider> isPointless);
}
