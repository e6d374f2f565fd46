/*
 * Draws the interface over a world in a hidden window and compares single pixels of the saved
 * picture. Seen runs a frame, saves the window to a temporary file and reads one point back, so a
 * change to a view shows in the next call. Points are given on the 1920 by 1080 canvas, twice the
 * window's size.
 */
using SkiaSharp;

namespace Ostrevia.Engine.Tests;

/// <summary>Looks at the interface in a real window.</summary>
[Collection("window")]
public sealed class InterfacePictureTests : IDisposable
{
    readonly Stage _stage = new();
    readonly GameWindow _window;
    readonly InterfaceOverlay _overlay;
    readonly RootCanvas _canvas;
    readonly string _file = Path.GetTempFileName();

    public InterfacePictureTests()
    {
        // This must come before the window is made, since that needs a screen.
        Assert.SkipWhen(OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")), "There is no screen.");
        _window = new GameWindow(_stage, "Test", 960, 540, hidden: true);
        _canvas = _stage.Root.Add(new RootCanvas());
        _window.Overlay = _overlay = new InterfaceOverlay(_window, _canvas);
    }

    [Fact]
    public void TheInterfaceLiesOverTheWorldFadesAndIsCut()
    {
        var world = _stage.Root.Add(new World());
        world.Add(new Landscape(new(-126, -126, 252, 252)));
        // Both points are read before the button exists. The button will cover the first, its
        // centre, and end 200 points short of the second.
        var (lawn, beside) = (Seen(200, 100), Seen(600, 50));
        var button = _canvas.Add(new View { At = Corner.BottomLeft, Size = new(400, 200), Surface = ButtonFaces.Of(ButtonColour.Blue).Normal });

        var blue = Seen(200, 100);
        Assert.True(blue is { Blue: > 200, Red: < 120 }, $"The button is {blue}.");
        Assert.Equal(beside, Seen(600, 50));

        button.Opacity = 0.5f;
        // At half opacity the colour lies midway between lawn and button; the 6 allows for
        // rounding and blending.
        Assert.Equal((lawn.Blue + blue.Blue) / 2, Seen(200, 100).Blue, 6.0);

        button.Clips = true;
        // The picture is 800 wide and would cover the second point, were it not cut at the
        // button's edge at 400.
        button.Add(new Image(PlainPicture.White) { At = Corner.BottomLeft, Size = new(800, 100), KeepsProportions = false });
        Assert.Equal(beside, Seen(600, 50));
    }

    [Fact]
    public void DuskDarkensWithoutTurningGrey()
    {
        _canvas.Add(new View { Inset = 0, Surface = new Background((canvas, _) => canvas.Clear(SKColors.White)) });
        _canvas.Add(new View { Inset = 0, Surface = Backdrops.Dusk });
        // White underneath shows the tint itself, in which blue stays clearly above red.
        Assert.Equal(new SKColor(0x66, 0x76, 0x9E), Seen(500, 500));
    }

    public void Dispose()
    {
        // The parts go in the reverse order of their making, as the overlay uses the window and
        // the window the stage.
        _overlay?.Dispose();
        _window?.Dispose();
        _stage.Dispose();
    }

    /// <summary>The colour at a point of the screen, counted from the lower left corner.</summary>
    SKColor Seen(float x, float y)
    {
        _stage.Frame(0.02f);
        _window.SavePicture(_file);
        using var picture = SKBitmap.Decode(_file);
        // The canvas counts upwards and the bitmap downwards: (200, 100) becomes pixel (100, 489).
        return picture.GetPixel((int)(x / 2), 540 - 1 - (int)(y / 2));
    }
}
