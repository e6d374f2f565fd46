namespace Ostrevia.Game;

/// <summary>
/// Leads the player from the chosen destination to the start of the flight. He chooses an aircraft and its passengers, and the flight is
/// checked and paid.
/// </summary>
public sealed class FlightStart(
    IDb db,
    ITransportSystem transports,
    RunwayCheck runway,
    TripChecks checks,
    Func<OnboardingRequest, OnboardingPassengersPopupWindowModel> createOnboarding,
    IWindowQueueController queue,
    IFleetWindows windows,
    IAircraftFlightService flights,
    IMessageService messages,
    IUISoundsSystem sounds,
    IMoveCameraToFocus camera)
{
    /// <param name="aircraft">null when the player has yet to choose one</param>
    public void Board(Transport? aircraft, FlightInfo flight)
    {
        if (aircraft is null) SelectAircraft(flight);
        else Onboarding(aircraft, flight);
    }

    void SelectAircraft(FlightInfo flight)
    {
        var free = transports.GetTransports(TransportType.Aircraft).FindAll(aircraft => aircraft.IsFree && MayFly(aircraft, flight));
        if (free.Count > 0) messages.SendMessage(new SelectAircraftMessage(free, chosen => Onboarding(chosen, flight)));
        else messages.SendMessage(new OkPopupKeyMessage("text_no_suitable_plane_for_flight", "dont_have_aircrafts"));
    }

    void Onboarding(Transport aircraft, FlightInfo flight)
    {
        if (RefuseUnfit(aircraft, flight) || checks.RefuseWornOut(aircraft)) return;
        if (!checks.RefuseWithoutItems(aircraft, TransportTools.GetRequirementItems(aircraft, flight.FlightEntity), PreFlightCheck)) PreFlightCheck();

        void PreFlightCheck()
        {
            if (!runway.Refuse(aircraft)) checks.ConfirmLastTrip(aircraft, flight.FlightEntity, () => ShowOnboarding(aircraft, flight));
        }
    }

    void ShowOnboarding(Transport aircraft, FlightInfo flight)
    {
        var model = createOnboarding(new(aircraft, flight, load => TryStartFlight(aircraft, flight, load), CloseAllWindows));
        queue.Show<OnboardingPassengersPopup, OnboardingPassengersPopupWindowModel, OnboardingPassengersPopupWindowViewModel>(model);
    }

    void TryStartFlight(Transport aircraft, FlightInfo flight, List<ResourceInfo> load)
    {
        var destination = flight.FlightEntity;
        var items = TransportTools.GetRequirementItems(aircraft, destination);
        items.AddRange(load.Where(entry => entry.Count > 0).Select(entry => new InventoryItem(entry.ResourceEntity, entry.Count)));
        if (RefuseUnfit(aircraft, flight) || checks.RefuseWithoutItems(aircraft, items, () => TryStartFlight(aircraft, flight, load))) return;
        if (runway.Refuse(aircraft) || !checks.TryPay(aircraft, destination, items)) return;

        flights.StartContract(aircraft, flight, [.. load]);
        sounds.PlayFlightStart();
        CloseAllWindows();
        camera.MoveTo(aircraft.KeyObject);
    }

    /// <summary>
    /// Refuses an aircraft that cannot fly to the destination, and offers others. An aircraft that is still under way is refused, too.
    /// </summary>
    bool RefuseUnfit(Transport aircraft, FlightInfo flight)
    {
        if (MayFly(aircraft, flight)) return checks.RefuseUnderWay(aircraft);
        SelectAircraft(flight);
        return true;
    }

    bool MayFly(Transport aircraft, FlightInfo flight) => db.AircraftsFlightContainer.MayFly(aircraft.KeyObject.Entity, flight.FlightEntity);

    void CloseAllWindows() => windows.CloseAll(TransportType.Aircraft);
}
