using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>Overhears the button events that the X server sends to the window library, which still gets all of them.</summary>
sealed unsafe partial class X11Presses : IDisposable
{
    const int PressEvent = 4, ReleaseEvent = 5;

    // The server's buttons. The notches of a wheel are two of them.
    const int Left = 1, WheelUp = 4, WheelDown = 5;

    readonly nint _display;
    readonly Unpack _unpack;

    // A field, because the X library holds only its address.
    readonly Unpack _overhear;

    X11Presses(nint display)
    {
        _display = display;
        _overhear = Overhear;

        // The X library unpacks presses and releases with the same function.
        _unpack = Marshal.GetDelegateForFunctionPointer<Unpack>(UnpackWith(_overhear));
    }

    delegate int Unpack(nint display, ButtonEvent* unpacked, nint packed);

    public PressQueue Queue { get; } = new();

    /// <summary>For the window that has just been opened; null where it is not on an X server.</summary>
    public static X11Presses? Listen() => OperatingSystem.IsLinux() && GetCurrentDisplay() is not 0 and var display ? new(display) : null;

    /// <summary>Before the window is closed.</summary>
    public void Dispose() => UnpackWith(_unpack);

    /// <returns>the function that did it until now</returns>
    nint UnpackWith(Unpack unpack)
    {
        nint address = Marshal.GetFunctionPointerForDelegate(unpack);
        XESetWireToEvent(_display, ReleaseEvent, address);
        return XESetWireToEvent(_display, PressEvent, address);
    }

    int Overhear(nint display, ButtonEvent* unpacked, nint packed)
    {
        int isKept = _unpack(display, unpacked, packed);
        bool isDown = unpacked->Type is PressEvent;
        if (unpacked->Button is Left) Queue.AddChange(isDown, new(unpacked->X, unpacked->Y));
        else if (isDown && unpacked->Button is WheelUp or WheelDown) Queue.AddNotch(isAway: unpacked->Button is WheelUp);
        return isKept;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint GetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial nint XESetWireToEvent(nint display, int eventType, nint unpack);
}
