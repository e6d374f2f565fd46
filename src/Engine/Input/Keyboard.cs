namespace Ostrevia.Engine;

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2 }

/// <summary>Takes the typed text and the keys while it has the focus.</summary>
public interface ITyped
{
    void Typed(string text);

    void KeyPressed(Key key, Modifiers with);

    /// <summary>The focus has gone elsewhere.</summary>
    void FocusLost();
}

/// <summary>The keys as the game may see them: not at all while somebody types.</summary>
public sealed class Keyboard
{
    DeviceInput? _device;
    bool _typing;

    /// <summary>Who gets what is typed.</summary>
    public ITyped? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var before = field;
            field = value;
            before?.FocusLost();
        }
    }

    /// <summary>The key went down in this frame.</summary>
    public bool IsPressed(Key key) => IsFree && _device?.Pressed.Contains(key) is true;

    public bool IsHeld(Key key) => IsFree && _device?.Held.Contains(key) is true;

    /// <summary>The key that ends the typing is not meant for the game, either.</summary>
    bool IsFree => Focus is null && !_typing;

    internal void Read(DeviceInput device)
    {
        _device = device;
        _typing = Focus is not null;
        if (Focus is null) return;
        if (device.Typed.Length > 0) Focus.Typed(device.Typed);
        for (int i = 0; i < device.Pressed.Count; i++) Focus?.KeyPressed(device.Pressed[i], With(device.Held));
        for (int i = 0; i < device.Repeated.Count; i++) Focus?.KeyPressed(device.Repeated[i], With(device.Held));
    }

    static Modifiers With(HashSet<Key> held)
    {
        bool shift = held.Contains(Key.LeftShift) || held.Contains(Key.RightShift);
        bool control = held.Contains(Key.LeftControl) || held.Contains(Key.RightControl);
        return (shift ? Modifiers.Shift : 0) | (control ? Modifiers.Control : 0);
    }
}
