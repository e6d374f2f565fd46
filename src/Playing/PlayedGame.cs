using Ostrevia.LocalServer;

namespace Ostrevia.Playing;

/// <summary>
/// The real game, played without a window. It goes through all steps of its start, and its player sees and taps what a person would.
/// <see cref="Dispose"/> fails when the game has logged an unexpected error. This file starts and ends the game, saves it, and lets its time
/// pass.
/// </summary>
public sealed partial class PlayedGame : IDisposable
{
    const float FrameTime = 1 / 20f;

    /// <summary>The length of a frame beside other threads, in seconds.</summary>
    const float ShortFrameTime = 1 / 40f;

    /// <summary>The length of a frame in long waits, in seconds. Fewer frames play the same time faster.</summary>
    const float LongFrameTime = 0.1f;

    const float LongWait = 30;
    const float LongestStart = 600;
    const int FramesOfQuickStart = 250;
    const float AutosaveSeconds = 11;

    readonly string _folder = Directory.CreateTempSubdirectory("ostrevia").FullName;
    readonly PlayedTime _time;
    readonly Runner _runner;
    GameSetup _setup;
    bool _hasEnded;

    PlayedGame(GameSetup setup)
    {
        _setup = setup;
        _time = new PlayedTime(setup.Now);
        Stage = new Stage(setup.Seed, _time);
        Stage.Display.IsWatched = setup.Scenery;
        Stage.Desktop = new PlayedDesktop(this);
        _time.Stage = Stage;
        Log = new GameLog(Stage);
        _runner = new Runner(Stage, _folder, Pages.Add)
        {
            IsDeveloper = setup.IsDeveloper,
            HasTutorials = setup.Tutorials,
            FirstId = new(setup.Seed, 1, 1, new byte[8]),
            AddSystems = setup.AddSystems,
        };
        Hands = new Hands(Stage);
        if (setup.City is not null) CopyFiles(setup.City, _folder);
        else if (setup.Language is not null) File.WriteAllText(Path.Combine(_folder, "settings.json"), $$"""{ "locale": "{{setup.Language.Name}}" }""");
        Services.Substitute<IOfflineEarnings>(new EarningsOnRequest(this));
        Services.Substitute(new Calendar(CalendarSlots()));
        setup.Prepare?.Invoke(Services);
    }

    public Stage Stage { get; }

    /// <summary>The player's pointer and keys, and what he sees on the screen.</summary>
    public Hands Hands { get; }

    public GameLog Log { get; }

    /// <summary>The pages that the player's browser was asked to show.</summary>
    public List<string> Pages { get; } = [];

    /// <summary>The texts of the notes that the player's desktop shows.</summary>
    public List<string> Notes { get; } = [];

    /// <summary>The time of the game's clock.</summary>
    public DateTimeOffset Now => Stage.Clock.GetUtcNow();

    public ServicesSystem Services => _runner.Services;

    /// <summary>
    /// Starts a game, and plays until the player is in his city. Each question of the start is answered with its last button.
    /// </summary>
    public static PlayedGame Start(GameSetup? setup = null)
    {
        var game = new PlayedGame(setup ?? new());
        game.RunStart();
        return game;
    }

    /// <summary>
    /// Says that the game must log an error that contains this text, before or after this call. Any other error still fails the game.
    /// </summary>
    public void ExpectError(string text) => Log.ExpectError(text);

    /// <summary>Plays frames until this time has passed. <see cref="Skip"/> is faster where only the clock matters.</summary>
    public void Wait(float seconds = 0, float minutes = 0, float hours = 0)
    {
        double end = Stage.Now + seconds + 60 * (minutes + 60 * hours);
        float frame = _setup.HasLongFrames || end - Stage.Now > LongWait ? LongFrameTime : FrameTime;
        while (Stage.Now < end) PlayFrame(frame);
    }

