namespace Ostrevia.Game;

public enum RoadTileType { No, End, Turn, Pass, ThreeWay, Crossroad }

/// <summary>A kind of road piece, and how the piece is turned.</summary>
public readonly record struct RoadTileDescription(RoadTileType Type, Orientation Orientation);

/// <summary>Chooses the model for each piece of road.</summary>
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

    // The four sides in the order in which pieces turn.
    static readonly RoadTileConnection[] Clockwise = [RoadTileConnection.North, RoadTileConnection.East, RoadTileConnection.South, RoadTileConnection.West];

    /// <summary>The sides at which each unturned piece is open.</summary>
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

    /// <summary>
    /// Returns the model for a piece of the main road. The main road is wider than a street, and its pieces are never turned.
    /// </summary>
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
