using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A vehicle on its stand in another player's city.</summary>
/// <param name="GuestTransport">the entity whose drop is paid for a tap on the vehicle</param>
public sealed record TransportPlacementData(TransportData TransportData, Entity Entity, Entity GuestTransport, TransportTypes Type, MapObject View);

/// <summary>
/// Puts the aircraft and trucks of a visited city on the stands, one after another. Vehicles that were on a trip are also put on a stand.
/// </summary>
public sealed class TransportPlacement(World world, IViewManager views, IDb db) : IOnOtherProfileSystem
{
    static readonly Kind[] Kinds =
    [
        new(TransportTypes.Planes, GameConst.AIRCRAFT_PARKING_TAG_ID, Vector3.Zero, Orientation.Turn270),
        new(TransportTypes.Cars, GameConst.TRUCK_PARKING_TAG_ID, new(-4, 0, 0), Orientation.Turn90),
    ];

    readonly List<TransportPlacementData> _spawnedObjects = [];

    public IReadOnlyList<TransportPlacementData> GetTransports() => _spawnedObjects;

    public int GetPriority() => VisitOrder.City;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        foreach (var kind in Kinds) Park(kind, city);
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        foreach (var vehicle in _spawnedObjects) vehicle.View.Destroy();
        _spawnedObjects.Clear();
        return Task.CompletedTask;
    }

    void Park(Kind kind, PlayerMapData city)
    {
        var groups = db.GetEntitiesByTagId(GameConst.GUEST_TRANSPORT_TAG_ID).FindAll(group => group.Get<TransportRestrictions>()?.TypeId == kind.Type);
        var models = groups.SelectMany(group => group.GetGroup()).Select(model => model.Id).ToHashSet();
        var vehicles = city.Transport.Transports.Where(vehicle => models.Contains(vehicle.EntityID));
        var stands = city.Map.Buildings.Where(building => IsBuiltStand(db.GetEntitiesById(building.EntityID), kind));
        foreach (var (vehicle, stand) in vehicles.Zip(stands))
        {
            var entity = db.GetEntitiesById(vehicle.EntityID)!;
            vehicle.ParkingID = stand.KeyObjectID;
            if (views.Place(world, entity, vehicle.ID, stand.Position.ToVector3() + kind.Offset, kind.Heading) is { } view)
                _spawnedObjects.Add(new(vehicle, entity, groups[^1], kind.Type, view));
        }
    }

    static bool IsBuiltStand(Entity? building, Kind kind) => building.HasTag(kind.StandTag) && !building.HasTag(GameConst.LVL0);

    /// <param name="Offset">the offset from the stand to the vehicle</param>
    sealed record Kind(TransportTypes Type, int StandTag, Vector3 Offset, Orientation Heading);
}
