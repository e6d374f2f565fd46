using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Chooses between things that stand still and things that move.</summary>
internal enum Layer
{
    All,

    /// <summary>Things that look the same from frame to frame.</summary>
    Still,

    /// <summary>Things that move or change.</summary>
    Lively,
}

/// <summary>
/// What the camera sees, as a list of draw calls. Equal meshes are drawn together, each in the level of detail that suits its distance.
/// </summary>
internal sealed class ViewList(WorldShaders shaders) : IDisposable
{
    /// <summary>
    /// The factors for the distances at which coarser forms begin. The first is for low quality and for crowded views, the second for a picture
    /// that is drawn only once and kept.
    /// </summary>
    const float LowReach = 0.65f, KeptReach = 1.5f;

    /// <summary>
    /// The most triangles that the meshes in a view should have, in high and in low quality. A whole frame may have 400,000 triangles; the rest
    /// is left to the marks and soft shadows on the ground.
    /// </summary>
    const int MostTriangles = 360_000, MostLowTriangles = 240_000;

    /// <summary>
    /// From this number of triangles on, low quality draws distant models in their bare form, because each triangle costs time without a
    /// graphics card.
    /// </summary>
    const int MostRoughTriangles = 150_000;

    /// <summary>
    /// The most draw calls for the world. A whole frame may have 150. The interface needs up to 50 of them while its pictures lie on several
    /// textures, as after many windows were opened.
    /// </summary>
    const int MostDrawCalls = 90;

    /// <summary>The smallest <see cref="_crownShare"/>. With fewer trees, a distant forest would look like a park.</summary>
    const float LeastCrownShare = 0.5f;

    /// <summary>
    /// The distances in units from which models are drawn in their bare form when a view holds too many triangles. Beyond the first distance,
    /// nobody notices the difference. The second distance is for views that even then hold too many triangles.
    /// </summary>
    const float BareFrom = 150, CrowdedBareFrom = 80;

    static readonly uint SoftShadowColour = Instance.Pack(new(0.13f, 0.16f, 0.33f), 0.42f), SoftShadowForm = Instance.Pack(new(0, 0, 1), 1);

    readonly List<Run>[] _materials = [.. Enum.GetValues<Material>().Select(_ => new List<Run>())];
    readonly List<Run> _seeThrough = [];
    readonly InstanceList _instances = new(shaders.Card), _far = new(shaders.Card), _distant = new(shaders.Card), _marks = new(shaders.Card);
    readonly JoinedMeshes _joined = new(shaders.Card);
    int _firstMark, _joinedInstance, _triangles, _crownTriangles;
    float _nearestFar;

    Vector3 _eye;
    Haze _haze;
    Layer _layer;

    /// <summary>The factor for the distances at which coarser forms take over: a small factor saves triangles.</summary>
    float _reach;

    /// <summary>The distance from which models are drawn in their <see cref="Mesh.Bare"/> form.</summary>
    float _bareFrom;

    /// <summary>
    /// The factor for the number of trees in distant forests. It is smaller than 1 only when the view holds too many triangles.
    /// </summary>
    float _crownShare;

    public int DrawCalls => _instances.DrawCalls;
    public long Triangles => _instances.Triangles;

    /// <summary>
    /// Finds what the camera sees. A view with too many triangles is collected again with fewer details. First distant models lose their
    /// bevels, then nearer models do, and last the distant forest loses some of its trees.
    /// </summary>
    public void Collect(World world, in Sides sides, Quality quality, Layer layer)
    {
        bool isLow = quality is Quality.Low;
        int most = isLow ? MostLowTriangles : MostTriangles;
        _eye = world.Camera.Position;
        _haze = Haze.Of(world);
        _layer = layer;
        _reach = isLow ? LowReach : layer is Layer.Still ? KeptReach : 1;
        if (world.IsTransparent) _reach = float.PositiveInfinity; // a model by itself is large on the screen at any distance
        _bareFrom = float.MaxValue;
        _crownShare = 1;
        CollectScene(world.Scene!, sides);

        if (_triangles > (isLow ? MostRoughTriangles : most))
        {
            _bareFrom = isLow ? BareFrom * LowReach : BareFrom;
            CollectScene(world.Scene!, sides);
        }

        if (!isLow && _triangles - (1 - LeastCrownShare) * _crownTriangles > most)
        {
            _bareFrom = CrowdedBareFrom;
            _reach *= LowReach;
            CollectScene(world.Scene!, sides);
        }

        if (_triangles > most && _crownTriangles > 0)
        {
            _crownShare = MathF.Max(LeastCrownShare, 1 - (float)(_triangles - most) / _crownTriangles);
            CollectScene(world.Scene!, sides);
        }
    }

