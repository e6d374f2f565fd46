namespace Ostrevia.Game;

/// <summary>Counters of what flights cost and pay, for the header of a window.</summary>
public sealed class ResourcePanelModel
{
    /// <param name="leave">
    /// closes the windows before the plus button of a passenger counter leads the player into the city; null closes only the window on top
    /// </param>
    public ResourcePanelModel(CurrencyPanels panels, ITimeService time, IPlayerData player, Action? leave = null)
    {
        Passengers = new(panels, time, leave);
        Passengers.SetLevel(player.CurrentLevel);
        Counters = [panels.Kerosene(), panels.Hard(), panels.Soft()];
    }

    public CitizensWidgetModel Passengers { get; }
    public IReadOnlyList<CurrencyPanelModel> Counters { get; init; }
}

public sealed class ResourcePanelView : Row
{
    public readonly CitizensWidgetView Passengers = new();
    public readonly CounterStrip Counters = new();

    public ResourcePanelView()
    {
        Spacing = 32;
        Add(Passengers, Counters);
    }
}

public sealed class ResourcePanelViewModel : ZCViewBinder<ResourcePanelModel, ResourcePanelView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new CitizensWidgetViewModel().Setup(Model.Passengers, View.Passengers), View.Counters.BinderOf(Model.Counters)];
}
