/*
 * Checks the camera's way from the screen to the ground and back, and its answers for points and
 * rays that miss. North is positive Z, east is positive X, and viewport places run from 0 to 1
 * with 0.5 in the middle.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class CameraTests
{
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1920, 2500)]
    public void APointOfTheScreenLeadsToTheGroundAndBack(float width, float height)
    {
        var camera = new Camera { Pivot = new(5, 0, -7), Heading = 130, Tilt = 50, Distance = 90, ScreenSize = new(width, height) };
        foreach (var viewport in new Vector2[] { new(0.5f, 0.5f), new(0.1f, 0.9f), new(1, 0) })
        {
            Assert.True(camera.RayAtViewport(viewport).TryReachHeight(0, out var ground));
            // The ground point must lead back to where its ray began, within a tenth of a pixel,
            // on a wide and on a tall screen.
            Assert.True(camera.TryGetScreen(ground, out var screen));
            Assert.True(Vector2.Distance(viewport * camera.ScreenSize, screen) < 0.1f);
        }

        camera.RayAtScreen(camera.ScreenSize / 2).TryReachHeight(0, out var middle);
        // The middle of the screen looks at the pivot, which lies at height 0 here.
        Assert.True(Vector3.Distance(camera.Pivot, middle) < 0.001f);
    }

    [Fact]
    public void RightOnTheScreenIsEastWhenLookingNorth()
    {
        var camera = new Camera { Heading = 0, Tilt = 45 };
        camera.TryGetViewport(new(10, 0, 0), out var east);
        camera.TryGetViewport(new(0, 0, 10), out var north);
        Assert.True(east.X > 0.51f && north.Y > 0.51f);
    }

    [Fact]
    public void WhatLiesBehindTheCameraIsOutOfThePictureOnTheSideToTurnTo()
    {
        var camera = new Camera { Heading = 0, Tilt = 30, Distance = 20 };
        Assert.False(camera.TryGetViewport(new(30, 0, -100), out var seen));
        // The point lies behind and to the right, so X goes past the right edge although the
        // answer is false.
        Assert.True(seen.X > 1 && float.IsFinite(seen.Y));
    }

    [Fact]
    public void ARayIntoTheSkyMissesTheGround()
    {
        var camera = new Camera { Heading = 0, Tilt = 5 };
        // Tilted down by only 5, the ray through the top of the picture points above the horizon.
        Assert.False(camera.RayAtViewport(new(0.5f, 1)).TryReachHeight(0, out _));

        Span<Vector3> corners = stackalloc Vector3[4];
        camera.GetGroundCorners(corners);
        foreach (var corner in corners) Assert.True(corner.Y == 0 && float.IsFinite(corner.Length()));
        // Corners stay finite even when their rays miss the ground. The second lies north of the
        // first, and the third east of the second.
        Assert.True(corners[1].Z > corners[0].Z && corners[2].X > corners[1].X);
    }
}
