namespace Ostrevia.Engine;

/// <summary>Draws over the finished world: the interface. Called once a frame with the size of the window in pixels.</summary>
public interface IOverlay
{
    void Draw(int width, int height);
}
