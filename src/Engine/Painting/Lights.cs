/*
 * Paints two white lights, a wheel of rays and a round glow. Both take their paint from Fading,
 * whose gradient reaches zero at half the width of the area, so neither ends in a hard edge.
 */
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Engine;

/// <summary>Light behind something to be proud of. White: tint it.</summary>
public static class Lights
{
    const int Rays = 14;

    /// <summary>Rays that end in nothing. They look best when they turn slowly.</summary>
    public static Picture Glory { get; } = new Ground((canvas, area) =>
    {
        float radius = area.Width / 2;
        using var paint = Fading(area, 0.9f);
        using var builder = new SKPathBuilder();
        for (int i = 0; i < Rays; i++)
        {
            // With 14 rays, the centres lie 25.7 degrees apart; even rays span 12.9 degrees and
            // odd ones 7.7. An odd number of rays would put two wide ones side by side where the
            // circle closes.
            float at = MathF.Tau * i / Rays, half = MathF.PI / Rays * (i % 2 == 0 ? 0.5f : 0.3f);
            builder.MoveTo(area.MidX, area.MidY);
            builder.LineTo(area.MidX + radius * MathF.Cos(at - half), area.MidY + radius * MathF.Sin(at - half));
            builder.LineTo(area.MidX + radius * MathF.Cos(at + half), area.MidY + radius * MathF.Sin(at + half));
            builder.Close();
        }

        using var shape = builder.Detach();
        canvas.DrawPath(shape, paint);
    }) { Natural = new(512, 512) };

    public static Picture Glow { get; } = new Ground((canvas, area) =>
    {
        using var paint = Fading(area, 0.8f);
        canvas.DrawRect(area, paint);
    }) { Natural = new(256, 256) };

    /// <summary>
    /// A strength of 0.8 gives opacities of 0.8, 0.36 and 0; Clamp keeps the corners beyond the
    /// radius at 0.
    /// </summary>
    static SKPaint Fading(SKRect area, float strength) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(
            new(area.MidX, area.MidY), area.Width / 2, [White.Fade(strength), White.Fade(strength * 0.45f), White.Fade(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp),
    };
}
