namespace Ostrevia.Engine;

/// <summary>Draws over the finished world: the interface. Called once a frame with the size of the window in pixels.</summary>
public interface IOverlay
{
    /// <param name="mayPutOff">more frames follow, and what takes long to paint may come with them</param>
    void Draw(int width, int height, bool mayPutOff);
}
