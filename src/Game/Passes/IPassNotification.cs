namespace Ostrevia.Game;

/// <summary>
/// Tells the player that he can collect something in a pass. When he opens the window of that pass, the notification is no longer needed.
/// </summary>
public interface IPassNotification : INotificationProvider
{
    IBattlePass BattlePass { get; }
}
