using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The stands of guest aircraft, aircraft and trucks. An entity names a kind of stand by being such a stand, or its vehicle.</summary>
public interface IParkingSystem
{
    /// <summary>A built stand has come onto the map, also while the city loads.</summary>
    event Action<ParkingObject> OnParkingCreated;

    /// <summary>The built stands: those of guests, then of aircraft, then of trucks.</summary>
    IEnumerable<ParkingObject> Parkings { get; }

    /// <summary>True for the unbuilt stand that is the next of its kind.</summary>
    bool CanBuy(KeyObject keyObject);

    /// <summary>True for any unbuilt stand.</summary>
    bool UnbuiltParking(KeyObject keyObject);

    IReadOnlyList<ParkingObject> GetParkingsByTransportType(TransportType type);

    /// <summary>The entity of the unbuilt stand that may be bought now.</summary>
    bool TryGetNextUnbuiltParking(TransportType type, [NotNullWhen(true)] out Entity? entity);

    /// <summary>Finds the unbuilt form of a built stand's entity on the map and hands it to the caller, who takes the price and upgrades it.</summary>
    bool BuyNextParking(Entity entity, Action<KeyObject>? onBuyedAction, Action? onBuyedActionFailed);

    /// <summary>The first free stand for such a vehicle. A booked stand is not free.</summary>
    ParkingObject? GetAvailableParking(Entity transport);

    /// <summary>The stand that the vehicle stands on or has booked.</summary>
    ParkingObject? FindParkingWithTransport(KeyObject transport);

    ParkingObject? FindEmptyParking(TransportType type);
    int GetUnbuiltParkingsAmount(TransportType type);

    /// <summary>The built stands, free or not: the fleet has no more vehicles of the kind than this.</summary>
    int GetParkingsAmount(TransportType type);

    ParkingObject? GetParkingByKeyObject(KeyObject parking);
    ParkingObject? GetParkingByKeyObjectId(int parkingId, Entity transport);

    /// <summary><see cref="TransportType.None"/> for an entity that is neither a stand nor a vehicle.</summary>
    TransportType GetTransportTypeForParking(Entity entity);

    /// <summary>The tag of the kind's stands; -1 for a kind without stands.</summary>
    int GetParkingTagId(TransportType type);

    /// <summary>True while the building that unlocks more stands of the kind has a next level.</summary>
    bool CanUpgradeControlBuilding(TransportType type);
}

/// <summary>Knows no stand. A test may announce one.</summary>
public sealed class StandInParkings : IParkingSystem
{
    public event Action<ParkingObject>? OnParkingCreated;

    public IEnumerable<ParkingObject> Parkings => [];

    public void RaiseParkingCreated(ParkingObject parking) => OnParkingCreated.CallEach(parking);
    public bool CanBuy(KeyObject keyObject) => false;
    public bool UnbuiltParking(KeyObject keyObject) => false;
    public IReadOnlyList<ParkingObject> GetParkingsByTransportType(TransportType type) => [];

    public bool TryGetNextUnbuiltParking(TransportType type, [NotNullWhen(true)] out Entity? entity)
    {
        entity = null;
        return false;
    }

    public bool BuyNextParking(Entity entity, Action<KeyObject>? onBuyedAction, Action? onBuyedActionFailed)
    {
        onBuyedActionFailed?.Invoke();
        return false;
    }

    public ParkingObject? GetAvailableParking(Entity transport) => null;
    public ParkingObject? FindParkingWithTransport(KeyObject transport) => null;
    public ParkingObject? FindEmptyParking(TransportType type) => null;
    public int GetUnbuiltParkingsAmount(TransportType type) => 0;
    public int GetParkingsAmount(TransportType type) => 0;
    public ParkingObject? GetParkingByKeyObject(KeyObject parking) => null;
    public ParkingObject? GetParkingByKeyObjectId(int parkingId, Entity transport) => null;
    public TransportType GetTransportTypeForParking(Entity entity) => TransportType.None;
    public int GetParkingTagId(TransportType type) => -1;
    public bool CanUpgradeControlBuilding(TransportType type) => false;
}

public static class ParkingSystemRegistrator
{
    public static void AddParkingSystem(this ServicesSystem services) => services.Add<IParkingSystem, StandInParkings>();
}
