using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A dark bubble beside something that the player has tapped. The bubble opens towards the middle of the screen. Any tap closes it, except a
/// tap on a button within the bubble.
/// </summary>
public abstract class BubbleWindow : WindowView
{
    const float Gap = 26, Pointer = 52, Margin = 16, Seconds = 0.2f;

    protected static readonly TextStyle NameStyle = new(26, TextWeight.Black) { Colour = Palette.Amber };
    protected static readonly TextStyle TextStyle = new(21, TextWeight.Bold) { Colour = Colour.White };

    protected BubbleWindow(float width, float spacing) : base(MakeFrame(width, spacing)) { }

    /// <summary>The place on the screen of the thing that the bubble explains.</summary>
    public Rect Beside
    {
        set
        {
            var screen = Root!.Size;
            bool isRight = value.Centre.X >= screen.X / 2, isAbove = value.Centre.Y >= screen.Y / 2;
            float left = value.Centre.X - (isRight ? Body.Width - Pointer : Pointer);
            Body.Surface = Bubbles.Hint(isAbove ? Side.Top : Side.Bottom, isRight ? Body.Width - Pointer : Pointer);
            Body.Pivot = new(isRight ? 1 : 0, isAbove ? 1 : 0);
            Body.Position = new(
                Math.Clamp(left, Margin, screen.X - Margin - Body.Width) + Body.Pivot.X * Body.Width,
                isAbove ? value.Bottom - Gap : value.Top + Gap);
        }
    }

    static Frame MakeFrame(float width, float spacing)
    {
        var body = new Column { At = Corner.BottomLeft, Width = width, Padding = new(26, 22), Spacing = spacing, Stretch = true };
        var frame = new Frame { Inset = 0, Body = body, Close = Buttons.Area(), Animation = new ScaleShowAnimationComponent(body, duration: Seconds) };
        frame.Close.Inset = 0;

        // The bubble lies within the closing button, so that a tap on the bubble closes it, too.
        frame.Add(frame.Close).Add(body);
        return frame;
    }
}
