/*
 * Lists destinations as a row of cards and can lead the player to one of them. The constructor
 * builds the cards once; later changes of the inventory, or of the aircraft's health, only refresh
 * them. SelectFlight and the window's visibility can come in either order: the target is
 * remembered in _targetToAnimate, and PointAtTarget acts once both are there. The view model binds
 * the cards to pooled views and the scroll index to the card row.
 */
namespace Ostrevia.Game;

/// <param name="Aircraft">null shows all destinations</param>
/// <param name="Board">is called when the player wants to fly to a destination</param>
/// <param name="Leave">closes the windows of the airport</param>
public sealed record SelectFlightRequest(Transport? Aircraft, Action<FlightInfo> Board, Action Leave);

/// <summary>Shows the destinations of one aircraft, or all of them. The cards change with what the player has.</summary>
public sealed class SelectFlightModel2 : WindowModel, ISubscribing
{
    readonly FlightCardServices _services;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    /// <summary>
    /// The card that still has to be highlighted. Null means that nothing is pending.
    /// </summary>
    FlightCardModel2? _targetToAnimate;
    bool _isVisible;

    public SelectFlightModel2(
        SelectFlightRequest request,
        IFlightService flights,
        FlightCardServices services,
        ResourcePanelModel resourcePanel,
        IInventoryEventsDispatcher inventoryEvents)
    {
        _services = services;
        _inventoryEvents = inventoryEvents;
        Aircraft = request.Aircraft;
        ResourcePanel = resourcePanel;
        // Claim goes through this class and not straight to the reward service, because the cards
        // and the scroll position have to follow.
        var actions = new FlightCardActions(request.Board, Claim, request.Leave);
        foreach (var flight in Aircraft is null ? flights.GetFlights() : flights.GetFlights(Aircraft)) Cards.Add(new(flight, Aircraft, actions, services));
        WindowVisibleReceiver.Setup(isVisible =>
        {
            _isVisible = isVisible;
            PointAtTarget();
        });
    }

    public Transport? Aircraft { get; }
    public ResourcePanelModel ResourcePanel { get; }
    public ObservableCollection<FlightCardModel2> Cards { get; } = new();

    /// <summary>The index of the card to which the window scrolls.</summary>
    public AnnoyingInt FlightCardsScroll { get; } = new();

    public void Subscribe()
    {
        _inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        // If all destinations are shown, Aircraft is null and nothing is subscribed here.
        // Unsubscribe has the same condition, so the two stay in balance.
        Aircraft?.OnHealthChanged += RefreshCards;
    }

    public void Unsubscribe()
    {
        _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        Aircraft?.OnHealthChanged -= RefreshCards;
    }

    /// <summary>Scrolls to a destination and highlights its card, if it has one.</summary>
    public void SelectFlight(int flightId)
    {
        int index = Cards.CollectionElements.ToList().FindIndex(card => card.Flight.FlightEntity.Id == flightId);
        // An unknown id leaves the scroll position and an earlier pending target as they are.
        if (index < 0) return;
        _targetToAnimate = Cards.CollectionElements[index];
        FlightCardsScroll.Value = index;
        PointAtTarget();
    }

    void PointAtTarget()
    {
        // Called both when the visibility changes and when a target is chosen. Whichever call
        // comes first returns here and leaves the target for the other.
        if (!_isVisible || _targetToAnimate is not { } card) return;
        // Cleared before the effects, so that the next time the window becomes visible the card is
        // not highlighted again.
        _targetToAnimate = null;
        card.CardAnimation.Value = true;
        // A locked card gets the animation but no arrow to its button.
        if (card.CardState is not FlightCardState.Disable)
            _services.Messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Right, card.ButtonRectTransformProvider, this));
    }

    /// <summary>Claims an order, and scrolls back to the first card.</summary>
    void Claim(FlightInfo flight)
    {
        // The claim has to come before the refresh, so that the cards are recomputed from the
        // state after it.
        _services.Rewards.Claim(flight);
        RefreshCards();
        FlightCardsScroll.Value = 0;
    }

    void OnItemCountChanged(Entity item) => RefreshCards();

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

    public SelectFlightWindow2() : this(new()) { }

    /// <summary>
    /// The panel is needed twice, as an argument of the base constructor and as a field. The public
    /// constructor therefore creates it and passes it on to this one.
    /// </summary>
    SelectFlightWindow2(ResourcePanelView resourcePanel) : base(Frames.FullScreen("title_flights", counters: resourcePanel))
    {
        ResourcePanel = resourcePanel;
        Cards = new(FlightCardsScroll.Cards, () => new FlightCardView2());
        Body.Add(FlightCardsScroll);
    }
}

public sealed class SelectFlightWindowViewModel2 : ZCViewBinder<SelectFlightModel2, SelectFlightWindow2>
{
    /// <summary>
    /// ShowCard receives an index into Cards, so the views must stand in the order in which the
    /// model added its cards.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ResourcePanelViewModel().Setup(Model.ResourcePanel, View.ResourcePanel),
        new ViewBinder<FlightCardModel2, FlightCardView2, FlightCardViewModel2>(Model.Cards, View.Cards),
        new IntBinder(Model.FlightCardsScroll, View.FlightCardsScroll.ShowCard),
    ];
}
