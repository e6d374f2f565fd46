using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Puts a painted thing onto the screen, whole or in parts. Places are given in painted pixels from the origin, y up. Right and Up are the
/// steps on the screen for one painted pixel.
/// </summary>
readonly record struct Stamp(QuadList Quads, Rect Clip, Cel Cel, Vector2 Origin, Vector2 Right, Vector2 Up, uint Colour, Effect Effect)
{
    /// <summary>Draws the whole thing at its distance from the origin: a letter, for example, stands on its baseline.</summary>
    public void DrawWhole()
    {
        float left = Cel.OffsetX, top = -Cel.OffsetY;
        Draw(left, left + Cel.Width, top - Cel.Height, top, 0, Cel.Width);
    }

    /// <summary>
    /// Draws an upright band of the picture. The bleed is the margin that was painted around the picture, for example for its shadow. The band
    /// includes the bleed below and above.
    /// </summary>
    public void DrawBand(float from, float to, float textureFrom, int bleed) =>
        Draw(from, to, -bleed, Cel.Height - bleed, textureFrom, textureFrom + to - from);

    /// <summary>Draws the picture in the given width. Only its middle is stretched, and both ends stay as they are.</summary>
    public void DrawOut(int width, int end, int bleed)
    {
        float left = end - bleed, right = width + bleed - end;
        DrawBand(-bleed, left, 0, bleed);
        Draw(left, right, -bleed, Cel.Height - bleed, end, Cel.Width - end);
        DrawBand(right, width + bleed, Cel.Width - end, bleed);
    }

    public void DrawPlain(Vector2 size) => Draw(0, size.X, 0, size.Y, 2, 2, 2, 2);

    /// <summary>Draws a whole texture whose first row is the lowest.</summary>
    public void DrawUpwards(Vector2 size) => Draw(0, size.X, 0, size.Y, 0, Cel.Width, Cel.Height, 0);

    /// <summary>Draws the part of the picture that a clock's hand passes on its way from the top.</summary>
    public void DrawRing(int width, int height, int bleed, float part)
    {
        Span<QuadVertex> corners = stackalloc QuadVertex[3];
        var middle = new Vector2(width, height) / 2;
        corners[0] = Corner(middle, bleed);
        for (float from = 0; from < part;)
        {
            // Each step ends at the next corner of the rectangle, or where the part ends. The corners lie at an eighth of the turn, at three
            // eighths and so on.
            float to = Math.Min(part, (MathF.Floor(from * 4 - 0.5f) + 1) / 4 + 0.125f);
            corners[1] = Corner(middle + Border(from) * middle, bleed);
            corners[2] = Corner(middle + Border(to) * middle, bleed);
            Quads.Add(corners, Clip);
            from = to;
        }
    }

    /// <summary>Returns where a clock's hand meets the border of a square that runs from -1 to 1.</summary>
    static Vector2 Border(float turn)
    {
        var (x, y) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(x, y) / Math.Max(MathF.Abs(x), MathF.Abs(y));
    }

    void Draw(float left, float right, float bottom, float top, float textureLeft, float textureRight) =>
        Draw(left, right, bottom, top, textureLeft, textureRight, 0, Cel.Height);

    void Draw(float left, float right, float bottom, float top, float textureLeft, float textureRight, float textureTop, float textureBottom)
    {
        Span<QuadVertex> corners =
        [
            Corner(left, bottom, textureLeft, textureBottom),
            Corner(right, bottom, textureRight, textureBottom),
            Corner(right, top, textureRight, textureTop),
            Corner(left, top, textureLeft, textureTop),
        ];
        Quads.Add(corners, Clip);
    }

    QuadVertex Corner(Vector2 at, int bleed) => Corner(at.X, at.Y, at.X + bleed, Cel.Height - bleed - at.Y);

    QuadVertex Corner(float x, float y, float textureX, float textureY) =>
        new(Origin + Right * x + Up * y, new((Cel.X + textureX) / Cel.TextureWidth, (Cel.Y + textureY) / Cel.TextureHeight), Colour, (uint)Effect);
}
