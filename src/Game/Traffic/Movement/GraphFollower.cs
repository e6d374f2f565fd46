using System.Numerics;

namespace Ostrevia.Game;

public interface IGraphIterator
{
    /// <summary>Null where the way ends. Asked again in each frame while the point that it gave is busy.</summary>
    TrafficMapPointData? GetNext(TrafficMapPointData point);
}

/// <summary>Leads along a path on which no point comes twice.</summary>
public sealed class TrafficIteratorPointByPath(List<TrafficMapPointData> path) : IGraphIterator
{
    public TrafficMapPointData? GetNext(TrafficMapPointData point)
    {
        int index = path.IndexOf(point);
        return index >= 0 && index + 1 < path.Count ? path[index + 1] : null;
    }
}

/// <summary>Drives a vehicle from point to point. It holds the point that it heads for, and waits while another holds the next.</summary>
public sealed class GraphFollower(KeyObject keyObject, BusyPoints busyPoints, float speed, float acceleration)
{
    /// <summary>A longer frame counts as this long.</summary>
    const float MaxDt = 0.1f;

    /// <summary>Ends a frame on a loop of points that all lie in one place.</summary>
    const int MostPointsInFrame = 8;

    /// <summary>
    /// It waits so long before a lane that it has to cross. The vehicle there may be waiting for it, too, and in the few streets of a
    /// small town a longer wait would double the laps of the bus.
    /// </summary>
    const float PatienceSeconds = 0.4f;

    /// <summary>The points that it has passed and still holds, the oldest first.</summary>
    readonly List<TrafficMapPointData> _passed = [];

    IGraphIterator? _iterator;

    float _patience = PatienceSeconds;

    /// <summary>The path has ended, and the vehicle stands on its last point, which it still holds.</summary>
    public event Action? FinishPath;

    /// <summary>In whose name it holds its points.</summary>
    public object Traveller { get; private set; } = keyObject;

    /// <summary>It holds each point until its middle is so far beyond it: a car that drove up to it sooner would be in its back.</summary>
    public float Tail { get; init; } = 2.5f;

    public TileMover Mover { get; } = new(keyObject.MapObject!.Transform, speed, acceleration);

    /// <summary>The point that it heads for or stands on; null before its first path.</summary>
    public TrafficMapPointData? CurrentPoint { get; private set; }

    /// <summary>False while it waits for a busy point.</summary>
    public bool CanMove { get; private set; } = true;

    /// <summary>Drives from where it is to the first point, and on from there.</summary>
    public void Follow(TrafficMapPointData firstPoint, IGraphIterator iterator)
    {
        ReleasePoint();
        busyPoints.TryTake(Traveller, firstPoint.Id);
        _iterator = iterator;
        HeadFor(firstPoint);
    }

    public void Follow(List<TrafficMapPointData> path) => Follow(path[0], new TrafficIteratorPointByPath(path));

    public void TravelAs(object traveller)
    {
        if (traveller == Traveller) return;
        foreach (var point in _passed) busyPoints.Release(Traveller, point.Id);
        if (CurrentPoint is not null) busyPoints.Release(Traveller, CurrentPoint.Id);
        Traveller = traveller;
        if (CurrentPoint is not null) busyPoints.TryTake(traveller, CurrentPoint.Id);
    }

    public void ReleasePoint()
    {
        foreach (var point in _passed) busyPoints.Release(Traveller, point.Id);
        _passed.Clear();
        if (CurrentPoint is not null) busyPoints.Release(Traveller, CurrentPoint.Id);
    }

    public void Update(float dt)
    {
        dt = Math.Min(dt, MaxDt);
        if (_iterator is null || !Mover.UpdateSize(dt)) return;

        HoldPointsUnderTail();
        float distance = Mover.Accelerate(dt);
        for (int passed = 0; passed < MostPointsInFrame && Mover.SlideAnchor(ref distance); passed++)
        {
            if (_iterator.GetNext(CurrentPoint!) is not { } next)
            {
                if (Mover.CloseIn(dt)) Finish();
                return;
            }

            CanMove = TryBook(next, dt);
            if (!CanMove) break;
            HeadFor(next);
        }

        Mover.ChaseAnchor(dt);
    }

    bool TryBook(TrafficMapPointData next, float dt)
    {
        if (SubTile.CrossedBetween(CurrentPoint!, next) is { } lane && busyPoints.IsBusy(Traveller, lane) && _patience > 0)
        {
            _patience -= dt;
            return false;
        }

        if (!busyPoints.TryMove(Traveller, CurrentPoint!.Id, next.Id)) return false;
        _patience = PatienceSeconds;
        if (busyPoints.TryTake(Traveller, CurrentPoint.Id)) _passed.Add(CurrentPoint);
        return true;
    }

    /// <summary>Takes its points anew, because another that travels in the same name may have released them.</summary>
    void HoldPointsUnderTail()
    {
        while (_passed is [var oldest, ..] && Vector3.Distance(oldest.Position, Mover.Position) > Tail)
        {
            busyPoints.Release(Traveller, oldest.Id);
            _passed.RemoveAt(0);
        }

        foreach (var point in _passed) busyPoints.TryTake(Traveller, point.Id);
        busyPoints.TryTake(Traveller, CurrentPoint!.Id);
    }

    void HeadFor(TrafficMapPointData point)
    {
        CurrentPoint = point;
        Mover.SetTarget(point);
    }

    void Finish()
    {
        _iterator = null;
        FinishPath.CallEach();
    }
}
