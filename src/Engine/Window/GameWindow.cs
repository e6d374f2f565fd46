using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Plays a stage in a window of the desktop: in real time, with the player's mouse and keys.</summary>
public sealed class GameWindow : IDisposable
{
    static readonly TimeSpan RestingFrame = TimeSpan.FromSeconds(0.25);

    readonly Stage _stage;
    readonly DesktopWindow _window;
    readonly WindowDesktop _desktop;
    readonly InputQueue _input = new();
    readonly FramePace _pace = new();
    readonly DrawingMemory? _memory;
    readonly List<PosixSignalRegistration> _signals = [];
    readonly Stopwatch _time = Stopwatch.StartNew();
    double _lastFrame;
    volatile bool _endAsked;

    /// <param name="hidden">whether the window stays invisible, because it only serves to make pictures</param>
    /// <exception cref="NoScreenException">there is no screen, or it cannot show the game</exception>
    public GameWindow(Stage stage, string title, int width = 1280, int height = 720, bool hidden = false)
    {
        _stage = stage;
        _window = new(title, width, height, hidden);
        if (!_window.Card.IsReal && OperatingSystem.IsLinux()) _memory = new();
        Shaders = new WorldShaders(_window.Card);
        _stage.Clipboard = new WindowClipboard();
        _stage.Desktop = _desktop = new(_window, stage);
        _stage.Display.HasGraphicsCard = _window.Card.IsReal;
        _stage.Display.GraphicsCard = _window.Card.Name;
        foreach (var signal in new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP })
            _signals.Add(PosixSignalRegistration.Create(signal, End));
        ReadDevice();

        void End(PosixSignalContext context)
        {
            context.Cancel = true;
            _endAsked = true;
        }
    }

    /// <summary>Draws the interface over the world.</summary>
    public IOverlay? Overlay { get; set; }

    internal WorldShaders Shaders { get; }

    /// <summary>Plays frames until the game has quit.</summary>
    public void Run()
    {
        while (!_stage.HasQuit) PlayFrame();
    }

    /// <summary>
    /// Plays the time that has passed since the last frame, and shows the result. Nothing is drawn while the window is minimised.
    /// </summary>
    public void PlayFrame()
    {
        ReadDevice();
        if (_endAsked) _stage.Quit();
        else if (_window.IsLeft) _stage.AskToQuit();

        double now = _time.Elapsed.TotalSeconds;
        _stage.Frame((float)(now - _lastFrame));
        _lastFrame = now;

        if (_stage.Worlds.TrueForAll(world => world.HasRestedForLong)) _memory?.GiveBack(now);
        if (_stage.Device.Minimised) Rest();
        else Show();
    }

    /// <summary>Waits instead of drawing while the window is minimised.</summary>
    internal void Rest()
    {
        _stage.Display.IsWithSystem = true;
        DesktopWindow.Rest(RestingFrame);
        _stage.Display.IsWithSystem = false;
    }

    internal void Show()
    {
        FollowDisplay(_stage.Display);
        Draw(mayPutOff: true);
        _pace.Wait(_window.Show(_stage.Display.FrameRate));
    }

    public void Resize(int width, int height) => _window.Resize(width, height);

    internal void SetIcon(SKBitmap picture) => _window.SetIcon(picture.GetPixels(), picture.Width);

    /// <summary>Writes what the window shows to a PNG file.</summary>
    public unsafe void SavePicture(string file)
    {
        var (width, height) = Draw(mayPutOff: false);
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
            _window.Card.ReadPixels(0, height - 1 - y, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetAddress(0, y));
        _window.Show(frameRate: 0);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.Span);
    }

    public void Dispose()
    {
        foreach (var signal in _signals) signal.Dispose();
        _desktop.Dispose();
        _window.Dispose();
    }

    /// <returns>the size of the picture in pixels</returns>
    (int Width, int Height) Draw(bool mayPutOff)
    {
        var (width, height) = _window.Size;
        _window.Card.DrawInto(0, width, height);
        _window.Card.ClearColor(0, 0, 0, 1);
        _window.Card.Clear();
        foreach (var world in _stage.Worlds) world.Draw(Shaders, width, height);
        Shaders.EndFrame();
        Overlay?.Draw(width, height, mayPutOff);
        return (width, height);
    }

    void FollowDisplay(Display display)
    {
        if (_stage.Device.Pressed.Contains(Key.F11)) _window.ToggleFullScreen();
        _window.TypeAt(display.Caret is { } caret ? _stage.Device.PixelsOf(caret) : null);
    }

    void ReadDevice()
    {
        var device = _stage.Device;
        _stage.Display.IsWithSystem = true;
        _window.Read(_input);
        _stage.Display.IsWithSystem = false;
        _input.PlayNext(device);
        device.Focused = _window.IsFocused;
        device.Minimised = _window.IsMinimised;
        if (!device.Minimised && _window.Size is { Width: > 0, Height: > 0 } size) device.WindowSize = new(size.Width, size.Height);
    }
}
