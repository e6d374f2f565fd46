using static Ostrevia.Game.DispatchType;
using static Ostrevia.Game.Orientation;

namespace Ostrevia.Game;

/// <summary>The city in which every new game begins.</summary>
public sealed class MapLoader : BaseLoader<IMapStorage, MapStorageV1>
{
    /// <summary>
    /// How far buildings and roads may lie from the origin, in tiles. The longest road of a new city ends after about a third of this distance.
    /// </summary>
    const int FarthestTile = 200;

    /// <summary>
    /// Whether a saved tile lies in the world. A single wrong bit in a save can put it elsewhere, and with a building there, the camera could move
    /// far beyond the landscape.
    /// </summary>
    public static bool IsInWorld(float x, float y) => Math.Abs(x) <= FarthestTile && Math.Abs(y) <= FarthestTile;

    public static bool IsInWorld(BuildingData building) => building.PlaceAsTile
        ? IsInWorld(building.Tile.X, building.Tile.Y)
        : IsInWorld(building.Position.X / TileMapSettings.TileSize, building.Position.Z / TileMapSettings.TileSize);

    /// <summary>Lists the buildings on land that the player has yet to buy. Each call creates new records.</summary>
    public static List<BuildingData> GetUnlockedBuildingsDefault() =>
    [
        InCity(2643, 10, 10, Turn180), // mall
        InCity(2652, 15, 15, Turn180), // small refinery
        InCity(2653, 10, 22, Turn180), // car parts factory
        InCity(2654, 3, 18, Turn180), // filling station
        InCity(2655, 18, 7, Turn180), // aircraft design office
        InCity(2656, 23, 2, Turn180), // tool factory
        InCity(2657, 26, 11, Turn180), // innovation laboratory
        InCity(2659, 23, 19, Turn180), // dormitory
    ];

    /// <summary>
    /// Creates the record of a building with which a new game begins. The record has no id yet. Null when a new game has no such building.
    /// </summary>
    public static BuildingData? FindStartingBuilding(int entity) => GetStartingBuildings().FirstOrDefault(building => building.EntityID == entity);

    protected override void Fill(MapStorageV1 container)
    {
        container.Buildings.AddRange(GetStartingBuildings());
        container.WereUnlockedBuildingsDefaultMigrate = true;
        for (int i = 0; i < container.Buildings.Count; i++) container.Buildings[i].KeyObjectID = i + 1;
    }

    /// <summary>Places all buildings on the ground.</summary>
    protected override void Repair(MapStorageV1 loaded) => loaded.Buildings.ForEach(building => building.Position.Y = 0);

