using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Playing;

/// <summary>
/// The surface of a model without its moving parts, divided into small cubes. Two vehicles go through each other when their silhouettes have a
/// cube in common.
/// </summary>
public sealed class Silhouette
{
    const float Cube = 0.3f;

    readonly HashSet<Vector3> _cubes = [];
    readonly float _radius;

    public Silhouette(ModelNode model)
    {
        var (vertices, indices) = model.Pieces[0].Mesh.Fine;
        for (int i = 0; i < indices.Count; i += 3)
            Fill(vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position);
        _radius = _cubes.Max(cube => cube.Length()) * Cube;
    }

    public bool Touches(Node3D own, Silhouette other, Node3D others)
    {
        if (Vector3.Distance(own.Position, others.Position) > _radius + other._radius) return false;
        if (_cubes.Count > other._cubes.Count) return other.Touches(others, this, own);

        Matrix4x4.Invert(others.Pose, out var intoOthers);
        var across = own.Pose * intoOthers;
        return _cubes.Any(cube => other._cubes.Contains(CubeAt(Vector3.Transform(cube * Cube, across))));
    }

    /// <summary>Returns the cube in which a place lies. Adding zero turns -0 into 0, so that both mean the same cube.</summary>
    static Vector3 CubeAt(Vector3 place) => Vector3.Round(place / Cube) + Vector3.Zero;

    void Fill(Vector3 a, Vector3 b, Vector3 c)
    {
        int steps = 1 + (int)(2 * MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / Cube);
        for (int u = 0; u <= steps; u++)
            for (int v = 0; u + v <= steps; v++) _cubes.Add(CubeAt(a + (b - a) * u / steps + (c - a) * v / steps));
    }
}
