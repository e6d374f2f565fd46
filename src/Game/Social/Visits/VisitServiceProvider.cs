namespace Ostrevia.Game;

/// <summary>Forwards to the visits once they are there.</summary>
public sealed class VisitServiceProvider : IVisitServiceProvider
{
    IVisitService? _visitService;

    public event Action? OnVisitFriend;
    public event Action? OnReturnHome;

    public bool IsVisiting => _visitService?.IsVisiting ?? false;

    public void SetDependency(IVisitService visitService)
    {
        _visitService = visitService;
        visitService.OnReturnHome += () => OnReturnHome.CallEach();
        visitService.OnVisitFriend += () => OnVisitFriend.CallEach();
    }
}
