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
    /// <summary>Something that has not moved for so many frames stands.</summary>
    const int RestingFrames = 12;

    readonly Dictionary<(Mesh Mesh, bool Mirrored, bool SeeThrough), Batch> _batches = [];
    readonly List<MeshNode> _changed = [];
    readonly List<MeshNode> _moving = [];
    int _frame;

    public Scene(World world)
    {
        var nodes = new List<IDrawn>();
        world.FindAll(nodes);
        foreach (var node in nodes)
            if (((Node)node).IsOn) node.Show(this);
    }

    public List<Batch> Batches { get; } = [];

    /// <summary>Where something that stands has come or gone since the maps of light were last drawn.</summary>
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
        if (patch.Casts[spot.Index] is Cast.Standing) Touch(patch.Spheres[spot.Index]);
        if (patch.Casts[spot.Index] is Cast.Moving) _moving.Remove(node);
        patch.RemoveAt(spot.Index);
        spot.Patch = null;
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
        foreach (var node in _changed)
        {
            if (node.Spot.Waiting != this) continue;
            node.Spot.Waiting = null;
            if (node.IsOn) Place(node);
        }

        _changed.Clear();
        foreach (var forest in Forests) forest.Settle(this);
        for (int i = _moving.Count - 1; i >= 0; i--)
        {
            ref var spot = ref _moving[i].Spot;
            if (_frame - spot.MovedAt < RestingFrames) continue;
            spot.Patch!.Casts[spot.Index] = Cast.Standing;
            Touch(spot.Patch.Spheres[spot.Index]);
            _moving.RemoveAt(i);
        }
    }

    void Place(MeshNode node)
    {
        var pose = node.Pose;
        var mesh = node.Mesh;
        var instance = Instance.At(pose, Instance.Pack(node.TintA, node.SeeThrough ? 0.5f : node.TintA.A), Instance.Pack(node.TintB, node.StaysBright ? 1 : 0));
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
        if (moved || cast != before)
        {
            if (before is Cast.Standing) Touch(spot.Patch!.Spheres[spot.Index]);
            if (cast is Cast.Standing) Touch(sphere);
            if (before is Cast.Moving && cast is not Cast.Moving) _moving.Remove(node);
            if (cast is Cast.Moving && before is not Cast.Moving) _moving.Add(node);
            spot.MovedAt = _frame;
        }

        if (spot.Patch != patch)
        {
            spot.Patch?.RemoveAt(spot.Index);
            spot.Patch = patch;
            spot.Index = patch.Add(node);
        }

        patch.Set(spot.Index, instance, sphere, cast);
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
    public int MovedAt;
    public Scene? Waiting;
}

/// <summary>All of one mesh that are drawn in the same way.</summary>
internal sealed class Batch(Mesh mesh, bool mirrored, bool seeThrough)
{
    readonly Dictionary<(int, int), Patch> _patches = [];

    public Mesh Mesh { get; } = mesh;
    public bool Mirrored { get; } = mirrored;
    public bool SeeThrough { get; } = seeThrough;
    public List<Patch> Patches { get; } = [];

    public Patch PatchAt(Vector4 sphere)
    {
        var region = ((int)MathF.Floor(sphere.X / Patch.Side), (int)MathF.Floor(sphere.Z / Patch.Side));
        if (_patches.TryGetValue(region, out var patch)) return patch;
        patch = new Patch(region);
        _patches.Add(region, patch);
        Patches.Add(patch);
        return patch;
    }
}

/// <summary>Those of a batch that stand in one region of the ground.</summary>
internal sealed class Patch((int X, int Z) region)
{
    public const int Side = 128;

    MeshNode?[] _nodes = new MeshNode?[4];
    float _low, _high, _widest;

    public Instance[] Instances { get; private set; } = new Instance[4];
    public Vector4[] Spheres { get; private set; } = new Vector4[4];
    public Cast[] Casts { get; private set; } = new Cast[4];
    public int Count { get; private set; }

    /// <summary>Centre and radius of all together.</summary>
    public Vector4 Sphere { get; private set; }

    public void Clear() => Count = 0;

    public int Add(MeshNode? node = null)
    {
        if (Count == Spheres.Length)
        {
            int size = Count * 2;
            var instances = Instances;
            var spheres = Spheres;
            var casts = Casts;
            Array.Resize(ref instances, size);
            Array.Resize(ref spheres, size);
            Array.Resize(ref casts, size);
            Array.Resize(ref _nodes, size);
            Instances = instances;
            Spheres = spheres;
            Casts = casts;
        }

        _nodes[Count] = node;
        return Count++;
    }

    public void Set(int index, in Instance instance, Vector4 sphere, Cast cast)
    {
        Instances[index] = instance;
        Spheres[index] = sphere;
        Casts[index] = cast;
        if (sphere.Y - sphere.W >= _low && sphere.Y + sphere.W <= _high && sphere.W <= _widest) return;

        _low = MathF.Min(_low, sphere.Y - sphere.W);
        _high = MathF.Max(_high, sphere.Y + sphere.W);
        _widest = MathF.Max(_widest, sphere.W);
        var half = new Vector3(Side / 2 + _widest, (_high - _low) / 2, Side / 2 + _widest);
        Sphere = new((region.X + 0.5f) * Side, (_high + _low) / 2, (region.Z + 0.5f) * Side, half.Length());
    }

    public void RemoveAt(int index)
    {
        int last = --Count;
        if (index != last)
        {
            Instances[index] = Instances[last];
            Spheres[index] = Spheres[last];
            Casts[index] = Casts[last];
            _nodes[index] = _nodes[last];
            if (_nodes[index] is { } moved) moved.Spot.Index = index;
        }

        _nodes[last] = null;
    }
}
