namespace Ostrevia.Game;

/// <summary>Creates notifications, each with the services that its kind needs, and passes them to the service that shows them.</summary>
public sealed class NotificationDesk(ServicesSystem services, IInGameNotificationsService notifications, GameState state)
{
    public void Add<T>(params object[] extra) where T : INotificationProvider => notifications.AddNotification(services.New<T>(extra));

    /// <summary>
    /// Adds a notification about something that the player has done himself. Nothing is added while the game restores the city or an event from
    /// the save, since the game then announces old deeds again. For things that happen by themselves, use <see cref="Add{T}"/>: the player must
    /// also hear of them when he was away.
    /// </summary>
    public void AddDeed<T>(params object[] extra) where T : INotificationProvider
    {
        if (!state.IsRestoring) Add<T>(extra);
    }

    /// <summary>
    /// Removes notifications that still wait, and that are pointless by now: their news is no longer true, or the player has already seen it
    /// elsewhere.
    /// </summary>
    public void TakeBack(Predicate<INotificationProvider> isPointless) => notifications.RemoveNotifications(isPointless);
}
