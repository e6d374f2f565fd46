using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>
/// The pictures behind windows and texts: skies for large windows, the dusk behind popups, and veils at the edges of the screen.
/// </summary>
public static class Backdrops
{
    public static Picture Sky { get; } = MakeSky("3C8DE6", "86CBF8", "D4EEFC", "FFF0D2");
    public static Picture ShopSky { get; } = MakeSky("2E9FD8", "7FD3EE", "D4EEFC", "FFF3D0");
    public static Picture EveningSky { get; } = MakeSky("4C54C8", "9A8BEA", "F1C3E4", "FFDFC0");

    /// <summary>
    /// The veil behind popups. It turns the city's day to dusk instead of greying it, and lies under <see cref="DuskCorners"/>.
    /// </summary>
    public static Picture Dusk { get; } = new Background((canvas, _) => canvas.Clear(Hex("66769E"))) { Radius = 0, Darkens = true };

    public static Picture DuskCorners { get; } = new Background((canvas, area) =>
    {
        var middle = new SKPoint(area.MidX, area.MidY);
        using var paint = new SKPaint
        {
            IsDither = true,
            Shader = SKShader.CreateRadialGradient(middle, area.Width * 0.58f, [Hex("101C3A", 0), Hex("101C3A", 0.47f)], null, SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(area, paint);
    });

    /// <summary>A shade for the upper edge of the screen, on which white texts can be read.</summary>
    public static Picture TopVeil { get; } = MakeVeil(0.25f, 0);
    public static Picture BottomVeil { get; } = MakeVeil(0, 0.22f);

    static Background MakeVeil(float top, float bottom) =>
        new((canvas, area) => canvas.Fill(area, 0, Hex("1B2B44", top), Hex("1B2B44", bottom))) { Radius = 0 };

    /// <summary>Makes a sky that fades through four colours. Call this once and keep the picture, because each call makes a new one.</summary>
    /// <param name="radius">the radius of the corners, for a sky that lies on a sheet instead of filling the screen</param>
    public static Picture MakeSky(string top, string upper, string lower, string bottom, float radius = 0) => new Background((canvas, area) =>
    {
        canvas.Save();
        if (radius > 0) canvas.ClipRoundRect(area.Round(radius), antialias: true);
        SKColor[] colours = [Hex(top), Hex(upper), Hex(lower), Hex(bottom)];
        using (var paint = new SKPaint
        {
            IsDither = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, area.Height), colours, [0, 0.42f, 0.8f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(area, paint);
        using (var sun = new SKPaint { Shader = SKShader.CreateRadialGradient(
            new(area.Width * 0.81f, area.Height * 0.13f),
            area.Width * 0.47f,
            [White.Fade(0.59f), White.Fade(0)],
            null,
            SKShaderTileMode.Clamp) })
            canvas.DrawRect(area, sun);

        // Each entry gives the middle of a cloud's foot, the width of the cloud, and the opacity of its head and of its foot. Places and widths
        // are shares of the sky's size.
        (float X, float Y, float Width, float Head, float Foot)[] clouds =
        [
            (0.135f, 0.39f, 0.29f, 0.59f, 0.2f), (0.865f, 0.52f, 0.36f, 0.63f, 0.2f), (0.51f, 0.28f, 0.22f, 0.47f, 0.12f), (0.4f, 0.77f, 0.45f, 0.59f, 0.16f),
            (0.06f, 1.04f, 0.43f, 0.92f, 0.75f), (0.57f, 1.08f, 0.52f, 0.92f, 0.75f), (0.94f, 1.03f, 0.38f, 0.88f, 0.67f),
        ];
        foreach (var cloud in clouds)
            PaintCloud(canvas, area.Width * cloud.X, area.Height * cloud.Y, area.Width * cloud.Width, White.Fade(cloud.Head), White.Fade(cloud.Foot));
        canvas.Restore();
    }) { Natural = new(1920, 1080) };

    /// <summary>Paints a cloud. <paramref name="x"/> and <paramref name="y"/> give the middle of its lower edge.</summary>
    public static void PaintCloud(SKCanvas canvas, float x, float y, float width, SKColor head, SKColor foot)
    {
        float thick = width * 0.143f;
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRect(x - width / 2, y - thick, x + width / 2, y).Round(thick / 2));
        foreach (var (across, up, radius) in ((float, float, float)[])
        [
            (-0.27f, 0.10f, 0.13f),
            (-0.06f, 0.17f, 0.18f),
            (0.17f, 0.12f, 0.145f),
            (0.33f, 0.07f, 0.09f),
        ])
            builder.AddCircle(x + across * width, y - up * width, radius * width);
        using var parts = builder.Detach();
        using var cloud = parts.Simplify();
        using var paint = Strokes.Paint(y - width * 0.35f, y, head, foot);
        canvas.DrawPath(cloud ?? parts, paint);
    }
}
