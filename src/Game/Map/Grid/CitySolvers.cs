namespace Ostrevia.Game;

/// <summary>Something in another player's city that can be tapped.</summary>
public sealed record VisitClick(Action Execute);

/// <summary>Everything that can be tapped in the city that the player visits.</summary>
public sealed class VisitClickMap
{
    readonly Dictionary<Node, VisitClick> _clicks = [];

    public void AddMapping(Node node, VisitClick click) => _clicks[node] = click;

    public void RemoveMapping(Node node) => _clicks.Remove(node);

    public void Clear() => _clicks.Clear();

    /// <summary>
    /// Finds what a tap on a node reaches. The search goes from the node up through its parents. Null when nothing can be tapped there.
    /// </summary>
    public VisitClick? Get(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (_clicks.TryGetValue(node, out var found)) return found;
        return null;
    }
}

/// <summary>Makes taps find the things of the visited city during a visit, and not those of the player's own city.</summary>
public sealed class VisitSolverToggleService(IRaycastSystem raycast, RaycastSolvers home, VisitClickMap clicks) : IOnOtherProfileSystem
{
    readonly RaycastSolvers _visit = new RaycastSolvers().Add(hit => clicks.Get(hit.Collider));

    public VisitClickMap GetClickMap() => clicks;

    public int GetPriority() => VisitOrder.Taps;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        raycast.Solvers = _visit;
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        raycast.Solvers = home;
        return Task.CompletedTask;
    }
}

public static class TerrainRaycastSolversInstaller
{
    public static void InstallRaycastSolvers(this ServicesSystem services)
    {
        var raycast = services.Get<IRaycastSystem>();
        var ground = services.Get<IMainScene>().World.Ground;
        var tileMap = services.Get<ITileMap>();
        var mapper = services.Get<IMapObjectMapper>();
        var expansions = services.Get<IExpansionsSystem>();
        raycast.Solvers = new RaycastSolvers()
            .Add(hit => mapper.GetMapObject(hit.Collider))
            .Add(FindTile)
            .Add(hit => FindTile(hit) is { } found && expansions.TryToGetPurchasedExpansion(found.Tile, out var expansion) ? expansion : null);

        var visits = new VisitSolverToggleService(raycast, raycast.Solvers, new VisitClickMap());
        services.Add(visits);
        services.AddToContainer<IOnOtherProfileSystem>(visits);

        TileRef? FindTile(RayHit hit) => hit.Collider == ground && tileMap.TryGetTile(hit.Point, out var tile) ? new(tile) : null;
    }
}
