using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>The icon that the desktop shows for the open window.</summary>
public static class WindowIcon
{
    const int Size = 128;

    /// <summary>Shows a thing on a rounded amber square.</summary>
    public static void Show(GameWindow window, Picture? thing)
    {
        // On a Mac the icon belongs to the program, and setting another one is an error.
        if (thing is null || OperatingSystem.IsMacOS()) return;

        using var painted = Paint(thing);
        window.SetIcon(painted);
    }

    internal static SKBitmap Paint(Picture? thing, int size = Size)
    {
        var painted = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        painted.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(painted);
        canvas.Scale((float)size / Size);
        var area = new SKRect(0, 0, Size, Size);
        canvas.Fill(area.Inset(4), 28, Strokes.Hex("FFDB63"), Strokes.Hex("FFB31F"));
        thing?.Paint(canvas, area.Inset(16));
        return painted;
    }
}
