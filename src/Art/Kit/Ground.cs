using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Flat things on the ground: paving, painted lines, and strips along closed lines.</summary>
public sealed partial class Clay
{
    /// <summary>Large slabs with joints. Each slab has a slightly different shade.</summary>
    public Clay Paved(double width, double depth, Paint paint, Paint joint, double slab = 4)
    {
        const double gap = .07;
        int columns = (int)Math.Ceiling(width / slab - .01), rows = (int)Math.Ceiling(depth / slab - .01);
        double w = width / columns, d = depth / rows;
        At(0, .03).Patch(joint, width, depth);
        var chance = new Random(columns * 31 + rows);
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                At((column + .5) * w - width / 2, .034, (row + .5) * d - depth / 2).Patch(paint.Mixed(joint, .28 * chance.NextDouble()), w - gap, d - gap);
        return this;
    }

    /// <summary>A painted line through points of the ground.</summary>
    public Clay Line(Paint paint, double width, params ReadOnlySpan<(double X, double Z)> points)
    {
        var path = new Vector2[points.Length];
        for (int i = 0; i < path.Length; i++) path[i] = new((float)points[i].X, (float)points[i].Z);
        return Line(paint, width, path);
    }

    public Clay Line(Paint paint, double width, Vector2[] path)
    {
        var (right, left) = (new Vector3[path.Length], new Vector3[path.Length]);
        for (int i = 0; i < path.Length; i++)
        {
            var along = Vector2.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]) * (float)(width / 2);
            (right[i], left[i]) = (new(path[i].X + along.Y, 0, path[i].Y - along.X), new(path[i].X - along.Y, 0, path[i].Y + along.X));
        }

        for (int i = 1; i < path.Length; i++) Polygon(paint, right[i], right[i - 1], left[i - 1], left[i]);
        return this;
    }

    /// <summary>
    /// Lays a strip on the ground along a closed line. The function gives a point of the line for each share of the way round, from 0 to 1. It
    /// must also accept shares slightly below 0 and above 1.
    /// </summary>
    internal Clay Loop(Paint paint, Func<double, Vector2> line, double width, double height, int pieces = 56)
    {
        for (int i = 0; i < pieces; i++)
        {
            var ((a, b), (c, d)) = (Edges(i), Edges(i + 1));
            Polygon(paint, b, a, c, d);
        }

        return this;

        (Vector3, Vector3) Edges(int piece)
        {
            double share = (double)piece / pieces;
            var (at, along) = (line(share), Vector2.Normalize(line(share + .002) - line(share - .002)) * (float)(width / 2));
            return (new(at.X - along.Y, (float)height, at.Y + along.X), new(at.X + along.Y, (float)height, at.Y - along.X));
        }
    }

    /// <summary>Paints a broken line along z.</summary>
    public Clay Dashes(Paint paint, double width, double length, double dash, double gap)
    {
        int count = (int)((length + gap) / (dash + gap));
        for (int i = 0; i < count; i++) On(0, (i + .5) * (dash + gap) - (length + gap) / 2 + (length + gap - count * (dash + gap)) / 2).Patch(paint, width, dash);
        return this;
    }
}
