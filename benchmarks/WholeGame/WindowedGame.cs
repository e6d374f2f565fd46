using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Plays the real game in its window at 1280 x 720, started in the same way as by the program. The game's clock goes on with each frame.
/// </summary>
sealed class WindowedGame : IDisposable
{
    public const int FramesInSecond = 60;

    const int Width = 1280, Height = 720;

    readonly Speaker _speaker;
    readonly Runner _runner;
    readonly Vector3 _airport;

    public WindowedGame(string folder, DateTimeOffset now)
    {
        Models.Shades = ShadeStore.FromAssets();
        var clock = new FrameClock(now);
        Stage = new Stage(clock: clock);

        // The clock goes on by the real time of each frame. The stage's own time leaves out a part of each long frame, but a clock must not.
        Stage.Input.Add(_ => clock.Passed += TimeSpan.FromSeconds(Stage.RealFrameSeconds));
        Window = new GameWindow(Stage, "Benchmark");
        Window.Resize(Width, Height);
        _speaker = new Speaker(Stage.Mixer);
        _runner = new Runner(Stage, folder, _ => { }) { HasTutorials = false };
        Window.Overlay = Overlay = new InterfaceOverlay(Window, _runner.Interface);
        Start();
        _airport = Get<IMapObjectSystem>().Buildings.First(building => building.Entity.HasTag(GameConst.AIRCRAFT_PARKING_TAG_ID)).MapObject!.Transform.Position;
    }

    public Stage Stage { get; }
    public GameWindow Window { get; }
    public InterfaceOverlay Overlay { get; }
    public ServicesSystem Services => _runner.Services;
    public World City => Get<World>();

    public T Get<T>() where T : class => Services.Get<T>();

    /// <summary>
    /// Closes the windows that opened at the start, and waits until there is traffic. From then on nothing pops up by itself.
    /// </summary>
    public void Settle()
    {
        Get<IOfferPopupWindowLockerContainer>().Add(new NoPopups());
        for (int second = 0; second < 30; second++)
        {
            Stage.Run(Get<IWindowQueueController>().CloseTopWindow);
            Work(seconds: 1);
        }

        Window.Show();
    }

    /// <summary>Waits until other threads have made the models that the game will need soon.</summary>
    public static void WaitForOtherThreads()
    {
        for (var work = TimeSpan.MaxValue; work.TotalMilliseconds > 10;)
        {
            var before = Environment.CpuUsage.TotalTime;
            Thread.Sleep(200);
            work = Environment.CpuUsage.TotalTime - before;
        }
    }

    /// <summary>
    /// Plays a frame without drawing it. This is all the work with which a graphics card cannot help: the rules, the layout, finding what is
    /// seen in high quality, and painting new pictures of the interface.
    /// </summary>
    public void Work()
    {
        Stage.Frame(1f / FramesInSecond);
        foreach (var world in Stage.Worlds)
        {
            world.Scene?.Settle();
            if (world is { IsCovered: false, Renderer: { } renderer }) renderer.Collect(renderer.View, Quality.High, Layer.All);
        }

        Overlay.Collect(Stage.Device.WindowSize, mayPutOff: true);
    }

    public void Work(int seconds)
    {
        for (int i = 0; i < seconds * FramesInSecond; i++) Work();
    }

    /// <summary>
    /// Moves the camera on its round over town and airport. On each round the camera turns once, and zooms all the way out and in twice.
    /// </summary>
    /// <param name="share">how much of the round is done, from 0 to 1</param>
    public void Tour(double share)
    {
        const float nearest = 40, furthest = 230;
        var town = new Vector3(City.Land.Centre.X, 0, City.Land.Centre.Y);
        var camera = City.Camera;
        camera.Pivot = Vector3.Lerp(town, _airport, Swing(1));
        camera.Distance = float.Lerp(nearest, furthest, Swing(2));
        camera.Heading = -42 + 360 * (float)share;

        float Swing(int times) => (1 - MathF.Cos(times * MathF.Tau * (float)share)) / 2;
    }

    public void Dispose()
    {
        Stage.Quit().Forget();
        Window.Run();
        Overlay.Dispose();
        _runner.Dispose();
        _speaker.Dispose();
        Window.Dispose();
        Stage.Dispose();
    }

    /// <summary>Starts the game, and waits until the loading screen has gone.</summary>
    void Start()
    {
        Stage.Run(() => _runner.Start().Forget());
        while (_runner.Screen.IsShown)
        {
            Window.PlayFrame();
            if (_runner.Failure is { } failure) throw new InvalidOperationException("The game could not start.", failure);
            if (_runner.Screen.Notice is { } notice) _runner.Screen.Press(notice.Buttons[^1]);
        }
    }

    sealed class FrameClock(DateTimeOffset start) : TimeProvider
    {
        public TimeSpan Passed { get; set; }

        public override DateTimeOffset GetUtcNow() => start + Passed;
    }

    sealed class NoPopups : IOfferPopupWindowLocker
    {
        public bool CanShowWindow() => false;
    }
}
