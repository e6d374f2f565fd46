using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// What all windows of a kind have in common: the background, the title, the button that closes them, and how they appear and disappear.
/// </summary>
public sealed class Frame : View
{
    /// <summary>The container for the window's own parts.</summary>
    public required Container Body { get; init; }

    public required WindowAnimationComponent Animation { get; init; }

    public Label Title { get; init; } = new();
    public Image Icon { get; init; } = new() { Size = new(60), Active = false };

    /// <summary>
    /// The button that closes the window: a cross, an arrow back, or the area around a panel that has no cross. A bare frame does not show it.
    /// </summary>
    public Button Close { get; init; } = Buttons.Close();

    /// <summary>The area around a panel, where a tap or a drag closes the panel. Null for other frames.</summary>
    public DragClose? Beside { get; init; }

    /// <summary>The view that shows the sky. Null for a frame without a sky.</summary>
    public View? Ground { get; init; }

    /// <summary>Whether the frame hides everything behind it.</summary>
    public bool IsFullScreen { get; init; }
}

public static class Frames
{
    const float BoardHeight = 92, BoardOverlap = 36, BoardReach = 18;

    /// <summary>
    /// The height for which full-screen windows are designed. On a taller screen, the window's own parts keep within this height, in the middle
    /// of the screen.
    /// </summary>
    const float PageHeight = 1080;

    /// <summary>
    /// Creates a popup: a sheet of paper below a sign with the title, while the city behind it is dark. A tap beside the paper closes the
    /// popup, unless the window has hidden the cross.
    /// </summary>
    /// <param name="width">the width of the paper in points</param>
    public static Frame Popup(string titleKey = "", float width = 800) =>
        Paper(titleKey, width, Dusk(), new Button { Inset = 0, PressedScale = 1, HasSound = false });

    /// <summary>Creates the popup of a question or a notice. A tap beside the paper does not close it.</summary>
    /// <inheritdoc cref="Popup"/>
    public static Frame Question(float width) => Paper("", width, Dusk(), beside: null);

    /// <summary>
    /// Creates a panel that looks like the paper of a popup. The city stays bright, and a tap or a drag beside the paper closes the panel.
    /// </summary>
    public static Frame PaperPanel(float width = 800) => Paper("", width, new View { Inset = 0 }, new DragClose());

    static Frame Paper(string titleKey, float width, View behind, Button? beside)
    {
        var close = Buttons.Close();
        close.At = Corner.Right;
        close.Position = new(-18, 2);
        var title = new KeyLabel(titleKey, Boards.Title) { Narrows = true };
        var icon = new Image { Size = new(60), Active = false };
        var board = new View
        {
            AnchorMin = Corner.TopLeft,
            AnchorMax = Corner.TopRight,
            Pivot = Corner.Top,
            Height = BoardHeight,
            Floats = true,
            Surface = Boards.Popup,
        };
        board.Add(new Row(icon, title) { Inset = new(88, 4, 88, 12), Spacing = 16, Align = Corner.Middle });
        board.Add(close);

        var body = new Column
        {
            Surface = Backgrounds.Paper(),
            Width = width,
            Padding = new(40, BoardOverlap + 40, 40, 36),
            Spacing = 24,
            Stretch = true,
            Solid = true,
        };
        var whole = new Box(body, board) { Padding = new(BoardReach, BoardHeight - BoardOverlap, BoardReach, 0) };
        if (beside is not null) behind.Add(beside).Action = () => { if (close.Active) close.Press(); };
        var animation = new ScaleShowAnimationComponent(whole, behind);
        return Make(new() { Body = body, Title = title, Icon = icon, Close = close, Beside = beside as DragClose, Animation = animation }, behind, whole);
    }

    /// <summary>
    /// Creates the frame of a window that fills the screen: a board with the way back, the title and the counters, above a sky.
    /// </summary>
    public static Frame FullScreen(string titleKey = "", Picture? sky = null, params ReadOnlySpan<View> counters)
    {
        var back = Buttons.Square(ButtonColour.White, "symbol_back");
        var title = new KeyLabel(titleKey, Boards.FullScreenTitle) { Grow = 1 };
        var header = new Row(back, title, new Row(counters) { Spacing = 26 })
        {
            AnchorMin = Corner.TopLeft, AnchorMax = Corner.TopRight, Pivot = Corner.Top, Height = 104, Floats = true,
            Padding = new(36, 0, 36, 5), Spacing = 22, Surface = Boards.FullScreen, Solid = true,
        };
        var body = new Column { Inset = new(48, 130, 48, 26), Spacing = 32, Stretch = true };
        var ground = new View { Inset = 0, Surface = sky ?? Backdrops.Sky, Solid = true };
        var whole = new View { Inset = 0 };
        var page = new View { AnchorMin = Corner.Left, AnchorMax = Corner.Right, SizeDelta = new(0, PageHeight) };
        page.Add(body);
        whole.Add(ground, page, header);
        var animation = new CanvasGroupAnimationComponent(whole);
        return Make(new() { Body = body, Title = title, Close = back, Ground = ground, IsFullScreen = true, Animation = animation }, whole);
    }

    /// <summary>
    /// Creates a panel with its parts at the edges of the screen and the city between them. A tap or a drag beside the parts closes the panel.
    /// </summary>
    public static Frame Panel()
    {
        var beside = new DragClose();
        var body = new Box { Inset = 0 };
        return Make(new() { Body = body, Close = beside, Beside = beside, Animation = new CanvasGroupAnimationComponent(body) }, beside, body);
    }

    /// <summary>
    /// Creates a frame without any parts. The window itself has to add a button that closes it. Taps that hit no part of the window reach
    /// whatever lies behind it.
    /// </summary>
    public static Frame Bare(bool isFullScreen = false)
    {
        var body = new Box { Inset = 0 };
        return Make(new() { Body = body, IsFullScreen = isFullScreen, Animation = new CanvasGroupAnimationComponent(body) }, body);
    }

    /// <summary>Creates the darkness behind a popup. It is darkest at the corners.</summary>
    public static View Dusk()
    {
        var dusk = new View { Inset = 0, Surface = Backdrops.Dusk };
        dusk.Add(new View { Inset = 0, Surface = Backdrops.DuskCorners });
        return dusk;
    }

    static Frame Make(Frame frame, params ReadOnlySpan<View> parts)
    {
        frame.Inset = 0;
        foreach (var part in parts) frame.Add(part);
        return frame;
    }
}
