using System.Diagnostics;
using Raylib_cs;

namespace Ostrevia.Benchmarks;

/// <summary>
/// A steady frame of a late city with its interface. Prints what the graphics card cannot help with: our own time,
/// draw calls, memory taken, and what a frame costs beside a bare loop that draws the same meshes.
/// </summary>
static class FrameBenchmark
{
    const int WarmUp = 60, Frames = 120;
    const float Second = 1 / 60f;

    public static void Run()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, "Benchmark");
        var city = new BusyCity(stage);
        using var overlay = new InterfaceOverlay(window, city.Interface);
        using var painter = new PainterDevice();
        window.Overlay = overlay;
        stage.Display.FrameRate = 0;
        Console.WriteLine($"{city.Buildings} buildings of {city.Kinds} kinds, {city.Roads} road tiles, {city.Trees} trees");

        for (int i = 0; i < WarmUp; i++) window.PlayFrame();
        Directory.CreateDirectory("artifacts");
        window.SavePicture("artifacts/benchmark.png");
        var renderer = city.World.Renderer!;
        var size = stage.Device.WindowSize;
        DrawEverything();
        int drawCalls = renderer.DrawCalls;
        long triangles = renderer.Triangles;

        // By turns, because others may use this machine, too.
        var whole = new Clock();
        var own = new Clock();
        var bare = new Clock();
        for (int i = 0; i < Frames; i++)
        {
            whole.Time(() =>
            {
                stage.Frame(Second);
                DrawEverything();
            });
            own.Time(() =>
            {
                stage.Frame(Second);
                city.World.Scene!.Settle();
                renderer.Collect(renderer.View, Quality.High, Layer.All);
                painter.Painter.Begin(size, stage.Device.PixelsPerPoint);
                city.Interface.Draw(painter.Painter);
            });
            bare.Time(() =>
            {
                Raylib.BeginDrawing();
                renderer.DrawCollected(null, (int)size.X, (int)size.Y, Quality.High, Layer.All);
                Raylib.EndDrawing();
            });
        }

        Console.WriteLine($"own work          {own.Middle,8:F2} ms    (limit 4)");
        Console.WriteLine($"draw calls        {drawCalls + painter.Painter.Quads.BatchCount,8}       (limit 150)");
        Console.WriteLine($"allocated a frame {whole.Allocated,8} bytes (limit 0)");
        Console.WriteLine(
            $"frame / bare loop {whole.Middle / bare.Middle,8:F2}       (limit 1.2; {whole.Middle:F1} ms / {bare.Middle:F1} ms, {triangles} triangles)");

        // As a graphics card is asked to, also where there is none.
        void DrawEverything()
        {
            Raylib.BeginDrawing();
            renderer.Draw(null, (int)size.X, (int)size.Y, Quality.High, 0);
            overlay.Draw((int)size.X, (int)size.Y);
            Raylib.EndDrawing();
        }
    }

    sealed class Clock
    {
        readonly List<double> _times = new(Frames);
        readonly List<long> _allocated = new(Frames);

        /// <summary>Milliseconds of the middle one of all frames.</summary>
        public double Middle => _times.Order().ElementAt(Frames / 2);

        /// <summary>Bytes of the same.</summary>
        public long Allocated => _allocated.Order().ElementAt(Frames / 2);

        public void Time(Action frame)
        {
            long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
            frame();
            _allocated.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
            _times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
