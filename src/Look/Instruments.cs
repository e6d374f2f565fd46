using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>Round instruments of a cockpit: the dial of the player's level and the radar of his vehicles.</summary>
public static class Instruments
{
    const float RingWidth = 10;

    /// <summary>The dial of the player's level, 124 points wide. The number of the level stands in its light blue middle.</summary>
    public static Picture Dial { get; } = new Background((canvas, area) =>
    {
        float radius = area.Width / 2;
        canvas.Shadow(area, radius, 6, 16, 0.43f);
        canvas.Circle(area.MidX, area.MidY, radius, White);
        canvas.Circle(area.MidX, area.MidY, radius - 5, Hex("2B3F5E"));
        canvas.Circle(area.MidX, area.MidY, radius - 18, Hex("CDEBFF"), Hex("6DB3F2"));
    }) { Natural = new(124, 124), Reach = 18 };

    /// <summary>
    /// The ring that shows how much of the next level the player has reached. Draw it over the dial with <see cref="Fill.Ring"/>.
    /// </summary>
    public static Picture DialRing { get; } = new Background((canvas, area) =>
    {
        using var ring = Strokes.Paint(area.Top, area.Bottom, Hex("FFE07A"), Hex("FFA51E"));
        (ring.Style, ring.StrokeWidth) = (SKPaintStyle.Stroke, RingWidth);
        canvas.DrawCircle(area.MidX, area.MidY, area.Width / 2 - 11, ring);
    }) { Natural = new(124, 124) };

    /// <summary>The radar of the player's vehicles, 144 points wide.</summary>
    public static Picture Radar { get; } = new Background((canvas, area) =>
    {
        float radius = area.Width / 2, x = area.MidX, y = area.MidY;
        canvas.Shadow(area, radius, 6, 16, 0.43f);
        canvas.Circle(x, y, radius, White);
        using (var glass = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(x, y), radius, [Hex("2E7D6B"), Hex("17443F")], null, SKShaderTileMode.Clamp),
        })
            canvas.DrawCircle(x, y, radius - 6, glass);
        using var lines = Strokes.Paint(0, 0, Hex("8FF0C8", 0.35f));
        (lines.Style, lines.StrokeWidth) = (SKPaintStyle.Stroke, 2);
        canvas.DrawCircle(x, y, radius / 3, lines);
        canvas.DrawCircle(x, y, radius * 0.64f, lines);
        canvas.DrawLine(x - radius + 8, y, x + radius - 8, y, lines);
        canvas.DrawLine(x, y - radius + 8, x, y + radius - 8, lines);
    }) { Natural = new(144, 144), Reach = 18 };

    /// <summary>The beam that turns over the radar.</summary>
    public static Picture RadarBeam { get; } = new Background((canvas, area) =>
    {
        using var beam = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateSweepGradient(new(area.MidX, area.MidY), [Hex("8FF0C8", 0), Hex("8FF0C8", 0), Hex("8FF0C8", 0.67f)], [0, 0.74f, 1]),
        };
        canvas.DrawCircle(area.MidX, area.MidY, area.Width / 2 - 7, beam);
    }) { Natural = new(144, 144) };
}
