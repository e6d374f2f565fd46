namespace Ostrevia.Game;

/// <summary>Passes questions on to the visits as soon as they are there.</summary>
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
