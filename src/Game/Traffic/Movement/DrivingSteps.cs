namespace Ostrevia.Game;

/// <summary>
/// Puts a truck on the first point of a path and drives it to the last point. If the path is empty or the truck has no model, the sequence logs
/// an error and ends at once.
/// </summary>
public sealed class FollowPathSequence(BusyPoints busyPoints, KeyObject keyObject, List<TrafficMapPointData>? path) : IVehicleAnimationSequence
{
    GraphFollower? _follower;

    /// <summary>A factor on the <see cref="TrafficMapPointData.Speed"/> of each point. The initial value suits a truck on a trip.</summary>
    public float Speed { get; init; } = 0.5f;

    /// <summary>A factor on the <see cref="TrafficMapPointData.SpeedChangeRate"/> of each point.</summary>
    public float Acceleration { get; init; } = 0.1f;

    /// <summary>Half of the truck's length, in units. The initial value suits the longest truck.</summary>
    public float HalfLength { get; init; } = 3.5f;

    /// <summary>Whether the truck stays on the road at the end of the path, in the way of other vehicles, until its next path begins.</summary>
    public bool StaysOnRoad { get; init; }

    public bool IsFinished { get; private set; }

    public void Exec()
    {
        IsFinished = path is not { Count: > 0 } || keyObject.MapObject is null;
        if (IsFinished)
        {
            Log.Error($"Exception FollowPathSequence::Exec {(keyObject.MapObject is null ? "_keyObject" : "_path")} is null");
            return;
        }

        _follower = new(keyObject, busyPoints, Speed, Acceleration) { HalfLength = HalfLength };
        _follower.FinishPath += Finish;
        PutOnStart();
        _follower.Follow(path!);
    }

    public void Update(float dt) => _follower?.Update(dt);

    /// <summary>Puts the truck back on the first point, if it has set off.</summary>
    public void Reset()
    {
        _follower?.LeaveRoad();
        PutOnStart();
    }

    void PutOnStart() => _follower?.Mover.Reset(path![0], path.ElementAtOrDefault(1));

    void Finish()
    {
        if (!StaysOnRoad) _follower!.LeaveRoad();
        IsFinished = true;
    }
}

/// <summary>
/// A part of a lap. On a lap, a vehicle visits buildings and then drives home. Each part leads to the next building, which is the target. The
/// last part leads home and has no target.
/// </summary>
public sealed record Leg(MapObject? Target, List<TrafficMapPointData> Path);

/// <summary>
/// Drives one part of a lap after the other, from where the vehicle is. While the vehicle stands at a building, other vehicles wait behind it.
/// </summary>
public class FollowAlotPointsSequenceWithCash(GraphFollower follower, List<Leg> legs) : IVehicleAnimationSequence
{
    int _currentIndex;
    bool _isPaused, _hasArrived;

    /// <summary>Raised when the vehicle has reached a building.</summary>
    public event Action<MapObject>? OnFinishPoint;

    /// <summary>Raised when the vehicle has come home.</summary>
    public event Action? OnFinishRaice;

    public TrafficMapPointData FirstPoint => legs[0].Path[0];

    /// <summary>A factor on the time, which makes the vehicle faster or slower.</summary>
    public float UpdateScale { get; set; } = 1;

    public bool IsFinished { get; private set; }

    public void Exec()
    {
        follower.FinishPath -= FinishLeg;
        follower.FinishPath += FinishLeg;
        follower.Follow(legs[_currentIndex].Path);
    }

    public void Update(float dt)
    {
        if (_isPaused) return;
        if (_hasArrived) follower.Follow(legs[_currentIndex].Path);
        _hasArrived = false;
        follower.Update(UpdateScale * dt);
    }

    public void Pause(bool isPaused) => _isPaused = isPaused;

    /// <summary>Stops the lap. The vehicle stays where it is on the road.</summary>
    public void Reset() => follower.FinishPath -= FinishLeg;

    void FinishLeg()
    {
        var target = legs[_currentIndex].Target;
        if (++_currentIndex < legs.Count)
        {
            _hasArrived = true;
            if (target is not null) OnFinishPoint.CallEach(target);
            return;
        }

        follower.FinishPath -= FinishLeg;
        IsFinished = true;
        OnFinishRaice.CallEach();
    }
}

/// <summary>
/// Drives a lap whose parts it plans itself: always to the nearest building that is left and can be reached, and home at the end.
/// </summary>
public sealed class FollowAlotPointsSequence(
    GraphFollower follower,
    Graph roads,
    TrafficMapPointData start,
    IEnumerable<MapObject> buildings,
    TrafficMapPointData home) : FollowAlotPointsSequenceWithCash(follower, LapPlanner.Plan(roads, start, buildings, home) ?? [new(null, [home])]);
