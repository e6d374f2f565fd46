using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>
/// A letter in the form in which it is painted. Size, Phase and Stroke are given in quarters of a pixel. Phase says how far the letter is moved
/// to the right, and Stroke how wide the line along its edge is. Half of this line lies on the letter itself. A stroke of 0 paints the letter
/// without such a line.
/// </summary>
readonly record struct GlyphKey(FontFace Face, ushort Id, ushort Size, byte Phase, byte Stroke)
{
    /// <summary>
    /// Paints the letter. "x" and "y" lead from the start of the letter on the baseline to the upper left corner of the bitmap. A blank has no
    /// bitmap.
    /// </summary>
    public SKBitmap? Paint(out int x, out int y)
    {
        (x, y) = (0, 0);
        using var font = new SKFont(Face.Typeface, Size / 4f) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        using var path = font.GetGlyphPath(Id);
        if (path is null || path.IsEmpty) return null;

        var box = path.Bounds;
        box.Offset(Phase / 4f, 0);
        float grow = Stroke / 8f + 1;
        (x, y) = ((int)MathF.Floor(box.Left - grow), (int)MathF.Floor(box.Top - grow));
        int width = (int)MathF.Ceiling(box.Right + grow) - x, height = (int)MathF.Ceiling(box.Bottom + grow) - y;
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
        if (Stroke > 0) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, Stroke / 4f);
        canvas.Translate(Phase / 4f - x, -y);
        canvas.DrawPath(path, paint);
        return bitmap;
    }
}
