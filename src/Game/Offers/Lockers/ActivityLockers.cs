namespace Ostrevia.Game;

// Each class in this file watches one activity of the player that no offer may interrupt.

sealed class TutorialOfferPopupWindowLocker(GameState state) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => state is { Loaded: true, TutorialIsActive: false };
}

/// <summary>Watches for open windows. The panel that lists the fleet is no window, but the player reads it like one.</summary>
sealed class WindowQueueOfferPopupWindowLocker(IWindowQueueController queue, IMainScreen hud) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !queue.HasWindowsInQueue && !hud.TransportTrackingPanelIsVisible;
}

sealed class VisitOfferPopupWindowLocker(IVisitServiceProvider visits) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !visits.IsVisiting;
}

/// <summary>Watches for a player who has asked where a quest can be done. He counts as busy with the quest until a window closes.</summary>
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
/// Watches for presses. The offers stay locked for a moment after the last press. A click that closes a window is often followed by another
/// click, which must not hit a price.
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
