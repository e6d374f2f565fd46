namespace Ostrevia.Autoplayer;

/// <summary>The player's view of his own land: what is free, and where a building would fit.</summary>
public sealed class Land(PlayedGame game)
{
    static readonly Tile[] Sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    readonly IExpansionsSystem _blocks = game.Get<IExpansionsSystem>();
    readonly IRoadsService _roads = game.Get<IRoadsService>();
    readonly ITileMap<MapObject> _map = game.Get<ITileMap<MapObject>>();

    public IEnumerable<Tile> FreeTiles => OwnTiles.Where(IsFree);
    public bool IsAllBought => !game.Get<ExpansionsSystem>().GetPurchasableExpansions().Any();

    IEnumerable<Tile> OwnTiles => _blocks.GetAllPurchasedExpansions().SelectMany(_blocks.GetTiles);

    /// <summary>Finds the first place beside a road, on the oldest land.</summary>
    public Footprint? FindPlace(Building building) => FindPlaces(building, FreeTiles, IsFree).Select(ground => (Footprint?)ground).FirstOrDefault();

    /// <summary>
    /// Finds the cheapest houses and shops that would have to go for a building; null when even that would make no place for it.
    /// </summary>
    public List<KeyObject>? FindWhatIsInTheWay(Building building) =>
        FindPlaces(building, OwnTiles, tile => IsFree(tile) || IsSpare(StandingOn(tile)))
            .Select(StandingOn)
            .MinBy(inTheWay => inTheWay.Sum(old => old.Entity.Get<Building>()!.CoinRefund));

    /// <summary>
    /// Finds the shortest new road from the network to a free tile that is wanted. The list is empty when no such tile can be reached.
    /// </summary>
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

    /// <summary>Whether a road can lead into a block. It cannot where a wall of buildings stands in front.</summary>
    public bool CanLeadRoadInto(Expansion block)
    {
        var gates = _blocks.GetTiles(block).Where(tile => !_map.GetContent(tile, out _)).SelectMany(Beside).ToHashSet();
        return gates.Any(tile => _roads.GetRoad(tile) is { Active: true }) || FindRoadTo(gates.Contains).Count > 0;
    }

    public static IEnumerable<Tile> Beside(Tile tile) => Sides.Select(side => tile + side);

    bool IsFree(Tile tile) => _map.CanPlaceOnTile(tile) && !_roads.HasRoadTile(tile);

    bool IsSpare(KeyObject? building) => building?.Entity.Get<Building>() is { CanBeSold: true }
        && building.Entity.HasTagFromList(RESIDENTIAL_TAG_ID, COMMERCIAL_TAG_ID)
        && !game.Get<IComponentsService>().IsSite(building);

    KeyObject? StandingOn(Tile tile) => _map.GetContent(tile, out var place) ? place.KeyObject : null;

    List<KeyObject> StandingOn(Footprint ground)
    {
        HashSet<KeyObject?> standing = [];
        foreach (var tile in ground) standing.Add(StandingOn(tile));
        return [.. standing.OfType<KeyObject>()];
    }

    IEnumerable<Footprint> FindPlaces(Building building, IEnumerable<Tile> corners, Func<Tile, bool> isUsable) =>
        from corner in corners
        from size in (ValueTuple<int, int>[])[(building.Width, building.Length), (building.Length, building.Width)]
        let ground = new Footprint(corner, Orientation.NoTurn, size)
        where IsAll(ground, isUsable) && _roads.TryGetConnectedRoad(ground, out _)
        select ground;

    static bool IsAll(Footprint ground, Func<Tile, bool> isSo)
    {
        foreach (var tile in ground)
            if (!isSo(tile)) return false;
        return true;
    }
}
