/*
 * Casts rays at box colliders and checks what is hit, in which order and where. Building makes a
 * box under a parent node, so that tests can turn, scale or switch off the parent. Hits casts a
 * ray and leaves the results in _hits, where a test can read more about them. Raycast must replace
 * the old contents, because a miss is often checked right after a hit.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class RaycastTests
{
    readonly Stage _stage = new();
    readonly World _world;
    readonly List<RayHit> _hits = [];

    public RaycastTests() => _world = _stage.Root.Add(new World());

    [Fact]
    public void AllHitsComeNearestFirstAndTheGroundLast()
    {
        var low = Building(new(0, 0, 0), height: 2);
        var high = Building(new(1, 0, 0), height: 5);

        _world.Raycast(new(new(0.8f, 20, 0), -Vector3.UnitY), _hits);

        Assert.Equal([high, low, _world.Ground], _hits.Select(hit => hit.Collider));
        // The ray starts at height 20 and passes through both boxes, whose tops are at 5 and 2: 20
        // - 5 = 15, 20 - 2 = 18, and 20 to the ground.
        Assert.Equal([15, 18, 20], _hits.Select(hit => MathF.Round(hit.Distance, 3)));
        Assert.Equal(Vector3.UnitY, _hits[0].Normal);
    }

    [Fact]
    public void BoxesTurnAndScaleWithTheirParents()
    {
        var box = Building(Vector3.Zero, height: 1);
        var above = (Node3D)box.Parent!;
        // The box reaches 2 units from its middle, short of 2.6. Turned by 45 degrees its corner
        // reaches 2.83, and at half scale only 1.41.
        var ray = new Ray(new(2.6f, 20, 0), -Vector3.UnitY);

        Assert.False(Hits(box, ray));
        above.LocalRotation = Turn.Yaw(45);
        Assert.True(Hits(box, ray));
        above.LocalScale = new(0.5f);
        Assert.False(Hits(box, ray));
        above.LocalScale = Vector3.Zero;
        Assert.False(Hits(box, ray with { Start = new(0, 20, 0) }));
        above.LocalScale = new(1, 3, -1);
        Assert.True(Hits(box, ray));
        Assert.Equal(3, box.Top, 0.001f);
    }

    [Fact]
    public void WhatIsSwitchedOffOrDestroyedIsNotHit()
    {
        var box = Building(Vector3.Zero, height: 1);
        var ray = new Ray(new(0, 20, 0), -Vector3.UnitY);

        box.Active = false;
        Assert.False(Hits(box, ray));
        box.Active = true;
        box.Parent!.Active = false;
        Assert.False(Hits(box, ray));
        box.Parent!.Active = true;
        Assert.True(Hits(box, ray));
        box.Parent.Destroy();
        Assert.False(Hits(box, ray));
    }

    [Fact]
    public void BesideATowerOnePointsAtWhatLiesBehind()
    {
        // A roof of one unit at a height of 8, over ground that is ten units wide.
        Vector3[] roof = [new(-0.5f, 8, -0.5f), new(-0.5f, 8, 0.5f), new(0.5f, 8, 0.5f), new(0.5f, 8, -0.5f)];
        var body = new MeshData([.. roof.Select(corner => new Vertex(corner, 0, 0, 0))], [0, 1, 2, 0, 2, 3]);
        // The box is ten units wide, but its Body is only the small roof. A ray through the box
        // counts if it meets the roof or ends on the ground within the box.
        var tower = _world.Add(new Collider(new(10, 8, 10), new(0, 4, 0)) { Body = body });

        Assert.True(Hits(tower, Towards(new(0, 8, 0))));
        Assert.Equal(8, _hits[0].Point.Y, 0.001f);
        // This ray enters the top of the box beside the roof and leaves through the side at a
        // height of about 7.
        Assert.False(Hits(tower, Towards(new(3, 8, 0))));
        Assert.True(Hits(tower, Towards(new(3, 0, 0))));
        Assert.Equal(0, _hits[0].Point.Y, 0.001f);

        static Ray Towards(Vector3 point)
        {
            var start = new Vector3(-30, 25, 0);
            return new(start, Vector3.Normalize(point - start));
        }
    }

    /// <summary>
    /// The middle of the box is raised by half its height, so it stands on its parent's position.
    /// </summary>
    Collider Building(Vector3 position, float height) =>
        _world.Add(new Node3D { LocalPosition = position }).Add(new Collider(new(4, height, 4), new(0, height / 2, 0)));

    bool Hits(Collider box, Ray ray)
    {
        _world.Raycast(ray, _hits);
        return _hits.Any(hit => hit.Collider == box);
    }
}
