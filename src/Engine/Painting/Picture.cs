using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>
/// Something that can be drawn into a rectangle: an icon, a photo, or a background that grows with what stands on it. Each painting is kept for
/// a while, so a picture is seldom painted twice in the same size.
/// </summary>
public abstract class Picture
{
    /// <summary>The size in points that suits the picture best.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>Whether the picture is white throughout, so that each view can give it a colour.</summary>
    public virtual bool IsSymbol => false;

    /// <summary>Returns how far shadows and rings reach beyond the rectangle, in points.</summary>
    internal virtual float BleedOf(float height) => 0;

    /// <summary>Whether the picture darkens what lies behind it instead of covering it.</summary>
    internal virtual bool Multiplies => false;

    /// <summary>The model that the picture shows. Null when it shows none.</summary>
    internal virtual ModelPicture? Model => null;

    /// <summary>Returns the largest rectangle with the proportions of this picture in the middle of another rectangle.</summary>
    public Rect FitInto(Rect area)
    {
        var size = Size * Math.Min(area.Width / Size.X, area.Height / Size.Y);
        return new(area.Centre - size / 2, size);
    }

    /// <summary>
    /// Returns how much of the left and of the right end stays as it is while the middle is stretched to any width, in points. Returns null for
    /// a picture that is painted anew for each width.
    /// </summary>
    internal virtual float? EndOf(float height) => null;

    /// <summary>Paints the picture into a rectangle. The canvas counts in points.</summary>
    internal abstract void Paint(SKCanvas canvas, SKRect area);

    /// <summary>Paints a picture that may show a model. A picture with a <see cref="Model"/> overrides this.</summary>
    /// <param name="studio">takes the photo of the model; null without a window, where nobody sees pictures</param>
    internal virtual void Paint(SKCanvas canvas, SKRect area, Studio? studio) => Paint(canvas, area);
}
