using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum Side { Left, Right, Top, Bottom }

/// <summary>Bubbles with a pointer to the thing that they are about: speech on white paper, and hints on dark plates.</summary>
public static class Bubbles
{
    const float Length = 20, HalfWidth = 15;

    static readonly BackgroundFamily<(bool Dark, Side Side, int At)> Made = new(key =>
        new Background((canvas, area) => Paint(canvas, area, key.Dark, key.Side, key.At)) { Reach = 28 });

    /// <param name="side">the side at which the pointer leaves the bubble</param>
    /// <param name="at">the place of the pointer on this side, in points from the left or upper end</param>
    public static Picture Speech(Side side, float at) => Made[(false, side, (int)at)];

    public static Picture Hint(Side side, float at) => Made[(true, side, (int)at)];

    /// <summary>A large arrow that points down, 72 points wide and 80 points high. Turn it for the other directions.</summary>
    public static Picture Arrow { get; } = new Background(PaintArrow) { Natural = new(72, 80), Reach = 20 };

    static void Paint(SKCanvas canvas, SKRect area, bool dark, Side side, float at)
    {
        using var shape = Shape(area, side, at);
        canvas.Shadow(shape, 8, 18, 0.39f);
        using (var fill = dark
            ? Strokes.Paint(area.Top, area.Bottom, Hex("3D587F"), Hex("2C4263"), Hex("243750"))
            : Strokes.Paint(area.Top, area.Bottom, White, Hex("F2F6FB")))
            canvas.DrawPath(shape, fill);
        using var rim = dark ? Strokes.Paint(area.Top, area.Bottom, White.Fade(0.39f), White.Fade(0.12f)) : Strokes.Paint(0, 0, White);
        (rim.Style, rim.StrokeWidth) = (SKPaintStyle.Stroke, 2);
        canvas.DrawPath(shape, rim);
    }

    static SKPath Shape(SKRect area, Side side, float at)
    {
        using var body = new SKPathBuilder();
        body.AddRoundRect(area.Round(26));
        using var pointer = new SKPathBuilder();
        pointer.MoveTo(-HalfWidth, 2);
        pointer.LineTo(-3, 3 - Length);
        pointer.QuadTo(0, -Length, 3, 3 - Length);
        pointer.LineTo(HalfWidth, 2);
        pointer.Close();
        var (degrees, x, y) = side switch
        {
            Side.Top => (0, area.Left + at, area.Top),
            Side.Bottom => (180, area.Left + at, area.Bottom),
            Side.Left => (270, area.Left, area.Top + at),
            _ => (90, area.Right, area.Top + at),
        };
        using var first = body.Detach();
        using var second = pointer.Detach();
        second.Transform(SKMatrix.CreateRotationDegrees(degrees).PostConcat(SKMatrix.CreateTranslation(x, y)));
        return first.Op(second, SKPathOp.Union);
    }

    static void PaintArrow(SKCanvas canvas, SKRect area)
    {
        // The stroke around the arrow needs room, too, so the arrow is smaller than the picture.
        float size = area.Height * 0.8f, half = size * 0.5f, x = area.MidX, tip = area.Bottom - size * 0.14f;
        using var builder = new SKPathBuilder();
        builder.MoveTo(x, tip);
        builder.LineTo(x + half, tip - half * 0.95f);
        builder.LineTo(x + half * 0.48f, tip - half * 0.95f);
        builder.LineTo(x + half * 0.48f, tip - size);
        builder.LineTo(x - half * 0.48f, tip - size);
        builder.LineTo(x - half * 0.48f, tip - half * 0.95f);
        builder.LineTo(x - half, tip - half * 0.95f);
        builder.Close();
        using var arrow = builder.Detach();
        using (var shadow = Blurred(Shade.Fade(0.43f), 12))
        {
            shadow.Style = SKPaintStyle.StrokeAndFill;
            shadow.StrokeWidth = size * 0.26f;
            shadow.StrokeJoin = SKStrokeJoin.Round;
            canvas.Save();
            canvas.Translate(0, 7);
            canvas.DrawPath(arrow, shadow);
            canvas.Restore();
        }

        using var white = Strokes.Paint(0, 0, White);
        white.Style = SKPaintStyle.StrokeAndFill;
        white.StrokeWidth = size * 0.26f;
        white.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(arrow, white);
        using var amber = Strokes.Paint(tip - size, tip, Hex("FFDB63"), Hex("FF9A0A"));
        amber.Style = SKPaintStyle.StrokeAndFill;
        amber.StrokeWidth = size * 0.1f;
        amber.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(arrow, amber);
    }
}
