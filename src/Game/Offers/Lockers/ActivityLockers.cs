namespace Ostrevia.Game;

// Each watches one thing that a popup must not interrupt.

sealed class TutorialOfferPopupWindowLocker(GameState state) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => state is { Loaded: true, TutorialIsActive: false };
}

/// <summary>The panel that lists the fleet is no window, but read like one.</summary>
sealed class WindowQueueOfferPopupWindowLocker(IWindowQueueController queue, IMainScreen hud) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !queue.HasWindowsInQueue && !hud.TransportTrackingPanelIsVisible;
}

sealed class VisitOfferPopupWindowLocker(IVisitServiceProvider visits) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !visits.IsVisiting;
}

/// <summary>A player who is led to a quest is busy with it until some window closes.</summary>
sealed class RedirectOfferPopupWindowLocker : IOfferPopupWindowLocker
{
    bool _isLocked;

    public RedirectOfferPopupWindowLocker(IRedirectEventDispatcher redirects, IWindowQueueController queue)
    {
        redirects.OnRedirectQuestEvent += () => _isLocked = true;
        queue.OnWindowDeactivated += _ => _isLocked = false;
    }

    public bool CanShowWindow() => !_isLocked;
}

/// <summary>
/// Stays locked for a moment after the last press: a click that closes a window often goes on to the editor or to
/// another window, and the next click of a busy player must not land on a price.
/// </summary>
sealed class InputOfferPopupWindowLocker : IOfferPopupWindowLocker
{
    const double QuietSeconds = 3;

    readonly Stage _stage;
    double _lockedUntil;

    public InputOfferPopupWindowLocker(Stage stage)
    {
        _stage = stage;
        stage.Input.Add(_ =>
        {
            if (IsInUse) _lockedUntil = stage.Now + QuietSeconds;
        });
    }

    bool IsInUse => _stage.Device is not { Buttons: PointerButtons.None, Wheel: 0, Pressed.Count: 0, Held.Count: 0 };

    public bool CanShowWindow() => !IsInUse && _stage.Now >= _lockedUntil;
}
