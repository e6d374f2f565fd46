using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

/// <summary>Opens the hangar and the choice of flights, and starts the flights that are chosen there.</summary>
public interface IFlightWindowController
{
    /// <param name="aircraft">null for the flights of all aircraft</param>
    /// <param name="flightId">the card to scroll to and point at; 0 for none</param>
    void OpenSelectFlightWindow(Transport? aircraft, int flightId = 0);

    /// <param name="keyObject">the aircraft to select; null for the first</param>
    void OpenHangarWindow(KeyObject? keyObject = null);

    void OpenHangarWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);
    void OpenUpgradeWindow(Transport transport);
}

/// <summary>The way of a flight: the choice of destination and aircraft, the checks, the boarding, the start, and its collection.</summary>
public sealed class FlightWindowController(
    FleetActionServices fleet,
    IFleetWindows hangar,
    Func<SelectFlightRequest, SelectFlightModel2> createSelectFlight,
    Func<OnboardingRequest, OnboardingPassengersPopupWindowModel> createOnboarding,
    IFlightService flights,
    IAircraftFlightService aircraftFlights,
    ITransportSystem transports,
    IRunwaysSystem runways,
    IPlayerData player,
    IUISoundsSystem sounds) : FleetWindowController(FleetActionKind.Aircraft, fleet), IFlightWindowController
{
    const int FirstLevelWithSales = 3;
    const string NoAircraftWindowName = "dont_have_aircrafts";

    Func<Entity, Redirect?>? _findOwnAircraft;

    /// <summary>Finds an aircraft for a flight in the reserve or the warehouse. The ways there lead through this controller's windows.</summary>
    public void SetDependency(Func<Entity, Redirect?> findOwnAircraft) => _findOwnAircraft = findOwnAircraft;

    public void OpenHangarWindow(KeyObject? keyObject = null) => hangar.Show(TransportType.Aircraft, this, keyObject);

    public void OpenHangarWithEmptyStand() => hangar.ShowOnEmptyStand(TransportType.Aircraft, this);

    public void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button) =>
        hangar.Show(TransportType.Aircraft, this, transport.KeyObject, button);

    public void OpenUpgradeWindow(Transport transport) => Upgrade(transport);

    public void OpenSelectFlightWindow(Transport? aircraft, int flightId = 0)
    {
        if (Fleet.Windows.TopWindow?.GetModel() is SelectFlightModel2 open)
        {
            open.SelectFlight(flightId);
            return;
        }

        CloseTripChoice();
        var model = createSelectFlight(new(aircraft, flight => Board(aircraft, flight), CloseAllWindows));
        model.SelectFlight(flightId);
        Fleet.Windows.Show<SelectFlightWindow2, SelectFlightModel2, SelectFlightWindowViewModel2>(model);
    }

    public override void SelectTrip(Transport transport) => OpenSelectFlightWindow(transport);

    public override void Sell(Transport transport)
    {
        if (player.CurrentLevel >= FirstLevelWithSales) base.Sell(transport);
        else if (!RefuseUnderWay(transport)) Fleet.Messages.SendMessage(new OkPopupKeyMessage("text_sale_available_from"));
    }

    public override void Collect(Transport transport, View button)
    {
        if (transport.Contract.Value is not { } contract || !contract.IsCompleted() || RefuseWithoutStand(transport)) return;
        Fleet.Trips.PutTransportOnStand(transport.KeyObject);
        Fleet.Contracts.ClaimDropWindow(contract, button, new ClaimDropFlights { FlightId = aircraftFlights.GetFlight(transport)?.Id ?? 0 });
    }

    public override void CloseAllWindows()
    {
        Fleet.Windows.GetWindowModel<AircraftHangarModel3_0>()?.Close();
        CloseTripChoice();
    }

    protected override void CloseTripChoice() => Fleet.Windows.GetWindowModel<SelectFlightModel2>()?.Close();

    protected override void CompleteAccelerated(Transport transport) => aircraftFlights.AccelerateFlight(transport);

    void Board(Transport? aircraft, FlightInfo flight)
    {
        if (aircraft is null) SelectAircraft(flight);
        else Onboarding(aircraft, flight);
    }

    void SelectAircraft(FlightInfo flight)
    {
        var aircraft = transports.GetTransports(TransportType.Aircraft);
        var suitable = aircraft.FindAll(flight.IsOpenTo);
        var idle = suitable.FindAll(each => each.Contract.Value is null);

        // While others are under way, one in reserve or in the warehouse helps only if there is a stand for it.
        bool canFetchOne = suitable.Count == 0 || aircraft.Count < Fleet.Parkings.GetParkingsAmount(TransportType.Aircraft);
        if (idle.Count > 0) Fleet.Messages.SendMessage(new SelectAircraftMessage(idle, chosen => Onboarding(chosen, flight)));
        else if (canFetchOne && _findOwnAircraft!(flight.FlightEntity) is { } own)
        {
            CloseAllWindows();
            own.Go();
        }
        else if (suitable.Count > 0) Fleet.Messages.SendMessage(new OkPopupKeyMessage("text_no_suitable_plane_for_flight", NoAircraftWindowName));
        else OfferAircraft(flight);
    }

    /// <summary>The player has no aircraft that may fly there, so waiting would not help: shows the first model that may.</summary>
    void OfferAircraft(FlightInfo flight)
    {
        var model = Fleet.Db.AircraftsFlightContainer.GetAircraftsByFlight(flight.FlightEntity)[0];
        string text = Fleet.Texts.LocalizeFormat("text_flight_needs_aircraft", flight.FlightEntity.LocalizeName(Fleet.Texts));
        AskAbout(model, text, NoAircraftWindowName, ShowMe(() => LeaveFor(new ShowShopEntityMessage(model))));
    }

    void Onboarding(Transport aircraft, FlightInfo flight)
    {
        if (RefuseUnfit(aircraft, flight) || Fleet.Repairs.TryShowPopup(aircraft)) return;
        if (!RefuseWithoutItems(TransportTools.GetRequirementItems(aircraft, flight.FlightEntity), PreFlightCheck)) PreFlightCheck();

        void PreFlightCheck()
        {
            if (!RefuseWithoutRunway(aircraft)) ConfirmLastTrip(aircraft, flight.FlightEntity, () => ShowOnboarding(aircraft, flight));
        }
    }

    void ShowOnboarding(Transport aircraft, FlightInfo flight)
    {
        var model = createOnboarding(new(aircraft, flight, load => TryStartFlight(aircraft, flight, load), CloseAllWindows));
        Fleet.Windows.Show<OnboardingPassengersPopup, OnboardingPassengersPopupWindowModel, OnboardingPassengersPopupWindowViewModel>(model);
    }

    void TryStartFlight(Transport aircraft, FlightInfo flight, List<ResourceInfo> load)
    {
        var destination = flight.FlightEntity;
        var items = TransportTools.GetRequirementItems(aircraft, destination);
        items.AddRange(load.Where(entry => entry.Count > 0).Select(entry => new InventoryItem(entry.ResourceEntity, entry.Count)));
        if (RefuseUnfit(aircraft, flight) || RefuseWithoutItems(items, () => TryStartFlight(aircraft, flight, load))) return;
        if (RefuseWithoutRunway(aircraft) || !TryPayTrip(aircraft, destination, items)) return;

        Fleet.Contracts.StartContract(Fleet.Contracts.CreateAircraftContract(aircraft, destination));
        aircraftFlights.StartFlight(aircraft, destination);
        sounds.PlayFlightStart();
        CloseAllWindows();
        flights.StartFlight(flight, [.. load]);
        LookAt(aircraft);
    }

    /// <summary>In place of an aircraft that may not fly there, those that may are offered.</summary>
    bool RefuseUnfit(Transport aircraft, FlightInfo flight)
    {
        if (flight.IsOpenTo(aircraft)) return RefuseUnderWay(aircraft);
        SelectAircraft(flight);
        return true;
    }

    bool RefuseWithoutRunway(Transport aircraft)
    {
        if (Fleet.Trips.AllowsRunwayToStartFlight(aircraft)) return false;
        Ask(aircraft.KeyObject.Entity, "text_runway_required", "runway_required", Answer("btn_buy", OfferRunway), Answer("btn_back"));
        return true;
    }

    /// <summary>The longer runway is the nearer to serving a large aircraft.</summary>
    void OfferRunway()
    {
        CloseAllWindows();
        int runway = runways.GetRunwayLevel(Left) <= runways.GetRunwayLevel(Right) ? Right : Left;
        if (runways.GetRunwayNextLevelEntity(runway) is { } next) Fleet.Shop.ShowShop(next, useArrow: false);
    }
}

public static class FlightWindowControllerRegister
{
    public static void AddFlightWindowController(this ServicesSystem services)
    {
        var rewards = services.Add(services.New<OrderRewards>());
        var cards = services.New<FlightCardServices>(rewards);
        var createSelectFlight = (SelectFlightRequest request) =>
            services.New<SelectFlightModel2>(request, cards, services.New<ResourcePanelModel>(request.Leave));
        var controller = services.Add<IFlightWindowController, FlightWindowController>(services.New<FleetActionServices>(), createSelectFlight);
        services.Add(controller);

        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenFlightWindowMessage>(_ => controller.OpenHangarWindow());
        messages.AddListener<OpenFlightWindowOnAircraftMessage>(message => controller.OpenHangarWindow(message.KeyObjectTransport));
        messages.AddListener<OpenSelectFlightWindowMessage>(message => controller.OpenSelectFlightWindow(message.Transport, message.FlightId));
    }
}
