namespace Ostrevia.Game;

/// <summary>
/// A step that brings the profile of an older version up to date. All steps run before any area takes its state from the profile.
/// </summary>
public interface IDataMigration
{
    string Name { get; }
    bool NeedToApply();
    void Apply();
}

public interface IDataMigrationSystem
{
    /// <summary>
    /// Applies all steps that the profile still needs. False when a step has failed: that step and the later ones wait for the next start.
    /// </summary>
    bool TryMigrate();
}

public sealed class DataMigrationSystem(Profile profile, IDb db) : IDataMigrationSystem
{
    readonly IDataMigration[] _migrations =
    [
        // This step comes first. If a step before it failed, the next save would forget what was paid.
        new PaidPlacesMigration(profile, db),
        new BuildingMigration(profile, "Cargo Storage N4", [GameConst.CONSTRUCTION_CARGO_STORAGE_4_ID],
            () => [GameConst.CONSTRUCTION_CARGO_STORAGE_4_ID, GameConst.CARGO_STORAGE_4_ID]),
        new BuildingMigration(profile, "Terminal Section N5", [GameConst.TERMINAL_SECTION_5_LVL_0_ID],
            () => Enumerable.Range(GameConst.TERMINAL_SECTION_5_LVL_0_ID, 5)),
        new BuildingMigration(profile, "Parking N5", [GameConst.PARKING_5_LVL_0_ID],
            () => [GameConst.PARKING_5_LVL_0_ID, GameConst.PARKING_5_ID]),
        new BuildingMigration(profile, "Stand N6", [GameConst.STAND_6_LVL_0_ID],
            () => [GameConst.STAND_6_LVL_0_ID, GameConst.STAND_6_ID]),
        new RoadN2Migration(profile),
        new BuildingMigration(profile, "Guest parking", GuestParkings, () => GuestParkings) { SparedIds = 1 },
        new BuildingMigration(profile, "Tax office", [GameConst.TAX_OFFICE_LV_1],
            () => db.GetEntitiesByTagId(GameConst.TAX_OFFICE_TAG_ID).Select(entity => entity.Id).Append(GameConst.TAX_OFFICE_LV_1)),
        new UnlockedBuildingsDefaultMigration(profile),
    ];

    static int[] GuestParkings =>
        [GameConst.GUEST_PARKING_1, GameConst.GUEST_PARKING_2, GameConst.GUEST_PARKING_3, GameConst.GUEST_PARKING_4];

    public bool TryMigrate() => _migrations.All(TryMigrate);

    /// <summary>Finds an id that no building and no vehicle has, whether in the fleet or in reserve.</summary>
    public static int GetNextEmptyKeyObjectId(Profile profile)
    {
        var reserve = profile.GetContainer<ReserveStorageV1>();
        return 1 + profile.GetContainer<MapStorageV1>().Buildings.Select(building => building.KeyObjectID)
            .Concat(profile.GetContainer<TransportStorageV1>().Transports.Select(transport => transport.ID))
            .Concat(reserve.AircraftSlots.Concat(reserve.TruckSlots).Select(slot => slot.TransportKeyObjectID ?? 0))
            .DefaultIfEmpty()
            .Max();
    }

    static bool TryMigrate(IDataMigration migration)
    {
        try
        {
            bool needed = migration.NeedToApply();
            Log.Info($"Migration {migration.Name} need to apply: {needed}");
            if (!needed) return true;
            Log.Info($"Migration {migration.Name} applying...");
            migration.Apply();
            Log.Info($"Migration {migration.Name} applied result : True");
            Log.Info($"Migration {migration.Name} committed");
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Migration {migration.Name}");
            return false;
        }
    }
}

/// <summary>
/// Adds buildings that the starting city did not have in older versions. If one of them stands already, at whatever level, none is added.
/// </summary>
sealed class BuildingMigration(Profile profile, string name, int[] added, Func<IEnumerable<int>> levels) : IDataMigration
{
    readonly MapStorageV1 _map = profile.GetContainer<MapStorageV1>();

    public string Name => name;

    /// <summary>How many free ids lie between the buildings that stand already and the added ones.</summary>
    public int SparedIds { get; init; }

    public bool NeedToApply() => !levels().Intersect(_map.Buildings.Select(building => building.EntityID)).Any();

