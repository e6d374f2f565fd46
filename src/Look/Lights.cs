/*
 * Paints white shapes for celebrations, each kept as one shared picture with a natural size. Rays,
 * glow and spark take their soft light from the same radial gradient, which differs only in
 * strength. Its radius is half the width of the area, so the shapes are meant for square areas.
 */
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>White rays and sparks for rewards and other proud moments. Tint them in the colour that suits the moment.</summary>
public static class Lights
{
    /// <summary>
    /// An even number, so that wide and narrow rays still alternate where the last one meets the
    /// first.
    /// </summary>
    const int Rays = 14;

    /// <summary>Rays that grow fainter towards their ends. They look best when they turn slowly.</summary>
    public static Picture Glory { get; } = new Background((canvas, area) =>
    {
        float radius = area.Width / 2;
        using var paint = Fading(area, 0.9f);
        using var builder = new SKPathBuilder();
        for (int i = 0; i < Rays; i++)
        {
            // Rays start about 25.7 degrees apart. Even ones are about 12.9 degrees wide and odd
            // ones 7.7, which leaves gaps of about 15.4.
            float at = MathF.Tau * i / Rays, half = MathF.PI / Rays * (i % 2 == 0 ? 0.5f : 0.3f);
            builder.MoveTo(area.MidX, area.MidY);
            builder.LineTo(area.MidX + radius * MathF.Cos(at - half), area.MidY + radius * MathF.Sin(at - half));
            builder.LineTo(area.MidX + radius * MathF.Cos(at + half), area.MidY + radius * MathF.Sin(at + half));
            builder.Close();
        }

        using var shape = builder.Detach();
        canvas.DrawPath(shape, paint);
    }) { Natural = new(512, 512) };

    public static Picture Glow { get; } = new Background((canvas, area) =>
    {
        using var paint = Fading(area, 0.8f);
        // The gradient is fully transparent from the radius outwards, so the corners of this
        // rectangle stay empty and the glow looks round.
        canvas.DrawRect(area, paint);
    }) { Natural = new(256, 256) };

    /// <summary>A spark with four points.</summary>
    public static Picture Star { get; } = new Background((canvas, area) =>
    {
        // The waist sets how slim the spark is. At 64 points it is 5.12, which pulls each curve in
        // to about 10.6 points beside and above or below the middle; a larger factor makes the
        // spark fatter.
        float radius = area.Width / 2, waist = radius * 0.16f;
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.Top);
        builder.QuadTo(area.MidX + waist, area.MidY - waist, area.Right, area.MidY);
        builder.QuadTo(area.MidX + waist, area.MidY + waist, area.MidX, area.Bottom);
        builder.QuadTo(area.MidX - waist, area.MidY + waist, area.Left, area.MidY);
        builder.QuadTo(area.MidX - waist, area.MidY - waist, area.MidX, area.Top);
        builder.Close();
        using var shape = builder.Detach();
        using var glow = Fading(area, 0.5f);
        // The glow goes first, so that the solid spark lies on top of it.
        canvas.DrawRect(area, glow);
        using var paint = Strokes.Paint(0, 0, White);
        canvas.DrawPath(shape, paint);
    }) { Natural = new(64, 64) };

    /// <summary>A snippet of paper that flies at a celebration.</summary>
    public static Picture Confetti { get; } = new Background((canvas, area) => canvas.Fill(area, 3, White)) { Natural = new(24, 14) };

    /// <summary>
    /// The caller owns the paint and must dispose of it. A strength of 0.9 gives 0.9 in the middle,
    /// 0.405 halfway and 0 at the edge.
    /// </summary>
    static SKPaint Fading(SKRect area, float strength) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(
            new(area.MidX, area.MidY),
            area.Width / 2,
            [White.Fade(strength), White.Fade(strength * 0.45f), White.Fade(0)],
            [0, 0.5f, 1],
            SKShaderTileMode.Clamp),
    };
}
