using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>The headers of windows: sign boards of an airport, with an amber taxiway line.</summary>
public static class Boards
{
    /// <summary>
    /// The header of a popup. It is 92 points high, and reaches 18 points beyond the popup's paper on the left and on the right.
    /// </summary>
    public static Picture Popup { get; } = new Background((canvas, area) =>
    {
        Backgrounds.PaintPlate(canvas, area, 26, 1.2f);
        canvas.Fill(new(area.Left + 28, area.Bottom - 11, area.Right - 28, area.Bottom - 7), 2, Hex("FFC34E"));
    }) { Radius = 30, Reach = 24 };

    /// <summary>The header of a window that fills the screen, 104 points high.</summary>
    public static Picture FullScreen { get; } = new Background((canvas, area) =>
    {
        canvas.Shadow(area, 0, 5, 18, 0.4f);
        canvas.Fill(area, 0, Hex("3D587F"), Hex("2C4263"), Hex("243750"));
        canvas.Fill(new(area.Left, area.Bottom - 5, area.Right, area.Bottom), 0, Hex("FFC34E"), Hex("F5A623"));
    }) { Radius = 0, Reach = 24 };

    public static TextStyle Title { get; } = new(36, TextWeight.Black)
    {
        Colour = Colour.White,
        Shadow = Palette.Shade.Fade(0.67f),
        Wraps = false,
        Align = TextAlign.Centre,
    };

    public static TextStyle FullScreenTitle { get; } = Title with { Size = 42, Align = TextAlign.Left };
}
