using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Paints a surface into its rectangle, in points.</summary>
delegate void PaintBackground(SKCanvas canvas, SKRect area);

/// <summary>
/// A background of the interface kit. It is painted for each height in which it stands, since its colours run from top
/// to bottom, and drawn out to any width.
/// </summary>
sealed class Background(PaintBackground paint) : Picture
{
    public override Vector2 Size => Natural;

    /// <summary>For those that have a size of their own.</summary>
    public Vector2 Natural { get; init; } = new(64, 64);

    /// <summary>Radius of its corners, cut to half its height. Without one, it is painted for each width, too.</summary>
    public float? Radius { get; init; }

    /// <summary>Radius as a part of the height.</summary>
    public float RadiusOfHeight { get; init; }

    /// <summary>Room for shadows and rings outside the rectangle.</summary>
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

/// <summary>Makes each surface once: views that ask for the same one share its painting.</summary>
sealed class BackgroundFamily<TKey>(Func<TKey, Background> make) where TKey : notnull
{
    readonly System.Collections.Concurrent.ConcurrentDictionary<TKey, Background> _made = new();

    public Background this[TKey key] => _made.GetOrAdd(key, make);
}
