using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>What throws its shape into a part of a map of light.</summary>
internal sealed class CasterList(WorldShaders shaders) : IDisposable
{
    readonly List<Run> _runs = [];
    readonly InstanceList _instances = new();
    readonly Vector4[] _scene = new Vector4[11];

    /// <param name="area">the part of the map that is drawn</param>
    /// <param name="view">all of the map</param>
    public void Draw(Scene scene, Cast cast, in Projection area, in Projection view, ShaderProgram program)
    {
        Collect(scene, new Sides(area), cast);
        _instances.Upload();
        _scene[7] = view.X;
        _scene[8] = view.Y;
        _scene[9] = view.Z;
        _scene[10] = view.W;
        program.Use(_scene);
        _instances.Draw(_runs);
    }

    public void Dispose() => _instances.Dispose();

    void Collect(Scene scene, in Sides sides, Cast cast)
    {
        _runs.Clear();
        _instances.Clear();
        foreach (var batch in scene.Batches)
        {
            if (batch.Mesh.Surface is not Surface.Solid) continue;
            int first = _instances.Count;
            foreach (var patch in batch.Patches)
            {
                if (!sides.Hold(patch.Sphere)) continue;
                for (int i = 0; i < patch.Count; i++)
                    if (patch.Casts[i] == cast && sides.Hold(patch.Spheres[i])) _instances.Add(patch.Instances[i]);
            }

            if (_instances.Count > first) _runs.Add(new(batch.Mesh.On(shaders, far: false), first, _instances.Count - first, false));
        }
    }
}
