namespace Ostrevia.Game;

/// <summary>The state of a day: it is over, it is the present one, or it has not opened yet.</summary>
public enum DayState { Claimed, InProgress, Locked }

/// <summary>The card of a day of the school.</summary>
public sealed record NewbieEventWindowDayModel(int Index, IReadOnlyList<Entity> Quests)
{
    public required string DayText { get; init; }
    public required IndicatorModel DayIndicator { get; init; }
    public ObservableValue<DayState> State { get; } = new(DayState.Locked);
    public ObservableBool IsSelected { get; } = new();

    /// <summary>How many quests of the day were claimed.</summary>
    public ObservableString CounterText { get; } = new();

    /// <summary>The time until the day can open. At most one day has this text: the first one whose opening time has not come.</summary>
    public ObservableString TimerText { get; } = new();

    public UIViewButtonReceiver Button { get; } = new();
}

public sealed class NewbieEventWindowDay : Button
{
    public readonly Label DayText = new("", new(32, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Label CounterText = Labels.Value();
    public readonly Label TimerText = Labels.Small();
    public readonly IndicatorView DayIndicator = new() { Position = new(-18) };

    readonly Image _mark = new() { Size = new(52) };

    public NewbieEventWindowDay()
    {
        Height = 102;
        Padding = new(18, 0, 30, 0);
        Stretch = true;
        PressedScale = 1;
        Add(new Row(_mark, new Column(DayText, TimerText) { Grow = 1, Stretch = true }, CounterText) { Spacing = 14 });
        Add(DayIndicator);
    }

    public void ShowState(DayState state)
    {
        _mark.Picture = Assets.Picture(state switch { DayState.Claimed => "symbol_ok", DayState.InProgress => "event_tab_quests", _ => "thing_lock" });
        _mark.Tint = state is DayState.Claimed ? GameConst.MainGreenColor : Colour.White;
        DayText.Tint = state is DayState.Locked ? Palette.SecondInk : null;
        CounterText.Active = state is not DayState.Locked;
    }

    public void ShowSelected(bool isSelected) =>
        Skin = isSelected ? new(Backgrounds.Amber(), Backgrounds.Amber()) : new(Backgrounds.Row(), Backgrounds.HoveredRow());
}

public sealed class NewbieEventWindowDayViewModel : ZCViewBinder<NewbieEventWindowDayModel, NewbieEventWindowDay>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.DayText.Text = Model.DayText;
        return
        [
            new ButtonBinder(View, Model.Button),
            new ValueBinder<DayState>(Model.State, View.ShowState),
            new ValueBinder<bool>(Model.IsSelected, View.ShowSelected),
            new StringBinder(Model.CounterText, View.CounterText),
            new ValueBinder<string?>(Model.TimerText, View.TimerText.ShowOrHide),
            new IndicatorViewBinder(Model.DayIndicator, View.DayIndicator),
        ];
    }
}
