namespace Ostrevia.Game;

// The pauses: the clock stands still while the window is minimised or the computer sleeps. After a long pause, a new session begins.
public sealed partial class TimeService
{
    static readonly TimeSpan SessionBreak = TimeSpan.FromMinutes(10);

    /// <summary>If more time than this passes between two frames, the computer has slept.</summary>
    static readonly TimeSpan ShortestSleep = TimeSpan.FromMinutes(1);

    /// <summary>How long the clock waits for the network after a pause, in seconds. An attempt to sign in again gives up before that.</summary>
    const float LongestNetworkWait = 20;

    DateTime _lastFrame;
    Pause? _pause;

    /// <summary>
    /// The moment at which the computer fell asleep. While listeners are told of the sleep, this moment counts as the present time. Otherwise
    /// it is null.
    /// </summary>
    DateTime? _fellAsleep;

    void NoticeSleep()
    {
        var lastFrame = _lastFrame;
        _lastFrame = Now;
        if (!Ticks || _lastFrame - lastFrame < ShortestSleep) return;

        _fellAsleep = lastFrame;
        var pause = BeginPause();
        _fellAsleep = null;
        ComeBack(pause);
    }

    void FollowPause(float seconds)
    {
        if (_disabled) return;
        if (_pause is { IsAway: false } waiting) WaitForNetwork(waiting, seconds);
        if (_pause is null && _device.Minimised) BeginPause();
        else if (_pause is { IsAway: true } pause && !_device.Minimised) ComeBack(pause);
    }

    Pause BeginPause()
    {
        _applicationPauseEvent.Raise(true);
        UpdatePauseStartTime();
        return _pause = new(Now);
    }

    void ComeBack(Pause pause)
    {
        _applicationPauseEvent.Raise(false);
        pause.End(Now);
        Log.Info("P:: >> OnEndPauseForNetwork ");
        try
        {
            if (OnEndPauseForNetwork is null) FinishPause(pause);
            else OnEndPauseForNetwork(pause.SecondsAway, () => FinishPause(pause));
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            FinishPause(pause);
        }
    }

    void WaitForNetwork(Pause pause, float seconds)
    {
        pause.NetworkWait -= seconds;
        if (pause.NetworkWait > 0) return;
        Log.Warning("The network did not answer after the pause; the game goes on without it.");
        FinishPause(pause);
    }

    void FinishPause(Pause pause)
    {
        // When the network answers too late, the game already runs again.
        if (_pause != pause) return;

        Log.Info("P:: << FinishPause");
        _pause = null;
        if (pause.Away > SessionBreak) BeginSession();
        _endPause.Raise(pause.SecondsAway);
    }

    void BeginSession()
    {
        SessionId = NowUtcUnixTime;
        SessionNum++;
        SessionTime = 0;
    }

    /// <summary>A pause. First the player is away. Then he is back, and the game waits for the network.</summary>
    sealed class Pause(DateTime start)
    {
        public bool IsAway { get; private set; } = true;
        public TimeSpan Away { get; private set; }
        public int SecondsAway => (int)Math.Min(Away.TotalSeconds, int.MaxValue);

        /// <summary>For how many more seconds the game waits for the network.</summary>
        public float NetworkWait { get; set; } = LongestNetworkWait;

        public void End(DateTime now)
        {
            IsAway = false;
            Away = now - start;
        }
    }
}
