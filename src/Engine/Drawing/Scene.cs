using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>What a thing does to the light while the picture is drawn.</summary>
internal enum Cast : byte { None, Soft, Standing, Moving }

/// <summary>A node that the scene of its world keeps ready to be drawn.</summary>
internal interface IDrawn
{
    void Show(Scene scene);
}

/// <summary>
/// All that is to be drawn in a world, kept ready: equal meshes together, in regions that leave the view as a whole.
/// </summary>
internal sealed class Scene
{
    /// <summary>Something that has not changed for so many frames stands still.</summary>
    const int RestingFrames = 30;

    readonly Dictionary<(Mesh Mesh, bool Mirrored, bool SeeThrough), Batch> _batches = [];
    readonly List<MeshNode> _changed = [];
    readonly List<MeshNode> _moving = [];
    readonly List<MeshNode> _restless = [];
    int _frame;

    public Scene(World world)
    {
        var nodes = new List<IDrawn>();
        world.FindAll(nodes);
        foreach (var node in nodes)
            if (((Node)node).IsOn) node.Show(this);
    }

    public List<Batch> Batches { get; } = [];

    /// <summary>Where something that stands still has come or gone since the world was last drawn.</summary>
    public List<Vector4> Touched { get; } = [];

    public List<GroundMark> Marks { get; } = [];
    public List<Forest> Forests { get; } = [];

    /// <summary>What casts its true shadow and moves.</summary>
    public IReadOnlyList<MeshNode> Moving => _moving;

    public Batch BatchOf(Mesh mesh, bool mirrored = false, bool seeThrough = false)
    {
        if (_batches.TryGetValue((mesh, mirrored, seeThrough), out var batch)) return batch;
        batch = new Batch(mesh, mirrored, seeThrough);
        _batches.Add((mesh, mirrored, seeThrough), batch);
        Batches.Add(batch);
        return batch;
    }

    public void Change(MeshNode node)
    {
        if (node.Spot.Waiting == this) return;
        node.Spot.Waiting = this;
        _changed.Add(node);
    }

    public void Remove(MeshNode node)
    {
        ref var spot = ref node.Spot;
        if (spot.Patch is not { } patch) return;
        if (patch.Casts[spot.Index] is Cast.Standing || patch.AreStill[spot.Index]) Touch(patch.Spheres[spot.Index]);
        if (patch.Casts[spot.Index] is Cast.Moving) _moving.Remove(node);
        patch.RemoveAt(spot.Index);
        spot.Patch = null;
        spot.Restless = null;
    }

    /// <summary>Something changed on a part of the ground.</summary>
    public void Touch(Rect ground) => Touch(new Vector4(ground.Centre.X, 2, ground.Centre.Y, ground.Size.Length() / 2 + 2));

    void Touch(Vector4 sphere)
    {
        // Many changes are one change of everything.
        if (Touched.Count == 200) Touched[0] = new(0, 0, 0, 100_000);
        else Touched.Add(sphere);
    }

    /// <summary>Brings everything to where it stands now. Once a frame.</summary>
    public void Settle()
    {
        _frame++;
        BringToRest();
        foreach (var node in _changed)
        {
            if (node.Spot.Waiting != this) continue;
            node.Spot.Waiting = null;
            if (node.IsOn) Place(node);
        }

        _changed.Clear();
        foreach (var forest in Forests) forest.Settle(this);
    }

    void BringToRest()
    {
        int kept = 0;
        for (int i = 0; i < _restless.Count; i++)
        {
            var node = _restless[i];
            if (node.Spot.Restless != this) continue;
            if (_frame - node.Spot.ChangedAt < RestingFrames || node.Spot.Waiting == this) _restless[kept++] = node;
            else Rest(node);
        }

        _restless.RemoveRange(kept, _restless.Count - kept);
    }

    void Rest(MeshNode node)
    {
        var patch = node.Spot.Patch!;
        int index = node.Spot.Index;
        node.Spot.Restless = null;
        patch.AreStill[index] = CanBeStill(node);
        if (patch.AreStill[index] || patch.Casts[index] is Cast.Moving) Touch(patch.Spheres[index]);
        if (patch.Casts[index] is not Cast.Moving) return;
        patch.Casts[index] = Cast.Standing;
        _moving.Remove(node);
    }

