using System.Numerics;

namespace Ostrevia.Engine;

[Flags]
public enum PointerButtons { None = 0, Left = 1, Right = 2, Middle = 4 }

/// <summary>
/// The keys that the game knows, named by their places on an American keyboard. Only + (or =) and - are where the player's own keyboard has
/// them. Letters and digits have the numbers of their characters.
/// </summary>
public enum Key
{
    Space = 32, Quote = 39, Comma = 44, Minus, Period, Slash,
    D0 = 48, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Semicolon = 59, Equal = 61,
    A = 65, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Backquote = 96,
    Escape = 256, Enter, Tab, Backspace, Insert, Delete, Right, Left, Down, Up, PageUp, PageDown, Home, End,
    F1 = 290, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Pad0 = 320, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9,
    PadPeriod, PadDivide, PadMultiply, PadMinus, PadPlus, PadEnter,
    LeftShift = 340, LeftControl, LeftAlt, LeftSuper, RightShift, RightControl, RightAlt, RightSuper,
}

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2 }

/// <summary>What a text field gets from the keyboard: a key, or typed text.</summary>
/// <param name="Key">the key; letters are named as on the player's own keyboard, not by their places</param>
/// <param name="IsDraft">whether the text is only a draft of an input method; the next text replaces the draft</param>
public readonly record struct Stroke(Key? Key, Modifiers With = Modifiers.None, string Text = "", bool IsDraft = false);

/// <summary>
/// The latest state of the window, the pointer and the keys, as plain data. The window fills it before each frame; a test fills it by hand.
/// </summary>
public sealed class DeviceInput
{
    /// <summary>The size of the window in pixels.</summary>
    public Vector2 WindowSize { get; set; } = new(1920, 1080);

    public bool Focused { get; set; } = true;
    public bool Minimised { get; set; }

    /// <summary>The place of the pointer in pixels, from the window's upper left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>The buttons that are held down.</summary>
    public PointerButtons Buttons { get; set; }

    /// <summary>
    /// How far the wheel has turned in this frame, in notches. A turn away from the player counts as positive. A touchpad sends parts of
    /// notches.
    /// </summary>
    public float Wheel { get; set; }

    /// <summary>Keys that went down in this frame.</summary>
    public List<Key> Pressed { get; } = [];

    /// <summary>Keys that are held down.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>
    /// The keys and texts that were typed in this frame, in their order. A key that is held down repeats here, but not in
    /// <see cref="Pressed"/>.
    /// </summary>
    public List<Stroke> Typed { get; } = [];

    /// <summary>How many pixels make a point. The screen is never smaller than 1920 x 1080 points.</summary>
    public float PixelsPerPoint => Math.Max(0.01f, Math.Min(WindowSize.X / 1920, WindowSize.Y / 1080));

    /// <summary>The size of the screen in points.</summary>
    public Vector2 ScreenSize => WindowSize / PixelsPerPoint;

    /// <summary>Where the pointer is on the screen, in points from the lower left corner.</summary>
    public Vector2 PointerOnScreen => new Vector2(Pointer.X, WindowSize.Y - Pointer.Y) / PixelsPerPoint;

    /// <summary>Turns a rectangle of the screen from points into pixels from the window's upper left corner.</summary>
    public Rect PixelsOf(Rect points) =>
        new(new Vector2(points.Left, ScreenSize.Y - points.Top) * PixelsPerPoint, points.Size * PixelsPerPoint);

    /// <summary>Presses a key in this frame.</summary>
    public void Press(Key key, Modifiers with = Modifiers.None)
    {
        Pressed.Add(key);
        Typed.Add(new(key, with));
    }
}
