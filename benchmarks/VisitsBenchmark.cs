using System.Diagnostics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>Finds out whether many visits in a row, through all seven cities, leave anything behind in memory.</summary>
static class VisitsBenchmark
{
    static readonly int[] Hosts = [1, 2001, 2008, 2006, 2009, 2014, 2017];

    public static void Run(int visits, string? city)
    {
        using var game = PlayedGame.Start(new() { Scenery = true, City = city });
        game.CloseWindows();

        // The first round makes every model once. Models stay in memory, so the count begins after it.
        foreach (int host in Hosts) game.Visit(host);
        game.GoHome();
        Report(game, "before");

        var watch = Stopwatch.StartNew();
        for (int i = 0; i < visits; i++)
        {
            game.Visit(Hosts[i % Hosts.Length]);
            game.GoHome();
        }

        Console.WriteLine($"{visits} visits, {watch.ElapsedMilliseconds / visits} ms for each");
        Report(game, "after");
    }

    static void Report(PlayedGame game, string when)
    {
        game.Wait(20);
        var frame = BuildingsBenchmark.Measure(game);
        List<Node> nodes = [];
        game.Stage.Root.FindAll(nodes);
        Console.WriteLine($"{when,-6} {GC.GetTotalMemory(forceFullCollection: true) / 1e6,7:F1} MB {nodes.Count,7} nodes {frame.Milliseconds,7:F3} ms a frame");
    }
}
