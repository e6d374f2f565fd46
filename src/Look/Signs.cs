using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum SignColour { Amber, Green, Blue, Red, White, DeepGreen }

/// <summary>
/// The round signs that stand over buildings and vehicles. Each has a disc for the picture, and below the disc a pointer. The tip of the
/// pointer is the middle of the sign's lower edge.
/// </summary>
public static class Signs
{
    /// <summary>The width of the disc, and the height of the pointer below it, in points.</summary>
    public const float Disc = 92, Pointer = 24;

    const float Rim = 4, CoreInset = 13, RingInset = 10.5f, RingWidth = 9;

    static readonly SKColor[] Colours = [Hex("FFC34E"), Hex("88C34D"), Hex("79A7FF"), Hex("E22E2E"), White, Hex("54A900")];

    static readonly Background[]
        Lit = [.. Colours.Select(colour => PaintBody(colour, isLit: true))],
        Plain = [.. Colours.Select(colour => PaintBody(colour, isLit: false))],
        Cores = [.. Colours.Select(PaintCore)];

    /// <summary>A sign for a coloured picture. A light in its middle sets off pictures of a similar colour.</summary>
    public static Picture Of(SignColour colour) => Lit[(int)colour];

    /// <summary>A sign for a white symbol.</summary>
    public static Picture Command(SignColour colour) => Plain[(int)colour];

    /// <summary>The middle of the disc in another colour. Draw it over the disc.</summary>
    public static Picture Core(SignColour colour) => Cores[(int)colour];

    /// <summary>The ring that shows on a sign how much of the work is done. Draw it over the disc, with <see cref="Fill.Ring"/>.</summary>
    public static Picture Progress { get; } = PaintRing(Hex("2F3039"));

    /// <summary>The ring that shows how much time has passed or is left. Draw it with <see cref="Fill.Ring"/>.</summary>
    public static Picture Timer { get; } = PaintRing(Hex("FFE07A"), Hex("FFAA1C"));

    static Background PaintRing(params SKColor[] colours) => new((canvas, area) =>
    {
        using var ring = Strokes.Paint(area.Top, area.Bottom, colours);
        (ring.Style, ring.StrokeWidth) = (SKPaintStyle.Stroke, RingWidth);
        canvas.DrawCircle(area.MidX, area.MidY, area.Width / 2 - RingInset, ring);
    }) { Natural = new(Disc, Disc) };

    static Background PaintCore(SKColor colour) => new((canvas, area) =>
        canvas.Circle(area.MidX, area.MidY, area.Width / 2 - CoreInset, colour.Mix(White, 0.1f), colour)) { Natural = new(Disc, Disc) };

    static Background PaintBody(SKColor colour, bool isLit) => new((canvas, area) =>
    {
        float radius = area.Width / 2, tip = area.Bottom;
        var middle = new SKPoint(area.MidX, area.Top + radius);
        using (var shadow = Blurred(Shade.Fade(0.45f), 12))
        {
            canvas.DrawOval(middle.X, tip + 3, radius * 0.43f, 7, shadow);
            canvas.DrawCircle(middle.X, middle.Y + 6, radius, shadow);
        }

        using var builder = new SKPathBuilder();
        builder.MoveTo(middle.X - 20, middle.Y + radius - 9);
        builder.LineTo(middle.X - 3, tip - 3);
        builder.QuadTo(middle.X, tip, middle.X + 3, tip - 3);
        builder.LineTo(middle.X + 20, middle.Y + radius - 9);
        builder.Close();
        using var pointer = builder.Detach();
        using var rim = Strokes.Paint(0, 0, White);
        canvas.DrawPath(pointer, rim);
        canvas.DrawCircle(middle, radius, rim);

        using var face = Strokes.Paint(area.Top, tip, colour.Mix(White, 0.14f), colour);
        canvas.Save();
        canvas.Translate(0, -Rim * 1.6f);
        canvas.DrawPath(pointer, face);
        canvas.Restore();
        canvas.DrawCircle(middle, radius - Rim, face);
        if (!isLit) return;

        SKColor[] fading = [White.Fade(0.6f), White.Fade(0.4f), White.Fade(0)];
        using var light = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(middle, radius - Rim, fading, [0, 0.45f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, radius - Rim, light);
    }) { Natural = new(Disc, Disc + Pointer), Reach = 14 };
}
