using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Lets a figure walk in straight lines from point to point. The figure grows out of the ground at the first point, unless it
/// <see cref="Continues"/>, and shrinks away at the last.
/// </summary>
public class FollowPointsPathSequence(KeyObject keyObject, IReadOnlyList<Vector3> path) : IVehicleAnimationSequence
{
    /// <summary>The height of the pavement, on which figures walk.</summary>
    public static readonly Vector3 Pavement = new(0, 0.12f, 0);

    const float Bobbing = 0.1f, BobsInUnit = 4, GrowingDistance = 0.6f, SmallestSize = 0.01f;

    int _posIndex;
    float _walked;
    float _length;

    /// <summary>Raised when the figure has reached a point, with the index of that point.</summary>
    protected event Action<int>? PointPassed;

    /// <summary>The speed in units a second.</summary>
    public float Speed { get; init; } = 3;

    /// <summary>How long the figure waits before it sets off, in seconds.</summary>
    public float Delay { get; set; }

    /// <summary>Whether the figure is already in the street, and so has its full size from the start.</summary>
    public bool Continues { get; init; }

    public bool IsFinished { get; private set; }

    protected Node3D Figure => keyObject.MapObject!.Transform;

    public void Exec()
    {
        IsFinished = path.Count < 2;
        if (IsFinished) return;

        _posIndex = 1;
        _walked = 0;
        _length = path.Zip(path.Skip(1), Vector3.Distance).Sum();
        Figure.Position = path[0];
        Figure.LookAlong(path[1] - path[0]);
        UpdateScale();
    }

    public virtual void Update(float dt)
    {
        if (IsFinished) return;
        if (Delay > 0)
        {
            Delay -= dt;
            return;
        }

        _walked += dt * Speed;
        Walk(dt * Speed);
        UpdateScale();
    }

    public void Reset() { }

    void Walk(float distance)
    {
        var figure = Figure;
        var position = figure.Position;
        while (!IsFinished)
        {
            float left = Vector3.Distance(position, path[_posIndex]);
            if (distance < left)
            {
                position = Vector3.Lerp(position, path[_posIndex], distance / left);
                break;
            }

            distance -= left;
            position = path[_posIndex];
            PointPassed.CallEach(_posIndex);
            IsFinished = ++_posIndex == path.Count;
            if (!IsFinished) figure.LookAlong(path[_posIndex] - position);
        }

        figure.Position = position;
    }

    void UpdateScale()
    {
        float toNearestEnd = Continues ? _length - _walked : Math.Min(_walked, _length - _walked);
        float size = Math.Clamp(toNearestEnd / GrowingDistance, SmallestSize, 1);
        Figure.LocalScale = size * new Vector3(1, 1 + Bobbing * MathF.Sin(BobsInUnit * _walked), 1);
    }
}

/// <summary>Lets a figure walk to a point and back.</summary>
public sealed class TaxOfficerPathSequence : FollowPointsPathSequence
{
    public TaxOfficerPathSequence(KeyObject keyObject, Vector3 startPoint, Vector3 finishPoint) : base(keyObject, [startPoint, finishPoint, startPoint]) =>
        PointPassed += index =>
        {
            if (index == 1) OnBackPathStarted.CallEach();
        };

    public event Action? OnBackPathStarted;
}

/// <summary>
/// Lets a figure come out of a door on its way: the figure is invisible until it reaches the door. At present only a test uses this class.
/// </summary>
public sealed class PassengersBoardingPathSequence : FollowPointsPathSequence
{
    const float Near = 0.1f;

    readonly Vector3 _activatePoint;

    public PassengersBoardingPathSequence(KeyObject keyObject, IReadOnlyList<Vector3> path, Vector3 activatePoint) : base(keyObject, path)
    {
        _activatePoint = activatePoint;
        Figure.Active = false;
    }

    /// <summary>
    /// Looks for the door along the whole way that the figure walks in this frame. In a long frame, the figure may walk past the door.
    /// </summary>
    public override void Update(float dt)
    {
        var before = Figure.Position;
        base.Update(dt);
        if (!Figure.Active && DistanceToDoor(before, Figure.Position) <= Near) Figure.Active = true;
    }

    float DistanceToDoor(Vector3 from, Vector3 to)
    {
        var step = to - from;
        float part = step == default ? 0 : Math.Clamp(Vector3.Dot(_activatePoint - from, step) / step.LengthSquared(), 0, 1);
        return Vector3.Distance(_activatePoint, from + part * step);
    }
}
