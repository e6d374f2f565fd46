/*
 * Adds the parts for trucks to the shared fleet window: a currency strip, a cargo storage button
 * and the description of a trip's rewards. The model builds the panels and the widget, the window
 * hands the matching views to its base and keeps them, and the view model binds the pairs after
 * the base binders.
 */
namespace Ostrevia.Game;

/// <summary>The model of the garage with the player's trucks.</summary>
public sealed class TruckGarageModel3_0 : FleetWindowModel, ISettlesNotifications
{
    public TruckGarageModel3_0(
        IFleetActions actions, FleetWindowServices services, CurrencyPanels panels, CargoRoom cargo, IInventoryEventsDispatcher inventoryEvents)
        : base(TransportType.Truck, actions, services)
    {
        ResourcePanel = [panels.Diesel(), panels.Soft(), panels.Hard()];
        WarehouseWidget = new(cargo, services.Buffs, inventoryEvents);
        WarehouseWidget.Button.Setup(() =>
        {
            Close();
            services.Messages.SendMessage(new OpenCargoStorageWindowMessage());
        });
    }

    public IReadOnlyList<CurrencyPanelModel> ResourcePanel { get; }
    public WarehouseWidgetModel WarehouseWidget { get; }

    public bool Settles(INotificationProvider notification) => notification is TruckNotification;

    protected override TripDescription Describe(Transport transport, IContract trip)
    {
        // A trip without a tender reward gets a blank description: no name, no scenery and no
        // rewards.
        if (trip.GetContractComponent<TenderRewardComponent>() is not { Tender.RewardEntity: var goods } reward) return new("", null, []);
        // Only the tender's own goods can count as raised, and only above the truck's default
        // capacity. With a default of 50, 60 pieces of the goods are marked, while 50 of them or
        // 60 coins are not.
        var rewards = reward.GetAllDrop().ConvertAll(item =>
            Reward(item.GameItem, item.Count, isRaised: item.GameItem == goods && item.Count > transport.DefaultCapacity).WithChance(item.Chance));
        var scenery = goods.GetPicture() is { } picture ? Scenery.Of(picture, SkyColour.Gold, 0.7f) : null;
        return new(goods.LocalizeName(Services.Texts), scenery, rewards) { Rarity = goods.GetRarity() };
    }
}

public sealed class GarageWindow3_0 : FleetWindow
{
    public readonly WarehouseWidgetView WarehouseWidget;
    public readonly CounterStrip ResourcePanel;

    public GarageWindow3_0() : this(new WarehouseWidgetView(), new CounterStrip()) { }

    /// <summary>
    /// The two views are needed both as base arguments and as fields, so the public constructor
    /// creates them and passes them here.
    /// </summary>
    GarageWindow3_0(WarehouseWidgetView cargo, CounterStrip resources) : base(FleetWindowKind.Truck, cargo, resources)
    {
        WarehouseWidget = cargo;
        ResourcePanel = resources;
    }
}

public sealed class GarageWindowViewModel3_0 : FleetWindowViewModel<TruckGarageModel3_0, GarageWindow3_0>
{
    /// <summary>
    /// The last binder hides the storage button while there is no truck information.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        .. base.CreateBinders(),
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new WarehouseWidgetViewModel().Setup(Model.WarehouseWidget, View.WarehouseWidget),
        new ValueBinder<TransportValues?>(Model.TransportInfo, truck => View.WarehouseWidget.Active = truck is not null),
    ];
}
