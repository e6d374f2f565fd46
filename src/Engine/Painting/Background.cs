using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Paints a surface into a rectangle, which is given in points.</summary>
delegate void PaintBackground(SKCanvas canvas, SKRect area);

/// <summary>
/// A background of the interface kit. Its colours run from top to bottom, so it is painted anew for each height. If it has round corners, its
/// middle is stretched to any width.
/// </summary>
sealed class Background(PaintBackground paint) : Picture
{
    public override Vector2 Size => Natural;

    /// <summary>The size in points that suits the background best.</summary>
    public Vector2 Natural { get; init; } = new(64, 64);

    /// <summary>
    /// The radius of the corners in points, at most half of the height. Null when <see cref="RadiusOfHeight"/> gives the radius, or when the
    /// middle must not be stretched. A background whose middle must not be stretched is painted anew for each width, too.
    /// </summary>
    public float? Radius { get; init; }

    /// <summary>The radius of the corners as a share of the height. It counts only when <see cref="Radius"/> is null.</summary>
    public float RadiusOfHeight { get; init; }

    /// <summary>How far shadows and rings reach beyond the rectangle, in points.</summary>
    public float Reach { get; init; }

    public bool Darkens { get; init; }

    internal override float BleedOf(float height) => Reach;
    internal override bool Multiplies => Darkens;

    // Shadows fade beside a corner, so the middle begins a little further in.
    internal override float? EndOf(float height) => (Radius, RadiusOfHeight) switch
    {
        ({ } radius, _) => Math.Min(radius, height / 2) + Reach / 2 + 2,
        (null, > 0) => RadiusOfHeight * height + Reach / 2 + 2,
        _ => null,
    };

    internal override void Paint(SKCanvas canvas, SKRect area) => paint(canvas, area);
}

/// <summary>Makes each surface once. Views that ask for the same surface share its painting.</summary>
sealed class BackgroundFamily<TKey>(Func<TKey, Background> make) where TKey : notnull
{
    readonly System.Collections.Concurrent.ConcurrentDictionary<TKey, Background> _made = new();

    public Background this[TKey key] => _made.GetOrAdd(key, make);
}
