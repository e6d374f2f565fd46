namespace Ostrevia.SaveStress;

/// <summary>The whole game, started in a folder as the program starts it. A game that asks for a restart is started again.</summary>
public sealed class StartedGame : IDisposable
{
    /// <summary>The wall clock at a start that does not name another time.</summary>
    public static readonly DateTimeOffset Noon = new(2030, 1, 15, 12, 0, 0, TimeSpan.Zero);

    const float FrameTime = 0.1f;
    const int MostStarts = 6;
    static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(2);

    StartedGame(string folder, DateTimeOffset now)
    {
        var clock = new FrameClock(now);
        Stage = clock.Stage = new Stage(clock: clock);
        Stage.Display.IsWatched = false;
        Runner = new Runner(Stage, folder, _ => { });
    }

    public Stage Stage { get; }
    public Runner Runner { get; }

    /// <summary>Starts the game, and returns when it is in the city or its start has failed for good.</summary>
    /// <param name="folder">the player's folder</param>
    /// <param name="prepare">called at each start, before the services load</param>
    /// <param name="answer">presses a button of each question; without it, the last button is pressed</param>
    /// <param name="now">the wall clock</param>
    public static StartedGame In(
        string folder, Action<ServicesSystem>? prepare = null, Func<Notice, NoticeButton>? answer = null, DateTimeOffset? now = null)
    {
        for (int i = 0; i < MostStarts; i++)
        {
            var game = new StartedGame(folder, now ?? Noon);
            game.Start(prepare, answer ?? (notice => notice.Buttons[^1]));
            if (!game.Runner.WantsRestart) return game;
            game.Dispose();
        }

        throw new InvalidOperationException("The game starts again without end.");
    }

    /// <summary>Whether the text of this key is on the screen after a moment.</summary>
    public bool Says(string key)
    {
        for (int i = 0; i < 10; i++) Stage.Frame(FrameTime);
        return new Hands(Stage).Sees(Text(key));
    }

    public string Text(string key) => Runner.Services.Get<ILocalizationService>().Localize(key);

    public void Dispose()
    {
        Stage.RunUntilDone(Stage.Quit, atMostSeconds: 0, frame: 0);
        Runner.Dispose();
        Stage.Dispose();
    }

    void Start(Action<ServicesSystem>? prepare, Func<Notice, NoticeButton> answer)
    {
        long begin = TimeProvider.System.GetTimestamp();
        Task<bool>? start = null;
        Stage.Run(() => start = Runner.Start());
        while (!start!.IsCompleted)
        {
            if (TimeProvider.System.GetElapsedTime(begin) > LongestStart) throw new TimeoutException("The start hangs.");
            if (Runner.Screen.Notice is { } notice) Runner.Screen.Press(answer(notice));
            if (Runner.Services.Has<IServiceContainer<IShouldInitializeOnGameLoad>>())
            {
                prepare?.Invoke(Runner.Services);
                prepare = null;
            }

            // Until the services have loaded, the start waits for other threads only. So a slow disk does not make the player's time longer.
            Stage.Frame(Runner.Services.Get<IMainScene>().World.IsCovered ? 0 : FrameTime);
            Thread.Sleep(1);
        }
    }

    sealed class FrameClock(DateTimeOffset start) : TimeProvider
    {
        public Stage? Stage { get; set; }

        public override DateTimeOffset GetUtcNow() => start.AddSeconds(Stage?.Now ?? 0);
    }
}
