namespace Ostrevia.Playing;

// Brings the airport of a played game into the situation that a test is about.
public sealed partial class PlayedGame
{
    /// <summary>Finds a destination with its current order.</summary>
    public FlightInfo Flight(Thing destination) => Get<IFlightService>().GetFlights().Single(flight => flight.FlightEntity.Id == destination.Id);

    /// <summary>
    /// Sends off an aircraft empty, free of charge and without any checks. If no destination is given, the aircraft takes the first one to
    /// which it may fly.
    /// </summary>
    public IContract StartFlight(Transport aircraft, Thing? destination = null)
    {
        var flight = destination is { } named ? Flight(named) : Get<IFlightService>().GetFlights(aircraft)[0];
        Do(() => Get<IAircraftFlightService>().StartContract(aircraft, flight, load: []));
        return aircraft.Contract.Value!;
    }

    /// <summary>Delivers everything that the current order of a destination lacks, so that the order waits to be claimed.</summary>
    public void FillOrder(Thing destination)
    {
        var flight = Flight(destination);
        ResourceInfo[] load = [.. flight.CurrentOrder!.Progress.Select(row => new ResourceInfo(row.ResourceEntity, row.Missing))];
        Do(() => Get<IFlightService>().StartFlight(flight, load));
    }
}
