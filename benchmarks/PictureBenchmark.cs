using System.Diagnostics;
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Shows the real game in low quality at 1280 x 720, in several views. It counts frames in a second while the camera moves, while the picture
/// sharpens, and at rest. The pictures go to artifacts.
/// </summary>
static class PictureBenchmark
{
    const int Frames = 20, MostSharpeningFrames = 200, FramesUntilTraffic = 400;

    static readonly (string Name, Vector2 Pivot, float Heading, float Tilt, float Distance)[] Views =
    [
        ("town", new(-20, 20), -42, 37, 117),
        ("close", new(-16, 16), -42, 35, 40),
        ("far", new(-20, 20), -42, 37, 230),
        ("flat", new(-20, 20), -42, 25, 230),
        ("widest", new(-20, 70), 60, 25, 230),
        ("edge", new(240, 0), 120, 25, 150),
    ];

    /// <param name="chosen">
    /// the names of views; none for all. "grown" adds streets full of buildings to the city, "around" looks for the view with the most
    /// triangles.
    /// </param>
    public static void Run(string[] chosen)
    {
        var folder = Directory.CreateTempSubdirectory("ostrevia");
        Directory.CreateDirectory("artifacts");
        Models.Shades = ShadeStore.FromAssets();
        Play(folder.FullName, [.. chosen.Except(["grown"])], isGrown: chosen.Contains("grown"));
        folder.Delete(recursive: true);
    }

    static void Play(string folder, string[] chosen, bool isGrown)
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, "Benchmark", hidden: true);
        using var runner = new Runner(stage, folder, _ => { });
        using var overlay = new InterfaceOverlay(window, runner.Interface);
        window.Overlay = overlay;
        stage.Run(() => runner.Start().Forget());
        while (runner.Screen.IsShown && runner.Failure is null)
        {
            window.PlayFrame();
            if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
        }

        if (isGrown) stage.Run(() => GrownTown.Build(runner.Services));
        for (int i = 0; i < FramesUntilTraffic; i++) stage.Frame(0.1f);

        stage.Display.Quality = Quality.Low;
        stage.Display.FrameRate = 0;
        var world = runner.Services.Get<IMainScene>().World;
        var camera = world.Camera;
        var renderer = world.Renderer!;
        foreach (var view in Views.Where(view => chosen.Length == 0 || chosen.Contains(view.Name)))
        {
            camera.Pivot = new(view.Pivot.X, 0, view.Pivot.Y);
            camera.Heading = view.Heading;
            camera.Tilt = view.Tilt;
            camera.Distance = view.Distance;
            string moving = Measure(window, frame => frame < Frames, () => camera.Pivot += camera.Right * 0.1f);
            string load = LoadOf(renderer);
            window.SavePicture($"artifacts/{view.Name}-moving.png");
            string sharpening = Measure(window, frame => frame == 0 || (!renderer.IsSharp && frame < MostSharpeningFrames));
            string resting = Measure(window, frame => frame < Frames);
            window.SavePicture($"artifacts/{view.Name}.png");
            Console.WriteLine($"{view.Name,-6} moving {moving}   sharpening {sharpening}   resting {resting}");
            Console.WriteLine($"       low: {load}   high: {LoadInHighQuality(renderer, stage)}   interface: {overlay.DrawCalls} calls");
        }

        if (chosen.Contains("around")) LookAround(window, camera, renderer, stage);
    }

    /// <summary>
    /// Finds the view over town and airport that asks most of a graphics card in high quality. The camera looks as flat as it can. Pictures of
    /// all views near the limit go to artifacts.
    /// </summary>
    static void LookAround(GameWindow window, Camera camera, WorldRenderer renderer, Stage stage)
    {
        const int nearTheLimit = 350_000;
        stage.Display.Quality = Quality.High;
        var loads = new List<(long Triangles, int Calls, string Pose)>();
        camera.Tilt = 25;
        foreach (var pivot in (Vector3[])[new(-70, 0, 110), new(0, 0, 40)])
        foreach (int distance in (int[])[130, 230])
        for (int heading = 0; heading < 360; heading += 60)
        {
            camera.Pivot = pivot;
            camera.Distance = distance;
            camera.Heading = heading;
            LoadInHighQuality(renderer, stage);
            string pose = $"{pivot.X}_{pivot.Z}_{distance}_{heading}";
            loads.Add((renderer.Triangles, renderer.DrawCalls, pose));
            if (renderer.Triangles < nearTheLimit) continue;
            window.PlayFrame();
            window.SavePicture($"artifacts/around_{pose}.png");
        }

        Console.WriteLine($"most triangles: {loads.MaxBy(load => load.Triangles)}   most calls: {loads.MaxBy(load => load.Calls)}");
    }

    /// <summary>Returns what a graphics card would have to draw in high quality.</summary>
    static string LoadInHighQuality(WorldRenderer renderer, Stage stage)
    {
        var size = stage.Device.WindowSize;
        renderer.Draw(null, (int)size.X, (int)size.Y, Quality.High, 0);
        return LoadOf(renderer);
    }

    static string LoadOf(WorldRenderer renderer) => $"{renderer.Triangles} triangles, {renderer.DrawCalls} calls";

    /// <summary>
    /// Measures the frames in a second, taken from the median frame. It also measures how long all cores work on a frame: other programs on the
    /// machine change this less.
    /// </summary>
    static string Measure(GameWindow window, Func<int, bool> goesOn, Action? beforeFrame = null)
    {
        var seconds = new List<double>();
        var workBefore = Environment.CpuUsage.TotalTime;
        while (goesOn(seconds.Count))
        {
            long start = Stopwatch.GetTimestamp();
            beforeFrame?.Invoke();
            window.PlayFrame();
            seconds.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
        }

        seconds.Sort();
        double work = (Environment.CpuUsage.TotalTime - workBefore).TotalMilliseconds / seconds.Count;
        return $"{1 / seconds[seconds.Count / 2],5:F1} fps ({work,3:F0} ms of work, {seconds.Count} frames)";
    }
}
