using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The free room around a panel. A tap there closes the panel and also reaches whatever lies below. A drag closes the panel and goes on as a
/// drag of the map. If the panel lies over another window, a tap or a drag only closes the panel.
/// </summary>
public sealed class DragClose : Button, IDragged, IClicked
{
    readonly View _dusk = Frames.Dusk();

    public DragClose()
    {
        Inset = 0;
        PressedScale = 1;
        HasSound = false;
        Add(_dusk).Active = false;
    }

    /// <summary>
    /// Whether the panel lies over another window, such as the shop. If so, the panel darkens that window like a popup, and leaves the map
    /// alone.
    /// </summary>
    public bool IsOverWindow { get => _dusk.Active; set => _dusk.Active = value; }

    /// <summary>Hands the present gesture over to the map.</summary>
    public Action? TakeOverDrag { get; set; }

    /// <inheritdoc cref="TakeOverDrag"/>
    public Action? TakeOverTap { get; set; }

    void IClicked.Clicked(Pointer pointer)
    {
        var below = IsOverWindow ? null : FindBelow(pointer.Position);
        Press();
        if (below is not null) below.Clicked(pointer);
        else if (!IsOverWindow) TakeOverTap?.Invoke();
    }

    void IDragged.DragBegan(Pointer pointer)
    {
        Press();
        if (!IsOverWindow) TakeOverDrag?.Invoke();
    }

    void IDragged.Dragged(Pointer pointer) { }
    void IDragged.DragEnded(Pointer pointer) { }

    /// <summary>Finds the button that lies under the free room at a point. Null when there is none.</summary>
    IClicked? FindBelow(Vector2 point)
    {
        TakesTaps = false;
        Node? node = Root!.FindAt(point);
        TakesTaps = true;
        while (node is not null and not IClicked) node = node.Parent;
        return node as IClicked;
    }
}

public static class DragCloseRegister
{
    /// <summary>
    /// Lets the free room around each panel hand gestures over to the map, unless the panel lies over another window. This is checked whenever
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
            beside.TakeOverTap = control.TakeOverTap;
            beside.IsOverWindow = queue.SecondWindow?.GetView() is { Active: true };
        };
    }
}
