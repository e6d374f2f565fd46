using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// Finds the clicks that begin and end between two frames, and all but the last notch of a wheel: touchpads and tools
/// are quick, and frames may be slow. The window library only knows what is so when it looks. Here the X server tells
/// of every press, and what the library has missed is played in the next frames.
/// </summary>
sealed unsafe partial class MissedPresses : IDisposable
{
    const int PressEvent = 15, AllPointers = 1, AnyExtension = 35;

    // The server's buttons. The notches of a wheel are two of them.
    const int Left = 1, WheelUp = 4, WheelDown = 5;

    readonly nint _screen;
    readonly int[] _missed = new int[WheelDown + 1];
    bool _wasHeld;

    public MissedPresses()
    {
        int major = 2, minor = 2;
        if (!OperatingSystem.IsLinux() || (_screen = XOpenDisplay(0)) == 0 || XIQueryVersion(_screen, &major, &minor) != 0) return;
        int events = 1 << PressEvent;
        var mask = new EventMask { Device = AllPointers, Length = sizeof(int), Events = &events };
        XISelectEvents(_screen, XDefaultRootWindow(_screen), &mask, 1);
        XFlush(_screen);
    }

    /// <summary>To be called just before the library looks, which can still see what is counted here, or has missed it.</summary>
    public void Count()
    {
        while (_screen != 0 && XPending(_screen) > 0)
        {
            Event happened;
            XNextEvent(_screen, &happened);
            if (happened.Type != AnyExtension || XGetEventData(_screen, &happened) == 0) continue;
            if (happened.Data->Button < _missed.Length) _missed[happened.Data->Button]++;
            XFreeEventData(_screen, &happened);
        }
    }

    /// <summary>Adds to what the library says what it has missed.</summary>
    /// <param name="pressed">it has noticed that the left button went down</param>
    /// <param name="isHere">the pointer is on the window, so that all this was meant for it</param>
    public void AddTo(DeviceInput device, bool pressed, bool isHere)
    {
        if (!isHere) Array.Clear(_missed);
        if (pressed) _missed[Left]--;
        bool held = (device.Buttons & PointerButtons.Left) != 0;
        if (!held && !_wasHeld && _missed[Left] > 0)
        {
            _missed[Left]--;
            held = true;
            device.Buttons |= PointerButtons.Left;
        }

        _wasHeld = held;
        device.Wheel = AllNotches(WheelUp, MathF.Max(0, device.Wheel)) - AllNotches(WheelDown, MathF.Max(0, -device.Wheel));
    }

    float AllNotches(int button, float seen)
    {
        _missed[button] -= (int)MathF.Ceiling(seen);
        if (_missed[button] <= 0) return seen;
        seen += _missed[button];
        _missed[button] = 0;
        return seen;
    }

    public void Dispose()
    {
        if (_screen != 0) XCloseDisplay(_screen);
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(48)] public RawPress* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawPress
    {
        [FieldOffset(56)] public int Button;
    }

    struct EventMask
    {
        public int Device, Length;
        public int* Events;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint screen, Event* happened);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint screen, Event* happened);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint screen, Event* happened);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint screen, int* major, int* minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint screen, nint window, EventMask* masks, int count);
}
