namespace Ostrevia.Game.Tests;

/// <summary>
/// The real game, played without a window: it starts through its whole sequence, and its player sees and taps what
/// a person would. An hour of play takes seconds.
/// </summary>
public sealed class PlayedGame : IDisposable
{
    const float FrameTime = 1 / 20f;

    /// <summary>A computer that is slower than this gets no animations.</summary>
    const float StartFrameTime = 1 / 40f;

    const float LongestStart = 600;

    readonly string _folder;
    readonly PlayedTime _time;
    readonly Runner _runner;
    bool _keepsFolder;

    PlayedGame(string folder, DateTimeOffset now)
    {
        _folder = folder;
        _time = new PlayedTime(now);
        Stage = _time.Stage = new Stage(clock: _time);
        _runner = new Runner(Stage, folder, Pages.Add);
        Hands = new Hands(Stage);
    }

    public Stage Stage { get; }

    /// <summary>The player's pointer, keys and eyes.</summary>
    public Hands Hands { get; }

    /// <summary>What the player's browser was asked to show.</summary>
    public List<string> Pages { get; } = [];

    public ServicesSystem Services => _runner.Services;

    /// <summary>A new player, past the questions of the first start, in the city.</summary>
    public static Task<PlayedGame> StartNew()
    {
        var game = new PlayedGame(Directory.CreateTempSubdirectory("ostrevia").FullName, new(2030, 1, 15, 12, 0, 0, TimeSpan.Zero));
        game.Start();
        return Task.FromResult(game);
    }

    /// <summary>Taps the button with the text of this key.</summary>
    public void Press(string key) => Hands.Tap(Text(key));

    public string Text(string key) => Services.Get<ILocalizationService>().Localize(key);

    public void Wait(float seconds = 0, float minutes = 0, float hours = 0)
    {
        for (double end = Stage.Now + seconds + 60 * (minutes + 60 * hours); Stage.Now < end;) Stage.Frame(FrameTime);
    }

    /// <summary>Minimises the window for a while.</summary>
    public void Leave(TimeSpan away)
    {
        Stage.Device.Minimised = true;
        Wait(FrameTime);
        _time.Jump += away;
        Stage.Device.Minimised = false;
        Wait(FrameTime);
    }

    /// <summary>Closes the game and starts it again later, from what it has saved.</summary>
    public PlayedGame Restart(TimeSpan away = default)
    {
        _keepsFolder = true;
        Dispose();
        var game = new PlayedGame(_folder, _time.GetUtcNow() + away);
        game.Start();
        return game;
    }

    public void Quit() => Stage.RunUntilDone(Stage.Quit);

    public void Dispose()
    {
        Quit();
        _runner.Dispose();
        Stage.Dispose();
        if (!_keepsFolder) Directory.Delete(_folder, recursive: true);
    }

    void Start()
    {
        Task<bool>? start = null;
        Stage.Run(() => start = _runner.Start());
        for (double end = Stage.Now + LongestStart; !start!.IsCompleted; Stage.Frame(StartFrameTime))
        {
            if (_runner.Screen.Notice?.Buttons[^1].Text is { } ok && Hands.Sees(ok)) Hands.Tap(ok);
            if (Stage.Now > end) throw new TimeoutException($"The game has not started. On the screen: {string.Join(" | ", Hands.Texts())}");

            // Files are read in real time, and frames without a window pass at once.
            Thread.Sleep(1);
        }

        if (_runner.Failure is { } failure) throw new InvalidOperationException("The game could not start.", failure);
    }

    /// <summary>Goes with the frames, and jumps while nobody plays.</summary>
    sealed class PlayedTime(DateTimeOffset start) : TimeProvider
    {
        public Stage? Stage { get; set; }
        public TimeSpan Jump { get; set; }

        public override DateTimeOffset GetUtcNow() => start + Jump + TimeSpan.FromSeconds(Stage?.Now ?? 0);
    }
}
