/*
 * Checks the arithmetic of places in the world: turns, nodes that follow their parents, looking
 * along a direction, and smooth damping. Most expected values are worked out by hand and compared
 * through Near, which allows for rounding.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class PlaceTests
{
    [Fact]
    public void AYawTurnsNorthToEastAndAnglesApplyZThenXThenY()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Turn.Yaw(90)));

        // In a product of quaternions the rightmost factor acts first, so this turns about Z, then
        // X, then Y.
        var steps = Turn.About(Vector3.UnitY, 40) * Turn.About(Vector3.UnitX, 25) * Turn.About(Vector3.UnitZ, 70);
        var point = new Vector3(1, 2, 3);
        Near(Vector3.Transform(point, steps), Vector3.Transform(point, Turn.Degrees(25, 40, 70)));
    }

    [Fact]
    public void ANodeFollowsItsParentsAlsoThroughPlainNodes()
    {
        var world = new World();
        var truck = world.Add(new Node3D { LocalPosition = new(10, 0, 0), LocalRotation = Turn.Yaw(90), LocalScale = new(2) });
        var group = new Node();
        var door = group.Add(new Node3D { LocalPosition = new(0, 1, 3) });
        Near(new(0, 1, 3), door.Position);

        truck.Add(group);
        // Scaling by 2 makes (0, 1, 3) into (0, 2, 6), the yaw turns that to (6, 2, 0), and the
        // truck's place adds 10 to x. The plain node between them changes nothing.
        Near(new(16, 2, 0), door.Position);
        Assert.Same(world, door.World);

        truck.LocalPosition = Vector3.Zero;
        Near(new(6, 2, 0), door.Position);

        door.Position = new(1, 0, 0);
        Near(new(1, 0, 0), door.Position);
        // Setting a world position runs the same steps backwards: (1, 0, 0) turns back to (0, 0,
        // 1) and is halved.
        Near(new(0, 0, 0.5f), door.LocalPosition);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 1, 1)]
    [InlineData(1, -1, 1)]
    public void AnyScaleGivesNumbers(float x, float y, float z)
    {
        var world = new World();
        var parent = world.Add(new Node3D { LocalPosition = new(4, 0, 0), LocalScale = new(x, y, z) });
        var child = parent.Add(new Node3D());

        child.Scale = Vector3.One;
        child.Position = new(6, 1, 2);
        child.LookAlong(new(0, 0, -1));
        // A scale of zero cannot be divided out. Any NaN or infinity left in the child's local
        // values shows up once the parent has a normal scale again.
        parent.LocalScale = Vector3.One;

        Assert.True(float.IsFinite(child.Position.Length()) && float.IsFinite(child.Scale.Length()) && child.Scale.X != 0);
    }

    [Fact]
    public void LookingNowhereOrStraightUpTurnsNothing()
    {
        var node = new Node3D { LocalRotation = Turn.Yaw(30) };

        // Neither direction has a horizontal part to give a heading, so the old rotation must
        // stay.
        node.LookAlong(Vector3.Zero);
        node.LookAlong(Vector3.UnitY);
        Assert.Equal(Turn.Yaw(30), node.Rotation);

        node.LookAlong(new(2, 2, 0));
        Near(Vector3.Normalize(new(1, 1, 0)), node.Forward);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.02f)]
    public void SmoothDampArrivesWithoutSwingingOver(float frame)
    {
        float value = 0, velocity = 0;
        for (float time = 0; time < 4; time += frame)
        {
            float next = SmoothDamp.Step(value, 10, ref velocity, 0.3f, 20, frame);
            Assert.InRange(next, value, 10);
            // The velocity carries over from step to step, but no step may exceed the top speed of
            // 20: about 4 units for a frame of 0.2.
            Assert.InRange(next - value, 0, 20 * frame + 0.01f);
            value = next;
        }

        Assert.Equal(10, value, 0.01f);
    }

    static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{expected} is not {actual}");
}
