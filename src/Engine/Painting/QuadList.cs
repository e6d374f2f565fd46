using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// A corner of a quad as the graphics card reads it: its place in pixels from the lower left corner, its place on the texture, its colour,
/// multiplied by the opacity, and the number of its effect, such as grey.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
record struct QuadVertex(Vector2 Position, Vector2 Texture, uint Colour, uint Effect);

/// <summary>Quads that stand beside each other in the list and are drawn together.</summary>
record struct QuadBatch(int First, int Count, int Texture, bool Multiplies);

/// <summary>All quads of a frame in their order. What lies outside the clip rectangle is cut off.</summary>
sealed class QuadList
{
    /// <summary>The most quads in a batch. Each quad has four corners, and the index buffer counts corners in 16 bits.</summary>
    public const int MostInBatch = 16384;

    const int MostCorners = 12;

    QuadVertex[] _vertices = new QuadVertex[4096];
    QuadBatch[] _batches = new QuadBatch[16];
    int _quads;

    public ReadOnlySpan<QuadVertex> Vertices => _vertices.AsSpan(0, _quads * 4);
    public ReadOnlySpan<QuadBatch> Batches => _batches.AsSpan(0, BatchCount);
    public int BatchCount { get; private set; }

    public void Clear() => (_quads, BatchCount) = (0, 0);

    /// <summary>Chooses the texture and the kind of mixing for the next quads.</summary>
    public void Use(int texture, bool multiplies)
    {
        if (BatchCount > 0 && Current.Texture == texture && Current.Multiplies == multiplies && Current.Count < MostInBatch - 64) return;
        if (BatchCount == _batches.Length) Array.Resize(ref _batches, BatchCount * 2);
        _batches[BatchCount++] = new(_quads, 0, texture, multiplies);
    }

    /// <summary>Adds the part of a convex shape that lies inside the clip rectangle. All places are in pixels.</summary>
    public void Add(ReadOnlySpan<QuadVertex> corners, in Rect clip)
    {
        var (min, max) = (corners[0].Position, corners[0].Position);
        foreach (ref readonly var corner in corners) (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        if (!(max.X > clip.Left && max.Y > clip.Bottom && min.X < clip.Right && min.Y < clip.Top)) return;
        if (min.X >= clip.Left && min.Y >= clip.Bottom && max.X <= clip.Right && max.Y <= clip.Top)
        {
            Add(corners);
            return;
        }

        Span<QuadVertex> first = stackalloc QuadVertex[MostCorners], second = stackalloc QuadVertex[MostCorners];
        corners.CopyTo(first);
        int count = Cut(first[..corners.Length], second, new(1, 0, -clip.Left));
        count = Cut(second[..count], first, new(-1, 0, clip.Right));
        count = Cut(first[..count], second, new(0, 1, -clip.Bottom));
        count = Cut(second[..count], first, new(0, -1, clip.Top));
        if (count >= 3) Add(first[..count]);
    }

    ref QuadBatch Current => ref _batches[BatchCount - 1];

    void Add(ReadOnlySpan<QuadVertex> corners)
    {
        for (int i = 1; i + 1 < corners.Length; i += 2)
        {
            if (_vertices.Length < (_quads + 1) * 4) Array.Resize(ref _vertices, _vertices.Length * 2);
            var quad = _vertices.AsSpan(_quads * 4, 4);
            quad[0] = corners[0];
            quad[1] = corners[i];
            quad[2] = corners[i + 1];
            quad[3] = corners[Math.Min(i + 2, corners.Length - 1)];
            _quads++;
            Current.Count++;
        }
    }

    /// <summary>Cuts a shape along a line, and keeps the positive side.</summary>
    static int Cut(ReadOnlySpan<QuadVertex> from, Span<QuadVertex> to, Vector3 line)
    {
        int count = 0;
        for (int i = 0; i < from.Length; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % from.Length]);
            float sideA = Side(a), sideB = Side(b);
            if (sideA >= 0) to[count++] = a;
            if (sideA >= 0 == sideB >= 0) continue;
            float part = sideA / (sideA - sideB);
            to[count++] = a with { Position = Vector2.Lerp(a.Position, b.Position, part), Texture = Vector2.Lerp(a.Texture, b.Texture, part) };
        }

        return count;

        float Side(in QuadVertex corner) => corner.Position.X * line.X + corner.Position.Y * line.Y + line.Z;
    }
}
