using System.Diagnostics;
using System.Numerics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Plays all traffic of a full city without drawing it. It measures what the traffic costs in a frame, and whether it survives a day of random
/// changes.
/// </summary>
sealed class TrafficBenchmark : IDisposable
{
    const int Streets = 12, StreetLength = 30, FirstRow = 30, RowsApart = 3, BusStops = 8, Walkers = 300, FramesInHour = 36_000;

    /// <summary>
    /// How long a vehicle may stand, in seconds. No wait behind a bus or a tax officer takes so long, so a vehicle that stands longer is stuck.
    /// </summary>
    const float FrozenSeconds = 120;

    /// <summary>
    /// The longest distance that a vehicle can drive in a tenth of a second, in units. A vehicle that comes further has jumped.
    /// </summary>
    const float LongestStep = 3;

    readonly PlayedGame _game = PlayedGame.Start().AtLevel(10);
    readonly Random _random = new(5);
    readonly List<MapObject> _houses = [], _stops = [];
    readonly Dictionary<KeyObject, (Vector3 Place, double Moved)> _seen = [];
    readonly Dictionary<string, int> _faults = [];

    TrafficBenchmark()
    {
        Log.PrintsInfo = false;
        _game.Do(BuildCity);
        foreach (string station in (string[])["bus-station", "tax-office"])
            _game.Upgrade(_game.Upgrade(_game.Upgrade(_game.Building(station))));
        _game.CloseWindows();
        _game.Do(() => Traffic.Load());
        Traffic.Activate();
    }

    ICityTrafficSystem Traffic => _game.Get<ICityTrafficSystem>();
    IPassengerWalkerSystem WalkerSystem => _game.Get<IPassengerWalkerSystem>();
    IPassagerWalkerContainer Waiting => _game.Get<IPassagerWalkerContainer>();
    IRoadsService Roads => _game.Get<IRoadsService>();

    public static void MeasureFrame()
    {
        using var city = new TrafficBenchmark();
        city.Measure();
    }

