namespace Ostrevia.Game;

/// <summary>
/// The clock of the game. Code that has to run regularly listens to its events. The clock stands still until the game has loaded, and during
/// each pause. Meanwhile, <see cref="NowUtcUnixTime"/> and <see cref="GameDateTime"/> go on.
/// </summary>
public interface ITimeService
{
    const int MinuteInSeconds = 60;
    const int HourInSeconds = 3600;
    const int DayInSeconds = 86400;

    /// <summary>Raised each second with the unix time.</summary>
    event Action<long> OnUtcUnixTimeUpdate;

    event Action OnUpdate;

    /// <summary>Raised in each frame, even while the clock stands still.</summary>
    event Action OnUnscaledUpdate;

    /// <summary>Raised in each frame with its length in seconds.</summary>
    event Action<float> OnFrameUpdate;

    /// <summary>Raised at each fixed step with its length in seconds.</summary>
    event Action<float> OnFixedUpdate;

    /// <summary>
    /// Raised late in each frame with its length in seconds. Differences between frames are evened out, so that everything that moves does so
    /// smoothly.
    /// </summary>
    event Action<float> OnAnimationFrameUpdate;

    event Action OnLateUpdate;
    event Action OnPerSecondUpdate;

    /// <summary>Raised once, just before the first <see cref="OnPerSecondUpdate"/>.</summary>
    event Action OnFirstSecondEvent;

    event Action OnApplicationQuitEvent;

    /// <summary>Raised with true when the game pauses, and with false when the player comes back.</summary>
    event Action<bool> OnApplicationPauseEvent;

    /// <summary>Raised when the clock runs again after a pause, with the number of seconds for which the player was away.</summary>
    event Action<int> OnEndPause;

    /// <summary>
    /// Raised when a new day begins, with the number of the day in its month. Also raised when the city is loaded, unless its last save is from
    /// today.
    /// </summary>
    event Action<int> OnChangeDay;

    /// <summary>
    /// Raised when the player comes back from a pause, with the number of seconds for which he was away. The clock stands still until the
    /// listener calls the given action, but not longer than 20 seconds.
    /// </summary>
    event Action<int, Action> OnEndPauseForNetwork;

    long NowUtcUnixTime { get; }

    /// <summary>The present time in UTC, in spite of the name. Use <see cref="NowUtcUnixTime"/> instead.</summary>
    long NowLocalUnixTime { get; }

    /// <summary>The game's date and time of day, in UTC.</summary>
    DateTime GameDateTime { get; }

    /// <summary>The number of seconds for which the clock has run since the start.</summary>
    float GameTime { get; }

    /// <summary>The unix time at which the session began.</summary>
    long SessionId { get; set; }

    int SessionNum { get; set; }
    float SessionTime { get; set; }

    /// <summary>
    /// The unix time of the latest pause or quit. After a crash, this is the time of the last save. Setting an earlier time has no effect.
    /// </summary>
    long PauseStartTime { get; set; }

    /// <summary>Whether the game pauses. A pause lasts until the clock runs again.</summary>
    bool IsPaused { get; }

    /// <summary>Sets <see cref="PauseStartTime"/> to the present time, unless the game already pauses.</summary>
    void UpdatePauseStartTime();

    /// <summary>Returns the number of days since 1970. Daily limits compare this number.</summary>
    int GetDay();

    void ChangeDay();

    /// <summary>Begins a new session. Called when the saved clock has been restored.</summary>
    void OnDeserializeFinished();

    void Enable();
    void SetServerTime(int seconds);
    void AddTimer(ITimer? timer);
    void RemoveTimer(ITimer timer);

    // Nothing in the game uses the members below.
    void Disable();

    /// <summary>
    /// Raised just after <see cref="OnUtcUnixTimeUpdate"/> with the same time. Despite the name of this event, the time is UTC. New code should
    /// listen to the other event.
    /// </summary>
    event Action<long> OnLocalUnixTimeUpdated;
}

public sealed partial class TimeService : ITimeService
{
    readonly TimeProvider _clock;
    readonly DeviceInput _device;
    readonly LiveList<ITimer> _timers = new();
    readonly Signal<long> _utcUnixTimeUpdate = new();
    readonly Signal<long> _localUnixTimeUpdated = new();
    readonly Signal _update = new();
    readonly Signal _unscaledUpdate = new();
    readonly Signal<float> _frameUpdate = new();
    readonly Signal<float> _fixedUpdate = new();
    readonly Signal<float> _animationFrameUpdate = new();
    readonly Signal _lateUpdate = new();
    readonly Signal _perSecondUpdate = new();
    readonly Signal _firstSecondEvent = new();
    readonly Signal _applicationQuitEvent = new();
    readonly Signal<bool> _applicationPauseEvent = new();
    readonly Signal<int> _endPause = new();
    readonly Signal<int> _changeDay = new();

    bool _disabled = true;
    bool _firstSecond = true;
    float _elapsed;
    double _gameTime;
    double _sessionTime;
    long _pauseStartTime;
    DateTime _today;

