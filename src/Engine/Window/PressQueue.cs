using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Plays each press and release of the left button in a frame of its own, at the place where it happened. The window
/// library only knows what is so when it looks: after a slow frame the click is over and the pointer has moved on.
/// </summary>
sealed class PressQueue
{
    readonly Queue<(bool IsDown, Vector2 Place)> _changes = [];
    int _notches;

    /// <param name="place">in the system's steps from the window's upper left corner</param>
    public void AddChange(bool isDown, Vector2 place) => _changes.Enqueue((isDown, place));

    /// <summary>The library keeps only the last notch of a frame.</summary>
    public void AddNotch(bool isAway) => _notches += isAway ? 1 : -1;

    /// <summary>Puts the oldest change in place of what the library says.</summary>
    /// <param name="pixelsPerStep">the system may count the pointer in larger steps than pixels</param>
    public void PlayNext(DeviceInput device, Vector2 pixelsPerStep)
    {
        device.Wheel = _notches;
        _notches = 0;
        if (!_changes.TryDequeue(out var change)) return;
        device.Pointer = change.Place * pixelsPerStep;
        device.Buttons = change.IsDown ? device.Buttons | PointerButtons.Left : device.Buttons & ~PointerButtons.Left;
    }
}
