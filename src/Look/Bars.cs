using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum BarColour { Green, Amber, Blue, Red }

/// <summary>Bars of progress look like a runway: a dark strip with dashes. A bar fills from the left.</summary>
public static class Bars
{
    /// <summary>How far the filling lies inside its track, in points.</summary>
    public const float Inset = 3;

    const float LeastWithMarks = 14;

    static readonly (string Top, string Bottom)[] Colours = [("8FDB35", "4FA200"), ("FFE07A", "FFA51E"), ("7DB8FF", "2F6BE6"), ("FF8A7A", "D92020")];
    static readonly Background[] Fills = [.. Colours.Select(colour =>
        new Background((canvas, area) => PaintFill(canvas, area, Hex(colour.Top), Hex(colour.Bottom))) { Radius = Backgrounds.Pill })];

    /// <summary>The empty bar. Its dashes keep their length, so it is painted for each width.</summary>
    public static Picture Track { get; } = new Background(PaintTrack);

    /// <summary>The filled part of a bar. It lies <see cref="Inset"/> inside the track; draw it with <see cref="Engine.Fill.Bar"/>.</summary>
    public static Picture Fill(BarColour colour) => Fills[(int)colour];

    /// <summary>Returns the style of a number on a bar.</summary>
    public static TextStyle Text(float size) => new(size, TextWeight.Black)
    {
        Colour = Colour.White, Outline = new("1B2B44", 0.86f), OutlineWidth = Math.Max(3, size * 0.17f), Wraps = false, Align = TextAlign.Centre,
    };

    static void PaintTrack(SKCanvas canvas, SKRect area)
    {
        float radius = area.Height / 2;
        canvas.Fill(area, radius, Hex("2B3F5E"));
        canvas.InnerShadow(area, radius, 2, 5, Hex("0B1526", 0.67f));
        if (area.Height < LeastWithMarks) return;
        using var dashes = Strokes.Paint(0, 0, White.Fade(0.22f));
        (dashes.Style, dashes.StrokeWidth) = (SKPaintStyle.Stroke, Math.Max(2, area.Height * 0.1f));
        dashes.PathEffect = SKPathEffect.CreateDash([12, 12], 0);
        canvas.DrawLine(area.Left + radius + 6, area.MidY, area.Right - radius, area.MidY, dashes);
    }

    static void PaintFill(SKCanvas canvas, SKRect area, SKColor top, SKColor bottom)
    {
        float radius = area.Height / 2;
        canvas.Fill(area, radius, top, bottom);
        if (area.Height < LeastWithMarks - 2 * Inset) return;
        var light = new SKRect(area.Left + radius * 0.6f, area.Top + area.Height * 0.16f, area.Right - radius * 0.6f, area.Top + area.Height * 0.38f);
        if (light.Width > 0) canvas.Fill(light, Backgrounds.Pill, White.Fade(0.43f));
    }
}
