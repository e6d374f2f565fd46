using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Chooses the way of one ambient car at each fork. The car prefers points that are open to all cars, and avoids points from which only closed
/// points follow. At the gate of the city, the car always leaves the city: only buses and collector cars turn round there.
/// </summary>
public sealed class TrafficGraphLogic(Random random) : IGraphIterator
{
    /// <summary>
    /// The chances at forks of two, three and four ways. A random number from 0 to 1 is compared with these limits: the first way whose limit
    /// is higher is taken. If no limit is higher, the last way is taken.
    /// </summary>
    static readonly float[][] Chances = [[0.7f], [0.6f, 0.8f], [0.6f, 0.7f, 0.8f]];

    readonly List<TrafficMapPointData> _open = [];
    TrafficMapPointData? _before;

    public TrafficMapPointData? GetNext(TrafficMapPointData point)
    {
        if (point.Id == RoadTileToTraffic.CityOut.Id) return point.Next.LastOrDefault();
        var before = _before;
        _before = point;
        _open.Clear();
        foreach (var next in point.Next)
            if (IsOpen(next) && (next.Next.Count == 0 || next.Next.Exists(IsOpen))) _open.Add(next);

        if (_open.Count == 0) return point.Next.Count > 0 ? point.Next[0] : null;
        if (_open.Count == 1 || _open.Count > Chances.Length + 1) return _open[0];
        bool isTurningLeft = before is not null && SubTile.ShareTile(before, point);
        return isTurningLeft ? Leftmost(point.Position - before!.Position) : Draw();
    }

    static bool IsOpen(TrafficMapPointData point) => point.TransportType is TrafficTransportType.All;

    TrafficMapPointData Draw()
    {
        float[] chances = Chances[_open.Count - 2];
        float drawn = random.NextSingle();
        int way = 0;
        while (way < chances.Length && drawn >= chances[way]) way++;
        return _open[way];
    }

    /// <summary>
    /// Finds the leftmost way. Cars that turn left use the same points in the middle of a crossing as the opposite lane. A random choice there
    /// could lead a car round in circles.
    /// </summary>
    TrafficMapPointData Leftmost(Vector3 heading)
    {
        var left = new Vector3(-heading.Z, 0, heading.X);
        var leftmost = _open[0];
        foreach (var next in _open)
            if (Vector3.Dot(next.Position - leftmost.Position, left) > 0) leftmost = next;
        return leftmost;
    }
}
