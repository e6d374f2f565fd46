namespace Ostrevia.Autoplayer;

/// <summary>The player's view of the own land: what is free, and where a building would fit.</summary>
public sealed class Land(PlayedGame game)
{
    static readonly Tile[] Sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    readonly IExpansionsSystem _blocks = game.Get<IExpansionsSystem>();
    readonly IRoadsService _roads = game.Get<IRoadsService>();
    readonly ITileMap<MapObject> _map = game.Get<ITileMap<MapObject>>();

    public IEnumerable<Tile> FreeTiles => _blocks.GetAllPurchasedExpansions().SelectMany(_blocks.GetTiles).Where(IsFree);

    /// <summary>The first place beside a road, on the oldest land.</summary>
    public Footprint? FindPlace(Building building) =>
    (
        from corner in FreeTiles
        from size in (ValueTuple<int, int>[])[(building.Width, building.Length), (building.Length, building.Width)]
        let ground = new Footprint(corner, Orientation.NoTurn, size)
        where IsFree(ground) && _roads.TryGetConnectedRoad(ground, out _)
        select (Footprint?)ground
    ).FirstOrDefault();

    /// <summary>The shortest new road from the network to a free tile that is wanted; empty when none can be reached.</summary>
    public List<Tile> FindRoadTo(Func<Tile, bool> isWanted)
    {
        var network = _roads.GetAllRoads().Where(road => road.Active).Select(road => road.Tile);
        var ways = new Queue<(Tile End, List<Tile> New)>(network.Select(tile => (tile, new List<Tile>())));
        HashSet<Tile> seen = [];
        while (ways.TryDequeue(out var way))
        {
            foreach (var next in Beside(way.End).Where(tile => IsFree(tile) && seen.Add(tile)))
            {
                if (isWanted(next)) return [.. way.New, next];
                ways.Enqueue((next, [.. way.New, next]));
            }
        }

        return [];
    }

    /// <summary>False for land behind a wall of buildings.</summary>
    public bool CanLeadRoadInto(Expansion block)
    {
        var gates = _blocks.GetTiles(block).Where(tile => !_map.GetContent(tile, out _)).SelectMany(Beside).ToHashSet();
        return gates.Any(tile => _roads.GetRoad(tile) is { Active: true }) || FindRoadTo(gates.Contains).Count > 0;
    }

    public static IEnumerable<Tile> Beside(Tile tile) => Sides.Select(side => tile + side);

    bool IsFree(Tile tile) => _map.CanPlaceOnTile(tile) && !_roads.HasRoadTile(tile);

    bool IsFree(Footprint ground)
    {
        foreach (var tile in ground)
            if (!IsFree(tile)) return false;
        return true;
    }
}
