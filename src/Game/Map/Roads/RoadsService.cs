namespace Ostrevia.Game;

/// <summary>The sides at which a road goes on.</summary>
[Flags]
public enum RoadTileConnection
{
    NoConnection = 0,
    North = 2,
    South = 4,
    East = 8,
    West = 16,
    AllSides = North | South | East | West,

    /// <summary>Marks the main road, which cannot be removed.</summary>
    CanNotEdit = 1024,
}

/// <summary>A road on a tile.</summary>
public interface IRoad
{
    Tile Tile { get; }
    RoadTileConnection TileConnection { get; }

    /// <summary>Whether the road is connected to the main road.</summary>
    bool Active { get; }

    // Nothing in the game uses the member below.

    /// <summary>The roads on the neighbouring tiles.</summary>
    IReadOnlyCollection<IRoad> Neighbours { get; }
}

/// <summary>
/// The roads of the city. The city begins at X 0. The column at X -1 is the main road, and the airport lies behind it. A road that is not
/// connected to the main road is of no use.
/// </summary>
public interface IRoadsService
{
    event Action OnRoadAdded;
    event Action OnRemoveRoad;

    bool HasRoadTile(Tile tile);
    List<Tile> GetAllRoadsTiles();
    IReadOnlyList<IRoad> GetAllRoads();
    IRoad? GetRoad(Tile tile);

    /// <summary>Adds roads on all tiles that have none yet. Listeners hear of all new roads together.</summary>
    void AddRoads(IEnumerable<Tile> tiles);

    void RemoveRoad(Tile tile);

    /// <summary>Finds a road beside this ground.</summary>
    bool TryGetConnectedRoad(Footprint ground, out IRoad? road);

    /// <summary>Whether the main road, or a road that is joined to it, touches this ground.</summary>
    bool LeadsTo(Footprint ground) => IsConnectedToMainRoad(ground) || GetRoadsAroundRect(ground).Exists(road => road.Active);

    /// <summary>Whether this ground lies beside the main road, or reaches onto it from the airport.</summary>
    bool IsConnectedToMainRoad(Footprint ground);

    List<IRoad> GetRoadsAroundRect(Footprint ground);
}

public sealed class RoadsService : IRoadsService
{
    static readonly (RoadTileConnection Side, Tile Step)[] Sides =
    [
        (RoadTileConnection.East, (-1, 0)), (RoadTileConnection.West, (1, 0)), (RoadTileConnection.South, (0, -1)), (RoadTileConnection.North, (0, 1)),
    ];

    readonly OrderedDictionary<Tile, Road> _roads = [];

    public event Action? OnRoadAdded;
    public event Action? OnRemoveRoad;

    public bool HasRoadTile(Tile tile) => _roads.ContainsKey(tile);

    public List<Tile> GetAllRoadsTiles() => [.. _roads.Keys];

    public IReadOnlyList<IRoad> GetAllRoads() => [.. _roads.Values];

    public IRoad? GetRoad(Tile tile) => _roads.GetValueOrDefault(tile);

    public void AddRoads(IEnumerable<Tile> tiles)
    {
        foreach (var tile in tiles)
        {
            if (IsFixedAirportRoad(tile) || HasRoadTile(tile)) continue;
            var road = new Road(tile);
            _roads.Add(tile, road);
            foreach (var (_, step) in Sides)
            {
                if (!_roads.TryGetValue(tile + step, out var beside)) continue;
                road.Beside.Add(beside);
                beside.Beside.Add(road);
            }
        }

        Refresh();
        OnRoadAdded.CallEach();
    }

    public void RemoveRoad(Tile tile)
    {
        if (!_roads.Remove(tile, out var road)) return;
        foreach (Road beside in road.Beside) beside.Beside.Remove(road);
        Refresh();
        OnRemoveRoad.CallEach();
    }

    public bool TryGetConnectedRoad(Footprint ground, out IRoad? road)
    {
        foreach (var tile in Around(ground))
            if ((road = GetRoad(tile)) is not null) return true;
        road = null;
        return false;
    }

