using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum TagColour { Red, Green, Amber }

/// <summary>Small marks on other things: counts, dots for news, and luggage tags for prices and sales.</summary>
public static class Marks
{
    static readonly (string Top, string Bottom)[] Tags = [("FF7B6B", "DD2A2A"), ("8ED83A", "4C9E05"), ("FFDB63", "FFAE1A")];
    static readonly Background[] LuggageTags = [.. Tags.Select(colour =>
        new Background((canvas, area) => PaintTag(canvas, area, Hex(colour.Top), Hex(colour.Bottom))) { RadiusOfHeight = 0.62f, Reach = 10 })];

    /// <summary>
    /// A red pill with a white ring, 34 points high for a count. Empty and 20 points high, it is the dot that marks something new.
    /// </summary>
    public static Picture Badge { get; } = MakeBadge("E8302E");
    public static Picture GreenBadge { get; } = MakeBadge("54A900");
    public static Picture BlueBadge { get; } = MakeBadge("3F80FF");

    public static TextStyle BadgeText { get; } = new(20, TextWeight.Black) { Colour = Colour.White, Wraps = false, Align = TextAlign.Centre };

    /// <summary>A luggage tag with its hole at the left.</summary>
    public static Picture Tag(TagColour colour) => LuggageTags[(int)colour];

    public static Colour InkOf(TagColour colour) => colour is TagColour.Amber ? Palette.InkOnAmber : Colour.White;

    /// <summary>A dark pill that keeps a count, a time or stars readable on a picture.</summary>
    public static Picture Count { get; } = new Background((canvas, area) =>
        canvas.Fill(area, Backgrounds.Pill, Hex("22334B", 0.88f))) { Radius = Backgrounds.Pill };

    /// <summary>A white pill behind a word, which also serves as a dot, a disc or a bar. Tint it.</summary>
    public static Picture Word { get; } = new Background((canvas, area) => canvas.Fill(area, Backgrounds.Pill, White)) { Radius = Backgrounds.Pill };

    /// <summary>A white patch with round corners. Tint it.</summary>
    public static Picture Patch { get; } = new Background((canvas, area) => canvas.Fill(area, 20, White)) { Radius = 20 };

    /// <summary>The sign of a button that leads to an explanation.</summary>
    public static Picture Info { get; } = new Background((canvas, area) =>
    {
        canvas.Shadow(area, Backgrounds.Pill, 2, 5, 0.27f);
        canvas.Fill(area, Backgrounds.Pill, White);
        canvas.Fill(area.Inset(2.5f), Backgrounds.Pill, Hex("4A88F5"));
        float unit = area.Height;
        canvas.Circle(area.MidX, area.Top + unit * 0.3f, unit * 0.075f, White);
        canvas.Fill(new(area.MidX - unit * 0.065f, area.Top + unit * 0.42f, area.MidX + unit * 0.065f, area.Top + unit * 0.76f), unit * 0.06f, White);
    }) { Natural = new(38, 38), Reach = 6 };

    static Background MakeBadge(string colour) => new((canvas, area) =>
    {
        canvas.Shadow(area, Backgrounds.Pill, 2, 6, 0.35f);
        canvas.Fill(area, Backgrounds.Pill, White);
        canvas.Fill(area.Inset(3), Backgrounds.Pill, Hex(colour).Mix(White, 0.18f), Hex(colour));
    }) { Radius = Backgrounds.Pill, Reach = 8 };

    static void PaintTag(SKCanvas canvas, SKRect area, SKColor top, SKColor bottom)
    {
        float height = area.Height, bevel = height * 0.36f, radius = 9, middle = area.MidY;
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.Left + bevel, area.Top);
        builder.LineTo(area.Right - radius, area.Top);
        builder.QuadTo(area.Right, area.Top, area.Right, area.Top + radius);
        builder.LineTo(area.Right, area.Bottom - radius);
        builder.QuadTo(area.Right, area.Bottom, area.Right - radius, area.Bottom);
        builder.LineTo(area.Left + bevel, area.Bottom);
        builder.QuadTo(area.Left + bevel * 0.7f, area.Bottom, area.Left + bevel * 0.5f, area.Bottom - 4);
        builder.LineTo(area.Left + 2, middle + height * 0.16f);
        builder.QuadTo(area.Left, middle, area.Left + 2, middle - height * 0.16f);
        builder.LineTo(area.Left + bevel * 0.5f, area.Top + 4);
        builder.QuadTo(area.Left + bevel * 0.7f, area.Top, area.Left + bevel, area.Top);
        builder.Close();
        using var shape = builder.Detach();
        canvas.Shadow(shape, 4, 8, 0.31f);
        using (var fill = Strokes.Paint(area.Top, area.Bottom, top, bottom)) canvas.DrawPath(shape, fill);
        using (var rim = Strokes.Paint(0, 0, White.Fade(0.47f)))
        {
            (rim.Style, rim.StrokeWidth) = (SKPaintStyle.Stroke, 2);
            canvas.DrawPath(shape, rim);
        }

        canvas.Circle(area.Left + bevel, middle, height * 0.125f, Hex("22334B", 0.67f));
        canvas.Circle(area.Left + bevel, middle + 1.5f, height * 0.085f, White.Fade(0.78f));
    }
}
