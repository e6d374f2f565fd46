using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// The stands for guests, aircraft and trucks. Many methods need to know which kind of stand is meant. They take an entity for this: a stand of
/// that kind, or a vehicle that uses such stands.
/// </summary>
public interface IParkingSystem
{
    /// <summary>Raised when a built stand has appeared on the map, also while the city loads.</summary>
    event Action<ParkingObject> OnParkingCreated;

    /// <summary>All built stands: first the stands for guests, then the stands for aircraft and trucks.</summary>
    IEnumerable<ParkingObject> Parkings { get; }

    /// <summary>
    /// Whether this is the construction site of the next stand that is for sale. The player may need a higher level of another building first.
    /// </summary>
    bool CanBuy(KeyObject keyObject);

    IReadOnlyList<ParkingObject> GetParkingsByTransportType(TransportType type);

    /// <summary>
    /// Finds the construction site of the next stand for a type of vehicle. Returns false when all stands are built, or when the player may not
    /// buy the next one yet.
    /// </summary>
    bool TryGetNextUnbuiltParking(TransportType type, [NotNullWhen(true)] out Entity? entity);

    /// <summary>
    /// Finds the construction site of a stand. The first callback must take the price and build the stand. The second one is called when there
    /// is no such site.
    /// </summary>
    bool BuyNextParking(Entity entity, Action<KeyObject>? onBuyedAction, Action? onBuyedActionFailed);

    /// <summary>Finds the first free stand for a vehicle like this. A reserved stand is not free.</summary>
    ParkingObject? GetAvailableParking(Entity transport);

    /// <summary>Finds the stand that a vehicle occupies or has reserved.</summary>
    ParkingObject? FindParkingWithTransport(KeyObject transport);

    ParkingObject? FindEmptyParking(TransportType type);
    int GetUnbuiltParkingsAmount(TransportType type);

    /// <summary>Returns how many stands of a kind are built. The fleet can have no more vehicles of that kind.</summary>
    int GetParkingsAmount(TransportType type);

    ParkingObject? GetParkingByKeyObject(KeyObject parking);
    ParkingObject? GetParkingByKeyObjectId(int parkingId, Entity transport);

    /// <summary>
    /// Returns the type of vehicle for a stand. It is <see cref="TransportType.None"/> for an entity that is neither a stand nor a vehicle.
    /// </summary>
    TransportType GetTransportTypeForParking(Entity entity);

    /// <summary>Returns the tag of the stands for a type of vehicle. -1 when this type has no stands.</summary>
    int GetParkingTagId(TransportType type);

    /// <summary>Whether the building that limits the stands for a type of vehicle is still below its top level.</summary>
    bool CanUpgradeControlBuilding(TransportType type);

    // Nothing in the game uses the members below.

    /// <summary>Whether this is a stand that is not built yet.</summary>
    bool UnbuiltParking(KeyObject keyObject);
}

public sealed class ParkingSystem : IParkingSystem, ISaver
{
    readonly IKeyObjectManager _keyObjects;
    readonly ITripAnimator _tripAnimator;
    readonly InnerParkingSystem[] _kinds;
    readonly MockParkingSystem _mock = new();

    /// <param name="kinds">the kinds of stands; if an entity has the tags of two kinds, the first one counts</param>
    public ParkingSystem(IKeyObjectEventDispatcher events, IKeyObjectManager keyObjects, ITripAnimator tripAnimator, InnerParkingSystem[] kinds)
    {
        _keyObjects = keyObjects;
        _tripAnimator = tripAnimator;
        _kinds = kinds;
        events.OnKeyObjectCreated += AddIfStand;
    }

    public event Action<ParkingObject>? OnParkingCreated;

    public IEnumerable<ParkingObject> Parkings => _kinds.SelectMany(kind => kind.Parkings);

    public bool CanBuy(KeyObject keyObject) => KindOf(keyObject.Entity).NextUnbuilt?.KeyObject == keyObject;

    public bool UnbuiltParking(KeyObject keyObject)
    {
        foreach (var site in KindOf(keyObject.Entity).UnbuiltParkings)
            if (site.KeyObject == keyObject) return true;
        return false;
    }