    /// <summary>
    /// Plays until the screen has come to rest. First a second passes, in which the rules of the game react to what has happened. Then frames
    /// go on until no view moves. Views that move for ever, such as a light that pulses, do not count.
    /// </summary>
    public void Settle()
    {
        Wait(Moment);
        WaitUntil(() => !Stage.Tweens.AreMovingViews, atMostSeconds: 30);
    }

    /// <summary>Plays frames until a condition holds, and fails when that takes too long.</summary>
    public void WaitUntil(Func<bool> isSo, float atMostSeconds = 600)
    {
        for (double end = Stage.Now + atMostSeconds; !isSo(); PlayFrame(FrameTime))
            if (Stage.Now > end) throw new TimeoutException($"Not so after {atMostSeconds} seconds. On the screen: {string.Join(" | ", Hands.Texts())}");
    }

    /// <summary>
    /// Puts the computer's clock forward and plays two seconds. Timers end, but vehicles hardly move. If a minute or more is skipped, the game
    /// treats it as a pause, as if the computer had slept.
    /// </summary>
    public void Skip(float seconds = 0, float minutes = 0, float hours = 0)
    {
        _time.Jump += TimeSpan.FromSeconds(seconds + 60.0 * (minutes + 60 * hours));
        Wait(2);
    }

    /// <summary>Switches on <see cref="GameSetup.EarnsWhileAway"/>, also for the starts that follow.</summary>
    public void EarnWhileAway() => _setup = _setup with { EarnsWhileAway = true };

    /// <summary>Minimises the window for a while.</summary>
    public void Leave(TimeSpan away)
    {
        Stage.Device.Minimised = true;
        Wait(FrameTime);
        _time.Jump += away;
        Stage.Device.Minimised = false;
        Wait(FrameTime);
    }

    /// <summary>
    /// Waits until everything is saved. Afterwards no storage is dirty, so the next change is saved only if it marks its storage itself.
    /// </summary>
    public void WaitForAutosave()
    {
        Wait(AutosaveSeconds);
        FinishSaving();
    }

    /// <summary>Waits for the save that is being written. Writing takes real time, but frames alone take almost none.</summary>
    public void FinishSaving() => Finish(Get<ISaveService>().Saving);

    /// <summary>
    /// Closes the game, which saves everything, and starts it again later. <see cref="RestartAfterCrash"/> starts it again without this last
    /// save.
    /// </summary>
    public PlayedGame Restart(TimeSpan away = default)
    {
        Quit();
        _runner.Dispose();
        return StartSuccessor(away);
    }

    /// <summary>Waits for the next autosave, and starts the game again from it. Changes that were never marked dirty are lost.</summary>
    public PlayedGame RestartAfterCrash(TimeSpan away = default)
    {
        WaitForAutosave();
        return RestartAfterPowerCut(away);
    }

    /// <summary>
    /// Starts the game again from its last save, without waiting for an autosave. Whatever has happened since that save is lost.
    /// </summary>
    public PlayedGame RestartAfterPowerCut(TimeSpan away = default)
    {
        // A save that has already begun is finished first, and so is its upload.
        FinishSaving();
        _runner.Dispose();
        return StartSuccessor(away);
    }

    /// <summary>
    /// Saves the city into a folder. The game with a window can start from this folder, and so can a played game: see
    /// <see cref="GameSetup.City"/>.
    /// </summary>
    public void SaveAs(string folder)
    {
        Do(Get<IGameLogic>().SaveGame);
        var saves = Get<ISaveService>();
        Stage.RunUntilDone(saves.Save);

        // The game may begin another save by itself while frames pass. A file cannot be copied while it is being replaced, so the copy has to
        // wait.
        while (!saves.Saving.IsCompleted) Finish(saves.Saving);
        Get<PlayerFolder>().FinishWriting();
        CopyFiles(_folder, folder);
    }

    public void Quit() => Finish(Stage.Quit());

    public void Dispose()
    {
        if (_hasEnded) return;
        Quit();
        _runner.Dispose();
        End();
    }

