/*
 * Gives drawn overview pictures a common base: a ground, text styles and helpers that place parts
 * by coordinates. A derived sheet calls Put and Group in its constructor, after the base
 * constructor has laid the ground beneath everything.
 */
using System.Numerics;

namespace Ostrevia.Gallery;

/// <summary>A picture of 1920 x 1080 points. Each part has a fixed place, measured from the upper left corner.</summary>
abstract class Sheet : View
{
    protected static readonly TextStyle Bold = new(22, TextWeight.Black) { Wraps = false };
    protected static readonly TextStyle Small = new(18, TextWeight.Black) { Colour = Palette.SecondInk, Wraps = false };
    /// <summary>
    /// Static fields are set in the order they are written, so Bold has to stand above this line.
    /// </summary>
    protected static readonly TextStyle Centred = Bold with { Align = TextAlign.Centre };

    protected Sheet()
    {
        (AnchorMin, AnchorMax) = (Corner.BottomLeft, Corner.TopRight);
        Put(new Ground(), 0, 0, 1920, 1080);
    }

    /// <summary>
    /// Callers count y downwards, while the view's own y grows upwards, hence the minus: a part at
    /// y 550 gets the position -550.
    /// </summary>
    protected T Put<T>(T view, float x, float y, float width, float height) where T : View
    {
        view.At = Corner.TopLeft;
        view.Size = new(width, height);
        view.Position = new(x, -y);
        return Add(view);
    }

    protected Image Put(Picture? picture, float x, float y, float width, float height, bool keep = false) =>
        Put(new Image(picture) { KeepsProportions = keep }, x, y, width, height);

    protected Label Put(string text, TextStyle style, float x, float y, float width, float height) => Put(new Label(text, style), x, y, width, height);

    /// <summary>
    /// The panel goes in before its title, which would otherwise be covered. The title keeps 22
    /// points free on either side.
    /// </summary>
    protected void Group(string name, float x, float y, float width, float height)
    {
        Put(new Panel(), x, y, width, height);
        Put(name, Bold, x + 22, y + 8, width - 44, 32);
    }

    protected static Picture? Thing(string key) => Assets.Picture(key);

    sealed class Ground : View
    {
        protected override void Paint(Painter painter) => painter.Draw(Bounds, new Colour("CFE4F5"));
    }

    sealed class Panel : View
    {
        protected override void Paint(Painter painter) => painter.Draw(Backgrounds.Row(28), Bounds, Colour.White.Fade(0.5f));
    }
}

static class Turning
{
    /// <summary>
    /// Put anchors a view by its upper left corner, so the pivot is moved to the middle first;
    /// otherwise the view would swing round that corner.
    /// </summary>
    public static void Turn(this View view, float degrees)
    {
        view.MovePivot(Corner.Middle);
        view.Rotation = degrees;
    }
}
