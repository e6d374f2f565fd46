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
    /// each other, each gets what it waits for, so that they go on together.
    /// </summary>
    public bool TryMove(object traveler, int from, int to)
    {
        // Since the ring went on it may have chosen another way.
        if (_wanted.TryGetValue(traveler, out int given) && given != to) Release(traveler, given);

        if (IsBusy(traveler, to))
        {
            _wanted[traveler] = to;
            if (!IsInRing(traveler)) return false;
            TurnRing(traveler);
        }

        Release(traveler, from);
        Take(traveler, to);
        return true;
    }

    bool IsInRing(object traveler)
    {
        var waiting = traveler;
        for (int asked = 0; asked <= _wanted.Count; asked++)
        {
            if (!_wanted.TryGetValue(waiting, out int point) || !_points.TryGetValue(point, out var holder)) return false;
            if (holder == traveler) return true;
            waiting = holder;
        }

        return false;
    }

    void TurnRing(object traveler)
    {
        var waiting = traveler;
        do
        {
            int point = _wanted[waiting];
            var holder = _points[point];
            Take(waiting, point);
            waiting = holder;
        }
        while (waiting != traveler);
    }
}
