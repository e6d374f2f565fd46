namespace Ostrevia.Game;

/// <summary>Which traveller holds which point of the road graph, so that no two head for the same one.</summary>
public sealed class BusyPoints
{
    readonly Dictionary<int, object> _points = [];

    /// <summary>The point that each waiting traveller wants.</summary>
    readonly Dictionary<object, int> _wanted = new(ReferenceEqualityComparer.Instance);

    public IReadOnlyDictionary<int, object> Points => _points;

    /// <summary>The trucks that are driving, each with the road that it claims.</summary>
    public List<RightOfWay> Trucks { get; } = [];

    public void Clear()
    {
        _points.Clear();
        _wanted.Clear();
    }

    public bool IsBusy(object ignoredTraveler, int point) => _points.TryGetValue(point, out var holder) && holder != ignoredTraveler;

    public bool TryTake(object traveler, int point)
    {
        if (IsBusy(traveler, point)) return false;
        Take(traveler, point);
        return true;
    }

    /// <summary>Whoever held it.</summary>
    public void Take(object traveler, int point) => _points[point] = traveler;

    /// <summary>Only if the traveller holds it. It no longer waits for another, either.</summary>
    public void Release(object traveler, int point)
    {
        if (!IsBusy(traveler, point)) _points.Remove(point);
        _wanted.Remove(traveler);
    }

    /// <summary>
    /// Gives up one point for the next, or notes that the traveller waits for it. In a ring of travellers that all wait for
    /// each other, the one that closes the ring goes on.
    /// </summary>
    public bool TryMove(object traveler, int from, int to)
    {
        if (IsBusy(traveler, to) && !ClosesRing(traveler, to))
        {
            _wanted[traveler] = to;
            return false;
        }

        Release(traveler, from);
        Take(traveler, to);
        return true;
    }

    bool ClosesRing(object traveler, int point)
    {
        for (int asked = 0; asked <= _wanted.Count && _points.TryGetValue(point, out var holder); asked++)
        {
            if (holder == traveler) return true;
            if (!_wanted.TryGetValue(holder, out point)) return false;
        }

        return false;
    }
}
