using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

public enum RoadTileType { No, End, Turn, Pass, ThreeWay, Crossroad }

/// <summary>Which piece of road, and how it is turned.</summary>
public readonly record struct RoadTileDescription(RoadTileType Type, Orientation Orientation);

/// <summary>The pieces that roads are made of.</summary>
public static class RoadConfig
{
    static readonly string[] Names =
    [
        "Prefabs/Roads/RoadQuad",
        "Prefabs/Roads/RoadEnd",
        "Prefabs/Roads/RoadTurn",
        "Prefabs/Roads/RoadPass",
        "Prefabs/Roads/RoadThreeway",
        "Prefabs/Roads/RoadCrossroad",
    ];

    // Clockwise, as the pieces turn.
    static readonly RoadTileConnection[] Clockwise = [RoadTileConnection.North, RoadTileConnection.East, RoadTileConnection.South, RoadTileConnection.West];

    /// <summary>The open sides of the unturned pieces.</summary>
    static readonly (RoadTileType Type, RoadTileConnection Open)[] Pieces =
    [
        (RoadTileType.No, RoadTileConnection.NoConnection),
        (RoadTileType.End, RoadTileConnection.North),
        (RoadTileType.Pass, RoadTileConnection.North | RoadTileConnection.South),
        (RoadTileType.Turn, RoadTileConnection.North | RoadTileConnection.East),
        (RoadTileType.ThreeWay, RoadTileConnection.North | RoadTileConnection.East | RoadTileConnection.West),
        (RoadTileType.Crossroad, RoadTileConnection.AllSides),
    ];

    static readonly Dictionary<RoadTileConnection, RoadTileDescription> Descriptions = Describe();

    public static IReadOnlyList<string> Prefabs => Names;

    public static string GetPrefab(RoadTileType type) => Names[(int)type];

    /// <summary>The main road is wider than a street; its pieces are never turned.</summary>
    public static string GetMainRoadPrefab(RoadTileConnection open) => (open.HasFlag(RoadTileConnection.West), open.HasFlag(RoadTileConnection.East)) switch
    {
        (true, true) => "Prefabs/Roads/MainRoadWestEast",
        (true, false) => "Prefabs/Roads/MainRoadWest",
        (false, true) => "Prefabs/Roads/MainRoadEast",
        _ => "Prefabs/Roads/MainRoad",
    };

    public static RoadTileDescription GetTileDescription(RoadTileConnection tileConnection) => Descriptions[tileConnection & RoadTileConnection.AllSides];

    static Dictionary<RoadTileConnection, RoadTileDescription> Describe()
    {
        var descriptions = new Dictionary<RoadTileConnection, RoadTileDescription>();
        for (int turn = 0; turn < 4; turn++)
            foreach (var (type, open) in Pieces) descriptions.TryAdd(Turned(open, turn), new(type, (Orientation)turn));
        return descriptions;
    }

    static RoadTileConnection Turned(RoadTileConnection open, int turn) => Enumerable.Range(0, 4)
        .Where(side => open.HasFlag(Clockwise[side]))
        .Aggregate(RoadTileConnection.NoConnection, (turned, side) => turned | Clockwise[(side + turn) % 4]);
}

/// <summary>Shows a road network: a piece for each tile, see-through where the road leads nowhere.</summary>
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

    /// <summary>Takes a piece off the map before its road is removed; it is the caller's from now on.</summary>
    public MapObject? Release(Tile tile)
    {
        if (!_pieces.Remove(tile, out var piece)) return null;
        _map.TryRemove(piece.Object, tile, new NoConstraints());
        return piece.Object;
    }

    void Refresh()
    {
        foreach (var tile in _pieces.Keys.Where(tile => !_roads.HasRoadTile(tile)).ToList()) Release(tile)!.Transform.Destroy();
        foreach (var road in _roads.GetAllRoads())
        {
            if (!_pieces.TryGetValue(road.Tile, out var piece)) _pieces.Add(road.Tile, piece = Add(road.Tile));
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
        if (piece.Prefab != prefab) _resourceSystem.InstantiateAsync<Node3D>(prefab, piece.Object.UpdateViewTransform);
        piece.Prefab = prefab;
        piece.Object.SetOrientation(isMainRoad ? Orientation.NoTurn : orientation);
        if (piece.Object.ViewTransform?.Find<MeshNode>() is { } mesh) mesh.SeeThrough = !road.Active;
    }

    sealed record Piece(MapObject Object)
    {
        public string? Prefab { get; set; }
    }
}
