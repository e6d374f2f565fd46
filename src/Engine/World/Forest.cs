using System.Numerics;

namespace Ostrevia.Engine;

/// <param name="Forms">meshes of the same kind of tree, each a little different</param>
/// <param name="Leaves">colours that are mixed for each tree</param>
public sealed record TreeKind(IReadOnlyList<Mesh> Forms, IReadOnlyList<Colour> Leaves);

/// <summary>How densely trees stand, and how large they are.</summary>
/// <param name="Spacing">one tree grows in each square with sides of this length</param>
public sealed record Planting(float Spacing, float Smallest, float Largest);

/// <summary>
/// Thousands of trees that grow from a seed: the same seed gives the same forest. Trees can be cut at any time. The trees beside a clearing
/// then become smaller.
/// </summary>
/// <param name="bush">the bushes at the edge of clearings</param>
public sealed class Forest(TreeKind pine, TreeKind round, TreeKind poplar, TreeKind bush) : Node3D, IDrawn
{
    const float EdgeWidth = 2.4f;

    /// <summary>The share of coloured trees among the round ones, which are about half of all.</summary>
    const float ColouredShare = 0.035f;

    /// <summary>
    /// Green trees are tinted a little towards this colour, which gives the forest depth. Trees in blossom or in autumn leaves are not tinted,
    /// and neither are the bushes at the edge of clearings.
    /// </summary>
    static readonly Colour Deep = new("3F7A50");

    static readonly Colour Blossom = new("FFB3C6"), Autumn = new("FF9E5E");

    readonly record struct Tree(Mesh Mesh, Vector2 Place, float Yaw, float Width, float Height, Colour Leaves, bool IsSmall = false);

    /// <summary>The trees of one region, and how they are drawn.</summary>
    sealed class Plot((int X, int Z) region)
    {
        public readonly List<Tree> Trees = [];
        public readonly Dictionary<Mesh, Patch> Patches = [];
        public bool Changed = true;

        public (int X, int Z) Region => region;
        public Rect Area => new(region.X * Patch.Side, region.Z * Patch.Side, Patch.Side, Patch.Side);
    }

    readonly Dictionary<(int, int), Plot> _plots = [];
    Rect _changed;

    public int Count { get; private set; }

    /// <summary>Grows trees on a part of the ground, wherever it is free.</summary>
    /// <param name="only">the only kind of tree that grows; null for all kinds</param>
    /// <param name="angle">by how many degrees the trees are turned about the middle of the ground</param>
    public void Plant(Planting planting, int seed, Rect ground, Func<Vector2, bool>? isFree = null, TreeKind? only = null, int angle = 0)
    {
        float step = planting.Spacing;
        var turn = Matrix3x2.CreateRotation(-float.DegreesToRadians(angle), ground.Centre);
        var random = new Random(seed);
        for (float z = ground.Bottom; z < ground.Top; z += step)
        {
            for (float x = ground.Left; x < ground.Right; x += step)
            {
                var place = new Vector2(x, z) + new Vector2(random.NextSingle(), random.NextSingle()) * step;
                var tree = Grow(random, planting, place, seed, only);
                if (angle != 0)
                {
                    place = Vector2.Transform(place, turn);
                    tree = tree with { Place = place, Yaw = (tree.Yaw + angle) % 360 };
                }

                if (!ground.Contains(place) || isFree?.Invoke(place) is false) continue;
                PlotAt(place).Trees.Add(tree);
                Count++;
            }
        }

        Change(ground);
    }

    /// <summary>Removes all trees on a part of the ground, and makes the trees around it smaller.</summary>
    public void Cut(Rect ground)
    {
        var edge = ground.Grow(EdgeWidth);
        foreach (var plot in _plots.Values)
        {
            if (plot.Area.Intersect(edge).IsEmpty) continue;
            Count -= plot.Trees.RemoveAll(tree => ground.Contains(tree.Place));
            for (int i = 0; i < plot.Trees.Count; i++)
                if (edge.Contains(plot.Trees[i].Place)) plot.Trees[i] = Smaller(plot.Trees[i]);
        }

        Change(edge);
    }

    public void Clear()
    {
        var scene = World?.Scene;
        Hide(scene);
        _plots.Clear();
        Count = 0;
        if (IsOn) scene?.Forests.Add(this);
    }

    void IDrawn.Show(Scene scene)
    {
        foreach (var plot in _plots.Values) Change(plot.Area);
        scene.Forests.Add(this);
    }

    /// <summary>Brings all changes since the last frame into the scene.</summary>
    internal void Settle(Scene scene)
    {
        if (_changed.IsEmpty) return;
        scene.Touch(_changed);
        _changed = default;
        foreach (var plot in _plots.Values)
            if (plot.Changed) Fill(plot, scene);
    }

