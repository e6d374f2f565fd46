using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>The controls that the player switches, drags and types into.</summary>
public static class Controls
{
    public static Picture Input { get; } = MakeInput("B4C4D8", glow: false);
    public static Picture FocusedInput { get; } = MakeInput("3F80FF", glow: true);
    public static Picture WrongInput { get; } = MakeInput("DA1E1E", glow: false);

    public static InputLook InputLook { get; } = new(Input, FocusedInput, WrongInput, Palette.SecondInk, Palette.Blue.Fade(0.3f));

    /// <summary>A switch that is on, 84 x 46 points, with its knob and sign.</summary>
    public static Picture ToggleOn { get; } = MakeToggle(on: true);
    public static Picture ToggleOff { get; } = MakeToggle(on: false);

    /// <summary>
    /// The knob of a slider: white, 40 points wide, with a blue dot. The slider's bar is a track of <see cref="Bars"/>, 18 points high.
    /// </summary>
    public static Picture SliderKnob { get; } = new Background((canvas, area) =>
    {
        PaintKnob(canvas, area.MidX, area.MidY, area.Height / 2);
        canvas.Circle(area.MidX, area.MidY, area.Height / 5, Hex("3F80FF"));
    }) { Natural = new(40, 40), Reach = 10 };

    /// <summary>The track of a scroll bar, usually 14 points wide or high.</summary>
    public static Picture ScrollTrack { get; } = Pill(Hex("D3DFEC"));
    public static Picture ScrollThumb { get; } = Pill(Hex("8FA6C2"));
    public static Picture ScrollTrackOnSky { get; } = Pill(Hex("22334B", 0.35f));
    public static Picture ScrollThumbOnSky { get; } = new Background((canvas, area) =>
    {
        // The dark rim keeps the white thumb visible in front of white clouds.
        canvas.Fill(area, Backgrounds.Pill, Hex("8FA6C2"));
        canvas.Fill(area.Inset(2), Backgrounds.Pill, White);
    }) { Radius = Backgrounds.Pill };

    /// <summary>A tab that is not selected, for a page of a window or for a mode of the editor.</summary>
    public static Skin Tab { get; } = new(MakeTab(light: 0), MakeTab(light: 0.14f), MakeTab(light: 0));

    public static Skin SelectedTab { get; } = new(Backgrounds.Amber());

    /// <summary>
    /// Makes a tab for a window with colours of its own. Call this once and keep the skin, because each call makes a new one.
    /// </summary>
    public static Skin ColouredTab(string colour) => new(MakeTab(colour, light: 0), MakeTab(colour, light: 0.14f), MakeTab(colour, light: 0));

    public static TextStyle TabText(bool selected) => new TextStyle(24, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre } with
    {
        Colour = selected ? Palette.InkOnAmber : Colour.White,
        Shadow = selected ? Colour.None : Palette.Shade.Fade(0.6f),
    };

    /// <summary>The ring on which an aircraft circles while something loads.</summary>
    public static Picture LoadingRing { get; } = new Background((canvas, area) =>
    {
        float radius = area.Height / 2 - 4;
        using var ring = Strokes.Paint(0, 0, Hex("2B3F5E"));
        (ring.Style, ring.StrokeWidth) = (SKPaintStyle.Stroke, 7);
        canvas.DrawCircle(area.MidX, area.MidY, radius, ring);
        ring.StrokeWidth = 2;
        ring.Color = White.Fade(0.59f);
        ring.PathEffect = SKPathEffect.CreateDash([6, 6], 0);
        canvas.DrawCircle(area.MidX, area.MidY, radius, ring);
    }) { Natural = new(66, 66) };

    static Background Pill(SKColor colour) => new((canvas, area) => canvas.Fill(area, Backgrounds.Pill, colour)) { Radius = Backgrounds.Pill };

    static Background MakeInput(string border, bool glow) => new((canvas, area) =>
    {
        if (glow) canvas.Fill(area.Inset(-4), 22, Hex("3F80FF", 0.35f));
        canvas.Fill(area, 18, White);
        canvas.InnerShadow(area, 18, 2, 6, Hex("2F4361", 0.24f));
        canvas.Rim(area, 18, 3, Hex(border));
    }) { Radius = 18, Reach = 5 };

    static Background MakeToggle(bool on) => new((canvas, area) =>
    {
        float radius = area.Height / 2, knob = on ? area.Right - radius : area.Left + radius;
        if (on) canvas.Fill(area, radius, Hex("5FB50F"), Hex("7CCB2A"));
        else canvas.Fill(area, radius, Hex("9DADC2"));
        canvas.InnerShadow(area, radius, 3, 6, Shade.Fade(0.47f));
        PaintKnob(canvas, knob, area.MidY, radius - 3);
        if (on) PaintTick(canvas, knob, area.MidY, radius * 0.9f, Hex("4C9E05"));
        else PaintLine(canvas, knob, area.MidY, radius * 0.7f, Hex("9DADC2"));
    }) { Natural = new(84, 46) };

    static Background MakeTab(float light) => new((canvas, area) =>
    {
        Backgrounds.PaintPlate(canvas, area, 20, 0.8f);
        if (light > 0) canvas.Fill(area, 20, White.Fade(light));
    }) { Radius = 20, Reach = 16 };

    static Background MakeTab(string colour, float light) => new((canvas, area) =>
    {
        canvas.Shadow(area, 20, 4, 10, 0.33f);
        canvas.Fill(area, 20, Hex(colour));
        canvas.Fill(area, 20, White.Fade(light + 0.12f), White.Fade(light));
        canvas.Rim(area, 20, 2.5f, White.Fade(0.6f), White.Fade(0.1f));
    }) { Radius = 20, Reach = 16 };

    static void PaintKnob(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.Shadow(new(x - radius, y - radius, x + radius, y + radius), radius, 3, 7, 0.43f);
        canvas.Circle(x, y, radius, White, Hex("DFE8F2"));
    }

    static void PaintTick(SKCanvas canvas, float x, float y, float size, SKColor colour)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(x - size * 0.36f, y + size * 0.02f);
        builder.LineTo(x - size * 0.1f, y + size * 0.28f);
        builder.LineTo(x + size * 0.38f, y - size * 0.26f);
        using var tick = builder.Detach();
        using var paint = Round(colour, size * 0.17f);
        canvas.DrawPath(tick, paint);
    }

    static void PaintLine(SKCanvas canvas, float x, float y, float size, SKColor colour)
    {
        using var paint = Round(colour, size * 0.22f);
        canvas.DrawLine(x - size * 0.36f, y, x + size * 0.36f, y, paint);
    }

    static SKPaint Round(SKColor colour, float width) => new()
    {
        IsAntialias = true, Color = colour, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };
}
