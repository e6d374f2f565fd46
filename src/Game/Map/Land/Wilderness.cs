using System.Numerics;
using Ostrevia.Art;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// The land around the city and its fixed places: where the sea begins, and the woods that nobody buys. They give way to
/// longer runways, to festivals and to a fourth storage.
/// </summary>
public sealed class Wilderness : IShouldInitializeOnGameLoad, IOnOwnProfileSystem, IOnOtherProfileSystem
{
    const int Seed = 7;

    static readonly Rect Land = Rect.Between(new(-630, -630), new(630, 882));

    /// <summary>As far as the haze lets one see.</summary>
    static readonly Rect Woods = Rect.Between(new(-300, -230), new(410, 400));

    /// <summary>What lies open besides paving and ways.</summary>
    static readonly Rect[] Clearings =
    [
        Rect.Between(new(-480, 0), new(0, 480)), // the land for sale, which has a forest of its own
        Rect.Between(new(-98, -14), new(0, 0)), // promenade
        Rect.Between(new(0, -14), new(52, 12)), // tax office
        Rect.Between(new(0, 12), new(128, 76)), // garden, hangars and guests
        Rect.Between(new(0, 76), new(150, 242)), // terminal and runways
        Rect.Between(new(70, 242), new(150, 269)), // taxiways
        Rect.Between(new(128, 48), new(146, 76)), // wings and tails beyond the last guest stand and the right runway
        Rect.Between(new(0, 242), new(7, 420)), // main road
        Rect.Between(new(-86, -77), new(-36, -45)), // festivals
        Rect.Between(new(270, 8), new(292, 28)), // derrick
    ];

    /// <summary>The taxiways round the north ends of long runways.</summary>
    static readonly Rect LeftLongTaxiway = Rect.Between(new(68, 260), new(120, 296)), RightLongTaxiway = Rect.Between(new(68, 260), new(150, 296));

    readonly Node3D _world;
    readonly IMapObjectSystem _mapObjects;
    readonly Forest _forest;

