using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// The shadow that a thing casts at present: none, a soft patch on the ground, or its true shadow, which either stands or moves.
/// </summary>
internal enum Cast : byte { None, Soft, Standing, Moving }

/// <summary>A node that enters itself into the scene in order to be drawn.</summary>
internal interface IDrawn
{
    void Show(Scene scene);
}

/// <summary>
/// All that is to be drawn in a world. Equal meshes are kept together, so that one draw call shows all of them (instancing). They are also kept
/// by region, so that most of what the camera does not see is skipped at once (culling).
/// </summary>
/// <remarks>
/// A node that changes is placed anew in the next <see cref="Settle"/>. From then on it counts as lively and is drawn in each frame. Once it
/// has not changed for <see cref="RestingFrames"/>, it counts as still, unless <see cref="CanBeStill"/> says no. Still nodes may be part of a
/// picture that is kept. A true shadow is <see cref="Cast.Moving"/> from the first move on, and <see cref="Cast.Standing"/> again when the node
/// has come to rest.
/// </remarks>
internal sealed class Scene
{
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

    /// <summary>The balls around everything that has changed the kept picture or the standing shadows since the world was last drawn.</summary>
    public List<Vector4> Touched { get; } = [];

    public List<GroundMark> Marks { get; } = [];
    public List<Forest> Forests { get; } = [];

    /// <summary>The nodes that cast their true shadow and move.</summary>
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
        if (spot.IsStill || spot.Cast is Cast.Standing) Touch(spot.Sphere);
        UpdateMoving(node, Cast.None);
        patch.RemoveAt(spot.Index);
        spot.Patch = null;
        spot.Restless = null;
    }

    /// <summary>Says that something has changed on a part of the ground.</summary>
    public void Touch(Rect ground) => Touch(new Vector4(ground.Centre.X, 2, ground.Centre.Y, ground.Size.Length() / 2 + 2));

    void Touch(Vector4 sphere)
    {
        // With so many changes, it is cheaper to treat the whole world as changed.
        if (Touched.Count == 200) Touched[0] = new(0, 0, 0, 100_000);
        else Touched.Add(sphere);
    }

    /// <summary>Moves all nodes that have changed to their new places in the scene. Called once a frame.</summary>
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
        ref var spot = ref node.Spot;
        var (patch, index) = (spot.Patch!, spot.Index);
        bool hasMoved = spot.Cast is Cast.Moving;
        spot.Restless = null;
        patch.AreStill[index] = CanBeStill(node);
        if (spot.IsStill || hasMoved) Touch(spot.Sphere);
        if (!hasMoved) return;
        UpdateMoving(node, Cast.Standing);
        patch.Casts[index] = Cast.Standing;
    }

    /// <summary>
    /// Whether a node may ever count as still. Things with soft shadows, such as cars and people in the streets, never do, because they soon
    /// move on. Nor do others that move often. Water never does, because it ripples. See-through things never do, because they must be drawn
    /// after all that lies behind them.
    /// </summary>
    static bool CanBeStill(MeshNode node) =>
        node is { Shadow: not Shadow.Soft, MovesOften: false, SeeThrough: false, Mesh.Material: Material.Solid or Material.Ground };

    void Place(MeshNode node)
    {
        ref var spot = ref node.Spot;
        var pose = node.Pose;
        var instance = InstanceOf(node, pose);
        var sphere = SphereOf(node.Mesh, instance);
        var patch = BatchOf(node.Mesh, mirrored: pose.GetDeterminant() < 0, node.SeeThrough).PatchAt(sphere);

        bool hasMoved = spot.Patch != patch || !instance.StandsLike(patch.Instances[spot.Index]);
        var cast = CastOf(node, hasMoved);
        bool castsAnew = hasMoved || cast != spot.Cast;
        if (!castsAnew && instance == patch.Instances[spot.Index]) return;

        // The kept picture and the standing shadows are now wrong, both where the node was and where it is.
        if (spot.IsStill || (castsAnew && spot.Cast is Cast.Standing)) Touch(spot.Sphere);
        if (castsAnew && cast is Cast.Standing) Touch(sphere);

        // A house that appears counts as still at once. Something that appears without a shadow may be a spark, so it has to rest first.
        bool isStill = spot.Patch is null && cast is Cast.Standing && CanBeStill(node);
        if (!isStill) WaitForRest(node);
        UpdateMoving(node, cast);
        if (spot.Patch != patch)
        {
            spot.Patch?.RemoveAt(spot.Index);
            spot.Patch = patch;
            spot.Index = patch.Add(node);
        }

        patch.Set(spot.Index, instance, sphere, cast, isStill);
    }

    static Instance InstanceOf(MeshNode node, in Matrix4x4 pose)
    {
        // The second tint has no opacity. In its place, instance.vert reads whether the mesh is red or stays bright.
        float emphasis = node.IsRed ? 0.5f : node.StaysBright ? 1 : 0;
        float opacity = node.SeeThrough ? 0.5f : node.TintA.A;
        return Instance.At(pose, Instance.Pack(node.TintA, opacity), Instance.Pack(node.TintB, emphasis));
    }

    /// <summary>
    /// Chooses the shadow that a node casts from now on. A true shadow counts as standing when it appears. It counts as moving from the first
    /// move on until the node has rested.
    /// </summary>
    static Cast CastOf(MeshNode node, bool hasMoved) => node.Shadow switch
    {
        Shadow.None => Cast.None,
        Shadow.Soft => Cast.Soft,
        _ when node.Spot.Cast is Cast.None or Cast.Soft => Cast.Standing,
        _ => hasMoved ? Cast.Moving : node.Spot.Cast,
    };

    void WaitForRest(MeshNode node)
    {
        ref var spot = ref node.Spot;
        spot.ChangedAt = _frame;
        if (spot.Restless == this) return;
        spot.Restless = this;
        _restless.Add(node);
    }

    /// <summary>Keeps the list of moving shadows up to date. Called before a node casts another shadow than before.</summary>
    void UpdateMoving(MeshNode node, Cast next)
    {
        bool wasMoving = node.Spot.Cast is Cast.Moving, isMoving = next is Cast.Moving;
        if (wasMoving && !isMoving) _moving.Remove(node);
        if (isMoving && !wasMoving) _moving.Add(node);
    }

    /// <summary>
    /// Finds the box around the origin and all things that cast a shadow. The method looks at each node, so it only suits small scenes.
    /// </summary>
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

    /// <summary>Returns the ball around a mesh where it stands: its centre and its radius.</summary>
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
    /// <summary>The patch that holds the mesh; null while the node is not drawn.</summary>
    public Patch? Patch;

    /// <summary>The place of the mesh in the lists of the patch.</summary>
    public int Index;

    /// <summary>The number of the frame in which a lively node changed last.</summary>
    public int ChangedAt;

    /// <summary>The scene that has yet to place the node.</summary>
    public Scene? Waiting;

    /// <summary>The scene that waits for the node to rest.</summary>
    public Scene? Restless;

    /// <summary>The ball around the mesh where it was drawn last.</summary>
    public readonly Vector4 Sphere => Patch!.Spheres[Index];

    public readonly Cast Cast => Patch?.Casts[Index] ?? Cast.None;
    public readonly bool IsStill => Patch?.AreStill[Index] ?? false;
}
