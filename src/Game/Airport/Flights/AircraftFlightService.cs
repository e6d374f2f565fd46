namespace Ostrevia.Game;

/// <summary>Knows where each aircraft flies, and how often each destination was flown to. A flight is the entity of a destination.</summary>
public interface IAircraftFlightService
{
    event Action<Transport, Entity> OnFlightStarted;

    /// <summary>The player has paid to end the flight at once; it is still to be claimed.</summary>
    event Action<Transport, Entity?> OnFlightAccelerated;

    /// <summary>The flight was claimed.</summary>
    event Action<Transport, Entity> OnFlightEnded;

    /// <summary>With the id of the destination and its new count, just before <see cref="OnFlightStarted"/>.</summary>
    event Action<int, int> OnFlightCountChange;

    /// <summary>Counts and announces the flight. The caller starts its contract.</summary>
    void StartFlight(Transport aircraft, Entity flight);

    /// <summary>Completes the aircraft's contract. The caller takes the price.</summary>
    void AccelerateFlight(Transport aircraft);

    void EndFlight(Transport aircraft);

    /// <summary>From the start of a flight until it is claimed.</summary>
    Entity? GetFlight(Transport? aircraft);

    /// <summary>The flights to this destination whose contracts are still in progress.</summary>
    IEnumerable<KeyValuePair<Transport, Entity>> GetActiveFlights(int flightId);

    /// <summary>The live map of all flights that are not claimed yet.</summary>
    IReadOnlyDictionary<Transport, Entity> GetActiveFlights();

    /// <summary>How many flights have ever started to this destination.</summary>
    int GetFlightCount(int flightId);

    int TotalFlightCount();

    /// <summary>Takes a saved flight, without counting or announcing it.</summary>
    void LoadFlight(Transport aircraft, Entity flight);
}

/// <summary>Counts and saves nothing. It announces the flights that a test starts.</summary>
public sealed class StandInAircraftFlights : IAircraftFlightService
{
    readonly Dictionary<Transport, Entity> _flights = [];

    public event Action<Transport, Entity>? OnFlightStarted;
    public event Action<Transport, Entity?>? OnFlightAccelerated;
    public event Action<Transport, Entity>? OnFlightEnded;
    public event Action<int, int>? OnFlightCountChange;

    public void RaiseFlightCountChange(int flightId, int count) => OnFlightCountChange.CallEach(flightId, count);

    public void StartFlight(Transport aircraft, Entity flight)
    {
        LoadFlight(aircraft, flight);
        OnFlightStarted.CallEach(aircraft, flight);
    }

    public void AccelerateFlight(Transport aircraft) => OnFlightAccelerated.CallEach(aircraft, GetFlight(aircraft));

    public void EndFlight(Transport aircraft)
    {
        if (GetFlight(aircraft) is { } flight) OnFlightEnded.CallEach(aircraft, flight);
        _flights.Remove(aircraft);
    }

    public Entity? GetFlight(Transport? aircraft) => aircraft is null ? null : _flights.GetValueOrDefault(aircraft);
    public IEnumerable<KeyValuePair<Transport, Entity>> GetActiveFlights(int flightId) => [];
    public IReadOnlyDictionary<Transport, Entity> GetActiveFlights() => _flights;
    public int GetFlightCount(int flightId) => 0;
    public int TotalFlightCount() => 0;
    public void LoadFlight(Transport aircraft, Entity flight) => _flights[aircraft] = flight;
}

public static class AircraftFlightServiceRegister
{
    public static void AddAircraftFlightService(this ServicesSystem services) => services.Add<IAircraftFlightService, StandInAircraftFlights>();
}
