using System.Numerics;
using System.Runtime.InteropServices;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>The triangles of one part while its model is made.</summary>
sealed class Lump
{
    readonly List<Vertex> _vertices = [];
    readonly Dictionary<Vertex, int> _known = [];
    List<int> _indices = [];

    public int Vertex(Vector3 position, Vector3 normal, uint colour, uint traits)
    {
        var vertex = new Vertex(position, Pack(normal), colour, traits);
        ref int index = ref CollectionsMarshal.GetValueRefOrAddDefault(_known, vertex, out bool exists);
        if (!exists)
        {
            index = _vertices.Count;
            _vertices.Add(vertex);
        }

        return index;
    }

    public void Triangle(int a, int b, int c)
    {
        if (a != b && b != c && c != a) Add(a, b, c, _indices);
    }

    /// <summary>Cuts all edges that are longer than this, so that the shade can change across large faces.</summary>
    public void Cut(float longest)
    {
        const int mostRounds = 30;
        var cut = new List<int>(_indices.Count * 2);
        for (int round = 0, before = 0; round < mostRounds && before != _indices.Count; round++)
        {
            before = _indices.Count;
            cut.Clear();
            for (int i = 0; i < before; i += 3) Cut(_indices[i], _indices[i + 1], _indices[i + 2], longest * longest, cut);
            (_indices, cut) = (cut, _indices);
        }
    }

    public MeshData ToMesh() => new([.. _vertices], [.. _indices]);

    void Cut(int a, int b, int c, float longest, List<int> into)
    {
        // The longest edge is cut first, always in its middle. The neighbouring triangle cuts the same edge there, too, so that no gap opens
        // between the two.
        float ab = Length(a, b), bc = Length(b, c), ca = Length(c, a);
        if (MathF.Max(ab, MathF.Max(bc, ca)) <= longest) Add(a, b, c, into);
        else if (ab >= bc && ab >= ca) Halve(a, b, c, into);
        else if (bc >= ca) Halve(b, c, a, into);
        else Halve(c, a, b, into);
    }

    void Halve(int a, int b, int c, List<int> into)
    {
        int middle = Middle(a, b);
        Add(a, middle, c, into);
        Add(middle, b, c, into);
    }

    static void Add(int a, int b, int c, List<int> into)
    {
        into.Add(a);
        into.Add(b);
        into.Add(c);
    }

    int Middle(int a, int b)
    {
        Vertex u = _vertices[a], v = _vertices[b];
        return Vertex((u.Position + v.Position) / 2, Vector3.Normalize(Unpack(u.Normal) + Unpack(v.Normal)), Mean(u.Colour, v.Colour), Mean(u.Traits, v.Traits));
    }

    float Length(int a, int b) => Vector3.DistanceSquared(_vertices[a].Position, _vertices[b].Position);

    /// <summary>Returns the mean of two numbers, calculated for each of their four bytes.</summary>
    static uint Mean(uint a, uint b) => (a & b) + ((a ^ b) >> 1 & 0x7F7F7F7F);

    static uint Pack(Vector3 n) => Signed(n.X) | Signed(n.Y) << 8 | Signed(n.Z) << 16;
    static uint Signed(float part) => (byte)(sbyte)MathF.Round(Math.Clamp(part, -1, 1) * 127);
    internal static Vector3 Unpack(uint normal) => new Vector3((sbyte)normal, (sbyte)(normal >> 8), (sbyte)(normal >> 16)) / 127;
}
