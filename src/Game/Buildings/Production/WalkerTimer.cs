namespace Ostrevia.Game;

/// <summary>The wait of a building until it sends out its next walker. It counts played time only, and is not saved.</summary>
public sealed class WalkerTimer(ITimeService timeService, Random random, Action onComplete) : ITimer
{
    const int ShortestRetry = 2, LongestRetry = 7;

    float _timeLeft;

    public bool IsSet { get; private set; }
    public bool Frozen { get; set; }

    /// <summary>It leaves the clock by itself, since it may be set again at once.</summary>
    bool ITimer.IsComplete => false;

    public void Start(float seconds)
    {
        if (!IsSet) timeService.AddTimer(this);
        IsSet = true;
        _timeLeft = seconds;
    }

    /// <summary>The walker was refused: it tries again in a few seconds.</summary>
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
