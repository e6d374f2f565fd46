/*
 * Adds to the common fleet window what only aircraft need: the description of a flight and a panel
 * with three resource counters. The model supplies both, the view creates the panel, and the view
 * model binds it after the binders of the base class.
 */
namespace Ostrevia.Game;

/// <summary>The model of the window that shows the player's aircraft.</summary>
public sealed class AircraftHangarModel3_0(
    IFleetActions actions,
    FleetWindowServices services,
    IMasteringService mastering,
    CurrencyPanels panels,
    ITimeService time,
    IPlayerData player) : FleetWindowModel(TransportType.Aircraft, actions, services), ISettlesNotifications
{
    public ResourcePanelModel ResourcePanel { get; } = new(panels, time, player) { Counters = [panels.Kerosene(), panels.Soft(), panels.Hard()] };
    public bool ShowsNotifications => true;

    /// <summary>
    /// A notification about a completed flight contract is of another type, so it does not count
    /// here.
    /// </summary>
    public bool Settles(INotificationProvider notification) => notification is AircraftNotification;

    protected override TripDescription Describe(Transport transport, IContract trip)
    {
        var destination = trip.GetContractComponent<IDataComponent>()?.Data;
        var reward = trip.GetContractComponent<FlightRewardComponent>();
        // Without a reward component the list is empty. The last line runs only for items of an
        // existing reward, hence the "!". An item with an extra of 0 is not marked as raised.
        var rewards = from item in reward?.GetAllDrop() ?? []
                      where item.IsCertain
                      select Reward(item.GameItem, item.Count, isRaised: reward!.GetExtra(item) > 0);
        var poster = destination?.GetPicture() is { } picture ? Scenery.Of(picture) : null;
        return new(destination?.LocalizeName(Services.Texts) ?? "", poster, [.. rewards])
        {
            Stars = destination is null ? null : mastering.GetMastering(destination)?.GetCurrentLevel()?.Level,
        };
    }
}

public sealed class HangarWindow3_0 : FleetWindow
{
    public readonly ResourcePanelView ResourcePanel;

    public HangarWindow3_0() : this(new ResourcePanelView()) { }

    /// <summary>
    /// The base constructor already needs the panel, so the public constructor creates it and
    /// passes it on. This keeps the same instance in the field for the view model to bind.
    /// </summary>
    HangarWindow3_0(ResourcePanelView resources) : base(FleetWindowKind.Aircraft, resources) => ResourcePanel = resources;
}

public sealed class HangarViewModel3_0 : FleetWindowViewModel<AircraftHangarModel3_0, HangarWindow3_0>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [.. base.CreateBinders(), new ResourcePanelViewModel().Setup(Model.ResourcePanel, View.ResourcePanel)];
}