    public Wilderness(World world, IMapObjectSystem mapObjects, IKeyObjectEventDispatcher dispatcher)
    {
        _world = world;
        _mapObjects = mapObjects;
        _forest = world.Add(new Forest(Trees.Pines, Trees.Rounds, Trees.Poplars, Trees.Bushes) { Name = "wilderness" });
        dispatcher.OnKeyObjectCreated += MakeRoomFor;
        dispatcher.OnKeyObjectUpgraded += (keyObject, _, _) => MakeRoomFor(keyObject);
    }

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.Land;
    int IOnOwnProfileSystem.GetPriority() => VisitOrder.City;
    int IOnOtherProfileSystem.GetPriority() => VisitOrder.City;

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        _world.Add(await Task.Run(() => new Landscape(Land, WaterPlan.DistanceToShore)));
        PlantAroundOwnBuildings();
        return LoadingState.Loaded;
    }

    Task IOnOwnProfileSystem.Load(ILoadingQueue loadingQueue)
    {
        PlantAroundOwnBuildings();
        return Task.CompletedTask;
    }

    Task IOnOtherProfileSystem.Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        PlantAround(city.Map.Buildings.Select(building => building.EntityID));
        return Task.CompletedTask;
    }

    // The next city plants its own.
    Task IOnOwnProfileSystem.Unload(ILoadingQueue loadingQueue) => Task.CompletedTask;
    Task IOnOtherProfileSystem.Unload(ILoadingQueue loadingQueue) => Task.CompletedTask;

    void PlantAroundOwnBuildings()
    {
        PlantAround([]);
        foreach (var building in _mapObjects.Buildings) MakeRoomFor(building);
    }

    void PlantAround(IEnumerable<int> buildings)
    {
        _forest.Clear();
        _forest.Plant(Seed, Woods, IsWooded);
        foreach (var paving in RoadPlan.YardPaving.Concat(WaterPlan.Quays)) _forest.Cut(paving.Grow(2.4f));
        foreach (var road in RoadPlan.Roads) CutAlong(road, 5.6f);
        foreach (var line in RailPlan.Lines) CutAlong(line, 3.8f);
        foreach (int building in buildings) MakeRoomFor(building);
    }

    /// <summary>No edge of a clearing is straight.</summary>
    static bool IsWooded(Vector2 place)
    {
        float uneven = 2.6f + 1.2f * MathF.Sin(place.X * 0.13f) * MathF.Cos(place.Y * 0.11f) + 0.8f * MathF.Sin(place.X * 0.31f + place.Y * 0.27f);
        foreach (var clearing in Clearings)
            if (clearing.DistanceTo(place) < uneven) return false;
        return WaterPlan.DistanceToShore(place) > 1 + uneven;
    }

    void CutAlong(Way way, float room)
    {
        foreach (var (from, to) in way.Points.Zip(way.Points.Skip(1)))
            _forest.Cut(Rect.Between(Vector2.Min(from.Place, to.Place), Vector2.Max(from.Place, to.Place)).Grow(room));
    }

    /// <summary>For the ground under the building, too: a festival's buildings grow beyond the clearing in which they begin.</summary>
    void MakeRoomFor(KeyObject building)
    {
        MakeRoomFor(building.Entity.Id);
        if (building.MapObject is not { } place || building.Entity.Get<Building>() is null) return;
        var middle = place.GetVisualCenter();
        var half = TileMapSettings.TileSize / 2f * (place.Orientation is Orientation.Turn90 or Orientation.Turn270
            ? new Vector2(place.Size.Y, place.Size.X)
            : new Vector2(place.Size.X, place.Size.Y));
        _forest.Cut(new(new Vector2(middle.X, middle.Z) - half, 2 * half));
    }

    public void MakeRoomFor(int building)
    {
        foreach (var ground in GroundFor(building)) _forest.Cut(ground);
    }

    static Rect[] GroundFor(int building) => building switch
    {
        LEFT_RUNWAY_LEVEL_3_ID or LEFT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_LEFT_3_LV_RECT_1, TREES_FLYWAY_LEFT_3_LV_RECT_2, LeftLongTaxiway],
        RIGHT_RUNWAY_LEVEL_3_ID or RIGHT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_RIGHT_3_LV_RECT_1, TREES_FLYWAY_RIGHT_3_LV_RECT_2, RightLongTaxiway],
        CONSTRUCTION_CARGO_STORAGE_4_ID or CARGO_STORAGE_4_ID => [TREES_CARGO_STORAGE_4_RECT],
        TAXIWAY_2_L_LONG_R_SHORT or TAXIWAY_2_L_SHORT_R_LONG or TAXIWAY_2_L_SHORT_R_SHORT or TAXIWAY_2_L_LONG_R_LONG => [TREES_FLYWAY_6_RECT],
        PLASTIC_FESTIVAL_CAMP_ID => [TREES_PLASTIC_FESTIVAL_CAMP_RECT_1, TREES_PLASTIC_FESTIVAL_CAMP_RECT_2],
        SCIENCE_FESTIVAL_CAMP_ID => [TREES_SCIENCE_FESTIVAL_CAMP_RECT_1, TREES_SCIENCE_FESTIVAL_CAMP_RECT_2, TREES_SCIENCE_FESTIVAL_CAMP_RECT_3],
        _ => [],
    };
}

public static class WildernessInstaller
{
    public static void AddWilderness(this ServicesSystem services)
    {
        if (!services.Get<Stage>().Display.IsWatched) return;
        var wilderness = services.New<Wilderness>();
        services.AddToLoadSequence(wilderness);
        services.AddToContainer<IOnOwnProfileSystem>(wilderness);
        services.AddToContainer<IOnOtherProfileSystem>(wilderness);
    }
}
