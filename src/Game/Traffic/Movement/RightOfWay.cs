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
/// <para>
/// Only the methods of this file change a vehicle. The questions that they ask are in RightOfWay.Questions.cs.
/// </para>
/// </summary>
public sealed partial class RightOfWay(BusyPoints road, object traveller, float halfLength)
{
    /// <summary>
    /// How much free ground in front of its nose a vehicle takes at least, in units. The fastest vehicle drives less than that in one frame.
    /// </summary>
    const float LookAhead = 4;

    readonly PlannedWay _way = new();

    /// <summary>
    /// How many waiting vehicles this one may overtake in the order of turns. Buses and trucks need more clear road at once than cars. Without a
    /// head start, they would wait longest where many cars cross their way.
    /// </summary>
    readonly int _headStart = halfLength > 2 ? 10 : 0;

    /// <summary>The first and the last place that the vehicle owns, and the last place that was promised to it.</summary>
    int _tail, _front, _promised;

    /// <summary>
    /// The vehicle is shown only when it owns all ground up to this place. Until then it gives way to others.
    /// </summary>
    int _entry;

    /// <summary>
    /// Where the vehicle's nose would rest after the next promise. This was found when the promise was last asked for: by this vehicle, or by one
    /// that can drive on only together with it. A vehicle that wants to stay has its last promised place here.
    /// </summary>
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

    /// <summary>Brings the vehicle onto the road. A vehicle that is there already takes another way.</summary>
    public void Follow(Vector3 middle, Vector3 forward, Vector3 anchor, TrafficMapPointData first, IGraphIterator iterator)
    {
        WaitsFor = null;
        if (road.Vehicles.Contains(this))
        {
            if (_way.Turn(first, iterator) is { } turn)
            {
                _wanted = _promised = GetPlace(Math.Min(_promised, turn + halfLength));
                _front = Math.Min(_front, _promised);
                return;
            }

            Leave();
        }

        bool stoodHere = road.Enter(this);
        _turn = int.MaxValue;
        int at = _way.Begin(middle - (int)halfLength * forward, anchor, first, iterator);
        _tail = 0;
        _entry = _front = _promised = GetPlace(at + halfLength);
        if (stoodHere || HasRoomToAppear()) return;
        _front = _promised = -1;
        TakeGround(_entry);
    }

    public void Leave()
    {
        road.Leave(this);
        WaitsFor = null;
        _front = _promised = _entry = -1;
    }

    /// <summary>Gives up all ground. The vehicle is hidden until the place where it stands and its way on from there are free.</summary>
    public void GiveWay()
    {
        WaitsFor = null;
        _entry = _front;
        _front = _promised = _tail - 1;
        _turn = int.MaxValue;
    }

    /// <summary>Passes a point. Returns the next one, or null at the last.</summary>
    public TrafficMapPointData? Advance() => _way.Advance();

    /// <summary>
    /// Takes free ground in front of the vehicle, and gives up the ground behind it. Returns how far beyond the <see cref="TileMover.Anchor"/>
    /// the middle of the vehicle may come to rest, in units.
    /// </summary>
    public float TakeRoom(Vector3 anchor, Vector3 middle)
    {
        double at = GetAnchor(anchor);
        _tail = Math.Max(_tail, (int)Math.Ceiling(at - Vector3.Distance(anchor, middle) - halfLength));
        _way.Forget(_tail);

        WaitsFor = null;
        TakeGround(at + halfLength + LookAhead);
        return GivesWay ? float.MinValue : (float)(_front - halfLength - at);
    }

    /// <summary>Takes free ground up to a place. Where the promised way ends, the vehicle asks for more.</summary>
    void TakeGround(double end)
    {
        while (_front < end && (_front < _promised || AskForPromise()))
        {
            WaitsFor = FindOwner(_front + 1);
            if (WaitsFor is not null) break;
            _front++;
        }
    }

    /// <summary>
    /// Asks for the next promise. If others have to drive on at the same moment, they get theirs, too. Returns false when the vehicle gets no
    /// promise, because it has to wait for another vehicle or wants to stay.
    /// </summary>
    bool AskForPromise()
    {
        var plan = road.Plan;
        plan.Clear();
        var obstacle = FindObstacle(plan);
        foreach (var (vehicle, rest) in plan) vehicle._wanted = rest;

        // If the others can drive on without this vehicle, it waits until they have done so.
        obstacle ??= plan.Count == 1 || IsInWayOf(plan) ? FindSenior() : plan[1].Vehicle;
        if (obstacle is null)
        {
            foreach (var (vehicle, rest) in plan) vehicle.TakePromise(rest);
            return true;
        }

        // A vehicle that does not ask for more road is its own obstacle.
        WaitsFor = obstacle == this ? null : obstacle;
        if (WaitsFor is null) _turn = int.MaxValue;
        else if (!IsWaiting) _turn = road.DrawTurn() - _headStart;
        return false;
    }

    void TakePromise(int rest)
    {
        _promised = rest;
        _turn = int.MaxValue;
    }
}

/// <summary>A vehicle that can drive on, and the place where its nose will rest then.</summary>
public readonly record struct Departure(RightOfWay Vehicle, int Rest);
