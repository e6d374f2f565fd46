namespace Ostrevia.Game;

/// <summary>A bar that looks like a runway.</summary>
public class RunwayBar(BarColour colour = BarColour.Green) : Bar(Bars.Track, Bars.Fill(colour), Bars.Inset);

/// <summary>A runway bar with a few words on it, such as "3 / 10" or the time that is left.</summary>
public sealed class ProgressBar : RunwayBar
{
    public ProgressBar(BarColour colour = BarColour.Green, float height = 34) : base(colour)
    {
        Height = height;
        Text = Add(new Label("", Bars.Text(MathF.Round(height * 0.74f))) { Inset = new(12, 0) });
    }

    public Label Text { get; }

    /// <summary>Shows progress such as "3 / 10".</summary>
    public void Show(int done, int all)
    {
        Part = all > 0 ? (float)done / all : 0;
        Text.Text = $"{done.Grouped()} / {all.Grouped()}";
    }
}

/// <summary>Counts down to a point of time while it is shown.</summary>
public sealed class Countdown(ITimeService timeService, ILocalizationService texts) : ISubscribing
{
    long _until;
    Action? _onEnd;

    /// <summary>The time that is left, such as "2m 40s". Empty at the end.</summary>
    public ObservableString TimeLeft { get; } = new();

    /// <param name="onEnd">
    /// is called once at the end; if the countdown is hidden then, the call waits until the countdown is shown again
    /// </param>
    public void Setup(long until, Action? onEnd = null)
    {
        _until = until;
        _onEnd = onEnd;
        Show();
    }

    public void Subscribe()
    {
        timeService.OnPerSecondUpdate += Tick;
        Show();
    }

    public void Unsubscribe() => timeService.OnPerSecondUpdate -= Tick;

    void Tick()
    {
        Show();
        if (timeService.NowUtcUnixTime < _until) return;
        var end = _onEnd;
        _onEnd = null;
        end?.Invoke();
    }

    void Show()
    {
        long left = Math.Max(0, _until - timeService.NowUtcUnixTime);
        TimeLeft.Value = left > 0 ? texts.LocalizeTime(left) : "";
    }
}

/// <summary>Shows the time that is left.</summary>
public sealed class CountdownBinder : ZCViewBinder<Countdown, Label>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [new ValueBinder<string?>(Model.TimeLeft, View.ShowOrHide)];
}
