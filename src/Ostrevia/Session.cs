using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Win32;
using Ostrevia.Art;
using Ostrevia.Engine;
using Ostrevia.Game;

/// <summary>
/// One run of the program: it starts the game, with or without a window, and starts it again whenever the game asks for that.
/// </summary>
sealed class Session : IDisposable
{
    static readonly TimeSpan LongestFrameOfStart = TimeSpan.FromMinutes(1);
    static readonly TimeSpan LongestEndWithDesktop = TimeSpan.FromSeconds(20);

    /// <summary>The signals that end the game: the system shuts down, the player presses Ctrl+C, or closes the terminal.</summary>
    static readonly PosixSignal[] EndingSignals = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];

    readonly Options _options;
    readonly Wanderer? _wanderer;
    readonly DirectoryInfo? _temporaryFolder;
    readonly PosixSignalRegistration[] _signals;
    readonly ManualResetEventSlim _over = new();
    Watchdog? _watchdog;
    volatile bool _endAsked;
    volatile bool _errorWasLogged;
    bool _hasFailed;

    public Session(Options options)
    {
        _options = options;
        if (options.WanderSeconds is { } seconds) _wanderer = new Wanderer(seconds, options.Seed);
        if (_wanderer is not null && options.Folder is null) _temporaryFolder = Directory.CreateTempSubdirectory("ostrevia");
        _signals = [.. EndingSignals.Select(signal => PosixSignalRegistration.Create(signal, End))];
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded += (_, _) => EndWithDesktop();
        Log.PrintsInfo = options.IsDeveloper || options.IsHeadless;
        Log.Written += entry =>
        {
            if (entry.Kind is LogKind.Error or LogKind.Exception or LogKind.Assert) _errorWasLogged = true;
        };
    }

    string Folder => _options.Folder ?? _temporaryFolder?.FullName ?? PlayerFolder.DefaultPath("Ostrevia");

    bool IsOver => _endAsked || _wanderer is { IsDone: true };

    /// <returns>the exit code of the program</returns>
    public int Play()
    {
        try
        {
            while (_options.IsHeadless ? PlayHeadless() : PlayInWindow()) Log.Info("The game starts again.");
        }
        catch (NoScreenException exception)
        {
            Log.Error(exception.Message);

            // On Windows and macOS a game is rarely started from a terminal, so the error is shown in a window.
            if (!OperatingSystem.IsLinux()) MessageBox.Show("Ostrevia", exception.Message);
            return 1;
        }

        if (_wanderer is { HasReachedCity: false }) Log.Error("The game did not reach the city.");
        return _hasFailed || (_wanderer is not null && _errorWasLogged) ? 1 : 0;
    }

    public void Dispose()
    {
        foreach (var signal in _signals) signal.Dispose();
        _temporaryFolder?.Delete(recursive: true);
        _over.Set();
    }

    /// <returns>whether the game is to start again</returns>
    bool PlayInWindow()
    {
        Models.Shades ??= ShadeStore.FromAssets();
        using var stage = CreateStage();
        using var window = new GameWindow(stage, "Ostrevia");
        WindowIcon.Show(window, Assets.Picture("thing_aircraft"));
        using var speaker = new Speaker(stage.Mixer);
        _wanderer?.Play(stage, window.Resize);
        using var runner = CreateRunner(stage);
        using var overlay = new InterfaceOverlay(window, runner.Interface);
        window.Overlay = overlay;
        LostScreen.Prepare(() =>
        {
            stage.Run(() => stage.Quit().Forget());
            runner.Dispose();
        });
        Start(stage, runner, runner.AskToTryAgain);
        while (!stage.HasQuit && !IsOver) window.PlayFrame();
        if (!stage.HasQuit && _options.Picture is { } file) window.SavePicture(file);
        stage.Run(() => stage.Quit().Forget());
        window.Run();
        return Finish(runner);
    }

    /// <summary>
    /// Plays in real time without a window. Nobody can answer questions there, so the last button of each question is pressed.
    /// </summary>
    /// <returns>whether the game is to start again</returns>
    bool PlayHeadless()
    {
        using var stage = CreateStage();
        _wanderer?.Play(stage, (width, height) => stage.Device.WindowSize = new(width, height));
        using var runner = CreateRunner(stage);
        var time = Stopwatch.StartNew();
        var lastFrame = TimeSpan.Zero;
        Start(stage, runner, stage.Quit);
        while (!stage.HasQuit)
        {
            if (IsOver) stage.Run(() => stage.Quit().Forget());
            var now = time.Elapsed;
            stage.Frame((float)(now - lastFrame).TotalSeconds);
            lastFrame = now;
            if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
            Thread.Sleep(15);
        }

        return Finish(runner);
    }

    static Stage CreateStage() => new(Environment.TickCount) { Language = SystemLanguage.Code };

    Runner CreateRunner(Stage stage) => new(stage, Folder, OpenPage) { IsDeveloper = _options.IsDeveloper, HasTutorials = _wanderer is null };

    void Start(Stage stage, Runner runner, Func<Task> afterFailure)
    {
        stage.Run(() => Run().Forget());

        async Task Run()
        {
            if (await StartWatched(stage, runner)) _wanderer?.ReachCity();
            else await afterFailure();
        }
    }

    async Task<bool> StartWatched(Stage stage, Runner runner)
    {
        _watchdog = new Watchdog(stage, LongestFrameOfStart, () => LeaveHangingStart(runner));
        using (_watchdog) return await runner.Start();
    }

    /// <summary>
    /// Ends this process, because its main thread hangs in the start and nothing else can stop this thread. If the game had already opened a
    /// save, the save may be the cause. A new process then starts the game, and tries an older copy or asks the player. Without a window nobody
    /// could answer, and the game might start for ever.
    /// </summary>
    void LeaveHangingStart(Runner runner)
    {
        if (Debugger.IsAttached) return;
        Console.Error.WriteLine("The start hangs.");
        if (runner.Abandon() && !_endAsked && !_options.IsHeadless && _wanderer is null && Environment.ProcessPath is { } program)
        {
            // The first word of the command line names the assembly. Only the shared host "dotnet" needs this word.
            var words = Environment.GetCommandLineArgs().Skip(Path.GetFileNameWithoutExtension(program) == "dotnet" ? 0 : 1);
            Process.Start(program, words).Dispose();
        }

        Environment.Exit(1);
    }

    /// <returns>whether the game is to start again, because it has asked for that, or because a wanderer has left it by chance</returns>
    bool Finish(Runner runner)
    {
        _watchdog?.Dispose();
        _hasFailed = runner.Failure is not null || runner.IsUnsaved;
        return !IsOver && (runner.WantsRestart || (_wanderer is not null && !_hasFailed));
    }

    void End(PosixSignalContext context)
    {
        context.Cancel = true;
        _endAsked = true;
    }

    /// <summary>
    /// Ends the game because the player logs off or shuts the computer down. Windows sends no signal then. It stops the program as soon as this
    /// method returns, so the method waits until the city is saved. It does not wait for ever: no frame can begin while the window's menu is open,
    /// and the computer must still shut down.
    /// </summary>
    void EndWithDesktop()
    {
        _endAsked = true;
        _over.Wait(LongestEndWithDesktop);
    }

    void OpenPage(string page)
    {
        if (_options.IsHeadless || _wanderer is not null)
        {
            Log.Info($"Nobody reads {page}");
            return;
        }

        try
        {
            using var browser = Process.Start(new ProcessStartInfo(page) { UseShellExecute = true });
        }
        catch (Win32Exception exception)
        {
            Log.Warning($"No browser: {exception.Message}");
        }
    }
}
