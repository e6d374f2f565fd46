namespace Ostrevia.Game;

/// <summary>
/// Measures how many frames are drawn in a second. The average, the lowest and the highest value are measured only after
/// <see cref="StartMeasure"/>.
/// </summary>
public interface IAnalyticFps
{
    float CurrentFPS { get; }

    /// <summary>The average, which is calculated anew about every five seconds. 0 before it was calculated for the first time.</summary>
    float AverageFPS { get; }

    /// <summary>The lowest number of frames in a second, but never more than 30.</summary>
    float MinFPS { get; }

    float MaxFPS { get; }
    bool Measuring { get; }

    void StartMeasure();
}

public sealed class AnalyticFps : IAnalyticFps
{
    const float REFRESH_TIME_SECONDS = 5;

    int _totalFrames;
    float _totalSeconds;

    public AnalyticFps(Stage stage) => stage.Update.Add(_ => Count(stage.RealFrameSeconds));

    public float CurrentFPS { get; private set; }
    public float AverageFPS { get; private set; }
    public float MinFPS { get; private set; } = 30;
    public float MaxFPS { get; private set; }
    public bool Measuring { get; private set; }

    public void StartMeasure() => Measuring = true;

    void Count(float seconds)
    {
        if (seconds == 0) return;
        CurrentFPS = 1 / seconds;
        if (!Measuring) return;

        MinFPS = Math.Min(MinFPS, CurrentFPS);
        MaxFPS = Math.Max(MaxFPS, CurrentFPS);
        if (_totalSeconds < REFRESH_TIME_SECONDS)
        {
            _totalFrames++;
            _totalSeconds += seconds;
            return;
        }

        AverageFPS = _totalFrames / _totalSeconds;
        _totalFrames = 0;
        _totalSeconds = 0;
    }
}

public static class AnalyticFpsRegister
{
    public static void AddAnalyticFps(this ServicesSystem services) => services.Add<IAnalyticFps, AnalyticFps>();
}
