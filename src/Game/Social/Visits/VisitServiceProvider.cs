namespace Ostrevia.Game;

/// <summary>Tells services that come before the visits whether the player is in a friend's city.</summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }
}

/// <summary>The player is always at home.</summary>
public sealed class StandInVisits : IVisitServiceProvider
{
    public event Action OnVisitFriend { add { } remove { } }
    public event Action OnReturnHome { add { } remove { } }

    public bool IsVisiting => false;
}

public static class VisitServiceInstaller
{
    public static void AddVisitServiceProvider(this ServicesSystem services) => services.Add<IVisitServiceProvider, StandInVisits>();
}
