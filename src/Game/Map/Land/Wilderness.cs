/*
 * Loads the forest data, builds the landscape once, and replants one shared forest whenever a city
 * is shown. Game load, the return to the own city and a visit all end in PlantAround, which clears
 * the forest, plants it again and then cuts the clearings. Between plantings, the creation or
 * upgrade of a building and MakeRoomFor only cut further trees. Planting needs the data from the
 * game load; without it the forest stays empty.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// The lawn and the water of the whole landscape, and the woods that nobody can buy. Trees are cut down where a building needs their ground,
/// for example a longer runway or a festival.
/// </summary>
public sealed class Wilderness : IShouldInitializeOnGameLoad, IOnOwnProfileSystem, IOnOtherProfileSystem
{
    /// <summary>
    /// The land measures 1260 by 1512 units and encloses the smaller area of the woods on all
    /// sides.
    /// </summary>
    static readonly Rect Land = Rect.Between(new(-630, -630), new(630, 882));

    /// <summary>The area of the woods. It ends where the haze hides everything.</summary>
    static readonly Rect Woods = Rect.Between(new(-300, -230), new(410, 400));

    readonly Node3D _world;
    readonly IMapObjectSystem _mapObjects;
    readonly Forest _forest;
    readonly IResourceSystem _resources;
    ForestData? _data;

    public Wilderness(World world, IMapObjectSystem mapObjects, IKeyObjectEventDispatcher dispatcher, IResourceSystem resources)
    {
        _resources = resources;
        _world = world;
        _mapObjects = mapObjects;
        _forest = world.Add(new Forest(Trees.Pines, Trees.Rounds, Trees.Poplars, Trees.Bushes) { Name = "wilderness" });
        dispatcher.OnKeyObjectCreated += building => Cut(Clearings.Around(building));
        dispatcher.OnKeyObjectUpgraded += (building, _, _) => Cut(Clearings.Around(building));
    }

    /// <summary>
    /// Takes an entity ID, so the building need not stand on the map yet. The cut lasts until the
    /// next planting, which clears only around the buildings it is given.
    /// </summary>
    public void MakeRoomFor(int building) => Cut(Clearings.Around(building));

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.Land;
    int IOnOwnProfileSystem.GetPriority() => VisitOrder.City;
    int IOnOtherProfileSystem.GetPriority() => VisitOrder.City;

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        _data = await _resources.LoadAsync<ForestData>(ForestData.Asset);
        // Only the construction of the landscape runs on the thread pool; the node joins the world
        // after the await.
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
        PlantAround(city.Map.Buildings.SelectMany(building => Clearings.Around(building.EntityID)));
        return Task.CompletedTask;
    }

    // Nothing needs to be removed here: the next city plants woods of its own.
    Task IOnOwnProfileSystem.Unload(ILoadingQueue loadingQueue) => Task.CompletedTask;
    Task IOnOtherProfileSystem.Unload(ILoadingQueue loadingQueue) => Task.CompletedTask;

    void PlantAroundOwnBuildings() => PlantAround(_mapObjects.Buildings.SelectMany(Clearings.Around));

    void PlantAround(IEnumerable<Rect> buildings)
    {
        // Clearing comes before the null check, so the woods of the previous city vanish even when
        // there is no data to plant new ones.
        _forest.Clear();
        if (_data is null) return;
        _forest.Plant(_data.Planting, _data.WildernessSeed, Woods, Clearings.IsWooded);
        // Cuts must follow the planting, because they remove only trees that already stand.
        Cut(Clearings.AlongWays);
        Cut(buildings);
    }

    void Cut(IEnumerable<Rect> clearings)
    {
        foreach (var clearing in clearings) _forest.Cut(clearing);
    }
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
