using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The way of one vehicle, as a row of numbered places about one unit apart. It begins below the vehicle or behind it, and is planned as far
/// ahead as the vehicle has asked for. Each point of the road is one of the places.
/// </summary>
public sealed class PlannedWay
{
    /// <summary>When there are this many places behind the vehicle, all of them are forgotten.</summary>
    const int LongestTrail = 64;

    readonly List<Place> _places = [];
    IGraphIterator? _iterator;
    int _forgotten;
    bool _hasEnd;

    /// <summary>The points ahead. The vehicle drives to the first.</summary>
    public List<PlannedPoint> Points { get; } = [];

    public Place this[int place] => _places[place - _forgotten];

    int Last => _forgotten + _places.Count - 1;

    /// <summary>
    /// Begins a new way, from the tail of the vehicle over its <see cref="TileMover.Anchor"/> to the first point. Returns the place of the anchor.
    /// </summary>
    public int Begin(Vector3 tail, Vector3 anchor, TrafficMapPointData first, IGraphIterator iterator)
    {
        _places.Clear();
        Points.Clear();
        _places.Add(new(tail, null));
        _forgotten = 0;
        Lead(anchor);
        int at = Last;
        _iterator = iterator;
        _hasEnd = false;
        Lead(first, anchor);
        return at;
    }

    /// <summary>
    /// Lets the vehicle take another way after this point. The places before the turn keep their numbers, because the vehicle knows by these
    /// numbers which ground it owns. Returns the place of the turn. Null when the point is not on the planned way.
    /// </summary>
    public int? Turn(TrafficMapPointData point, IGraphIterator iterator)
    {
        int known = Points.FindLastIndex(planned => planned.Point == point);
        if (known < 0) return null;
        int turn = Points[known].Place;
        _places.RemoveRange(turn + 1 - _forgotten, Last - turn);
        Points.RemoveRange(known + 1, Points.Count - known - 1);
        Points[known] = Points[known] with { Point = point };
        _iterator = iterator;
        _hasEnd = false;
        return turn;
    }

    /// <summary>
    /// Plans the way up to a place. Returns false when the way ends before this place. The way includes the room that the vehicle needs to
    /// stand on the last point.
    /// </summary>
    public bool TryPlan(int place, float standingRoom)
    {
        while (Last < place && !_hasEnd)
        {
            if (PlanPoint()) continue;
            _hasEnd = true;
            Lead(this[Last].Position + standingRoom * Vector3.Normalize(this[Last].Position - this[Last - 1].Position));
        }

        return place <= Last;
    }

    /// <summary>Passes a point. Returns the next one, or null at the last.</summary>
    public TrafficMapPointData? Advance()
    {
        if (Points.Count == 1 && (_hasEnd || !PlanPoint())) return null;
        Points.RemoveAt(0);
        return Points[0].Point;
    }

    public void Forget(int before)
    {
        if (before - _forgotten < LongestTrail) return;
        _places.RemoveRange(0, before - _forgotten);
        _forgotten = before;
    }

    bool PlanPoint()
    {
        if (_iterator!.GetNext(Points[^1].Point) is not { } next) return false;
        Lead(next, Points[^1].Point.Position);
        return true;
    }

    void Lead(TrafficMapPointData point, Vector3 from)
    {
        float density = Lead(point.Position, from, Points.Count > 0 ? Points[^1].Point.Crossing : null, point.Crossing);
        bool isInTurn = point.Crossing is not null && Points.Count > 0 && Points[^1].Point.Crossing == point.Crossing;
        Points.Add(new(point, Last, density, isInTurn));
    }

    float Lead(Vector3 to) => Lead(to, this[Last].Position, null, null);

    /// <summary>Adds places that lead to a point. Returns how many places there are in each unit of this stretch.</summary>
    float Lead(Vector3 to, Vector3 from, Crossing? crossing, Crossing? nextCrossing)
    {
        float length = Vector3.Distance(from, to);
        if (length < 0.01f) return 1;
        int count = Math.Max(1, (int)MathF.Round(length));
        for (int i = 1; i <= count; i++)
        {
            var position = Vector3.Lerp(from, to, (float)i / count);
            _places.Add(new(position, crossing?.Contains(position) is true ? crossing : nextCrossing?.Contains(position) is true ? nextCrossing : null));
        }

        return count / length;
    }
}

/// <param name="Crossing">the crossing on which the place lies; null for most places</param>
public readonly record struct Place(Vector3 Position, Crossing? Crossing)
{
    /// <summary>
    /// The least distance between the places of two vehicles, in units. With this value, a car has just enough room between two crossings that
    /// lie side by side.
    /// </summary>
    public const float Clearance = 0.95f;

    /// <summary>
    /// Whether this place and the other cannot belong to two different vehicles, because they lie too near to each other or on the same narrow
    /// crossing.
    /// </summary>
    public bool Meets(Place other, float clearance) => IsNear(other.Position, clearance) || (Crossing is { IsNarrow: true } && Crossing == other.Crossing);

    public bool IsNear(Vector3 position, float distance) => Vector3.DistanceSquared(Position, position) < distance * distance;
}

/// <param name="Density">the number of places in each unit of the way to this point</param>
/// <param name="IsInTurn">whether the way leads to this point from another one on the same crossing</param>
public readonly record struct PlannedPoint(TrafficMapPointData Point, int Place, float Density, bool IsInTurn);
