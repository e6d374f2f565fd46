using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>What the camera sees, equal meshes together.</summary>
internal sealed class ViewList(WorldShaders shaders) : IDisposable
{
    static readonly uint PatchColour = Instance.Pack(new(0.13f, 0.16f, 0.33f), 0.42f), PatchForm = Instance.Pack(new(0, 0, 1), 1);

    readonly List<Run>[] _surfaces = [.. Enum.GetValues<Surface>().Select(_ => new List<Run>())];
    readonly List<Run> _seeThrough = [];
    readonly InstanceList _instances = new(), _far = new(), _marks = new();
    int _firstMark;

    public int DrawCalls => _instances.DrawCalls;
    public long Triangles => _instances.Triangles;

    /// <summary>Finds what the camera sees.</summary>
    public void Collect(Scene scene, in Sides sides, Vector3 eye, Quality quality)
    {
        float detail = quality is Quality.High ? 1 : 0.6f;
        _seeThrough.Clear();
        foreach (var surface in _surfaces) surface.Clear();
        _instances.Clear();
        _marks.Clear();

        foreach (var batch in scene.Batches)
        {
            int first = _instances.Count;
            _far.Clear();
            foreach (var patch in batch.Patches) Collect(batch.Mesh, patch, sides, eye, detail);

            var runs = batch.SeeThrough ? _seeThrough : _surfaces[(int)batch.Mesh.Surface];
            int fine = _instances.Count - first;
            if (fine > 0) runs.Add(new(batch.Mesh.On(shaders, far: quality is Quality.Low), first, fine, batch.Mirrored));
            if (_far.Count > 0) runs.Add(new(batch.Mesh.On(shaders, far: true), first + fine, _far.Count, batch.Mirrored));
            _instances.Add(_far.Items);
        }

        foreach (var mark in scene.Marks) mark.Draw(sides, _marks);
        _firstMark = _instances.Count;
        _instances.Add(_marks.Items);
    }

    /// <summary>Hands everything to the graphics card.</summary>
    public void Upload() => _instances.Upload();

    public void Dispose() => _instances.Dispose();

    void Collect(Mesh mesh, Patch patch, in Sides sides, Vector3 eye, float detail)
    {
        float inside = sides.Inside(patch.Sphere with { W = 1 });
        if (inside < -patch.Sphere.W) return;

        bool whole = inside > patch.Sphere.W;
        float farFrom = mesh.Far is null
            ? float.MaxValue
            : mesh.FarFrom * detail, hiddenFrom = mesh.HiddenFrom * detail, thinsFrom = mesh.ThinsFrom * MathF.Sqrt(detail);
        farFrom = farFrom * farFrom;
        hiddenFrom = hiddenFrom * hiddenFrom;
        thinsFrom = thinsFrom * thinsFrom;
        for (int i = 0; i < patch.Count; i++)
        {
            var sphere = patch.Spheres[i];
            if (!whole && !sides.Hold(sphere)) continue;
            if (sphere.W <= 0 || sphere.Y + sphere.W < -1.5f) continue; // shrunk to nothing, or waits below the ground

            float distance = Vector3.DistanceSquared(new(sphere.X, sphere.Y, sphere.Z), eye);
            if (distance > hiddenFrom) continue;
            if (distance > thinsFrom) Thin(patch.Instances[i], i, thinsFrom / distance);
            else if (distance > farFrom) _far.Add(patch.Instances[i]);
            else _instances.Add(patch.Instances[i]);
            if (patch.Casts[i] is Cast.Soft) AddSoftShadow(mesh, patch.Instances[i]);
        }
    }

    /// <summary>Draws a share of all, so much larger that they cover the same ground. It is always the same ones that go first.</summary>
    void Thin(in Instance instance, int number, float share)
    {
        const float goldenRatio = 0.618034f, sinks = 2.2f;
        if (number * goldenRatio % 1 > share) return;
        float larger = MathF.Pow(share, -0.45f);
        var scale = new Vector4(larger, larger, larger, 1);
        _far.Add(instance with { X = instance.X * scale, Y = instance.Y * scale - new Vector4(0, 0, 0, (larger - 1) * sinks), Z = instance.Z * scale });
    }

    void AddSoftShadow(Mesh mesh, in Instance instance)
    {
        const float wider = 0.5f;
        var (middle, size) = (mesh.Bounds.Centre, mesh.Bounds.Size);
        var foot = new Vector4(middle.X, mesh.Bounds.Min.Y, middle.Z, 1);
        float height = Vector4.Dot(instance.Y, foot);
        if (height is < -0.5f or > 3) return;

        // Away from the sun by a part of the height.
        float shift = 0.25f * size.Y;
        float width = size.X + wider, depth = size.Z + wider;
        _marks.Add(new Instance(
            new(instance.X.X * width, 0, instance.X.Z * depth, Vector4.Dot(instance.X, foot) + 0.55f * shift),
            new(0, 1, 0, height + 0.03f),
            new(instance.Z.X * width, 0, instance.Z.Z * depth, Vector4.Dot(instance.Z, foot) + 0.53f * shift),
            PatchColour, PatchForm));
    }

    public void DrawSurface(Surface surface, ShaderProgram program, ReadOnlySpan<Vector4> scene)
    {
        var runs = _surfaces[(int)surface];
        if (runs.Count == 0) return;
        program.Use(scene);
        _instances.Draw(runs);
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
        _instances.Draw(shaders.Square, _firstMark, _marks.Count);
    }
}
