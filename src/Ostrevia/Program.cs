using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Ostrevia.Art;
using Ostrevia.Engine;
using Ostrevia.Game;

string playerFolder = PlayerFolder.DefaultPath("Ostrevia");
if (args.Contains("--headless")) return PlayHeadless();

Models.Shades = new ShadeStore(Path.Combine(playerFolder, "shade"));
while (PlayInWindow()) Log.Info("The game starts again.");
return 0;

// True when the player wants to start again.
bool PlayInWindow()
{
    using var stage = new Stage(Environment.TickCount);
    using var window = new GameWindow(stage, "Ostrevia");
    using var runner = new Runner(stage, playerFolder, OpenPage);
    using var overlay = new InterfaceOverlay(window, runner.Interface);
    window.Overlay = overlay;
    stage.Run(() => Start().Forget());
    window.Run();
    return runner.WantsRestart;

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
