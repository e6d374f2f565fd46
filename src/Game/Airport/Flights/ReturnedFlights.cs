namespace Ostrevia.Game;

/// <summary>Claims each flight whose aircraft is back on its stand: it pays, and the aircraft is free again without a tap.</summary>
public sealed class ReturnedFlights(
    ITransportSystem fleet,
    IParkingSystem stands,
    ITransportAnimationDispatcher trips,
    IContractService contracts,
    IAircraftFlightService flights,
    IVisitServiceProvider visits)
{
    /// <summary>To be called in each frame: an aircraft comes home by itself, by a speed-up, or with the city that is loaded.</summary>
    public void ClaimAll()
    {
        // The reward flies up from the stand, and shall not do so in a friend's city.
        if (visits.IsVisiting) return;

        var all = stands.GetParkingsByTransportType(TransportType.Aircraft);
        for (int i = 0; i < all.Count; i++)
        {
            // The last step of the way home announces the arrival, which would be no news after the claim.
            if (all[i] is { Booking: false, Transport: { } aircraft } && trips.IsNotAnimating(aircraft)) TryClaim(aircraft);
        }
    }

    /// <summary>False while the aircraft has no flight that is over.</summary>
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
