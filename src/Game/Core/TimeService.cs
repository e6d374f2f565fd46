namespace Ostrevia.Game;

/// <summary>
/// The game's clock: periodic work hangs on its events. It stands still until the game has loaded, and for a moment
/// after a pause.
/// </summary>
public interface ITimeService
{
    const int MinuteInSeconds = 60;
    const int HourInSeconds = 3600;
    const int DayInSeconds = 86400;

    /// <summary>Each second, with the unix time.</summary>
    event Action<long> OnUtcUnixTimeUpdate;

    /// <summary>Each second, last of all, with the unix time.</summary>
    event Action<long> OnLocalUnixTimeUpdated;

    event Action OnUpdate;

    /// <summary>Each frame, even while the clock stands still.</summary>
    event Action OnUnscaledUpdate;

    /// <summary>Each frame, with its length in seconds.</summary>
    event Action<float> OnFrameUpdate;

    /// <summary>Each fixed step, with its length in seconds.</summary>
    event Action<float> OnFixedUpdate;

    /// <summary>Late in each frame, with its length evened out: for all that moves.</summary>
    event Action<float> OnAnimationFrameUpdate;

    event Action OnLateUpdate;
    event Action OnPerSecondUpdate;

    /// <summary>Once, just before the first <see cref="OnPerSecondUpdate"/>.</summary>
    event Action OnFirstSecondEvent;

    event Action OnApplicationQuitEvent;

    /// <summary>True when the game pauses, false when it comes back.</summary>
    event Action<bool> OnApplicationPauseEvent;

    /// <summary>After a pause, with the seconds away.</summary>
    event Action<int> OnEndPause;

    /// <summary>With the new day of the month.</summary>
    event Action<int> OnChangeDay;

    /// <summary>After a pause, with the seconds away and what must be called so that the clock goes on.</summary>
    event Action<int, Action> OnEndPauseForNetwork;

    long NowUtcUnixTime { get; }
    long NowLocalUnixTime { get; }

    /// <summary>The game's date (UTC). It never falls behind the system's clock, and never goes back.</summary>
    DateTime GameDateTime { get; set; }

    /// <summary>Seconds for which the clock has run since the start.</summary>
    float GameTime { get; }

    /// <summary>The unix time at which the session began.</summary>
    long SessionId { get; set; }
    int SessionNum { get; set; }
    float SessionTime { get; set; }

    /// <summary>The unix time of the latest pause or quit; it only grows.</summary>
    long PauseStartTime { get; set; }

    void UpdatePauseStartTime();

    /// <summary>Whole days since 1970: what daily limits compare.</summary>
    int GetDay();

    void ChangeDay();

    /// <summary>Begins a new session, once the saved clock has been restored.</summary>
    void OnDeserializeFinished();

    void Disable();
    void Enable();
    void SetServerTime(int seconds);
    void AddTimer(ITimer? timer);
    void RemoveTimer(ITimer timer);
}
