using SDL;

namespace Ostrevia.Engine;

/// <summary>Translates the keys of the keyboard into those of the game.</summary>
static class KeyMap
{
    static readonly Dictionary<SDL_Scancode, Key> Places = ListPlaces();

    /// <summary>
    /// Returns the key at this place of the keyboard, whatever letter the player's language has there. Only the keys for +, = and - are known
    /// by their names.
    /// </summary>
    public static Key? PlaceOf(SDL_Scancode place, SDL_Keycode name) => name switch
    {
        SDL_Keycode.SDLK_PLUS or SDL_Keycode.SDLK_EQUALS => Key.Equal,
        SDL_Keycode.SDLK_MINUS => Key.Minus,
        _ => Places.TryGetValue(place, out var key) ? key : null,
    };

    /// <summary>Returns the key for a text field, where a letter key counts as the letter that it writes.</summary>
    public static Key? NameOf(SDL_Scancode place, SDL_Keycode name) =>
        name is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z ? Key.A + (int)(name - SDL_Keycode.SDLK_A) : PlaceOf(place, name);

    /// <summary>Returns the modifiers that are held. On a Mac the command key does what the control key does elsewhere.</summary>
    public static Modifiers With(SDL_Keymod held)
    {
        var control = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? Modifiers.Shift : 0) | ((held & control) != 0 ? Modifiers.Control : 0);
    }

    static Dictionary<SDL_Scancode, Key> ListPlaces()
    {
        var places = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_Scancode.SDL_SCANCODE_0] = Key.D0,
            [SDL_Scancode.SDL_SCANCODE_KP_0] = Key.Pad0,
        };
        AddRow(SDL_Scancode.SDL_SCANCODE_A, Key.A, 26);
        AddRow(SDL_Scancode.SDL_SCANCODE_1, Key.D1, 9);
        AddRow(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Pad1, 9);
        AddRow(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, 12);
        Add(SDL_Scancode.SDL_SCANCODE_RETURN, Key.Enter, Key.Escape, Key.Backspace, Key.Tab, Key.Space, Key.Minus, Key.Equal);
        Add(SDL_Scancode.SDL_SCANCODE_SEMICOLON, Key.Semicolon, Key.Quote, Key.Backquote, Key.Comma, Key.Period, Key.Slash);
        Add(SDL_Scancode.SDL_SCANCODE_INSERT, Key.Insert, Key.Home, Key.PageUp, Key.Delete, Key.End, Key.PageDown);
        Add(SDL_Scancode.SDL_SCANCODE_RIGHT, Key.Right, Key.Left, Key.Down, Key.Up);
        Add(SDL_Scancode.SDL_SCANCODE_KP_DIVIDE, Key.PadDivide, Key.PadMultiply, Key.PadMinus, Key.PadPlus, Key.PadEnter);
        Add(SDL_Scancode.SDL_SCANCODE_KP_PERIOD, Key.PadPeriod);
        Add(SDL_Scancode.SDL_SCANCODE_LCTRL, Key.LeftControl, Key.LeftShift, Key.LeftAlt, Key.LeftSuper);
        Add(SDL_Scancode.SDL_SCANCODE_RCTRL, Key.RightControl, Key.RightShift, Key.RightAlt, Key.RightSuper);
        return places;

        void Add(SDL_Scancode first, params ReadOnlySpan<Key> keys)
        {
            for (int i = 0; i < keys.Length; i++) places[first + i] = keys[i];
        }

        void AddRow(SDL_Scancode first, Key key, int count)
        {
            for (int i = 0; i < count; i++) places[first + i] = key + i;
        }
    }
}
