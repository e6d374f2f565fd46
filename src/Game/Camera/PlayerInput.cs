using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Which buttons and keys do what with the city. All of them rest while somebody types.</summary>
public sealed class PlayerInput(RootCanvas screen)
{
    public Pointer Pointer => screen.Pointer;

    /// <summary>To the right and up.</summary>
    public Vector2 Navigate => new(Axis(Key.Left, Key.Right) + Axis(Key.A, Key.D), Axis(Key.Down, Key.Up) + Axis(Key.S, Key.W));

    /// <summary>1 goes nearer.</summary>
    public float Zoom => Axis(Key.Minus, Key.Equal) + Axis(Key.PadMinus, Key.PadPlus);

    /// <summary>1 turns to the right.</summary>
    public float Rotate => Axis(Key.Q, Key.E);

    /// <summary>1 looks down more steeply.</summary>
    public float Tilt => Axis(Key.PageDown, Key.PageUp);

    public bool Back => !ConsoleIsOpen && screen.Keyboard.IsPressed(Key.Escape);

    public bool ConsoleIsOpen { get; set; }

    // Of the console, also while its own line is typed.
    public bool ToggleTypingConsole => IsPressed(Key.Backquote);
    public bool SubmitConsole => ConsoleIsOpen && IsPressed(Key.Enter);
    public bool CloseConsole => ConsoleIsOpen && IsPressed(Key.Escape);

    /// <summary>A window lies over the city, so that the keys are not meant for it.</summary>
    public bool IsCovered => screen.CoveringAt(screen.Size / 2) is Covering.Everything;

    bool IsPressed(Key key) => screen.Stage!.Device.Pressed.Contains(key);

    float Axis(Key less, Key more) => (screen.Keyboard.IsHeld(more) ? 1 : 0) - (screen.Keyboard.IsHeld(less) ? 1 : 0);
}
