namespace Ostrevia.Game;

/// <summary>Knows the destinations and their orders.</summary>
public interface IFlightService
{
    /// <summary>
    /// Raised when the present order of a destination is filled. This happens when the last flight for the order starts, not when it lands.
    /// </summary>
    event Action<FlightInfo> OnFlightComplete;

    /// <summary>Whether a filled order waits to be claimed.</summary>
    bool HaveCompletedFlights { get; }

    /// <summary>Returns all destinations, as a new list.</summary>
    List<FlightInfo> GetFlights();

    /// <summary>Returns the destinations to which an aircraft may fly, as a new list.</summary>
    List<FlightInfo> GetFlights(Transport aircraft);

    /// <summary>Adds the load of a starting flight to the present order.</summary>
    void StartFlight(FlightInfo flight, ResourceInfo[] resources);

    /// <summary>Notes the present order as completed, and chooses the next one.</summary>
    void CompleteOrder(FlightInfo flight);

    void SetTutorialOrder(Entity flight, Entity order);
}

/// <summary>
/// Chooses the orders of a destination at random. No order is repeated before the player has completed all that are open to him.
/// </summary>
public sealed class FlightService : IFlightService, IShouldInitializeOnGameLoad
{
    readonly FlightsStorageV1 _storage;
    readonly IDb _db;
    readonly IGameConditionsService _conditions;
    readonly Stage _stage;
    List<FlightInfo>? _flights;
    bool _updateOrders;

    public FlightService(FlightsStorageV1 storage, IDb db, IGameConditionsService conditions, Stage stage)
    {
        _storage = storage;
        _db = db;
        _conditions = conditions;
        _stage = stage;
        conditions.ConditionsMayHaveChanged += () => _updateOrders = true;
    }

    public event Action<FlightInfo>? OnFlightComplete;

    public bool HaveCompletedFlights { get; private set; }

    List<FlightInfo> Flights => _flights ?? FillFlights();

    public int GetPriority() => LoadOrder.Fleet;

    public Task<LoadingState> Load()
    {
        if (_flights is null) FillFlights();
        return Task.FromResult(LoadingState.Loaded);
    }

    public List<FlightInfo> GetFlights()
    {
        if (_updateOrders) UpdateOrders();
        return [.. Flights];
    }

    public List<FlightInfo> GetFlights(Transport aircraft) =>
        GetFlights().FindAll(flight => _db.AircraftsFlightContainer.MayFly(aircraft.KeyObject.Entity, flight.FlightEntity));

    public void StartFlight(FlightInfo flight, ResourceInfo[] resources)
    {
        foreach (var resource in resources)
            flight.CurrentOrder?.Progress.Find(row => row.ResourceEntity == resource.ResourceEntity)?.CurrentCount += resource.Count;
        Changed();
        if (flight.IsComplete()) OnFlightComplete.CallEach(flight);
    }

    public void CompleteOrder(FlightInfo flight)
    {
        if (flight.CurrentOrder is { } completed) flight.CompletedOrders.Add(completed.OrderEntity.Id);
        DrawOrder(flight);
        Changed();
    }

    public void SetTutorialOrder(Entity flight, Entity order)
    {
        if (Flights.Find(info => info.FlightEntity == flight) is not { } found)
        {
            Log.Error($"[FlightService::SetTutorialOrder] no flight {flight.Id}");
            return;
        }

        found.SetNewOrder(order, forced: false);
        Changed();
    }

    List<FlightInfo> FillFlights()
    {
        var destinations = _db.GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID).Where(entity => entity.Get<OrderListMetaBeh>() is not null);
        _flights = [.. destinations.OrderBy(entity => entity.Sortnum).Select(Restore)];
        Changed();
        return _flights;
    }

    FlightInfo Restore(Entity destination)
    {
        var saved = _storage.Flights.Find(saved => saved.EntityId == destination.Id);
        if (saved is null) _storage.Flights.Add(saved = new() { EntityId = destination.Id });

        var flight = new FlightInfo(destination, saved);
        var current = saved.CurrentOrder is { } order ? _db.GetEntitiesById(order.EntityId) : null;
        if (current?.Get<RequirementItems>() is not null) flight.SetNewOrder(current, forced: false);

        // An order that the destination does not list, such as the order of the first lesson, stays only if it was filled.
        if (!flight.IsComplete() && (current is null || !flight.Orders.Contains(current))) DrawOrder(flight);
        return flight;
    }

    void UpdateOrders()
    {
        _updateOrders = false;
        foreach (var flight in Flights.FindAll(flight => flight.CurrentOrder is null && flight.Orders.Exists(_conditions.CheckAccessibilityConditions)))
            CompleteOrder(flight);
    }

    void DrawOrder(FlightInfo flight)
    {
        var accessible = flight.Orders.FindAll(_conditions.CheckAccessibilityConditions);
        if (accessible.TrueForAll(IsCompleted)) flight.CompletedOrders.Clear();
        accessible.RemoveAll(IsCompleted);

        if (accessible.Count > 0) flight.SetNewOrder(accessible.Random(_stage.Random), forced: true);
        else flight.ClearOrder();

        bool IsCompleted(Entity order) => flight.CompletedOrders.Contains(order.Id);
    }

    void Changed()
    {
        HaveCompletedFlights = Flights.Exists(flight => flight.IsComplete());
        _storage.SetDirty();
    }
}

/// <summary>
/// Passes all calls on to the real <see cref="IFlightService"/>, so that services may ask for it before it is created. Until then, the list of
/// destinations is empty.
/// </summary>
public sealed class FlightServiceDummy : IFlightService
{
    IFlightService? _flightService;

    public event Action<FlightInfo>? OnFlightComplete;

    public bool HaveCompletedFlights => _flightService?.HaveCompletedFlights ?? false;

    public void Setup(IFlightService flightService)
    {
        _flightService = flightService;
        flightService.OnFlightComplete += flight => OnFlightComplete.CallEach(flight);
    }

    public List<FlightInfo> GetFlights() => _flightService?.GetFlights() ?? [];
    public List<FlightInfo> GetFlights(Transport aircraft) => _flightService?.GetFlights(aircraft) ?? [];
    public void StartFlight(FlightInfo flight, ResourceInfo[] resources) => _flightService?.StartFlight(flight, resources);
    public void CompleteOrder(FlightInfo flight) => _flightService?.CompleteOrder(flight);
    public void SetTutorialOrder(Entity flight, Entity order) => _flightService?.SetTutorialOrder(flight, order);
}

public static class FlightServiceRegister
{
    public static void AddFlightServiceDummy(this ServicesSystem services) => services.Add<IFlightService>(services.Add(new FlightServiceDummy()));

    public static void AddFlightService(this ServicesSystem services)
    {
        var service = services.New<FlightService>();
        services.Get<FlightServiceDummy>().Setup(service);
        services.AddToLoadSequence(service);
    }
}
