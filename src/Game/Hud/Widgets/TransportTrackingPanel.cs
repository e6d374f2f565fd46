/*
 * Lists the tracked aircraft and trucks as cards in a panel that opens and closes through
 * IsActive. ShowPanel builds the cards from the tracking system, and the events taken in Subscribe
 * keep them current, but only while the panel is open. A change of the fleet rebuilds both lists,
 * while a change of a trip updates one card in place. The _cards dictionary links each tracked
 * vehicle to its card for that update and for the acknowledgement on closing. The view model shows
 * either the lists or the empty state with its two buttons.
 */
namespace Ostrevia.Game;

/// <summary>The tracking panel, which lists the fleet. It leads a player without vehicles to the hangar and the garage.</summary>
public sealed class UiViewTransportTrackingPanelContainerModel : ISubscribing
{
    const int GarageLevel = GameConst.TRUCK_APPROPRITE_LEVEL;

    readonly ITransportTrackingSystem _tracking;
    readonly Func<TrackedTransport, TransportTrackingCardModel> _makeCard;
    /// <summary>
    /// Holds the cards of both lists from the latest filling. They stay here after the panel closes
    /// and are replaced when it opens again.
    /// </summary>
    readonly Dictionary<TrackedTransport, TransportTrackingCardModel> _cards = [];
    int _level;

    public UiViewTransportTrackingPanelContainerModel(
        ITransportTrackingSystem tracking,
        IMessageService messages,
        ILocalizationService texts,
        IIndicatorUISystem indicators,
        RootCanvas root)
    {
        _tracking = tracking;
        // Each card receives ClosePanel as a callback, so a card can close the panel without
        // knowing this model.
        _makeCard = tracked => new(tracked, texts, messages, indicators, ClosePanel);
        CloseBackgroundReceiver.Setup(() =>
        {
            // The panel closes before the search, since the area button bound to IsActive could
            // otherwise be found in place of the plate.
            ClosePanel();
            PressPlateUnderPointer(root);
        });
        GoToHangarButtonReceiver.Setup(() => LeaveFor(messages, new OpenFlightWindowMessage()));
        GoToGarageButtonReceiver.Setup(() =>
        {
            if (_level >= GarageLevel) LeaveFor(messages, new OpenTruckContractWindowMessage());
            else messages.TellNeededLevel(texts, GarageLevel);
        });
    }

    public ObservableBool IsActive { get; } = new();
    /// <summary>
    /// Starts as true to agree with the empty _cards, until FillCards runs for the first time.
    /// </summary>
    public ObservableBool IsEmpty { get; } = new(true);
    public ObservableBool HasAircrafts { get; } = new();
    public ObservableBool HasTrucks { get; } = new();
    public ObservableCollection<TransportTrackingCardModel> AircraftCards { get; } = new();
    public ObservableCollection<TransportTrackingCardModel> TruckCards { get; } = new();

    public UIViewButtonReceiver CloseBackgroundReceiver { get; } = new();
    public UIViewButtonReceiver GoToHangarButtonReceiver { get; } = new();
    public UIViewButtonReceiver GoToGarageButtonReceiver { get; } = new();

    /// <summary>
    /// The garage button compares this level at the moment of the click, so a later call takes
    /// effect without a refill.
    /// </summary>
    public void SetLevel(int level) => _level = level;

    /// <summary>Opens the panel, or closes it if it is open.</summary>
    public void ShowPanel()
    {
        if (IsActive.Value)
        {
            ClosePanel();
            return;
        }

        // Events are ignored while the panel is closed, so the cards may be out of date here. They
        // are filled before IsActive changes, so the opening panel already has its content.
        FillCards();
        IsActive.Value = true;
    }

    public void ClosePanel()
    {
        // Without this check, a call on a closed panel would acknowledge the finished trips of
        // cards that the player is not looking at.
        if (!IsActive.Value) return;
        IsActive.Value = false;
        foreach (var card in _cards.Values) card.FinishedIndicator.Acknowledge();
    }

    /// <summary>
    /// Named methods are used as handlers so that Unsubscribe can remove the same ones. Calls to
    /// the two must be paired, because a second Subscribe would make each event run its handler
    /// twice.
    /// </summary>
    public void Subscribe()
    {
        _tracking.TrackingStarted += OnFleetChanged;
        _tracking.TrackingEnded += OnFleetChanged;
        _tracking.TrackedTransportChanged += OnTripChanged;
    }

    public void Unsubscribe()
    {
        _tracking.TrackingStarted -= OnFleetChanged;
        _tracking.TrackingEnded -= OnFleetChanged;
        _tracking.TrackedTransportChanged -= OnTripChanged;
    }

    /// <summary>
    /// Presses the plate under the pointer. While the panel is open, an invisible button covers the city, and a click on this button closes the
    /// panel. The click was also meant for the plate that the player saw there.
    /// </summary>
    static void PressPlateUnderPointer(RootCanvas root)
    {
        // The topmost node may be a child of a plate, so the search goes up the parents to the
        // first BaseShieldView. If there is none, the click has no further effect.
        Node? met = root.FindAt(root.Pointer.Position);
        while (met is not (null or BaseShieldView)) met = met.Parent;
        (met as BaseShieldView)?.Press();
    }

    void OnFleetChanged(TrackedTransport tracked)
    {
        // Vehicles that come or go change the number and order of the cards, so one card's update
        // is not enough.
        if (IsActive.Value) FillCards();
    }

    void OnTripChanged(TrackedTransport tracked)
    {
        // The card keeps its place in the list, so that no card slips away under the pointer.
        if (IsActive.Value && _cards.TryGetValue(tracked, out var card)) card.UpdateTransport();
    }