    public IReadOnlyList<ParkingObject> GetParkingsByTransportType(TransportType type) => KindOf(type).Parkings;

    public bool TryGetNextUnbuiltParking(TransportType type, [NotNullWhen(true)] out Entity? entity) => KindOf(type).TryGetNextUnbuiltParking(out entity);

    public bool BuyNextParking(Entity entity, Action<KeyObject>? onBuyedAction, Action? onBuyedActionFailed)
    {
        var record = KindOf(entity).ParkingDbData.Find(record => record.StandId == entity.Id);
        var site = _keyObjects.GetAll().FirstOrDefault(site => site.Entity.Id == record?.UnbuiltStandId && site.MapObject is not null);
        if (site is null) onBuyedActionFailed?.Invoke();
        else onBuyedAction?.Invoke(site);
        return site is not null;
    }

    public ParkingObject? GetAvailableParking(Entity transport) => KindOf(transport).Parkings.Find(IsFree);

    public ParkingObject? FindParkingWithTransport(KeyObject transport)
    {
        foreach (var stand in KindOf(transport.Entity).Parkings)
            if (stand.Transport == transport) return stand;
        return null;
    }

    public ParkingObject? FindEmptyParking(TransportType type) => KindOf(type).Parkings.Find(IsFree);
    public int GetUnbuiltParkingsAmount(TransportType type) => KindOf(type).UnbuiltParkings.Count;
    public int GetParkingsAmount(TransportType type) => KindOf(type).Parkings.Count;
    public ParkingObject? GetParkingByKeyObject(KeyObject parking) => GetParkingByKeyObjectId(parking.Id, parking.Entity);

    public ParkingObject? GetParkingByKeyObjectId(int parkingId, Entity transport)
    {
        foreach (var stand in KindOf(transport).Parkings)
            if (stand.KeyObject.Id == parkingId) return stand;
        return null;
    }

    public TransportType GetTransportTypeForParking(Entity entity) => KindOf(entity).TransportType;
    public int GetParkingTagId(TransportType type) => KindOf(type).ParkingTagId;
    public bool CanUpgradeControlBuilding(TransportType type) => KindOf(type).CanUpgradeControlBuilding();

    public Task Deserialize()
    {
        foreach (var kind in _kinds) kind.Deserialize();
        return Task.CompletedTask;
    }

    static bool IsFree(ParkingObject stand) => !stand.HasTransport();

    InnerParkingSystem KindOf(Entity entity)
    {
        foreach (var kind in _kinds)
            if (entity.HasTagFromList(kind.ParkingTagId, kind.ParkingTransportTag)) return kind;
        return _mock;
    }

    InnerParkingSystem KindOf(TransportType type)
    {
        foreach (var kind in _kinds)
            if (kind.TransportType == type) return kind;
        return _mock;
    }

    void AddIfStand(KeyObject building)
    {
        var kind = KindOf(building.Entity);
        if (!building.Entity.HasTag(kind.ParkingTagId)) return;

        if (kind.ParkingDbData.Find(record => record.StandId == building.Entity.Id) is { } built)
        {
            var stand = new ParkingObject(building, built.Index, _tripAnimator);
            kind.Parkings.Add(stand);
            kind.UnbuiltParkings.RemoveAll(site => site.Index == built.Index);
            OnParkingCreated.CallEach(stand);
        }
        else if (kind.ParkingDbData.Find(record => record.UnbuiltStandId == building.Entity.Id) is { } unbuilt)
        {
            kind.UnbuiltParkings.Add(new(unbuilt.Index, building));
        }
    }
}

public static class ParkingSystemRegistrator
{
    public static void AddParkingSystem(this ServicesSystem services)
    {
        var control = services.New<ControlBuildings>();
        InnerParkingSystem[] kinds =
            [services.New<GuestAircraftParkingSystem>(), new AircraftParkingSystem(control), services.New<TruckParkingSystem>(control)];
        var system = services.New<ParkingSystem>([kinds]);
        services.Add<IParkingSystem>(system);
        services.AddSaver(SaveStep.Parking, system);
        foreach (var kind in kinds) services.AddToLoadSequence(kind);
    }
}
