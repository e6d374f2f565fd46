/*
 * Paints the raised plates of buttons and keeps them as skins, one oblong and one round for each
 * colour, built once when the class is initialised. Each skin holds four backgrounds, one for each
 * control state, and all of them end in the same painting method, which gets the face colours, the
 * state and a radius taken from the height. The texts get their colours from the same table, so
 * plate and text stay matched. The enum's order links everything, since its values serve as
 * indexes.
 */
using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum ButtonColour
{
    /// <summary>
    /// The order must match the entries of Faces, because the number of a colour is its index there
    /// and in both arrays of skins.
    /// </summary>
    Green, Blue, Orange, Grey, White, Red,

    /// <summary>The same green, for prices in banknotes. A button of this colour takes only clicks that are surely meant for it.</summary>
    Banknotes,
}

/// <summary>The colours of buttons with all their states, and what their texts look like.</summary>
public static class ButtonFaces
{
    /// <summary>
    /// A fraction of the height, so a button 60 points high gets corners of 19.2 points.
    /// </summary>
    const float RadiusOfHeight = 0.32f;
    const float Sink = 4;

    readonly record struct Face(SKColor Top, SKColor Bottom, SKColor Lip, Colour Text, Colour Shadow);

    static readonly Face Green = new(Hex("69BF18"), Hex("3E8C00"), Hex("2A6400"), Colour.White, new("2B6300", 0.78f));

    /// <summary>
    /// Static fields are initialised from top to bottom, so Green must stand above this table, and
    /// the table above the skins that are made from it.
    /// </summary>
    static readonly Face[] Faces =
    [
        Green,
        new(Hex("5A9CFF"), Hex("2A60DE"), Hex("1C469F"), Colour.White, new("17398A", 0.75f)),
        new(Hex("FFD24A"), Hex("FFA50A"), Hex("CB7300"), new("4A2A00"), new("FFE9A8", 0.67f)),
        new(Hex("8F9BB0"), Hex("636F86"), Hex("47526A"), Colour.White, new("465066", 0.75f)),
        new(Hex("FFFFFF"), Hex("E4ECF6"), Hex("AEBFD4"), Palette.Ink, Colour.None),
        new(Hex("FA6252"), Hex("D01C1E"), Hex("8C0E14"), Colour.White, new("7C0A10", 0.75f)),
        Green,
    ];

    static readonly Skin[] Oblong = [.. Faces.Select(face => MakeSkin(face, RadiusOfHeight))];
    static readonly Skin[] Circles = [.. Faces.Select(face => MakeSkin(face, 0.5f))];

    public static Skin Of(ButtonColour colour) => Oblong[(int)colour];

    /// <summary>Returns the look of a round button for a single symbol.</summary>
    public static Skin Round(ButtonColour colour) => Circles[(int)colour];

    /// <summary>Returns the style of the text on a button. Its colour is also the tint for a symbol there.</summary>
    public static TextStyle Text(ButtonColour colour, float size, bool enabled = true)
    {
        var style = new TextStyle(size, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre };
        // All disabled buttons share one grey text without a shadow, as their plates share one
        // grey too.
        return enabled
            ? style with { Colour = Faces[(int)colour].Text, Shadow = Faces[(int)colour].Shadow }
            : style with { Colour = new("7C8BA2") };
    }

    static Skin MakeSkin(Face face, float radius) => new(
        Make(face, radius, ControlState.Normal),
        Make(face, radius, ControlState.Hovered),
        Make(face, radius, ControlState.Pressed),
        Make(face, radius, ControlState.Disabled)) { Sink = Sink };

    static Background Make(Face face, float radius, ControlState state) =>
        new((canvas, area) => Paint(canvas, area, area.Height * radius, face, state)) { RadiusOfHeight = radius, Reach = 18 };

    static void Paint(SKCanvas canvas, SKRect area, float radius, Face colours, ControlState state)
    {
        // The disabled plate is flat and ignores the face colours, so it returns before lip,
        // shadow and gloss are painted.
        if (state is ControlState.Disabled)
        {
            canvas.Fill(area, radius, Hex("C9D4E2"));
            canvas.Rim(area, radius, 2, Hex("B7C5D6"));
            return;
        }

        // The lip is the darker edge that shows below the face. It gets thinner on low buttons: 6
        // points at a height of 60, 4 at 48 and 3 at 36.
        float lip = area.Height >= 56 ? 6 : area.Height >= 40 ? 4 : 3;
        var (top, bottom) = state switch
        {
            ControlState.Hovered => (colours.Top.Mix(White, 0.12f), colours.Bottom.Mix(colours.Top, 0.38f)),
            ControlState.Pressed => (colours.Bottom.Mix(colours.Top, 0.35f), colours.Bottom.Mix(colours.Lip, 0.12f)),
            _ => (colours.Top, colours.Bottom),
        };
        var face = new SKRect(area.Left, area.Top, area.Right, area.Bottom - lip);
        if (state is ControlState.Pressed)
        {
            // The face slides down until 2 points of the lip remain. With a lip of 6, face and
            // upper edge both move by 4 while the lower edge stays, so the button looks pushed in.
            face.Offset(0, lip - 2);
            area.Top += lip - 2;
        }
        else if (state is ControlState.Hovered)
        {
            canvas.Shadow(area, radius, 6, 16, 0.35f);
            canvas.Rim(area.Inset(-4), radius + 4, 4, White.Fade(0.92f));
        }
        else canvas.Shadow(area, radius, 4, 9, 0.29f);

        canvas.Fill(area, radius, colours.Lip);
        canvas.Fill(face, radius, top, top.Mix(bottom, 0.55f), bottom);
        // Gloss would not show on a white face, so that one gets a stronger rim instead.
        bool white = colours.Top == White;
        if (!white) PaintGloss(canvas, face, radius);
        if (state is ControlState.Pressed) canvas.InnerShadow(face, radius, 4, 8, colours.Lip.Fade(0.75f));
        else canvas.Rim(face, radius, 2.5f, White.Fade(white ? 1 : 0.59f), White.Fade(0.08f), White.Fade(0));
    }

    static void PaintGloss(SKCanvas canvas, SKRect face, float radius)
    {
        var gloss = face.Inset(3);
        // The gloss ends at 46% of the face's height, about 25 points down on a face of 54. The
        // clip must be undone afterwards, or it would also cut the rim or inner shadow that
        // follows.
        gloss.Bottom = face.Top + face.Height * 0.46f;
        canvas.Save();
        canvas.ClipRoundRect(face.Inset(3).Round(radius - 3), antialias: true);
        canvas.Fill(gloss, radius - 3, White.Fade(0.27f), White.Fade(0.04f));
        canvas.Restore();
    }
}
