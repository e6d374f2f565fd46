using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// A corner of a mesh, 24 bytes as the graphics card reads them.
/// </summary>
/// <param name="Position">the place in the model's own units; the front of a model looks towards +z</param>
/// <param name="Normal">x, y and z as signed bytes; the fourth byte is unused</param>
/// <param name="Colour">red, green, blue (sRGB) and the baked shade, which is 255 under the open sky</param>
/// <param name="Traits">gloss, number of the tint (0 none, 1 the first, 2 the second), glow, and the softness of leaves</param>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector3 Position, uint Normal, uint Colour, uint Traits)
{
    /// <summary>Packs a normal of length 1 into the form that a vertex holds.</summary>
    internal static uint Pack(Vector3 normal) => Signed(normal.X) | Signed(normal.Y) << 8 | Signed(normal.Z) << 16;

    static uint Signed(float part) => (byte)(sbyte)MathF.Round(part * 127);
}

/// <summary>A solid of coloured triangles. For the corners a, b and c of each triangle, cross(b - a, c - a) points outwards.</summary>
public sealed record MeshData(Vertex[] Vertices, CornerList Indices)
{
    public MeshData(Vertex[] vertices, int[] indices) : this(vertices, new CornerList(indices)) { }

    public int Triangles => Indices.Count / 3;

    /// <summary>Finds for each vertex the first vertex that lies in the same place.</summary>
    internal int[] FirstInSamePlace()
    {
        var firstAt = new Dictionary<Vector3, int>();
        var firsts = new int[Vertices.Length];
        for (int i = 0; i < firsts.Length; i++) firsts[i] = firstAt.TryAdd(Vertices[i].Position, i) ? i : firstAt[Vertices[i].Position];
        return firsts;
    }
}
