namespace Ostrevia.Game;

/// <summary>Tells whether the player is in a friend's city. Services that are created before the visits can ask for this.</summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }
}
