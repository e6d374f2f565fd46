using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The questions that a vehicle asks about its way and about others. No answer changes a vehicle. A question about places further ahead only lets
/// a <see cref="PlannedWay"/> grow, since each way is planned no further than somebody has looked.
/// </summary>
public sealed partial class RightOfWay
{
    /// <summary>
    /// How much room a vehicle leaves behind another one that is still driving away, in units. Without this room, the two would touch in a bend.
    /// </summary>
    const int Gap = 2;

    /// <summary>Two vehicles drive in about the same direction if the cosine of the angle between their ways is at least this.</summary>
    const float SameDirection = 0.7f;

    /// <summary>Two places on the same narrow crossing are never further apart than this, in units.</summary>
    const int LargestCrossing = 6;

    /// <summary>
    /// The greatest length of clear road for which the vehicle asks at once before a large crossing, in units. Where streets lie side by side, one
    /// crossing follows the other. The vehicle does not wait until all of them are clear, but may rest on one of them. Long trucks ask for more,
    /// because the crossings in their yard are large.
    /// </summary>
    readonly int _longestCrossing = (int)(2 * halfLength) + (halfLength > 3 ? 17 : 10);

    /// <summary>
    /// How far the nose and the tail of a long truck swing out of the lane in a bend, in units. The lanes of the city have no room for that, so
    /// such a truck never drives there.
    /// </summary>
    readonly float _swing = halfLength > 3 ? 0.8f : 0;

    /// <summary>The first vehicle of the queue in which this one waits. It is this vehicle itself when it waits for nobody.</summary>
    public RightOfWay FirstOfQueue
    {
        get
        {
            var first = this;
            for (int followed = 0; followed < road.Vehicles.Count && first.WaitsFor is { } next; followed++) first = next;
            return first;
        }
    }

    /// <summary>Whether the vehicle belongs to a ring of vehicles that wait for each other.</summary>
    public bool IsInRing => IsBehind(this);

    /// <summary>The point for which the vehicle heads. Null before its first way.</summary>
    public TrafficMapPointData? NextPoint => _way.Points.Count > 0 ? _way.Points[0].Point : null;

    /// <summary>The first point at which the vehicle can still choose its way. Null before its first way.</summary>
    public TrafficMapPointData? NextChoice => FindChoice()?.Point;

    /// <summary>
    /// Whether the next choice lies in the middle of a turn. A vehicle that chose another way at each such point would drive round in circles
    /// on the crossing.
    /// </summary>
    public bool IsTurning => FindChoice() is { IsInTurn: true };

    bool IsWaiting => _turn < int.MaxValue;

    /// <summary>Whether a place is nearer than this distance to the ground that the vehicle owns or was promised.</summary>
    public bool IsNear(Vector3 place, float distance)
    {
        for (int own = _tail; own <= _promised; own++)
            if (_way[own].IsNear(place, distance)) return true;
        return false;
    }

    /// <summary>
    /// Whether the vehicle can appear where it is. On a narrow crossing, it may appear only together with a promise that leads away from there.
    /// </summary>
    bool HasRoomToAppear()
    {
        for (int place = 0; place <= _entry; place++)
            if (_way[place].Crossing is { IsNarrow: true }) return false;
        return !road.Vehicles.Exists(other => other != this && Meets(0, _entry, other, other._tail, other._promised));
    }

    PlannedPoint? FindChoice()
    {
        foreach (var planned in _way.Points)
            if (planned.Place >= _promised) return planned;
        return _way.Points.Count > 0 ? _way.Points[^1] : null;
    }

    /// <summary>Returns the first place under the vehicle when its nose rests at the given one.</summary>
    int TailAt(int rest) => Math.Max(_tail, rest - (int)(2 * halfLength));

    /// <summary>Finds the anchor's place, which can lie between two places. After hours of driving, a float would be too coarse for it.</summary>
    double GetAnchor(Vector3 anchor)
    {
        var next = _way.Points[0];
        return next.Place - (double)next.Density * Vector3.Distance(anchor, next.Point.Position);
    }

    /// <summary>Returns this place, or the last place of the way if the way ends earlier.</summary>
    int GetPlace(float at)
    {
        int place = (int)at;
        while (!_way.TryPlan(place, halfLength)) place--;
        return place;
    }

    /// <summary>
    /// Finds the vehicle that keeps this one from driving on. A vehicle in the way is no obstacle if it can drive on at the same moment. This
    /// vehicle and all such others are added to the plan. Returns null when there is no obstacle, and this vehicle itself when it does not ask for
    /// more road or finds a closed point there.
    /// </summary>
    RightOfWay? FindObstacle(List<Departure> plan)
    {
        if (_front < _promised) return this;
        int rest = FindNextRest();
        plan.Add(new(this, rest));
        if (rest == _promised || HasClosedPoint(rest)) return this;

        // The others of the plan are among these vehicles. So whoever joins the plan later is still compared with all who are in it already.
        foreach (var other in road.Vehicles)
        {
            if (other == this) continue;
            bool isInWay = FindRest(other, plan) is { } othersRest
                ? Meets(FirstNew(rest), rest, other, other.FirstNew(othersRest), othersRest)
                : Meets(_promised + 1, rest, other, other._tail, other._promised) && !CanDriveBehind(other, rest) && other.FindObstacle(plan) is not null;
            if (isInWay) return other;
        }

        return null;
    }

