/*
 * Moves a node along a straight way of three points with one single update per case: 1 second
 * brings it to x = 5, and 9 seconds, which would reach 45 at that pace, leave it at the last
 * point, 20.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class PathFollowerTests
{
    [Theory]
    [InlineData(1, 5, false)]
    [InlineData(2, 10, false)]
    [InlineData(3, 15, false)]
    [InlineData(9, 20, true)]
    public void ItFinishesOnlyAtTheLastPointAndStaysThere(float seconds, float x, bool isFinished)
    {
        var node = new Node3D();
        var follower = new PathFollower(node, new Way(1, (0, 0), (10, 0), (20, 0)));
        bool finished = false;
        follower.OnFinish += () => finished = true;
        follower.OnUpdate(seconds);
        Assert.Equal(new Vector3(x, 0, 0), node.Position);
        Assert.Equal(1, node.Forward.X, 3);
        Assert.Equal(isFinished, finished);
    }
}
