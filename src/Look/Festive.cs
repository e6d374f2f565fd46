/*
 * Paints cards and borders in seven gradients, each made once per colour and then shared by the
 * callers. Cards come in two sets, with and without rays, and the rays themselves are drawn by the
 * painter that the card backs use too. The enum's values are the indexes into all the arrays.
 */
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>
/// Keep this order equal to that of Colours, which is looked up by number.
/// </summary>
public enum FestiveColour { Yellow, Orange, Red, Magenta, Violet, Blue, Green }

/// <summary>Colourful cards with soft rays, for offers, events and other special things.</summary>
public static class Festive
{
    const float Radius = 28;

    static readonly (string Top, string Bottom)[] Colours =
        [
            ("FFE37A", "F7A81B"),
            ("FFC06A", "F0781A"),
            ("FF8A7A", "D8323A"),
            ("FF9BC6", "D8429A"),
            ("B9A2FF", "7A55E0"),
            ("8FD0FF", "3A84EA"),
            ("A6E06A", "4C9E1A"),
        ];

    /// <summary>
    /// These arrays read Colours while they are initialised, so they must stay below it.
    /// </summary>
    static readonly Background[] Faces = PaintFaces(rays: true), PlainFaces = PaintFaces(rays: false);
    static readonly Background[] Borders = [.. Colours.Select(colour =>
        new Background((canvas, area) => PaintBorder(canvas, area, Hex(colour.Top), Hex(colour.Bottom))) { Radius = Radius, Reach = 10 })];

    /// <param name="rays">false for a card on which a light of its own turns</param>
    public static Picture Card(FestiveColour colour, bool rays = true) => (rays ? Faces : PlainFaces)[(int)colour];

    /// <summary>A border around several things that belong together.</summary>
    public static Picture Border(FestiveColour colour) => Borders[(int)colour];

    static Background[] PaintFaces(bool rays) =>
        [.. Colours.Select(colour => new Background((canvas, area) => PaintBackground(canvas, area, Hex(colour.Top), Hex(colour.Bottom), rays))
        {
            Reach = 20, Natural = new(92, 92),
        })];

    static void PaintBackground(SKCanvas canvas, SKRect area, SKColor top, SKColor bottom, bool rays)
    {
        canvas.Shadow(area, Radius, 6, 14, 0.37f);
        canvas.Fill(area, Radius, top, bottom);
        canvas.Save();
        canvas.ClipRoundRect(area.Round(Radius), antialias: true);
        // The longer side sets the reach of the rays. On a card of 92 x 200 they fade out 140
        // points from the middle, beyond the corners at 110; the width alone would give only 64.
        // The clip cuts off what passes the edge.
        if (rays) Cards.PaintRays(canvas, new(area.MidX, area.MidY), Math.Max(area.Width, area.Height), White.Fade(0.4f), 14);
        canvas.Restore();
        canvas.Rim(area, Radius, 4, White, White.Fade(0.86f));
    }

    static void PaintBorder(SKCanvas canvas, SKRect area, SKColor top, SKColor bottom)
    {
        canvas.Fill(area, Radius, White.Fade(0.55f));
        canvas.Rim(area, Radius, 6, top, bottom);
        // Inset and radius shrink by the same 6 points, so the white line runs parallel to the
        // coloured one around the corners.
        canvas.Rim(area.Inset(6), Radius - 6, 2, White);
    }
}