    /// <summary>
    /// Creates the cards of the aircraft and those of the trucks. In both lists, vehicles that have arrived come first, then vehicles on a
    /// trip, and then idle vehicles. The trips with the least time left come first.
    /// </summary>
    void FillCards()
    {
        // Cleared once before both calls of Fill, because they share the dictionary and its count
        // decides IsEmpty afterwards. With no aircraft and one truck, HasAircrafts is false,
        // HasTrucks is true and IsEmpty is false.
        _cards.Clear();
        HasAircrafts.Value = Fill(AircraftCards, TrackedCategory.Aircrafts);
        HasTrucks.Value = Fill(TruckCards, TrackedCategory.Trucks);
        IsEmpty.Value = _cards.Count == 0;

        bool Fill(ObservableCollection<TransportTrackingCardModel> list, TrackedCategory category)
        {
            list.Clear();
            var vehicles = _tracking.Transports.Where(tracked => tracked.TrackerCategory == category);
            // The order rests on how the values of State compare, so changing their order would
            // change the lists. Of two trips in the same state with times 40 and 90, the one with
            // 40 comes first. Complete ties keep the order of the tracking system.
            foreach (var tracked in vehicles.OrderByDescending(tracked => tracked.State).ThenBy(tracked => tracked.TripTime))
                list.Add(_cards[tracked] = _makeCard(tracked));
            return list.CollectionElements.Count > 0;
        }
    }

    void LeaveFor<TMessage>(IMessageService messages, TMessage window)
    {
        // Closing first also acknowledges the finished trips before the other window is requested.
        ClosePanel();
        messages.SendMessage(window);
    }
}

public sealed class UiViewTransportTrackingPanelContainer : View
{
    public readonly Button CloseBackground = Buttons.Area();
    public readonly TextButton GoToHangarButton = Buttons.Green("btn_to_hangar", 58);
    public readonly TextButton GoToGarageButton = Buttons.Blue("btn_to_garage", 58);
    public readonly Column EmptyState = new() { Spacing = 16, Stretch = true };
    public readonly TrackingListView Aircrafts = new("text_flights_bar_caption_flights");
    public readonly TrackingListView Trucks = new("text_flights_bar_caption_trips");
    public readonly RowList ActiveState;
    public readonly AnimatedVisibilityReceiver Animation;

    public UiViewTransportTrackingPanelContainer()
    {
        EmptyState.Add(Labels.Body("text_transport_radar_desc"), GoToHangarButton, GoToGarageButton);
        // Both lists share one scrolling area of at most 610, so a long list of aircraft pushes
        // the trucks down.
        ActiveState = new(new Column(Aircrafts, Trucks) { Spacing = 14, Stretch = true }, mostHeight: 610);
        var paper = new Column(Labels.Heading("text_transport_radar_caption"), EmptyState, ActiveState)
        {
            Surface = Backgrounds.Paper(30), Width = 520, Padding = new(28, 24, 34, 24), Spacing = 8, Stretch = true, Solid = true, Active = false,
            At = Corner.BottomLeft, Position = new(HudLook.Margin, HudLook.Margin + RadarWidgetView.RadarSize + 16),
        };
        Animation = new(paper, new UIAnimationBubble(paper));
        Inset = 0;
        CloseBackground.Inset = 0;
        Add(CloseBackground, paper);
    }
}

/// <summary>Shows the cards of one kind of vehicle below a caption.</summary>
public sealed class TrackingListView : Column
{
    public readonly PoolViewProvider<TransportTrackingCard> Cards;

    public TrackingListView(string captionKey)
    {
        Spacing = 8;
        Stretch = true;
        Add(Labels.Second(captionKey));
        // The pool gets this column itself as the place for its cards, after the caption has been
        // added, so the cards follow the caption.
        Cards = new(this, () => new TransportTrackingCard());
    }

    public IZCBinder BinderOf(ObservableCollection<TransportTrackingCardModel> cards) =>
        new ViewBinder<TransportTrackingCardModel, TransportTrackingCard, TransportTrackingCardViewModel>(cards, Cards);
}

public sealed class UiViewTransportTrackingPanelContainerViewModel
    : ZCViewBinder<UiViewTransportTrackingPanelContainerModel, UiViewTransportTrackingPanelContainer>
{
    /// <summary>
    /// IsEmpty is bound twice, once directly and once reversed, so that exactly one of EmptyState
    /// and ActiveState is switched on.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.IsActive, View.CloseBackground),
        new BoolBinder(Model.IsActive, View.Animation),
        new BoolBinder(Model.IsEmpty, View.EmptyState),
        new ValueBinder<bool>(Model.IsEmpty, isEmpty => View.ActiveState.Active = !isEmpty),
        new BoolBinder(Model.HasAircrafts, View.Aircrafts),
        new BoolBinder(Model.HasTrucks, View.Trucks),
        View.Aircrafts.BinderOf(Model.AircraftCards),
        View.Trucks.BinderOf(Model.TruckCards),
        new ValueBinder<bool>(Model.IsActive, isActive =>
        {
            // Each opening starts at the top of the list. A refill while the panel is open leaves
            // IsActive unchanged, so it does not trigger this reset.
            if (isActive) View.ActiveState.Scroll.Offset = default;
        }),
        new ButtonBinder(View.CloseBackground, Model.CloseBackgroundReceiver),
        new ButtonBinder(View.GoToHangarButton, Model.GoToHangarButtonReceiver),
        new ButtonBinder(View.GoToGarageButton, Model.GoToGarageButtonReceiver),
    ];
}
