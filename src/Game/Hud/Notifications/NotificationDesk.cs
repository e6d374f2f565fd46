namespace Ostrevia.Game;

/// <summary>Makes notifications, each with the services that its kind needs, and hands them in.</summary>
public sealed class NotificationDesk(ServicesSystem services, IInGameNotificationsService notifications, GameState state)
{
    public void Add<T>(params object[] extra) where T : INotificationProvider => notifications.AddNotification(services.New<T>(extra));

    /// <summary>
    /// Adds a notification about something that the player has done. It is dropped while the game repeats old deeds. What happens by itself is
    /// always news, even if the player was away.
    /// </summary>
    public void AddDeed<T>(params object[] extra) where T : INotificationProvider
    {
        if (!state.IsRestoring) Add<T>(extra);
    }

    /// <summary>Removes notifications that still wait although their reason is gone.</summary>
    public void TakeBack(Predicate<INotificationProvider> isPointless) => notifications.RemoveNotifications(isPointless);
}
