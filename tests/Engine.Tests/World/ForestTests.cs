/*
 * Plants forests from a seed and checks which trees reach the scene. Grown sets up a world with
 * one forest, and TreesOf settles that world's scene and reads the places back from its batches.
 * The tests therefore compare what would be drawn, not the forest's own records.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class ForestTests
{
    static readonly Rect Ground = new(-200, -50, 300, 200);

    [Fact]
    public void TheSameSeedGrowsTheSameForest()
    {
        Assert.Equal(TreesOf(Grown(3)), TreesOf(Grown(3)));
        Assert.NotEqual(TreesOf(Grown(3)), TreesOf(Grown(4)));
    }

    [Fact]
    public void CutTreesAreGoneAndTheOthersStay()
    {
        var forest = Grown(3);
        int all = forest.Count;
        var clearing = new Rect(-12, 6, 12, 18);

        // Settling once before the cut puts the trees into the scene, so the next call shows
        // whether the cut reaches a scene that is already filled.
        TreesOf(forest);
        forest.Cut(clearing);
        var trees = TreesOf(forest);

        Assert.DoesNotContain(trees, tree => clearing.Contains(tree));
        Assert.Equal(forest.Count, trees.Count);
        Assert.InRange(all - forest.Count, 252 / 5.3 * 0.5, 252 / 5.3 * 1.5);

        forest.Clear();
        Assert.Empty(TreesOf(forest));
    }

    [Fact]
    public void ATurnedWoodHasTheSameTreesElsewhere()
    {
        // The block is square and ends at x = 48, so a quarter turn fits it and the limit of 60 in
        // Grown removes no tree.
        var block = new Rect(24, 48, 24, 24);
        var middle = block.Centre;
        var straight = TreesOf(Grown(3, block, 0)).Select(tree => tree - middle).ToList();
        var turned = TreesOf(Grown(3, block, 90)).Select(tree => tree - middle).ToList();

        Assert.Equal(straight.Count, turned.Count);
        // A quarter turn takes an offset of (3, 1) from the middle to (1, -3).
        Assert.All(straight, tree => Assert.Contains(turned, other => Vector2.Distance(other, new(tree.Y, -tree.X)) < 0.01f));
    }

    static Forest Grown(int seed) => Grown(seed, Ground, 0);

    static Forest Grown(int seed, Rect ground, int angle)
    {
        var mesh = new Mesh(new([default], []));
        TreeKind kind = new([mesh, new Mesh(mesh.Fine)], [Colour.White]);
        var forest = new Stage().Root.Add(new World()).Add(new Forest(kind, kind, kind, kind));
        forest.Plant(new(2.3f, 0.9f, 1.25f), seed, ground, place => place.X < 60, angle: angle);
        return forest;
    }

    /// <summary>The places at which trees are drawn.</summary>
    static List<Vector2> TreesOf(Forest forest)
    {
        // The scene is made on the first call and kept, so later calls see changes to the same
        // scene.
        var scene = forest.World!.Scene ??= new Scene(forest.World);
        scene.Settle();
        // Only the first Count instances are in use. The fourth components of the X and Z rows
        // hold the place.
        return [.. from batch in scene.Batches from patch in batch.Patches from tree in patch.Instances.Take(
            patch.Count) select new Vector2(tree.X.W, tree.Z.W)];
    }
}
