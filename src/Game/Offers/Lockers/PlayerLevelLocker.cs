namespace Ostrevia.Game;

public interface IPlayerLevelLocker
{
    /// <summary>Whether the locker is waiting for the window of a new level to open or to close.</summary>
    bool Lock { get; }
}

public sealed class PlayerLevelOfferPopupWindowLocker : IOfferPopupWindowLocker, IPlayerLevelLocker
{
    /// <summary>
    /// How long the locker waits for the window of a new level, in seconds. The window itself waits up to seven seconds for the next icon of
    /// experience to reach the main screen.
    /// </summary>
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
