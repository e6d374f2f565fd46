namespace Ostrevia.Game;

/// <summary>
/// Waits until a building sends out its next citizen. The timer runs only while the game is played, and its state is not saved.
/// </summary>
public sealed class WalkerTimer(ITimeService timeService, Random random, Action onComplete) : ITimer
{
    const int ShortestRetry = 2, LongestRetry = 7;

    float _timeLeft;

    public bool IsSet { get; private set; }
    public bool Frozen { get; set; }

    /// <summary>The clock would remove a completed timer. This timer removes itself instead, since it may be set again at once.</summary>
    bool ITimer.IsComplete => false;

    public void Start(float seconds)
    {
        if (!IsSet) timeService.AddTimer(this);
        IsSet = true;
        _timeLeft = seconds;
    }

    /// <summary>Tries again in a few seconds, because the citizen could not leave.</summary>
    public void Retry() => Start(random.Next(ShortestRetry, LongestRetry + 1));

    public void Stop()
    {
        if (IsSet) timeService.RemoveTimer(this);
        IsSet = false;
    }

    void ITimer.Tick(float deltaTime)
    {
        if (Frozen) return;
        _timeLeft -= deltaTime;
        if (_timeLeft > 0) return;
        Stop();
        onComplete.CallEach();
    }
}
