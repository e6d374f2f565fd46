namespace Ostrevia.Game;

/// <summary>Shows how long a construction will take or, once it has begun, how much time is left.</summary>
public sealed class BuildingWindowConstructionTimerBlockModel
{
    /// <summary>The time that the construction will take, or the time that is left. Null hides the block.</summary>
    public ObservableString Timer { get; } = new();

    /// <summary>How much of the construction is done, from 0 to 1. Null before the construction has begun.</summary>
    public ObservableValue<float?> Progress { get; } = new(null);
}

/// <summary>Shows the time as a text before the construction begins, and a progress bar while it goes on.</summary>
public sealed class BuildingWindowConstructionTimerBlockView : Column
{
    readonly Fact _duration = new("thing_site", "text_construction_time");
    readonly ProgressBar _bar = new(BarColour.Amber, 40);
    readonly Row _running;

    public BuildingWindowConstructionTimerBlockView()
    {
        Stretch = true;
        var timeLeft = new Column(Labels.Second("text_building_construction_desc"), _bar) { Spacing = 8, Grow = 1, Stretch = true };
        _running = new Row(new Image(Assets.Picture("thing_site")) { Size = new(76) }, timeLeft)
        {
            Surface = Backgrounds.Well(), Padding = new(18, 14, 22, 18), Spacing = 18,
        };
        Add(_duration, _running);
    }

    public void Show(string? timer, float? progress)
    {
        Active = timer is not null;
        _duration.ShowOrHide(progress is null ? timer : null);
        _running.Active = progress is not null;
        _bar.Text.Text = timer ?? "";
        _bar.Part = progress ?? 0;
    }
}

public sealed class BuildingWindowConstructionTimerBlockViewModel
    : ZCViewBinder<BuildingWindowConstructionTimerBlockModel, BuildingWindowConstructionTimerBlockView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new ValueBinder<string?>(Model.Timer, _ => Show()), new ValueBinder<float?>(Model.Progress, _ => Show())];

    void Show() => View.Show(Model.Timer.Value, Model.Progress.Value);
}
