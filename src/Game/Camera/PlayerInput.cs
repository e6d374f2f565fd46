using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Says which keys do what in the city. While the player types, only the keys of the console work.</summary>
public sealed class PlayerInput(RootCanvas screen)
{
    public Pointer Pointer => screen.Pointer;

    /// <summary>The direction in which the player moves the view with the keys: x to the right, y up.</summary>
    public Vector2 Navigate => new(Axis(Key.Left, Key.Right) + Axis(Key.A, Key.D), Axis(Key.Down, Key.Up) + Axis(Key.S, Key.W));

    /// <summary>1 while the player zooms in with the keys, -1 while he zooms out.</summary>
    public float Zoom => Axis(Key.Minus, Key.Equal) + Axis(Key.PadMinus, Key.PadPlus);

    /// <summary>1 while the player turns the view to the right with the keys, -1 to the left.</summary>
    public float Rotate => Axis(Key.Q, Key.E);

    /// <summary>1 while the player tilts the view with the keys to look down more steeply, -1 for less steeply.</summary>
    public float Tilt => Axis(Key.PageDown, Key.PageUp);

    public bool Back => !ConsoleIsOpen && screen.Keyboard.IsPressed(Key.Escape);

    public bool ConsoleIsOpen { get; set; }

    // Whether the key that opens and closes the console, or the developers' menu, was pressed. These keys work even while the player types.
    public bool ToggleTypingConsole => IsPressed(Key.Backquote);
    public bool ToggleMenu => IsPressed(Key.F1);

    public bool SubmitConsole => ConsoleIsOpen && IsPressed(Key.Enter);
    public bool CloseConsole => ConsoleIsOpen && IsPressed(Key.Escape);

    /// <summary>Whether a window lies over the city, so that the keys are not meant for the city.</summary>
    public bool IsCovered => screen.CoveringAt(screen.Size / 2) is Covering.Everything;

    bool IsPressed(Key key) => screen.Stage!.Device.Pressed.Contains(key);

    float Axis(Key less, Key more) => (screen.Keyboard.IsHeld(more) ? 1 : 0) - (screen.Keyboard.IsHeld(less) ? 1 : 0);
}
