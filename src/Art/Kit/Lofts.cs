using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Tubes, soft lumps, and bodies with a skin that is stretched over ribs.</summary>
public sealed partial class Clay
{
    /// <summary>Stretches a skin over ribs that all have the same number of points: the body of an aircraft, a wing, a boat.</summary>
    /// <param name="paint">gives the paint at a place of the body</param>
    /// <param name="open">whether both ends stay open</param>
    public Clay Loft(Func<Vector3, Paint> paint, IReadOnlyList<Vector3[]> ribs, double crease = 60, bool open = false)
    {
        int around = ribs[0].Length;
        var faces = new List<int[]>();
        AddSides(faces, around, ribs.Count);
        if (!open)
        {
            faces.Add([.. Enumerable.Range(0, around)]);
            faces.Add([.. Enumerable.Range((ribs.Count - 1) * around, around).Reverse()]);
        }

        List<Vector3> points = [.. ribs.SelectMany(rib => rib)];
        if (Volume(points, faces) < 0) faces.ForEach(Array.Reverse);
        return Skin(paint, points, faces, crease);
    }

    public Clay Loft(Paint paint, params Vector3[][] ribs) => Loft(_ => paint, ribs);

    /// <summary>Returns the points of an upright rib, for a body that lies along z.</summary>
    /// <param name="edge">the roundness: 2 makes an ellipse, 4 a rounded box</param>
    public Vector3[] Rib(double z, double width, double height, double y = 0, int sides = 14, double edge = 2)
    {
        if (Far && sides > 8) sides = Math.Max(8, sides / 2);
        var rib = new Vector3[sides];
        for (int i = 0; i < sides; i++)
        {
            var way = Outline.OnCircle((i + .5) / sides);
            rib[i] = new((float)(Bulge(way.X) * width / 2), (float)(y + Bulge(way.Y) * height / 2), (float)z);
        }

        return rib;

        double Bulge(float part) => Math.Sign(part) * Math.Pow(Math.Abs(part), 2 / edge);
    }

    /// <summary>A tube along a path: a rail, a pipe, a rope.</summary>
    public Clay Tube(Paint paint, double radius, params ReadOnlySpan<(double X, double Y, double Z)> path)
    {
        var points = new Vector3[path.Length];
        for (int i = 0; i < points.Length; i++) points[i] = new((float)path[i].X, (float)path[i].Y, (float)path[i].Z);
        return Tube(paint, radius, points);
    }

    public Clay Tube(Paint paint, double radius, Vector3[] path)
    {
        if (Far && radius < .05) return this;
        int sides = Far ? 3 : radius < .05 ? 4 : radius < .3 ? 6 : 10;
        var ribs = new Vector3[path.Length][];
        var across = Vector3.Normalize(new Vector3(.31f, .47f, -.83f)); // a direction along which no path runs
        for (int i = 0; i < path.Length; i++)
        {
            // Each rib is turned as little as possible from the one before, so that the tube does not twist.
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            var up = Vector3.Cross(along, across);
            ribs[i] = new Vector3[sides];
            for (int k = 0; k < sides; k++)
            {
                var way = Outline.OnCircle((k + .5) / sides) * (float)radius;
                ribs[i][k] = path[i] + across * way.X + up * way.Y;
            }
        }

        return Loft(paint, ribs);
    }

    /// <summary>A soft lump: a stone, a bush, a part of a tree's crown.</summary>
    /// <param name="lump">how far the surface strays from the form of an egg</param>
    /// <param name="middle">
    /// the middle of the tree's crown to which the lump belongs; light then falls on the lump partly as on one large round crown; null for a
    /// lump that stands alone
    /// </param>
    public Clay Blob(Paint paint, double width, double height, double depth, double lump = .1, int seed = 0, int detail = 2, Vector3? middle = null)
    {
        var ball = IcoSphere.Of(Far ? Math.Max(0, detail - 1) : detail);
        var size = new Vector3((float)width, (float)height, (float)depth) / 2;
        var points = new Vector3[ball.Points.Length];
        for (int i = 0; i < points.Length; i++) points[i] = ball.Points[i] * (1 + (float)lump * Waves(ball.Points[i], seed)) * size;

        var normals = new Vector3[points.Length];
        foreach (var (a, b, c) in ball.Faces)
        {
            var face = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }

        var corners = new int[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            var normal = Vector3.Normalize(normals[i]);
            if (middle is { } centre) normal += Vector3.Normalize(points[i] - centre);
            corners[i] = Vertex(paint, points[i], normal);
        }

        // Nobody sees the underside from far away, so the simple form has no triangles there.
        foreach (var (a, b, c) in ball.Faces)
            if (!Far || ball.Points[a].Y + ball.Points[b].Y + ball.Points[c].Y > -1.4f) Triangle(corners[a], corners[b], corners[c]);
        return this;
    }

    static float Waves(Vector3 p, int seed) =>
        MathF.Sin(p.X * 3.1f + seed * 1.7f) * MathF.Sin(p.Y * 2.7f + seed * 2.3f) * MathF.Sin(p.Z * 3.3f + seed * .9f)
        + .6f * MathF.Sin(p.X * 5.3f + p.Y * 4.1f + seed) * MathF.Sin(p.Z * 5.9f - seed);

    static float Volume(List<Vector3> points, List<int[]> faces)
    {
        var middle = points.Aggregate(Vector3.Zero, (sum, point) => sum + point) / points.Count;
        float volume = 0;
        foreach (int[] face in faces)
            for (int i = 2; i < face.Length; i++)
                volume += Vector3.Dot(points[face[0]] - middle, Vector3.Cross(points[face[i - 1]] - middle, points[face[i]] - middle));
        return volume;
    }
}
