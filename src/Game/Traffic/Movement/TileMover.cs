using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Moves a vehicle smoothly. An invisible anchor slides straight from point to point. The body follows the anchor and looks at it, which rounds
/// the corners and softens each start and stop.
/// </summary>
/// <param name="speedModifier">
/// a factor on the <see cref="TrafficMapPointData.Speed"/> of each point; also the speed at which the vehicle sets off, in units a second
/// </param>
/// <param name="accelerationModifier">a factor on the <see cref="TrafficMapPointData.SpeedChangeRate"/> of each point</param>
public sealed class TileMover(Node3D body, float speedModifier, float accelerationModifier)
{
    /// <summary>
    /// The least distance that the body keeps from its anchor, in units. Only at the end of its path does the vehicle close this gap.
    /// </summary>
    public const float TowBar = 1.2f;

    /// <summary>
    /// A factor on the speed of the body, which grows with the square of the distance to the anchor. With a lower value, the body would cut
    /// corners over the pavement.
    /// </summary>
    const float Pull = 2.5f;

    /// <summary>A stretch that is shorter than this, in units, belongs to a tight turn. The vehicle takes such a turn at half speed.</summary>
    const float TightStretch = 1.8f;

    const float ReversingLead = 5, TurnRate = 14, BrakingRate = 4, CrawlSpeed = 1, VanishingSeconds = 0.25f, SmallestSize = 0.01f;

    readonly float _speedModifier = speedModifier;
    TrafficMapPointData _target = new() { Position = body.Position };
    Vector3 _stretch;
    bool _isTight;
    float _size = 1;

    /// <summary>The speed in units a second.</summary>
    public float Speed { get; set; } = speedModifier;

    public Vector3 Position => body.Position;
    public Vector3 Forward => body.Forward;

    public Vector3 Anchor { get; private set; } = body.Position;

    /// <summary>Whether the vehicle shrinks to nothing, to appear again at its target.</summary>
    public bool IsVanishing { get; private set; }

    /// <summary>Whether the vehicle is hidden: it shrinks to nothing where it is, and grows there again afterwards.</summary>
    public bool IsAway { get; set; }

    /// <summary>Begins a new stretch, from where the anchor is.</summary>
    public void SetTarget(TrafficMapPointData target)
    {
        float length = Vector3.Distance(Anchor, target.Position);
        if (length > 0) _stretch = target.Position - Anchor;
        if (target.LockAngle != _target.LockAngle && length > 0)
            Anchor = Vector3.Lerp(Anchor, target.Position, length >= ReversingLead ? ReversingLead / length : 0.5f);
        _isTight = length < TightStretch;
        _target = target;
    }

    /// <summary>Puts the vehicle on a point at once.</summary>
    public void Reset(TrafficMapPointData point, TrafficMapPointData? facing)
    {
        _target = point;
        Anchor = point.Position;
        body.Position = point.Position;
        if (facing is not null) body.LookAlong(facing.Position - point.Position);
    }

    /// <summary>Lets the vehicle shrink to nothing and appear again at its target.</summary>
    public void Vanish() => IsVanishing = true;

    /// <summary>Makes the vehicle invisible until there is room for it.</summary>
    public void StartSmall() => _size = SmallestSize;

    /// <summary>Lets the vehicle grow or shrink. Returns false while the vehicle shrinks or is hidden, since it does not move then.</summary>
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

    /// <summary>Changes the speed towards that of the target. Returns how far the anchor may slide in this frame.</summary>
    public float Accelerate(float dt)
    {
        Speed += (_speedModifier * _target.Speed - Speed) * Math.Min(1, dt * accelerationModifier * _target.SpeedChangeRate);
        float slack = Math.Max(0, TowBar - Vector3.Distance(Anchor, body.Position));
        return slack + dt * (_isTight ? Speed / 2 : Speed);
    }

    /// <summary>
    /// Slides the anchor towards the target. Returns true when the anchor has arrived. The distance is then what is left for the next stretch.
    /// </summary>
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

    /// <summary>
    /// Rolls the vehicle slowly up to its anchor, which has reached the end of the path, and turns it in the direction of the last stretch.
    /// Returns true when the vehicle has arrived.
    /// </summary>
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