    public bool IsConnectedToMainRoad(Footprint ground) => ground.Corner.X == 0 || ground.Corner.X + ground.Width == 0;

    public List<IRoad> GetRoadsAroundRect(Footprint ground) => [.. Around(ground).Select(GetRoad).OfType<IRoad>()];

    /// <summary>Lists the tiles that touch the four sides of the ground, without the corners.</summary>
    static IEnumerable<Tile> Around(Footprint ground)
    {
        var corner = ground.Corner;
        var width = ground.Width;
        var height = ground.Height;
        for (int x = 0; x < width; x++) yield return corner + (x, -1);
        for (int x = 0; x < width; x++) yield return corner + (x, height);
        for (int y = 0; y < height; y++) yield return corner + (-1, y);
        for (int y = 0; y < height; y++) yield return corner + (width, y);
    }

    /// <summary>
    /// Whether a tile belongs to the fixed road of the airport, which is not part of the network. Old saves still contain such tiles.
    /// </summary>
    static bool IsFixedAirportRoad(Tile tile) => tile is { X: -8, Y: > 12 } or { X: >= -8 and <= -5, Y: 12 };

    /// <summary>Finds the shape of each road, and which roads are joined to the main road.</summary>
    void Refresh()
    {
        var reached = new Queue<Road>();
        foreach (var road in _roads.Values)
        {
            road.TileConnection = ResolveTileConnection(road.Tile);
            road.Active = road.Tile.X <= 0;
            if (road.Active) reached.Enqueue(road);
        }

        while (reached.TryDequeue(out var road))
        {
            foreach (Road beside in road.Beside)
            {
                if (beside.Active) continue;
                beside.Active = true;
                reached.Enqueue(beside);
            }
        }
    }

    RoadTileConnection ResolveTileConnection(Tile tile)
    {
        var connection = tile switch
        {
            // South of the map, the main road goes on as the highway. Side roads lead from the main road to the airport and, in two places, to
            // the bus station.
            (-1, 0) => RoadTileConnection.CanNotEdit | RoadTileConnection.South,
            (-1, 13 or 19) => RoadTileConnection.CanNotEdit | RoadTileConnection.East,
            (-1, _) => RoadTileConnection.CanNotEdit,
            (-4, 12) => RoadTileConnection.East,
            _ => RoadTileConnection.NoConnection,
        };
        foreach (var (side, step) in Sides)
            if (HasRoadTile(tile + step)) connection |= side;
        return connection;
    }

    sealed class Road(Tile tile) : IRoad
    {
        public HashSet<IRoad> Beside { get; } = [];
        public Tile Tile { get; } = tile;
        public RoadTileConnection TileConnection { get; set; }
        public bool Active { get; set; }
        public IReadOnlyCollection<IRoad> Neighbours => Beside;
    }
}

/// <summary>Saves which tiles have roads. Everything else about the roads is worked out from that.</summary>
public sealed class RoadsSaver : ISaver
{
    readonly IRoadsService _roadsService;
    readonly RoadsStorageV1 _storage;

    public RoadsSaver(IRoadsService roadsService, RoadsStorageV1 storage)
    {
        _roadsService = roadsService;
        _storage = storage;
        roadsService.OnRoadAdded += storage.SetDirty;
        roadsService.OnRemoveRoad += storage.SetDirty;
    }

    public Task Serialize()
    {
        _storage.Roads = _roadsService.GetAllRoadsTiles().ConvertAll(tile => (tile.X, tile.Y));
        _storage.SetDirty();
        return Task.CompletedTask;
    }

    public async Task Deserialize()
    {
        await ResourcePreloader.Preload(RoadConfig.Prefabs);
        _roadsService.AddRoads(_storage.Roads.Select(road => (Tile)road));
    }
}

public static class RoadsRegister
{
    public static void AddRoadsService(this ServicesSystem services)
    {
        var roads = new RoadsService();
        services.Add<IRoadsService>(roads);
        services.Add(services.New<RoadView>(services.Get<World>(), roads));
        services.AddSaver(SaveStep.Roads, new RoadsSaver(roads, services.Get<IProfileService>().GetProfile().GetContainer<RoadsStorageV1>()));
    }
}
