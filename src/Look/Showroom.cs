using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>The background of windows that show vehicles: a pale apron before the sky, with the airport in the haze at its far end.</summary>
public static class Showroom
{
    /// <summary>The distance from the upper edge of <see cref="Floor"/> down to the horizon, in points.</summary>
    public const float SkylineHeight = 150;

    static readonly SKColor Far = Hex("9CCBEF"), Near = Hex("7FB5E3");

    public static Picture Floor { get; } = new Background((canvas, area) =>
    {
        float horizon = area.Top + SkylineHeight;
        PaintSkyline(canvas, area, horizon);
        canvas.Fill(new(area.Left, horizon, area.Right, area.Bottom), 0, Hex("E9F4FD"), Hex("C5D8EC"), Hex("9DB5D3"), Hex("8AA3C4"));
        canvas.Fill(new(area.Left, horizon - 2, area.Right, horizon + 12), 0, Hex("A9D59A"), Hex("BFE0B4"));
        PaintJoints(canvas, area, horizon);
    }) { Natural = new(1920, 900) };

    static void PaintSkyline(SKCanvas canvas, SKRect area, float horizon)
    {
        // For each house the distance from the middle of the screen, its width and its height.
        (float X, float Width, float Height)[] houses =
            [(-900, 60, 70), (-820, 70, 100), (-90, 46, 58), (-36, 52, 84), (24, 56, 48), (760, 64, 92), (840, 70, 60)];
        foreach (var house in houses) Block(house.X, house.Width, house.Height, 5, Far);
        for (float x = area.Left; x < area.Right; x += 37) canvas.Circle(x, horizon, 17 + 7 * MathF.Sin(x * 0.31f), Hex("98CDB4"));

        foreach (float hangar in (float[])[-410, -270])
        {
            Block(hangar, 130, 66, 54, Near);
            Block(hangar, 76, 34, 4, Far);
        }

        Block(270, 220, 44, 10, Near);
        Block(390, 20, 110, 0, Near);
        canvas.Fill(new(area.MidX + 362, horizon - 132, area.MidX + 418, horizon - 98), 11, Near);
        canvas.Fill(new(area.MidX + 369, horizon - 123, area.MidX + 411, horizon - 111), 4, Hex("D4EEFC"));
        canvas.Fill(new(area.MidX + 178, horizon - 32, area.MidX + 362, horizon - 20), 4, Hex("D4EEFC"));

        // Paints a house. The floor hides its lower corners.
        void Block(float x, float width, float height, float radius, SKColor colour) =>
            canvas.Fill(new(area.MidX + x - width / 2, horizon - height, area.MidX + x + width / 2, horizon + 60), radius, colour);
    }

    static void PaintJoints(SKCanvas canvas, SKRect area, float horizon)
    {
        float far = horizon + 12;
        using var joint = Paint(far, area.Bottom, White.Fade(0.1f), White.Fade(0.4f), White.Fade(0.2f));
        joint.StrokeWidth = 2;
        for (int line = -12; line <= 12; line++) canvas.DrawLine(area.MidX + line * 130, far, area.MidX + line * 620, area.Bottom, joint);
        for (float depth = 22; far + depth < area.Bottom; depth = depth * 1.55f + 14) canvas.DrawLine(area.Left, far + depth, area.Right, far + depth, joint);
    }
}
