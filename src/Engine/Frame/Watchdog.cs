namespace Ostrevia.Engine;

/// <summary>
/// Reports, from another thread, that a stage has begun no frame for too long. Each such standstill is reported once. Time for which the system
/// keeps the window's thread does not count.
/// </summary>
public sealed class Watchdog : IDisposable
{
    /// <summary>
    /// After this many looks without a new frame, the game counts as hanging. Looks are counted instead of time: while a computer sleeps, time
    /// passes, but the watchdog does not look.
    /// </summary>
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
            _looks = stage.FrameNumber == _lastFrame && !stage.Display.IsWithSystem ? _looks + 1 : 0;
            _lastFrame = stage.FrameNumber;
            if (_looks == LooksToAlarm) onHang();
        }
    }

    public void Dispose() => _timer.Dispose();
}
