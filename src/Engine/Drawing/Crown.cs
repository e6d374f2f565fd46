using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A tree in 18 triangles, so that a whole forest can be drawn at its true scale: a tip and two rings, open below.</summary>
internal static class Crown
{
    const int Sides = 6;

    /// <summary>Flat sides cut into the round tree; this gives the width back.</summary>
    const float Wider = 1.12f;

    /// <summary>Made of the tree's own outermost corners, so it has the same outline and colours.</summary>
    public static MeshData Of(MeshData tree)
    {
        var size = Vector3.Max(Bounds.Around(tree.Vertices).Size, new(0.01f));
        var vertices = new List<Vertex> { Outermost(Vector3.UnitY) };
        var indices = new List<int>();
        for (int side = 0; side < Sides; side++)
        {
            vertices.Add(Outermost(Way(side, up: 0.75f)));
            vertices.Add(Outermost(Way(side + 0.5f, up: -0.4f)));
            int upper = 1 + 2 * side, nextUpper = 1 + 2 * ((side + 1) % Sides);
            indices.AddRange([0, nextUpper, upper, upper, nextUpper, upper + 1, nextUpper, nextUpper + 1, upper + 1]);
        }

        return new([.. vertices], [.. indices]);

        Vertex Outermost(Vector3 way)
        {
            var corner = tree.Vertices.MaxBy(vertex => Vector3.Dot(vertex.Position / size, way));
            return corner with { Position = corner.Position * new Vector3(Wider, 1, Wider) };
        }

        static Vector3 Way(float side, float up) => new(MathF.Cos(MathF.Tau * side / Sides), up, MathF.Sin(MathF.Tau * side / Sides));
    }
}
