using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Cuts a flat shape of any outline into triangles. Each step cuts off the corner that makes the most regular triangle.</summary>
static class Triangles
{
    /// <param name="line">the corners, going round from the x axis to the y axis; of equal corners in a row, only the last one counts</param>
    public static List<(int A, int B, int C)> Of(List<Vector2> line)
    {
        var left = new List<int>(line.Count);
        for (int i = 0; i < line.Count; i++)
            if (Vector2.DistanceSquared(line[i], line[(i + 1) % line.Count]) > 1e-8f) left.Add(i);

        var triangles = new List<(int, int, int)>(line.Count);
        while (left.Count >= 3)
        {
            int ear = BestEar(line, left);
            if (ear < 0) break;
            var (a, b, c) = Corner(left, ear);
            triangles.Add((a, b, c));
            left.RemoveAt(ear);
        }

        return triangles;
    }

    static int BestEar(List<Vector2> line, List<int> left)
    {
        int best = -1;
        float bestShape = 0;
        for (int i = 0; i < left.Count; i++)
        {
            var (a, b, c) = Corner(left, i);
            Vector2 p = line[a], q = line[b], r = line[c];
            float area = Outline.Cross(q - p, r - p);
            float shape = area / (Vector2.DistanceSquared(p, q) + Vector2.DistanceSquared(q, r) + Vector2.DistanceSquared(r, p));
            if (shape <= bestShape || left.Exists(k => k != a && k != b && k != c && Contains(p, q, r, line[k]))) continue;
            (best, bestShape) = (i, shape);
        }

        return best;
    }

    static (int A, int B, int C) Corner(List<int> left, int i) => (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);

    static bool Contains(Vector2 a, Vector2 b, Vector2 c, Vector2 point)
    {
        const float edge = -1e-7f;
        return Outline.Cross(b - a, point - a) >= edge && Outline.Cross(c - b, point - b) >= edge && Outline.Cross(a - c, point - c) >= edge;
    }
}
