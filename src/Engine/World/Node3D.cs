using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A node with a place in the world. The world is left-handed, y points up, and models look along +z. A scale may be zero, uneven or negative.
/// A plain <see cref="Node"/> may stand between two of these nodes: the lower one still moves with the upper one.
/// </summary>
public class Node3D : Node
{
    Node3D? _above;
    Matrix4x4 _pose = Matrix4x4.Identity;
    bool _posed;

    /// <summary>The world that this node stands in. Null while the node is in no world.</summary>
    public World? World { get; private set; }

    public Vector3 LocalPosition { get; set => Move(ref field, value); }
    public Quaternion LocalRotation { get; set => Move(ref field, Whole(value)); } = Quaternion.Identity;
    public Vector3 LocalScale { get; set => Move(ref field, value); } = Vector3.One;

    public Vector3 Position
    {
        get => Pose.Translation;
        set => LocalPosition = _above?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => _above is null ? LocalRotation : _above.Rotation * LocalRotation;
        set => LocalRotation = _above is null ? value : Quaternion.Conjugate(_above.Rotation) * value;
    }

    public Vector3 Scale
    {
        get => _above is null ? LocalScale : _above.Scale * LocalScale;
        set => LocalScale = _above is null ? value : value / WithoutZero(_above.Scale);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>The matrix that leads from the node's own space to the world.</summary>
    public Matrix4x4 Pose
    {
        get
        {
            if (_posed) return _pose;
            _pose = Matrix4x4.CreateScale(LocalScale) * Matrix4x4.CreateFromQuaternion(LocalRotation);
            _pose.Translation = LocalPosition;
            if (_above is not null) _pose *= _above.Pose;
            _posed = true;
            return _pose;
        }
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, Pose);

    /// <summary>Converts a point of the world into the node's own space. A scale of zero counts as 1.</summary>
    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(Pose, out var inverse)
        ? Vector3.Transform(point, inverse)
        : Vector3.Transform(point - Position, Quaternion.Conjugate(Rotation)) / WithoutZero(Scale);

    /// <summary>
    /// Turns the node so that it looks along a direction of the world. A direction without length, or one straight up or down, changes nothing.
    /// </summary>
    public void LookAlong(Vector3 direction)
    {
        if (Turn.TryAlong(direction, out var rotation)) Rotation = rotation;
    }

    /// <summary>
    /// Called when this node or one above it has moved. Further moves may go unreported until somebody has asked for the new place.
    /// </summary>
    protected virtual void PoseChanged() { }

    /// <summary>Called when the node has come to another world, or to none.</summary>
    protected virtual void WorldChanged(World? before) { }

    internal override void Displaced(bool elsewhere)
    {
        if (elsewhere) FindPlace();
        else if (!_posed) return;

        _posed = false;
        PoseChanged();
        base.Displaced(elsewhere);
    }

    void FindPlace()
    {
        var above = Parent;
        while (above is not (null or Node3D)) above = above.Parent;
        _above = above as Node3D;

        var before = World;
        World = this as World ?? _above?.World;
        if (World != before) WorldChanged(before);
    }

    void Move<T>(ref T part, T value) where T : IEquatable<T>
    {
        if (part.Equals(value)) return;
        part = value;
        Displaced(false);
    }

    /// <summary>Gives a rotation its length back, so that thousands of small turns don't stretch the node.</summary>
    static Quaternion Whole(Quaternion rotation) => rotation.LengthSquared() switch
    {
        > 0.99999f and < 1.00001f => rotation,
        > 0 => Quaternion.Normalize(rotation),
        _ => Quaternion.Identity,
    };

    static Vector3 WithoutZero(Vector3 scale) => new(scale.X == 0 ? 1 : scale.X, scale.Y == 0 ? 1 : scale.Y, scale.Z == 0 ? 1 : scale.Z);
}

/// <summary>Makes rotations. A yaw of +90 degrees turns north (+z) to east (+x).</summary>
public static class Turn
{
    /// <summary>Makes a rotation about z first, then about x, then about y.</summary>
    public static Quaternion Degrees(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    public static Quaternion Yaw(float degrees) => Degrees(0, degrees, 0);

    public static Quaternion About(Vector3 axis, float degrees) =>
        axis.LengthSquared() > 0 ? Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees)) : Quaternion.Identity;

    /// <summary>
    /// Finds the rotation with which a node looks along a direction and stays upright. Returns false for a direction without length, or
    /// straight up or down.
    /// </summary>
    public static bool TryAlong(Vector3 direction, out Quaternion rotation)
    {
        float flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        bool has = flat > 1e-6f && flat > 1e-5f * MathF.Abs(direction.Y) && float.IsFinite(flat);
        rotation = has
            ? Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), MathF.Atan2(-direction.Y, flat), 0)
            : Quaternion.Identity;
        return has;
    }
}
