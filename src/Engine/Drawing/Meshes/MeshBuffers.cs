using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A mesh on the graphics card. It reads short indices only, so large meshes come in parts.</summary>
internal sealed class MeshBuffers
{
    public List<(uint Array, int Indices)> Parts { get; } = [];
    public MeshData Data { get; }

    public MeshBuffers(MeshData mesh)
    {
        Data = mesh;
        if (mesh.Vertices.Length <= ushort.MaxValue)
        {
            Load(mesh.Vertices, Array.ConvertAll(mesh.Indices, index => (ushort)index));
            return;
        }

        var vertices = new List<Vertex>();
        var indices = new List<ushort>();
        var numbers = new Dictionary<int, ushort>();
        for (int i = 0; i < mesh.Indices.Length; i++)
        {
            if (i % 3 == 0 && vertices.Count > ushort.MaxValue - 3)
            {
                Load([.. vertices], [.. indices]);
                vertices.Clear();
                indices.Clear();
                numbers.Clear();
            }

            int index = mesh.Indices[i];
            if (!numbers.TryGetValue(index, out ushort number))
            {
                numbers[index] = number = (ushort)vertices.Count;
                vertices.Add(mesh.Vertices[index]);
            }

            indices.Add(number);
        }

        Load([.. vertices], [.. indices]);
    }

    void Load(Vertex[] vertices, ushort[] indices)
    {
        if (indices.Length > 0) Parts.Add((CardArray.Load(vertices, indices, changes: false).Array, indices.Length));
    }
}

/// <summary>Vertices and indices on the graphics card, and the array that tells it how to read them.</summary>
internal readonly unsafe record struct CardArray(uint Array, uint Vertices, uint Indices)
{
    public static CardArray Load(Vertex[] vertices, ushort[] indices, bool changes)
    {
        const int signedBytes = 0x1400;
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint vertexBuffer, indexBuffer;
        fixed (Vertex* data = vertices) vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), changes);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Vertex), 0);
        Rlgl.SetVertexAttribute(1, 4, signedBytes, true, sizeof(Vertex), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Vertex), 16);
        Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Vertex), 20);
        fixed (ushort* data = indices) indexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), changes);
        for (uint attribute = 0; attribute < 9; attribute++)
        {
            Rlgl.EnableVertexAttribute(attribute);
            if (attribute >= 4) Rlgl.SetVertexAttributeDivisor(attribute, 1);
        }

        Rlgl.DisableVertexArray();
        return new(array, vertexBuffer, indexBuffer);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexArray(Array);
        Rlgl.UnloadVertexBuffer(Vertices);
        Rlgl.UnloadVertexBuffer(Indices);
    }
}
