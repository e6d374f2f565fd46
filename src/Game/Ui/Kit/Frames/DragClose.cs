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

    /// <summary>Lets the map have the gesture.</summary>
    public Action? TakeOverDrag { get; set; }

    void IDragged.DragBegan(Pointer pointer)
    {
        Press();
        if (!IsOverWindow) TakeOverDrag?.Invoke();
    }

    void IDragged.Dragged(Pointer pointer) { }
    void IDragged.DragEnded(Pointer pointer) { }
}

public static class DragCloseRegister
{
    /// <summary>Joins the free room around each panel that opens with what lies below it.</summary>
    public static void AddDragClose(this ServicesSystem services)
    {
        var queue = services.Get<IWindowQueueController>();
        var control = services.Get<IPlayerControl>();
        queue.OnWindowActivated += request =>
        {
            if (request.GetView()?.BesidePanel is not { } beside) return;
            beside.TakeOverDrag = control.TakeOverDrag;
            beside.IsOverWindow = queue.SecondWindow?.GetView() is { Active: true };
        };
    }
}
