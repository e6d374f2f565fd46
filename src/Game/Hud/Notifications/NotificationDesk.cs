namespace Ostrevia.Game;

/// <summary>Creates notifications, each with the services that its kind needs, and passes them to the service that shows them.</summary>
public sealed class NotificationDesk(ServicesSystem services, IInGameNotificationsService notifications, GameState state)
{
    public void Add<T>(params object[] extra) where T : INotificationProvider => notifications.AddNotification(services.New<T>(extra));

    /// <summary>
    /// Adds a notification about something that the player has done himself. While the game restores his city, old deeds are announced again,
    /// so such a notification is dropped. For things that happen by themselves, use <see cref="Add{T}"/>: they are news even if the player was
    /// away.
    /// </summary>
    public void AddDeed<T>(params object[] extra) where T : INotificationProvider
    {
        if (!state.IsRestoring) Add<T>(extra);
    }

    /// <summary>Removes notifications that have not been shown yet although their reason is gone.</summary>
    public void TakeBack(Predicate<INotificationProvider> isPointless) => notifications.RemoveNotifications(isPointless);
}
