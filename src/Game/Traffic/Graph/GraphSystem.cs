using static Ostrevia.Art.WaypointNames;

namespace Ostrevia.Game;

/// <summary>Keeps the ways of all cars and trains. The graphs are empty until the game has loaded.</summary>
public interface IGraphSystem
{
    /// <summary>Raised when the ways along the city's roads were replaced.</summary>
    event Action OnGraphUpdated;

    /// <summary>
    /// The ways of all cars: the highway, the truck yard, the bus station, the tax office and the city's roads. When the graph is rebuilt, a
    /// point that remains stays the same object.
    /// </summary>
    Graph GraphRoad { get; }

    Graph GraphRail1 { get; }
    Graph GraphRail2 { get; }
    Graph GraphRail3 { get; }

    Task LoadGraphs();
    Task<Graph> LoadGraph(string path);

    /// <summary>Replaces the ways along the city's roads.</summary>
    void RefreshCityGraph(RoadTileToTraffic roads);

    // Nothing in the game uses the members below.

    /// <summary>Raised when all graph files are loaded. The city's roads are not in the graph yet.</summary>
    event Action OnReady;

    /// <summary>Whether all graph files are loaded.</summary>
    bool IsReady { get; }
}

public sealed class GraphSystem(IResourceSystem resourceSystem) : IGraphSystem
{
    const string Folder = "Assets/Content/traffic/";

    /// <summary>The points at which the graph files and the city's roads meet.</summary>
    static readonly (string Tag, SubTile Road)[]
        IntoFiles =
        [
            (CityOut, RoadTileToTraffic.CityOut),
            (BusStationIn, new((-1, 13), SubTilePos.BR)),
            (TaxIn, new(RoadTileToTraffic.Entrance, SubTilePos.TL)),
        ],
        IntoCity = [(CityIn, RoadTileToTraffic.CityIn), (BusStationOut, new((-1, 19), SubTilePos.TL))];

    /// <summary>The two crossings in the truck yard, where the way in and the way out meet: at the gate, and behind the last stand.</summary>
    static readonly Crossing[] YardCrossings =
    [
        new(Rect.Between(new(-1, -88.5f), new(9, -77.3f)), IsNarrow: false),
        new(Rect.Between(new(35, -88.5f), new(43.2f, -77.3f)), IsNarrow: false),
    ];

    readonly HashSet<SubTile> _reportedMissing = [];
    List<int> _cityIds = [];

    public event Action? OnGraphUpdated;
    public event Action? OnReady;

    public Graph GraphRoad { get; private set; } = new();
    public Graph GraphRail1 { get; private set; } = new();
    public Graph GraphRail2 { get; private set; } = new();
    public Graph GraphRail3 { get; private set; } = new();
    public bool IsReady { get; private set; }

    public async Task LoadGraphs()
    {
        GraphRoad = await LoadGraph(Folder + "traffic_highway.json");
        var yard = await LoadGraph(Folder + "traffic_truck.json");
        GraphRoad.GetRequiredNode(TruckIn).Next.Add(yard.GetFirstPoint());
        foreach (string exit in (string[])[TruckOut, IdleTruckOut]) yard.GetRequiredNode(exit).Next.Add(GraphRoad.GetRequiredNode(exit));
        Merge(yard);

        GraphRail1 = await LoadGraph(Folder + "train_r.json");
        GraphRail2 = await LoadGraph(Folder + "train_l.json");
        GraphRail3 = await LoadGraph(Folder + "train_t.json");

        Merge(await LoadGraph(Folder + "bus_station.json"));
        Merge(await LoadGraph(Folder + "tax_station.json"));
        GraphRoad.GetRequiredNode(TaxOut).Next.Add(GraphRoad.GetRequiredNode(CityIn));
        foreach (var point in GraphRoad.Nodes.Values)
            point.Crossing = Array.Find(YardCrossings, crossing => crossing.Contains(point.Position));

        IsReady = true;
        OnReady.CallEach();
    }

    public async Task<Graph> LoadGraph(string path) => GraphSerializer.LoadGraph(await resourceSystem.LoadStringAsync(path));

    public void RefreshCityGraph(RoadTileToTraffic roads)
    {
        ReplaceCity(roads.GetGraph());
        foreach (var (tag, road) in IntoFiles) RoadPoint(road)?.Next.Add(GraphRoad.GetRequiredNode(tag));
        foreach (var (tag, road) in IntoCity)
        {
            var gate = GraphRoad.GetRequiredNode(tag);
            gate.Next.Clear();
            if (RoadPoint(road) is not { } point) continue;
            gate.Next.Add(point);
            if (point.Crossing?.Contains(gate.Position) is true) gate.Crossing = point.Crossing;
        }

        OnGraphUpdated.CallEach();
    }

    /// <summary>Adds a graph. Its points get new ids, which stay the same until the game ends.</summary>
    void Merge(Graph graph)
    {
        int id = GraphRoad.GetMaxId();
        foreach (var point in graph.Nodes.Values)
        {
            point.Id = ++id;
            GraphRoad.Add(point);
        }
    }

    void ReplaceCity(Graph city)
    {
        foreach (int id in _cityIds.Except(city.Nodes.Keys))
        {
            // A vehicle may still be on its way to the removed point. Without successors, the vehicle's way ends there.
            GraphRoad.Nodes.Remove(id, out var removed);
            removed!.Next.Clear();
        }

        _cityIds = [.. city.Nodes.Keys];
        foreach (var (id, point) in city.Nodes) GraphRoad.Nodes.TryAdd(id, point);
        foreach (var (id, point) in city.Nodes)
        {
            var successors = point.Next.ConvertAll(next => GraphRoad.Nodes[next.Id]);
            var kept = GraphRoad.Nodes[id];
            kept.Crossing = point.Crossing;
            kept.Next.Clear();
            kept.Next.AddRange(successors);
        }
    }

    TrafficMapPointData? RoadPoint(SubTile road)
    {
        var point = GraphRoad.GetPointById(road.Id);
        if (point is null && _reportedMissing.Add(road)) Log.Warning($"The main road lacks the point {road.Tag}, so nothing is joined there.");
        return point;
    }
}

public static class GraphSystemRegister
{
    public static void AddGraphSystem(this ServicesSystem services)
    {
        services.Add(new BusyPoints());
        services.Add<IGraphSystem, GraphSystem>();
        services.Add<IRoadGraphRefresh, RoadGraphRefresh>();
        services.AddToLoadSequence(services.New<LoadGraphSystem>());
    }

    sealed class LoadGraphSystem(IGraphSystem graphSystem, IRoadGraphRefresh roadGraphRefresh) : IShouldInitializeOnGameLoad
    {
        public async Task<LoadingState> Load()
        {
            await graphSystem.LoadGraphs();
            roadGraphRefresh.Activate();
            return LoadingState.Loaded;
        }
    }
}
