using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Draws the meshes that cast shadows. They are drawn into a part of a light map, such as the shadow map.</summary>
internal sealed class CasterList(WorldShaders shaders) : IDisposable
{
    readonly List<Run> _runs = [];
    readonly InstanceList _instances = new(shaders.Card);
    readonly Vector4[] _scene = new Vector4[11];

    /// <param name="area">the part of the map that is drawn</param>
    /// <param name="grain">the size of the smallest detail that the map can show, in units of the world</param>
    public void Draw(Scene scene, Cast cast, KeptView map, Rect area, float grain, ShaderProgram program)
    {
        // A coarse map cannot show details, so coarser forms of the meshes are enough.
        var detail = grain switch
        {
            > 0.12f => Detail.Distant,
            > 0.05f => Detail.Far,
            _ => Detail.Fine,
        };
        Collect(scene, new Sides(map.Show(area)), cast, detail);
        var view = map.Projection;
        _instances.Upload();
        _scene[7] = view.X;
        _scene[8] = view.Y;
        _scene[9] = view.Z;
        _scene[10] = view.W;
        program.Use(_scene);
        _instances.Draw(_runs);
    }

    public void Dispose() => _instances.Dispose();

    void Collect(Scene scene, in Sides sides, Cast cast, Detail detail)
    {
        _runs.Clear();
        _instances.Clear();
        foreach (var batch in scene.Batches)
        {
            if (batch.Mesh.Material is not Material.Solid) continue;
            int first = _instances.Count;
            foreach (var patch in batch.Patches)
            {
                if (!sides.Hold(patch.Sphere)) continue;
                for (int i = 0; i < patch.Count; i++)
                    if (patch.Casts[i] == cast && sides.Hold(patch.Spheres[i])) _instances.Add(patch.Instances[i]);
            }

            if (_instances.Count > first) _runs.Add(new(batch.Mesh.On(shaders.Card, FormOf(batch.Mesh, detail)), first, _instances.Count - first, false));
        }
    }

    /// <summary>Chooses the form in which a mesh is drawn into the map. Only trees have a distant form.</summary>
    static Detail FormOf(Mesh mesh, Detail detail) =>
        detail is not Detail.Distant || mesh.IsTree ? detail : mesh.HasBareFormReady ? Detail.Bare : Detail.Far;
}
