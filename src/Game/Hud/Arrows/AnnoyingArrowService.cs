namespace Ostrevia.Game;

/// <summary>
/// Shows an arrow that disappears when the player presses anywhere, and comes back five seconds later. While a lesson runs or a window is open,
/// the arrow does not come back. After the player has asked where a quest can be done, the arrow stays away until it is started anew.
/// </summary>
public interface IAnnoyingArrowService
{
    /// <param name="action">is called when the player presses anywhere while the arrow is visible; it has to hide the arrow</param>
    void StartAnnoying(ArrowType arrowType, Func<ArrowPlace?> getPosition, Action? action, bool startImmediately);

    /// <summary>Keeps the arrow from coming back. A visible arrow stays until the player presses anywhere.</summary>
    void CancelAnnoying();

    // Nothing in the game uses the members below.
    bool IsActive { get; }
}

public sealed class AnnoyingArrowService : IAnnoyingArrowService
{
    public const int DelaySeconds = 5;

    readonly IArrowService _arrow;
    readonly IWindowQueueController _windows;
    readonly GameState _state;
    Action? _show;
    int _waited;

    public AnnoyingArrowService(IArrowService arrow, ITimeService time, IRedirectEventDispatcher redirects, IWindowQueueController windows, GameState state)
    {
        _arrow = arrow;
        _windows = windows;
        _state = state;
        time.OnPerSecondUpdate += CountSecond;
        redirects.OnRedirectQuestEvent += CancelAnnoying;
    }

    public bool IsActive => _show is not null;

    public void StartAnnoying(ArrowType arrowType, Func<ArrowPlace?> getPosition, Action? action, bool startImmediately)
    {
        _show = () => _arrow.ShowScreenWithoutBlockScreen(arrowType, getPosition, action);
        _waited = 0;
        if (startImmediately) _show();
    }

    public void CancelAnnoying() => _show = null;

    void CountSecond()
    {
        _waited = _show is null || _arrow.IsArrowActive || _state.TutorialIsActive ? 0 : _waited + 1;
        if (_waited < DelaySeconds || _windows.HasWindowsInQueue) return;
        _waited = 0;
        _show?.Invoke();
    }
}

public static class AnnoyingArrowServiceRegister
{
    public static void AddAnnoyingArrowService(this ServicesSystem services) => services.Add<IAnnoyingArrowService, AnnoyingArrowService>();
}
