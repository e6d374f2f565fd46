/*
 * Starts the game to reach its resources, decodes the entity data once, and then times how long
 * new DbSystem objects take to read the same bytes. The printed number of entities comes from the
 * running game and not from the timed objects.
 */
using System.Diagnostics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>Measures how long the game data take to load. Reading their file is not counted.</summary>
static class DatabaseBenchmark
{
    const int Times = 20;

    public static void Run()
    {
        using var game = PlayedGame.Start();
        var assets = game.Get<IResourceSystem>();
        byte[] data = CryptoSystem.Load(assets).Result.DecodeUtf8FromBase64(assets.LoadStringAsync("db_entity").Result);

        var times = new double[Times];
        for (int i = 0; i < Times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            // A new object each time, so that no round builds on the data of the one before.
            new DbSystem().ReadDb(data);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        int entities = game.Get<IDb>().GetEntities().Count();
        Console.WriteLine($"{entities} entities load in {times.Order().ElementAt(Times / 2):F0} ms    (limit 150)");
    }
}