    /// <summary>Finds the place where a vehicle will rest by the plan. Null when the vehicle is not part of it.</summary>
    static int? FindRest(RightOfWay vehicle, List<Departure> plan)
    {
        foreach (var departure in plan)
            if (departure.Vehicle == vehicle) return departure.Rest;
        return null;
    }

    /// <summary>
    /// Returns the first place that the vehicle needs for a promise: the first new place, or the place where its tail will rest, whichever comes
    /// first.
    /// </summary>
    int FirstNew(int rest) => Math.Min(_promised + 1, TailAt(rest));

    /// <summary>Whether another vehicle of the plan needs the ground of this one.</summary>
    bool IsInWayOf(List<Departure> plan)
    {
        foreach (var (other, rest) in plan)
            if (other != this && other.Meets(other._promised + 1, rest, this, _tail, _promised)) return true;
        return false;
    }

    /// <summary>
    /// Whether another vehicle drives ahead in about the same direction, and is sure to leave all the ground that this one needs up to a place,
    /// because nobody stands on its way. Then this vehicle can drive on behind the other without waiting until the ground is free.
    /// </summary>
    bool CanDriveBehind(RightOfWay other, int rest)
    {
        if (Vector3.Dot(GetDirection(rest), other.GetDirection(other._promised)) < SameDirection) return false;
        int firstKept = Math.Max(other._tail, Math.Min(other._front + 1, other.TailAt(other._promised)) - Gap);
        if (Meets(_promised + 1, rest, other, firstKept, other._promised)) return false;
        for (int place = other._front + 1; place <= other._promised; place++)
            if (other.FindOwner(place) is not null) return false;
        return true;
    }

    /// <summary>Returns the direction from the tail of the vehicle to a place.</summary>
    Vector3 GetDirection(int place) => Vector3.Normalize(_way[place].Position - _way[_tail].Position);

    /// <summary>
    /// Finds the next place where the vehicle can rest. On a large crossing it may have to rest for lack of room, but never on a narrow one:
    /// nobody could pass it there.
    /// </summary>
    int FindNextRest()
    {
        int rest = Math.Max(_promised + 1, _entry);
        for (int at = _promised + 1; at <= rest; at++)
        {
            if (!_way.TryPlan(at, halfLength)) return at - 1;
            if (_way[at].Crossing is not { } crossing) continue;
            int beyond = at + 1 + (int)(2 * halfLength);
            rest = Math.Max(rest, crossing.IsNarrow ? beyond : Math.Min(beyond, _promised + _longestCrossing));
        }

        return rest;
    }

    /// <summary>Whether somebody else has closed a point between the promised way and a place.</summary>
    bool HasClosedPoint(int rest)
    {
        foreach (var planned in _way.Points)
            if (planned.Place > _promised && planned.Place <= rest && road.IsBusy(traveller, planned.Point.Id)) return true;
        return false;
    }

    /// <summary>
    /// Finds the vehicle that owns a place. Null when the place is free. Even a place that was promised may still have an owner: when a ring
    /// drives on, each vehicle first has to leave its ground to the one behind it.
    /// </summary>
    RightOfWay? FindOwner(int place)
    {
        foreach (var other in road.Vehicles)
            if (other != this && Meets(place, place, other, other._tail, other._front)) return other;
        return null;
    }

    /// <summary>
    /// Finds a vehicle that has waited longer and wants a part of the same way. Null when there is none. Vehicles that wait behind one that has
    /// stopped on purpose, like a bus at its stop, do not count.
    /// </summary>
    RightOfWay? FindSenior()
    {
        int turn = FindTurn();
        foreach (var other in road.Vehicles)
        {
            bool wantsTheSame = other != this && other.IsWaiting && Meets(_promised + 1, _wanted, other, other._promised + 1, other._wanted);
            if (wantsTheSame && other.FindTurn() < turn && !other.FirstOfQueue.HasStopped()) return other;
        }

        return null;
    }

    /// <summary>Finds the earliest turn among the vehicle and all that wait behind it.</summary>
    int FindTurn()
    {
        int turn = _turn;
        foreach (var other in road.Vehicles)
            if (other._turn < turn && other.IsBehind(this)) turn = other._turn;
        return turn;
    }

    /// <summary>Whether this vehicle waits, directly or through others, for the given one.</summary>
    bool IsBehind(RightOfWay other)
    {
        var next = WaitsFor;
        for (int followed = 0; followed < road.Vehicles.Count && next is not null && next != other; followed++) next = next.WaitsFor;
        return next == other;
    }

    /// <summary>Whether the vehicle rests at the end of the promised way and does not want to drive on, like a bus at its stop.</summary>
    bool HasStopped() => _wanted == _promised && _tail == TailAt(_promised);

    /// <summary>Whether a stretch of this vehicle's way meets a stretch of the other's.</summary>
    bool Meets(int from, int to, RightOfWay other, int othersFrom, int othersTo)
    {
        if (othersFrom > othersTo) return false;
        float clearance = Place.Clearance + _swing + other._swing;
        int reach = to - from + othersTo - othersFrom + LargestCrossing;
        if (!_way[from].IsNear(other._way[othersFrom].Position, reach)) return false;
        for (int own = from; own <= to; own++)
            for (int others = othersFrom; others <= othersTo; others++)
                if (_way[own].Meets(other._way[others], clearance)) return true;
        return false;
    }
}
