namespace Ostrevia.Game;

/// <summary>The services that the hangar and the garage need.</summary>
public sealed record FleetWindowServices(
    ITransportSystem Fleet,
    IParkingSystem Parkings,
    IShopController Shop,
    IPlayerLevelController Levels,
    IBuffSystem Buffs,
    IMessageService Messages,
    ILocalizationService Texts);

/// <summary>
/// The model of the hangar or the garage. It has a card for each stand, and shows the selected vehicle and its trip.
/// <see cref="IFleetActions"/> does what the buttons say, except for the button that leads to new stands in the shop.
/// </summary>
public abstract class FleetWindowModel : WindowModel, ISubscribing, IZCCollectionObserver<Transport>
{
    const int WarehouseLevel = 4;

    readonly TransportType _type;
    readonly Selector<TransportModel3_0> _selector;
    readonly TransportWatch _watch;

    protected FleetWindowModel(TransportType type, IFleetActions actions, FleetWindowServices services)
    {
        _type = type;
        Services = services;
        _selector = new(Select, card => card.IsSelected.Value = false);
        _watch = new(ShowSelected);
        ContractCard = new(services, Describe);

        SelectButton.Setup(ForSelected(actions.SelectTrip));
        ContractCard.SpeedUpButton.Setup(ForSelected(actions.Accelerate));
        ContractCard.CompleteButton.Setup(button => ForSelected(transport => actions.Collect(transport, button))());
        ButtonsZone.UpgradeButton.Setup(ForSelected(actions.Upgrade));
        ButtonsZone.RepairButton.Setup(ForSelected(actions.Repair));
        ButtonsZone.ReserveButton.Setup(ForSelected(actions.PutInReserve));
        ButtonsZone.SellButton.Setup(ForSelected(actions.Sell));
        EmptyBuyButton.Setup(actions.BuyNew);
        EmptyReserveButton.Setup(actions.OpenReserve);
        EmptyToWarehouseButton.Setup(actions.OpenWarehouse);
        BuyParkingButton.Setup(BuyParking);
    }

    /// <summary>
    /// The vehicle that is selected at first. If it has no card, an empty stand is selected if <see cref="OpensOnEmptyStand"/> is set, and the
    /// first card otherwise.
    /// </summary>
    public KeyObject? FirstVehicle { get; set; }

    public bool OpensOnEmptyStand { get; set; }

    /// <summary>The button at which an arrow points when the window has opened.</summary>
    public HighlightButtonType? HighlightedButton { get; set; }

    /// <summary>The cards: first the vehicles in the order of the fleet, then the empty stands.</summary>
    public ObservableCollection<TransportModel3_0> Transport { get; } = new();

    public AnnoyingInt TransportScroll { get; } = new();

    /// <summary>The selected vehicle. Null when an empty stand or no card is selected.</summary>
    public Transport? SelectedTransport => _selector.Selected?.Transport;

    public ObservableValue<TransportValues?> TransportInfo { get; } = new(null);

    /// <summary>The vehicle in the showcase. Each new value counts as a change, even if the vehicle before was of the same model.</summary>
    public ObservableAnnoyingValue<Entity?> Exhibit { get; } = new(null);

    public ObservableBool ShowcaseVisibility { get; } = new(true);
    public ContractCardModel3_0 ContractCard { get; }

    /// <summary>The button for a new trip. It takes the place of the ticket while the selected vehicle rests.</summary>
    public UIViewButtonReceiver SelectButton { get; } = new();

    public ObservableBool SelectButtonVisibility { get; } = new();
    public ButtonsZoneModel3_0 ButtonsZone { get; } = new();
    public UIViewButtonReceiver EmptyBuyButton { get; } = new();
    public UIViewButtonReceiver EmptyReserveButton { get; } = new();
    public UIViewButtonReceiver EmptyToWarehouseButton { get; } = new();
    public ObservableBool EmptyToWarehouseButtonVisibility { get; } = new();
    public UIViewButtonReceiver BuyParkingButton { get; } = new();
    public ObservableBool BuyParkingButtonVisibility { get; } = new();

    protected FleetWindowServices Services { get; }

    List<TransportModel3_0> Cards => [.. Transport.CollectionElements];

