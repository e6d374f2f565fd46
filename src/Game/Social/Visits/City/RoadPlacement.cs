namespace Ostrevia.Game;

/// <summary>Places the roads of a visited city. They have their own road service, so the player's map knows nothing of them.</summary>
public sealed class RoadPlacement(World world, IResourceSystem resources, ITileMap tiles, IExpansionsSystem expansions) : IOnOtherProfileSystem
{
    RoadsService? _roads;
    Node3D? _pieces;

    public bool HasRoadTile(Tile tile) => _roads?.HasRoadTile(tile) ?? false;

    public int GetPriority() => VisitOrder.City;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        _roads = new RoadsService();
        _pieces = world.Add(new Node3D { Name = "friend's roads" });

        // The view draws the roads by itself when they are added. It disappears together with the pieces.
        _ = new RoadView(_pieces, resources, _roads, new MapObjectPlacementMap(tiles, expansions));
        _roads.AddRoads(city.Roads.Roads.Select(road => (Tile)road));
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        _pieces?.Destroy();
        _pieces = null;
        _roads = null;
        return Task.CompletedTask;
    }
}

/// <summary>Lets cars and trains drive through a visited city.</summary>
public sealed class TrafficOtherPlacementSystem(ICityTrafficSystem traffic, IGraphSystem graphs, RoadPlacement roads) : IOnOtherProfileSystem
{
    public int GetPriority() => VisitOrder.Traffic;

    public async Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        graphs.RefreshCityGraph(new RoadTileToTraffic(roads.HasRoadTile));
        await traffic.Load();
        traffic.Activate();
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        traffic.Deactivate();
        return traffic.Unload();
    }
}
