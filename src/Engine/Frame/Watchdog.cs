namespace Ostrevia.Engine;

/// <summary>Tells once, on another thread, when a stage has begun no frame for too long.</summary>
public sealed class Watchdog : IDisposable
{
    /// <summary>The watchdog counts its looks instead of the time: while a computer sleeps, time passes, but nobody looks.</summary>
    const int LooksToAlarm = 20;

    readonly ITimer _timer;
    long _lastFrame;
    int _looks;

    public Watchdog(Stage stage, TimeSpan patience, Action onHang)
    {
        _lastFrame = stage.FrameNumber;
        _timer = stage.Clock.CreateTimer(Look, state: null, patience / LooksToAlarm, patience / LooksToAlarm);

        void Look(object? state)
        {
            _looks = stage.FrameNumber == _lastFrame ? _looks + 1 : 0;
            _lastFrame = stage.FrameNumber;
            if (_looks == LooksToAlarm) onHang();
        }
    }

    public void Dispose() => _timer.Dispose();
}