    /// <summary>Copies a player's folder.</summary>
    public static void CopyFiles(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from).Where(file => Path.GetExtension(file) != ".lock"))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
        foreach (string folder in Directory.GetDirectories(from)) CopyFiles(folder, Path.Combine(to, Path.GetFileName(folder)));
    }

    void RunStart()
    {
        Task<bool>? start = null;
        Do(() => start = _runner.Start());
        for (double end = Stage.Now + LongestStart; !start!.IsCompleted; PlayBesideThreads(AreServicesLoading() ? 0 : ShortFrameTime))
        {
            if (_runner.Screen.Notice?.Buttons[^1].Text is { } ok && Hands.Sees(ok)) Hands.Tap(ok);
            if (Stage.Now > end) throw new TimeoutException($"The game has not started. On the screen: {string.Join(" | ", Hands.Texts())}");
        }

        if (_runner.Failure is { } failure) throw new InvalidOperationException("The game could not start.", failure);
        if (!_setup.ShowsTapsOfFriends) Do(Get<IGuestClicksSystem>().Deactivate);
    }

    /// <summary>
    /// Whether the start waits for its services to load. They need no time of the game, but models from other threads. Frames without length
    /// keep a busy computer from making the start longer.
    /// </summary>
    bool AreServicesLoading() => Services.Has<ILoadingQueue>() && Get<IMainScene>().World.IsCovered;

    /// <summary>Plays frames until work on other threads is done.</summary>
    void Finish(Task task)
    {
        for (double end = Stage.Now + LongestStart; !task.IsCompleted; PlayBesideThreads())
            if (Stage.Now > end) throw new TimeoutException("The game's work does not end.");
        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Waits until all files are written, and then plays a frame. Writing takes real time, but frames without a window take almost none.
    /// Without the wait, timeouts would come too early.
    /// </summary>
    void PlayFrame(float seconds)
    {
        if (Services.Has<PlayerFolder>()) Get<PlayerFolder>().FinishWriting();
        if (Services.Has<ProfileService>()) Get<ProfileService>().FinishWriting();
        Stage.Frame(seconds);
    }

    /// <summary>Plays a frame, and leaves other threads time for their work, such as a model or a save.</summary>
    void PlayBesideThreads(float seconds = ShortFrameTime)
    {
        // The first frames of a start mostly wait for the loading screen and not for other threads. So this thread sleeps only in a few of
        // them.
        if (Stage.FrameNumber > FramesOfQuickStart || Stage.FrameNumber % 8 == 0) Thread.Sleep(1);
        PlayFrame(seconds);
    }

    PlayedGame StartSuccessor(TimeSpan away)
    {
        var successor = new PlayedGame(_setup with { Now = _time.GetUtcNow() + away, City = _folder });
        End();
        successor.RunStart();
        return successor;
    }

    void End()
    {
        _hasEnded = true;
        Stage.Dispose();
        Log.Dispose();
        Directory.Delete(_folder, recursive: true);
        Log.Check();
    }

    /// <summary>The computer's clock as a played game sees it. It runs with the frames, and jumps when time is skipped.</summary>
    sealed class PlayedTime(DateTimeOffset start) : TimeProvider
    {
        public TimeSpan Jump { get; set; }
        public Stage? Stage { get; set; }

        public override DateTimeOffset GetUtcNow() => start + Jump + TimeSpan.FromSeconds(Stage?.Now ?? 0);
    }

    sealed class PlayedDesktop(PlayedGame game) : IDesktop
    {
        public void Minimise() => game.Stage.Device.Minimised = true;
        public void Notify(int kind, string title, string text, Picture? picture) => game.Notes.Add(text);
        public void WithdrawNotes() => game.Notes.Clear();
    }

    sealed class EarningsOnRequest(PlayedGame game) : IOfflineEarnings
    {
        public OfflineOffer Calculate(OfflinePeriod period)
        {
            var offer = game.Services.New<OfflineEarnings>().Calculate(period);
            return game._setup.EarnsWhileAway ? offer : offer with { Items = [] };
        }
    }
}
