using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Plays the traffic of many cities for a while each. The benchmark fails when a vehicle stands behind others for long, or drives through
/// another.
/// </summary>
sealed class CityTrafficBenchmark(PlayedGame game, Random random)
{
    const int RandomCities = 18, LongestStand = 10, FramesInMinute = 600, LookEvery = 5, PassengersAtStop = 10;

    /// <param name="cities">
    /// folders of cities that were played, and seeds of random towns; without any, the <see cref="KeptCity"/> and all random towns are played
    /// </param>
    public static void Run(int minutes, string[] cities)
    {
        Log.PrintsInfo = false;
        if (cities.Length == 0) cities = [KeptCity.Folder, .. Enumerable.Range(1, RandomCities).Select(seed => seed.ToString())];
        bool isFine = true;
        foreach (string city in cities) isFine &= int.TryParse(city, out int seed) ? PlayRandom(seed, minutes) : PlayFolder(city, minutes);
        Environment.ExitCode = isFine ? 0 : 1;
    }

    static bool PlayFolder(string folder, int minutes)
    {
        using var game = PlayedGame.Start(new() { City = folder, Now = folder == KeptCity.Folder ? KeptCity.Now : TimeProvider.System.GetUtcNow() });
        return new CityTrafficBenchmark(game, new(1)).Play(Path.GetFileName(folder), minutes);
    }

    static bool PlayRandom(int seed, int minutes)
    {
        using var game = PlayedGame.Start().AtLevel(12);
        var city = new CityTrafficBenchmark(game, new(seed));
        game.Do(city.Build);
        foreach (string station in (string[])["bus-station", "tax-office"])
        {
            var building = game.Building(station);
            for (int level = 0; level < seed % 4; level++) building = game.Upgrade(building);
        }

        return city.Play($"random {seed}", minutes);
    }

    /// <summary>
    /// Builds streets of random lengths off the main road, with everything that sends out vehicles. Some of the streets are joined, and some
    /// run side by side.
    /// </summary>
    void Build()
    {
        var roads = game.Get<IRoadsService>();
        int rows = random.Next(2, 9), length = random.Next(6, 30);
        List<int> streets = [30];
        for (int i = 1; i < rows; i++) streets.Add(streets[^1] + random.Next(1, 6));
        foreach (int row in streets) roads.AddRoads(Enumerable.Range(0, random.Next(length / 2, length)).Select(x => new Tile(x, row)));
        for (int i = 0; i < rows; i++)
        {
            int x = random.Next(length / 2), from = random.Next(streets.Count), to = random.Next(from, streets.Count);
            roads.AddRoads(Enumerable.Range(streets[from], streets[to] - streets[from] + 1).Select(y => new Tile(x, y)));
        }

        string[] kinds = ["diner", "diner", "little-cottage", "little-cottage", "little-cottage", "city-bus-stop", "italian-restaurant"];
        foreach (int row in streets)
            for (int x = 0; x < length; x += 3)
            {
                var kind = game.Entity(kinds[random.Next(kinds.Length)]);
                var size = kind.Get<Building>()!;
                if (Covered((x, row + 1), size).All(IsFree)) BuildingsBenchmark.Build(game, kind, (x, row + 1));
            }

        game.Get<IKeyObjectEventRaiser>().RoadUpdated();

        bool IsFree(Tile tile) => !roads.HasRoadTile(tile) && !game.Get<ITileMap<MapObject>>().GetContent(tile, out _);
    }

    static IEnumerable<Tile> Covered(Tile corner, Building size) =>
        from x in Enumerable.Range(0, size.Width) from y in Enumerable.Range(0, size.Length) select corner + new Tile(x, y);

    /// <summary>Sends passengers, so that buses have to wait at their stops, and other vehicles have to wait behind the buses.</summary>
    void SendPassengers()
    {
        var waiting = game.Get<IPassagerWalkerContainer>();
        foreach (var stop in game.Buildings("city-bus-stop")) waiting.Add(stop.MapObject!, PassengersAtStop, PassengerType.Common);
    }

    bool Play(string name, int minutes)
    {
        game.CloseWindows();
        var traffic = game.Get<ICityTrafficSystem>();
        game.Do(() => traffic.Load());
        traffic.Activate();
        var watch = new TrafficWatch(game);
        int laps = 0;
        game.Get<ITaxCollectorSystem>().OnFinishRace += _ => laps++;
        for (int frame = 0; frame < minutes * FramesInMinute; frame++)
        {
            if (frame % FramesInMinute == 0) game.Do(SendPassengers);
            game.Stage.Frame(0.1f);
            watch.Look();
            if (frame % LookEvery == 0) watch.LookForOverlaps();
        }

        string overlaps = string.Concat(watch.Overlaps.Select(pair => $"\n    {pair.Key} {pair.Value}"));
        var (seconds, where) = watch.LongestStand;
        string inAll = $"{watch.LongestStandInAll:F1} s with the time in which others loaded";
        Console.WriteLine($"{name}: stood {seconds:F1} s ({where}), {inAll}, {laps} laps paid out{overlaps}");
        return seconds <= LongestStand && watch.Overlaps.Count == 0;
    }
}
