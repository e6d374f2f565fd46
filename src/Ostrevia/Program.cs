using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Ostrevia.Art;
using Ostrevia.Engine;
using Ostrevia.Game;

// --folder PATH      keeps the player's city there
// --headless         plays without a window
// --wander SECONDS   lets chance play, with --seed N; fails when an error was logged
// --picture FILE     writes what the window shows at the end
// --developer        brings keys and windows for developers
string playerFolder = Option("--folder") ?? PlayerFolder.DefaultPath("Ostrevia");
if (args.Contains("--headless")) return PlayHeadless();

Models.Shades = ShadeStore.FromAssets();
int errors = 0;
Log.Written += entry => errors += entry.Kind is LogKind.Error or LogKind.Exception or LogKind.Assert ? 1 : 0;
var wanderer = Option("--wander") is { } seconds ? new Wanderer(double.Parse(seconds), int.Parse(Option("--seed") ?? "1")) : null;
try
{
    while (PlayInWindow()) Log.Info("The game starts again.");
}
catch (NoScreenException exception)
{
    Log.Error(exception.Message);
    return 1;
}

return wanderer is null || errors == 0 ? 0 : 1;

string? Option(string name) => args.SkipWhile(arg => arg != name).Skip(1).FirstOrDefault();

// True when the player wants to start again.
bool PlayInWindow()
{
    using var stage = new Stage(Environment.TickCount);
    using var window = new GameWindow(stage, "Ostrevia");
    using var speaker = new Speaker(stage.Mixer);
    wanderer?.Play(stage, window);
    using var runner = new Runner(stage, playerFolder, wanderer is null ? OpenPage : page => Log.Info($"Nobody reads {page}"))
    {
        IsDeveloper = args.Contains("--developer"),
    };
    using var overlay = new InterfaceOverlay(window, runner.Interface);
    window.Overlay = overlay;
    stage.Run(() => Start().Forget());
    while (!stage.HasQuit && wanderer is not { IsDone: true }) window.PlayFrame();
    if (!stage.HasQuit && Option("--picture") is { } file) window.SavePicture(file);
    stage.Run(() => stage.Quit().Forget());
    window.Run();
    return runner.WantsRestart || wanderer is { IsDone: false };

    async Task Start()
    {
        if (!await runner.Start()) await runner.AskToTryAgain();
    }
}

// In real time, and with nobody to ask.
int PlayHeadless()
{
    using var stage = new Stage(Environment.TickCount);
    using var runner = new Runner(stage, playerFolder, page => Log.Info($"Nobody reads {page}"));
    using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    bool end = false;
    var time = Stopwatch.StartNew();
    var lastFrame = TimeSpan.Zero;
    stage.Run(() => Start().Forget());
    while (!stage.HasQuit)
    {
        if (end) stage.Quit().Forget();
        var now = time.Elapsed;
        stage.Frame((float)(now - lastFrame).TotalSeconds);
        lastFrame = now;
        if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
        Thread.Sleep(15);
    }

    return runner.Failure is null ? 0 : 1;

    void End(PosixSignalContext context)
    {
        context.Cancel = true;
        end = true;
    }

    async Task Start()
    {
        if (!await runner.Start()) await stage.Quit();
    }
}

static void OpenPage(string page)
{
    try
    {
        using var browser = Process.Start(new ProcessStartInfo(page) { UseShellExecute = true });
    }
    catch (Win32Exception exception)
    {
        Log.Exception(exception, "No browser");
    }
}
