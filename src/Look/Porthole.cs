/*
 * Paints a person behind a window in layers, from the outside in: shadow, frame, inner rim, sky,
 * clouds, the person and last the shade of the glass edge. Paint first scales the canvas, so that
 * the numbers after it hold at every size.
 */
using System.Numerics;
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>A person in front of the sky, framed by an aircraft's window. The picture is made for 286 x 372 points.</summary>
public sealed class Porthole(Picture person) : Picture
{
    const float Width = 286;

    public override Vector2 Size => new(Width, 372);

    internal override float BleedOf(float height) => height * 0.1f;

    internal override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Scale(area.Width / Width);
        // Restates the area in scaled units: at 143 x 186 the scale is 0.5 and the area becomes
        // 286 x 372.
        area = new(0, 0, Width, area.Height * Width / area.Width);
        canvas.Shadow(area, 130, 12, 34, 0.59f);
        canvas.Fill(area, 130, White, Hex("D5E1EE"));
        canvas.Fill(area.Inset(14), 116, Hex("8FA6C0"), Hex("C9D8E8"));
        var glass = area.Inset(20);
        canvas.Save();
        canvas.ClipRoundRect(glass.Round(110), antialias: true);
        canvas.Fill(glass, 0, Hex("3FA0EE"), Hex("A9DDF9"), Hex("EAF7FE"));
        Backdrops.PaintCloud(canvas, glass.Left + 60, glass.Top + 120, 150, White.Fade(0.9f), White.Fade(0.47f));
        Backdrops.PaintCloud(canvas, glass.Right - 30, glass.Top + 190, 150, White.Fade(0.82f), White.Fade(0.39f));
        // The person's square is 270 high but starts 251 above the lower edge of the glass, so the
        // clip cuts off its last 19 points.
        canvas.Translate(glass.MidX - 135, glass.Bottom - 251);
        person.Paint(canvas, new(0, 0, 270, 270));
        // Drops the clip and the shift, because the shadow is placed in the frame's own
        // coordinates.
        canvas.Restore();
        canvas.InnerShadow(glass, 110, 5, 14, Shade.Fade(0.47f));
        canvas.Restore();
    }
}
