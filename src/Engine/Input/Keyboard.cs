namespace Ostrevia.Engine;

/// <summary>Takes the typed text and the keys while it has the focus.</summary>
public interface ITyped
{
    /// <summary>Where the next letter will stand, on the screen. Windows of input methods open beside it.</summary>
    Rect Caret { get; }

    void Typed(string text);

    /// <summary>An input method works on a text that is to be seen already; an empty one has come to nothing.</summary>
    void Drafted(string text);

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
        foreach (var stroke in device.Typed)
        {
            if (stroke.Key is { } key) Focus?.KeyPressed(key, stroke.With);
            else if (stroke.IsDraft) Focus?.Drafted(stroke.Text);
            else Focus?.Typed(stroke.Text);
        }
    }
}
