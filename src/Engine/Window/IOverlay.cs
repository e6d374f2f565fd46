namespace Ostrevia.Engine;

/// <summary>Draws the interface over the finished world. Called once a frame.</summary>
public interface IOverlay
{
    /// <param name="mayPutOff">More frames follow, so whatever takes long to paint may wait for them.</param>
    void Draw(int width, int height, bool mayPutOff);
}
