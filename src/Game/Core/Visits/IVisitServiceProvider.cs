namespace Ostrevia.Game;

/// <summary>Tells whether the player is in a friend's city. It serves the services that are created before the visits.</summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }
}
