namespace Ostrevia.Engine;

/// <summary>Something that takes the typed text and the keys while it has the focus.</summary>
public interface ITyped
{
    /// <summary>The place on the screen where the next letter will stand. Windows of input methods open beside it.</summary>
    Rect Caret { get; }

    void Typed(string text);

    /// <summary>
    /// Called while the player composes letters with an input method, as in Japanese. The field has to show this draft, which is not yet part
    /// of its text. Each draft replaces the one before, and an empty draft only removes it.
    /// </summary>
    void Drafted(string text);

    void KeyPressed(Key key, Modifiers with);

    void FocusLost();
}

/// <summary>The keys for the game. While the player types a text, no key counts as pressed or held.</summary>
public sealed class Keyboard
{
    DeviceInput? _device;
    bool _typing;

    /// <summary>The view that receives what is typed. Null while nobody types.</summary>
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

    /// <summary>Whether keys are meant for the game and not for a text. The key that ends the typing still belongs to the text.</summary>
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
