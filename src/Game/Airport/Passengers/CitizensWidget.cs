/*
 * Shows the passengers' counter with a button that unfolds a list of tourists, engineers and
 * medics. The model holds the state: a click flips IsOpened, a binder hands the new value to
 * ShowList, and the view swaps the caret and folds the list. Ticks of the time service close the
 * list again, but they reach the model only between Subscribe and Unsubscribe. SetLevel decides
 * separately which counters can be seen.
 */
namespace Ostrevia.Game;

/// <summary>
/// The counter of the passengers. A button opens a list of the other kinds of citizens that the player's level has unlocked. The list closes by
/// itself.
/// </summary>
public sealed class CitizensWidgetModel : ISubscribing
{
    const int TouristsLevel = 7, EngineersLevel = 14, MedicsLevel = 22;
    const int SecondsOpen = 3;

    readonly ITimeService _time;
    /// <summary>
    /// Has a meaning only while the list is open, since CountDown returns early otherwise.
    /// </summary>
    int _secondsLeft;

    public CitizensWidgetModel(CurrencyPanels panels, ITimeService time, Action? leave = null)
    {
        _time = time;
        Passengers = panels.AnimatedPassengers(leave);
        Tourists = panels.AnimatedTourists(leave);
        Engineers = panels.AnimatedEngineers(leave);
        Medics = panels.AnimatedMedics(leave);
        MenuButton.Setup(() =>
        {
            // Must be set again at each opening. After the list has closed by itself the value is
            // 0, and the next tick would make it -1, which misses the test for exactly 0, so the
            // list would stay open.
            _secondsLeft = SecondsOpen;
            IsOpened.Value = !IsOpened.Value;
        });
    }

    public CurrencyPanelModel Passengers { get; }
    public CurrencyPanelModel Tourists { get; }
    public CurrencyPanelModel Engineers { get; }
    public CurrencyPanelModel Medics { get; }
    public ObservableBool TouristsVisibility { get; } = new();
    public ObservableBool EngineersVisibility { get; } = new();
    public ObservableBool MedicsVisibility { get; } = new();
    public ObservableBool IsOpened { get; } = new();
    public UIViewButtonReceiver MenuButton { get; } = new();
    public UiViewRectTransformProvider List { get; } = new();

    /// <summary>
    /// False while List has no view, so the countdown then runs on.
    /// </summary>
    bool IsPointedAt => List.View is { Root.Pointer: var pointer } list && list.Contains(pointer.Position);

    /// <summary>
    /// The thresholds are inclusive: level 14 shows tourists and engineers, but not medics.
    /// </summary>
    public void SetLevel(int level)
    {
        TouristsVisibility.Value = level >= TouristsLevel;
        EngineersVisibility.Value = level >= EngineersLevel;
        MedicsVisibility.Value = level >= MedicsLevel;
    }

    public void Subscribe() => _time.OnPerSecondUpdate += CountDown;

    public void Unsubscribe()
    {
        _time.OnPerSecondUpdate -= CountDown;
        // No tick arrives after this, so an open list could no longer close by itself.
        IsOpened.Value = false;
    }

    /// <summary>Counts down until the list closes by itself. The countdown starts anew when the pointer leaves the list.</summary>
    void CountDown()
    {
        if (!IsOpened.Value) return;
        // The pointer is checked only on a tick. Once it is away, the value goes from 3 to 2, 1
        // and 0, and the third tick closes the list.
        if (IsPointedAt) _secondsLeft = SecondsOpen;
        else if (--_secondsLeft == 0) IsOpened.Value = false;
    }
}

public sealed class CitizensWidgetView : Row
{
    public readonly Button MenuButton = Buttons.Round(ButtonColour.White, "symbol_caret_down", 44);
    public readonly CurrencyPanelView Passengers = new(), Tourists = new(), Engineers = new(), Medics = new();
    public readonly Column List;

    readonly AnimatedVisibilityReceiver _folding;

    /// <param name="surface">the picture behind the passengers' counter; null keeps the usual one</param>
    public CitizensWidgetView(Picture? surface = null)
    {
        Passengers.Surface = surface ?? Passengers.Surface;
        List = new Column(Tourists, Engineers, Medics)
        {
            Surface = Backgrounds.Plate(30), Padding = new(26, 16, 14, 16), Spacing = 16, Stretch = true, Solid = true, Active = false,
            At = Corner.BottomRight, Pivot = Corner.TopRight, Position = new(14, -12),
        };
        _folding = new(List, new UIAnimationBubble(List));
        Spacing = 20;
        Add(MenuButton, Passengers, List);
    }

    public void ShowList(bool isOpen)
    {
        MenuButton.SetSymbol(isOpen ? "symbol_caret_up" : "symbol_caret_down");
        _folding.SetContent(isOpen);
    }
}

public sealed class CitizensWidgetViewModel : ZCViewBinder<CitizensWidgetModel, CitizensWidgetView>
{
    /// <summary>
    /// The menu button shares the tourists' visibility. Theirs is the lowest threshold, so the
    /// button appears as soon as the list has something to show. A kind unlocked below level 7
    /// would have no button to reach it.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new CurrencyPanelViewModel().Setup(Model.Passengers, View.Passengers),
        new CurrencyPanelViewModel().Setup(Model.Tourists, View.Tourists),
        new CurrencyPanelViewModel().Setup(Model.Engineers, View.Engineers),
        new CurrencyPanelViewModel().Setup(Model.Medics, View.Medics),
        new BoolBinder(Model.TouristsVisibility, View.Tourists, View.MenuButton),
        new BoolBinder(Model.EngineersVisibility, View.Engineers),
        new BoolBinder(Model.MedicsVisibility, View.Medics),
        new ValueBinder<bool>(Model.IsOpened, View.ShowList),
        new ButtonBinder(View.MenuButton, Model.MenuButton),
        new UiViewRectTransformBinder(Model.List, View.List),
    ];
}
