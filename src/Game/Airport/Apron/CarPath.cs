using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The path of a car on the apron. The car can drive forwards and backwards, and stops at each change of direction.</summary>
public sealed class CarPath(params Pose[] poses)
{
    const float Bend = 2.5f;

    static readonly Pace Forwards = new(OnStraights: 25, InBends: 9, Acceleration: 13);
    static readonly Pace Backwards = new(OnStraights: 7, InBends: 6, Acceleration: 11);

    readonly Pose[] _poses = poses;

    public Recording Recording { get; } = new(poses);
    public Pose Start => _poses[0];
    public Pose End => _poses[^1];

    public static CarPath Forward(params Waypoint[] corners) => new([.. Taxiing.PosesAlong(new(Bend, corners), Forwards)]);

    public static CarPath Backward(params Waypoint[] corners) => new([.. Taxiing.PosesAlong(new(Bend, corners), Backwards, backwards: true)]);

    /// <summary>Returns a path on which the car only waits, at the end of this path.</summary>
    public CarPath Rest(float seconds) => new(End with { Time = 0 }, End with { Time = seconds });

    public CarPath Then(CarPath next) => new([.. _poses, .. next._poses.Skip(1).After(End.Time)]);

    /// <summary>
    /// Returns the way back over the same path, a little slower. The car does not turn round: where it drove forwards, it now drives backwards,
    /// and where it drove backwards, it now drives forwards.
    /// </summary>
    public CarPath Retraced() => new([.. _poses.Reverse().Select(pose => pose with { Time = 1.25f * (End.Time - pose.Time) })]);

    /// <summary>Returns the path of a tug that faces the nose of a rolling aircraft and keeps its distance to it.</summary>
    public static CarPath AtNose(Recording aircraft, float distance)
    {
        int steps = (int)MathF.Ceiling(aircraft.Duration / Taxiing.PoseSeconds);
        return new([.. Enumerable.Range(0, steps + 1).Select(step =>
        {
            float time = aircraft.Duration * step / steps;
            var (_, position, rotation) = aircraft.At(time);
            return new Pose(time, position + Vector3.Transform(distance * Vector3.UnitZ, rotation), rotation * Turn.Yaw(180));
        })]);
    }
}
