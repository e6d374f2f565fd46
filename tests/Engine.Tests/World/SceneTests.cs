/*
 * Checks that a Scene keeps up with the node tree of its world. Tests change nodes and then call
 * Settle, mostly through Drawn, before they read batches, moving nodes or touched entries. Nothing
 * is really drawn, so no window is needed.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class SceneTests
{
    /// <summary>
    /// Two opposite corners are enough to give the mesh its extent, and it has no triangles.
    /// </summary>
    static readonly Mesh Cube = new(new([new(new(-1, 0, -1), 0, 0, 0), new(new(1, 2, 1), 0, 0, 0)], []));

    readonly World _world = new Stage().Root.Add(new World());
    readonly Scene _scene;

    public SceneTests() => _scene = _world.Scene = new Scene(_world);

    [Fact]
    public void WhatIsDrawnFollowsTheTree()
    {
        var street = _world.Add(new Node3D { LocalPosition = new(100, 0, 0) });
        var car = street.Add(new MeshNode(Cube));
        var lorry = street.Add(new MeshNode(Cube) { LocalPosition = new(5, 0, 0) });
        Assert.Equal([100, 105], Drawn());

        // The parent's move takes the child into the next region.
        street.LocalPosition = new(130, 0, 0);
        Assert.Equal([130, 135], Drawn());

        car.Active = false;
        Assert.Equal([135], Drawn());
        street.Active = false;
        Assert.Empty(Drawn());
        (street.Active, car.Active) = (true, true);
        Assert.Equal([130, 135], Drawn());
        lorry.Destroy();
        Assert.Equal([130], Drawn());

        var elsewhere = _world.Parent!.Add(new World());
        elsewhere.Add(car);
        Assert.Empty(Drawn());
    }

    [Fact]
    public void MovingShadowsComeToRest()
    {
        var house = _world.Add(new MeshNode(Cube));
        Drawn();
        // A change of tint is not a move and must not put the house among the moving.
        house.TintA = Colour.None;
        Drawn();
        Assert.Empty(_scene.Moving);

        house.LocalPosition = new(0, 5, 0);
        Drawn();
        Assert.Equal([house], _scene.Moving);

        // Cleared after the move, so the single entry found later comes from the house coming to
        // rest.
        _scene.Touched.Clear();
        for (int frame = 0; frame < 40; frame++) Drawn();
        Assert.Empty(_scene.Moving);
        Assert.Single(_scene.Touched);
    }

    [Theory]
    [InlineData(1, 1, 1, false)]
    [InlineData(1, -1, 1, true)]
    [InlineData(0, 1, 1, false)]
    public void MirroredMeshesAreDrawnInsideOut(float x, float y, float z, bool mirrored)
    {
        _world.Add(new MeshNode(Cube) { LocalScale = new(x, y, z) });
        _scene.Settle();
        Assert.Equal(mirrored, Assert.Single(_scene.Batches).Mirrored);
    }

    List<float> Drawn()
    {
        _scene.Settle();
        // Sorted, because the order of batches and patches does not matter here. X.W is the x
        // coordinate of the place.
        return [.. (from batch in _scene.Batches from patch in batch.Patches from item in patch.Instances.Take(patch.Count) select item.X.W).Order()];
    }
}
