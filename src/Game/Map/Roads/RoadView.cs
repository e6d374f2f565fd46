/*
 * Keeps one map object per road tile in step with the roads service. Both road events lead to
 * Refresh, which destroys pieces whose road is gone, adds missing ones and then updates them all.
 * Release lets a caller take a piece out first and animate it, because Refresh handles only pieces
 * that are still in the dictionary.
 */
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Shows the roads, with one piece for each tile. Roads without a connection to the main road are see-through.</summary>
public sealed class RoadView
{
    readonly Node3D _world;
    readonly IResourceSystem _resourceSystem;
    readonly IRoadsService _roads;
    readonly ITileMap<MapObject> _map;
    readonly Dictionary<Tile, Piece> _pieces = [];

    public RoadView(Node3D world, IResourceSystem resourceSystem, IRoadsService roads, ITileMap<MapObject> map)
    {
        _world = world;
        _resourceSystem = resourceSystem;
        _roads = roads;
        _map = map;
        roads.OnRoadAdded += Refresh;
        roads.OnRemoveRoad += Refresh;
    }

    /// <summary>
    /// Hands the piece on a tile over to the caller, before the road there is removed. The caller then has to remove the piece.
    /// </summary>
    public MapObject? Release(Tile tile)
    {
        if (!_pieces.Remove(tile, out var piece)) return null;
        _map.TryRemove(piece.Object, tile, new NoConstraints());
        return piece.Object;
    }

    void Refresh()
    {
        // ToList finishes the search before Release takes entries out of the same dictionary.
        foreach (var tile in _pieces.Keys.Where(tile => !_roads.HasRoadTile(tile)).ToList()) Release(tile)!.Transform.Destroy();
        foreach (var road in _roads.GetAllRoads())
        {
            if (!_pieces.TryGetValue(road.Tile, out var piece)) _pieces.Add(road.Tile, piece = Add(road.Tile));
            // Old pieces need this too: a road open only to the north is an End, and becomes a
            // Pass when a road is added to its south.
            Show(piece, road);
        }
    }

    Piece Add(Tile tile)
    {
        var piece = new MapObject(_world, "road_tile", (1, 1));
        piece.SetMapObjectData(new() { EntityID = GameConst.ROAD_ID, DispatchType = DispatchType.City });
        piece.Place(TileMap.ToWorld(tile));
        _map.TryPlace(piece, tile, new NoConstraints());
        return new(piece);
    }

    void Show(Piece piece, IRoad road)
    {
        var (type, orientation) = RoadConfig.GetTileDescription(road.TileConnection);
        bool isMainRoad = TileMap.ToWorld(road.Tile).X == RoadPlan.MainRoad;
        string prefab = isMainRoad ? RoadConfig.GetMainRoadPrefab(road.TileConnection) : RoadConfig.GetPrefab(type);
        // Prefab is null for a new piece, so its first model is requested here; later ones only
        // when the name changes.
        if (piece.Prefab != prefab) _resourceSystem.InstantiateAsync<Node3D>(prefab, piece.Object.UpdateViewTransform);
        piece.Prefab = prefab;
        piece.Object.SetOrientation(isMainRoad ? Orientation.NoTurn : orientation);
        // A road can gain or lose its link to the main road while its model stays the same.
        if (piece.Object.ViewTransform?.Find<MeshNode>() is { } mesh) mesh.SeeThrough = !road.Active;
    }

    sealed record Piece(MapObject Object)
    {
        public string? Prefab { get; set; }
    }
}
