/*
 * Puts three counters side by side in one row and hangs the bank's indicator on the plus button of
 * the hard counter. The model creates a child model for each counter, the view creates the
 * matching child views, and the view model joins each pair with that pair's own binder. A further
 * counter therefore needs an entry in all three types.
 */
namespace Ostrevia.Game;

/// <summary>The counters of citizens and money. They count a reward only when its flying icons arrive.</summary>
public sealed class ResourcesWidgetModel(CurrencyPanels panels, ITimeService time, IIndicatorUISystem indicators) : BaseWidgetModel
{
    public CitizensWidgetModel Passengers { get; } = new(panels, time);
    public CurrencyPanelModel Hard { get; } = panels.AnimatedHard();
    public CurrencyPanelModel Soft { get; } = panels.AnimatedSoft();
    public IndicatorModel IndicatorBank { get; } = indicators.GetModel(IndicatorID.Bank);
}

public sealed class ResourcesWidgetView : BaseWidgetView
{
    public readonly CitizensWidgetView Passengers = new(Backgrounds.Plate(Backgrounds.Pill));
    public readonly CurrencyPanelView Hard = new() { Surface = Backgrounds.Plate(Backgrounds.Pill) };
    public readonly CurrencyPanelView Soft = new() { Surface = Backgrounds.Plate(Backgrounds.Pill) };
    public readonly IndicatorView IndicatorBank = new() { Position = new(-4, -4) };

    public ResourcesWidgetView()
    {
        // The indicator goes into the plus button and not into the row, so the row's spacing of 32
        // only separates the three counters.
        Hard.Plus.Add(IndicatorBank);
        Add(new Row(Passengers, Hard, Soft) { Spacing = 32 });
    }
}

public sealed class ResourcesWidgetViewModel : ZCViewBinder<ResourcesWidgetModel, ResourcesWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new CitizensWidgetViewModel().Setup(Model.Passengers, View.Passengers),
        new CurrencyPanelViewModel().Setup(Model.Hard, View.Hard),
        new CurrencyPanelViewModel().Setup(Model.Soft, View.Soft),
        new IndicatorViewBinder(Model.IndicatorBank, View.IndicatorBank),
    ];
}
