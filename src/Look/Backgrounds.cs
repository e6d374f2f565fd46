using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>
/// The surfaces on which the interface stands. Dark plates are for values that change, white paper is for reading and choosing, and amber is
/// for whatever is selected. A radius of more than half the height makes a pill.
/// </summary>
public static class Backgrounds
{
    public const float MountWidth = 9;
    public const float Pill = 1000;

    static readonly BackgroundFamily<float>
        Plates = Family(20, (canvas, area, radius) => PaintPlate(canvas, area, radius, 1)),
        Papers = Family(30, PaintPaper),
        DonePapers = Family(30, (canvas, area, radius) => PaintPaper(canvas, area, radius, Hex("F1FBE3"), Hex("D9EFBC"))),
        Wells = Family(0, (canvas, area, radius) => PaintWell(canvas, area, radius, Hex("E6EEF7"))),
        ShortWells = Family(0, (canvas, area, radius) => PaintWell(canvas, area, radius, Hex("FFE3E0"))),
        Ambers = Family(14, PaintAmber),
        Rows = Family(0, (canvas, area, radius) => PaintRow(canvas, area, radius, White, Hex("DCE6F1"), 2)),
        HoveredRows = Family(0, (canvas, area, radius) => PaintRow(canvas, area, radius, Hex("FFF3CF"), Hex("FFC34E"), 3)),
        Rings = Family(14, PaintRing),
        Greens = Family(20, (canvas, area, radius) => PaintSign(canvas, area, radius, Hex("8ED83A"), Hex("4C9E05"))),
        Blues = Family(20, (canvas, area, radius) => PaintSign(canvas, area, radius, Hex("5A9CFF"), Hex("2A60DE")));

    static readonly BackgroundFamily<string> ColouredRows = new(colour =>
        new Background((canvas, area) => PaintRow(canvas, area, 20, Hex(colour), White.Fade(0.45f), 2)) { Radius = 20 });

    /// <summary>A plate of dark enamel for values that change, such as counters.</summary>
    public static Picture Plate(float radius = 26) => Plates[radius];

    /// <summary>White paper for what the player reads or chooses from.</summary>
    public static Picture Paper(float radius = 36) => Papers[radius];

    /// <summary>Pale green paper for something that is done.</summary>
    public static Picture DonePaper(float radius = 36) => DonePapers[radius];

    /// <summary>A hollow in the paper that holds a value.</summary>
    public static Picture Well(float radius = 16) => Wells[radius];

    /// <summary>A reddish well for something that the player still lacks, such as the coins for a price.</summary>
    public static Picture ShortWell(float radius = 16) => ShortWells[radius];

    /// <summary>The amber surface for whatever should stand out, such as names, selected things and the premium track of a pass.</summary>
    public static Picture Amber(float radius = 20) => Ambers[radius];

    public static Picture Row(float radius = 20) => Rows[radius];

    public static Picture HoveredRow(float radius = 20) => HoveredRows[radius];

    /// <summary>The player's own row in the rating of a destination.</summary>
    public static Picture OwnRow { get; } = new Background((canvas, area) => canvas.Fill(area, 20, Hex("F2D18F"))) { Radius = 20 };

    /// <summary>A row with a colour of its own.</summary>
    public static Picture ColouredRow(string colour) => ColouredRows[colour];

    /// <summary>
    /// An amber ring that makes a card or a button stand out, for example under the pointer. The ring is painted around its rectangle, so give
    /// it the same rectangle as the card.
    /// </summary>
    public static Picture Ring(float radius = 30) => Rings[radius];

    /// <summary>The green surface for good news, such as a finished task, or enough of a needed item.</summary>
    public static Picture Green(float radius = 24) => Greens[radius];

    /// <summary>The blue surface for a value that nothing has improved yet, such as the usual time of a trip.</summary>
    public static Picture Blue(float radius = 24) => Blues[radius];

    /// <summary>A white frame that lies around a picture and rounds its corners. It is <see cref="MountWidth"/> wide.</summary>
    public static Picture Mount { get; } = new Background((canvas, area) => canvas.Rim(area, 24, MountWidth, White)) { Radius = 24 };

    /// <summary>An empty picture, for a control that is only seen in some of its states.</summary>
    public static Picture Nothing { get; } = new Background((_, _) => { }) { Radius = 0 };

    /// <summary>A sunken field for a counter in a dark header.</summary>
    public static Picture SunkCounter { get; } = new Background((canvas, area) =>
    {
        canvas.Fill(area, Pill, Hex("1A2A42"));
        canvas.InnerShadow(area, Pill, 3, 7, Hex("050C18", 0.75f));
        canvas.Rim(area, Pill, 2, White.Fade(0), White.Fade(0.18f));
    }) { Radius = Pill };

    internal static void PaintPlate(SKCanvas canvas, SKRect area, float radius, float shadow)
    {
        canvas.Shadow(area, radius, 5 * shadow, 14 * shadow, 0.37f);
        canvas.Fill(area, radius, Hex("3D587F"), Hex("2C4263"), Hex("243750"));
        canvas.Rim(area, radius, 2, White.Fade(0.35f), White.Fade(0.1f), White.Fade(0.05f));
    }

    internal static void PaintPaper(SKCanvas canvas, SKRect area, float radius) =>
        PaintPaper(canvas, area, radius, White, Hex("F7FAFD"), Hex("F0F5FB"));

    static void PaintPaper(SKCanvas canvas, SKRect area, float radius, params SKColor[] colours)
    {
        canvas.Shadow(area, radius, 3, 6, 0.16f);
        canvas.Shadow(area, radius, 10, 28, 0.27f);
        canvas.Fill(area, radius, colours);
        canvas.Rim(area, radius, 2, White);
    }

    internal static void PaintWell(SKCanvas canvas, SKRect area, float radius, SKColor colour)
    {
        canvas.Fill(area, radius, colour);
        canvas.InnerShadow(area, radius, 2, 6, Hex("2F4361", 0.18f));
    }

    internal static void PaintAmber(SKCanvas canvas, SKRect area, float radius)
    {
        canvas.Shadow(area, radius, 4, 10, 0.35f);
        canvas.Fill(area, radius, Hex("FFDB63"), Hex("FFB31F"));
        canvas.Rim(area, radius, 2.5f, White.Fade(0.8f), White.Fade(0.12f));
    }

    static void PaintRow(SKCanvas canvas, SKRect area, float radius, SKColor colour, SKColor border, float width)
    {
        canvas.Fill(area, radius, colour);
        canvas.Rim(area, radius, width, border);
    }

    static void PaintRing(SKCanvas canvas, SKRect area, float radius)
    {
        using (var glow = Blurred(Hex("FFC34E", 0.6f), 14))
        {
            (glow.Style, glow.StrokeWidth) = (SKPaintStyle.Stroke, 10);
            canvas.DrawRoundRect(area.Inset(-3).Round(radius + 3), glow);
        }

        canvas.Rim(area.Inset(-5), radius + 5, 5, Hex("FFC34E"));
    }

    static void PaintSign(SKCanvas canvas, SKRect area, float radius, params SKColor[] colours)
    {
        canvas.Shadow(area, radius, 6, 14, 0.35f);
        canvas.Fill(area, radius, colours);
        canvas.Rim(area, radius, 2.5f, White.Fade(0.67f), White.Fade(0.08f));
    }

    static BackgroundFamily<float> Family(float reach, Action<SKCanvas, SKRect, float> paint) =>
        new(radius => new Background((canvas, area) => paint(canvas, area, radius)) { Radius = radius, Reach = reach });
}
