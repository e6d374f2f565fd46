using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A mesh on the graphics card. It reads short indices only, so large meshes come in parts.</summary>
internal sealed unsafe class MeshBuffers
{
    public List<(uint Array, int Indices)> Parts { get; } = [];

    public MeshBuffers(MeshData mesh)
    {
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
        if (indices.Length == 0) return;
        const int signedBytes = 0x1400;
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* data = vertices) Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), false);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Vertex), 0);
        Rlgl.SetVertexAttribute(1, 4, signedBytes, true, sizeof(Vertex), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Vertex), 16);
        Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Vertex), 20);
        fixed (ushort* data = indices) Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        for (uint attribute = 0; attribute < 9; attribute++)
        {
            Rlgl.EnableVertexAttribute(attribute);
            if (attribute >= 4) Rlgl.SetVertexAttributeDivisor(attribute, 1);
        }

        Rlgl.DisableVertexArray();
        Parts.Add((array, indices.Length));
    }
}
