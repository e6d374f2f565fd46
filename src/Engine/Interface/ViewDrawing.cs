using System.Numerics;

namespace Ostrevia.Engine;

// This part of the class draws the view, and finds it for the pointer. Both walk through the same tree: drawing begins at the back, and the
// pointer at the front.
public partial class View
{
    /// <summary>The picture behind all that the view shows.</summary>
    public Picture? Surface { get; set; }

    /// <summary>The opacity of the view and of all in it, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Whether this view and everything in it can be tapped. If not, the pointer reaches what lies behind them.</summary>
    public bool TakesTaps { get; set; } = true;

    /// <summary>Whether pictures, texts and taps of the children end at the edge of this view.</summary>
    public bool Clips { get; set; }

    /// <summary>
    /// How far the children of a view that clips are shown beyond its edge. Shadows need this room, and so do lists that reach to the edge of
    /// the screen.
    /// </summary>
    public Padding Overhang { get; set; }

    /// <summary>The part of the screen in which a view that clips shows its children.</summary>
    internal Rect ScreenClip => ClipBounds.Transform(Pose);

    /// <summary>
    /// Whether the rectangle of the view stops the pointer. When this is null, the type of the view decides. A plain view stops the pointer
    /// only if it has a surface or answers the pointer, so the pointer passes between the children of a row or column.
    /// </summary>
    public bool? Solid { get; set; }

    Rect ClipBounds => new(Bounds.Min - new Vector2(Overhang.Left, Overhang.Bottom), Size + new Vector2(Overhang.Width, Overhang.Height));

    protected virtual bool IsSolid => Surface is not null || this is IPointerHandler;

    /// <summary>Whether the view is switched on, and neither the view nor anything around it is hidden or has faded away.</summary>
    public bool IsSeen
    {
        get
        {
            if (!IsOn) return false;
            for (View? at = this; at is not null; at = at.Parent as View)
                if (at.Opacity <= 0 || at is Canvas { Visible: false }) return false;
            return true;
        }
    }

    /// <summary>Whether a point of the screen lies in the rectangle of the view.</summary>
    public bool Contains(Vector2 point) => Matrix3x2.Invert(Pose, out var back) && Bounds.Contains(Vector2.Transform(point, back));

    /// <summary>Draws the view itself, in its own space, without its children.</summary>
    protected virtual void Paint(Painter painter)
    {
        if (Surface is not null) painter.Draw(Surface, Bounds);
    }

    internal void DrawTree(Painter painter)
    {
        if (Opacity <= 0 || Scale.X == 0 || Scale.Y == 0 || this is Canvas { Visible: false }) return;
        var (opacity, clip) = (painter.Opacity, painter.Clip);
        painter.Opacity = opacity * Opacity;
        painter.Pose = Pose;
        Paint(painter);
        if (Clips)
        {
            painter.Pose = Pose;
            painter.ClipTo(ClipBounds);
        }

        if (!painter.Clip.IsEmpty)
        {
            for (int i = 0; i < Children.Count; i++)
                if (Children[i] is View { Active: true } child && child is not Canvas { Order: not null }) child.DrawTree(painter);
        }

        (painter.Opacity, painter.Clip) = (opacity, clip);
    }

    internal View? FindInTree(Vector2 point)
    {
        if (!TakesTaps || this is Canvas { Visible: false } || (Clips && !ScreenClip.Contains(point))) return null;

        // A pressed button shrinks. A pointer that presses the button near its edge must still count as over the button. So the point is moved
        // inwards by the same share.
        if (Squeeze != 1) point = Vector2.Lerp(ToScreen(Bounds.Centre), point, Squeeze);
        for (int i = Children.Count - 1; i >= 0; i--)
        {
            if (Children[i] is not View { Active: true } child || child is Canvas { Order: not null }) continue;
            if (child.FindInTree(point) is { } found) return found;
        }

        return (Solid ?? IsSolid) && Contains(point) ? this : null;
    }
}
