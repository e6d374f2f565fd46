using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The way of one vehicle as numbered places, about one unit apart: what is still under it, and as much ahead as it has asked for.
/// Each point of the road is one of the places.
/// </summary>
public sealed class PlannedWay
{
    /// <summary>Places that lie farther behind are forgotten.</summary>
    const int LongestTrail = 64;

    readonly List<Place> _places = [];
    IGraphIterator? _iterator;
    int _forgotten;
    bool _hasEnd;

    /// <summary>The points ahead. The vehicle heads for the first.</summary>
    public List<PlannedPoint> Points { get; } = [];

    public Place this[int place] => _places[place - _forgotten];

    int Last => _forgotten + _places.Count - 1;

    /// <summary>A new way, from the tail of the vehicle to where it is drawn. The last place of this stretch is returned.</summary>
    public int Begin(Vector3 tail, Vector3 anchor)
    {
        _places.Clear();
        Points.Clear();
        _places.Add(new(tail, null));
        _forgotten = 0;
        Lead(anchor);
        return Last;
    }

    /// <summary>
    /// The vehicle takes another way beyond this point. If it was not to come there, it does so from where it is drawn. All places up to the turn,
    /// which is returned, keep their numbers: a vehicle may think of another way in every frame, and would lose the ground under it if each time
    /// shifted it a little.
    /// </summary>
    public int Turn(TrafficMapPointData point, IGraphIterator iterator, int passed, Vector3 anchor)
    {
        int known = Points.FindLastIndex(planned => planned.Point == point);
        int turn = known < 0 ? Math.Min(passed, Last) : Points[known].Place;
        _places.RemoveRange(turn + 1 - _forgotten, Last - turn);
        Points.RemoveRange(known + 1, Points.Count - known - 1);
        _iterator = iterator;
        _hasEnd = false;
        if (known < 0) Lead(point, anchor);
        else Points[known] = Points[known] with { Point = point };
        return turn;
    }

    /// <summary>Plans as far as the place. False when the way, with room to stand on its last point, ends before it.</summary>
    public bool Reaches(int place, float standingRoom)
    {
        while (Last < place && !_hasEnd)
        {
            if (PlanPoint()) continue;
            _hasEnd = true;
            Lead(this[Last].Position + standingRoom * Vector3.Normalize(this[Last].Position - this[Last - 1].Position));
        }

        return place <= Last;
    }

    /// <summary>The next point to head for, or null at the last.</summary>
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
        Points.Add(new(point, Last, density));
    }

    float Lead(Vector3 to) => Lead(to, this[Last].Position, null, null);

    /// <summary>Gives the number of places in a unit.</summary>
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

/// <param name="Crossing">the one on which it lies</param>
public readonly record struct Place(Vector3 Position, Crossing? Crossing)
{
    /// <summary>
    /// From the ground of one vehicle to the middle line of another. Between two crossings that lie side by side a car has just room enough.
    /// </summary>
    public const float Clearance = 0.95f;

    /// <summary>Two vehicles cannot own both.</summary>
    public bool Meets(Place other, float clearance) => IsNear(other.Position, clearance) || (Crossing is { IsNarrow: true } && Crossing == other.Crossing);

    public bool IsNear(Vector3 position, float distance) => Vector3.DistanceSquared(Position, position) < distance * distance;
}

/// <param name="Density">how many places there are in a unit of the way to this point</param>
public readonly record struct PlannedPoint(TrafficMapPointData Point, int Place, float Density);