    public TimeService(Stage stage)
    {
        _clock = stage.Clock;
        _device = stage.Device;
        _lastFrame = Now;
        _today = Now.Date;

        // The check for a sleep runs before the fixed steps and the updates of a frame. Otherwise they would see the new time before they hear
        // of the pause.
        stage.Input.Add(_ => NoticeSleep());
        stage.Fixed.Add(FixedStep);
        stage.Update.Add(Frame);
        stage.Moving.Add(time => { if (Ticks) _animationFrameUpdate.Raise(time.Smooth); });
        stage.CameraUpdate.Add(_ => { if (Ticks) _lateUpdate.Raise(); });
        stage.BeforeQuit.Add(() =>
        {
            OnApplicationQuit();
            return Task.CompletedTask;
        });
    }

    public event Action<long> OnUtcUnixTimeUpdate { add => _utcUnixTimeUpdate.Add(value); remove => _utcUnixTimeUpdate.Remove(value); }
    public event Action<long> OnLocalUnixTimeUpdated { add => _localUnixTimeUpdated.Add(value); remove => _localUnixTimeUpdated.Remove(value); }
    public event Action OnUpdate { add => _update.Add(value); remove => _update.Remove(value); }
    public event Action OnUnscaledUpdate { add => _unscaledUpdate.Add(value); remove => _unscaledUpdate.Remove(value); }
    public event Action<float> OnFrameUpdate { add => _frameUpdate.Add(value); remove => _frameUpdate.Remove(value); }
    public event Action<float> OnFixedUpdate { add => _fixedUpdate.Add(value); remove => _fixedUpdate.Remove(value); }
    public event Action<float> OnAnimationFrameUpdate { add => _animationFrameUpdate.Add(value); remove => _animationFrameUpdate.Remove(value); }
    public event Action OnLateUpdate { add => _lateUpdate.Add(value); remove => _lateUpdate.Remove(value); }
    public event Action OnPerSecondUpdate { add => _perSecondUpdate.Add(value); remove => _perSecondUpdate.Remove(value); }
    public event Action OnFirstSecondEvent { add => _firstSecondEvent.Add(value); remove => _firstSecondEvent.Remove(value); }
    public event Action OnApplicationQuitEvent { add => _applicationQuitEvent.Add(value); remove => _applicationQuitEvent.Remove(value); }
    public event Action<bool> OnApplicationPauseEvent { add => _applicationPauseEvent.Add(value); remove => _applicationPauseEvent.Remove(value); }
    public event Action<int> OnEndPause { add => _endPause.Add(value); remove => _endPause.Remove(value); }
    public event Action<int> OnChangeDay { add => _changeDay.Add(value); remove => _changeDay.Remove(value); }
    public event Action<int, Action>? OnEndPauseForNetwork;

    public long NowUtcUnixTime => Now.ToUnixTime();
    public long NowLocalUnixTime => NowUtcUnixTime;
    public DateTime GameDateTime => Now;
    public float GameTime => (float)_gameTime;
    public long SessionId { get; set; }
    public int SessionNum { get; set; }
    public float SessionTime { get => (float)_sessionTime; set => _sessionTime = value; }
    public long PauseStartTime { get => _pauseStartTime; set => _pauseStartTime = Math.Max(_pauseStartTime, value); }
    public bool IsPaused => _pause is not null;

    /// <summary>The unix time that the server told last, plus the seconds for which the clock has run since then.</summary>
    public int ServerTime { get; private set; }

    bool Ticks => !_disabled && !IsPaused;

    DateTime Now => _fellAsleep ?? _clock.GetUtcNow().UtcDateTime;

    public void UpdatePauseStartTime()
    {
        if (!IsPaused) PauseStartTime = NowUtcUnixTime;
    }

    public int GetDay() => (int)(NowUtcUnixTime / ITimeService.DayInSeconds);

    public void ChangeDay()
    {
        _today = Now.Date;
        _changeDay.Raise(_today.Day);
    }

    public void OnDeserializeFinished()
    {
        _today = Now.Date;
        BeginSession();
    }

    public void Disable() => _disabled = true;

    public void Enable() => _disabled = false;

    public void SetServerTime(int seconds) => ServerTime = seconds;

    public void AddTimer(ITimer? timer)
    {
        if (timer is not null) _timers.Add(timer);
    }

    public void RemoveTimer(ITimer timer) => _timers.Remove(timer);

    /// <summary>Called when the player closes the game.</summary>
    public void OnApplicationQuit() => _applicationQuitEvent.Raise();

    void Frame(FrameTime time)
    {
        _unscaledUpdate.Raise();
        FollowPause(time.Delta);
        if (!Ticks) return;

        _gameTime += time.Delta;
        _sessionTime += time.Delta;
        if (Now.Date != _today) ChangeDay();

        _frameUpdate.Raise(time.Delta);
        _update.Raise();
        _timers.Each((_timers, time.Delta), static (timer, state) =>
        {
            timer.Tick(state.Delta);
            if (timer.IsComplete) state._timers.Remove(timer);
        });
    }

    void FixedStep(float seconds)
    {
        if (!Ticks) return;
        _fixedUpdate.Raise(seconds);
        _elapsed += seconds;
        if (_elapsed < 1) return;

        ServerTime++;
        _elapsed %= 1;
        if (_firstSecond) _firstSecondEvent.Raise();
        _firstSecond = false;
        _perSecondUpdate.Raise();
        _utcUnixTimeUpdate.Raise(NowUtcUnixTime);
        _localUnixTimeUpdated.Raise(NowLocalUnixTime);
    }
}

public static class TimeRegister
{
    public static void AddTimeService(this ServicesSystem services) =>
        services.Add<ITimeService, TimeService>();
}
