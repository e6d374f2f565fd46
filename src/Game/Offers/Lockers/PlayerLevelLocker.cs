namespace Ostrevia.Game;

public interface IPlayerLevelLocker
{
    /// <summary>From a new level until its window has closed.</summary>
    bool Lock { get; }
}

public sealed class PlayerLevelOfferPopupWindowLocker : IOfferPopupWindowLocker, IPlayerLevelLocker
{
    /// <summary>The level's window waits up to seven seconds for the experience to fly in. One that has not come by now will not come.</summary>
    const int MostSecondsWithoutWindow = 10;

    readonly IWindowQueueController _queue;
    int _secondsLeft;

    public PlayerLevelOfferPopupWindowLocker(
        IPlayerLevelDispatcher levels,
        IPlayerLevelWindowDeactivateMediator levelWindow,
        IWindowQueueController queue,
        ITimeService time)
    {
        _queue = queue;
        levels.OnNewLevel += _ => _secondsLeft = MostSecondsWithoutWindow;
        levelWindow.CanShowOfferPopupWindowEvent += () => _secondsLeft = 0;
        time.OnPerSecondUpdate += CountDown;
    }

    public bool Lock => _secondsLeft > 0;

    public bool CanShowWindow() => !Lock;

    void CountDown()
    {
        if (Lock) _secondsLeft = _queue.HasWindowsInQueue ? MostSecondsWithoutWindow : _secondsLeft - 1;
    }
}
