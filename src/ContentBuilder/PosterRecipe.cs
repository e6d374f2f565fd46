/*
 * Turns lines of text into layers painted over one another on a single bitmap and saves it as
 * WebP. Make hands each line to Draw, which sorts its words into numbers and colours and picks a
 * painter by the first word and by how many values there are. The painters work in pixels, so Draw
 * first multiplies the shares by the size of the picture. Random shapes use a fixed seed or one
 * from the recipe, so that the same recipe gives the same picture.
 */
using System.Globalization;
using Ostrevia.Engine;
using Ostrevia.Look;
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Paints the posters, such as those of destinations, while the game is built. Each line of a recipe is a layer, from back to front. Places and
/// sizes are shares of the picture, and places are measured from its upper left corner:
/// <code>
/// sky 2FA8EE 7FD4F7 D6F4FB          colours from top to bottom
/// sun .8 .22 FFF4C2                 its middle and its colour
/// stars 40                          the number of stars
/// cloud .2 .3 .36                   the middle of its foot, and its width
/// hills .62 .2 8CCFC9 5FB3B8 5      foot, height, two colours, and any number, which decides the shape
/// peaks .78 .56 9DB9DE C9DDF2 11    the same for steep mountains with snow
/// sea .58 34C3DC 1490C4             its upper edge and two colours; it reaches down to the lower edge
/// shore .84 FFE9AE F6CB79           sand that rises to the right: its edge and two colours
/// lighthouse .78 .5 .7              its middle and its height
/// 1f334 .9 .5 .78 flip              a thing by the code of its emoji, with its middle and its height; "flip" mirrors it
/// </code>
/// </summary>
public sealed class PosterRecipe(string packages)
{
    /// <summary>
    /// The size in pixels. Some details, such as the sun's radius and the surf's width, are fixed
    /// in pixels too and do not follow a change here.
    /// </summary>
    const int Width = 784, Height = 440;

    /// <summary>
    /// Writes the picture. If this is the large picture of an entity, the method also cuts out a square part, which becomes the small picture.
    /// Returns the layer that could not be read, or null.
    /// </summary>
    public string? Make(IEnumerable<string> layers, string assets, string name)
    {
        string folder = Path.Combine(assets, "pictures", "posters");
        Directory.CreateDirectory(folder);
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            // The first unreadable layer ends the work before anything is saved, so a picture from
            // an earlier run stays as it is.
            foreach (string layer in layers)
                if (!Draw(canvas, layer.Split(' ', StringSplitOptions.RemoveEmptyEntries))) return layer;
        }

