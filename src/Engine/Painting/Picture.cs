using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>
/// Something that can be drawn into a rectangle: an icon, a photo, or a background that grows with what stands on it.
/// It is painted once for each size in which it is shown, to the pixel, and kept.
/// </summary>
public abstract class Picture
{
    /// <summary>The size in points that suits it best.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>White throughout: whoever shows it gives it a colour.</summary>
    public virtual bool IsSymbol => false;

    /// <summary>How far shadows and rings reach beyond the rectangle, in points.</summary>
    internal virtual float BleedOf(float height) => 0;

    /// <summary>True when it darkens what lies behind it instead of covering it.</summary>
    internal virtual bool Multiplies => false;

    /// <summary>The model that it shows, if any.</summary>
    internal virtual ModelPicture? Model => null;

    /// <summary>The largest rectangle of its own shape in the middle of another one.</summary>
    public Rect FitInto(Rect area)
    {
        var size = Size * Math.Min(area.Width / Size.X, area.Height / Size.Y);
        return new(area.Centre - size / 2, size);
    }

    /// <summary>
    /// The part at the left and right end that stays as it is while the middle is drawn out to any width; null for
    /// a picture that is painted for each width.
    /// </summary>
    internal virtual float? EndOf(float height) => null;

    /// <summary>Paints into a rectangle on a canvas that counts in points.</summary>
    internal abstract void Paint(SKCanvas canvas, SKRect area);

    /// <summary>Paints what may show a model. A picture that has a <see cref="Model"/> overrides this.</summary>
    /// <param name="studio">takes the photo of the model; none without a window, where nobody sees pictures</param>
    internal virtual void Paint(SKCanvas canvas, SKRect area, Studio? studio) => Paint(canvas, area);
}
