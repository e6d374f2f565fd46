using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Draws an interface over the world of a window.</summary>
public sealed class InterfaceOverlay(RootCanvas canvas) : IOverlay, IDisposable
{
    readonly PainterDevice _device = new();

    public void Draw(int width, int height)
    {
        var pixels = new Vector2(width, height);
        _device.Painter.Begin(pixels, pixels.X / canvas.Size.X);
        canvas.Draw(_device.Painter);
        _device.Draw(pixels);
    }

    public void Dispose() => _device.Dispose();
}
