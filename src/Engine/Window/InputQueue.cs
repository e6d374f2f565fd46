using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Passes on what pointer and keys did, in the order in which it happened. A frame never gets more than one press or release of a mouse button,
/// and gets it at the place where it happened. A click after a key waits for the next frame, since the key may change what lies under the
/// pointer. So a click during a slow frame is neither lost nor moved.
/// </summary>
sealed class InputQueue
{
    readonly Queue<Deed> _waiting = [];

    /// <summary>Keys that went down and up again within one frame. They still count as held during that frame.</summary>
    readonly List<Key> _touched = [];

    enum Kind { Move, Button, Wheel, Key, Text }

    /// <param name="place">the place of the pointer in pixels from the window's upper left corner, as in the next method</param>
    public void Move(Vector2 place) => _waiting.Enqueue(new(Kind.Move, Place: place));

    public void Press(PointerButtons button, bool isDown, Vector2 place) => _waiting.Enqueue(new(Kind.Button, isDown, place, button));

    public void Turn(float notches) => _waiting.Enqueue(new(Kind.Wheel, Notches: notches));

    /// <param name="key">the key, named by its place on the keyboard</param>
    /// <param name="typed">what the key means while the player types</param>
    public void Press(Key key, Stroke typed, bool repeats) => _waiting.Enqueue(new(Kind.Key, true, Key: key, Repeats: repeats, Stroke: typed));

    public void LetGo(Key key) => _waiting.Enqueue(new(Kind.Key, Key: key));

    public void Type(Stroke text) => _waiting.Enqueue(new(Kind.Text, Stroke: text));

    /// <summary>Tells the device what happens in its next frame.</summary>
    public void PlayNext(DeviceInput device)
    {
        device.Wheel = 0;
        device.Pressed.Clear();
        device.Typed.Clear();
        device.Held.ExceptWith(_touched);
        _touched.Clear();
        while (_waiting.TryPeek(out var deed))
        {
            bool isButton = deed.Kind is Kind.Button;
            if (isButton && device.Pressed.Count > 0) return;
            Play(_waiting.Dequeue(), device);
            if (isButton) return;
        }
    }

    void Play(in Deed deed, DeviceInput device)
    {
        switch (deed.Kind)
        {
            case Kind.Move:
                device.Pointer = deed.Place;
                break;
            case Kind.Button:
                device.Pointer = deed.Place;
                device.Buttons = deed.IsDown ? device.Buttons | deed.Button : device.Buttons & ~deed.Button;
                break;
            case Kind.Wheel:
                device.Wheel += deed.Notches;
                break;
            case Kind.Text:
                device.Typed.Add(deed.Stroke);
                break;
            case Kind.Key when deed.IsDown:
                device.Held.Add(deed.Key);
                _touched.Remove(deed.Key);
                device.Typed.Add(deed.Stroke);
                if (!deed.Repeats) device.Pressed.Add(deed.Key);
                break;
            case Kind.Key when device.Pressed.Contains(deed.Key):
                _touched.Add(deed.Key);
                break;
            default:
                device.Held.Remove(deed.Key);
                break;
        }
    }

    readonly record struct Deed(
        Kind Kind, bool IsDown = false, Vector2 Place = default, PointerButtons Button = 0, float Notches = 0,
        Key Key = 0, bool Repeats = false, Stroke Stroke = default);
}
