/*
 * Draws a thumb over a track and turns presses and drags into the scroll view's Part. The thumb's
 * length and place are worked out from the view at each use, so they follow its other movements
 * too. A press sets the grip, on which the drags after it rely.
 */
using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Shows which part of a scroll view is visible, and lets the player scroll it. The bar disappears while everything fits.</summary>
public class ScrollBar(ScrollView scroll, Picture track, Picture thumb) : View, IPressed, IDragged
{
    const float ShortestThumb = 60;

    float _grip;

    bool IsUpright => scroll.Direction is ScrollDirection.Vertical;

    float Length => IsUpright ? Height : Width;

    float ThumbLength
    {
        get
        {
            float longest = IsUpright ? scroll.Longest.Y : scroll.Longest.X;
            float seen = IsUpright ? scroll.Height : scroll.Width;
            // With a bar of 300, 400 points seen and 800 hidden, the thumb is 300 * 400 / 1200 =
            // 100. The inner Min keeps the lower limit from exceeding Length, where Clamp would
            // throw.
            return longest > 0 ? Math.Clamp(Length * seen / (seen + longest), Math.Min(ShortestThumb, Length), Length) : Length;
        }
    }

    /// <summary>The distance between the start of the bar and the thumb, in points.</summary>
    float Way => Math.Clamp(IsUpright ? scroll.Part.Y : scroll.Part.X, 0, 1) * (Length - ThumbLength);

    protected override bool IsSolid => scroll.Longest != Vector2.Zero;

    protected override void Paint(Painter painter)
    {
        if (scroll.Longest == Vector2.Zero) return;
        var bounds = Bounds;
        painter.Draw(track, bounds);
        painter.Draw(thumb, IsUpright
            ? new(bounds.Left, bounds.Top - Way - ThumbLength, bounds.Width, ThumbLength)
            : new(bounds.Left + Way, bounds.Bottom, ThumbLength, bounds.Height));
    }

    void IPressed.PointerDown(Pointer pointer)
    {
        _grip = Along(pointer) - Way;
        // A press on the thumb moves nothing yet; elsewhere the thumb's middle goes to the
        // pointer.
        if (_grip >= 0 && _grip <= ThumbLength) return;
        _grip = ThumbLength / 2;
        Follow(pointer);
    }

    void IPressed.PointerUp(Pointer pointer) { }
    void IDragged.DragBegan(Pointer pointer) { }
    void IDragged.Dragged(Pointer pointer) => Follow(pointer);
    void IDragged.DragEnded(Pointer pointer) { }

    void Follow(Pointer pointer)
    {
        float free = Length - ThumbLength;
        if (free <= 0) return;
        scroll.StopMoving();
        // The share fills both axes, but Longest is zero across the direction, so only one moves.
        scroll.Part = new(Math.Clamp((Along(pointer) - _grip) / free, 0, 1));
    }

    float Along(Pointer pointer)
    {
        var point = FromScreen(pointer.Position);
        return IsUpright ? Bounds.Top - point.Y : point.X - Bounds.Left;
    }
}
