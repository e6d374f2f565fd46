using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrevia.Engine;

public sealed class NoScreenException() : Exception("No window could be opened. The game needs a screen and OpenGL 3.3.");

/// <summary>Plays a stage in a window of the desktop: in real time, with the player's mouse and keys.</summary>
public sealed class GameWindow : IDisposable
{
    static readonly TimeSpan RestingFrame = TimeSpan.FromSeconds(0.25);

    static readonly Key[] Keys = Enum.GetValues<Key>();

    readonly Stage _stage;
    readonly List<PosixSignalRegistration> _signals = [];
    readonly Stopwatch _time = Stopwatch.StartNew();
    readonly X11Presses? _presses;
    double _lastFrame;
    int _frameRate;
    bool _fullScreen;
    volatile bool _endAsked;

    /// <param name="hidden">for pictures that nobody watches being made</param>
    public unsafe GameWindow(Stage stage, string title, int width = 1280, int height = 720, bool hidden = false)
    {
        if (OperatingSystem.IsLinux() && !HasScreen()) throw new NoScreenException();
        if (!HasGraphicsCard) KeepDrawingMemory();

        _stage = stage;
        Raylib.SetTraceLogCallback(&PassOn);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

        // Without AlwaysRunWindow no frame would follow the minimising, and the game could neither save nor fall silent.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;
        if (hidden) flags |= ConfigFlags.HiddenWindow;
        if (HasGraphicsCard) flags |= ConfigFlags.Msaa4xHint;
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new NoScreenException();

        _presses = X11Presses.Listen();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        if (!hidden) FitToScreen(width, height);
        Shaders = new WorldShaders();
        _stage.Clipboard = new WindowClipboard();
        _stage.Display.HasGraphicsCard = HasGraphicsCard;
        foreach (var signal in new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP })
            _signals.Add(PosixSignalRegistration.Create(signal, End));
        ReadDevice();

