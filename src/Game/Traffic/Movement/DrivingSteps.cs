namespace Ostrevia.Game;

/// <summary>Puts a truck on the first point of a path and drives it to the last. Without a path it logs an error and is finished at once.</summary>
public sealed class FollowPathSequence(BusyPoints busyPoints, KeyObject keyObject, List<TrafficMapPointData>? path) : IVehicleAnimationSequence
{
    /// <summary>Half a truck, and room for the nose of a car.</summary>
    public const float Tail = 5.5f;

    GraphFollower? _follower;
    RightOfWay? _rightOfWay;

    /// <summary>Factors on the speeds and the speed change rates of the points. As they are, they suit a truck on a trip.</summary>
    public float Speed { get; init; } = 0.5f;

    /// <inheritdoc cref="Speed"/>
    public float Acceleration { get; init; } = 0.1f;

    public bool IsFinished { get; private set; }

    /// <summary>Keeps other trucks off the first point, for a truck that stands there before it drives.</summary>
    public void ClaimStart() => _rightOfWay ??= new(busyPoints.Trucks, path!);

    public void Exec()
    {
        IsFinished = path is not { Count: > 0 } || keyObject.MapObject is null;
        if (IsFinished)
        {
            Log.Error($"Exception FollowPathSequence::Exec {(keyObject.MapObject is null ? "_keyObject" : "_path")} is null");
            return;
        }

        _follower = new(keyObject, busyPoints, Speed, Acceleration) { Tail = Tail };
        ClaimStart();
        _follower.FinishPath += Finish;
        PutOnStart();
        ChooseTraveller(_follower);
        _follower.Follow(path!);
    }

    public void Update(float dt)
    {
        if (_follower is null || _rightOfWay is null) return;
        ChooseTraveller(_follower);
        _follower.Update(dt * _rightOfWay!.Throttle(_follower.Mover.Position, dt));
    }

    /// <summary>A vehicle that has set off is put back on the first point.</summary>
    public void Reset()
    {
        _follower?.ReleasePoint();
        _rightOfWay?.Leave();
        _rightOfWay = null;
        PutOnStart();
    }

    /// <summary>Where trucks claim their road they hold points all as one traveller, so that none waits for the point of one that gives way to it.</summary>
    void ChooseTraveller(GraphFollower follower) => follower.TravelAs(RightOfWay.AppliesAt(follower.Mover.Position) ? busyPoints.Trucks : keyObject);

    void PutOnStart() => _follower?.Mover.Reset(path![0], path.ElementAtOrDefault(1));

    void Finish()
    {
        _follower!.ReleasePoint();
        _rightOfWay!.Leave();
        IsFinished = true;
    }
}

/// <summary>A part of a lap, which ends at a building or, without one, at home.</summary>
public sealed record Leg(MapObject? Target, List<TrafficMapPointData> Path);

/// <summary>Drives one leg after the other, from where the vehicle is. While paused at a target it keeps its point, so others wait behind it.</summary>
public sealed class FollowAlotPointsSequenceWithCash(GraphFollower follower, List<Leg> legs) : IVehicleAnimationSequence
{
    int _currentIndex;
    bool _isPaused;

    /// <summary>A leg other than the last has been driven.</summary>
    public event Action<MapObject>? OnFinishPoint;

    /// <summary>The last leg has been driven.</summary>
    public event Action? OnFinishRaice;

    /// <summary>A factor on the time.</summary>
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
        if (!_isPaused) follower.Update(UpdateScale * dt);
    }

    public void Pause(bool isPaused) => _isPaused = isPaused;

    /// <summary>The vehicle stays where it is.</summary>
    public void Reset()
    {
        follower.FinishPath -= FinishLeg;
        follower.ReleasePoint();
    }

    void FinishLeg()
    {
        var target = legs[_currentIndex].Target;
        if (++_currentIndex < legs.Count)
        {
            follower.Follow(legs[_currentIndex].Path);
            if (target is not null) OnFinishPoint.CallEach(target);
            return;
        }

        follower.FinishPath -= FinishLeg;
        IsFinished = true;
        OnFinishRaice.CallEach();
    }
}
