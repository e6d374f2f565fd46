using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum SkyColour { Blue, Teal, Rose, Violet, Gold }

/// <summary>The picture of a card, with round corners. A thing that does not fill the card stands before a sky.</summary>
public sealed class Scenery : Picture
{
    const float Radius = 22;

    static readonly (string Top, string Bottom)[] Skies =
    [
        ("55ACF4", "D9F0FC"),
        ("36B9CC", "C9F0E2"),
        ("FF9782", "FFE6B5"),
        ("A98BF2", "F0E4FF"),
        ("F7B64A", "FFF3CF"),
    ];
    static readonly ConcurrentDictionary<(Picture, SkyColour?, float), Scenery> Made = new();

    readonly Picture _picture;
    readonly SkyColour? _sky;
    readonly float _share;

    Scenery(Picture picture, SkyColour? sky, float share)
    {
        _picture = picture;
        _sky = sky;
        _share = share;
    }

    public override Vector2 Size => _picture.Size;

    internal override ModelPicture? Model => _picture.Model;

    /// <summary>Shows a thing before a sky.</summary>
    /// <param name="share">the share of the card's picture that the thing takes</param>
    public static Picture Of(Picture thing, SkyColour sky, float share = 0.92f) =>
        Made.GetOrAdd((thing, sky, share), key => new(key.Item1, key.Item2, key.Item3));

    /// <summary>Shows a poster that fills the card.</summary>
    public static Picture Of(Picture poster) => Made.GetOrAdd((poster, null, 1), key => new(key.Item1, null, 1));

    internal override void Paint(SKCanvas canvas, SKRect area) => Paint(canvas, area, studio: null);

    internal override void Paint(SKCanvas canvas, SKRect area, Studio? studio)
    {
        canvas.Save();
        canvas.ClipRoundRect(area.Round(Radius), antialias: true);
        if (_sky is { } sky) PaintSky(canvas, area, Skies[(int)sky]);
        _picture.Paint(canvas, _sky is null ? Fill(area) : Middle(area), studio);
        canvas.Restore();
    }

    static void PaintSky(SKCanvas canvas, SKRect area, (string Top, string Bottom) sky)
    {
        canvas.Fill(area, 0, Hex(sky.Top), Hex(sky.Bottom));
        Backdrops.PaintCloud(canvas, area.Left + area.Width * 0.12f, area.Top + area.Height * 0.36f, area.Width * 0.42f, White.Fade(0.75f), White.Fade(0.3f));
        Backdrops.PaintCloud(canvas, area.Left + area.Width * 0.92f, area.Top + area.Height * 0.46f, area.Width * 0.36f, White.Fade(0.6f), White.Fade(0.2f));
    }

    /// <summary>Returns the place of a thing that stands before the sky.</summary>
    SKRect Middle(SKRect area)
    {
        float side = Math.Min(area.Width, area.Height) * _share;
        return SKRect.Create(area.MidX - side / 2, area.MidY - side / 2, side, side);
    }

    /// <summary>
    /// Returns the rectangle in which a poster covers the whole area. The parts beyond the area are cut off evenly at both ends.
    /// </summary>
    SKRect Fill(SKRect area)
    {
        var size = Size * Math.Max(area.Width / Size.X, area.Height / Size.Y);
        return SKRect.Create(area.MidX - size.X / 2, area.MidY - size.Y / 2, size.X, size.Y);
    }
}
