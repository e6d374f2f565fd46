namespace Ostrevia.Game;

/// <summary>
/// The free room around a panel. A tap closes the panel, and so does a drag, which goes on as a drag of the map.
/// </summary>
public sealed class DragClose : Button, IDragged
{
    public DragClose()
    {
        Inset = 0;
        PressedScale = 1;
        HasSound = false;
    }

    /// <summary>Lets the map have the gesture; <see cref="CloseWindowController"/> sets it for every panel.</summary>
    public Action? TakeOverDrag { get; set; }

    void IDragged.DragBegan(Pointer pointer)
    {
        Press();
        TakeOverDrag?.Invoke();
    }

    void IDragged.Dragged(Pointer pointer) { }
    void IDragged.DragEnded(Pointer pointer) { }
}
