using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// The forest around the city. No trees grow on the player's land, on the blocks that he can buy next, or close to buildings and roads. During
/// a visit, the forest surrounds the visited city instead.
/// </summary>
public sealed class FreeTerritorySystem(World world, IExpansionsSystem expansions, ITileMap<MapObject> map, ExpansionsBorder border, IResourceSystem resources)
    : IShouldInitializeOnGameLoad, IOnOwnProfileSystem, IOnOtherProfileSystem
{
    /// <summary>
    /// The forest may cover a square. This is the number of blocks on each of its sides. The player can buy fewer, so that there can always be
    /// forest behind the last block for sale.
    /// </summary>
    const int Blocks = 20;

    readonly Forest _forest = world.Add(new Forest(Trees.Pines, Trees.Rounds, Trees.Poplars, Trees.Bushes) { Name = "free territory" });
    readonly LandCover _cover = world.Add(new LandCover());
    ForestData? _data;

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.Land;
    int IOnOwnProfileSystem.GetPriority() => VisitOrder.Land;
    int IOnOtherProfileSystem.GetPriority() => VisitOrder.Land;

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        _data = await resources.LoadAsync<ForestData>(ForestData.Asset);
        if (_data is null) Log.Error("_treeInfo == null");
        PlantAroundOwnLand();
        expansions.OnExpansionAdded += _ =>
        {
            ClearLandForSale();
            CoverOwnLand();
        };
        return LoadingState.Loaded;
    }

    Task IOnOwnProfileSystem.Load(ILoadingQueue loadingQueue)
    {
        PlantAroundOwnLand();
        return Task.CompletedTask;
    }

    Task IOnOtherProfileSystem.Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        var settled = city.Map.Buildings.Where(building => building.PlaceAsTile).Select(building => Expansion.BlockOf(building.Tile))
            .Concat(city.Roads.Roads.Select(road => Expansion.BlockOf(road))).ToHashSet();
        Plant(block => !settled.Contains(block), LandCover.IsBesideTracks);
        _cover.Show(settled.Select(block => Expansion.GroundOf(block)));
        return Task.CompletedTask;
    }

    Task IOnOwnProfileSystem.Unload(ILoadingQueue loadingQueue) => Unload();

    Task IOnOtherProfileSystem.Unload(ILoadingQueue loadingQueue) => Unload();

    void PlantAroundOwnLand()
    {
        border.RecalculateLines();
        border.Enable();
        Plant(IsForest, IsFree);
        CoverOwnLand();
    }

    void CoverOwnLand() => _cover.Show(expansions.GetAllPurchasedExpansions().Select(expansion => expansion.Ground));

    /// <summary>Whether a block is covered with forest. The player's own blocks and those that he can buy next have no trees.</summary>
    bool IsForest(Tile block) => expansions.GetExpansion(block.X, block.Y) is null && !expansions.HasPurchasedNeighbors(block.X, block.Y);

    void Plant(Func<Tile, bool> isForest, Func<Vector2, bool> isFree)
    {
        if (_data is null) return;
        foreach (var woods in _data.Trees)
        {
            var block = woods.Position;
            if (!isForest(block)) continue;
            int seed = _data.BlocksSeed + block.X * Blocks + block.Y;
            _forest.Plant(_data.Planting, seed, Expansion.GroundOf(block), isFree, woods.Kind, woods.Angle);
        }
    }

    bool IsFree(Vector2 place)
    {
        // The distance in units that trees keep from buildings and roads.
        const float room = 2;
        foreach (var step in (ReadOnlySpan<Vector2>)[new(-room), new(-room, room), new(room, -room), new(room)])
            if (map.Tiles.TryGetTile((place + step).ToX0Y(), out var tile) && map.GetContent(tile, out _)) return false;
        return LandCover.IsBesideTracks(place);
    }

    void ClearLandForSale()
    {
        foreach (var expansion in expansions.GetPurchasableExpansions()) _forest.Cut(expansion.Ground);
    }

    Task Unload()
    {
        _forest.Clear();
        border.Disable();
        return Task.CompletedTask;
    }
}

public static class FreeTerritorySystemRegistrator
{
    public static void AddFreeTerritorySystem(this ServicesSystem services)
    {
        if (!services.Get<Stage>().Display.IsWatched) return;
        var world = services.Get<IMainScene>().World;
        var expansions = services.Get<IExpansionsSystem>();
        var resources = services.Get<IResourceSystem>();
        var system = new FreeTerritorySystem(world, expansions, services.Get<ITileMap<MapObject>>(), new(world, resources, expansions), resources);
        services.AddToLoadSequence(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
        services.AddToContainer<IOnOtherProfileSystem>(system);
    }
}
