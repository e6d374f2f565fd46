using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A box that rays can hit. It can be moved, turned and scaled like any other node. When it is switched off, rays pass through it.
/// </summary>
public sealed class Collider : Node3D
{
    Matrix4x4 _toLocal;
    bool _inverted, _flat;

    public Collider(Vector3 size, Vector3 centre = default) => (Size, Centre) = (size, centre);

    /// <summary>The middle of the box, measured from the place of the node.</summary>
    public Vector3 Centre { get; set; }
    public Vector3 Size { get; set; }

    /// <summary>
    /// The model that stands in the box. A ray that misses the model can only hit the floor of the box. Null when rays hit the box itself.
    /// </summary>
    public MeshData? Body { get; init; }

    /// <summary>Whether a ray that misses the body hits the floor. Without a floor, such a ray hits nothing.</summary>
    public bool HasFloor { get; init; } = true;

    /// <summary>The highest point of the box in the world.</summary>
    public float Top
    {
        get
        {
            var (pose, half) = (Pose, Size / 2);
            return ToWorld(Centre).Y + MathF.Abs(pose.M12 * half.X) + MathF.Abs(pose.M22 * half.Y) + MathF.Abs(pose.M32 * half.Z);
        }
    }

    /// <summary>
    /// Measures the height of the body around the middle of the box, above its floor. A mast or a chimney at the side does not count. Without a
    /// body, the result is the height of the box.
    /// </summary>
    public float MeasureRoof()
    {
        if (Body is null) return Size.Y;
        ReadOnlySpan<Vector3> samples = [new(0, 0.5f, 0), new(-0.2f, 0.5f, -0.2f), new(0.2f, 0.5f, -0.2f), new(-0.2f, 0.5f, 0.2f), new(0.2f, 0.5f, 0.2f)];
        float roof = 0;
        foreach (var sample in samples)
        {
            float depth = 0;
            var normal = Vector3.Zero;
            if (MeetsBody(Body, Centre + Size * sample + Vector3.UnitY, -Vector3.UnitY, ref depth, ref normal)) roof = Math.Max(roof, Size.Y + 1 - depth);
        }

        return roof;
    }

    protected override void SwitchedOn() => World?.Colliders.Add(this);
    protected override void SwitchedOff() => World?.Colliders.Remove(this);
    protected override void PoseChanged() => _inverted = false;

    protected override void WorldChanged(World? before)
    {
        if (!IsOn) return;
        before?.Colliders.Remove(this);
        World?.Colliders.Add(this);
    }

    /// <summary>Finds where a ray hits the box, or the model in the box. A ray that starts inside a box without a model hits at once.</summary>
    internal bool IsHit(in Ray ray, out RayHit hit)
    {
        hit = default;
        if (!_inverted)
        {
            _flat = !Matrix4x4.Invert(Pose, out _toLocal);
            _inverted = true;
        }

        if (_flat) return false;

        // The ray is moved into the space of the box, where the edges of the box run along the axes. Its direction is not normalised there, so
        // that distances stay those of the world.
        var start = Vector3.Transform(ray.Start, _toLocal) - Centre;
        var way = Vector3.TransformNormal(ray.Direction, _toLocal);
        var half = Vector3.Abs(Size) / 2;
        float enter = 0, leave = float.MaxValue;
        var normal = Vector3.Zero;
        for (int axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(way[axis]) < 1e-12f)
            {
                if (MathF.Abs(start[axis]) > half[axis]) return false;
                continue;
            }

            float side = -MathF.Sign(way[axis]);
            float near = (side * half[axis] - start[axis]) / way[axis];
            float far = (-side * half[axis] - start[axis]) / way[axis];
            if (near > enter)
            {
                enter = near;
                normal = Vector3.Zero;
                normal[axis] = side;
            }

            leave = MathF.Min(leave, far);
            if (enter > leave) return false;
        }

        if (Body is not null && !MeetsBody(Body, start + Centre, way, ref enter, ref normal))
        {
            float floor = (-half.Y - start.Y) / way.Y;
            if (!(HasFloor && floor >= enter && floor <= leave * 1.0001f)) return false;
            (enter, normal) = (floor, Vector3.UnitY);
        }

        // The transposed inverse turns normals correctly even where the scale is uneven.
        var outwards = Vector3.TransformNormal(normal, Matrix4x4.Transpose(_toLocal));
        hit = new(this, ray.At(enter), outwards == Vector3.Zero ? -ray.Direction : Vector3.Normalize(outwards), enter);
        return true;
    }

    /// <summary>Finds the nearest triangle that the ray hits.</summary>
    static bool MeetsBody(MeshData body, Vector3 start, Vector3 way, ref float distance, ref Vector3 normal)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < body.Indices.Count; i += 3)
        {
            var corner = body.Vertices[body.Indices[i]].Position;
            Vector3 side = body.Vertices[body.Indices[i + 1]].Position - corner, other = body.Vertices[body.Indices[i + 2]].Position - corner;
            var across = Vector3.Cross(way, other);
            float size = Vector3.Dot(side, across);
            if (size <= 0) continue; // the ray comes from behind the triangle

            var from = start - corner;
            float u = Vector3.Dot(from, across);
            if (u < 0 || u > size) continue;
            var rest = Vector3.Cross(from, side);
            float v = Vector3.Dot(way, rest), along = Vector3.Dot(other, rest) / size;
            if (v < 0 || u + v > size || along < 0 || along > nearest) continue;
            (nearest, normal) = (along, Vector3.Cross(side, other));
        }

        if (nearest < float.MaxValue) distance = nearest;
        return nearest < float.MaxValue;
    }
}

/// <param name="Distance">the distance along the ray, in units of the world</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <param name="Direction">the direction, with a length of 1</param>
public readonly record struct Ray(Vector3 Start, Vector3 Direction)
{
    public Vector3 At(float distance) => Start + Direction * distance;

    /// <summary>Finds where the ray meets a level plane. Returns false when it never does.</summary>
    public bool TryReachHeight(float height, out Vector3 point) => TryReach(new Plane(Vector3.UnitY, -height), out point);

    /// <summary>Finds where the ray meets a plane. Returns false when it never does.</summary>
    public bool TryReach(Plane plane, out Vector3 point)
    {
        float along = Plane.DotNormal(plane, Direction);
        float distance = -Plane.DotCoordinate(plane, Start) / along;
        bool reached = MathF.Abs(along) > 1e-6f && distance >= 0;
        point = reached ? At(distance) : Vector3.Zero;
        return reached;
    }
}
