using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Keeps a truck from driving into others. Trucks are longer than the stretches between the points of their yard, and their ways
/// cross where there is no point: so each claims the road ahead of it, and brakes where another has claimed it first.
/// </summary>
public sealed class RightOfWay
{
    /// <summary>In places of the path, which are about one unit apart, counted from the middle of the truck.</summary>
    const int HalfLength = 4, StandingRoom = 5, LongestClaim = 11;

    /// <summary>Wider than a truck, and narrower than a lane.</summary>
    const float Width = 2.6f;

    /// <summary>A truck that stands so long gives up the road ahead: the one that it waits for may be waiting for that.</summary>
    const float YieldSeconds = 1;

    /// <summary>After standing so long, a truck drives on whatever is in its way, so that no jam lasts.</summary>
    const float PatienceSeconds = 30, PushingSeconds = 3;

    const float PickUpInSecond = 1.5f, BrakingInSecond = 5;

    readonly List<RightOfWay> _trucks;
    readonly List<Vector3> _places = [];
    int _at, _claimed = HalfLength;
    float _standing, _sinceYielding, _pushing, _throttle = 1;

    /// <param name="trucks">all that are driving; this one is among them until <see cref="Leave"/></param>
    public RightOfWay(List<RightOfWay> trucks, List<TrafficMapPointData> path)
    {
        _places.Add(path[0].Position);
        foreach (var point in path)
            while (Vector3.Distance(_places[^1], point.Position) >= 1) _places.Add(_places[^1] + Vector3.Normalize(point.Position - _places[^1]));
        _trucks = trucks;
        trucks.Add(this);
    }

    int Last => _places.Count - 1;

    public void Leave() => _trucks.Remove(this);

    /// <summary>True while there is no room for another truck on this place.</summary>
    public bool IsAt(Vector3 place) => Claims(place, behind: 2 * HalfLength);

    /// <summary>The share of its speed at which the truck may drive in this frame.</summary>
    public float Throttle(Vector3 truck, float dt)
    {
        _standing += dt;
        _sinceYielding += dt;
        _pushing = _standing > PatienceSeconds ? PushingSeconds : _pushing - dt;
        for (; _at < Last && Vector3.Distance(truck, _places[_at + 1]) <= Vector3.Distance(truck, _places[_at]); _at++) _standing = _sinceYielding = 0;

        if (_sinceYielding > YieldSeconds) Yield();
        else while (_claimed < Math.Min(Last, _at + LongestClaim) && (_pushing > 0 || IsFree(_places[_claimed + 1]))) _claimed++;

        float room = _claimed >= Last ? 1 : (float)(_claimed - _at - StandingRoom) / (LongestClaim - StandingRoom - 1);
        _throttle += Math.Clamp(Math.Clamp(room, 0, 1) - _throttle, -BrakingInSecond * dt, PickUpInSecond * dt);
        return _throttle;
    }

    void Yield()
    {
        _sinceYielding = 0;
        _claimed = _at + HalfLength;
    }

    bool IsFree(Vector3 place)
    {
        foreach (var other in _trucks)
            if (other != this && other.Claims(place, behind: HalfLength)) return false;
        return true;
    }

    bool Claims(Vector3 place, int behind)
    {
        for (int i = Math.Max(0, _at - behind); i <= Math.Min(Last, _claimed); i++)
            if (Vector3.Distance(place, _places[i]) < Width) return true;
        return false;
    }
}
