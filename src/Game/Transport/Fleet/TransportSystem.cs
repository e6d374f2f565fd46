namespace Ostrevia.Game;

/// <summary>The fleet: all vehicles that stand on the map or are on a trip. Vehicles in the reserve do not belong to it.</summary>
public interface ITransportSystem
{
    /// <summary>Raised when the fleet has changed, before the events below that say how.</summary>
    event Action OnTransportsChanged;

    /// <summary>Raised when a vehicle was loaded, bought or taken out of reserve.</summary>
    event Action<Transport> OnTransportAdded;

    /// <summary>Raised after <see cref="OnTransportAdded"/> when the vehicle was bought.</summary>
    event Action<Transport> OnNewTransportAdded;

    /// <summary>Raised when a vehicle was sold or put in reserve.</summary>
    event Action<Transport> OnTransportRemoved;

    ObservableCollection<Transport> Transports { get; }

    Transport? GetTransport(KeyObject keyObject);

    /// <summary>Returns the vehicles of a type in the order of the fleet, as a new list.</summary>
    List<Transport> GetTransports(TransportType type);

    void AddTransport(Transport transport);
    void AddNewTransport(Transport transport);
    void RemoveTransport(Transport transport);
    int GetTransportAmountByType(TransportType type);
    int GetTransportAmountByEntityId(int entityId);

    /// <summary>Returns the type of an entity. It is <see cref="TransportType.None"/> for anything but aircraft and trucks.</summary>
    TransportType GetTransportType(Entity entity);

    // Nothing in the game uses the member below.

    /// <summary>Finds the first vehicle of this model.</summary>
    Transport? GetTransport(Entity entity);
}

public sealed class TransportSystem : ITransportSystem
{
    public event Action? OnTransportsChanged;
    public event Action<Transport>? OnTransportAdded;
    public event Action<Transport>? OnNewTransportAdded;
    public event Action<Transport>? OnTransportRemoved;

    public ObservableCollection<Transport> Transports { get; } = new();

    IReadOnlyList<Transport> All => Transports.CollectionElements;

    public Transport? GetTransport(KeyObject keyObject) => All.FirstOrDefault(transport => transport.KeyObject == keyObject);

    public Transport? GetTransport(Entity entity) => All.FirstOrDefault(transport => transport.KeyObject.Entity.Id == entity.Id);

    public void AddTransport(Transport transport)
    {
        Transports.Add(transport);
        OnTransportsChanged.CallEach();
        OnTransportAdded.CallEach(transport);
    }

    public void AddNewTransport(Transport transport)
    {
        AddTransport(transport);
        OnNewTransportAdded.CallEach(transport);
    }

    public void RemoveTransport(Transport transport)
    {
        Transports.Remove(transport);
        OnTransportsChanged.CallEach();
        OnTransportRemoved.CallEach(transport);
    }

    public List<Transport> GetTransports(TransportType type) => [.. All.Where(transport => transport.TransportType == type)];
    public int GetTransportAmountByType(TransportType type) => All.Count(transport => transport.TransportType == type);

    public int GetTransportAmountByEntityId(int entityId) => All.Count(transport => transport.KeyObject.Entity.Id == entityId);

    public TransportType GetTransportType(Entity entity) =>
        entity.HasTag(GameConst.AIRCRAFT_TAG_ID) ? TransportType.Aircraft
        : entity.HasTag(GameConst.TRUCK_TAG_ID) ? TransportType.Truck
        : TransportType.None;
}

public static class TransportSystemRegistrator
{
    public static void AddTransportSystem(this ServicesSystem services) => services.Add<ITransportSystem, TransportSystem>();
}
