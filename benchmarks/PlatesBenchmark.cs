using System.Numerics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Measures what 100 plates with running timers add to a frame of the real game under a moving camera: culling, placing and sorting.
/// </summary>
static class PlatesBenchmark
{
    const int Side = 10, FirstRow = 60;

    /// <summary>A building that takes one tile. Its construction takes longer than the benchmark.</summary>
    const string Kind = "clock-tower";

    public static void Run()
    {
        using var game = PlayedGame.Start();
        game.Do(() => BuildSites(game));
        var sites = game.Buildings(Kind);
        var middle = sites.Aggregate(Vector3.Zero, (sum, site) => sum + site.MapObject!.GetVisualCenter()) / sites.Count;
        var camera = game.Get<ICameraSystem>().Camera;
        game.Stage.Moving.Add(_ =>
        {
            camera.Distance = 200;
            camera.Heading += 0.2f;
            camera.Pivot = middle + camera.Right * 10;
        });

        var with = BuildingsBenchmark.Measure(game);
        var shields = game.Get<IShieldManager>();
        int seen = sites.SelectMany(shields.GetShield).Count(game.Hands.Sees);
        game.Do(() => sites.ForEach(shields.RemoveShield));
        var without = BuildingsBenchmark.Measure(game);

        Console.WriteLine($"{seen} plates on the screen");
        Console.WriteLine($"added to a frame {with.Milliseconds - without.Milliseconds,8:F3} ms    (limit 0.5; whole frame {with.Milliseconds:F3} ms)");
        Console.WriteLine($"added allocation {with.Bytes - without.Bytes,8} bytes (in the median frame; limit 0)");
    }

    static void BuildSites(PlayedGame game)
    {
        for (int i = 0; i < Side * Side; i++) BuildingsBenchmark.Build(game, Kind, (i % Side, FirstRow + i / Side));
        foreach (var building in game.Buildings(Kind)) game.Component<ConstructionComponent>(building).StartContract();
    }
}
