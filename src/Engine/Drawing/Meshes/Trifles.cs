using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Flowers, bulbs and railings: loose pieces of a mesh that take many triangles for a few pixels.</summary>
internal static class Trifles
{
    /// <summary>In square units: the whole surface of a trifle, and the mean of its triangles.</summary>
    const float LargestSurface = 6, LargestTriangle = 0.15f;

    /// <summary>Pieces go whole or not at all, so no holes are left. A mesh of nothing but trifles stays as it is.</summary>
    public static MeshData Without(MeshData mesh)
    {
        int[] pieceOf = FindPieces(mesh);
        var surfaces = new float[pieceOf.Length];
        var triangles = new int[pieceOf.Length];
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            int piece = pieceOf[mesh.Indices[i]];
            surfaces[piece] += Vector3.Cross(Corner(i + 1) - Corner(i), Corner(i + 2) - Corner(i)).Length() / 2;
            triangles[piece]++;
        }

        int[] kept = Array.FindAll(mesh.Indices, vertex => !IsTrifle(pieceOf[vertex]));
        return kept.Length == 0 ? mesh : new(mesh.Vertices, kept);

        Vector3 Corner(int index) => mesh.Vertices[mesh.Indices[index]].Position;
        bool IsTrifle(int piece) => surfaces[piece] < MathF.Min(LargestSurface, LargestTriangle * triangles[piece]);
    }

    /// <summary>For each vertex, one that stands for all that are joined to it by triangles or lie in the same place.</summary>
    static int[] FindPieces(MeshData mesh)
    {
        var firstAt = new Dictionary<Vector3, int>();
        var joined = new int[mesh.Vertices.Length];
        for (int i = 0; i < joined.Length; i++)
        {
            var place = mesh.Vertices[i].Position;
            joined[i] = firstAt.TryAdd(place, i) ? i : firstAt[place];
        }

        for (int i = 0; i < mesh.Indices.Length; i++) joined[Root(mesh.Indices[i])] = Root(mesh.Indices[i - i % 3]);
        for (int i = 0; i < joined.Length; i++) joined[i] = Root(i);
        return joined;

        int Root(int vertex)
        {
            while (joined[vertex] != vertex)
            {
                joined[vertex] = joined[joined[vertex]];
                vertex = joined[vertex];
            }

            return vertex;
        }
    }
}
