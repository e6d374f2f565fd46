using System.Diagnostics;

namespace Ostrevia.Benchmarks;

/// <summary>Measures one city for <see cref="GameBenchmark"/>, in a process that does nothing else.</summary>
sealed class Measuring(WindowedGame game, WorkClock clock)
{
    public const string Command = "measure";

    const int FramesInSecond = WindowedGame.FramesInSecond, FramesInMinute = 60 * FramesInSecond;
    const double Megabyte = 1 << 20;

    /// <summary>Opens windows in the same way as the buttons of the main screen.</summary>
    static readonly Action<IMessageService>[] Openers =
    [
        Sending(new OpenShopWindowMessage()),
        Sending(new OpenWarehouseWindowMessage(WarehousePageType.None)),
        Sending(new OpenFlightWindowMessage()),
        Sending(new OpenSelectFlightWindowMessage()),
        Sending(new OpenTruckContractWindowMessage()),
        Sending(new QuestsWindowMessage()),
        Sending(new CollectionsWindowMessage()),
        Sending(new ProfileWindowMessage()),
        Sending(new OpenBankWindowMessage()),
        Sending(new ChestHudWindowMessage()),
        Sending(new OpenBattlePassWindowMessage(GameConst.FLIGHTS_BATTLE_PASS)),
        Sending(new RatingsWindowMessage()),
        Sending(new OpenFriendWindowMessage()),
        Sending(new OpenMailWindowMessage()),
        Sending(new OpenSettingsWindowMessage()),
    ];

    public static void Run(string folder, DateTimeOffset now, string[] words)
    {
        Log.PrintsInfo = false;
        using var game = new WindowedGame(folder, now);
        var started = DateTime.Now - Process.GetCurrentProcess().StartTime;
        var clock = new WorkClock(words.Contains(WorkClock.Busy));
        if (words.Contains(Figure.Start.Word))
            Tell(Figure.Start, started.TotalSeconds, $"{Environment.CpuUsage.TotalTime.TotalSeconds:F1} s of all processors");

        game.Settle();
        var measuring = new Measuring(game, clock);
        if (words.Contains(Figure.FirstOpening.Word)) measuring.OpenWindows();
        if (words.Contains(Figure.MeanWork.Word)) measuring.MoveCamera();
        if (words.Contains(Figure.Allocated.Word)) measuring.PlaySteadyMinute();
        if (words.Contains(Figure.Autosave.Word)) measuring.Autosave();
        if (words.Contains(Figure.DrawCalls.Word)) measuring.CountLoad();
        if (words.Contains(Figure.FrameRate.Word)) measuring.CountFrames();
        if (words.Contains(Figure.Minimised.Word)) measuring.Minimise();
        if (words.Contains(Figure.Resident.Word)) measuring.PlayTenMinutes();
    }

    static Action<IMessageService> Sending<T>(T message) => messages => messages.SendMessage(message);

    static void Tell(Figure figure, double value, string remark = "") => Console.WriteLine(new Reading(figure, value, remark).Line);

    void OpenWindows()
    {
        foreach (var figure in (Figure[])[Figure.FirstOpening, Figure.NextOpening])
        {
            var slowest = Openers.Select(Open).OrderDescending().Take(4).ToList();
            Tell(figure, slowest[0].Milliseconds, string.Join(", ", slowest.Select(opening => $"{opening.Window} {opening.Milliseconds:F0}")));
        }
    }

    /// <summary>
    /// Opens a window and measures the longest frame of its first half second. The time of the click counts towards the first frame.
    /// </summary>
    (double Milliseconds, string? Window) Open(Action<IMessageService> opener)
    {
        double longest = clock.Time(() => game.Stage.Run(() => opener(game.Get<IMessageService>()))) + clock.Time(game.Work);
        for (int i = 1; i < FramesInSecond / 2; i++)
        {
            // Other threads make models meanwhile. They get as much time as in a real frame.
            Thread.Sleep(1000 / FramesInSecond);
            longest = Math.Max(longest, clock.Time(game.Work));
        }

        var queue = game.Get<IWindowQueueController>();
        string? window = queue.TopWindow?.GetView()?.GetType().Name;
        game.Stage.Run(queue.CloseTopWindow);
        game.Work(seconds: 1);
        return (longest, window);
    }

    /// <summary>
    /// Moves the camera on two rounds, which take a minute each, and measures the second one. The autosaves of that minute are included.
    /// </summary>
    void MoveCamera()
    {
        double[] times = new double[FramesInMinute];
        for (int i = 0; i < 2 * FramesInMinute; i++)
        {
            game.Tour((double)i / FramesInMinute);
            times[i % FramesInMinute] = clock.Time(game.Work);
        }

        Array.Sort(times);
        Tell(Figure.MeanWork, times.Average());
        Tell(Figure.MostWork, times[FramesInMinute * 99 / 100], $"the longest {times[^1]:F1} ms");
    }

