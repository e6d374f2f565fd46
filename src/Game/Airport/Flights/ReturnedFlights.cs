namespace Ostrevia.Game;

/// <summary>Claims each flight whose aircraft is back on its stand. So the flight pays and the aircraft is free again without a tap.</summary>
public sealed class ReturnedFlights(
    ITransportSystem fleet,
    IParkingSystem stands,
    ITransportAnimationDispatcher trips,
    IContractService contracts,
    IAircraftFlightService flights,
    IVisitServiceProvider visits)
{
    /// <summary>
    /// Claims all flights that can be claimed. This is called in each frame, since an aircraft can come home in several ways: it flies back,
    /// the player ends its flight early, or the city is loaded with the aircraft on its stand.
    /// </summary>
    public void ClaimAll()
    {
        // The icons of the reward fly up from the stand, which must not happen in another player's city.
        if (visits.IsVisiting) return;

        var all = stands.GetParkingsByTransportType(TransportType.Aircraft);
        for (int i = 0; i < all.Count; i++)
        {
            // The last step of the way home announces that the aircraft has arrived. This must happen before the claim, so the claim waits for
            // it.
            if (all[i] is { Booking: false, Transport: { } aircraft } && trips.IsNotAnimating(aircraft)) TryClaim(aircraft);
        }
    }

    /// <summary>Claims the flight of an aircraft. False when the aircraft has no flight, or when the flight is not over.</summary>
    public bool TryClaim(KeyObject aircraft)
    {
        if (contracts.GetContract<TimeContract>(aircraft) is not { } trip || !trip.IsCompleted()) return false;
        if (flights.GetFlight(fleet.GetTransport(aircraft)) is not { } destination) return false;
        contracts.ClaimDropWorld(trip, new ClaimDropFlights { FlightId = destination.Id });
        return true;
    }
}

public static class ReturnedFlightsRegister
{
    public static void AddReturnedFlights(this ServicesSystem services)
    {
        var returned = services.Add(services.New<ReturnedFlights>());
        services.Get<ITimeService>().OnUpdate += returned.ClaimAll;
    }
}
