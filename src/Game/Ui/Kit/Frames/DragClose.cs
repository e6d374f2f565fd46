namespace Ostrevia.Game;

/// <summary>
/// The free room around a panel. A tap closes the panel, and so does a drag, which goes on as a drag of the map.
/// </summary>
public sealed class DragClose : Button, IDragged
{
    readonly View _dusk = Frames.Dusk();

    public DragClose()
    {
        Inset = 0;
        PressedScale = 1;
        HasSound = false;
        Add(_dusk).Active = false;
    }

    /// <summary>Over another window, such as the shop, the panel dims it like a popup and leaves the map alone.</summary>
    public bool IsOverWindow { get => _dusk.Active; set => _dusk.Active = value; }

    /// <summary>Lets the map have the gesture; <see cref="CloseWindowController"/> sets it for every panel.</summary>
    public Action? TakeOverDrag { get; set; }

    void IDragged.DragBegan(Pointer pointer)
    {
        Press();
        if (!IsOverWindow) TakeOverDrag?.Invoke();
    }

    void IDragged.Dragged(Pointer pointer) { }
    void IDragged.DragEnded(Pointer pointer) { }
}
