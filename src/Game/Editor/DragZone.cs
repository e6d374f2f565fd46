namespace Ostrevia.Game;

/// <summary>A handle by which the player drags the building, so that the pointer does not hide the building.</summary>
public sealed class DragZone : Button, IDragged
{
    public DragZone()
    {
        Skin = ButtonFaces.Round(ButtonColour.White);
        Size = new(72);
        PressedScale = 1;
        Add(new Image(Assets.Picture("symbol_move")) { Size = new(34), Tint = Palette.Ink });
    }

    public IDragZoneBuilder? Builder { get; set; }

    /// <summary>Whether the player is dragging the handle.</summary>
    public bool IsDragged { get; private set; }

    public void DragBegan(Pointer pointer)
    {
        IsDragged = true;
        Builder?.StartDrag();
    }

    public void Dragged(Pointer pointer) { }

    public void DragEnded(Pointer pointer)
    {
        IsDragged = false;
        Builder?.StopDrag();
    }
}