    protected override void SwitchedOn()
    {
        if (World?.Scene is { } scene) ((IDrawn)this).Show(scene);
    }

    protected override void SwitchedOff() => Hide(World?.Scene);

    protected override void WorldChanged(World? before)
    {
        if (!IsOn) return;
        Hide(before?.Scene);
        SwitchedOn();
    }

    /// <summary>
    /// Grows the tree of a place. Trees of one kind stand together, with a few of another kind among them. Some round trees are in blossom or
    /// have autumn leaves.
    /// </summary>
    Tree Grow(Random random, Planting planting, Vector2 place, int seed, TreeKind? only)
    {
        float grove = Noise(place * 0.045f, seed) * 0.7f + Noise(place * 0.13f, seed + 1) * 0.3f;
        float stray = random.NextSingle();
        var kind = only ?? (grove < 0.42f ? stray < 0.85f ? pine : round
            : grove < 0.74f ? stray < 0.84f ? round : pine
            : stray < 0.6f ? poplar : round);

        var leaves = kind.Leaves[random.Next(kind.Leaves.Count)].Mix(kind.Leaves[random.Next(kind.Leaves.Count)], random.NextSingle());
        leaves = leaves.Mix(Deep, 0.3f * random.NextSingle());
        float rare = random.NextSingle();
        if (kind == round && rare < ColouredShare) leaves = rare < ColouredShare / 2 ? Blossom : Autumn;
        float size = float.Lerp(planting.Smallest, planting.Largest, random.NextSingle());
        return new(kind.Forms[random.Next(kind.Forms.Count)], place, 360 * random.NextSingle(), size, size * (0.9f + 0.25f * random.NextSingle()), leaves);
    }

    /// <summary>
    /// Makes a tree smaller, for the edge of a clearing. About a third of these trees become bushes. A tree that is already small stays as it
    /// is.
    /// </summary>
    Tree Smaller(Tree tree)
    {
        if (tree.IsSmall || bush.Forms.Contains(tree.Mesh)) return tree;
        if (tree.Yaw > 120) return tree with { Width = tree.Width * 0.7f, Height = tree.Height * 0.7f, IsSmall = true };
        return tree with { Mesh = bush.Forms[(int)tree.Yaw % bush.Forms.Count], Leaves = bush.Leaves[(int)tree.Yaw % bush.Leaves.Count] };
    }

    Plot PlotAt(Vector2 place)
    {
        var region = ((int)MathF.Floor(place.X / Patch.Side), (int)MathF.Floor(place.Y / Patch.Side));
        if (!_plots.TryGetValue(region, out var plot)) _plots[region] = plot = new Plot(region);
        return plot;
    }

    void Change(Rect ground)
    {
        _changed = _changed.Include(ground);
        foreach (var plot in _plots.Values) plot.Changed |= !plot.Area.Intersect(ground).IsEmpty;
    }

    static void Fill(Plot plot, Scene scene)
    {
        plot.Changed = false;
        foreach (var patch in plot.Patches.Values) patch.Clear();
        foreach (var tree in plot.Trees)
        {
            if (!plot.Patches.TryGetValue(tree.Mesh, out var patch))
            {
                plot.Patches[tree.Mesh] = patch = new Patch(plot.Region);
                scene.BatchOf(tree.Mesh).Patches.Add(patch);
            }

            var pose = Matrix4x4.CreateScale(tree.Width, tree.Height, tree.Width) * Matrix4x4.CreateRotationY(float.DegreesToRadians(tree.Yaw));
            pose.Translation = new(tree.Place.X, 0, tree.Place.Y);
            var instance = Instance.At(pose, Instance.Pack(tree.Leaves, 1), Instance.Pack(Colour.White, 0));
            patch.Set(patch.Add(), instance, Scene.SphereOf(tree.Mesh, instance), Cast.Standing, isStill: true);
        }
    }

    void Hide(Scene? scene)
    {
        if (scene is null) return;
        scene.Forests.Remove(this);
        foreach (var plot in _plots.Values)
        {
            foreach (var (mesh, patch) in plot.Patches) scene.BatchOf(mesh).Patches.Remove(patch);
            plot.Patches.Clear();
            scene.Touch(plot.Area);
        }
    }

    /// <summary>Returns a smooth noise between 0 and 1.</summary>
    static float Noise(Vector2 at, int seed)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float u = at.X - x, v = at.Y - y;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        return float.Lerp(float.Lerp(Value(x, y), Value(x + 1, y), u), float.Lerp(Value(x, y + 1), Value(x + 1, y + 1), u), v);

        float Value(int i, int j)
        {
            uint hash = (uint)(i * 374761393 + j * 668265263 + seed * 974711);
            hash = (hash ^ (hash >> 13)) * 1274126177;
            return ((hash ^ (hash >> 16)) & 0xFFFF) / 65535f;
        }
    }
}
