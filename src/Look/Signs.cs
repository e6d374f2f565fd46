using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum SignColour { Coins, City, Transport, Trouble }

/// <summary>
/// The round signs that stand over buildings and vehicles. Each has a disc for the picture, and below the disc a pointer. The tip of the
/// pointer is the middle of the sign's lower edge.
/// </summary>
public static class Signs
{
    /// <summary>The width of the disc, and the height of the pointer below it, in points.</summary>
    public const float Disc = 92, Pointer = 24;

    const float Rim = 6, Ring = 7, TimerRing = 9;

    static readonly SKColor[] Colours = [Hex("FFC34E"), Hex("88C34D"), Hex("79A7FF"), Hex("E22E2E")];
    static readonly Background[] Plain = Each(PaintPlain), Filled = Each(PaintFilled), Timed = Each(PaintTimed);

    /// <summary>A pale disc in a coloured ring, for a coloured picture.</summary>
    public static Picture Of(SignColour colour) => Plain[(int)colour];

    /// <summary>A disc full of colour, for a white symbol, or for something that is finished.</summary>
    public static Picture Command(SignColour colour) => Filled[(int)colour];

    /// <summary>A sign for something that takes its time; draw <see cref="Timer"/> over it.</summary>
    public static Picture Waiting(SignColour colour) => Timed[(int)colour];

    /// <summary>
    /// The ring that shows how much time has passed or is left. Draw it with <see cref="Fill.Ring"/>, and on a sign only over the disc.
    /// </summary>
    public static Picture Timer { get; } = new Background((canvas, area) =>
    {
        using var ring = Strokes.Paint(area.Top, area.Bottom, Hex("FFE07A"), Hex("FFAA1C"));
        (ring.Style, ring.StrokeWidth) = (SKPaintStyle.Stroke, TimerRing);
        canvas.DrawCircle(area.MidX, area.MidY, area.Width / 2 - 8.5f, ring);
    }) { Natural = new(Disc, Disc) };

    static Background[] Each(Action<SKCanvas, SKPoint, float, SKColor> paint) => [.. Colours.Select(colour => new Background((canvas, area) =>
    {
        float radius = area.Width / 2;
        var middle = new SKPoint(area.MidX, area.Top + radius);
        PaintBody(canvas, middle, radius, area.Bottom);
        paint(canvas, middle, radius, colour);
    }) { Natural = new(Disc, Disc + Pointer), Reach = 14 })];

    static void PaintBody(SKCanvas canvas, SKPoint middle, float radius, float tip)
    {
        using (var shadow = Blurred(Shade.Fade(0.35f), 12))
        {
            canvas.DrawOval(middle.X, tip + 3, radius * 0.43f, 7, shadow);
            canvas.DrawCircle(middle.X, middle.Y + 8, radius, shadow);
        }

        using var builder = new SKPathBuilder();
        builder.MoveTo(middle.X - 17, middle.Y + radius - 9);
        builder.LineTo(middle.X - 3, tip - 3);
        builder.QuadTo(middle.X, tip, middle.X + 3, tip - 3);
        builder.LineTo(middle.X + 17, middle.Y + radius - 9);
        builder.Close();
        using var pointer = builder.Detach();
        using var white = Strokes.Paint(0, 0, White);
        canvas.DrawPath(pointer, white);
        canvas.DrawCircle(middle, radius, white);
    }

    static void PaintPlain(SKCanvas canvas, SKPoint middle, float radius, SKColor colour)
    {
        canvas.Circle(middle.X, middle.Y, radius - Rim, colour.Mix(White, 0.12f), colour.Mix(Hex("22334B"), 0.1f));
        canvas.Circle(middle.X, middle.Y, radius - Rim - Ring, colour.Mix(White, 0.88f), colour.Mix(White, 0.55f));
    }

    static void PaintFilled(SKCanvas canvas, SKPoint middle, float radius, SKColor colour) =>
        canvas.Circle(middle.X, middle.Y, radius - Rim, colour.Mix(White, 0.22f), Darker(colour));

    static SKColor Darker(SKColor colour) => new((byte)(colour.Red * 0.66f), (byte)(colour.Green * 0.74f), (byte)(colour.Blue * 0.66f));

    static void PaintTimed(SKCanvas canvas, SKPoint middle, float radius, SKColor colour)
    {
        canvas.Circle(middle.X, middle.Y, radius - 4, Hex("2B3F5E"));
        canvas.Circle(middle.X, middle.Y, radius - 15, colour.Mix(White, 0.6f), colour.Mix(White, 0.15f));
    }
}
