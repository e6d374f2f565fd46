using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The smooth motion of a vehicle. An anchor slides straight from point to point; the body chases it and faces it, which
/// rounds the corners and softens each stop and start.
/// </summary>
/// <param name="speedModifier">a factor on the speed of each point, and the speed at which it sets off</param>
/// <param name="accelerationModifier">a factor on the speed change rate of each point</param>
public sealed class TileMover(Node3D body, float speedModifier, float accelerationModifier)
{
    /// <summary>How far behind its anchor a waiting body comes to rest.</summary>
    public const float TowBar = 1.2f;

    /// <summary>The body's speed for each square unit of its gap. With less, it would cut corners over the pavement.</summary>
    const float Pull = 2.5f;

    /// <summary>A stretch shorter than this is part of a tight turn, and is taken at half speed.</summary>
    const float TightStretch = 1.8f;

    const float ReversingLead = 5, TurnRate = 14, BrakingRate = 4, CrawlSpeed = 1, VanishingSeconds = 0.25f, SmallestSize = 0.01f;

    readonly float _speedModifier = speedModifier;
    TrafficMapPointData _target = new() { Position = body.Position };
    Vector3 _stretch;
    bool _isTight;
    float _size = 1;

    /// <summary>World units a second.</summary>
    public float Speed { get; set; } = speedModifier;

    public Vector3 Position => body.Position;
    public Vector3 Forward => body.Forward;

    public Vector3 Anchor { get; private set; } = body.Position;

    /// <summary>It shrinks to nothing, and will grow again on its target.</summary>
    public bool IsVanishing { get; private set; }

    /// <summary>It shrinks to nothing where it is, and grows again there when this is no longer so.</summary>
    public bool IsAway { get; set; }

    /// <summary>A new stretch, from where the anchor is.</summary>
    public void SetTarget(TrafficMapPointData target)
    {
        float length = Vector3.Distance(Anchor, target.Position);
        if (length > 0) _stretch = target.Position - Anchor;
        if (target.LockAngle != _target.LockAngle && length > 0)
            Anchor = Vector3.Lerp(Anchor, target.Position, length >= ReversingLead ? ReversingLead / length : 0.5f);
        _isTight = length < TightStretch;
        _target = target;
    }

    /// <summary>Stands on the point at once.</summary>
    public void Reset(TrafficMapPointData point, TrafficMapPointData? facing)
    {
        _target = point;
        Anchor = point.Position;
        body.Position = point.Position;
        if (facing is not null) body.LookAlong(facing.Position - point.Position);
    }

    /// <summary>For a vehicle without a road.</summary>
    public void Vanish() => IsVanishing = true;

    /// <summary>It is not to be seen before there is room for it.</summary>
    public void StartSmall() => _size = SmallestSize;

    /// <summary>False while it shrinks or is away: it does not move then.</summary>
    public bool UpdateSize(float dt)
    {
        bool isShrinking = IsVanishing || IsAway;
        if (!isShrinking && _size == 1) return true;
        _size = Math.Clamp(_size + (isShrinking ? -dt : dt) / VanishingSeconds, SmallestSize, 1);
        body.LocalScale = new(_size);
        if (IsVanishing && _size <= SmallestSize)
        {
            IsVanishing = false;
            Reset(_target, _target.Next.FirstOrDefault());
        }

        return !isShrinking;
    }

    /// <summary>Nears the speed of the target, and gives the distance that the anchor may slide in this frame.</summary>
    public float Accelerate(float dt)
    {
        Speed += (_speedModifier * _target.Speed - Speed) * Math.Min(1, dt * accelerationModifier * _target.SpeedChangeRate);
        float slack = Math.Max(0, TowBar - Vector3.Distance(Anchor, body.Position));
        return slack + dt * (_isTight ? Speed / 2 : Speed);
    }

    /// <summary>True when the anchor is on the target, with what is left of the distance.</summary>
    public bool SlideAnchor(ref float distance)
    {
        float left = Vector3.Distance(Anchor, _target.Position);
        bool arrives = left <= distance;
        Anchor = arrives ? _target.Position : Vector3.Lerp(Anchor, _target.Position, distance / left);
        distance = Math.Max(0, distance - left);
        return arrives;
    }

    public void ChaseAnchor(float dt)
    {
        float gap = Vector3.Distance(Anchor, body.Position);
        MoveBody(Math.Clamp(dt * Pull * (gap * gap - TowBar * TowBar), 0, Math.Max(0, gap - TowBar)), Anchor - body.Position, dt);
    }

    /// <summary>Brakes onto the anchor, which has stopped for good, and lines up with the last stretch. True when it stands there.</summary>
    public bool CloseIn(float dt)
    {
        float gap = Vector3.Distance(Anchor, body.Position);
        float step = dt * Math.Max(CrawlSpeed, Math.Min(Speed, BrakingRate * gap));
        if (step < gap)
        {
            MoveBody(step, _stretch, dt);
            return false;
        }

        body.Position = Anchor;
        Speed = _speedModifier;
        return true;
    }

    void MoveBody(float step, Vector3 heading, float dt)
    {
        if (step < 1e-4f) return;
        body.Position += Vector3.Normalize(Anchor - body.Position) * step;
        if (!Turn.TryAlong(heading, out var facing)) return;
        if (_target.LockAngle != 0) facing *= Turn.Yaw(_target.LockAngle);
        body.Rotation = Quaternion.Slerp(body.Rotation, facing, Math.Min(1, dt * TurnRate));
    }
}
