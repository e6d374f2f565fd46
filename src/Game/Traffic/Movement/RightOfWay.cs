using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Decides, and nothing else does, how far a vehicle may drive. A vehicle owns the ground from its tail to where its nose may come to rest.
/// No two own the same ground, so none stands on another. A vehicle takes more ground only up to the next place where it can stand without
/// being in the way of others: a crossing is taken whole, with room beyond it, or not at all.
/// <para>
/// No ring of waiting vehicles lasts. A vehicle that stands before taken ground waits for one other, and that one may wait for a third. Whoever
/// follows them comes in the end to a vehicle that waits for none, and drives on by itself, or comes round in a ring. In a ring the first that
/// loses patience makes itself small and gives up its ground, and does not come back before the one that waited for it has gone on. So each
/// time a ring has lasted a few seconds, a vehicle is let out of it and another passes.
/// </para>
/// </summary>
public sealed class RightOfWay(BusyPoints road, object traveller, float halfLength)
{
    /// <summary>A vehicle owns so much more than it needs to stand: the fastest drives less in one frame.</summary>
    const float LookAhead = 4;

    /// <summary>In this time one of the ring may choose another way.</summary>
    const float PatienceSeconds = 2, LongWaitSeconds = 2;

    /// <summary>From one side to the other.</summary>
    const int LargestCrossing = 6;

    readonly PlannedWay _way = new();

    /// <summary>Where streets lie side by side and all is one crossing, a vehicle has to stand on it.</summary>
    readonly int _longestCrossing = (int)(10 + 4 * halfLength);

    /// <summary>Nose and tail of a long truck leave the way in a bend. The lanes of the city have no room for that, and it never goes there.</summary>
    readonly float _swing = halfLength > 3 ? 0.8f : 0;

    /// <summary>The first and the last place that it owns.</summary>
    int _tail, _front;

    Vector3 _middle;
    (RightOfWay Vehicle, int Front)? _letsPass;
    bool _stands;
    float _waited, _patience = PatienceSeconds;

    /// <summary>The last place that it would take next, and its number among those who wait: the lowest has waited longest.</summary>
    int _wanted, _turn = int.MaxValue;

    public object Traveller => traveller;

    /// <summary>It is small, owns no ground, and others drive over its place.</summary>
    public bool GivesWay { get; private set; }

    /// <summary>The vehicle because of which it stands.</summary>
    public RightOfWay? WaitsFor { get; private set; }

    /// <summary>It comes onto the road, small if another is on its place, or takes another way than it had.</summary>
    public void Follow(Vector3 middle, Vector3 forward, Vector3 anchor, TrafficMapPointData first, IGraphIterator iterator)
    {
        WaitsFor = null;
        _stands = true;
        if (road.Vehicles.Contains(this))
        {
            if (_way.TurnAtNextPoint(first, iterator)) _front = Math.Min(_front, _way.Points[0].Place);
            else
            {
                _front = (int)MathF.Round(GetAnchor(anchor));
                _way.Turn(_front, anchor, first, iterator);
            }

            if (!GivesWay) TakeGround(GetAnchor(anchor));
            return;
        }

        bool stoodHere = road.Enter(this);
        int at = _way.Begin(middle - (int)halfLength * forward, anchor);
        _tail = 0;
        _middle = middle;
        _turn = int.MaxValue;
        _way.Turn(at, anchor, first, iterator);
        GivesWay = TakePlace(at) is not null && !stoodHere;
    }

    public void Leave()
    {
        road.Leave(this);
        WaitsFor = null;
        _letsPass = null;
        GivesWay = false;
    }

    /// <summary>The next point to head for, or null at the last.</summary>
    public TrafficMapPointData? Advance() => _way.Advance();

    /// <summary>How far beyond its anchor the middle of the vehicle may come to rest.</summary>
    public float GetRoom(Vector3 anchor, Vector3 middle, float dt)
    {
        _stands = middle == _middle;
        if (!_stands) _patience = PatienceSeconds;
        float at = GetAnchor(anchor);
        float middleAt = at - Vector3.Distance(anchor, middle);
        _middle = middle;
        _tail = Math.Max(_tail, (int)MathF.Ceiling(middleAt - halfLength));
        _way.Forget(_tail);

        if (GivesWay)
        {
            if (IsLettingPass()) return float.MinValue;
            _letsPass = null;
            WaitsFor = TakePlace(middleAt);
            if (WaitsFor is not null) return float.MinValue;
            GivesWay = false;
        }

        int before = _front;
        var other = TakeGround(at);
        WaitsFor = _stands && _front == before ? other : null;
        if (WaitsFor is not null && _turn == int.MaxValue) _turn = road.DrawTurn();
        _waited = WaitsFor is null ? 0 : _waited + dt;
        if (_waited > _patience && FindLastBefore(this) is { } last)
        {
            GivesWay = true;
            _letsPass = (last, last._front);

            // In the next ring it is another's turn.
            _patience = 3 * PatienceSeconds;
            _waited = 0;
            WaitsFor = null;
        }

        return _front - halfLength - at;
    }

