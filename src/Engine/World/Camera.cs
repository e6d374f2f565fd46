using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Looks at a point, its pivot, from a distance. Points of the screen are counted from its lower left corner. Points of the viewport run from
/// (0, 0) in that corner to (1, 1).
/// </summary>
public sealed class Camera
{
    const float Far = 900;

    /// <summary>The point of the world in the middle of the picture.</summary>
    public Vector3 Pivot { get; set; }

    /// <summary>The direction of the view in degrees: 0 looks north (+z), 90 east (+x).</summary>
    public float Heading { get; set; } = -42;

    /// <summary>How steeply the camera looks down, in degrees below the horizon.</summary>
    public float Tilt { get; set; } = 37;

    /// <summary>The distance between the camera and its pivot.</summary>
    public float Distance { get; set; } = 100;

    /// <summary>The angle between the lower and the upper edge of the picture, in degrees.</summary>
    public float FieldOfView { get; set; } = 32;

    public Vector2 ScreenSize { get; set; } = new(1920, 1080);

    public Quaternion Rotation => Turn.Degrees(Tilt, Heading, 0);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Position => Pivot - Forward * Distance;

    float Aspect => ScreenSize.X / MathF.Max(1, ScreenSize.Y);

    /// <summary>Half of the picture's width and height at distance 1.</summary>
    internal Vector2 Spread => new Vector2(Aspect, 1) * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);

    public Ray RayAtViewport(Vector2 viewport)
    {
        var offset = (viewport * 2 - Vector2.One) * Spread;
        return new(Position, Vector3.Normalize(Forward + Right * offset.X + Up * offset.Y));
    }

    public Ray RayAtScreen(Vector2 point) => RayAtViewport(point / ScreenSize);

    /// <summary>
    /// Finds where a point of the world is seen. Returns false when the point lies behind the camera. "viewport" is then a place beyond the
    /// edge, on the side to which the camera would have to turn.
    /// </summary>
    public bool TryGetViewport(Vector3 point, out Vector2 viewport)
    {
        var offset = Vector3.Transform(point - Pivot, Quaternion.Conjugate(Rotation));
        float depth = offset.Z + Distance;
        bool inFront = depth > 0.01f;
        var seen = new Vector2(offset.X, offset.Y) / Spread;
        if (!inFront) seen = seen == Vector2.Zero ? new(0, -2) : Vector2.Normalize(seen) * 4;
        else seen /= depth;
        viewport = (seen + Vector2.One) / 2;
        return inFront;
    }

    /// <summary>
    /// Finds where a point of the world is seen, in points of the screen. Returns false when the point lies behind the camera.
    /// </summary>
    public bool TryGetScreen(Vector3 point, out Vector2 screen)
    {
        bool inFront = TryGetViewport(point, out var viewport);
        screen = viewport * ScreenSize;
        return inFront;
    }

    /// <summary>
    /// Finds the corners of the ground in view, in the order lower left, upper left, upper right, lower right. Where a corner of the picture
    /// shows the sky, the ground ends at the furthest place that can be seen.
    /// </summary>
    /// <param name="margin">how far the corners are moved outwards, as a share of the picture</param>
    public void GetGroundCorners(Span<Vector3> corners, float margin = 0, float height = 0)
    {
        float low = -margin, high = 1 + margin;
        corners[0] = Ground(new(low, low));
        corners[1] = Ground(new(low, high));
        corners[2] = Ground(new(high, high));
        corners[3] = Ground(new(high, low));

        Vector3 Ground(Vector2 viewport)
        {
            var ray = RayAtViewport(viewport);
            if (ray.TryReachHeight(height, out var point) && Vector3.Distance(point, ray.Start) <= Far) return point;
            return ray.At(Far) with { Y = height };
        }
    }
}
