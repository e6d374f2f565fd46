namespace Ostrevia.Game;

// The lockers in this file are not in use at present. Any of them can be added through IOfferPopupWindowLockerContainer.

/// <summary>Keeps offers and live events from opening by themselves for ten seconds after something has ended, such as a lesson.</summary>
public abstract class DelayOfferPopupWindowLocker(ITimeService time) : IOfferPopupWindowLocker
{
    const int DelaySeconds = 10;

    long _lockedUntil;

    public bool CanShowWindow() => time.NowUtcUnixTime >= _lockedUntil;

    protected void Lock() => _lockedUntil = time.NowUtcUnixTime + DelaySeconds;
}

public sealed class PlayerLevelDelayOfferPopupWindowLocker : DelayOfferPopupWindowLocker
{
    public PlayerLevelDelayOfferPopupWindowLocker(IPlayerLevelWindowDeactivateMediator levelWindow, ITimeService time) : base(time) =>
        levelWindow.CanShowOfferPopupWindowEvent += Lock;
}

public sealed class TutorialDelayOfferPopupWindowLocker : DelayOfferPopupWindowLocker
{
    public TutorialDelayOfferPopupWindowLocker(ITutorialSystemEventDispatcher tutorials, ITimeService time) : base(time) =>
        tutorials.OnFinishedTutorial += _ => Lock();
}

public sealed class QuestPanelOfferPopupWindowLocker(IMainScreen hud) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => !hud.IsQuestShortPanelOpened;
}
