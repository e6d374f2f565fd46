namespace Ostrevia.Game;

/// <summary>
/// Tells whether the player is in another player's city. The service for visits belongs to a higher area, so lower areas need this interface.
/// </summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }
}
