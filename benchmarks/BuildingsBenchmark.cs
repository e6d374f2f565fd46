/*
 * Times one game twice, before and after streets of buildings are put into it, and prints what
 * they add in milliseconds and bytes. Run takes the first Measure on the empty land, builds the
 * streets, starts the contracts and only then takes the second, so anything else changed between
 * the two would be counted as the cost of the buildings. Build and Measure are also the tools with
 * which other benchmarks put up buildings and time their frames.
 */
using System.Diagnostics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>Measures what 300 working buildings add to a frame of the real game, without drawing and without their walkers.</summary>
static class BuildingsBenchmark
{
    const int Streets = 15, BuildingsInStreet = 20, FirstRow = 60;

    /// <summary>The number of frames in a minute. The measured time then contains the work of each second and the autosaves, too.</summary>
    const int Frames = 3600;

    /// <summary>
    /// The list repeats over all streets. With 300 buildings it runs through 50 times, which gives
    /// 100 cottages and 50 of each other kind.
    /// </summary>
    static readonly string[] Kinds = ["little-cottage", "biogas-works", "little-cottage", "canteen-kitchen", "travel-school", "italian-restaurant"];

    public static void Run()
    {
        using var game = PlayedGame.Start(new() { Prepare = services => services.Substitute<ICitizenWalks>(new PassengerWalkerSystemDummy()) });
        game.AtLevel(10);
        var before = Measure(game);

        game.Do(() => BuildStreets(game));
        var components = game.Get<IComponentsService>();
        foreach (var factory in components.GetAllComponentsOfType<ManufacturingComponent>())
        {
            // The items come first, so that the contract finds what it requires when it starts.
            factory.RequirementItems.ForEach(item => game.Give(item.Entity, item.Count));
            game.Do(factory.StartContract);
        }

        components.GetAllComponentsOfType<PassengerConversionComponent>().ForEach(school => game.Do(school.StartContract));
        int contracts = game.Get<IContractService>().GetAllActiveContracts().Count();
        var after = Measure(game);

        Console.WriteLine($"{Streets * BuildingsInStreet} buildings, {contracts} of them with a running contract");
        Console.WriteLine($"added to a frame {after.Milliseconds - before.Milliseconds,8:F3} ms    (limit 0.3; whole frame {after.Milliseconds:F3} ms)");
        Console.WriteLine($"added allocation {after.Bytes - before.Bytes,8} bytes (in the median frame; limit 0)");
    }

    static void BuildStreets(PlayedGame game)
    {
        for (int street = 0; street < Streets; street++)
        {
            // Roads lie three rows apart, at 60, 63 and so on up to 102, which leaves two rows for
            // the buildings of each street.
            int row = FirstRow + 3 * street;
            game.Get<IRoadsService>().AddRoads(Enumerable.Range(0, 2 * BuildingsInStreet).Select(x => new Tile(x, row)));
            // The index goes on from street to street. Street 1 starts with 20 % 6 = 2, so
            // neighbouring streets don't repeat the same order.
            for (int i = 0; i < BuildingsInStreet; i++) Build(game, Kinds[(street * BuildingsInStreet + i) % Kinds.Length], (2 * i, row + 1));
        }
    }

    public static void Build(PlayedGame game, Thing kind, (int X, int Y) tile) => Build(game.Services, kind, tile);

    /// <summary>Puts up a finished building as if it came from a save. That works even on land that the player does not own.</summary>
    public static void Build(ServicesSystem services, Thing kind, (int X, int Y) tile)
    {
        var data = new BuildingData { EntityID = kind.Id, Tile = tile, DispatchType = DispatchType.City, PlaceAsTile = true };
        // A building that is silently left out would make the result look better, so a taken tile
        // ends the benchmark.
        if (!services.Get<ITerritoryCreatorSystem>().TryLoadMapObject(data, out var mapObject)) throw new InvalidOperationException($"{tile} is taken.");
        services.Get<IMapObjectDispatcher>().DispatchDefaultMapObjectCreated(kind.Id, mapObject, DispatchType.City);
        services.Get<IViewManager>().UpdateView(mapObject.KeyObject!, data.GetPrefabName());
    }

    public static (double Milliseconds, long Bytes) Measure(PlayedGame game)
    {
        // Lets the game go on for a while, so that the aftermath of building or starting stays out
        // of the measurement.
        game.Wait(20);
        long[] allocated = new long[Frames];
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Frames; i++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            game.Stage.Frame(1 / 60f);
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - bytes;
        }

        // The time is a mean, so that rare expensive frames count. The allocation is a median, so
        // that they don't: a nonzero value means that at least half of the frames allocate.
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, allocated.Order().ElementAt(Frames / 2));
    }
}
