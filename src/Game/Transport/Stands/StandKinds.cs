using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The stands for guests. All of them exist from the start.</summary>
sealed class GuestAircraftParkingSystem(IDb db) : InnerParkingSystem(TransportType.Guest, GameConst.GUEST_STAND_TAG_ID, GameConst.GUEST_AIRCRAFT_TAG_ID)
{
    protected override IEnumerable<ParkingDbData> ReadDbData() =>
        db.GetEntitiesByTagId(ParkingTagId).OrderBy(stand => stand.Sortnum).Select((stand, index) => new ParkingDbData(index, stand.Id));
}

/// <summary>
/// Stands that the player buys one after another. The level of another building, such as the control tower, decides how many he may have.
/// </summary>
/// <param name="controlBuildingId">the first level of the building that decides how many stands the player may have</param>
abstract class SoldParkingSystem(ControlBuildings control, TransportType type, int standTag, int vehicleTag, int controlBuildingId)
    : InnerParkingSystem(type, standTag, vehicleTag)
{
    public override bool CanUpgradeControlBuilding() => control.IsBelowTopLevel(controlBuildingId);

    protected override bool IsParkingAvailableForPurchase(UnbuiltParkingObject site) => control.Unlock(ParkingDbData[site.Index].StandId);
}

/// <summary>Tells how the control tower and the logistic centre limit the number of stands.</summary>
sealed class ControlBuildings(IDb db, IGameConditionsService conditions, IUpgradeBuildingSystem upgrades, IMapObjectSystem map)
{
    public bool IsBelowTopLevel(int firstLevelId) =>
        db.GetEntitiesById(firstLevelId) is { } first && !map.FindByEntityId(upgrades.GetDbUpgrades(first)[^1].Id).Any();

    public bool Unlock(int standId) =>
        db.GetEntitiesById(standId) is { } stand && conditions.CheckAccessibilityCondition(stand, GameConditionType.BuildingBuilt);
}

sealed class AircraftParkingSystem(ControlBuildings control)
    : SoldParkingSystem(control, TransportType.Aircraft, GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.AIRCRAFT_TAG_ID, ControlTowerId)
{
    const int ControlTowerId = 70;

    protected override IEnumerable<ParkingDbData> ReadDbData() =>
        [new(0, 71), new(1, 356, 72), new(2, 358, 357), new(3, 360, 359), new(4, 362, 361), new(5, 1391, 1390)];
}

sealed class TruckParkingSystem(ControlBuildings control, IDb db, ITerritoryCreatorSystem territoryCreator)
    : SoldParkingSystem(control, TransportType.Truck, GameConst.TRUCK_PARKING_TAG_ID, GameConst.TRUCK_TAG_ID, LogisticCenterId)
{
    const int LogisticCenterId = 83;

    static readonly Vector3 ToNextStand = new(0, 0, -TileMapSettings.TileSize);

    public override void Deserialize() => CreateNewParkingsOnMapForOldUsers();

    protected override IEnumerable<ParkingDbData> ReadDbData() => db.GetEntitiesByTagId(ParkingTagId)
        .Where(stand => !stand.HasTag(GameConst.LVL0))
        .OrderBy(stand => stand.Sortnum)
        .Select((stand, index) => new ParkingDbData(index, stand.Id, stand.GetPrevUpgrade()?.Id ?? -1));

    /// <summary>
    /// Adds construction sites to an old city, which was founded when the game had fewer stands. The new sites come at the end of the row.
    /// </summary>
    void CreateNewParkingsOnMapForOldUsers()
    {
        var last = UnbuiltParkings.Concat(Parkings.Select(stand => new UnbuiltParkingObject(stand.ParkingIndex, stand.KeyObject))).MaxBy(stand => stand.Index);
        if (last?.KeyObject.MapObject is not { Transform.Position: var position }) return;

        foreach (var record in ParkingDbData.Skip(last.Index + 1))
        {
            position += ToNextStand;
            var site = new BuildingData { EntityID = record.UnbuiltStandId, Position = position.ToTuple(), DispatchType = DispatchType.LogisticCenter };
            territoryCreator.CreateMapObject(site, out _);
        }
    }
}
