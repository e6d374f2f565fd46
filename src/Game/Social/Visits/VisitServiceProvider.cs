namespace Ostrevia.Game;

/// <summary>Tells services that come before the visits whether the player is in a friend's city.</summary>
public interface IVisitServiceProvider
{
    event Action OnVisitFriend;
    event Action OnReturnHome;

    bool IsVisiting { get; }

    void Setup(IVisitService visitService);
}

public sealed class VisitServiceProvider : IVisitServiceProvider
{
    IVisitService? _visitService;

    public event Action? OnVisitFriend;
    public event Action? OnReturnHome;

    public bool IsVisiting => _visitService?.IsVisiting ?? false;

    public void Setup(IVisitService visitService)
    {
        _visitService = visitService;
        visitService.OnReturnHome += () => OnReturnHome.CallEach();
        visitService.OnVisitFriend += () => OnVisitFriend.CallEach();
    }
}
