/*
 * Copies a mesh to the graphics card when a MeshBuffers is constructed, as one or more vertex
 * arrays that InstanceList later draws part by part. A mesh with short indices goes over in one
 * piece; a larger one is cut into parts with their own vertices and numbering. CardArray creates
 * the buffers and fixes the vertex layout, also for the pages of JoinedMeshes. Dispose deletes
 * what was loaded.
 */
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>A mesh on the graphics card. Indices have two bytes there, so a large mesh comes in several parts.</summary>
internal sealed class MeshBuffers : IDisposable
{
    readonly GraphicsCard _card;
    readonly List<CardArray> _arrays = [];

    public List<(uint Array, int Indices)> Parts { get; } = [];
    public MeshData Data { get; }

    public MeshBuffers(GraphicsCard card, MeshData mesh)
    {
        _card = card;
        Data = mesh;
        if (mesh.Indices.Short is { } all)
        {
            Load(mesh.Vertices, all);
            return;
        }

        var vertices = new List<Vertex>();
        var indices = new List<ushort>();
        var numbers = new Dictionary<int, ushort>();
        for (int i = 0; i < mesh.Indices.Count; i++)
        {
            // Cuts only between triangles, while three new vertices still fit. At 65532 vertices a
            // triangle can raise the count to 65535, whose last number is 65534, so the cast to
            // ushort below cannot wrap.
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
                // Numbers restart at 0 in each part, so a vertex used by two parts is copied into
                // both.
                numbers[index] = number = (ushort)vertices.Count;
                vertices.Add(mesh.Vertices[index]);
            }

            indices.Add(number);
        }

        Load([.. vertices], [.. indices]);
    }

    public void Dispose()
    {
        foreach (var array in _arrays) array.Delete(_card);
    }

    void Load(Vertex[] vertices, ushort[] indices)
    {
        // An empty mesh gets no part, because InstanceList.Draw divides by the triangles of each
        // part.
        if (indices.Length == 0) return;
        var array = CardArray.Load(_card, vertices, indices, changes: false);
        _arrays.Add(array);
        Parts.Add((array.Array, indices.Length));
    }
}

/// <summary>Vertices and indices on the graphics card, and the array that tells the card how to read them.</summary>
internal readonly unsafe record struct CardArray(uint Array, uint Vertices, uint Indices)
{
    public static CardArray Load(GraphicsCard card, Vertex[] vertices, ushort[] indices, bool changes)
    {
        uint array = card.GenVertexArray();
        // Bound first, because the vertex array records the index buffer and the attributes set
        // below.
        card.BindVertexArray(array);
        uint vertexBuffer, indexBuffer;
        fixed (Vertex* data = vertices) vertexBuffer = card.CreateBuffer(BufferTargetARB.ArrayBuffer, vertices.Length * sizeof(Vertex), data, changes);
        fixed (ushort* data = indices) indexBuffer = card.CreateBuffer(BufferTargetARB.ElementArrayBuffer, indices.Length * sizeof(ushort), data, changes);
        card.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), 0);
        // The offsets 12, 16 and 20 follow the field order of Vertex and must change with it.
        card.VertexAttribPointer(1, 4, VertexAttribPointerType.Byte, true, (uint)sizeof(Vertex), 12);
        card.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Vertex), 16);
        card.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Vertex), 20);
        for (uint attribute = 0; attribute < 9; attribute++)
        {
            card.EnableVertexAttribArray(attribute);
            // Attributes 4 to 8 advance once per instance; InstanceList.ReadFrom points them at
            // the instances before each draw call.
            if (attribute >= 4) card.VertexAttribDivisor(attribute, 1);
        }

        return new(array, vertexBuffer, indexBuffer);
    }

    public void Delete(GraphicsCard card)
    {
        card.DeleteVertexArray(Array);
        card.DeleteBuffer(Vertices);
        card.DeleteBuffer(Indices);
    }
}
