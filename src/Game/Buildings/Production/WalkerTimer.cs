namespace Ostrevia.Game;

/// <summary>The wait of a building until it sends out its next walker. It counts played time only, and is not saved.</summary>
public sealed class WalkerTimer(ITimeService timeService, Random random, Action onComplete)
{
    const int ShortestRetry = 2, LongestRetry = 7;

    BaseTimer? _timer;

    public bool IsSet => _timer is not null;

    public bool Frozen
    {
        get;
        set
        {
            field = value;
            _timer?.Frozen = value;
        }
    }

    public void Start(float seconds)
    {
        Stop();
        _timer = new() { TimeLeft = seconds, Frozen = Frozen };
        _timer.OnComplete += () =>
        {
            _timer = null;
            onComplete();
        };
        timeService.AddTimer(_timer);
    }

    /// <summary>The walker was refused: it tries again in a few seconds.</summary>
    public void Retry() => Start(random.Next(ShortestRetry, LongestRetry + 1));

    public void Stop()
    {
        if (_timer is not null) timeService.RemoveTimer(_timer);
        _timer = null;
    }
}
