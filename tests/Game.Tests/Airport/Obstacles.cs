/*
 * Marks ground squares once, in the constructor, from the triangles of the models' active mesh
 * pieces; afterwards Covers only looks a place up in that set. Marking and asking both go through
 * SquareOf, so they must keep using the same grid. Height counts only while marking: the Y of the
 * place given to Covers is ignored.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>Divides the ground into small squares, and marks those over which models have something at the height of a car.</summary>
sealed class Obstacles
{
    const float Square = 0.25f, Lowest = 0.2f, Highest = 1.8f;

    readonly HashSet<(int X, int Z)> _squares = [];

    public Obstacles(params IEnumerable<Node3D> models)
    {
        List<MeshNode> pieces = [];
        foreach (var model in models) model.FindAll(pieces);
        foreach (var piece in pieces.Where(piece => piece.Active))
        {
            var (vertices, indices) = piece.Mesh!.Fine;
            Vector3[] corners = [.. indices.Select(index => piece.ToWorld(vertices[index].Position))];
            for (int i = 0; i < corners.Length; i += 3) Add(corners[i], corners[i + 1], corners[i + 2]);
        }
    }

    public bool Covers(Vector3 place) => _squares.Contains(SquareOf(place));

    /// <summary>
    /// Floor keeps the squares equal in size across zero: -0.1 falls into square -1, where a plain
    /// cast would put it into 0.
    /// </summary>
    static (int, int) SquareOf(Vector3 place) => ((int)MathF.Floor(place.X / Square), (int)MathF.Floor(place.Z / Square));

    void Add(Vector3 a, Vector3 b, Vector3 c)
    {
        if (Vector3.Max(a, Vector3.Max(b, c)).Y < Lowest || Vector3.Min(a, Vector3.Min(b, c)).Y > Highest) return;
        // The longer edge from a sets the step count, so samples along both edges lie less than a
        // square apart: length 1 gives 1 + 4 = 5 steps of 0.2.
        int steps = 1 + (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / Square);
        for (int u = 0; u <= steps; u++)
        {
            for (int v = 0; u + v <= steps; v++)
            {
                var point = a + (b - a) * u / steps + (c - a) * v / steps;
                if (point.Y is > Lowest and < Highest) _squares.Add(SquareOf(point));
            }
        }
    }
}
