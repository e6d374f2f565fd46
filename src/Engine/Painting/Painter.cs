using System.Numerics;

namespace Ostrevia.Engine;

public enum FillKind { Whole, Bar, Ring }

/// <summary>The part of a picture that is shown: from the left as a bar, or clockwise from the top as a ring.</summary>
public readonly record struct Fill(FillKind Kind, float Part)
{
    public static Fill Bar(float part) => new(FillKind.Bar, part);
    public static Fill Ring(float part) => new(FillKind.Ring, part);
}

public enum Effect
{
    None,

    /// <summary>The picture in grey.</summary>
    Grey,

    /// <summary>The shape of the picture, filled with the tint.</summary>
    Silhouette,
}

/// <summary>
/// Collects what the interface draws in one frame, from back to front, as one list of textured quads. The code that walks through the tree sets
/// <see cref="Pose"/> for each view, and restores <see cref="Opacity"/> and <see cref="Clip"/> after it.
/// </summary>
/// <remarks>
/// A picture that is neither scaled nor turned is drawn pixel by pixel, as it was painted. While a picture is scaled, its painting is
/// stretched. The picture is painted anew only when a painting of double or half the size fits better.
/// </remarks>
public sealed class Painter
{
    /// <summary>
    /// For how many frames the size of the window must stay the same before everything is painted in that size. Until then, the old paintings
    /// are stretched.
    /// </summary>
    const int FramesUntilSizeRests = 12;

    readonly Atlas _atlas;
    float _pixelsPerPoint = 1;

    // How many pixels a point had when the present paintings were made; 0 before the first frame.
    float _paintedPixelsPerPoint;
    int _frame, _framesOfSize;
    Rect _pixelClip;
    Matrix3x2 _toPixels = Matrix3x2.Identity;

    // How many pixels of a painting stand for a point, and whether each of them fits one pixel of the screen.
    float _density = 1;
    bool _still = true;
    bool _mayPutOff, _hasTakenPhoto;

    /// <param name="studio">takes the photos of models; null without a window</param>
    internal Painter(ITextures textures, Studio? studio = null) => _atlas = new(textures, studio);

    /// <summary>The matrix that turns places in the present view into places on the screen. Both count in points, y up.</summary>
    public Matrix3x2 Pose
    {
        get;
        set
        {
            field = value;
            _toPixels = value * Matrix3x2.CreateScale(_pixelsPerPoint);
            float scale = new Vector2(value.M11, value.M12).Length();
            float step = scale > 0.01f ? MathF.Pow(2, MathF.Round(MathF.Log2(scale))) : 1;
            _density = _paintedPixelsPerPoint * Math.Clamp(step, 0.25f, 4);
            _still = value is { M12: 0, M21: 0 } && IsNear(_toPixels.M11, _density) && IsNear(_toPixels.M22, _density);
        }
    } = Matrix3x2.Identity;

    public float Opacity { get; set; } = 1;

    /// <summary>The part of the screen outside which nothing is drawn, in points.</summary>
    public Rect Clip
    {
        get;
        set
        {
            field = value;
            _pixelClip = new(value.Min * _pixelsPerPoint, value.Size * _pixelsPerPoint);
        }
    }

    internal QuadList Quads { get; } = new();

    /// <summary>Narrows <see cref="Clip"/> to a rectangle in the space of <see cref="Pose"/>.</summary>
    public void ClipTo(Rect area) => Clip = Clip.Intersect(area.Transform(Pose));

