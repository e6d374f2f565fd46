using System.Numerics;

namespace Ostrevia.Art;

/// <summary>The outline of a solid, seen from straight above: a closed line whose corners can be rounded.</summary>
public sealed class Outline
{
    const double SmallCorner = .12;

    readonly Vector2[] _corners;
    readonly double _radius;
    readonly int _steps;

    Outline(Vector2[] corners, double radius, int steps) => (_corners, _radius, _steps) = (corners, radius, steps);

    /// <param name="width">the size along x</param>
    /// <param name="depth">the size along z</param>
    /// <param name="steps">the number of straight pieces in each corner</param>
    public static Outline Rectangle(double width, double depth, double corner = 0, int steps = 4) =>
        Polygon(corner, steps, (-width / 2, -depth / 2), (width / 2, -depth / 2), (width / 2, depth / 2), (-width / 2, depth / 2));

    public static Outline Polygon(double corner, int steps, params ReadOnlySpan<(double X, double Z)> points)
    {
        var corners = new Vector2[points.Length];
        for (int i = 0; i < corners.Length; i++) corners[i] = new((float)points[i].X, (float)points[i].Z);
        return new(LeftAbout(corners), corner, steps);
    }

    public static Outline Through(IEnumerable<Vector2> points) => new(LeftAbout([.. points]), 0, 1);

    /// <param name="turn">how far the first point is turned, as a share of the angle between two neighbouring points</param>
    public static Outline Circle(double radius, int sides = 16, double turn = 0)
    {
        var corners = new Vector2[sides];
        for (int i = 0; i < sides; i++) corners[i] = OnCircle((i + turn) / sides) * (float)radius;
        return new(corners, 0, 0);
    }

    /// <summary>Returns a point of the unit circle. A share of 1 is the whole way round.</summary>
    public static Vector2 OnCircle(double share)
    {
        var (sine, cosine) = Math.SinCos(share * Math.Tau);
        return new((float)cosine, (float)sine);
    }

    /// <summary>Returns the points of the line. They go round the middle in the direction from +x to +z.</summary>
    internal List<Vector2> Trace(bool far)
    {
        if (_steps == 0) return far && _corners.Length > 8 ? Every(_corners, 2) : [.. _corners];
        if (_radius <= 0 || far && _radius < SmallCorner) return [.. _corners];

        var line = new List<Vector2>();
        int steps = far ? Math.Max(1, _steps / 2) : _steps;
        for (int i = 0; i < _corners.Length; i++)
            Round(line, _corners[(i + _corners.Length - 1) % _corners.Length], _corners[i], _corners[(i + 1) % _corners.Length], steps);
        return line;
    }

    void Round(List<Vector2> line, Vector2 before, Vector2 corner, Vector2 after, int steps)
    {
        Vector2 come = Vector2.Normalize(corner - before), go = Vector2.Normalize(after - corner);
        float angle = MathF.Acos(Math.Clamp(Vector2.Dot(come, go), -1, 1));
        if (angle < .02f)
        {
            line.Add(corner);
            return;
        }

        float longest = MathF.Min((corner - before).Length(), (after - corner).Length()) * .499f;
        float reach = MathF.Min((float)_radius * MathF.Tan(angle / 2), longest);
        float side = come.X * go.Y > come.Y * go.X ? 1 : -1;
        Vector2 spoke = new Vector2(come.Y, -come.X) * side * reach / MathF.Tan(angle / 2);
        Vector2 middle = corner - come * reach - spoke;
        for (int i = 0; i <= steps; i++) line.Add(middle + Vector2.Transform(spoke, Matrix3x2.CreateRotation(angle * side * i / steps)));
    }

    static Vector2[] LeftAbout(Vector2[] points)
    {
        float area = 0;
        for (int i = 0; i < points.Length; i++) area += Cross(points[i], points[(i + 1) % points.Length]);
        if (area < 0) Array.Reverse(points);
        return points;
    }

    static List<Vector2> Every(Vector2[] points, int step) => [.. points.Where((_, i) => i % step == 0)];

    internal static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