    /// <summary>Traffic only pauses, water ripples, and what is seen through must be drawn after all that lies behind it.</summary>
    static bool CanBeStill(MeshNode node) => node is { Shadow: not Shadow.Soft, SeeThrough: false, Mesh.Material: Material.Solid or Material.Ground };

    void Place(MeshNode node)
    {
        var pose = node.Pose;
        var mesh = node.Mesh;
        // The second tint has no opacity; instance.vert reads in its place how the mesh stands out.
        float emphasis = node.IsRed ? 0.5f : node.StaysBright ? 1 : 0;
        var instance = Instance.At(pose, Instance.Pack(node.TintA, node.SeeThrough ? 0.5f : node.TintA.A), Instance.Pack(node.TintB, emphasis));
        var sphere = SphereOf(mesh, instance);
        var patch = BatchOf(mesh, pose.GetDeterminant() < 0, node.SeeThrough).PatchAt(sphere);

        ref var spot = ref node.Spot;
        var before = spot.Patch?.Casts[spot.Index] ?? Cast.None;
        bool moved = spot.Patch != patch || !instance.StandsLike(spot.Patch.Instances[spot.Index]);
        var cast = node.Shadow switch
        {
            Shadow.None => Cast.None,
            Shadow.Soft => Cast.Soft,
            _ when before is Cast.None or Cast.Soft => Cast.Standing,
            _ => moved ? Cast.Moving : before,
        };
        bool castsAnew = moved || cast != before;
        if (!castsAnew && instance == patch.Instances[spot.Index]) return;

        // What has just appeared without a shadow may be a spark, so it has to rest first.
        bool wasStill = spot.Patch?.AreStill[spot.Index] ?? false;
        bool isStill = spot.Patch is null && cast is Cast.Standing && CanBeStill(node);
        if (wasStill || (castsAnew && before is Cast.Standing)) Touch(spot.Patch!.Spheres[spot.Index]);
        if (castsAnew && cast is Cast.Standing) Touch(sphere);
        if (before is Cast.Moving && cast is not Cast.Moving) _moving.Remove(node);
        if (cast is Cast.Moving && before is not Cast.Moving) _moving.Add(node);
        spot.ChangedAt = _frame;
        if (!isStill && spot.Restless != this)
        {
            spot.Restless = this;
            _restless.Add(node);
        }

        if (spot.Patch != patch)
        {
            spot.Patch?.RemoveAt(spot.Index);
            spot.Patch = patch;
            spot.Index = patch.Add(node);
        }

        patch.Set(spot.Index, instance, sphere, cast, isStill);
    }

    /// <summary>The box around the origin and all that casts a shadow. It looks at each of them: for small scenes.</summary>
    public Bounds BoundsOfCasters()
    {
        var min = -Vector3.One;
        var max = Vector3.One;
        foreach (var batch in Batches)
        {
            foreach (var patch in batch.Patches)
            {
                for (int i = 0; i < patch.Count; i++)
                {
                    if (patch.Casts[i] is Cast.None) continue;
                    var sphere = patch.Spheres[i];
                    min = Vector3.Min(min, sphere.AsVector3() - new Vector3(sphere.W));
                    max = Vector3.Max(max, sphere.AsVector3() + new Vector3(sphere.W));
                }
            }
        }

        return new(min with { Y = 0 }, max);
    }

    /// <summary>Centre and radius of a mesh where it stands.</summary>
    public static Vector4 SphereOf(Mesh mesh, in Instance instance)
    {
        var centre = new Vector4(mesh.Bounds.Centre, 1);
        var widths = instance.X * instance.X + instance.Y * instance.Y + instance.Z * instance.Z;
        float scale = MathF.Sqrt(MathF.Max(widths.X, MathF.Max(widths.Y, widths.Z)));
        return new(Vector4.Dot(instance.X, centre), Vector4.Dot(instance.Y, centre), Vector4.Dot(instance.Z, centre), mesh.Bounds.Radius * scale);
    }
}

/// <summary>Where a node's mesh is kept in the scene.</summary>
internal struct Spot
{
    public Patch? Patch;
    public int Index;
    public int ChangedAt;

    /// <summary>The scene that has yet to place it.</summary>
    public Scene? Waiting;

    /// <summary>The scene that waits for it to stand still.</summary>
    public Scene? Restless;

    /// <summary>Centre and radius of the mesh where it stands.</summary>
    public readonly Vector4 Sphere => Patch!.Spheres[Index];
}