    /// <summary>Begins a frame on a screen of this size.</summary>
    /// <param name="mayPutOff">
    /// whether more frames follow, so that the painter may put off what takes long: a model that comes into view is left out until its photo is
    /// there, one photo is taken in a frame, and nothing is painted for a new size of the window until that size rests
    /// </param>
    internal void Begin(Vector2 pixels, float pixelsPerPoint, bool mayPutOff = false)
    {
        _frame++;
        _mayPutOff = mayPutOff;
        _hasTakenPhoto = false;
        _framesOfSize = pixelsPerPoint == _pixelsPerPoint ? _framesOfSize + 1 : 0;
        _pixelsPerPoint = pixelsPerPoint;
        if (_paintedPixelsPerPoint != pixelsPerPoint && (!mayPutOff || _paintedPixelsPerPoint == 0 || _framesOfSize >= FramesUntilSizeRests))
        {
            _atlas.Clear();
            _paintedPixelsPerPoint = pixelsPerPoint;
        }

        _atlas.Trim();
        Quads.Clear();
        Pose = Matrix3x2.Identity;
        Opacity = 1;
        Clip = new(Vector2.Zero, pixels / pixelsPerPoint);
    }

    public void Draw(Picture? picture, Rect area, Colour? tint = null, Fill fill = default, bool mirrored = false, Effect effect = Effect.None)
    {
        var colour = tint ?? Colour.White;
        if (picture is null || area.IsEmpty || colour.A * Opacity <= 0 || fill is { Kind: not FillKind.Whole, Part: <= 0 }) return;
        if (area.Grow(picture.BleedOf(area.Height) + 1).Transform(Pose).Intersect(Clip).IsEmpty) return;

        // The size of a picture in pixels must not depend on its place, or the picture would tremble while it scrolls.
        var from = ToPixels(area.Min);
        int width = Math.Max(1, (int)MathF.Round(area.Width * _density)), height = Math.Max(1, (int)MathF.Round(area.Height * _density));
        if (HasToWait(picture, width, height)) return;

        int bleed = (int)MathF.Ceiling(picture.BleedOf(height / _density) * _density);
        int end = (int)MathF.Ceiling((picture.EndOf(height / _density) ?? 0) * _density);
        bool drawnOut = end > 0 && width > 2 * end + 4;
        if (drawnOut && fill.Kind is FillKind.Bar) width = Math.Max(2 * end + 4, (int)MathF.Round(width * Math.Min(1, fill.Part)));

        var cel = _atlas.Find(picture, drawnOut ? 2 * end + 4 : width, height, bleed, _density);
        var stamp = StampOf(cel, from, colour, effect, picture.Multiplies);
        if (mirrored) stamp = stamp with { Origin = from + stamp.Right * width, Right = -stamp.Right };
        if (drawnOut) stamp.DrawOut(width, end + bleed, bleed);
        else if (fill.Kind is FillKind.Ring && fill.Part < 1) stamp.DrawRing(width, height, bleed, fill.Part);
        else stamp.DrawBand(-bleed, fill.Kind is FillKind.Bar && fill.Part < 1 ? width * fill.Part : width + bleed, 0, bleed);
    }

    /// <summary>Fills a rectangle with a plain colour.</summary>
    public void Draw(Rect area, Colour colour)
    {
        if (area.IsEmpty || colour.A * Opacity <= 0) return;
        var (from, to) = (ToPixels(area.Min), ToPixels(area.Max));
        var size = _still ? Vector2.Max(to - from, Vector2.One) : area.Size * _density;
        StampOf(_atlas.Find(PlainPicture.White, 4, 4, 0, 1), from, colour, Effect.None, multiplies: false).DrawPlain(size);
    }

    /// <summary>
    /// Fills a rectangle with a texture that the graphics card itself has drawn. The first row of such a texture is the lowest.
    /// </summary>
    internal void Draw(int texture, Rect area)
    {
        var size = area.Size * _density;
        StampOf(new Cel(texture, 1, 1, 0, 0, 1, 1), ToPixels(area.Min), Colour.White, Effect.None, multiplies: false)
            .DrawUpwards(_still ? Vector2.Round(size) : size);
    }