    /// <summary>
    /// Measures the memory that all threads take while the player watches the town for a minute with six autosaves. One frame in each second is
    /// also drawn.
    /// </summary>
    void PlaySteadyMinute()
    {
        game.Tour(0.15);

        // Three minutes pass first, so that the models of all cars and walkers are made before the measurement.
        game.Work(seconds: 180);
        game.Window.Show();
        WindowedGame.WaitForOtherThreads();

        long before = GC.GetTotalAllocatedBytes(precise: true);
        int collections = GC.CollectionCount(GC.MaxGeneration), takingFrames = 0;
        for (int i = 0; i < FramesInMinute; i++)
        {
            long ofThread = GC.GetAllocatedBytesForCurrentThread();
            game.Work();
            if (i % FramesInSecond == 0) game.Window.Show();
            if (GC.GetAllocatedBytesForCurrentThread() > ofThread) takingFrames++;
        }

        Tell(Figure.Allocated, (GC.GetTotalAllocatedBytes(precise: true) - before) / Megabyte, $"in {takingFrames} of {FramesInMinute} frames");
        Tell(Figure.FullCollections, GC.CollectionCount(GC.MaxGeneration) - collections);
    }

    /// <summary>Measures an autosave after a change in every part of the profile.</summary>
    void Autosave()
    {
        double[] times = new double[10];
        for (int i = 0; i < times.Length; i++)
        {
            foreach (var container in game.Get<IProfileService>().GetProfile().GetContainers()) container.SetDirty();
            times[i] = clock.Time(() => game.Stage.Run(game.Get<IGameLogic>().SaveGame));
            game.Work(seconds: 1);
            game.Window.Show();
        }

        Tell(Figure.Autosave, times.Average(), $"the longest of {times.Length}: {times.Max():F1} ms");
    }

    /// <summary>
    /// Finds the most draw calls and triangles on the camera's round, in high quality. The draw calls of the interface are included, but
    /// drawing the light maps is not.
    /// </summary>
    void CountLoad()
    {
        const int views = 24;
        var renderer = game.City.Renderer!;
        int calls = 0;
        long triangles = 0;
        for (int i = 0; i < views; i++)
        {
            game.Tour((double)i / views);
            game.Work();

            // The counts do not depend on the size of the picture.
            renderer.Draw(null, 16, 9, Quality.High, 0);
            calls = Math.Max(calls, renderer.DrawCalls + game.Overlay.DrawCalls);
            triangles = Math.Max(triangles, renderer.Triangles);
        }

        Tell(Figure.DrawCalls, calls);
        Tell(Figure.Triangles, triangles);
    }

    void CountFrames()
    {
        const int frames = 240;
        game.Stage.Display.Quality = Quality.Low;
        game.Tour(0);
        game.Window.PlayFrame();

        var workBefore = Environment.CpuUsage.TotalTime;
        var time = Stopwatch.StartNew();
        for (int i = 0; i < frames; i++)
        {
            game.Tour((double)i / frames);
            game.Window.PlayFrame();
        }

        double work = (Environment.CpuUsage.TotalTime - workBefore).TotalMilliseconds / frames;
        Tell(Figure.FrameRate, frames / time.Elapsed.TotalSeconds, $"{work:F0} ms of all processors for each");
    }

    /// <summary>Measures a minimised game. A virtual screen cannot minimise a window, so only the game is told that it is minimised.</summary>
    void Minimise()
    {
        game.Stage.Device.Minimised = true;
        Rest(seconds: 2);
        WindowedGame.WaitForOtherThreads();
        var before = Environment.CpuUsage.TotalTime;
        var time = Rest(seconds: 5);
        Tell(Figure.Minimised, 100 * ((Environment.CpuUsage.TotalTime - before) / time), "of one processor");

        TimeSpan Rest(int seconds)
        {
            var time = Stopwatch.StartNew();
            while (time.Elapsed.TotalSeconds < seconds)
            {
                game.Stage.Frame(1f / FramesInSecond);
                game.Window.Rest();
            }

            return time.Elapsed;
        }
    }

    /// <summary>
    /// Plays for ten minutes of real time, counted from the start of the game. In each half minute the camera moves, then rests, and then a
    /// window is open.
    /// </summary>
    void PlayTenMinutes()
    {
        const int turns = 20;
        var process = Process.GetCurrentProcess();
        for (int turn = 0; turn < turns; turn++)
        {
            PlayUntil(second: 10, () => game.Tour((turn + Second() / 10) / 5));
            PlayUntil(second: 25);
            game.Stage.Run(() => Openers[turn % Openers.Length](game.Get<IMessageService>()));
            PlayUntil(second: 30);
            game.Stage.Run(game.Get<IWindowQueueController>().CloseTopWindow);

            double Second() => (DateTime.Now - process.StartTime).TotalSeconds - 30 * turn;

            void PlayUntil(int second, Action? beforeFrame = null)
            {
                while (Second() < second)
                {
                    beforeFrame?.Invoke();
                    game.Window.PlayFrame();
                }
            }
        }

        Tell(Figure.Resident, Environment.WorkingSet / Megabyte, $"{GC.GetGCMemoryInfo().TotalCommittedBytes / Megabyte:F0} MB of it hold objects");
    }
}
