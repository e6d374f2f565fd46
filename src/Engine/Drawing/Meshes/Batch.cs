using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>All instances of one mesh that are drawn in the same way.</summary>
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

/// <summary>The instances of a batch that stand in one region of the ground.</summary>
internal sealed class Patch((int X, int Z) region)
{
    public const int Side = 128;

    MeshNode?[] _nodes = new MeshNode?[4];
    float _low, _high, _widest;

    public Instance[] Instances { get; private set; } = new Instance[4];
    public Vector4[] Spheres { get; private set; } = new Vector4[4];
    public Cast[] Casts { get; private set; } = new Cast[4];

    /// <summary>Says for each instance whether it counts as still, so that it is drawn into the <see cref="KeptPicture"/>.</summary>
    public bool[] AreStill { get; private set; } = new bool[4];

    public int Count { get; private set; }

    /// <summary>
    /// A ball that contains all instances: its centre and its radius. The ball never shrinks, so it may be larger than necessary.
    /// </summary>
    public Vector4 Sphere { get; private set; }

    public void Clear() => Count = 0;

    public int Add(MeshNode? node = null)
    {
        if (Count == Spheres.Length)
        {
            Instances = Doubled(Instances);
            Spheres = Doubled(Spheres);
            Casts = Doubled(Casts);
            AreStill = Doubled(AreStill);
            _nodes = Doubled(_nodes);
        }

        _nodes[Count] = node;
        return Count++;

        static T[] Doubled<T>(T[] items)
        {
            Array.Resize(ref items, items.Length * 2);
            return items;
        }
    }

    public void Set(int index, in Instance instance, Vector4 sphere, Cast cast, bool isStill)
    {
        Instances[index] = instance;
        Spheres[index] = sphere;
        Casts[index] = cast;
        AreStill[index] = isStill;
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
            AreStill[index] = AreStill[last];
            _nodes[index] = _nodes[last];
            if (_nodes[index] is { } moved) moved.Spot.Index = index;
        }

        _nodes[last] = null;
    }
}