    /// <summary>Hands all instances to the graphics card.</summary>
    public void Upload()
    {
        JoinSmallRuns();
        _joined.Upload();
        _joinedInstance = _instances.Count;
        _instances.Add(JoinedMeshes.AsTheyAre);
        _instances.Upload();
    }

    public void Dispose()
    {
        _instances.Dispose();
        _joined.Dispose();
    }

    /// <summary>Joins the meshes with the fewest vertices into a few draw calls, if the view holds too many different meshes.</summary>
    void JoinSmallRuns()
    {
        _joined.Clear();
        int calls = DrawCallsOf(_seeThrough);
        foreach (var material in _materials) calls += DrawCallsOf(material);
        if (calls <= MostDrawCalls) return;

        var solids = _materials[(int)Material.Solid];
        solids.Sort(static (one, other) => other.Vertices.CompareTo(one.Vertices));
        for (int i = solids.Count - 1; i >= 0 && calls + _joined.DrawCalls > MostDrawCalls; i--)
        {
            var run = solids[i];
            var instances = _instances.Items.Slice(run.First, run.Count);
            if (!JoinedMeshes.CanTake(run.Mesh.Data, instances)) continue;
            foreach (ref readonly var instance in instances) _joined.Add(run.Mesh.Data, instance, run.Mirrored);
            calls -= run.Mesh.Parts.Count;
            solids.RemoveAt(i);
        }
    }

    static int DrawCallsOf(List<Run> runs)
    {
        int calls = 0;
        foreach (var run in runs) calls += run.Mesh.Parts.Count;
        return calls;
    }

    void CollectScene(Scene scene, in Sides sides)
    {
        _triangles = 0;
        _crownTriangles = 0;
        _seeThrough.Clear();
        foreach (var material in _materials) material.Clear();
        _instances.Clear();
        _marks.Clear();

        foreach (var batch in scene.Batches)
        {
            int first = _instances.Count;
            _far.Clear();
            _distant.Clear();
            _nearestFar = float.MaxValue;
            foreach (var patch in batch.Patches) CollectPatch(batch.Mesh, patch, sides);

            first = AddRun(batch, Detail.Fine, first);
            _instances.Add(_far.Items);
            first = AddRun(batch, ChooseFarForm(batch.Mesh), first);
            _instances.Add(_distant.Items);
            AddRun(batch, Detail.Distant, first);
        }

        if (_layer is not Layer.Still)
            foreach (var mark in scene.Marks) mark.Draw(sides, _marks);
        _firstMark = _instances.Count;
        _instances.Add(_marks.Items);
    }

    /// <summary>
    /// Chooses the form for the far instances of a mesh. All of them get the same form, since a second one would cost a draw call.
    /// </summary>
    Detail ChooseFarForm(Mesh mesh)
    {
        if (_far.Count == 0 || _nearestFar < _bareFrom || !mesh.HasBareForm) return Detail.Far;
        _triangles -= _far.Count * (mesh.Far!.Triangles - mesh.Bare.Triangles);
        return Detail.Bare;
    }

    /// <summary>Adds a run of the instances that were added since the last run, if there are any.</summary>
    /// <returns>the number at which the next run begins</returns>
    int AddRun(Batch batch, Detail detail, int first)
    {
        var runs = batch.SeeThrough ? _seeThrough : _materials[(int)batch.Mesh.Material];
        if (_instances.Count > first) runs.Add(new(batch.Mesh.On(shaders.Card, detail), first, _instances.Count - first, batch.Mirrored));
        return _instances.Count;
    }

