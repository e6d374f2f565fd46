using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>One of many equal meshes, with its place and its two tints. It takes 56 bytes, as the graphics card reads them.</summary>
/// <param name="TintA">the first tint, whose fourth byte is the opacity</param>
/// <param name="TintB">
/// the second tint; its fourth byte is 0 for a usual mesh, 255 for one that stays bright while the world is dimmed, and 128 for one that is red
/// and stays bright; for a sign or a soft shadow on the ground, the four bytes describe its form
/// </param>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, uint TintA, uint TintB)
{
    public static Instance At(in Matrix4x4 pose, uint tintA, uint tintB) => new(
        new(pose.M11, pose.M21, pose.M31, pose.M41),
        new(pose.M12, pose.M22, pose.M32, pose.M42),
        new(pose.M13, pose.M23, pose.M33, pose.M43),
        tintA, tintB);

    public bool StandsLike(in Instance other) => X == other.X && Y == other.Y && Z == other.Z;

    /// <summary>Moves and tints vertices as the shader instance.vert does.</summary>
    public void Apply(ReadOnlySpan<Vertex> vertices, Span<Vertex> placed)
    {
        var pose = Matrix4x4.Transpose(Matrix4x4.Create(X, Y, Z, Vector4.UnitW));
        var squaredScale = Vector3.Max((X * X + Y * Y + Z * Z).AsVector3(), new(1e-8f));
        for (int i = 0; i < vertices.Length; i++)
        {
            var (position, normal, colour, traits) = vertices[i];
            var outwards = Vector3.TransformNormal(new Vector3((sbyte)normal, (sbyte)(normal >> 8), (sbyte)(normal >> 16)) / squaredScale, pose);
            byte tint = (byte)(traits >> 8);
            if (tint != 0) colour = Tinted(colour, tint == 1 ? TintA : TintB);
            placed[i] = new(Vector3.Transform(position, pose), Vertex.Pack(Vector3.Normalize(outwards)), colour, traits);
        }
    }

    public static uint Pack(Colour colour, float last) => Byte(colour.R) | Byte(colour.G) << 8 | Byte(colour.B) << 16 | Byte(last) << 24;

    /// <summary>Returns a colour with a tint on it. The fourth byte of the colour, its shade, stays as it is.</summary>
    static uint Tinted(uint colour, uint tint)
    {
        uint tinted = colour & 0xFF000000;
        for (int shift = 0; shift < 24; shift += 8) tinted |= (colour >> shift & 255) * (tint >> shift & 255) / 255 << shift;
        return tinted;
    }

    static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}

/// <summary>One mesh, drawn once for each instance of a range.</summary>
internal readonly record struct Run(MeshBuffers Mesh, int First, int Count, bool Mirrored)
{
    public int Vertices => Count * Mesh.Data.Vertices.Length;
}

/// <summary>The instances of one pass over the world, handed to the graphics card in one piece.</summary>
internal sealed unsafe class InstanceList(GraphicsCard card) : IDisposable
{
    readonly uint[] _buffers = new uint[card.CopiesToWrite];
    readonly int[] _capacities = new int[card.CopiesToWrite];
    Instance[] _items = new Instance[1024];
    int _turn;

    public int Count { get; private set; }
    public ReadOnlySpan<Instance> Items => _items.AsSpan(0, Count);

    /// <summary>How many parts of meshes were drawn since the list was emptied. A part that needs several draw calls counts once.</summary>
    public int DrawCalls { get; private set; }
    public long Triangles { get; private set; }

    public void Clear()
    {
        Count = 0;
        DrawCalls = 0;
        Triangles = 0;
    }

    public void Add(in Instance instance)
    {
        if (Count == _items.Length) Array.Resize(ref _items, Count * 2);
        _items[Count++] = instance;
    }

    public void Add(ReadOnlySpan<Instance> instances)
    {
        if (Count + instances.Length > _items.Length) Array.Resize(ref _items, Math.Max(Count + instances.Length, _items.Length * 2));
        instances.CopyTo(_items.AsSpan(Count));
        Count += instances.Length;
    }

    public void Upload()
    {
        _turn = (_turn + 1) % _buffers.Length;
        if (Count == 0) return;
        if (_capacities[_turn] < Count)
        {
            if (_buffers[_turn] != 0) card.DeleteBuffer(_buffers[_turn]);
            _capacities[_turn] = _items.Length;
            _buffers[_turn] = card.CreateBuffer(BufferTargetARB.ArrayBuffer, _items.Length * sizeof(Instance), changes: true);
        }

        card.BindBuffer(BufferTargetARB.ArrayBuffer, _buffers[_turn]);
        fixed (Instance* items = _items) card.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(Count * sizeof(Instance)), items);
    }

    public void Dispose()
    {
        if (card.IsGone) return;
        foreach (uint buffer in _buffers)
            if (buffer != 0) card.DeleteBuffer(buffer);
    }

    public void Draw(List<Run> runs)
    {
        bool mirrored = false;
        foreach (var run in runs)
        {
            if (run.Mirrored != mirrored) card.CullFace(run.Mirrored ? TriangleFace.Back : TriangleFace.Front);
            mirrored = run.Mirrored;
            Draw(run.Mesh.Parts, run.First, run.Count);
        }

        if (mirrored) card.CullFace(TriangleFace.Front);
    }

    /// <summary>Draws the parts of a mesh once for each instance of a range.</summary>
    public void Draw(List<(uint Array, int Indices)> parts, int first, int count)
    {
        card.BindBuffer(BufferTargetARB.ArrayBuffer, _buffers[_turn]);
        foreach (var (array, indices) in parts)
        {
            card.BindVertexArray(array);
            int triangles = indices / 3, atOnce = Math.Clamp(card.MostTrianglesAtOnce / triangles, 1, count);
            for (int done = 0; done < count; done += atOnce)
            {
                int next = Math.Min(atOnce, count - done);
                ReadFrom(first + done);
                card.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indices, DrawElementsType.UnsignedShort, null, (uint)next);
                card.Drew(triangles * next);
            }

            DrawCalls++;
            Triangles += (long)triangles * count;
        }
    }

    /// <summary>Makes the present vertex array read its instances from this number on.</summary>
    void ReadFrom(int first)
    {
        uint size = (uint)sizeof(Instance);
        int start = first * sizeof(Instance);
        for (uint row = 0; row < 3; row++) card.VertexAttribPointer(4 + row, 4, VertexAttribPointerType.Float, false, size, start + 16 * (int)row);
        for (uint tint = 0; tint < 2; tint++)
            card.VertexAttribPointer(7 + tint, 4, VertexAttribPointerType.UnsignedByte, true, size, start + 48 + 4 * (int)tint);
    }
}
