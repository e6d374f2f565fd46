/*
 * Builds unit balls by refining a solid of 12 points and 20 triangles. Of fetches a ball from
 * Known or makes it with Finer from the next coarser one. Balls are shared between callers, so
 * nobody may change their arrays.
 */
using System.Collections.Concurrent;
using System.Numerics;

namespace Ostrevia.Art;

/// <summary>A ball of nearly equal triangles; each step of detail cuts every triangle into four.</summary>
sealed record IcoSphere(Vector3[] Points, (int A, int B, int C)[] Faces)
{
    static readonly ConcurrentDictionary<int, IcoSphere> Known = new() { [0] = Plain() };

    /// <summary>
    /// Level 0 is in Known from the start and ends the recursion, so detail must not be negative.
    /// Level 2 has 20 * 4 * 4 = 320 triangles.
    /// </summary>
    public static IcoSphere Of(int detail) => Known.GetOrAdd(detail, _ => Of(detail - 1).Finer());

    IcoSphere Finer()
    {
        var points = Points.ToList();
        var middles = new Dictionary<(int, int), int>();
        var faces = Faces.SelectMany(f =>
        {
            int ab = Middle(f.A, f.B), bc = Middle(f.B, f.C), ca = Middle(f.C, f.A);
            return new[] { (f.A, ab, ca), (ab, f.B, bc), (ca, bc, f.C), (ab, bc, ca) };
        }).ToArray();
        return new([.. points], faces);

        int Middle(int a, int b)
        {
            // Two triangles that share an edge name its ends in opposite order; sorting the pair
            // lets both find the same new point, so the skin stays closed.
            var edge = a < b ? (a, b) : (b, a);
            if (middles.TryGetValue(edge, out int middle)) return middle;
            points.Add(Vector3.Normalize(points[a] + points[b]));
            return middles[edge] = points.Count - 1;
        }
    }

    static IcoSphere Plain()
    {
        float t = (1 + MathF.Sqrt(5)) / 2;
        Vector3[] points =
        [
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        ];
        return new([.. points.Select(Vector3.Normalize)],
        [
            (0, 11, 5), (0, 5, 1), (0, 1, 7), (0, 7, 10), (0, 10, 11), (1, 5, 9), (5, 11, 4), (11, 10, 2), (10, 7, 6), (7, 1, 8),
            (3, 9, 4), (3, 4, 2), (3, 2, 6), (3, 6, 8), (3, 8, 9), (4, 9, 5), (2, 4, 11), (6, 2, 10), (8, 6, 7), (9, 8, 1),
        ]);
    }
}
