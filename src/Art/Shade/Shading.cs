using System.Numerics;
using System.Runtime.Intrinsics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// Finds out how much of the sky each corner of a mesh sees. Rays go out from the corner, and whatever they hit nearby makes the corner darker.
/// Corners inside another shape or below the ground become a little darker than their neighbours.
/// </summary>
static class Shading
{
    const float GroundShare = .5f;
    const byte Darkest = 30, Unknown = 178;

    /// <param name="reach">the distance up to which things make a corner darker</param>
    /// <param name="ground">the height of the ground</param>
    public static byte[] Of(MeshData mesh, int rays, float reach, float ground)
    {
        var tree = new TriangleTree(mesh);
        var hemisphere = Hemisphere(rays);
        var open = new float[mesh.Vertices.Length];
        Parallel.For(0, open.Length, i => open[i] = Openness(tree, hemisphere, mesh.Vertices[i], reach, ground));
        Borrow(open, mesh.Indices.ToArray());
        return [.. open.Select(share => share < 0 ? Unknown : (byte)Math.Clamp(share * 255 + .5f, Darkest, 255))];
    }

    /// <returns>the share of the sky that is open: 1 for all of it, -1 for a corner inside another shape or below the ground</returns>
    static float Openness(TriangleTree tree, Rays[] hemisphere, Vertex vertex, float reach, float ground)
    {
        var up = Vector3.Normalize(Lump.Unpack(vertex.Normal));
        var side = Vector3.Normalize(Vector3.Cross(Math.Abs(up.Y) > .9f ? Vector3.UnitX : Vector3.UnitY, up));
        var other = Vector3.Cross(up, side);
        var origin = vertex.Position + up * .015f;
        if (vertex.Position.Y < ground - .01f) return -1;

        float taken = 0;
        int behind = 0;
        foreach (var local in hemisphere)
        {
            var rays = new Rays(
                local.X * side.X + local.Y * up.X + local.Z * other.X,
                local.X * side.Y + local.Y * up.Y + local.Z * other.Y,
                local.X * side.Z + local.Y * up.Z + local.Z * other.Z);
            var length = Vector256.Create(reach);
            var backs = Vector256<float>.Zero;
            tree.Cast(origin, rays, ref length, ref backs);

            var down = Vector256.Create(ground - origin.Y) * rays.InverseY;
            var lands = Vector256.LessThan(rays.Y, Vector256.Create(-.01f)) & Vector256.GreaterThan(down, Vector256<float>.Zero) & Vector256.LessThan(down, length);
            length = Vector256.ConditionalSelect(lands, down, length);
            behind += BitOperations.PopCount(Vector256.AndNot(backs, lands).ExtractMostSignificantBits());

            var near = Vector256<float>.One - length / reach;
            var share = Vector256.ConditionalSelect(lands, Vector256.Create(GroundShare), Vector256<float>.One);
            taken += Vector256.Sum(near * (Vector256.Create(2f) - near) * share);
        }

        int rayCount = hemisphere.Length * Vector256<float>.Count;
        return behind > rayCount * .4f ? -1 : 1 - taken / rayCount;
    }

    /// <summary>
    /// Returns directions above a surface whose normal is +y. They are denser towards +y, because light from there makes a surface brighter.
    /// </summary>
    static Rays[] Hemisphere(int rays)
    {
        const double goldenAngle = 2.39996;
        int lanes = Vector256<float>.Count;
        var groups = new Rays[(rays + lanes - 1) / lanes];
        Span<float> x = stackalloc float[lanes], y = stackalloc float[lanes], z = stackalloc float[lanes];
        for (int group = 0; group < groups.Length; group++)
        {
            for (int lane = 0; lane < lanes; lane++)
            {
                // The directions are numbered from the steepest to the flattest. Each group gets steep ones as well as flat ones.
                double share = (lane * groups.Length + group + .5) / (groups.Length * lanes), far = Math.Sqrt(share), angle = (lane * groups.Length + group) * goldenAngle;
                (x[lane], y[lane], z[lane]) = ((float)(far * Math.Cos(angle)), (float)Math.Sqrt(1 - share), (float)(far * Math.Sin(angle)));
            }

            groups[group] = new(Vector256.Create<float>(x), Vector256.Create<float>(y), Vector256.Create<float>(z));
        }

        return groups;
    }

    static void Borrow(float[] open, int[] indices)
    {
        const int mostRounds = 6;
        for (int round = 0; round < mostRounds && Array.Exists(open, share => share < 0); round++)
        {
            var sums = new float[open.Length];
            var counts = new int[open.Length];
            for (int i = 0; i < indices.Length; i++)
            {
                int a = indices[i], b = indices[i % 3 == 2 ? i - 2 : i + 1];
                if (open[a] < 0 == open[b] < 0) continue;
                var (hidden, seen) = open[a] < 0 ? (a, b) : (b, a);
                sums[hidden] += open[seen];
                counts[hidden]++;
            }

            for (int i = 0; i < open.Length; i++)
                if (counts[i] > 0) open[i] = sums[i] / counts[i] * .92f;
        }
    }
}
