using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Draws an interface over the world of a window.</summary>
public sealed class InterfaceOverlay : IOverlay, IDisposable
{
    readonly PainterDevice _device;
    readonly Studio _studio;
    readonly RootCanvas _canvas;

    public InterfaceOverlay(GameWindow window, RootCanvas canvas)
    {
        _canvas = canvas;
        _studio = new Studio(window);
        _device = new(window.Shaders.Card, _studio);
    }

    public void Draw(int width, int height, bool mayPutOff)
    {
        var pixels = new Vector2(width, height);
        Collect(pixels, mayPutOff);
        _device.Draw(pixels);
    }

    /// <summary>Lists the quads and paints the new pictures among them. The processor does this work before the graphics card begins.</summary>
    internal void Collect(Vector2 pixels, bool mayPutOff)
    {
        _device.Painter.Begin(pixels, pixels.X / _canvas.Size.X, mayPutOff);
        _canvas.Draw(_device.Painter);
    }

    /// <summary>How many draw calls the last frame took.</summary>
    public int DrawCalls => _device.Painter.Quads.BatchCount;

    public void Dispose()
    {
        _studio.Dispose();
        _device.Dispose();
    }
}