    void CollectPatch(Mesh mesh, Patch patch, in Sides sides)
    {
        float inside = sides.Inside(patch.Sphere with { W = 1 });
        if (inside < -patch.Sphere.W) return;

        bool isWhole = inside > patch.Sphere.W;
        float hiddenFrom = mesh.HiddenFrom * MathF.Max(1, _reach);
        for (int i = 0; i < patch.Count; i++)
        {
            if (_layer == (patch.AreStill[i] ? Layer.Lively : Layer.Still)) continue;
            var sphere = patch.Spheres[i];
            if (!isWhole && !sides.Hold(sphere)) continue;
            if (sphere.W <= 0 || sphere.Y + sphere.W < -1.5f) continue; // the thing is shrunk to nothing, or waits below the ground

            float distance = Vector3.Distance(sphere.AsVector3(), _eye);
            if (distance > hiddenFrom) continue;
            if (distance > mesh.CrownFrom && (IsBehindOtherTrees(i, distance) || _haze.Hides(sphere.AsVector3(), distance))) continue;
            AddInItsForm(mesh, patch.Instances[i], distance);
            if (patch.Casts[i] is Cast.Soft) AddSoftShadow(mesh, patch.Instances[i]);
        }
    }

    /// <summary>Adds an instance in the form that suits its distance: the further away, the coarser.</summary>
    void AddInItsForm(Mesh mesh, in Instance instance, float distance)
    {
        if (distance > mesh.CrownFrom) _crownTriangles += Crown.Triangles;
        if (distance > mesh.CrownFrom * _reach)
        {
            _distant.Add(instance);
            _triangles += Crown.Triangles;
        }
        else if (mesh.Far is { } far && distance > mesh.FarFrom * _reach)
        {
            _far.Add(instance);
            _triangles += far.Triangles;
            _nearestFar = MathF.Min(_nearestFar, distance);
        }
        else
        {
            _instances.Add(instance);
            _triangles += mesh.Fine.Triangles;
        }
    }

    /// <summary>
    /// Whether a tree of a distant forest can be left out because other trees hide the gap. The lower the camera and the further the tree, the
    /// more trees are left out, and always the same ones first.
    /// </summary>
    bool IsBehindOtherTrees(int number, float distance)
    {
        const float goldenRatio = 0.618034f;
        float share = 1.7f * _eye.Y / distance * MathF.Min(1, 200 / distance);
        return number * goldenRatio % 1 > _crownShare * MathF.Min(1, share);
    }

    void AddSoftShadow(Mesh mesh, in Instance instance)
    {
        const float wider = 0.5f;
        var (middle, size) = (mesh.Bounds.Centre, mesh.Bounds.Size);
        var foot = new Vector4(middle.X, mesh.Bounds.Min.Y, middle.Z, 1);
        float height = Vector4.Dot(instance.Y, foot);
        if (height is < -0.5f or > 3) return;

        // The soft shadow is shifted away from the sun, by a part of the model's height.
        float shift = 0.25f * size.Y;
        float width = size.X + wider, depth = size.Z + wider;
        _marks.Add(new Instance(
            new(instance.X.X * width, 0, instance.X.Z * depth, Vector4.Dot(instance.X, foot) + 0.55f * shift),
            new(0, 1, 0, height + 0.03f),
            new(instance.Z.X * width, 0, instance.Z.Z * depth, Vector4.Dot(instance.Z, foot) + 0.53f * shift),
            SoftShadowColour, SoftShadowForm));
    }

    public void DrawMaterial(Material material, ShaderProgram program, ReadOnlySpan<Vector4> scene)
    {
        var runs = _materials[(int)material];
        if (runs.Count == 0) return;
        program.Use(scene);
        _instances.Draw(runs);
        if (material is Material.Solid) _instances.Draw(_joined.Parts, _joinedInstance, 1);
    }

    public void DrawSeeThrough(ShaderProgram program, ReadOnlySpan<Vector4> scene)
    {
        if (_seeThrough.Count == 0) return;
        program.Use(scene);
        _instances.Draw(_seeThrough);
    }

    public void DrawMarks(ReadOnlySpan<Vector4> scene)
    {
        if (_marks.Count == 0) return;
        shaders.Mark.Use(scene);
        _instances.Draw(shaders.Square.Parts, _firstMark, _marks.Count);
    }
}
