namespace Ostrevia.SaveStress;

/// <summary>The whole game, started in a folder as the program does it: again, as long as a start asks for that.</summary>
public sealed class StartedGame : IDisposable
{
    /// <summary>The wall clock at every start.</summary>
    public static readonly DateTimeOffset Noon = new(2030, 1, 15, 12, 0, 0, TimeSpan.Zero);

    const float FrameTime = 0.1f;
    const int MostStarts = 6;
    static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(2);

    StartedGame(string folder)
    {
        var clock = new FrameClock();
        Stage = clock.Stage = new Stage(clock: clock);
        Stage.Display.IsWatched = false;
        Runner = new Runner(Stage, folder, _ => { });
    }

    public Stage Stage { get; }
    public Runner Runner { get; }

    /// <summary>Ends in the city, or with a start that has failed for good.</summary>
    /// <param name="folder">the player's folder</param>
    /// <param name="prepare">called at each start, before the services load</param>
    public static StartedGame In(string folder, Action<ServicesSystem>? prepare = null)
    {
        for (int i = 0; i < MostStarts; i++)
        {
            var game = new StartedGame(folder);
            game.Start(prepare);
            if (!game.Runner.WantsRestart) return game;
            game.Dispose();
        }

        throw new InvalidOperationException("The game starts again without end.");
    }

    /// <summary>Whether the text of this key is on the screen after a moment.</summary>
    public bool Says(string key)
    {
        for (int i = 0; i < 10; i++) Stage.Frame(FrameTime);
        return new Hands(Stage).Sees(Runner.Services.Get<ILocalizationService>().Localize(key));
    }

    public void Dispose()
    {
        Stage.RunUntilDone(Stage.Quit, atMostSeconds: 0, frame: 0);
        Runner.Dispose();
        Stage.Dispose();
    }

    void Start(Action<ServicesSystem>? prepare)
    {
        long begin = TimeProvider.System.GetTimestamp();
        Task<bool>? start = null;
        Stage.Run(() => start = Runner.Start());
        while (!start!.IsCompleted)
        {
            if (TimeProvider.System.GetElapsedTime(begin) > LongestStart) throw new TimeoutException("The start hangs.");
            if (Runner.Screen.Notice is { } notice) Runner.Screen.Press(notice.Buttons[^1]);
            if (Runner.Services.Has<IServiceContainer<IShouldInitializeOnGameLoad>>())
            {
                prepare?.Invoke(Runner.Services);
                prepare = null;
            }

            Stage.Frame(FrameTime);
            Thread.Sleep(1);
        }
    }

    sealed class FrameClock : TimeProvider
    {
        public Stage? Stage { get; set; }

        public override DateTimeOffset GetUtcNow() => Noon.AddSeconds(Stage?.Now ?? 0);
    }
}
