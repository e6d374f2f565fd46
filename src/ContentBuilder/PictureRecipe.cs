using System.Xml.Linq;
using Ostrevia.Engine;
using Ostrevia.Look;
using SkiaSharp;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Makes a picture from the packages of things and symbols, while the game is built. A recipe names a thing by its code ("1f4e6") or a symbol
/// by its name ("x", "x bold"). After a plus it may name a second picture, which is put at the lower right corner of the first: "1f3e1 +
/// arrow-fat-up", "1f4e6 + 1f512". Words after a name change the picture: "bold", "grey", "flip", or a colour such as "E22E2E".
/// </summary>
public sealed class PictureRecipe(string packages)
{
    const int Size = 256;
    internal const string Things = "@lobehub/fluent-emoji-3d/assets";
    const string Symbols = "@phosphor-icons/core/assets";

    /// <summary>Writes the picture into the folder for its kind. Returns false when a picture that the recipe names does not exist.</summary>
    public bool Make(string recipe, string assets, string name)
    {
        string[] parts = recipe.Split('+', StringSplitOptions.TrimEntries);
        bool isThing = IsThing(parts[0]);
        string folder = Path.Combine(assets, "pictures", isThing ? "things" : "symbols");
        Directory.CreateDirectory(folder);
        if (isThing && parts is [var single] && !single.Contains(' '))
        {
            string source = Path.Combine(packages, Things, single + ".webp");
            if (File.Exists(source)) File.Copy(source, Path.Combine(folder, name + ".webp"), overwrite: true);
            return File.Exists(source);
        }

        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        float share = parts.Length > 1 ? 0.88f : 1;
        if (!Draw(canvas, parts[0], new SKRect(0, 0, Size * share, Size * share), isEmblem: false)) return false;
        if (parts.Length > 1 && !Draw(canvas, parts[1], new SKRect(Size * 0.46f, Size * 0.46f, Size, Size), isEmblem: true)) return false;
        canvas.Flush();
        using var file = File.Create(Path.Combine(folder, name + ".webp"));
        using var pixels = bitmap.PeekPixels()!;
        using var data = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 60))!;
        data.SaveTo(file);
        return true;
    }

    static bool IsThing(string part) => char.IsAsciiDigit(part[0]);

    bool Draw(SKCanvas canvas, string part, SKRect area, bool isEmblem)
    {
        string[] words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        canvas.Save();
        if (words.Contains("flip")) canvas.Scale(-1, 1, area.MidX, area.MidY);
        bool drawn = IsThing(part) ? DrawThing(canvas, words, area, isEmblem) : DrawSymbol(canvas, words, area, isEmblem);
        canvas.Restore();
        return drawn;
    }

    bool DrawThing(SKCanvas canvas, string[] words, SKRect area, bool isEmblem)
    {
        string file = Path.Combine(packages, Things, words[0] + ".webp");
        if (!File.Exists(file)) return false;
        using var image = SKImage.FromEncodedData(file);
        using var paint = new SKPaint();
        if (words.Contains("grey"))
            paint.ColorFilter = SKColorFilter.CreateColorMatrix([.32f, .5f, .13f, 0, .06f, .3f, .52f, .15f, 0, .08f, .3f, .5f, .22f, 0, .12f, 0, 0, 0, 1, 0]);
        if (isEmblem) paint.ImageFilter = SKImageFilter.CreateDropShadow(0, 3, 5, 5, Strokes.Shade.Fade(0.5f));
        canvas.DrawImage(image, area, new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
        return true;
    }

    bool DrawSymbol(SKCanvas canvas, string[] words, SKRect area, bool isEmblem)
    {
        bool bold = words.Contains("bold");
        string file = Path.Combine(packages, Symbols, bold ? $"bold/{words[0]}-bold.svg" : $"fill/{words[0]}-fill.svg");
        if (!File.Exists(file)) return false;
        var colour = words.Skip(1)
            .Select(word => Colour.TryParse(word, out _) ? SKColor.Parse(word) : (SKColor?)null)
            .FirstOrDefault(found => found is not null);
        if (isEmblem)
        {
            canvas.Shadow(area.Inset(6), Backgrounds.Pill, 4, 12, 0.4f);
            canvas.Fill(area.Inset(6), Backgrounds.Pill, SKColors.White);
            canvas.Fill(area.Inset(14), Backgrounds.Pill, (colour ?? Strokes.Hex("57A800")).Mix(SKColors.White, 0.15f), colour ?? Strokes.Hex("4C9E05"));
            area = area.Inset(area.Width * 0.2f);
            colour = null;
        }

        // A bold symbol consists of lines. An outline makes them thicker, so that the symbol looks as heavy as a filled one.
        using var paint = new SKPaint { IsAntialias = true, Color = colour ?? SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 16 };
        if (bold) paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / Size);
        foreach (var path in XDocument.Load(file).Descendants().Attributes("d"))
            using (var shape = SKPath.ParseSvgPathData(path.Value)) canvas.DrawPath(shape, paint);
        return true;
    }
}
