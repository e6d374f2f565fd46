using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Keeps a truck from driving into others. Trucks are longer than the stretches between the points of their yard, and their ways
/// cross where there is no point: so each claims the road ahead of it, and brakes where another has claimed it first.
/// Nothing is claimed in the city: its points keep the order there, and its lanes lie so close that oncoming trucks would stop each other.
/// </summary>
public sealed class RightOfWay
{
    /// <summary>In places of the path, which are about one unit apart, counted from the middle of the truck.</summary>
    const int HalfLength = 4, StandingRoom = 5, LongestClaim = 11;

    /// <summary>Wider than a truck, and narrower than a lane.</summary>
    const float Width = 2.6f;

    /// <summary>The z at which the highway ends and the city's streets begin.</summary>
    const float CityLimit = -3;

    /// <summary>A truck that stands so long gives up the road ahead: the one that it waits for may be waiting for that.</summary>
    const float YieldSeconds = 1;

    /// <summary>After standing so long, a truck drives on whatever is in its way, so that no jam lasts.</summary>
    const float PatienceSeconds = 60, PushingSeconds = 3;

    const float PickUpInSecond = 1.5f, BrakingInSecond = 5;

    /// <summary>Where the ways into the yard and out of it cross: at its gate, and behind the last stand.</summary>
    static readonly (float Left, float Right)[] Crossings = [(-1, 9), (35, 43.2f)];

    const float CrossingsSouth = -88.5f, CrossingsNorth = -77.3f;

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

    public static bool AppliesAt(Vector3 place) => place.Z < CityLimit;

    public void Leave() => _trucks.Remove(this);

    /// <summary>True while there is no room for another truck on this place.</summary>
    public bool IsAt(Vector3 place) => Claims(place, behind: 2 * HalfLength);

    /// <summary>The share of its speed at which the truck may drive in this frame.</summary>
    public float Throttle(Vector3 truck, float dt)
    {
        _standing += dt;
        _sinceYielding += dt;
        _pushing = _standing > PatienceSeconds ? PushingSeconds : _pushing - dt;
        KeepUpWith(truck);

        if (_sinceYielding > YieldSeconds) Yield();
        else ClaimAhead();

        float room = _claimed >= Last ? 1 : (float)(_claimed - _at - StandingRoom) / (LongestClaim - StandingRoom - 1);
        _throttle += Math.Clamp(Math.Clamp(room, 0, 1) - _throttle, -BrakingInSecond * dt, PickUpInSecond * dt);
        return _throttle;
    }

    static bool IsOnCrossing(Vector3 place)
    {
        foreach (var (left, right) in Crossings)
            if (place.X > left && place.X < right && place.Z is > CrossingsSouth and < CrossingsNorth) return true;
        return false;
    }

    /// <summary>Looks further than the next place, because a truck cuts corners and never reaches the tip of a U-turn.</summary>
    void KeepUpWith(Vector3 truck)
    {
        for (int ahead = _at + 1; ahead <= Math.Min(Last, _at + HalfLength); ahead++)
        {
            if (Vector3.Distance(truck, _places[ahead]) > Vector3.Distance(truck, _places[_at])) continue;
            _at = ahead;
            _standing = _sinceYielding = 0;
        }
    }

    /// <summary>A crossing is claimed whole, with room to stand beyond it, or not at all: two that stopped on it would wait for each other.</summary>
    void ClaimAhead()
    {
        while (_claimed < Math.Min(Last, _at + LongestClaim))
        {
            int end = _claimed + 1;
            for (int i = end; i <= end; i++)
            {
                if (_pushing <= 0 && !IsFree(_places[i])) return;
                if (IsOnCrossing(_places[i])) end = Math.Min(Last, i + HalfLength + StandingRoom);
            }

            _claimed = end;
        }
    }

    /// <summary>A truck that is on a crossing keeps its way off it.</summary>
    void Yield()
    {
        _sinceYielding = 0;
        int front = Math.Min(Last, _at + HalfLength);
        if (!IsOnCrossing(_places[front]) && !IsOnCrossing(_places[_at])) _claimed = Math.Min(_claimed, front);
    }

    bool IsFree(Vector3 place)
    {
        if (!AppliesAt(place)) return true;
        foreach (var other in _trucks)
            if (other != this && other.Claims(place, behind: HalfLength)) return false;
        return true;
    }

    bool Claims(Vector3 place, int behind)
    {
        for (int i = Math.Max(0, _at - behind); i <= Math.Min(Last, _claimed); i++)
            if (AppliesAt(_places[i]) && Vector3.Distance(place, _places[i]) < Width) return true;
        return false;
    }
}