        Save(bitmap, Path.Combine(folder, $"{name}.webp"));
        if (!name.StartsWith(Assets.Large)) return null;
        using var square = new SKBitmap();
        // The cut spans the full height and lies right of the middle: 784 * 9 / 10 is 705 in whole
        // numbers, less 440 gives 265, so it covers the columns from 265 to 705. The subset shares
        // the pixels of the bitmap, which must therefore stay alive until the square is saved.
        bitmap.ExtractSubset(square, SKRectI.Create(Width * 9 / 10 - Height, 0, Height, Height));
        Save(square, Path.Combine(folder, $"{name[Assets.Large.Length..]}.webp"));
        return null;
    }

    static void Save(SKBitmap bitmap, string path)
    {
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Webp, 90);
    }

    /// <summary>
    /// Returns false when the layer cannot be read. The first word names the layer, so there must
    /// be at least one.
    /// </summary>
    bool Draw(SKCanvas canvas, string[] words)
    {
        // Length tells numbers from colours: six characters are a colour, fewer a number. Without
        // this, a colour such as 000000 would count as both. A number in a recipe may therefore
        // have at most five characters, as in .125.
        var numbers = words.Skip(1).Where(word => word.Length < 6 && IsNumber(word)).Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        var colours = words.Skip(1).Where(word => word.Length == 6 && Colour.TryParse(word, out _)).Select(SKColor.Parse).ToArray();
        // Missing numbers count as 0. Layers that begin with a height instead of a place across
        // use "at", the first number as a share of the height: .62 gives 272.8.
        float x = numbers.ElementAtOrDefault(0) * Width, y = numbers.ElementAtOrDefault(1) * Height, at = numbers.ElementAtOrDefault(0) * Height;
        switch (words[0])
        {
            case "sky" when colours.Length > 1:
                canvas.Fill(new(0, 0, Width, Height), 0, colours);
                return true;
            case "sun" when numbers.Length == 2 && colours.Length == 1:
                PaintSun(canvas, x, y, colours[0]);
                return true;
            case "stars" when numbers.Length == 1:
                PaintStars(canvas, (int)numbers[0]);
                return true;
            case "cloud" when numbers.Length == 3:
                Backdrops.PaintCloud(canvas, x, y, numbers[2] * Width, White.Fade(0.9f), White.Fade(0.55f));
                return true;
            // Here y is not a place but the height of the range, since the second number is its
            // share.
            case "hills" or "peaks" when numbers.Length == 3 && colours.Length == 2:
                PaintRange(canvas, at, y, (int)numbers[2], colours[0], colours[1], steep: words[0] == "peaks");
                return true;
            case "sea" when numbers.Length == 1 && colours.Length == 2:
                PaintSea(canvas, at, colours[0], colours[1]);
                return true;
            case "shore" when numbers.Length == 1 && colours.Length == 2:
                PaintShore(canvas, at, colours[0], colours[1]);
                return true;
            case "lighthouse" when numbers.Length == 3:
                PaintLighthouse(canvas, x, y, numbers[2] * Height);
                return true;
            default:
                // A known word with the wrong number of values also lands here. "sun .8 .22"
                // without a colour has two numbers and fails; with three numbers the word would be
                // looked up as the name of a picture.
                return numbers.Length == 3 && PaintThing(canvas, words[0], x, y, numbers[2] * Height, words.Contains("flip"));
        }
    }

    static bool IsNumber(string word) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    static void PaintSun(SKCanvas canvas, float x, float y, SKColor colour)
    {
        using var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(x, y), 180, [colour.Fade(0.6f), colour.Fade(0)], null, SKShaderTileMode.Clamp),
        };
        // The gradient is fully transparent from 180 pixels outwards, so filling the whole picture
        // changes only the surroundings of the sun.
        canvas.DrawRect(0, 0, Width, Height, glow);
        canvas.Circle(x, y, 44, colour);
    }

    /// <summary>
    /// Stars keep to the upper 70 % of the picture. Each takes four random numbers in the same
    /// order, so a higher count adds stars without moving the earlier ones.
    /// </summary>
    static void PaintStars(SKCanvas canvas, int count)
    {
        var random = new Random(7);
        for (int i = 0; i < count; i++)
            canvas.Circle(
                random.NextSingle() * Width,
                random.NextSingle() * Height * 0.7f,
                1.5f + 2.5f * random.NextSingle(),
                White.Fade(0.4f + 0.6f * random.NextSingle()));
    }

    /// <summary>
    /// Points with an even index are valleys, up to 0.35 of the height above the foot; those with
    /// an odd index are tops, at 0.65 to 1. With a height of 88 the tops thus stand 57.2 to 88
    /// above the foot. Inner points shift sideways by up to a quarter of a step, while the first
    /// and last stay on the picture's edges so that no gap opens there.
    /// </summary>
    static void PaintRange(SKCanvas canvas, float foot, float height, int seed, SKColor top, SKColor bottom, bool steep)
    {
        var random = new Random(seed);
        int count = steep ? 7 : 4;
        float step = Width / (count - 1f);
        var points = Enumerable.Range(0, count).Select(i => new SKPoint(
            i * step + (i > 0 && i < count - 1 ? (random.NextSingle() - 0.5f) * step * 0.5f : 0),
            foot - (i % 2 == 0 ? random.NextSingle() * 0.35f : 0.65f + random.NextSingle() * 0.35f) * height)).ToArray();
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height);
        builder.LineTo(points[0]);
        for (int i = 1; i < count; i++)
        {
            // Both control points lie halfway across, each at the height of its own end. The curve
            // is therefore level at every point and the hills join without a kink.
            float middle = (points[i - 1].X + points[i].X) / 2;
            if (steep) builder.LineTo(points[i]);
            else builder.CubicTo(middle, points[i - 1].Y, middle, points[i].Y, points[i].X, points[i].Y);
        }

        builder.LineTo(Width, Height);
        builder.Close();
        using var range = builder.Detach();
        using var paint = Strokes.Paint(foot - height, Height, top, bottom);
        canvas.DrawPath(range, paint);
        // Steps over the odd indices, the tops. Seven points begin and end with a valley, so each
        // of the three tops has a neighbour on both sides.
        for (int i = 1; steep && i < count - 1; i += 2) PaintSnow(canvas, points[i], points[i - 1], points[i + 1]);
    }

    /// <summary>
    /// The snow reaches 38 % of the way down both slopes, to a on the left and b on the right. The
    /// points between them give it a jagged lower edge.
    /// </summary>
    static void PaintSnow(SKCanvas canvas, SKPoint peak, SKPoint left, SKPoint right)
    {
        const float part = 0.38f;
        var a = new SKPoint(peak.X + (left.X - peak.X) * part, peak.Y + (left.Y - peak.Y) * part);
        var b = new SKPoint(peak.X + (right.X - peak.X) * part, peak.Y + (right.Y - peak.Y) * part);
        Fill(
            canvas,
            White,
            peak,
            b,
            new(peak.X + (b.X - peak.X) * 0.45f, (peak.Y + b.Y) / 2 + 14),
            new(peak.X, b.Y),
            new(peak.X + (a.X - peak.X) * 0.5f, (peak.Y + a.Y) / 2 + 12),
            a);
        // A faint shadow on the right slope, drawn after the snow so that it darkens that too.
        Fill(canvas, Hex("2F4361", 0.12f), peak, right, new(peak.X + (right.X - peak.X) * 0.24f, Height));
    }

    /// <summary>
    /// Fills a polygon; the points must follow its outline in order, and the last is joined to the
    /// first.
    /// </summary>
    static void Fill(SKCanvas canvas, SKColor colour, params SKPoint[] points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0]);
        foreach (var point in points.Skip(1)) builder.LineTo(point);
        builder.Close();
        using var shape = builder.Detach();
        using var paint = Strokes.Paint(0, 0, colour);
        canvas.DrawPath(shape, paint);
    }

    static void PaintSea(SKCanvas canvas, float top, SKColor upper, SKColor lower)
    {
        // The glints below are scattered with a fixed seed. Some may run past the right or lower
        // edge, where the canvas cuts them off.
        canvas.Fill(new(0, top, Width, Height), 0, upper, lower);
        var random = new Random(3);
        for (int i = 0; i < 16; i++)
        {
            float x = random.NextSingle() * Width, y = top + 12 + random.NextSingle() * (Height - top), length = 36 + 52 * random.NextSingle();
            canvas.Fill(new(x, y, x + length, y + 5), Backgrounds.Pill, White.Fade(0.35f));
        }
    }

    /// <summary>
    /// The sand begins 0.09 of the height below the given edge on the left and ends 0.1 above it on
    /// the right. For .84 that is from 409.2 up to 325.6.
    /// </summary>
    static void PaintShore(SKCanvas canvas, float top, SKColor upper, SKColor lower)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height + 10);
        builder.LineTo(-10, top + Height * 0.09f);
        builder.CubicTo(Width * 0.3f, top - Height * 0.04f, Width * 0.55f, top, Width + 10, top - Height * 0.1f);
        // The outline runs 10 pixels past the right and lower edges. The surf is a stroke of 9
        // along the whole outline, 4.5 to each side, so there it stays out of sight.
        builder.LineTo(Width + 10, Height + 10);
        builder.Close();
        using var shore = builder.Detach();
        using var sand = Strokes.Paint(top, Height, upper, lower);
        canvas.DrawPath(shore, sand);
        using var surf = Strokes.Paint(0, 0, White.Fade(0.75f));
        (surf.Style, surf.StrokeWidth) = (SKPaintStyle.Stroke, 9);
        canvas.DrawPath(shore, surf);
    }

    static void PaintLighthouse(SKCanvas canvas, float x, float y, float height)
    {
        // The tower is measured in tenths of its height from the top: roof to 1.15, lamp room to
        // 2.3, gallery to 2.7, and stripes down to about 10. A height of .7 is 308 pixels, so a
        // unit is 30.8.
        float top = y - height / 2, unit = height / 10;
        using (var shadow = Blurred(Shade.Fade(0.35f), 14)) canvas.DrawOval(x + unit, top + height, unit * 2.4f, unit * 0.5f, shadow);
        for (int stripe = 0; stripe < 5; stripe++)
        {
            // Stripes are 1.5 units high but only 1.48 apart, so they overlap a little and leave
            // no seam. Each starts as wide as the one above it ends, which keeps the sides
            // straight.
            float from = top + unit * (2.6f + stripe * 1.48f), to = from + unit * 1.5f;
            float above = unit * (0.85f + stripe * 0.17f), below = above + unit * 0.17f;
            Fill(canvas, stripe % 2 == 0 ? Hex("E8483C") : Hex("FFF8F0"), new(x - above, from), new(x + above, from), new(x + below, to), new(x - below, to));
            // Darkens the right part of the stripe, from 0.3 of its half width outwards, to make
            // the tower look round.
            Fill(canvas, Shade.Fade(0.14f), new(x + above * 0.3f, from), new(x + above, from), new(x + below, to), new(x + below * 0.3f, to));
        }

        // Gallery, lamp room and roof come after the stripes, as each covers the edge of the part
        // before it.
        canvas.Fill(new(x - unit * 1.2f, top + unit * 2.3f, x + unit * 1.2f, top + unit * 2.7f), 3, Hex("3D587F"));
        canvas.Fill(new(x - unit * 0.6f, top + unit * 1.1f, x + unit * 0.6f, top + unit * 2.3f), 3, Hex("FFF3B0"), Hex("FFC34E"));
        Fill(canvas, Hex("C9342B"), new(x, top), new(x + unit, top + unit * 1.15f), new(x - unit, top + unit * 1.15f));
    }

    bool PaintThing(SKCanvas canvas, string code, float x, float y, float size, bool flip)
    {
        string file = Path.Combine(packages, PictureRecipe.Things, code + ".webp");
        // A missing picture makes the layer unreadable, and Make then returns it to the caller.
        if (!File.Exists(file)) return false;
        using var image = SKImage.FromEncodedData(file);
        using var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(0, 7, 6, 6, new SKColor(16, 30, 54, 90)) };
        canvas.Save();
        // With the origin in the middle of the thing, the negative scale mirrors it on the spot.
        // The shadow falls straight down, so mirroring does not shift it to another side.
        canvas.Translate(x, y);
        if (flip) canvas.Scale(-1, 1);
        canvas.DrawImage(image, new SKRect(-size / 2, -size / 2, size / 2, size / 2), new SKSamplingOptions(SKCubicResampler.Mitchell), shadow);
        // Without this, the shift and the mirroring would carry over to the layers that follow.
        canvas.Restore();
        return true;
    }
}
