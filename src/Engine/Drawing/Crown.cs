using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// The form of a tree in the distance: two rings of corners between two tips. It has only 24 triangles, so that a whole forest can be drawn.
/// </summary>
internal static class Crown
{
    public const int Triangles = 4 * Sides;

    const int Sides = 6;

    /// <summary>A crown with few flat sides looks narrower than the round tree. This factor makes it as wide as the tree again.</summary>
    const float Wider = 1.1f;

    /// <summary>Makes the crown of a tree. Its heights, widths and colours come from the tree's outermost corners.</summary>
    public static MeshData Of(MeshData tree)
    {
        var size = Vector3.Max(Bounds.Around(tree.Vertices).Size, new(0.01f));
        Vertex[] upper = Ring(up: 0.8f, turn: 0), lower = Ring(up: -0.25f, turn: 0.5f);
        var top = Outermost(Vector3.UnitY);
        Vertex[] vertices = [OnAxis(top, top.Position.Y, 1), OnAxis(lower[0], 0.2f * lower[0].Position.Y, -1), .. upper, .. lower];
        var indices = new List<int>();
        for (int side = 0; side < Sides; side++)
        {
            int high = 2 + side, nextHigh = 2 + (side + 1) % Sides, low = high + Sides, nextLow = nextHigh + Sides;
            indices.AddRange([0, nextHigh, high, high, nextHigh, low, nextHigh, nextLow, low, 1, low, nextLow]);
        }

        return new(vertices, [.. indices]);

        Vertex Outermost(Vector3 way) => tree.Vertices.MaxBy(vertex => Vector3.Dot(vertex.Position / size, way));

        Vertex[] Ring(float up, float turn)
        {
            var ways = Enumerable.Range(0, Sides).Select(side => Way((side + turn) / Sides)).ToArray();
            var corners = Array.ConvertAll(ways, way => Outermost(way with { Y = up }));
            float height = corners.Average(corner => corner.Position.Y);
            float radius = Wider * corners.Average(corner => (corner.Position with { Y = 0 }).Length());
            var middling = corners.MinBy(corner => MathF.Abs(corner.Position.Y - height));
            return Array.ConvertAll(ways, way => middling with
            {
                Position = (way * radius) with { Y = height },
                Normal = Vertex.Pack(Vector3.Normalize(way with { Y = up + 0.2f })),
            });
        }
    }

    static Vector3 Way(float turns) => new(MathF.Cos(MathF.Tau * turns), 0, MathF.Sin(MathF.Tau * turns));

    static Vertex OnAxis(Vertex corner, float height, float up) => corner with { Position = new(0, height, 0), Normal = Vertex.Pack(new(0, up, 0)) };
}