    public void Apply()
    {
        int id = DataMigrationSystem.GetNextEmptyKeyObjectId(profile) + SparedIds;
        foreach (int entity in added)
        {
            var building = MapLoader.FindStartingBuilding(entity)!;
            building.KeyObjectID = id++;
            _map.Buildings.Add(building);
        }

        _map.SetDirty();
    }
}

/// <summary>
/// Removes a road that the starting city had in older versions. That road went on from the short stub that still branches off the main road.
/// </summary>
sealed class RoadN2Migration(Profile profile) : IDataMigration
{
    static readonly (int, int)[] FirstPart =
        [(-5, 12), (-6, 12), (-7, 12), (-8, 12), .. Enumerable.Range(13, 23).Select(y => (-8, y))];
    static readonly (int, int)[] SecondPart = [(-8, 36), (-8, 37), (-8, 38), (-8, 39)];

    readonly RoadsStorageV1 _storage = profile.GetContainer<RoadsStorageV1>();

    public string Name => "Road N2";

    public bool NeedToApply() => _storage.Roads.Contains(FirstPart[0]) || _storage.Roads.Contains(SecondPart[0]);

    public void Apply()
    {
        foreach (var part in new[] { FirstPart, SecondPart })
        {
            if (!_storage.Roads.Contains(part[0])) continue;
            foreach (var tile in part) _storage.Roads.Remove(tile);
        }

        _storage.SetDirty();
    }
}

/// <summary>
/// Adds the buildings that wait on unsold land in a new city. If the player already owns the land below one of them, that building goes to the
/// warehouse instead.
/// </summary>
sealed class UnlockedBuildingsDefaultMigration(Profile profile) : IDataMigration
{
    const int TilesOfExpansion = 4;

    readonly MapStorageV1 _map = profile.GetContainer<MapStorageV1>();
    readonly InventoryStorageV1 _inventory = profile.GetContainer<InventoryStorageV1>();

    public string Name => "Unlocked Buildings Default";

    public bool NeedToApply() => !_map.WereUnlockedBuildingsDefaultMigrate;

    public void Apply()
    {
        var owned = profile.GetContainer<ExpansionsStorageV1>().Expansions;
        foreach (var building in MapLoader.GetUnlockedBuildingsDefault())
        {
            if (owned.Contains((building.Tile.X / TilesOfExpansion, building.Tile.Y / TilesOfExpansion)))
            {
                _inventory.Add(building.EntityID, 1);
                continue;
            }

            building.KeyObjectID = DataMigrationSystem.GetNextEmptyKeyObjectId(profile);
            _map.Buildings.Add(building);
        }

        _map.WereUnlockedBuildingsDefaultMigrate = true;
        _map.SetDirty();
        _inventory.SetDirty();
    }
}

/// <summary>
/// Gives back the banknotes that places for orders have cost in older versions. Only the recycling plant still sells places. A place that costs
/// nothing is never saved as bought, so each payment comes back once.
/// </summary>
sealed class PaidPlacesMigration(Profile profile, IDb db) : IDataMigration
{
    /// <summary>What the second and the third place of each production building cost.</summary>
    static readonly Dictionary<int, int> Prices = new() { [2] = 15, [3] = 40 };

    readonly MapStorageV1 _map = profile.GetContainer<MapStorageV1>();
    readonly InventoryStorageV1 _inventory = profile.GetContainer<InventoryStorageV1>();

    public string Name => "Paid places";

    public bool NeedToApply() => FindPaidPlaces().Count > 0;

    public void Apply()
    {
        foreach (var place in FindPaidPlaces())
        {
            place.WasBought = false;
            _inventory.Add(GameConst.HARD_ID, Prices[place.Id]);
        }

        _map.SetDirty();
        _inventory.SetDirty();
    }

    List<GenerationSlotData> FindPaidPlaces() =>
    [
        .. from building in _map.Buildings
           where db.GetEntitiesById(building.EntityID) is { } entity && !entity.HasTag(GameConst.EVENT_SLOT_PRODUCTION_TAG_ID)
           from component in building.Components?.OfType<GenerationSlotsComponentData>() ?? []
           from place in component.SlotsData
           where place.WasBought && Prices.ContainsKey(place.Id)
           select place,
    ];
}

static class SavedItems
{
    public static void Add(this InventoryStorageV1 inventory, int entity, int count)
    {
        int at = inventory.Items.FindIndex(item => item.ID == entity);
        if (at < 0) inventory.Items.Add(new() { ID = entity, Count = count });
        else inventory.Items[at] = new() { ID = entity, Count = inventory.Items[at].Count + count };
    }
}
