namespace Ostrevia.Game;

/// <summary>Tells services that come before the visits whether the player is in a friend's city.</summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }
}
