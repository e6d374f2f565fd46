using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum Rarity { Usual, Unusual, Rare, Unique, Epic }

/// <summary>The frames of cards. The colour of a frame says how rare a thing is, and so does the number of diamonds on its tab.</summary>
public static class Cards
{
    readonly record struct Look(SKColor Top, SKColor Bottom, SKColor Pale, SKColor Tint);

    static readonly Look[] Looks =
    [
        new(Hex("A7AEBE"), Hex("666876"), Hex("F4F8FC"), Hex("D9E4F0")),
        new(Hex("82CE36"), Hex("479300"), Hex("F3FBE6"), Hex("CDEBAA")),
        new(Hex("76ADFF"), Hex("2F6BE6"), Hex("EAF4FF"), Hex("B8D7FF")),
        new(Hex("DAA9FF"), Hex("A352EE"), Hex("F7EEFF"), Hex("DEC4FF")),
        new(Hex("FFD24A"), Hex("F59300"), Hex("FFF8E0"), Hex("FFDD8E")),
    ];

    static readonly Background[] Frames = Each((canvas, area, rarity) => PaintFrame(canvas, area, rarity));
    static readonly Background[] Backs = Each((canvas, area, rarity) => PaintBack(canvas, area, Looks[rarity], rays: true));
    static readonly Background[] PlainBacks = Each((canvas, area, rarity) => PaintBack(canvas, area, Looks[rarity], rays: false));

    static readonly Background[] Tabs = [.. Looks.Select((look, rarity) =>
        new Background((canvas, area) => PaintTab(canvas, area, look, rarity + 1)) { Natural = new(16 + 15 * (rarity + 1), 18) })];

    /// <summary>The frame of a whole card, white inside.</summary>
    public static Picture Frame(Rarity rarity) => Frames[(int)rarity];

    /// <summary>The field behind the item on a card: a pale tint with white rays, or without them, for example on small cards.</summary>
    public static Picture Back(Rarity rarity, bool rays = true) => (rays ? Backs : PlainBacks)[(int)rarity];

    /// <summary>The tab with the diamonds. It hangs from the middle of the upper edge of a card, or of the picture on the card.</summary>
    public static Picture Tab(Rarity rarity) => Tabs[(int)rarity];

    /// <summary>Returns the width of the coloured border around a card of this height, in points.</summary>
    public static float BorderOf(float height) => height < 200 ? 5 : height < 400 ? 6 : 7;

    public static float RadiusOf(float height) => height < 200 ? 22 : height < 400 ? 26 : 30;

    static Background[] Each(Action<SKCanvas, SKRect, int> paint) =>
        [.. Enumerable.Range(0, Looks.Length).Select(rarity => new Background((canvas, area) => paint(canvas, area, rarity)) { Reach = 24 })];

    static void PaintFrame(SKCanvas canvas, SKRect area, int rarity)
    {
        var look = Looks[rarity];
        float radius = RadiusOf(area.Height), border = BorderOf(area.Height);
        canvas.Shadow(area, radius, 7, 16, 0.31f);
        canvas.Fill(area, radius, look.Top, look.Bottom);
        canvas.Fill(area.Inset(border), radius - border, White, White, Hex("F1F5FA"));
    }

    static void PaintTab(SKCanvas canvas, SKRect area, Look look, int count)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Fill(new(area.Left, area.Top - area.Height, area.Right, area.Bottom), area.Height * 0.65f, look.Top, look.Top.Mix(look.Bottom, 0.5f));
        canvas.Restore();
        float step = area.Height * 0.83f, half = area.Height * 0.23f;
        for (int i = 0; i < count; i++)
        {
            canvas.Save();
            canvas.Translate(area.MidX + (i - (count - 1) / 2f) * step, area.MidY);
            canvas.RotateDegrees(45);
            canvas.Fill(new(-half, -half, half, half), 1.6f, White);
            canvas.Restore();
        }
    }

    static void PaintBack(SKCanvas canvas, SKRect area, Look look, bool rays)
    {
        var middle = new SKPoint(area.MidX, area.MidY);
        canvas.Save();
        canvas.ClipRoundRect(area.Round(rays ? 17 : 15), antialias: true);
        using (var tint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, area.Width * 0.75f, [look.Pale, look.Tint], null, SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(area, tint);
        if (rays) PaintRays(canvas, middle, area.Width, White.Fade(0.67f), 12);
        canvas.Restore();
    }

    internal static void PaintRays(SKCanvas canvas, SKPoint middle, float width, SKColor colour, int count)
    {
        using var builder = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            builder.MoveTo(middle);
            builder.LineTo(Ray(i));
            builder.LineTo(Ray(i + 0.5f));
            builder.Close();
        }

        using var shape = builder.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(middle, width * 0.7f, [colour, colour.Fade(0)], null, SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(shape, paint);

        SKPoint Ray(float number)
        {
            var (sin, cos) = MathF.SinCos(number / count * MathF.Tau);
            return new(middle.X + cos * width * 1.2f, middle.Y + sin * width * 1.2f);
        }
    }
}
