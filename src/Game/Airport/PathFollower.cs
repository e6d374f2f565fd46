using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Moves a node along a way at a constant speed. At the end of the way, the node stays where it is. Nothing in the game uses this class at
/// present.
/// </summary>
/// <param name="speed">the speed of the node, in units a second</param>
public sealed class PathFollower(Node3D node, Way way, float speed = 5)
{
    float _distanceTravelled;

    /// <summary>Raised in each frame in which the node is at the end of the way.</summary>
    public event Action? OnFinish;

    public void OnUpdate(float seconds)
    {
        if (PutInPosition(seconds) == 1) OnFinish.CallEach();
    }

    /// <summary>Moves the node on for some seconds. The result is that of <see cref="PutInPositionByDistance"/>.</summary>
    public float PutInPosition(float seconds) => PutInPositionByDistance(_distanceTravelled + speed * seconds);

    /// <summary>
    /// Puts the node at a distance along the way, in units. The way consists of straight lines. The result says how much of the present line is
    /// behind the node, from 0 to 1. It is 1 only at the end of the whole way.
    /// </summary>
    public float PutInPositionByDistance(float distance)
    {
        _distanceTravelled = distance;
        var points = way.Points;
        int next = 1;
        for (; next < points.Count - 1 && distance >= Leg(next).Length(); next++) distance -= Leg(next).Length();

        var leg = Leg(next);
        float part = distance < leg.Length() ? Math.Max(distance, 0) / leg.Length() : 1;
        var place = points[next - 1].Place + leg * part;
        node.Position = new(place.X, node.Position.Y, place.Y);
        node.LookAlong(new(leg.X, 0, leg.Y));
        return part;

        Vector2 Leg(int end) => points[end].Place - points[end - 1].Place;
    }
}
