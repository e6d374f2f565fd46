namespace Ostrevia.Game;

/// <summary>
/// Tells whether the player is in another player's city. Many services need this before <see cref="IVisitService"/> is created: until then, the
/// answer is no.
/// </summary>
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
