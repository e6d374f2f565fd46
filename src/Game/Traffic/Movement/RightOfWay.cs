using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Decides how far each vehicle may drive. A vehicle owns the ground from its tail to the place where its nose may come to rest. No two
/// vehicles own the same ground, so none stands on another.
/// <para>
/// A vehicle drives only on a way that was promised to it. A promise leads to the next place where the vehicle can rest without being in the way of
/// others: if possible over a whole crossing, with room beyond it. A vehicle gets a promise only while no other vehicle is on that way, and while
/// no other vehicle was promised any part of it. Ground that a vehicle ahead is just leaving in the same direction counts as free.
/// </para>
/// <para>
/// Vehicles that want the same ground get it in the order in which they began to wait, buses and trucks a little earlier. A vehicle with others
/// behind it counts as if it had waited as long as the one that has waited longest among them. Otherwise a vehicle that came later could drive on
/// before them.
/// </para>
/// <para>
/// Vehicles can still come to rest in a ring, each on the way of the one behind it. They would wait for each other for ever. So all of them are
/// promised their ways at the same moment, and drive on together. That is impossible if their ways cross each other. Then an ambient car takes
/// another way, or one of the vehicles gives way: it is hidden until the others have passed.
/// </para>
/// </summary>
public sealed class RightOfWay(BusyPoints road, object traveller, float halfLength)
{
    /// <summary>
    /// How much free ground in front of its nose a vehicle takes at least, in units. The fastest vehicle drives less than that in one frame.
    /// </summary>
    const float LookAhead = 4;

    /// <summary>
    /// How much room a vehicle leaves behind another one that is still driving away, in units. Without this room, the two would touch in a bend.
    /// </summary>
    const int Gap = 2;

    /// <summary>Two vehicles drive in about the same direction if the cosine of the angle between their ways is at least this.</summary>
    const float SameDirection = 0.7f;

    /// <summary>Two places on the same narrow crossing are never further apart than this, in units.</summary>
    const int LargestCrossing = 6;

    readonly PlannedWay _way = new();

    /// <summary>
    /// The greatest length of clear road for which the vehicle asks at once before a large crossing, in units. Where streets lie side by side, one
    /// crossing follows the other. The vehicle does not wait until all of them are clear, but may rest on one of them. Long trucks ask for more,
    /// because the crossings in their yard are large.
    /// </summary>
    readonly int _longestCrossing = (int)(2 * halfLength) + (halfLength > 3 ? 17 : 10);

    /// <summary>
    /// How many waiting vehicles this one may overtake in the order of turns. Buses and trucks need more clear road at once than cars. Without a
    /// head start, they would wait longest where many cars cross their way.
    /// </summary>
    readonly int _headStart = halfLength > 2 ? 10 : 0;

    /// <summary>
    /// How far the nose and the tail of a long truck swing out of the lane in a bend, in units. The lanes of the city have no room for that, so
    /// such a truck never drives there.
    /// </summary>
    readonly float _swing = halfLength > 3 ? 0.8f : 0;

    /// <summary>The first and the last place that the vehicle owns, and the last place that was promised to it.</summary>
    int _tail, _front, _goal;

    /// <summary>
    /// The vehicle is shown only when it owns all ground up to this place. Until then it gives way to others.
    /// </summary>
    int _entry;

    /// <summary>The last place of the promise for which the vehicle asks.</summary>
    int _wanted;

    /// <summary>The vehicle's number among those who wait for a promise: the lowest has waited longest.</summary>
    int _turn = int.MaxValue;

    public object Traveller => traveller;

    /// <summary>
    /// Whether the vehicle waits until the place where it stands is free. Meanwhile it is hidden, and others drive through it.
    /// </summary>
    public bool GivesWay => _front < _entry;

    /// <summary>The vehicle that keeps this one from getting more ground. Null when there is none.</summary>
    public RightOfWay? WaitsFor { get; private set; }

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

    /// <summary>The first place under the vehicle when it has come to rest at the end of the promised way.</summary>
    int RestingTail => TailAt(_goal);

    /// <summary>
    /// The first place that the vehicle needs for its next promise: the first new place, or the place where its tail will come to rest,
    /// whichever comes first.
    /// </summary>
    int NextTail => Math.Min(_goal + 1, TailAt(_wanted));

    /// <summary>Brings the vehicle onto the road. A vehicle that is there already takes another way.</summary>
    public void Follow(Vector3 middle, Vector3 forward, Vector3 anchor, TrafficMapPointData first, IGraphIterator iterator)
    {
        WaitsFor = null;
        if (road.Vehicles.Contains(this))
        {
            if (_way.Turn(first, iterator) is { } turn)
            {
                _wanted = _goal = GetPlace(Math.Min(_goal, turn + halfLength));
                _front = Math.Min(_front, _goal);
                return;
            }

            Leave();
        }

        bool stoodHere = road.Enter(this);
        _turn = int.MaxValue;
        int at = _way.Begin(middle - (int)halfLength * forward, anchor, first, iterator);
        _tail = 0;
        _entry = _front = _goal = GetPlace(at + halfLength);
        if (stoodHere || HasRoomToAppear()) return;
        _front = _goal = -1;
        TakeGround(_entry);
    }

    public void Leave()
    {
        road.Leave(this);
        WaitsFor = null;
        _front = _goal = _entry = -1;
    }

    /// <summary>Gives up all ground. The vehicle is hidden until the place where it stands and its way on from there are free.</summary>
    public void GiveWay()
    {
        WaitsFor = null;
        _entry = _front;
        _front = _goal = _tail - 1;
        _turn = int.MaxValue;
    }

    /// <summary>Passes a point. Returns the next one, or null at the last.</summary>
    public TrafficMapPointData? Advance() => _way.Advance();

