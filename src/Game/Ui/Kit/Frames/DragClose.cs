namespace Ostrevia.Game;

/// <summary>
/// The free room around a panel. A tap there closes the panel. A drag closes it too, and goes on as a drag of the map, unless the panel lies
/// over another window.
/// </summary>
public sealed class DragClose : Button, IDragged
{
    readonly View _dusk = Frames.Dusk();

    public DragClose()
    {
        Inset = 0;
        PressedScale = 1;
        Add(_dusk).Active = false;
    }

    /// <summary>
    /// Whether the panel lies over another window, such as the shop. If so, the panel darkens that window like a popup, and leaves the map
    /// alone.
    /// </summary>
    public bool IsOverWindow { get => _dusk.Active; set => _dusk.Active = value; }

    /// <summary>Hands the present gesture over to the map.</summary>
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
    /// <summary>
    /// Lets the free room around each panel hand drags over to the map, unless the panel lies over another window. This is checked whenever
    /// a panel comes to the top.
    /// </summary>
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
