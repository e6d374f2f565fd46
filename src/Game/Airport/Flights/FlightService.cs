namespace Ostrevia.Game;

/// <summary>The destinations and their orders.</summary>
public interface IFlightService
{
    /// <summary>A flight that has just started fills the current order of its destination.</summary>
    event Action<FlightInfo> OnFlightComplete;

    /// <summary>True while some order waits to be claimed.</summary>
    bool HaveCompletedFlights { get; }

    /// <summary>A new list.</summary>
    List<FlightInfo> GetFlights();

    /// <summary>A new list of those that the aircraft may fly to.</summary>
    List<FlightInfo> GetFlights(Transport aircraft);

    /// <summary>Adds what a starting flight has on board to the current order.</summary>
    void StartFlight(FlightInfo flight, ResourceInfo[] resources);

    /// <summary>Notes the current order as completed and draws the next one.</summary>
    void CompleteOrder(FlightInfo flight);

    void SetTutorialOrder(Entity flight, Entity order);
}

/// <summary>What every user of <see cref="IFlightService"/> holds, since many are made before the service. Until then there is no destination.</summary>
public sealed class FlightServiceDummy : IFlightService
{
    IFlightService? _flightService;

    public event Action<FlightInfo>? OnFlightComplete;

    public bool HaveCompletedFlights => _flightService?.HaveCompletedFlights ?? false;

    public void Setup(IFlightService flightService)
    {
        _flightService = flightService;
        flightService.OnFlightComplete += RaiseFlightComplete;
    }

    public void RaiseFlightComplete(FlightInfo flight) => OnFlightComplete.CallEach(flight);
    public List<FlightInfo> GetFlights() => _flightService?.GetFlights() ?? [];
    public List<FlightInfo> GetFlights(Transport aircraft) => _flightService?.GetFlights(aircraft) ?? [];
    public void StartFlight(FlightInfo flight, ResourceInfo[] resources) => _flightService?.StartFlight(flight, resources);
    public void CompleteOrder(FlightInfo flight) => _flightService?.CompleteOrder(flight);
    public void SetTutorialOrder(Entity flight, Entity order) => _flightService?.SetTutorialOrder(flight, order);
}

public static class FlightServiceRegister
{
    public static void AddFlightServiceDummy(this ServicesSystem services) => services.Add<IFlightService>(services.Add(new FlightServiceDummy()));
}