        void End(PosixSignalContext context)
        {
            context.Cancel = true;
            _endAsked = true;
        }
    }

    /// <summary>A small window would be lost on a large screen.</summary>
    static void FitToScreen(int width, int height)
    {
        const float share = 0.8f;
        int screen = Raylib.GetCurrentMonitor(), screenWidth = Raylib.GetMonitorWidth(screen), screenHeight = Raylib.GetMonitorHeight(screen);
        float larger = MathF.Min(share * screenWidth / width, share * screenHeight / height);
        if (larger <= 1) return;
        (width, height) = ((int)(width * larger), (int)(height * larger));
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((screenWidth - width) / 2, (screenHeight - height) / 2);
    }

    /// <summary>
    /// Without a screen the window library would end the whole program. The connection stays open: a screen that
    /// loses its only guest may start anew just then.
    /// </summary>
    static bool HasScreen() => XOpenDisplay(0) != 0;

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    /// <summary>
    /// Without a graphics card each draw call borrows memory. The system would take it back at once and clear it for the next one,
    /// which costs a tenth of the frames.
    /// </summary>
    static void KeepDrawingMemory()
    {
        const int trimFrom = -1, mapFrom = -3;
        SetAllocation(mapFrom, 32 << 20);
        SetAllocation(trimFrom, 128 << 20);
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocation(int setting, int bytes);

    // Where the processor has to draw, smooth edges would cost more than all the rest.
    internal static bool HasGraphicsCard { get; } = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidia0");

    /// <summary>Draws over the world: the interface.</summary>
    public IOverlay? Overlay { get; set; }

    internal WorldShaders Shaders { get; }

    /// <summary>Plays frames until the game has quit.</summary>
    public void Run()
    {
        while (!_stage.HasQuit) PlayFrame();
    }

    /// <summary>Plays one frame of the length that the last one took, and shows it.</summary>
    public void PlayFrame()
    {
        if (_endAsked) _stage.Quit();
        else if (Raylib.WindowShouldClose()) _stage.AskToQuit();
        ReadDevice();

        double now = _time.Elapsed.TotalSeconds;
        _stage.Frame((float)(now - _lastFrame));
        _lastFrame = now;

        if (_stage.Device.Minimised) Rest();
        else Show();
    }

    /// <summary>Takes the place of drawing while the window is minimised.</summary>
    internal void Rest()
    {
        // The window library's own wait keeps a processor busy for a part of the time.
        Thread.Sleep(RestingFrame);
        Raylib.PollInputEvents();
    }

    internal void Show()
    {
        FollowDisplay(_stage.Display);
        Raylib.BeginDrawing();
        Draw(mayPutOff: true);
        Raylib.EndDrawing();
    }

    public void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    /// <summary>Writes what the window shows to a PNG file.</summary>
    public void SavePicture(string file)
    {
        Raylib.BeginDrawing();
        Draw(mayPutOff: false);
        var picture = Raylib.LoadImageFromScreen();
        Raylib.EndDrawing();
        if (!Raylib.ExportImage(picture, file)) Log.Error($"The picture {file} could not be written.");
        Raylib.UnloadImage(picture);
    }

    public void Dispose()
    {
        foreach (var signal in _signals) signal.Dispose();
        _presses?.Dispose();
        Raylib.CloseWindow();
    }

    void Draw(bool mayPutOff)
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        Raylib.ClearBackground(Color.Black);
        foreach (var world in _stage.Worlds) world.Draw(Shaders, width, height);
        Overlay?.Draw(width, height, mayPutOff);
    }

    void FollowDisplay(Display display)
    {
        if (_frameRate != display.FrameRate) Raylib.SetTargetFPS(_frameRate = display.FrameRate);
        if (_stage.Device.Pressed.Contains(Key.F11)) display.FullScreen = !display.FullScreen;
        if (display.FullScreen != _fullScreen) Raylib.ToggleBorderlessWindowed();
        _fullScreen = display.FullScreen;
    }

    void ReadDevice()
    {
        var device = _stage.Device;
        var size = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        device.Minimised = Raylib.IsWindowMinimized();
        if (!device.Minimised && size is { X: > 0, Y: > 0 }) device.WindowSize = size;
        device.Focused = Raylib.IsWindowFocused();

        // The system may count the pointer in larger steps than pixels.
        var pixelsPerStep = size / Vector2.Max(Vector2.One, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));
        device.Pointer = Raylib.GetMousePosition() * pixelsPerStep;
        device.Wheel = Raylib.GetMouseWheelMoveV().Y;
        device.Buttons = Held(MouseButton.Left, PointerButtons.Left)
            | Held(MouseButton.Right, PointerButtons.Right)
            | Held(MouseButton.Middle, PointerButtons.Middle);
        _presses?.Queue.PlayNext(device, pixelsPerStep);

        // The queue also holds the keys that were let go again since the last frame.
        device.Pressed.Clear();
        device.Repeated.Clear();
        for (int key = Raylib.GetKeyPressed(); key > 0; key = Raylib.GetKeyPressed()) device.Pressed.Add((Key)key);
        foreach (var key in Keys)
        {
            var code = (KeyboardKey)key;
            if (Raylib.IsKeyPressedRepeat(code)) device.Repeated.Add(key);
            if (Raylib.IsKeyDown(code)) device.Held.Add(key);
            else device.Held.Remove(key);
        }

        device.Typed = "";
        for (int character = Raylib.GetCharPressed(); character > 0; character = Raylib.GetCharPressed())
            device.Typed += char.ConvertFromUtf32(character);

        static PointerButtons Held(MouseButton button, PointerButtons held) => Raylib.IsMouseButtonDown(button) ? held : PointerButtons.None;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void PassOn(int level, sbyte* text, sbyte* values)
    {
        string message = "Window: " + Logging.GetLogMessage((nint)text, (nint)values);
        if (level >= (int)TraceLogLevel.Error) Log.Error(message);
        else Log.Warning(message);
    }
}
