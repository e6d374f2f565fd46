namespace Ostrevia.Game;

/// <summary>Tells of something to collect in a pass. The window of that pass settles it.</summary>
public interface IPassNotification : INotificationProvider
{
    IBattlePass BattlePass { get; }
}