    /// <summary>
    /// Takes free ground in front of the vehicle, and gives up the ground behind it. Returns how far beyond the <see cref="TileMover.Anchor"/>
    /// the middle of the vehicle may come to rest, in units.
    /// </summary>
    public float GetRoom(Vector3 anchor, Vector3 middle)
    {
        double at = GetAnchor(anchor);
        _tail = Math.Max(_tail, (int)Math.Ceiling(at - Vector3.Distance(anchor, middle) - halfLength));
        _way.Forget(_tail);

        WaitsFor = null;
        TakeGround(at + halfLength + LookAhead);
        return GivesWay ? float.MinValue : (float)(_front - halfLength - at);
    }

    /// <summary>Whether a place is nearer than this distance to the ground that the vehicle owns or was promised.</summary>
    public bool IsNear(Vector3 place, float distance)
    {
        for (int own = _tail; own <= _goal; own++)
            if (_way[own].IsNear(place, distance)) return true;
        return false;
    }

    /// <summary>Takes free ground up to a place.</summary>
    void TakeGround(double end)
    {
        while (_front < end && (_front < _goal || IsPromisedMore()))
        {
            WaitsFor = FindOwner(_front + 1);
            if (WaitsFor is not null) break;
            _front++;
        }
    }

    /// <summary>
    /// Whether the vehicle can appear where it is. On a narrow crossing, it may appear only together with a promise that leads away from there.
    /// </summary>
    bool HasRoomToAppear()
    {
        for (int place = 0; place <= _entry; place++)
            if (_way[place].Crossing is { IsNarrow: true }) return false;
        return !road.Vehicles.Exists(other => other != this && Meets(0, _entry, other, other._tail, other._goal));
    }

    PlannedPoint? FindChoice()
    {
        foreach (var planned in _way.Points)
            if (planned.Place >= _goal) return planned;
        return _way.Points.Count > 0 ? _way.Points[^1] : null;
    }

    int TailAt(int front) => Math.Max(_tail, front - (int)(2 * halfLength));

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
        while (!_way.Reaches(place, halfLength)) place--;
        return place;
    }

    bool IsPromisedMore()
    {
        var ring = road.Ring;
        ring.Clear();
        WaitsFor = FindObstacle(ring) ?? (IsClosed(ring) ? FindSenior() : ring[1]);
        if (WaitsFor == this) WaitsFor = null;
        else if (WaitsFor is null)
        {
            foreach (var vehicle in ring) vehicle.TakePromise();
            return true;
        }

        if (WaitsFor is null) _turn = int.MaxValue;
        else if (!IsWaiting) _turn = road.DrawTurn() - _headStart;
        return false;
    }

    void TakePromise()
    {
        _goal = _wanted;
        _turn = int.MaxValue;
    }

    /// <summary>
    /// Finds the vehicle that keeps this one from driving on. A vehicle in the way is no obstacle if it could drive on at the same moment: then
    /// it is added to the ring. Returns null when there is no obstacle, and this vehicle itself when it does not ask for more road or finds a
    /// closed point there.
    /// </summary>
    RightOfWay? FindObstacle(List<RightOfWay> ring)
    {
        if (_front < _goal) return this;
        _wanted = FindNextRest();
        if (_wanted == _goal || HasClosedPoint()) return this;
        ring.Add(this);
        foreach (var other in road.Vehicles)
        {
            if (other == this) continue;
            bool isInWay = ring.Contains(other)
                ? Meets(NextTail, _wanted, other, other.NextTail, other._wanted)
                : Meets(_goal + 1, _wanted, other, other._tail, other._goal) && !Follows(other) && other.FindObstacle(ring) is not null;
            if (isInWay) return other;
        }

        return null;
    }

    /// <summary>
    /// Whether the ring consists of this vehicle alone, or another vehicle of the ring needs the ground of this one. If neither is so, this
    /// vehicle can wait until the others have driven on.
    /// </summary>
    bool IsClosed(List<RightOfWay> ring)
    {
        foreach (var other in ring)
            if (other != this && other.Meets(other._goal + 1, other._wanted, this, _tail, _goal)) return true;
        return ring.Count == 1;
    }

    /// <summary>
    /// Whether another vehicle drives ahead in about the same direction, and is sure to leave all the ground that this one wants, because nobody
    /// stands on its way. Then this vehicle can drive on behind the other without waiting until the ground is free.
    /// </summary>
    bool Follows(RightOfWay other)
    {
        if (Vector3.Dot(GetDirection(_wanted), other.GetDirection(other._goal)) < SameDirection) return false;
        int firstKept = Math.Max(other._tail, Math.Min(other._front + 1, other.RestingTail) - Gap);
        if (Meets(_goal + 1, _wanted, other, firstKept, other._goal)) return false;
        for (int place = other._front + 1; place <= other._goal; place++)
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
        int rest = Math.Max(_goal + 1, _entry);
        for (int at = _goal + 1; at <= rest; at++)
        {
            if (!_way.Reaches(at, halfLength)) return at - 1;
            if (_way[at].Crossing is not { } crossing) continue;
            int beyond = at + 1 + (int)(2 * halfLength);
            rest = Math.Max(rest, crossing.IsNarrow ? beyond : Math.Min(beyond, _goal + _longestCrossing));
        }

        return rest;
    }

    bool HasClosedPoint()
    {
        foreach (var planned in _way.Points)
            if (planned.Place > _goal && planned.Place <= _wanted && road.IsBusy(traveller, planned.Point.Id)) return true;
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
            bool wantsTheSame = other != this && other.IsWaiting && Meets(_goal + 1, _wanted, other, other._goal + 1, other._wanted);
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
    bool HasStopped() => _wanted == _goal && _tail == RestingTail;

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