    static IEnumerable<BuildingData> GetStartingBuildings() =>
    [
        .. GetUnlockedBuildingsDefault(),

        InCity(64, 3, 2), // central park
        InCity(1, 3, 7, Turn270), // city hall
        InCity(18, 1, 2), // little cottage
        InCity(18, 1, 4),
        InCity(18, 1, 7, Turn270),
        InCity(18, 0, 7, Turn270),
        InCity(56, 1, 5), // diner
        InCity(86, 7, 7, Turn270), // wind turbine
        InCity(86, 7, 6, Turn270),
        InCity(2373, 1, 3), // bus stop

        At(OilProduction, 126, 282, 18), // oil derrick
        At(OilProduction, 125, 225, 21, Turn180), // oil refinery

        At(LogisticCenter, 106, 48, -39), // truck stands, not built yet
        At(LogisticCenter, 364, 48, -45),
        At(LogisticCenter, 366, 48, -51),
        At(LogisticCenter, 368, 48, -57),
        At(LogisticCenter, 370, 48, -63),
        At(LogisticCenter, 372, 48, -69),
        At(LogisticCenter, 374, 48, -75),
        At(LogisticCenter, 83, 27, -36), // logistics centre
        At(LogisticCenter, 104, 48, -33), // truck stand
        At(LogisticCenter, 107, 72, -54), // unloading station
        At(LogisticCenter, 111, 66, -84), // contract bureau
        At(LogisticCenter, 109, 93, -51), // cargo storages; only the first is built
        At(LogisticCenter, 108, 93, -69),
        At(LogisticCenter, 285, 93, -87),
        At(LogisticCenter, 382, 111, -51),
        At(LogisticCenter, 110, 63, -99, Turn90), // reserve garage, not built yet

        At(LogisticCenter, 1979, -61, -61, Turn90), // festival square
        At(Airport, 69, 39, 117, Turn180), // terminal
        At(Airport, 70, 39, 93, Turn270), // control tower
        At(Airport, 75, 9, 81, Turn180), // bus station
        At(Airport, 76, 135, 110), // right runway, not built yet
        At(Airport, 77, 105, 110), // left runway
        At(Airport, 78, 81, 27, Turn90), // reserve hangar, not built yet
        At(Airport, 21, 33, 27, Turn90), // operational hangar
        At(Airport, 81, 60, 87, Turn90), // service transport yard
        At(Airport, 71, 60, 108), // aircraft stands; only the first is built
        At(Airport, 72, 60, 132),
        At(Airport, 357, 60, 156),
        At(Airport, 359, 60, 180),
        At(Airport, 361, 60, 204),
        At(Airport, 1390, 60, 228),
        At(Airport, 190, 39, 141, Turn180), // terminal sections; only the first is built
        At(Airport, 199, 39, 165, Turn180),
        At(Airport, 200, 39, 189, Turn180),
        At(Airport, 201, 39, 213, Turn180),
        At(Airport, 1385, 39, 237, Turn180),
        At(Airport, 74, 9, 123), // bus parkings, not built yet
        At(Airport, 217, 9, 147),
        At(Airport, 219, 9, 171),
        At(Airport, 221, 9, 195),
        At(Airport, 603, 9, 219),
        At(Airport, 377, 81, 87), // taxiway
        At(Airport, 129, 18, 60), // radar
        At(Airport, 2357, 42, 42, Turn270), // guest stands
        At(Airport, 2358, 66, 42, Turn270),
        At(Airport, 2359, 90, 42, Turn270),
        At(Airport, 2360, 114, 42, Turn270),
        At(Airport, 2361, 21, -3, Turn180), // tax office
    ];

    static BuildingData InCity(int entity, int x, int y, Orientation orientation = NoTurn) =>
        new() { EntityID = entity, Tile = (x, y), Orientation = orientation, DispatchType = City, PlaceAsTile = true };

    static BuildingData At(DispatchType zone, int entity, float x, float z, Orientation orientation = NoTurn) =>
        new() { EntityID = entity, Position = (x, 0, z), Orientation = orientation, DispatchType = zone };
}

/// <summary>The roads with which every game begins.</summary>
public sealed class RoadsLoader : BaseLoader<IRoadsStorage, RoadsStorageV1>
{
    static readonly (int X, int Y)[] MainRoad = [.. Enumerable.Range(0, 70).Select(y => (-1, y))];

    protected override void Repair(RoadsStorageV1 loaded)
    {
        int outside = loaded.Roads.RemoveAll(tile => !MapLoader.IsInWorld(tile.X, tile.Y));
        if (outside == 0) return;
        Log.Error($"Mended the save: {outside} road tiles outside the world are left out.");

        // The player cannot lay the main road himself.
        loaded.Roads.AddRange(MainRoad.Except(loaded.Roads));
    }

    protected override void Fill(RoadsStorageV1 container) => container.Roads.AddRange(
    [
        (0, 1), (1, 1), (0, 6), (1, 6),
        .. Enumerable.Range(1, 7).Select(y => (2, y)),
        (3, 1), (4, 1), (5, 1),
        .. Enumerable.Range(1, 7).Select(y => (6, y)),

        // the main road, and a stub that branches off
        .. MainRoad,
        (-2, 12), (-3, 12), (-4, 12),
    ]);
}