    /// <summary>
    /// Creates the cards when the window opens, and not earlier: the fleet may change while the window waits for other windows to close.
    /// </summary>
    public void Subscribe()
    {
        Services.Fleet.Transports.AddObserver(this);
        FillCards();
        int first = Math.Max(0, Cards.FindIndex(card => card.Transport is { } vehicle ? vehicle.KeyObject == FirstVehicle : OpensOnEmptyStand));
        SelectCard(first);
        TransportScroll.Value = first;
        if (HighlightedButton is { } button) HighlightButton(button);
    }

    public void Unsubscribe()
    {
        Services.Fleet.Transports.RemoveObserver(this);
        _watch.Follow(null);
    }

    public override void FullScreenHide() => ShowcaseVisibility.Value = false;

    public override void FullScreenShow() => ShowcaseVisibility.Value = true;

    void IZCCollectionObserver<Transport>.OnAdd(Transport transport) => UpdateTransport();

    void IZCCollectionObserver<Transport>.OnRemove(Transport transport) => UpdateTransport();

    protected abstract TripDescription Describe(Transport transport, IContract trip);

    /// <param name="isRaised">whether a boost or an upgrade has raised the count</param>
    protected TicketFigure Reward(Entity item, int count, bool isRaised) =>
        new(item.GetPicture(), count.Grouped(), figure => Services.Messages.Explain(item, figure), isRaised ? FigureMood.Improved : FigureMood.Usual);

    void HighlightButton(HighlightButtonType button)
    {
        var place = button switch
        {
            HighlightButtonType.SpeedUp => ContractCard.SpeedUpButtonRectTransformProvider,
            HighlightButtonType.Complete => ContractCard.CompleteButtonRectTransformProvider,
            _ => ButtonsZone.UpgradeButtonRectTransformProvider,
        };
        Services.Messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Right, place, this));
    }

    /// <summary>Selects the card at the same place of the list as before, even if the card now shows another vehicle.</summary>
    void UpdateTransport()
    {
        int index = Cards.FindIndex(card => card == _selector.Selected);
        FillCards();
        SelectCard(index >= 0 && index < Cards.Count ? index : 0);
    }

    void FillCards()
    {
        Transport.Clear();
        var vehicles = Services.Fleet.GetTransports(_type);
        int stands = Math.Max(vehicles.Count, Services.Parkings.GetParkingsAmount(_type));
        for (int i = 0; i < stands; i++)
        {
            var card = new TransportModel3_0(vehicles.ElementAtOrDefault(i), Services.Texts, Describe);
            card.SelectButton.Setup(() => _selector.Select(card));
            Transport.Add(card);
        }

        BuyParkingButtonVisibility.Value = Services.Parkings.GetUnbuiltParkingsAmount(_type) > 0;
    }

    void SelectCard(int index)
    {
        _selector.Select(Cards.ElementAtOrDefault(index));
        if (_selector.Selected is null) ChangeSelectedTransport(null);
    }

    void Select(TransportModel3_0 card)
    {
        card.IsSelected.Value = true;
        ChangeSelectedTransport(card.Transport);
    }

    void ChangeSelectedTransport(Transport? transport)
    {
        if (transport != _watch.Transport) Exhibit.Value = transport?.KeyObject.Entity;
        _watch.Follow(transport);
        ContractCard.Setup(transport);
        EmptyToWarehouseButtonVisibility.Value = Services.Levels.CurrentLevel >= WarehouseLevel;
        ShowSelected();
    }

    void ShowSelected()
    {
        TransportInfo.Value = _watch.Transport is { } transport ? TransportValues.Of(transport, Services.Texts) : null;
        SelectButtonVisibility.Value = _watch is { Transport: not null, Trip: null };
        ButtonsZone.Show(_watch.Trip is not null, _watch.Transport is { TransportUpgrades.IsAtLimit: true });
    }

    Action ForSelected(Action<Transport> action) => () =>
    {
        if (SelectedTransport is { } transport) action(transport);
    };

    void BuyParking()
    {
        CloseWindow();
        Services.Shop.ShowShop(Services.Parkings.GetParkingTagId(_type), useArrow: false);
    }
}
