using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Text.Json;

namespace Ostrevia.Game;

/// <summary>Changes Bezier paths that are written as JSON. The new path is in the coordinates of the world.</summary>
public static class PathCombine
{
    const float NormalsAngle = 90;

    /// <summary>Joins paths. Each gap between two of them is closed by a curve without a kink.</summary>
    /// <param name="json">a list such as [{ "position": [10, 0, 0], "points": [[0, 0, 0], ...], "angles": [0, ...] }, ...]</param>
    public static byte[] CreatePath(string json)
    {
        var paths = JsonSerializer.Deserialize<BezierPath?[]>(json, JsonSerializerOptions.Web) ?? [];
        List<Vector3> points = [];
        List<float> angles = [];
        foreach (var path in paths)
        {
            var segment = PointsOf(path);
            if (points.Count > 0)
            {
                points.AddRange(CalcTangent(points[^1], points[^2]), CalcTangent(segment[0], segment[1]));
                angles.AddRange(0, 0);
            }

            points.AddRange(segment);
            angles.AddRange(path.Angles ?? []);
        }

        return Write(points, angles);
    }

    /// <summary>Removes the second point of a path, so that one curve leads from the first point to the third.</summary>
    public static byte[] RemovePoint(string json)
    {
        var path = JsonSerializer.Deserialize<BezierPath>(json, JsonSerializerOptions.Web);
        List<Vector3> points = [.. PointsOf(path)];
        if (points.Count < 7) throw new InvalidDataException("Only a path with three points or more can lose one.");
        points.RemoveRange(2, 3);
        Log.Info($"The path has {(points.Count + 2) / 3} points left.");
        return Write(points, [.. path.Angles?.Where((_, i) => i != 1) ?? []]);
    }

    static Vector3[] PointsOf([NotNull] BezierPath? path)
    {
        if (path?.Points is not { Length: >= 2 }) throw new InvalidDataException("A path needs two points or more.");
        var origin = path.Position is null ? Vector3.Zero : ToVector(path.Position);
        return Array.ConvertAll(path.Points, point => origin + ToVector(point));
    }

    static byte[] Write(List<Vector3> points, List<float> angles)
    {
        var numbers = points.Select(point => new[] { point.X, point.Y, point.Z });
        return JsonSerializer.SerializeToUtf8Bytes(new { points = numbers, angles, normalsAngle = NormalsAngle, controlMode = "aligned" });
    }

    /// <summary>Mirrors a control point at the point of the path to which it belongs.</summary>
    static Vector3 CalcTangent(Vector3 anchor, Vector3 control) => 2 * anchor - control;

    static Vector3 ToVector(float[]? numbers) =>
        numbers is [var x, var y, var z] ? new(x, y, z) : throw new InvalidDataException("A point needs three numbers.");

    /// <param name="Points">
    /// the points of the path, with two control points between each point and the next; all of them are relative to the position
    /// </param>
    /// <param name="Angles">the angle of the path at each point</param>
    sealed record BezierPath(float[]? Position, float[]?[]? Points, float[]? Angles);
}
