using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

/// <summary>The layers of the large ring around something that is being made. All of them fill the same square.</summary>
public static class WorkRings
{
    /// <summary>The widths of the rings and the radius of the disc, as shares of the square's side.</summary>
    const float TrackWidth = 0.09f, ProgressWidth = 0.062f, DiscRadius = 0.385f;

    // The tints of the disc, by the state of the work.
    public static readonly Colour Waiting = new("9EB1CA");
    public static readonly Colour Working = new("CBDFFB");
    public static readonly Colour Golden = new("FFE7A9");

    public static Picture Track { get; } = MakeRing(TrackWidth, "3D587F", "243750");

    /// <summary>The ring of progress. Draw it with <see cref="Fill.Ring"/>.</summary>
    public static Picture Progress { get; } = MakeRing(ProgressWidth, "FFE07A", "FFA51E");

    /// <summary>The white disc in the middle of the ring. Tint it in one of the three colours above.</summary>
    public static Picture Disc { get; } = new Background((canvas, area) =>
    {
        using var paint = Strokes.Paint(area.Top, area.Bottom, Hex("EDEDED"), White);
        canvas.DrawCircle(area.MidX, area.MidY, area.Width * DiscRadius, paint);
    }) { Natural = new(200, 200) };

    static Background MakeRing(float width, string top, string bottom) => new((canvas, area) =>
    {
        using var paint = Strokes.Paint(area.Top, area.Bottom, Hex(top), Hex(bottom));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = area.Width * width;
        canvas.DrawCircle(area.MidX, area.MidY, area.Width * (1 - TrackWidth) / 2, paint);
    }) { Natural = new(200, 200) };
}
