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

    /// <summary>What lies open from the beginning: the land for sale, which has a forest of its own, roads, and fixed places.</summary>
    static readonly Rect[] Clearings =
    [
        Rect.Between(new(-480, 0), new(0, 480)),
        Rect.Between(new(-6, -22), new(12, 480)), // main road
        Rect.Between(new(0, -22), new(158, 232)), // airport
        Rect.Between(new(12, 232), new(72, 254)), // its last stand
        Rect.Between(new(10, -114), new(106, -20)), // lorries
        Rect.Between(new(-88, -80), new(-34, -42)), // festivals
        Rect.Between(new(198, -20), new(300, 32)), // oil
    ];

    readonly Node3D _world;
    readonly IMapObjectSystem _mapObjects;
    readonly Forest _forest;

    public Wilderness(World world, IMapObjectSystem mapObjects, IKeyObjectEventDispatcher dispatcher)
    {
        _world = world;
        _mapObjects = mapObjects;
        _forest = world.Add(new Forest(Trees.Pines, Trees.Rounds, Trees.Poplars, Trees.Bushes) { Name = "wilderness" });
        dispatcher.OnKeyObjectCreated += keyObject => MakeRoomFor(keyObject.Entity.Id);
    }

    int IShouldInitializeOnGameLoad.GetPriority() => 10;
    int IOnOwnProfileSystem.GetPriority() => 0;
    int IOnOtherProfileSystem.GetPriority() => 0;

    /// <summary>The distance to the water's edge, negative in the water: a river in the south-west, and the sea with a harbour in the south-east.</summary>
    public static float DistanceToShore(Vector2 place)
    {
        float wave = 1.4f * MathF.Sin(place.X * 0.07f + 2) + 0.9f * MathF.Sin(place.Y * 0.11f + place.X * 0.03f);
        float bed = -25 + 3.2f * MathF.Sin(place.X * 0.045f + 0.6f);
        float river = new Vector2(MathF.Max(0, place.X + 32), place.Y - bed).Length() - 10;
        float sea = DistanceTo(Rect.Between(new(230, -900), new(1500, -90)), place) - 60;
        float harbour = DistanceTo(Rect.Between(new(242, -60), new(252, 18)), place) - 9;

        // Where the two meet, the shore is rounded.
        const float rounding = 30;
        float meeting = Math.Clamp(0.5f + (harbour - sea) / rounding / 2, 0, 1);
        float coast = float.Lerp(harbour, sea, meeting) - rounding * meeting * (1 - meeting);
        return MathF.Min(river, coast) + wave * Math.Clamp((MathF.Abs(harbour) - 4) / 12, 0, 1);
    }

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        _world.Add(await Task.Run(() => new Landscape(Land, DistanceToShore)));
        PlantAround(OwnBuildings);
        return LoadingState.Loaded;
    }

    Task IOnOwnProfileSystem.Load(ILoadingQueue loadingQueue)
    {
        PlantAround(OwnBuildings);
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

    IEnumerable<int> OwnBuildings => _mapObjects.Buildings.Select(building => building.Entity.Id);

    void PlantAround(IEnumerable<int> buildings)
    {
        _forest.Clear();
        _forest.Plant(Seed, Woods, IsWooded);
        foreach (int building in buildings) MakeRoomFor(building);
    }

    /// <summary>Glades lie between the trees, and no edge is straight.</summary>
    static bool IsWooded(Vector2 place)
    {
        float uneven = 6 + 3 * MathF.Sin(place.X * 0.13f) * MathF.Cos(place.Y * 0.11f) + 2 * MathF.Sin(place.X * 0.31f + place.Y * 0.27f);
        float glade = MathF.Sin(place.X * 0.031f + 1.3f) * MathF.Sin(place.Y * 0.037f + 0.4f) + 0.25f * MathF.Sin((place.X + place.Y) * 0.09f);
        if (glade > 0.72f) return false;
        foreach (var clearing in Clearings)
            if (DistanceTo(clearing, place) < uneven) return false;
        return DistanceToShore(place) > 1 + uneven;
    }

    void MakeRoomFor(int building)
    {
        foreach (var ground in GroundFor(building)) _forest.Cut(ground);
    }

    static Rect[] GroundFor(int building) => building switch
    {
        LEFT_RUNWAY_LEVEL_3_ID or LEFT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_LEFT_3_LV_RECT_1, TREES_FLYWAY_LEFT_3_LV_RECT_2],
        RIGHT_RUNWAY_LEVEL_3_ID or RIGHT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_RIGHT_3_LV_RECT_1, TREES_FLYWAY_RIGHT_3_LV_RECT_2],
        CONSTRUCTION_CARGO_STORAGE_4_ID or CARGO_STORAGE_4_ID => [TREES_CARGO_STORAGE_4_RECT],
        TAXIWAY_2_L_LONG_R_SHORT or TAXIWAY_2_L_SHORT_R_LONG or TAXIWAY_2_L_SHORT_R_SHORT or TAXIWAY_2_L_LONG_R_LONG => [TREES_FLYWAY_6_RECT],
        PLASTIC_FESTIVAL_CAMP_ID => [TREES_PLASTIC_FESTIVAL_CAMP_RECT_1, TREES_PLASTIC_FESTIVAL_CAMP_RECT_2],
        SCIENCE_FESTIVAL_CAMP_ID => [TREES_SCIENCE_FESTIVAL_CAMP_RECT_1, TREES_SCIENCE_FESTIVAL_CAMP_RECT_2, TREES_SCIENCE_FESTIVAL_CAMP_RECT_3],
        _ => [],
    };

    static float DistanceTo(Rect area, Vector2 place) => Vector2.Distance(place, Vector2.Clamp(place, area.Min, area.Max));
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
