using SkiaSharp;
using static Ostrevia.Engine.Strokes;

namespace Ostrevia.Look;

public enum TicketState
{
    Normal,

    /// <summary>The ticket has a golden rim, for example because it is selected or lies under the pointer.</summary>
    Hovered,

    /// <summary>The ticket's reward waits to be collected.</summary>
    Done,
    Locked,
}

/// <summary>
/// Large cards look like tickets. A row of holes between two notches separates the upper part from the stub. The stub is for the button, and on
/// some cards also for the rewards.
/// </summary>
public static class Tickets
{
    const float Radius = 30, Notch = 15;

    static readonly BackgroundFamily<(TicketState State, float Stub)> Made = new(key =>
        new Background((canvas, area) => Paint(canvas, area, key.State, area.Bottom - key.Stub)) { Reach = 36 });

    /// <param name="stub">the height of the part below the holes, in points; 0 for a ticket without holes</param>
    public static Picture Of(TicketState state, float stub) => Made[(state, stub)];

    static void Paint(SKCanvas canvas, SKRect area, TicketState state, float cut)
    {
        using var shape = Shape(area, cut);
        canvas.Shadow(shape, 3, 6, 0.24f);
        canvas.Shadow(shape, 12, 28, 0.27f);
        if (state is TicketState.Hovered)
        {
            using var ring = Blurred(Hex("FFC34E", 0.67f), 20);
            (ring.Style, ring.StrokeWidth) = (SKPaintStyle.Stroke, 16);
            canvas.DrawPath(shape, ring);
            ring.MaskFilter = null;
            ring.StrokeWidth = 10;
            ring.Color = Hex("FFC34E");
            canvas.DrawPath(shape, ring);
        }

        var (top, bottom) = state switch
        {
            TicketState.Done => (Hex("FFFFFF"), Hex("FFF1C9")),
            TicketState.Locked => (Hex("E9EFF6"), Hex("DCE5F0")),
            _ => (Hex("FFFFFF"), Hex("F3F7FC")),
        };
        using (var paper = Strokes.Paint(area.Top, area.Bottom, top, bottom)) canvas.DrawPath(shape, paper);
        if (cut >= area.Bottom) return;
        using var holes = Strokes.Paint(0, 0, Hex("B9C8DA"));
        holes.Style = SKPaintStyle.Stroke;
        holes.StrokeWidth = 3;
        holes.StrokeCap = SKStrokeCap.Round;
        holes.PathEffect = SKPathEffect.CreateDash([0.1f, 12.9f], 0);
        canvas.DrawLine(area.Left + Notch + 12, cut, area.Right - Notch - 8, cut, holes);
    }

    static SKPath Shape(SKRect area, float cut)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(area.Round(Radius));
        using var whole = builder.Detach();
        using var notches = new SKPathBuilder();
        if (cut < area.Bottom)
        {
            notches.AddCircle(area.Left, cut, Notch);
            notches.AddCircle(area.Right, cut, Notch);
        }

        using var holes = notches.Detach();
        return whole.Op(holes, SKPathOp.Difference);
    }
}
