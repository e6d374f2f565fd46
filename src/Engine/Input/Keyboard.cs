namespace Ostrevia.Engine;

/// <summary>Something that takes the typed text and the keys while it has the focus.</summary>
public interface ITyped
{
    /// <summary>Where the next letter will stand, on the screen. Windows of input methods open beside it.</summary>
    Rect Caret { get; }

    void Typed(string text);

    /// <summary>An input method works on a text that is already shown. An empty text says that the player has given it up.</summary>
    void Drafted(string text);

    void KeyPressed(Key key, Modifiers with);

    /// <summary>Called when the focus has gone elsewhere.</summary>
    void FocusLost();
}

/// <summary>The keys as the game may see them: not at all while somebody types.</summary>
public sealed class Keyboard
{
    DeviceInput? _device;
    bool _typing;

    /// <summary>Whoever gets what is typed. Null while nobody types.</summary>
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

    /// <summary>Whether the key went down in this frame.</summary>
    public bool IsPressed(Key key) => IsFree && _device?.Pressed.Contains(key) is true;

    public bool IsHeld(Key key) => IsFree && _device?.Held.Contains(key) is true;

    /// <summary>Whether keys are meant for the game. The key that ends the typing is not, either.</summary>
    bool IsFree => Focus is null && !_typing;

    internal void Read(DeviceInput device)
    {
        _device = device;
        _typing = Focus is not null;
        if (Focus is null) return;
        foreach (var stroke in device.Typed)
        {
            if (stroke.Key is { } key) Focus?.KeyPressed(key, stroke.With);
            else if (stroke.IsDraft) Focus?.Drafted(stroke.Text);
            else Focus?.Typed(stroke.Text);
        }
    }
}
