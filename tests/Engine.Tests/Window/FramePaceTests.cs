/*
 * Checks for how many whole screen refreshes a frame stays. At 144 for 60 frames 2.4 becomes 2, a
 * slower screen of 50 still gives 1, and a frame rate of 0 gives 0.
 */
namespace Ostrevia.Engine.Tests;

public class FramePaceTests
{
    [Theory]
    [InlineData(60, 60, 1)]
    [InlineData(59.94f, 60, 1)]
    [InlineData(50, 60, 1)]
    [InlineData(75, 60, 1)]
    [InlineData(120, 60, 2)]
    [InlineData(144, 60, 2)]
    [InlineData(240, 60, 4)]
    [InlineData(60, 30, 2)]
    [InlineData(144, 0, 0)]
    public void EveryFrameStaysForTheSameNumberOfRefreshes(float screenRate, int frameRate, int refreshes) =>
        Assert.Equal(refreshes, FramePace.RefreshesPerFrame(screenRate, frameRate));
}
