/*
 * Binds a model of observable values to a column with a caption, two offers and a timer. The owner
 * of the model changes only the values, and the binders pass them on to the view.
 */
namespace Ostrevia.Game;

/// <summary>Offers two boosts for schools. While a boost is running, the block shows how long it still lasts.</summary>
public sealed class BoosterBlockModel
{
    public ObservableBool IsVisible { get; } = new(true);
    /// <summary>
    /// Hides only the row with the two offers; the captions and the timer stay. Nothing here ties
    /// this value to BuffTimer, so the owner of the model must change both when a boost starts or
    /// ends.
    /// </summary>
    public ObservableBool ButtonsBlockVisibility { get; } = new();
    public required VideoButtonModel ButtonAdv { get; init; }
    public UiViewIconTextButtonModel ButtonBuy { get; } = new();

    /// <summary>The time that is left of the boost. Empty while no boost is running.</summary>
    public ObservableString BuffTimer { get; } = new();
}

public sealed class BoosterBlockView : Column
{
    public readonly VideoButton ButtonAdv = new(colour: ButtonColour.Orange);
    public readonly TextButton ButtonBuy = Buttons.Green();
    public readonly Fact BuffTimer = new("thing_time", "text_buff_time_left");
    public readonly Row ButtonsBlock;

    public BoosterBlockView()
    {
        Spacing = 8;
        Stretch = true;
        BuffTimer.Value.Tint = Palette.Good;
        // Top alignment keeps the buttons level when one caption is taller than the other.
        ButtonsBlock = new Row(Offer(ButtonAdv, "text_training_boost_30m"), Offer(ButtonBuy, "text_training_boost_6h"))
        {
            Spacing = 20, Padding = new(0, 8, 0, 0), Align = Corner.Top,
        };
        Add(Labels.Value("text_training_boost"), Labels.Second("text_training_boost_desc"), ButtonsBlock, BuffTimer);
    }

    /// <summary>
    /// The 20 is the Spacing of ButtonsBlock, so change both together. A RightWidth of 620, for
    /// example, would give two columns of 300.
    /// </summary>
    static Column Offer(View button, string durationKey) =>
        new(button, Labels.Second(durationKey, TextAlign.Centre)) { Spacing = 8, Width = (BuildingInfoWindow.RightWidth - 20) / 2, Stretch = true };
}

public sealed class BoosterBlockViewModel : ZCViewBinder<BoosterBlockModel, BoosterBlockView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.IsVisible, View),
        new BoolBinder(Model.ButtonsBlockVisibility, View.ButtonsBlock),
        new VideoButtonViewModel().Setup(Model.ButtonAdv, View.ButtonAdv),
        new UiViewButtonBinder().Setup(Model.ButtonBuy, View.ButtonBuy),
        new ValueBinder<string?>(Model.BuffTimer, View.BuffTimer.ShowOrHide),
    ];
}