    public static void PlayDay(int hours)
    {
        using var city = new TrafficBenchmark();
        city.Play(hours);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Builds streets off the main road, joined at their ends and in the middle, with houses, diners and bus stops.</summary>
    void BuildCity()
    {
        var rows = Enumerable.Range(0, Streets).Select(street => FirstRow + RowsApart * street).ToList();
        Roads.AddRoads(rows.SelectMany(row => Enumerable.Range(0, StreetLength).Select(x => new Tile(x, row))));
        foreach (int x in (int[])[StreetLength / 2, StreetLength - 1])
            Roads.AddRoads(Enumerable.Range(rows[0], rows[^1] - rows[0]).Select(y => new Tile(x, y)));
        foreach (int row in rows)
            for (int x = 0; x < StreetLength; x += 2) BuildingsBenchmark.Build(_game, x % 8 == 4 ? "diner" : "little-cottage", (x, row + 1));
        foreach (int row in rows.Take(BusStops - 1)) BuildingsBenchmark.Build(_game, "city-bus-stop", (1 + 2 * _random.Next(7), row + 1));

        // The medical school makes room for medics in the city. It stands without a road, so it trains no medics who would take that room.
        BuildingsBenchmark.Build(_game, "medical-school", (5, FirstRow - 8));
        _houses.AddRange(_game.Buildings("little-cottage").Select(house => house.MapObject!));
        _stops.AddRange(_game.Buildings("city-bus-stop").Select(stop => stop.MapObject!));
    }

    /// <summary>
    /// Sends out walkers until there are enough. All of them are medics, because the limit for medics does not count those who are still on
    /// their way.
    /// </summary>
    void SendWalkers()
    {
        while (WalkerSystem.WalkersCount.Value < Walkers && Send()) { }

        bool Send()
        {
            int before = WalkerSystem.WalkersCount.Value;
            return WalkerSystem.Walk(GameConst.WalkerIds.Random(_random), _houses.Random(_random), PassengerType.Medic)
                && WalkerSystem.WalkersCount.Value > before;
        }
    }

    void Measure()
    {
        const int frames = 3600;
        _game.Do(SendWalkers);
        _game.Wait(30);
        double[] times = new double[frames];
        long[] allocated = new long[frames];
        for (int i = 0; i < frames; i++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            _game.Stage.Frame(1 / 60f);
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - bytes;
            _game.Stage.Run(SendWalkers);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Console.WriteLine($"{WalkerSystem.ActiveWalkers.Count} walkers, {Travellers().Count()} travellers in all, {Roads.GetAllRoads().Count} road tiles");
        Array.Sort(times);
        Console.WriteLine($"whole frame {times.Average(),8:F3} ms    (limit 1)");
        Console.WriteLine($"            half are under {times[frames / 2]:F3}, and 99 of 100 under {times[frames * 99 / 100]:F3}");
        Console.WriteLine($"allocation  {allocated.Order().ElementAt(frames / 2),8} bytes (in the median frame; limit 0)");
    }

    void Play(int hours)
    {
        int arrived = 0, laps = 0;
        WalkerSystem.OnWalkerFinish += _ => arrived++;
        _game.Get<ITaxCollectorSystem>().OnFinishRace += _ => laps++;
        List<Tile> lifted = [];
        for (int frame = 0; frame < hours * FramesInHour; frame++)
        {
            if (frame % 300 == 0) _game.Stage.Run(() => Change(lifted));
            _game.Stage.Run(SendWalkers);
            _game.Stage.Frame(0.1f);
            Watch();
            if ((frame + 1) % FramesInHour == 0) Console.WriteLine($"hour {(frame + 1) / FramesInHour}: {arrived} walkers have arrived, {laps} laps paid out");
        }

        _game.Do(() => Roads.AddRoads(lifted));
        _game.Do(_game.Get<IKeyObjectEventRaiser>().RoadUpdated);
        _game.Wait(minutes: 15);
        int left = _stops.Sum(Waiting.GetCount);
        if (left > 0) _faults["passengers left waiting"] = left;
        int lost = WalkerSystem.ActiveWalkers.Count(walker => HasNoWay(walker.WalkerKeyObject));
        if (lost > 0) _faults["walkers left standing"] = lost;

        Console.WriteLine(_faults.Count == 0 ? "no faults" : string.Join('\n', _faults.Select(fault => $"{fault.Value} times: {fault.Key}")));
        Environment.ExitCode = _faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Makes a random change: it moves a diner or a bus stop to another tile, removes a piece of road, or lays one again.</summary>
    void Change(List<Tile> lifted)
    {
        if (_random.Next(3) == 0)
        {
            string kind = _random.Next(2) == 0 ? "diner" : "city-bus-stop";
            _game.Get<IMapObjectSystem>().Remove(_game.Buildings(kind).Random(_random));
            Tile tile;
            do tile = (_random.Next(StreetLength), FirstRow + RowsApart * _random.Next(Streets) + 1);
            while (_game.Get<ITileMap<MapObject>>().GetContent(tile, out _) || lifted.Contains(tile));
            BuildingsBenchmark.Build(_game, kind, (tile.X, tile.Y));
            _stops.AddRange([.. _game.Buildings("city-bus-stop").Select(stop => stop.MapObject!).Except(_stops)]);
            return;
        }

        if (lifted.Count > _random.Next(12))
        {
            Roads.AddRoads([lifted[0]]);
            lifted.RemoveAt(0);
        }
        else
        {
            lifted.Add(Roads.GetAllRoadsTiles().FindAll(tile => tile.X >= 0).Random(_random));
            Roads.RemoveRoad(lifted[^1]);
        }

        _game.Get<IKeyObjectEventRaiser>().RoadUpdated();
    }

    IEnumerable<KeyObject> Travellers() =>
    [
        .. Traffic.GetCars().Select(car => car.KeyObject),
        .. Traffic.GetTrains().Select(train => train.KeyObject),
        .. _game.Get<ICityBusSystem>().Vehicles.Where(bus => bus.Houses.Count > 0).Select(bus => bus.KeyObject),
        .. _game.Get<ITaxCollectorSystem>().Vehicles.Where(car => car.Houses.Count > 0).Select(car => car.KeyObject),
        .. WalkerSystem.ActiveWalkers.Select(walker => walker.WalkerKeyObject),
    ];

    void Watch()
    {
        double now = _game.Stage.Now;
        var travellers = Travellers().ToHashSet();
        foreach (var gone in _seen.Keys.Where(known => !travellers.Contains(known)).ToList()) _seen.Remove(gone);
        foreach (var traveller in travellers)
        {
            var body = traveller.MapObject!.Transform;
            var place = body.Position;
            float size = body.LocalScale.X;
            var before = _seen.GetValueOrDefault(traveller, (Place: place, Moved: now));
            _seen[traveller] = (place, place == before.Place && !HasNoWay(traveller) ? before.Moved : now);

            bool isSeen = size > 0.6f && Traffic.GetTrainIndex(traveller) < 0;
            if (!(place.Length() > 0.01f)) Note(traveller, "is at the origin or nowhere");
            if (now - before.Moved > FrozenSeconds) Note(traveller, "is frozen");
            if (isSeen && Vector3.Distance(place, before.Place) > LongestStep) Note(traveller, "jumps");
        }
    }

    /// <summary>Whether a walker stands since a piece of road is missing.</summary>
    bool HasNoWay(KeyObject traveller) => GameConst.WalkerIds.Contains(traveller.Entity.Id) && !_game.Get<ITripAnimator>().HasSequence(traveller);

    void Note(KeyObject traveller, string what)
    {
        string fault = $"{traveller.Entity} {what}";
        if (!_faults.ContainsKey(fault)) Console.WriteLine($"{_game.Stage.Now:F0} s: {fault} at {traveller.MapObject!.Transform.Position}");
        _faults[fault] = _faults.GetValueOrDefault(fault) + 1;
    }
}
