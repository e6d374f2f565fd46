namespace Ostrevia.Game;

/// <summary>
/// Finds the way with the fewest steps, by a breadth-first search. A way includes its start and its end. Null means that there is no way. Even
/// in the largest city, a search takes only a fraction of a millisecond. So it is done at once, and nothing can change meanwhile.
/// </summary>
public static class Astar
{
    public static List<TrafficMapPointData>? FindPath(TrafficMapPointData start, TrafficMapPointData goal) => FindPath(start, [goal]);

    /// <summary>Finds the way to the nearest goal. If several goals are equally near, the first one in the list counts.</summary>
    public static List<TrafficMapPointData>? FindPath(TrafficMapPointData start, IReadOnlyList<TrafficMapPointData> goals) =>
        Search(start, goals, static (point, neighbours) => neighbours.AddRange(point.Next));

    /// <summary>
    /// Finds a way that only uses points open to all vehicles. Such a way never leads through the truck yard, the bus station or the tax
    /// office.
    /// </summary>
    public static List<TrafficMapPointData>? FindOpenPath(TrafficMapPointData start, TrafficMapPointData goal) =>
        Search(start, [goal], static (point, neighbours) =>
        {
            foreach (var next in point.Next)
                if (next.TransportType is TrafficTransportType.All) neighbours.Add(next);
        });

    /// <summary>Finds the way to the nearest goal. Only cells that are true can be used. The start itself may be false.</summary>
    public static List<(int X, int Y)>? FindPath(bool[,] grid, (int X, int Y) start, IReadOnlyList<(int X, int Y)> goals) =>
        Search(start, goals, (cell, neighbours) =>
        {
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(cell.X + 1, cell.Y), (cell.X - 1, cell.Y), (cell.X, cell.Y + 1), (cell.X, cell.Y - 1)])
                if (x >= 0 && y >= 0 && x < grid.GetLength(0) && y < grid.GetLength(1) && grid[x, y]) neighbours.Add((x, y));
        });

    static List<T>? Search<T>(T start, IReadOnlyList<T> goals, Action<T, List<T>> addNeighbours) where T : IEquatable<T>
    {
        var (cameFrom, reached, neighbours) = Notes<T>.Empty();
        cameFrom[start] = start;
        reached.Add(start);
        for (int next = 0; next < reached.Count;)
        {
            for (int i = 0; i < goals.Count; i++)
                if (cameFrom.ContainsKey(goals[i])) return PathTo(goals[i], cameFrom);

            // Goes one step further from all points that were reached in the last step.
            for (int end = reached.Count; next < end; next++)
            {
                neighbours.Clear();
                addNeighbours(reached[next], neighbours);
                foreach (var neighbour in neighbours)
                    if (cameFrom.TryAdd(neighbour, reached[next])) reached.Add(neighbour);
            }
        }

        return null;
    }

    static List<T> PathTo<T>(T goal, Dictionary<T, T> cameFrom) where T : IEquatable<T>
    {
        List<T> path = [goal];
        while (!cameFrom[path[^1]].Equals(path[^1])) path.Add(cameFrom[path[^1]]);
        path.Reverse();
        return path;
    }

    /// <summary>
    /// The lists that a search needs. Walkers and cars set off every second, so all searches on a thread share the same lists instead of
    /// creating new ones.
    /// </summary>
    sealed record Notes<T>(Dictionary<T, T> CameFrom, List<T> Reached, List<T> Neighbours) where T : notnull
    {
        [ThreadStatic] static Notes<T>? _ofThread;

        public static Notes<T> Empty()
        {
            _ofThread ??= new([], [], []);
            _ofThread.CameFrom.Clear();
            _ofThread.Reached.Clear();
            return _ofThread;
        }
    }
}
