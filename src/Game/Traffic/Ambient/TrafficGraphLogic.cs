using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Chooses the way of one ambient car at each fork. It takes only points that are open to all cars and do not lead only to closed ones. At the
/// gate of the city, an ambient car leaves: only the city's own vehicles turn round there.
/// </summary>
public sealed class TrafficGraphLogic(Random random) : IGraphIterator
{
    /// <summary>The chances at forks of two, three and four ways. The first way whose number is above a random one is taken.</summary>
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
    /// The leftmost way. Left turns and the opposite lane share the middle of a crossing, so another random choice there could lead the car
    /// round in circles.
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
