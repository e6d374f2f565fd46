using System.Numerics;

namespace Ostrevia.Art;

/// <summary>The basic shapes: boxes, slabs, cylinders, balls, rings, and flat faces.</summary>
public sealed partial class Clay
{
    const double Crease = 50;
    const double SmallBevel = .12;

    /// <summary>
    /// Makes a solid from its outline. Each ring says how far the outline is moved inwards at one height. Most shapes consist of such solids.
    /// </summary>
    public Clay Solid(Paint paint, Outline outline, params ReadOnlySpan<(double Inset, double Height)> rings) =>
        Solid(paint, outline, Crease, top: true, bottom: false, rings);

    /// <summary>The sides of a solid alone, open above and below.</summary>
    public Clay Hull(Paint paint, Outline outline, params ReadOnlySpan<(double Inset, double Height)> rings) =>
        Solid(paint, outline, Crease, top: false, bottom: false, rings);

    /// <summary>A solid that is closed above and below, for things that hang in the air.</summary>
    public Clay Floating(Paint paint, Outline outline, params ReadOnlySpan<(double Inset, double Height)> rings) =>
        Solid(paint, outline, Crease, top: true, bottom: true, rings);

    /// <param name="crease">an angle in degrees; where the surface bends by less, it looks round</param>
    public Clay Solid(Paint paint, Outline outline, double crease, bool top, bool bottom, params ReadOnlySpan<(double Inset, double Height)> rings)
    {
        var line = outline.Trace(Far);
        var inwards = Inwards(line);
        int sides = line.Count;
        var points = new List<Vector3>(sides * rings.Length);
        var faces = new List<int[]>();
        foreach (var (inset, height) in rings)
            foreach (var point in DrawnIn(line, inwards, (float)inset)) points.Add(new(point.X, (float)height, point.Y));

        AddSides(faces, sides, rings.Length);
        if (top) AddLid(faces, points, (rings.Length - 1) * sides, sides, up: true);
        if (bottom) AddLid(faces, points, 0, sides, up: false);
        return Skin(_ => paint, points, faces, crease);
    }

    public Clay Box(Paint paint, double width, double height, double depth, double bevel = .05)
    {
        if (Far && bevel < SmallBevel) return Block(paint, width, height, depth);
        bevel = Math.Min(bevel, Math.Min(width, Math.Min(height, depth)) * .49);
        double bend = bevel * .29;
        return bevel < SmallBevel || Far
            ? Floating(paint, Outline.Rectangle(width, depth, bevel, 1), (bevel, 0), (0, bevel), (0, height - bevel), (bevel, height))
            : Floating(paint, Outline.Rectangle(width, depth, bevel, 3), (bevel, 0), (bend, bend), (0, bevel), (0, height - bevel), (bend, height - bend), (bevel, height));
    }

    /// <summary>A box with sharp edges, for things too small for a bevel.</summary>
    public Clay Block(Paint paint, double width, double height, double depth) => Floating(paint, Outline.Rectangle(width, depth), (0, 0), (0, height));

    /// <summary>A flat plate with rounded corners.</summary>
    public Clay Slab(Paint paint, double width, double height, double depth, double corner, double bevel = .05) =>
        Solid(paint, Outline.Rectangle(width, depth, corner), (0, 0), (0, height - bevel), (bevel, height));

    /// <param name="top">the radius at the top; null for the same as below</param>
    public Clay Cylinder(Paint paint, double radius, double height, double? top = null, int sides = 12, double bevel = .03)
    {
        double inset = radius - (top ?? radius);
        sides = Far && radius < .2 ? 4 : sides;
        if (Far || bevel <= 0 || top < bevel) return Solid(paint, Outline.Circle(radius, sides), 70, true, true, (0, 0), (inset, height));
        return Solid(paint, Outline.Circle(radius, sides), 70, true, true, (0, 0), (inset, height - bevel), (inset + bevel, height));
    }

    public Clay Cone(Paint paint, double radius, double height, int sides = 12) => Cylinder(paint, radius, height, 0, sides);

    /// <summary>A round body, given by its radii and heights from the bottom up.</summary>
    public Clay Lathe(Paint paint, int sides, params ReadOnlySpan<(double Radius, double Height)> line) => Lathe(paint, sides, 60, line);

    public Clay Lathe(Paint paint, int sides, double crease, params ReadOnlySpan<(double Radius, double Height)> line)
    {
        double widest = 0;
        foreach (var (radius, _) in line) widest = Math.Max(widest, radius);
        var rings = new (double, double)[line.Length];
        for (int i = 0; i < rings.Length; i++) rings[i] = (widest - line[i].Radius, line[i].Height);
        return Solid(paint, Outline.Circle(widest, sides), crease, top: false, bottom: false, rings);
    }

    /// <param name="squash">the height as a share of the width</param>
    public Clay Ball(Paint paint, double radius, int sides = 10, double squash = 1)
    {
        int rings = sides / 2 + 1;
        if (Far && radius < 1) (sides, rings) = radius < .25 ? (4, 2) : (Math.Max(5, sides / 2), Math.Max(3, rings / 2));
        return Arch(paint, radius, radius * squash, sides, rings, from: -1);
    }

    /// <summary>The upper half of a ball, or of an egg.</summary>
    public Clay Dome(Paint paint, double radius, double height, int sides = 14) => Arch(paint, radius, height, sides, Far ? 2 : 5, from: 0);

