using System.Numerics;

namespace Ostrevia.Game;

public interface IGraphIterator
{
    /// <summary>Null where the way ends. Asked once for each point of the way, in order, before the vehicle is there.</summary>
    TrafficMapPointData? GetNext(TrafficMapPointData point);
}

/// <summary>Leads along a path, and on from its end as the other iterator does. Without one the way ends there.</summary>
public sealed class TrafficIteratorPointByPath(List<TrafficMapPointData> path, IGraphIterator? beyond = null) : IGraphIterator
{
    int _passed;

    public TrafficMapPointData? GetNext(TrafficMapPointData point) => ++_passed < path.Count ? path[_passed] : beyond?.GetNext(point);
}

/// <summary>Leads on by the first successor of each point.</summary>
public sealed class TrafficIteratorFirstPoint : IGraphIterator
{
    public TrafficMapPointData? GetNext(TrafficMapPointData point) => point.Next.FirstOrDefault();
}

/// <summary>Drives a vehicle from point to point, as far as it has the right of way.</summary>
public sealed class GraphFollower(KeyObject keyObject, BusyPoints busyPoints, float speed, float acceleration)
{
    /// <summary>A longer frame counts as this long.</summary>
    const float MaxDt = 0.1f;

    /// <summary>Ends a frame on a loop of points that all lie in one place.</summary>
    const int MostPointsInFrame = 8;

    bool _isDriving;

    /// <summary>The path has ended, and the vehicle stands on its last point.</summary>
    public event Action? FinishPath;

    /// <summary>As it is, it suits a car.</summary>
    public float HalfLength { get; init; } = 1.25f;

    public TileMover Mover { get; } = new(keyObject.MapObject!.Transform, speed, acceleration);

    public RightOfWay RightOfWay => field ??= new(busyPoints, keyObject, HalfLength);

    /// <summary>Drives to the first point, straight from where it is unless that lies on its way already, and on from there.</summary>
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

    /// <summary>It is no longer in anybody's way.</summary>
    public void LeaveRoad() => RightOfWay.Leave();

    public void Update(float dt)
    {
        dt = Math.Min(dt, MaxDt);
        if (!_isDriving) return;
        float room = Mover.IsVanishing ? 0 : RightOfWay.GetRoom(Mover.Anchor, Mover.Position);
        Mover.IsAway = RightOfWay.GivesWay;
        if (!Mover.UpdateSize(dt)) return;

        float distance = Math.Clamp(room + TileMover.TowBar, 0, Mover.Accelerate(dt));
        for (int passed = 0; passed < MostPointsInFrame && Mover.SlideAnchor(ref distance); passed++)
        {
            if (RightOfWay.Advance() is not { } next)
            {
                // Somebody may stand where its nose would be.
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
