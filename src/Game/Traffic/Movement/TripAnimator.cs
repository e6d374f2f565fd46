using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Moves trucks, buses, collector cars and walkers in each frame. Each of them has one sequence at most.</summary>
public interface ITripAnimator
{
    /// <summary>
    /// Plays a sequence for a key object. If the key object already has a sequence, the older sequence is stopped and does not call back.
    /// </summary>
    void Play(KeyObject keyObject, AnimationSequence sequence);

    /// <summary>Drives a truck along a path.</summary>
    void Play(KeyObject keyObject, List<TrafficMapPointData>? path, Action? callback);

    /// <summary>Shows a truck and drives it between two points of the road, which are given by their tags.</summary>
    void PlayTruck(KeyObject keyObject, string startPointTag, string finishPointTag, Action? callback);

    /// <summary>Whether a truck can stand on this point without touching another vehicle.</summary>
    bool HasRoomForTruck(string pointTag);

    /// <summary>Stops the sequence of a key object. The sequence then does not call back.</summary>
    void Stop(KeyObject keyObject);

    /// <summary>Puts a truck on the point of the road that is its stand.</summary>
    void PutTruckOnLastPoint(KeyObject keyObject, int parkingIndex);

    bool HasSequence(KeyObject keyObject);
}

public sealed class TripAnimator : ITripAnimator
{
    /// <summary>Half the length of a truck and a little more, in units.</summary>
    const float RoomForTruck = 5;

    readonly IGraphSystem _graphSystem;
    readonly BusyPoints _busyPoints;
    readonly Dictionary<KeyObject, AnimationSequence> _animations = [];

    /// <summary>
    /// A copy of all sequences, which is made anew in each frame. The loop uses this copy, since the callbacks of a sequence may start and stop
    /// other sequences.
    /// </summary>
    readonly List<KeyValuePair<KeyObject, AnimationSequence>> _snapshot = [];

    public TripAnimator(ITimeService timeService, IGraphSystem graphSystem, BusyPoints busyPoints)
    {
        _graphSystem = graphSystem;
        _busyPoints = busyPoints;
        timeService.OnAnimationFrameUpdate += Update;
    }

    public void Play(KeyObject keyObject, AnimationSequence sequence)
    {
        Stop(keyObject);
        _animations[keyObject] = sequence;
        sequence.Play();
    }

    public void Play(KeyObject keyObject, List<TrafficMapPointData>? path, Action? callback)
    {
        var sequence = new AnimationSequence { Animations = { new FollowPathSequence(_busyPoints, keyObject, path) } };
        sequence.OnFinish += callback;
        Play(keyObject, sequence);
    }

    public void PlayTruck(KeyObject keyObject, string startPointTag, string finishPointTag, Action? callback)
    {
        keyObject.MapObject?.Show();
        var start = _graphSystem.GraphRoad.GetNodeByTag(startPointTag);
        var finish = _graphSystem.GraphRoad.GetNodeByTag(finishPointTag);
        Play(keyObject, start is null || finish is null ? null : Astar.FindPath(start, finish), callback);
    }

    public bool HasRoomForTruck(string pointTag) =>
        _graphSystem.GraphRoad.GetNodeByTag(pointTag) is not { } point || _busyPoints.HasRoom(point.Position, RoomForTruck);

    public void Stop(KeyObject keyObject)
    {
        if (_animations.Remove(keyObject, out var sequence) && sequence.IsPlay) sequence.Stop();
    }

    public void PutTruckOnLastPoint(KeyObject keyObject, int parkingIndex)
    {
        if (keyObject.MapObject is not { Transform: var truck }) return;
        var stand = _graphSystem.GraphRoad.GetRequiredNode(WaypointNames.TruckStand + parkingIndex);
        truck.Position = stand.Position;
        truck.LookAlong(stand.Next[0].Position - stand.Position);
    }

    public bool HasSequence(KeyObject keyObject) => _animations.TryGetValue(keyObject, out var sequence) && sequence.IsPlay;

    void Update(float dt)
    {
        _snapshot.Clear();
        foreach (var animation in _animations) _snapshot.Add(animation);
        foreach (var (keyObject, sequence) in _snapshot)
        {
            // A vehicle that was sold on its way no longer has a model that could be moved.
            if (keyObject.MapObject is not { Transform.Exists: true }) Stop(keyObject);
            sequence.Update(dt);
            if (!sequence.IsPlay && _animations.GetValueOrDefault(keyObject) == sequence) _animations.Remove(keyObject);
        }
    }
}

public static class RegisterTripAnimator
{
    public static void AddTripAnimator(this ServicesSystem services) => services.Add<ITripAnimator, TripAnimator>();
}
