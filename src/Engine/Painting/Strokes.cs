using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>The few strokes that all surfaces are painted with: round corners, colours that run from top to bottom, light from above.</summary>
static class Strokes
{
    public static readonly SKColor White = SKColors.White;
    public static readonly SKColor Shade = Hex("14233C");

    public static SKColor Hex(string hex, float opacity = 1) => SKColor.Parse(hex).Fade(opacity);

    public static SKColor Fade(this SKColor colour, float opacity) => colour.WithAlpha((byte)MathF.Round(colour.Alpha * opacity));

    public static SKColor Mix(this SKColor a, SKColor b, float part) => new(
        (byte)(a.Red + (b.Red - a.Red) * part),
        (byte)(a.Green + (b.Green - a.Green) * part),
        (byte)(a.Blue + (b.Blue - a.Blue) * part),
        (byte)(a.Alpha + (b.Alpha - a.Alpha) * part));

    public static SKRect Inset(this SKRect area, float by) => new(area.Left + by, area.Top + by, area.Right - by, area.Bottom - by);

    public static SKRoundRect Round(this SKRect area, float radius) => new(area, Math.Clamp(radius, 0, Math.Min(area.Width, area.Height) / 2));

    /// <summary>Makes a paint of one colour, or of several colours that change evenly from one height to another.</summary>
    public static SKPaint Paint(float top, float bottom, params SKColor[] colours) => new()
    {
        IsAntialias = true,
        IsDither = colours.Length > 1,
        Color = colours.Length > 1 ? White : colours[0],
        Shader = colours.Length > 1 ? SKShader.CreateLinearGradient(new(0, top), new(0, bottom), colours, null, SKShaderTileMode.Clamp) : null,
    };

    public static SKPaint Blurred(SKColor colour, float blur) => new()
    {
        IsAntialias = true,
        Color = colour,
        MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2),
    };

    public static void Fill(this SKCanvas canvas, SKRect area, float radius, params SKColor[] colours)
    {
        using var paint = Paint(area.Top, area.Bottom, colours);
        canvas.DrawRoundRect(area.Round(radius), paint);
    }

    /// <summary>Draws a line along the inside of the border.</summary>
    public static void Rim(this SKCanvas canvas, SKRect area, float radius, float width, params SKColor[] colours)
    {
        using var paint = Paint(area.Top, area.Bottom, colours);
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, width);
        float limited = Math.Min(radius, Math.Min(area.Width, area.Height) / 2);
        canvas.DrawRoundRect(area.Inset(width / 2).Round(limited - width / 2), paint);
    }

    public static void Circle(this SKCanvas canvas, float x, float y, float radius, params SKColor[] colours)
    {
        using var paint = Paint(y - radius, y + radius, colours);
        canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Shadow(this SKCanvas canvas, SKRect area, float radius, float drop, float blur, float opacity)
    {
        using var paint = Blurred(Shade.Fade(opacity), blur);
        area.Offset(0, drop);
        canvas.DrawRoundRect(area.Round(radius), paint);
    }

    public static void Shadow(this SKCanvas canvas, SKPath shape, float drop, float blur, float opacity)
    {
        using var paint = Blurred(Shade.Fade(opacity), blur);
        canvas.Save();
        canvas.Translate(0, drop);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>Draws the shadow that the upper border throws into a hollow.</summary>
    public static void InnerShadow(this SKCanvas canvas, SKRect area, float radius, float drop, float blur, SKColor colour)
    {
        using var hollow = area.Round(radius);
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRect(area.Inset(-60));
        builder.AddRoundRect(hollow);
        using var around = builder.Detach();
        using var paint = Blurred(colour, blur);
        canvas.Save();
        canvas.ClipRoundRect(hollow, antialias: true);
        canvas.Translate(0, drop);
        canvas.DrawPath(around, paint);
        canvas.Restore();
    }

    /// <summary>
    /// Draws a picture in a smaller place, so that it looks neither blurred nor jagged. While the picture is at least twice as wide and twice
    /// as high as its place, it is halved. Then a cubic filter brings it to the size of the place.
    /// </summary>
    public static void DrawShrunk(this SKCanvas canvas, SKImage image, SKRect area, SKPaint? paint)
    {
        var scale = canvas.TotalMatrix;
        int width = Math.Max(1, (int)MathF.Round(area.Width * scale.ScaleX)), height = Math.Max(1, (int)MathF.Round(area.Height * scale.ScaleY));
        var current = image;
        while (current.Width >= 2 * width && current.Height >= 2 * height) Resize(current.Width / 2, current.Height / 2, new(SKFilterMode.Linear));
        if (current.Width != width || current.Height != height) Resize(width, height, new(SKCubicResampler.Mitchell));
        canvas.DrawImage(current, area, new SKSamplingOptions(SKFilterMode.Linear), paint);
        if (current != image) current.Dispose();

        void Resize(int toWidth, int toHeight, SKSamplingOptions sampling)
        {
            using var bitmap = new SKBitmap(new SKImageInfo(toWidth, toHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
            bitmap.Erase(SKColors.Transparent);
            using (var smaller = new SKCanvas(bitmap)) smaller.DrawImage(current, new SKRect(0, 0, toWidth, toHeight), sampling);
            if (current != image) current.Dispose();
            current = SKImage.FromBitmap(bitmap);
        }
    }
}
