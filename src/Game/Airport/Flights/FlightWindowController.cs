/*
 * Joins the hangar, the list of destinations and the start of a flight for aircraft. Requests to
 * open a window come as messages or direct calls. When the hangar asks for a trip through
 * IFleetTrips, the list opens for that aircraft, and boarding from a card passes its destination
 * to FlightStart.Board. Finished flights go through Collect, which needs a completed contract and
 * a stand before it claims the reward.
 */
namespace Ostrevia.Game;

/// <summary>Opens the hangar and the list of destinations, and starts the flights that the player chooses there.</summary>
public interface IFlightWindowController
{
    /// <param name="aircraft">null shows all destinations</param>
    /// <param name="flightId">the destination whose card is highlighted; 0 for none</param>
    void OpenSelectFlightWindow(Transport? aircraft, int flightId = 0);

    /// <param name="keyObject">the aircraft to select; null for the first</param>
    void OpenHangarWindow(KeyObject? keyObject = null);

    void OpenHangarWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);

    // Nothing in the game uses the members below.
    void OpenUpgradeWindow(Transport transport);
}

/// <summary>Opens the hangar and the choice of flights, and collects the rewards of finished flights.</summary>
public sealed class FlightWindowController(
    IFleetWindows hangar,
    IWindowQueueController queue,
    Func<FleetActionKind, IFleetTrips, FleetActions> makeActions,
    Func<SelectFlightRequest, SelectFlightModel2> createSelectFlight,
    FlightStart start,
    TripChecks checks,
    IAircraftFlightService aircraftFlights,
    IContractService contracts,
    ITripService trips) : IFlightWindowController, IFleetTrips
{
    /// <summary>
    /// Created on first use and then kept, because it needs "this", which a field initializer
    /// cannot pass.
    /// </summary>
    FleetActions Actions => field ??= makeActions(FleetActionKind.Aircraft, this);

    public void OpenHangarWindow(KeyObject? keyObject = null) => hangar.Show(TransportType.Aircraft, Actions, keyObject);

    public void OpenHangarWithEmptyStand() => hangar.ShowOnEmptyStand(TransportType.Aircraft, Actions);

    public void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button) =>
        hangar.Show(TransportType.Aircraft, Actions, transport.KeyObject, button);

    public void OpenUpgradeWindow(Transport transport) => Actions.Upgrade(transport);

    public void OpenSelectFlightWindow(Transport? aircraft, int flightId = 0)
    {
        // A list that is already on top is reused, and only its highlight changes. The aircraft
        // passed here is then ignored: if the list was opened for one aircraft, a call with null
        // and flight 7 highlights 7 but keeps that aircraft.
        if (queue.TopWindow?.GetModel() is SelectFlightModel2 open)
        {
            open.SelectFlight(flightId);
            return;
        }

        hangar.CloseTripChoice(TransportType.Aircraft);
        // The aircraft is fixed for the life of this list. If it is null, Board lets the player
        // choose one after the destination.
        var model = createSelectFlight(new(aircraft, flight => start.Board(aircraft, flight), () => hangar.CloseAll(TransportType.Aircraft)));
        model.SelectFlight(flightId);
        queue.Show<SelectFlightWindow2, SelectFlightModel2, SelectFlightWindowViewModel2>(model);
    }

    public void SelectTrip(Transport transport) => OpenSelectFlightWindow(transport);

    public void Collect(Transport transport, View button)
    {
        // The stand is checked last, so an aircraft without a completed contract leaves here
        // before that check runs.
        if (transport.Contract.Value is not { } contract || !contract.IsCompleted() || checks.RefuseWithoutStand(transport)) return;
        trips.PutTransportOnStand(transport.KeyObject);
        // The claim goes ahead even if no destination is found, with 0 as its id.
        // ReturnedFlights.TryClaim instead gives up in that case.
        contracts.ClaimDropWindow(contract, button, new ClaimDropFlights { FlightId = aircraftFlights.GetFlight(transport)?.Id ?? 0 });
    }

    public void CompleteAccelerated(Transport transport) => aircraftFlights.AccelerateFlight(transport);
}

public static class FlightWindowControllerRegister
{
    public static void AddFlightWindowController(this ServicesSystem services)
    {
        var rewards = services.Add(services.New<OrderRewards>());
        var cards = services.New<FlightCardServices>(rewards);
        // Runs for each newly opened list, so each gets its own model and resource panel, while
        // all share the same card services and rewards.
        var createSelectFlight = (SelectFlightRequest request) =>
            services.New<SelectFlightModel2>(request, cards, services.New<ResourcePanelModel>(request.Leave));
        var start = services.New<FlightStart>(services.New<RunwayCheck>());
        var controller = services.Add<IFlightWindowController, FlightWindowController>(start, createSelectFlight);

        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenFlightWindowMessage>(_ => controller.OpenHangarWindow());
        messages.AddListener<OpenFlightWindowOnAircraftMessage>(message => controller.OpenHangarWindow(message.KeyObjectTransport));
        messages.AddListener<OpenSelectFlightWindowMessage>(message => controller.OpenSelectFlightWindow(message.Transport, message.FlightId));
    }
}