    /// <summary>
    /// Draws a text with its top left corner at a point. A tint replaces the colour of the style, but not the own colours of single words.
    /// </summary>
    public void Draw(TextBlock text, Vector2 topLeft, Colour? tint = null)
    {
        var style = text.Style;
        var glyphs = text.Glyphs;
        var colour = tint ?? style.Colour;
        if (glyphs.Count == 0 || colour.A * Opacity <= 0) return;

        // The shadow and the outline fade together with the letters.
        float faded = tint is { } given ? given.A : 1;
        float stroke = style.Outline.A > 0 ? style.OutlineWidth : 0;
        if (style.Shadow.A > 0) DrawGlyphs(glyphs, topLeft - new Vector2(0, style.ShadowDrop), style.Shadow.Fade(faded), stroke, coloured: false);
        if (stroke > 0) DrawGlyphs(glyphs, topLeft, style.Outline.Fade(faded), stroke, coloured: false);
        DrawGlyphs(glyphs, topLeft, colour, 0, coloured: true);
        if (!style.Struck) return;
        foreach (var line in text.Lines)
        {
            float thick = line.Size * 0.1f;
            Draw(new Rect(topLeft.X + line.X - thick, topLeft.Y + line.Baseline + line.Size * 0.3f, line.Width + 2 * thick, thick), colour);
        }
    }

    /// <summary>Whether the photo of a model is put off. A model that the last frame has shown must not disappear, so it never waits.</summary>
    bool HasToWait(Picture picture, int width, int height)
    {
        if (picture.Model is not { } model) return false;
        bool isNew = _mayPutOff && model.LastFrame < _frame - 1 && !_atlas.Has(picture, width, height, _density);
        if (isNew && (!model.MakeAhead().IsCompleted || _hasTakenPhoto)) return true;
        _hasTakenPhoto |= isNew;
        model.LastFrame = _frame;
        return false;
    }

    void DrawGlyphs(List<TextGlyph> glyphs, Vector2 topLeft, Colour colour, float stroke, bool coloured)
    {
        const float widestGlyph = 4; // as a multiple of the size of the letters
        byte wide = (byte)Math.Min(255, stroke * _density * 4);
        foreach (var glyph in glyphs)
        {
            var place = Vector2.Transform(topLeft + new Vector2(glyph.X, glyph.Y), _toPixels);
            if (!_pixelClip.Grow(widestGlyph * glyph.Size * _density).Contains(place)) continue;

            int phase = 0;
            if (_still)
            {
                int quarters = (int)MathF.Round(place.X * 4);
                phase = quarters & 3;
                place = new(quarters >> 2, MathF.Round(place.Y));
            }

            var cel = _atlas.Find(new GlyphKey(glyph.Face, glyph.Id, (ushort)(glyph.Size * _density * 4), (byte)phase, wide));
            if (cel.Width == 0) continue;
            var ink = coloured && glyph.Colour is { } own ? own with { A = own.A * colour.A } : colour;
            StampOf(cel, place, ink, Effect.None, multiplies: false).DrawWhole();
        }
    }

    Stamp StampOf(in Cel cel, Vector2 origin, Colour colour, Effect effect, bool multiplies)
    {
        var (right, up) = _still
            ? (Vector2.UnitX, Vector2.UnitY)
            : (new Vector2(_toPixels.M11, _toPixels.M12) / _density, new Vector2(_toPixels.M21, _toPixels.M22) / _density);
        Quads.Use(cel.Texture, multiplies);
        return new(Quads, _pixelClip, cel, origin, right, up, Pack(colour), effect);
    }

    uint Pack(Colour colour)
    {
        float alpha = Math.Clamp(colour.A * Opacity, 0, 1) * 255;
        return (uint)(colour.R * alpha + 0.5f) | (uint)(colour.G * alpha + 0.5f) << 8 | (uint)(colour.B * alpha + 0.5f) << 16 | (uint)(alpha + 0.5f) << 24;
    }

    /// <summary>
    /// Turns a point of the view into pixels. For pictures that are drawn pixel by pixel, this is the nearest corner of a pixel.
    /// </summary>
    Vector2 ToPixels(Vector2 point)
    {
        var pixel = Vector2.Transform(point, _toPixels);
        return _still ? new(MathF.Round(pixel.X), MathF.Round(pixel.Y)) : pixel;
    }

    static bool IsNear(float a, float b) => MathF.Abs(a - b) < 0.001f * b;
}