    /// <summary>A ring that lies flat, such as a doughnut or a swimming ring.</summary>
    public Clay Torus(Paint paint, double radius, double thickness, int sides = 20, int around = 10, double squash = 1)
    {
        if (Far) (sides, around) = (sides / 2, around / 2);
        var points = new List<Vector3>();
        var faces = new List<int[]>();
        for (int i = 0; i < sides; i++)
            for (int j = 0; j < around; j++)
            {
                Vector2 way = Outline.OnCircle((double)i / sides), bulge = Outline.OnCircle((double)j / around) * (float)thickness;
                points.Add(new(way.X * ((float)radius + bulge.X), bulge.Y * (float)squash, way.Y * ((float)radius + bulge.X)));
                int next = (i + 1) % sides * around, up = (j + 1) % around;
                faces.Add([i * around + j, i * around + up, next + up, next + j]);
            }

        return Skin(_ => paint, points, faces, 80);
    }

    /// <summary>A flat patch on the ground that is seen from above.</summary>
    public Clay Patch(Paint paint, double width, double depth) => Face(paint, width / 2, depth / 2, (x, z) => new((float)x, 0, (float)-z));

    /// <summary>A flat patch on a wall that is seen from the front. Its lower edge lies on the origin.</summary>
    public Clay Panel(Paint paint, double width, double height) => Face(paint, width / 2, height / 2, (x, y) => new((float)x, (float)(y + height / 2), 0));

    /// <summary>A thin sheet that is seen from both sides: a sail, a flag.</summary>
    public Clay Sheet(Paint paint, params Vector3[] corners)
    {
        Polygon(paint, corners);
        return Polygon(paint, [.. corners.Reverse()]);
    }

    /// <summary>A flat face whose corners run clockwise, seen from outside.</summary>
    public Clay Polygon(Paint paint, params Vector3[] corners) => Skin(_ => paint, [.. corners], [[.. Enumerable.Range(0, corners.Length)]], 1);

    Clay Face(Paint paint, double right, double up, Func<double, double, Vector3> at) =>
        Polygon(paint, at(right, -up), at(right, up), at(-right, up), at(-right, -up));

    Clay Arch(Paint paint, double radius, double height, int sides, int rings, int from)
    {
        var line = new (double, double)[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            double angle = Math.PI / 2 * (from + (1.0 - from) * i / rings);
            line[i] = (radius * Math.Cos(angle), height * Math.Sin(angle));
        }

        return Lathe(paint, sides, 89, line);
    }

    static void AddSides(List<int[]> faces, int sides, int rings)
    {
        for (int ring = 0; ring + 1 < rings; ring++)
            for (int i = 0; i < sides; i++)
            {
                int low = ring * sides, high = low + sides, next = (i + 1) % sides;
                faces.Add([low + i, high + i, high + next, low + next]);
            }
    }

    static void AddLid(List<int[]> faces, List<Vector3> points, int first, int sides, bool up)
    {
        var line = new List<Vector2>(sides);
        for (int i = 0; i < sides; i++) line.Add(new(points[first + i].X, points[first + i].Z));
        foreach (var (a, b, c) in Triangles.Of(line)) faces.Add(up ? [first + a, first + c, first + b] : [first + a, first + b, first + c]);
    }

    /// <summary>
    /// Returns the outline, moved inwards. If a round corner is smaller than this move, the sides of the corner would run backwards, so they
    /// shrink to a point.
    /// </summary>
    static Vector2[] DrawnIn(List<Vector2> line, Vector2[] inwards, float inset)
    {
        const float nothing = 1e-9f;
        int count = line.Count;
        var points = new Vector2[count];
        for (int i = 0; i < count; i++) points[i] = line[i] + inwards[i] * inset;
        if (inset <= 0) return points;

        var lengths = new float[count];
        while (MeasureSides() < -nothing)
        {
            int start = Array.FindIndex(lengths, length => length > nothing) + 1;
            for (int i = start; i < start + count; i++)
            {
                int end = i;
                while (end < start + count && lengths[end % count] <= nothing) end++;
                if (end > i) Shrink(i, end);
                i = end;
            }
        }

        return points;

        // Measures the length of each side. A side that runs backwards has a negative length.
        float MeasureSides()
        {
            for (int i = 0; i < count; i++) lengths[i] = Vector2.Dot(points[(i + 1) % count] - points[i], line[(i + 1) % count] - line[i]);
            return lengths.Min();
        }

        void Shrink(int first, int last)
        {
            var middle = Vector2.Zero;
            for (int i = first; i <= last; i++) middle += points[i % count] / (last - first + 1);
            for (int i = first; i <= last; i++) points[i % count] = middle;
        }
    }

    /// <summary>Finds for each corner the offset that moves both its sides inwards by one unit.</summary>
    static Vector2[] Inwards(List<Vector2> line)
    {
        var inwards = new Vector2[line.Count];
        for (int i = 0; i < inwards.Length; i++)
        {
            var come = Vector2.Normalize(line[i] - line[(i + inwards.Length - 1) % inwards.Length]);
            var go = Vector2.Normalize(line[(i + 1) % inwards.Length] - line[i]);
            var sum = new Vector2(-come.Y - go.Y, come.X + go.X);
            inwards[i] = sum / MathF.Max(.2f, 1 + Vector2.Dot(come, go));
        }

        return inwards;
    }
}
