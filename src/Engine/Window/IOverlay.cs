namespace Ostrevia.Engine;

/// <summary>Draws the interface over the finished world. Called once a frame.</summary>
public interface IOverlay
{
    /// <param name="mayPutOff">whether more frames follow, so that whatever takes long to paint may wait for them</param>
    void Draw(int width, int height, bool mayPutOff);
}
