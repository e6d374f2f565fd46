/*
 * Pins down how a view's anchor, inset, pivot, turn and scale decide its place on the screen.
 * Expected values are worked out by hand, with y counted upwards.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class ViewTests
{
    [Fact]
    public void AnchorsHoldAViewToItsParentWhenTheWindowChanges()
    {
        using var stage = new Stage();
        var root = stage.Root.Add(new RootCanvas());
        var corner = root.Add(new View { At = Corner.TopRight, Size = new(100, 50), Position = new(-24, -24) });
        var filling = root.Add(new View { Inset = new(10, 20, 30, 40) });
        int changes = 0;
        root.ScreenChanged += () => changes++;

        new Hands(stage).Resize(3440, 1440);
        stage.Frame(0.01f);

        // 1440 pixels stand for 1080 points, so 3440 pixels become 3440 / (1440 / 1080) = 2580
        // points.
        Assert.Equal(new(2580, 1080), root.Size);
        Assert.Equal(new Rect(2580 - 124, 1080 - 74, 100, 50), corner.ScreenBounds);
        // The insets count left, top, right, bottom: 2580 - 10 - 30 = 2540 wide, 1080 - 20 - 40 =
        // 1020 high, starting 40 up.
        Assert.Equal(new Rect(10, 40, 2540, 1020), filling.ScreenBounds);
        Assert.Equal(1, changes);
    }

    [Fact]
    public void APlaceOnTheScreenFollowsTurnsAndScales()
    {
        var root = new RootCanvas();
        var parent = root.Add(new View { At = Corner.BottomLeft, Size = new(200, 100), Position = new(300, 300), Rotation = 90, Scale = new(2) });
        var child = parent.Add(new View { At = Corner.BottomLeft, Size = new(10, 10), Position = new(50, 0) });

        // The offset (50, 0) doubles to (100, 0), turns to (0, 100) and lands on (300, 400).
        Near(new(300, 400), child.ScreenPosition);
        Near(new(5, 5), child.FromScreen(child.ToScreen(new(5, 5))));

        child.ScreenPosition = new(260, 320);
        // Backwards, (-40, 20) from the parent turns to (20, 40) and halves to (10, 20).
        Near(new(10, 20), child.Position);

        // A scale of zero cannot be undone, so the answer has to be zero rather than NaN or
        // infinity.
        parent.Scale = Vector2.Zero;
        Assert.Equal(Vector2.Zero, child.FromScreen(new(5, 5)));
    }

    [Fact]
    public void TheRectangleStaysWhenItsPivotMoves()
    {
        var root = new RootCanvas();
        var view = root.Add(new View { Size = new(200, 100), Position = new(7, 9), Rotation = 30, Scale = new(0.5f) });
        var before = view.ScreenBounds;

        // Turn and scale act about the pivot, so the position must shift along with it.
        view.MovePivot(Corner.TopRight);

        Near(before.Min, view.ScreenBounds.Min);
        Near(before.Max, view.ScreenBounds.Max);
    }

    static void Near(Vector2 expected, Vector2 actual) => Assert.True((expected - actual).Length() < 0.01f, $"expected {expected}, was {actual}");
}
