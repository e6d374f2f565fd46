using System.Numerics;

namespace Ostrevia.Game;

public interface IGraphIterator
{
    /// <summary>
    /// Returns the point that follows another one. Null where the way ends. Vehicles ask once for each point of their way, in the order of the
    /// points, before they get there.
    /// </summary>
    TrafficMapPointData? GetNext(TrafficMapPointData point);
}

/// <summary>Leads along a path. At the end of the path, another iterator takes over. Without another iterator, the way ends there.</summary>
public sealed class TrafficIteratorPointByPath(List<TrafficMapPointData> path, IGraphIterator? beyond = null) : IGraphIterator
{
    int _passed;

    public TrafficMapPointData? GetNext(TrafficMapPointData point) => ++_passed < path.Count ? path[_passed] : beyond?.GetNext(point);
}

/// <summary>Always leads to the first successor.</summary>
public sealed class TrafficIteratorFirstPoint : IGraphIterator
{
    public TrafficMapPointData? GetNext(TrafficMapPointData point) => point.Next.FirstOrDefault();
}

/// <summary>Drives a vehicle from point to point, as far as it has the right of way.</summary>
public sealed class GraphFollower(KeyObject keyObject, BusyPoints busyPoints, float speed, float acceleration)
{
    /// <summary>The longest time in seconds that a vehicle drives in one frame, even if the frame took longer.</summary>
    const float MaxDt = 0.1f;

    /// <summary>
    /// How many points a vehicle may pass in one frame. Without this limit, the game would hang if points in the same place formed a ring.
    /// </summary>
    const int MostPointsInFrame = 8;

    /// <summary>
    /// How long vehicles may stand in a ring and wait for each other, in seconds. Then one of them gives way. Such a ring can arise when the
    /// player changes a road on which vehicles drive.
    /// </summary>
    const float LongestBlock = 6;

    bool _isDriving;
    float _secondsBlocked;

    /// <summary>Raised when the path has ended, and the vehicle stands on its last point.</summary>
    public event Action? FinishPath;

    /// <summary>Half of the vehicle's length, in units. The initial value suits a car.</summary>
    public float HalfLength { get; init; } = 1.25f;

    public TileMover Mover { get; } = new(keyObject.MapObject!.Transform, speed, acceleration);

    public RightOfWay RightOfWay => field ??= new(busyPoints, keyObject, HalfLength);

    /// <summary>
    /// Drives to the first point, and from there on as the iterator says. If the first point already lies on the vehicle's way, the vehicle
    /// keeps to its way up to this point. Otherwise it drives there in a straight line. A vehicle that is vanishing appears again at the first
    /// point.
    /// </summary>
    public void Follow(TrafficMapPointData firstPoint, IGraphIterator iterator)
    {
        if (Mover.IsVanishing)
        {
            RightOfWay.Leave();
            var ahead = firstPoint.Next is [var next, ..] ? Vector3.Normalize(next.Position - firstPoint.Position) : Vector3.UnitZ;
            RightOfWay.Follow(firstPoint.Position, ahead, firstPoint.Position, firstPoint, iterator);
        }
        else RightOfWay.Follow(Mover.Position, Mover.Forward, Mover.Anchor, firstPoint, iterator);

        if (RightOfWay.GivesWay && !Mover.IsVanishing) Mover.StartSmall();
        _isDriving = true;
        Mover.SetTarget(RightOfWay.NextPoint!);
    }

    public void Follow(List<TrafficMapPointData> path) => Follow(path[0], new TrafficIteratorPointByPath(path));

    /// <summary>Takes the vehicle off the road, so that it is in nobody's way.</summary>
    public void LeaveRoad() => RightOfWay.Leave();

    public void Update(float dt)
    {
        dt = Math.Min(dt, MaxDt);
        if (!_isDriving) return;
        float room = Mover.IsVanishing ? 0 : RightOfWay.TakeRoom(Mover.Anchor, Mover.Position);
        Mover.IsAway = RightOfWay.GivesWay;
        if (!Mover.UpdateSize(dt)) return;

        float distance = Math.Clamp(room + TileMover.TowBar, 0, Mover.Accelerate(dt));
        _secondsBlocked = distance < 0.01f && RightOfWay.IsInRing ? _secondsBlocked + dt : 0;
        if (_secondsBlocked > LongestBlock) RightOfWay.GiveWay();

        for (int passed = 0; passed < MostPointsInFrame && Mover.SlideAnchor(ref distance); passed++)
        {
            if (RightOfWay.Advance() is not { } next)
            {
                // The vehicle must not roll up to its last point while another vehicle is still where its nose would be.
                if (room <= -1) break;
                if (Mover.CloseIn(dt)) Finish();
                return;
            }

            Mover.SetTarget(next);
        }

        Mover.ChaseAnchor(dt);
    }

    void Finish()
    {
        _isDriving = false;
        FinishPath.CallEach();
    }
}
