/*
 * Compares two runs of BuildingsBenchmark.Measure in the kept city, both in build mode with a
 * house tapped. The house stands still in the first and hangs on a pressed pointer in the second,
 * so the difference is the cost of carrying.
 */
using System.Numerics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>Measures how much longer a frame takes while the player carries a building around, in a city of a high level.</summary>
static class EditorBenchmark
{
    public static void Run()
    {
        using var game = PlayedGame.Start(KeptCity.Setup);
        game.CloseWindows();
        game.Press("btn_build");
        var house = game.Get<IMapObjectSystem>().Buildings.First(building => building.Entity.HasTag(GameConst.RESIDENTIAL_TAG_ID)).MapObject!;
        game.LookAt(house.GetVisualCenter());
        game.Hands.Tap(house.Transform);
        game.Wait(1);
        var still = BuildingsBenchmark.Measure(game);

        game.LookAt(house.GetVisualCenter());
        var device = game.Stage.Device;
        var middle = game.Hands.FreePointOf(house.Transform) ?? throw new InvalidOperationException("The building is hidden.");
        game.Hands.MoveTo(middle);
        // Pressed only once the pointer is on the house, and held through the whole second
        // measurement.
        device.Buttons = PointerButtons.Left;
        var (from, grasped) = (house.Transform.Position, device.Pointer);
        // Two sines of different periods lead the pointer over changing tiles, up to 250 away from
        // the grasped point in each direction.
        game.Stage.Input.Add(_ =>
            device.Pointer = grasped + 250 * new Vector2(MathF.Sin(game.Stage.FrameNumber / 50f), MathF.Sin(game.Stage.FrameNumber / 70f)));
        var carried = BuildingsBenchmark.Measure(game);

        // Without this check a failed grasp would pass as a very cheap drag.
        if (house.Transform.Position == from) throw new InvalidOperationException("The building was not carried.");
        Console.WriteLine($"added to a frame {carried.Milliseconds - still.Milliseconds,8:F3} ms    (limit 0.5; whole frame {carried.Milliseconds:F3} ms)");
    }
}
