namespace Ostrevia.Game;

/// <param name="Aircraft">null shows all destinations</param>
/// <param name="Board">is called when the player wants to fly to a destination</param>
/// <param name="Leave">closes the windows of the airport</param>
public sealed record SelectFlightRequest(Transport? Aircraft, Action<FlightInfo> Board, Action Leave);

/// <summary>Shows the destinations of one aircraft, or all of them. The cards change with what the player has.</summary>
public sealed class SelectFlightModel2 : WindowModel, ISubscribing
{
    readonly FlightCardServices _services;
    readonly IContractService _contracts;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    FlightCardModel2? _targetToAnimate;
    bool _isVisible;

    public SelectFlightModel2(
        SelectFlightRequest request,
        IFlightService flights,
        FlightCardServices services,
        ResourcePanelModel resourcePanel,
        IContractService contracts,
        IInventoryEventsDispatcher inventoryEvents)
    {
        _services = services;
        _contracts = contracts;
        _inventoryEvents = inventoryEvents;
        Aircraft = request.Aircraft;
        ResourcePanel = resourcePanel;
        var actions = new FlightCardActions(request.Board, Claim, request.Leave);
        foreach (var flight in Aircraft is null ? flights.GetFlights() : flights.GetFlights(Aircraft)) Cards.Add(new(flight, Aircraft, actions, services));
        WindowVisibleReceiver.Setup(isVisible =>
        {
            _isVisible = isVisible;
            PointAtTarget();
        });
    }

    public Transport? Aircraft { get; }
    public string AircraftName => Aircraft?.KeyObject.Entity.LocalizeName(_services.Texts) ?? "";
    public ResourcePanelModel ResourcePanel { get; }
    public ObservableCollection<FlightCardModel2> Cards { get; } = new();

    /// <summary>The index of the card to which the window scrolls.</summary>
    public AnnoyingInt FlightCardsScroll { get; } = new();

    /// <summary>How many aircraft are free, such as "2 / 3". It is shown while no aircraft is chosen.</summary>
    public ObservableString FreeAircraft { get; } = new();

    public void Subscribe()
    {
        _inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        _contracts.OnContractClaim += OnContractClaim;
        Aircraft?.OnHealthChanged += RefreshCards;
        CountFreeAircraft();
    }

    public void Unsubscribe()
    {
        _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        _contracts.OnContractClaim -= OnContractClaim;
        Aircraft?.OnHealthChanged -= RefreshCards;
    }

    /// <summary>Scrolls to a destination and highlights its card, if it has one.</summary>
    public void SelectFlight(int flightId)
    {
        int index = Cards.CollectionElements.ToList().FindIndex(card => card.Flight.FlightEntity.Id == flightId);
        if (index < 0) return;
        _targetToAnimate = Cards.CollectionElements[index];
        FlightCardsScroll.Value = index;
        PointAtTarget();
    }

    void PointAtTarget()
    {
        if (!_isVisible || _targetToAnimate is not { } card) return;
        _targetToAnimate = null;
        card.CardAnimation.Value = true;
        if (card.CardState is not FlightCardState.Disable)
            _services.Messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, card.ButtonRectTransformProvider, this));
    }

    /// <summary>Claims an order, and scrolls back to the first card.</summary>
    void Claim(FlightInfo flight)
    {
        _services.Rewards.Claim(flight);
        RefreshCards();
        FlightCardsScroll.Value = 0;
    }

    void OnItemCountChanged(Entity item) => RefreshCards();

    void OnContractClaim(KeyObject owner, IContract contract) => CountFreeAircraft();

    void CountFreeAircraft()
    {
        if (Aircraft is not null) return;
        var all = _services.Fleet.GetTransports(TransportType.Aircraft);
        FreeAircraft.Value = $"{all.Count(aircraft => aircraft.Contract.Value is null)} / {all.Count}";
    }

    void RefreshCards()
    {
        foreach (var card in Cards.CollectionElements) card.Refresh();
    }
}

public sealed class SelectFlightWindow2 : WindowView
{
    public readonly ResourcePanelView ResourcePanel;
    public readonly PoolViewProvider<FlightCardView2> Cards;
    public readonly CardRow FlightCardsScroll = new(new Row { Spacing = 28 }, reachesLeftEdge: true);
    public readonly VehicleChip Aircraft = new("IconsClean/Ico_Passangers_Capacity", "text_plane_places");
    public readonly Fact FreeAircraft = new("thing_aircraft", "text_free_aircraft")
    {
        Surface = Backgrounds.Paper(24), Height = 80, Padding = new(22, 0, 26, 0), Spacing = 14,
    };

    public SelectFlightWindow2() : this(new()) { }

    SelectFlightWindow2(ResourcePanelView resourcePanel) : base(Frames.FullScreen("title_flights", counters: resourcePanel))
    {
        ResourcePanel = resourcePanel;
        Cards = new(FlightCardsScroll.Cards, () => new FlightCardView2());
        FreeAircraft.Icon.Size = new(52);
        ((Column)Body).Spacing = 24;
        Body.Add(new Row(Aircraft, FreeAircraft) { Height = Aircraft.Height }, FlightCardsScroll);
    }
}

public sealed class SelectFlightWindowViewModel2 : ZCViewBinder<SelectFlightModel2, SelectFlightWindow2>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        View.Aircraft.BinderOf(Model.Aircraft, Model.AircraftName, Model.Aircraft?.DefaultCapacity ?? 0),
        new ResourcePanelViewModel().Setup(Model.ResourcePanel, View.ResourcePanel),
        new ViewBinder<FlightCardModel2, FlightCardView2, FlightCardViewModel2>(Model.Cards, View.Cards),
        new ValueBinder<string?>(Model.FreeAircraft, View.FreeAircraft.ShowOrHide),
        new IntBinder(Model.FlightCardsScroll, View.FlightCardsScroll.ShowCard),
    ];
}
