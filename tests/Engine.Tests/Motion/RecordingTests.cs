/*
 * Plays a recorded drive on a node and measures the path from outside, frame by frame. A missing
 * recording must still give a motion that ends, so that whatever waits for it goes on.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class RecordingTests
{
    readonly Stage _stage = new();

    [Fact]
    public void ADriveLeadsThroughItsPointsAndLooksAhead()
    {
        var car = _stage.Root.Add(new World()).Add(new Node3D());
        var drive = Recording.Drive([new(0, 0, 0), new(0, 0, 40), new(40, 0, 40)], speed: 10);
        int ends = 0;
        Recording.Play(drive, car, _stage.Tweens).OnComplete(() => ends++);
        // Play puts the car on the first point at once, before any frame has run.
        Assert.Equal(Vector3.Zero, car.Position);
        // The two legs are 80 long, 8 seconds at full speed; the range expects some time on top.
        Assert.InRange(drive.Duration, 9, 11);

        float nearest = float.MaxValue, fastest = 0;
        var before = car.Position;
        // 300 frames are 15 seconds, longer than the longest duration accepted above.
        for (int i = 0; i < 300; i++)
        {
            _stage.Frame(0.05f);
            nearest = MathF.Min(nearest, Vector3.Distance(car.Position, new(0, 0, 40)));
            fastest = MathF.Max(fastest, Vector3.Distance(car.Position, before) / 0.05f);
            before = car.Position;
        }

        Assert.InRange(nearest, 0, 0.6f);
        Assert.InRange(fastest, 9, 11);
        Assert.Equal(1, ends);
        Assert.Equal(40, car.Position.X, 0.01f);
        // The last leg runs along X, and the car must end up facing that way.
        Assert.True(car.Forward.X > 0.9f);
    }

    [Fact]
    public void WhatIsMissingEndsAtOnceAndMovesNothing()
    {
        var car = _stage.Root.Add(new World()).Add(new Node3D { Position = new(3, 0, 4) });
        bool ended = false;
        Recording.Play(null, car, _stage.Tweens).OnComplete(() => ended = true);
        _stage.Frame(0.05f);
        Assert.True(ended);
        Assert.Equal(new(3, 0, 4), car.Position);
    }
}
