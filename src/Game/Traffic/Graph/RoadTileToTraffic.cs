using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// A quarter of a tile: at the top or at the bottom, and on the left or on the right. North is at the top. Tags of road points contain these
/// names.
/// </summary>
public enum SubTilePos { TL, TR, BL, BR }

public readonly record struct SubTile(Tile BaseTile, SubTilePos Position)
{
    const int FirstId = 1_000_000;

    /// <summary>
    /// The id of the road point in this quarter. The id is the same after every rebuild, and higher than all ids in the graph files.
    /// </summary>
    public int Id => Math.Abs(BaseTile.X) * 10_000 + (BaseTile.X >= 1 ? FirstId : 2 * FirstId) + BaseTile.Y * 10 + (int)Position;

    public string Tag => $"{BaseTile.X}_{BaseTile.Y}_{Position}";

    /// <summary>The next quarter of the tile, counter-clockwise. A vehicle that turns left drives over this quarter.</summary>
    public SubTile Left => this with { Position = LeftOf(Position) };

    /// <summary>Whether two road points are quarters of the same tile.</summary>
    public static bool ShareTile(TrafficMapPointData a, TrafficMapPointData b) => a.Id >= FirstId && a.Id / 10 == b.Id / 10;

    static SubTilePos LeftOf(SubTilePos quarter) => quarter switch
    {
        SubTilePos.BR => SubTilePos.TR,
        SubTilePos.TR => SubTilePos.TL,
        SubTilePos.TL => SubTilePos.BL,
        _ => SubTilePos.BR,
    };
}

/// <summary>
/// Lays lanes over all road tiles that can be reached from the entrance of the city. Traffic keeps right. Each tile has four quarters, one for
/// each direction in which vehicles can enter the tile. From its quarter, a vehicle drives straight on or turns right into the next tile. To
/// turn left or to turn round, it first drives on to another quarter.
/// </summary>
public sealed class RoadTileToTraffic(Func<Tile, bool> hasRoad)
{
    /// <summary>
    /// The distance between the middle of a tile and the middle of a lane, in units. It is half the width of a lane. The lanes of the main road
    /// are further apart.
    /// </summary>
    public const float OFFSET_SUB_TILE = 0.86f;

    const float Speed = 10, SpeedChangeRate = 0.3f;

    public static readonly Tile Entrance = new(-1, 0);
    /// <summary>The tiles where the highway and the stations of buses and collector cars meet the main road.</summary>
    static readonly Tile[] StationGates = [Entrance, (-1, 13), (-1, 19)];

    /// <summary>How much larger the crossing at a station's gate is, in units. A bus that turns there needs this room for its tail.</summary>
    const float TailAtGate = 1.7f;

    public static readonly SubTile CityIn = new(Entrance, SubTilePos.BR), CityOut = new(Entrance, SubTilePos.BL);

    /// <summary>
    /// The directions west, east, north and south, each with the quarter at which a vehicle enters the next tile. Ambient cars prefer the first
    /// direction, which leads them from the main road into the city.
    /// </summary>
    static readonly (Tile Step, SubTilePos Entry)[] Directions =
        [((1, 0), SubTilePos.TR), ((-1, 0), SubTilePos.BL), ((0, 1), SubTilePos.BR), ((0, -1), SubTilePos.TL)];

    /// <summary>
    /// Creates the graph of the city's roads. Each call creates new points. The graph is empty when the entrance has no road.
    /// </summary>
    public Graph GetGraph()
    {
        var graph = new Graph();
        if (!hasRoad(Entrance)) return graph;

        HashSet<SubTile> entered = [CityIn];
        Queue<SubTile> open = new(entered);
        while (open.TryDequeue(out var entry))
        {
            foreach (var way in WaysFrom(entry))
            {
                Link(graph, way);
                if (way[^1].BaseTile != entry.BaseTile && entered.Add(way[^1])) open.Enqueue(way[^1]);
            }
        }

        // Vehicles on the main road can leave the city here, or turn round. So the laps of buses and collector cars never lead over the
        // highway.
        Link(graph, [new(Entrance, SubTilePos.TL), CityOut, CityIn]);
        graph.Nodes[CityIn.Id].Tags = WaypointNames.CityIn;
        graph.Nodes[CityOut.Id].Tags = WaypointNames.CityOut;
        return graph;
    }

    /// <summary>
    /// Finds the ways through a tile. Each way begins at the quarter where a vehicle enters the tile, and ends at the quarter where it enters a
    /// neighbour.
    /// </summary>
    List<SubTile[]> WaysFrom(SubTile entry)
    {
        var tile = entry.BaseTile;
        var ahead = entry.Left;
        var across = ahead.Left;
        List<SubTile[]> ways = [];
        SubTile[]? wayBack = null;
        foreach (var (step, quarter) in Directions)
        {
            if (!hasRoad(tile + step)) continue;
            var exit = new SubTile(tile + step, quarter);
            if (quarter == across.Position) wayBack = [entry, ahead, across, across.Left, exit];
            else ways.Add(quarter == ahead.Position ? [entry, ahead, exit] : [entry, exit]);
        }

        bool isDeadEnd = ways.Count == 0 && tile != Entrance;
        if (isDeadEnd && wayBack is not null) ways.Add(wayBack);
        return ways;
    }

    void Link(Graph graph, SubTile[] way)
    {
        for (int i = 1; i < way.Length; i++)
        {
            var from = PointOf(graph, way[i - 1]);
            var to = PointOf(graph, way[i]);
            if (!from.Next.Contains(to)) from.Next.Add(to);
        }
    }

    static float LaneOf(Tile tile) => tile.X == Entrance.X ? RoadPlan.Lane : OFFSET_SUB_TILE;

    /// <summary>
    /// Finds the area of a tile on which ways cross or turn. Null for a tile on which the road only leads straight on. In a bend or a dead end
    /// there is room for only one vehicle.
    /// </summary>
    Crossing? CrossingOf(Tile tile)
    {
        var arms = Directions.Where(direction => hasRoad(tile + direction.Step)).Select(direction => direction.Step).ToList();
        bool isGate = StationGates.Contains(tile);
        if (!isGate && arms is [var one, var other] && one + other == default) return null;

        var position = TileMap.ToWorld(tile);
        var middle = new Vector2(position.X, position.Z);
        var half = new Vector2(LaneOf(tile), OFFSET_SUB_TILE) + new Vector2(Place.Clearance);
        return new(Rect.Between(middle - half, middle + half + new Vector2(0, isGate ? TailAtGate : 0)), !isGate && arms.Count < 3);
    }

    TrafficMapPointData PointOf(Graph graph, SubTile subTile)
    {
        if (graph.GetPointById(subTile.Id) is { } known) return known;

        float x = subTile.Position is SubTilePos.TR or SubTilePos.BR ? 1 : -1;
        float z = subTile.Position is SubTilePos.TL or SubTilePos.TR ? 1 : -1;
        var point = new TrafficMapPointData
        {
            Id = subTile.Id,
            Tags = subTile.Tag,
            Position = TileMap.ToWorld(subTile.BaseTile) + new Vector3(x * LaneOf(subTile.BaseTile), 0, z * OFFSET_SUB_TILE),
            Speed = Speed,
            SpeedChangeRate = SpeedChangeRate,
            Crossing = CrossingOf(subTile.BaseTile),
            TransportType = subTile.BaseTile.X < -1 ? TrafficTransportType.AirportStaffTransport : TrafficTransportType.All,
        };
        graph.Add(point);
        return point;
    }
}
