/*
 * Opens a second connection to the X server beside the game's window and uses it to hold back and
 * release a faked click. The constructor skips the test where there is no X11, and Dispose closes
 * the connection before the stage.
 */
using System.Runtime.InteropServices;

namespace Ostrevia.Engine.Tests;

/// <summary>Does to a real window what a window manager does on a desktop with X11.</summary>
[Collection("window")]
public sealed partial class WindowManagerTests : IDisposable
{
    readonly Stage _stage = new();
    /// <summary>
    /// The connection to the X server, zero as long as none is open.
    /// </summary>
    readonly nint _screen;

    public WindowManagerTests()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")), "There is no X11.");
        _screen = XOpenDisplay(null);
    }

    public void Dispose()
    {
        if (_screen != 0) _ = XCloseDisplay(_screen);
        _stage.Dispose();
    }

    [Fact]
    public void AShortClickThatIsHeldBackUntilTheWindowIsActiveIsOneClick()
    {
        int clicks = 0;
        _stage.Root.Add(new RootCanvas()).Add(new Button { Size = new(1000), Action = () => clicks++ });
        using var window = new GameWindow(_stage, "Test", 640, 360);
        Play();

        const int anyButton = 0, anyModifier = 1 << 15, buttonPress = 1 << 2, holdBack = 0, letThrough = 1, replay = 2;
        nint root = XDefaultRootWindow(_screen);
        // Grabs every button on the root window. With the pointer held back, a press freezes all
        // further pointer events until XAllowEvents is called, so the game sees nothing of the
        // click yet.
        _ = XGrabButton(_screen, anyButton, anyModifier, root, 0, buttonPress, holdBack, letThrough, 0, 0);
        // Screen -1 means the one the pointer is on. The place has to lie on the window, where the
        // large button fills the middle.
        _ = XTestFakeMotionEvent(_screen, -1, 960, 540, 0);
        _ = XTestFakeButtonEvent(_screen, 1, 1, 0);
        _ = XTestFakeButtonEvent(_screen, 1, 0, 0);
        // Waits until the server has handled all requests, so that the frames that follow meet the
        // finished state.
        _ = XSync(_screen, 0);
        Play();
        // Replay hands the frozen press on as if there had been no grab, and the release follows
        // at once. Both can thus reach the window within one frame and must still make one click.
        _ = XAllowEvents(_screen, replay, 0);
        _ = XSync(_screen, 0);
        Play();

        Assert.Equal(1, clicks);

        void Play()
        {
            for (int i = 0; i < 10; i++) window.PlayFrame();
        }
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    /// <summary>
    /// Windows, cursors and times are as wide as a pointer in Xlib on Linux, hence nint, while
    /// masks and modes are plain 32-bit numbers.
    /// </summary>
    [LibraryImport("libX11.so.6")]
    private static partial int XGrabButton(
        nint display, uint button, uint modifiers, nint window, int ownerEvents, uint events, int pointerMode, int keyboardMode, nint confineTo, nint cursor);

    [LibraryImport("libX11.so.6")]
    private static partial int XAllowEvents(nint display, int mode, nint time);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int isDown, nuint delay);
}
