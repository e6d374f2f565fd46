using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class ViewTests
{
    [Theory]
    [InlineData(1920, 1080, 1920, 1080)]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(3440, 1440, 2580, 1080)]
    [InlineData(1000, 1000, 1920, 1920)]
    public void TheRootCanvasHasTheShapeOfTheWindowAndIsNeverSmallerThanTheDesign(int x, int y, float width, float height)
    {
        var root = new RootCanvas();
        root.Resize(new(x, y));
        Assert.Equal(new(width, height), root.Size);
    }

    [Fact]
    public void AnchorsHoldAViewToItsParentWhenTheWindowChanges()
    {
        var root = new RootCanvas();
        var corner = root.Add(new View { At = Corner.TopRight, Size = new(100, 50), Position = new(-24, -24) });
        var filling = root.Add(new View());
        filling.Fill(40);

        root.Resize(new(3440, 1440));

        Assert.Equal(new Rect(2580 - 124, 1080 - 74, 100, 50), corner.ScreenBounds);
        Assert.Equal(new Rect(40, 40, 2500, 1000), filling.ScreenBounds);
    }

    [Fact]
    public void APlaceOnTheScreenFollowsTurnsAndScales()
    {
        var root = new RootCanvas();
        var parent = root.Add(new View { At = Corner.BottomLeft, Size = new(200, 100), Position = new(300, 300), Rotation = 90, Scale = new(2) });
        var child = parent.Add(new View { At = Corner.BottomLeft, Size = new(10, 10), Position = new(50, 0) });

        Near(new(300, 400), child.ScreenPosition);
        Near(new(5, 5), child.FromScreen(child.ToScreen(new(5, 5))));

        child.ScreenPosition = new(260, 320);
        Near(new(10, 20), child.Position);

        parent.Scale = Vector2.Zero;
        Assert.Equal(Vector2.Zero, child.FromScreen(new(5, 5)));
    }

    [Fact]
    public void TheRectangleStaysWhenItsPivotMoves()
    {
        var root = new RootCanvas();
        var view = root.Add(new View { Size = new(200, 100), Position = new(7, 9), Rotation = 30, Scale = new(0.5f) });
        var before = view.ScreenBounds;

        view.MovePivot(Corner.TopRight);

        Near(before.Min, view.ScreenBounds.Min);
        Near(before.Max, view.ScreenBounds.Max);
    }

    static void Near(Vector2 expected, Vector2 actual) => Assert.True((expected - actual).Length() < 0.01f, $"expected {expected}, was {actual}");
}