    /// <summary>True for all places so near to the ground of this vehicle.</summary>
    public bool IsNear(Vector3 place, float distance)
    {
        for (int own = _tail; own <= _front && !GivesWay; own++)
            if (_way[own].IsNear(place, distance)) return true;
        return false;
    }

    float GetAnchor(Vector3 anchor)
    {
        var (point, place, density) = _way.Points[0];
        return place - density * Vector3.Distance(anchor, point.Position);
    }

    /// <summary>The vehicle because of which it gets no more; null also before a point that the game keeps closed.</summary>
    RightOfWay? TakeGround(float anchor)
    {
        while (_front < anchor + halfLength + LookAhead)
        {
            int stand = FindNextStand();
            if (stand == _front || IsClosed(stand)) return null;
            _wanted = stand;
            if (FindOwner(_front + 1, stand) is { } owner) return owner;
            if (FindSenior(stand) is { } senior) return senior;
            _front = stand;
            _turn = int.MaxValue;
        }

        return null;
    }

    int FindNextStand()
    {
        int stand = _front + 1;
        for (int at = stand; at <= stand; at++)
        {
            if (!_way.Reaches(at, halfLength)) return at - 1;
            if (_way[at].Crossing is not null) stand = Math.Min(at + 1 + (int)(2 * halfLength), _front + _longestCrossing);
        }

        return stand;
    }

    bool IsClosed(int stand)
    {
        foreach (var (point, place, _) in _way.Points)
            if (place > _front && place <= stand && road.IsBusy(traveller, point.Id)) return true;
        return false;
    }

    RightOfWay? FindOwner(int from, int to)
    {
        foreach (var other in road.Vehicles)
            if (other != this && !other.GivesWay && Meets(from, to, other, other._tail, other._front)) return other;
        return null;
    }

    /// <summary>
    /// The vehicle that has waited longer, and goes first over a crossing: as soon as the one before it drives on, or after a long time.
    /// It never does so before one for which it waits itself. But one that gave way gets its place back as soon as the owner has left it.
    /// </summary>
    RightOfWay? FindSenior(int stand)
    {
        foreach (var other in road.Vehicles)
        {
            if (other.WaitsFor is not { } before || other == this) continue;
            bool isNext = other.GivesWay || (stand > _front + 1 && other._turn < _turn && (other._waited > LongWaitSeconds || !before._stands));
            var (from, to) = other.GivesWay ? (other._tail, other._front) : (other._front + 1, other._wanted);
            if (isNext && Meets(_front + 1, stand, other, from, to) && (other.GivesWay || other.FindLastBefore(this) is null)) return other;
        }

        return null;
    }

    /// <summary>Whether a stretch of its way meets a stretch of another's.</summary>
    bool Meets(int from, int to, RightOfWay other, int othersFrom, int othersTo)
    {
        float clearance = Place.Clearance + _swing + other._swing;
        int reach = to - from + othersTo - othersFrom + LargestCrossing;
        if (!_way[from].IsNear(other._way[othersFrom].Position, reach)) return false;
        for (int own = from; own <= to; own++)
            for (int others = othersFrom; others <= othersTo; others++)
                if (_way[own].Meets(other._way[others], clearance)) return true;
        return false;
    }

    /// <summary>Takes just the ground under the vehicle, and finds who still owns some of it.</summary>
    RightOfWay? TakePlace(float middle)
    {
        _front = (int)(middle + halfLength);
        while (!_way.Reaches(_front, halfLength)) _front--;
        return FindOwner(_tail, _front);
    }

    bool IsLettingPass() =>
        _letsPass is var (other, front) && other._front == front && !other.GivesWay && road.Vehicles.Contains(other);

    /// <summary>Who waits for the goal, among those for whom this one waits directly or by way of others.</summary>
    RightOfWay? FindLastBefore(RightOfWay goal)
    {
        var last = this;
        for (int asked = 0; asked < road.Vehicles.Count && last.WaitsFor is { } next; asked++)
        {
            if (next == goal) return last;
            last = next;
        }

        return null;
    }
}
