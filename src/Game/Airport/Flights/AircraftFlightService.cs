namespace Ostrevia.Game;

/// <summary>
/// Knows where each aircraft flies, and how often each destination was flown to. A flight is given as the entity of its destination.
/// </summary>
public interface IAircraftFlightService
{
    event Action<Transport, Entity> OnFlightStarted;

    /// <summary>Raised when the player has paid to end a flight at once. Its reward is still to be claimed.</summary>
    event Action<Transport, Entity?> OnFlightAccelerated;

    /// <summary>Raised when the reward of a flight was claimed.</summary>
    event Action<Transport, Entity> OnFlightEnded;

    /// <summary>Raised just before <see cref="OnFlightStarted"/>, with the id of the destination and the new number of its flights.</summary>
    event Action<int, int> OnFlightCountChange;

    /// <summary>Sends an aircraft to a destination, and adds its load to the present order there. The caller takes the payment.</summary>
    void StartContract(Transport aircraft, FlightInfo flight, ResourceInfo[] load);

    /// <summary>
    /// Counts and announces a flight, and nothing else. This is for a lesson that starts the contract in its own way. All others call
    /// <see cref="StartContract"/>.
    /// </summary>
    void StartFlight(Transport aircraft, Entity flight);

    /// <summary>Completes the contract of an aircraft's flight. The caller takes the price.</summary>
    void AccelerateFlight(Transport aircraft);

    /// <summary>Forgets a flight, and announces its end. The service does this by itself when the contract of the flight is claimed.</summary>
    void EndFlight(Transport aircraft);

    /// <summary>
    /// Returns the destination of an aircraft's flight, from the start until the reward is claimed. Null when the aircraft has no flight.
    /// </summary>
    Entity? GetFlight(Transport? aircraft);

    /// <summary>Returns how many flights to a destination have ever started.</summary>
    int GetFlightCount(int flightId);

    int TotalFlightCount();

    /// <summary>Restores a saved flight, without counting or announcing it.</summary>
    void LoadFlight(Transport aircraft, Entity flight);

    // Nothing in the game uses the members below.

    /// <summary>Returns the flights to a destination, without those whose time is up.</summary>
    IEnumerable<KeyValuePair<Transport, Entity>> GetActiveFlights(int flightId);

    /// <summary>Returns all flights that were not claimed yet. The dictionary follows later changes.</summary>
    IReadOnlyDictionary<Transport, Entity> GetActiveFlights();
}

/// <summary>Saves the number of flights to each destination. The flights themselves are saved with their aircraft.</summary>
public sealed class AircraftFlightService : IAircraftFlightService
{
    readonly TransportStorageV1 _storage;
    readonly IContractService _contracts;
    readonly IFlightService _orders;
    readonly Dictionary<Transport, Entity> _flightAircrafts = [];

    public AircraftFlightService(TransportStorageV1 storage, IContractService contracts, IFlightService orders)
    {
        _storage = storage;
        _contracts = contracts;
        _orders = orders;
        contracts.OnContractClaim += (_, contract) =>
        {
            if (contract.GetContractComponent<VehicleComponent>() is { } trip) EndFlight(trip.Vehicle);
        };
    }

    public event Action<Transport, Entity>? OnFlightStarted;
    public event Action<Transport, Entity?>? OnFlightAccelerated;
    public event Action<Transport, Entity>? OnFlightEnded;
    public event Action<int, int>? OnFlightCountChange;

    public void StartContract(Transport aircraft, FlightInfo flight, ResourceInfo[] load)
    {
        var destination = flight.FlightEntity;

        // The flight must be noted before the contract starts, so that listeners can ask for it.
        LoadFlight(aircraft, destination);
        _contracts.StartContract(_contracts.CreateAircraftContract(aircraft, destination));
        StartFlight(aircraft, destination);
        _orders.StartFlight(flight, load);
    }

    public void StartFlight(Transport aircraft, Entity flight)
    {
        LoadFlight(aircraft, flight);
        var record = FindRecord(flight.Id);
        if (record is null) _storage.Flights.Add(record = new() { FlightId = flight.Id });
        record.Count++;
        _storage.SetDirty();
        OnFlightCountChange.CallEach(flight.Id, record.Count);
        OnFlightStarted.CallEach(aircraft, flight);
    }

    public void AccelerateFlight(Transport aircraft)
    {
        aircraft.Contract.Value?.Complete(acceleration: true);
        OnFlightAccelerated.CallEach(aircraft, GetFlight(aircraft));
    }

    public void EndFlight(Transport aircraft)
    {
        if (GetFlight(aircraft) is { } flight) OnFlightEnded.CallEach(aircraft, flight);
        _flightAircrafts.Remove(aircraft);
    }

    public Entity? GetFlight(Transport? aircraft) => aircraft is null ? null : _flightAircrafts.GetValueOrDefault(aircraft);

    public IEnumerable<KeyValuePair<Transport, Entity>> GetActiveFlights(int flightId) =>
        _flightAircrafts.Where(active => active.Value.Id == flightId && active.Key.Contract.Value.IsRunning());

    public IReadOnlyDictionary<Transport, Entity> GetActiveFlights() => _flightAircrafts;
    public int GetFlightCount(int flightId) => FindRecord(flightId)?.Count ?? 0;
    public int TotalFlightCount() => _storage.Flights.Sum(record => record.Count);

    public void LoadFlight(Transport aircraft, Entity flight) => _flightAircrafts[aircraft] = flight;

    TransportStorageV1.FlightSaveData? FindRecord(int flightId) => _storage.Flights.Find(record => record.FlightId == flightId);
}

public static class AircraftFlightServiceRegister
{
    public static void AddAircraftFlightService(this ServicesSystem services) => services.Add<IAircraftFlightService, AircraftFlightService>();

    public static void AddFlightDispatcher(this ServicesSystem services) => services.Add<IFlightDispatcher, FlightDispatcherSystem>();
}
