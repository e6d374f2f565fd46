using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>A place on a railway line, with the speed that trains have there.</summary>
public readonly record struct PointData(Vector3 Position, float Speed, float SpeedChangeRate);

/// <summary>A railway line. It stores one place for each unit of its length, so that the place of a train is found without a search.</summary>
public sealed class TrainRails
{
    readonly List<PointData> _points = [];

    /// <summary>Follows the line from the point with the tag <see cref="WaypointNames.RailStart"/>, always by the first successor.</summary>
    public TrainRails(Graph graph)
    {
        var iterator = new TrafficIteratorFirstPoint();
        var from = graph.GetRequiredNode(WaypointNames.RailStart);
        HashSet<TrafficMapPointData> passed = [from];
        while (iterator.GetNext(from) is { } to)
        {
            if (!passed.Add(to)) throw new InvalidDataException($"The rails lead back to the point {to}.");
            float length = Vector3.Distance(from.Position, to.Position);
            while (_points.Count < Distance + length) _points.Add(Between(from, to, (_points.Count - Distance) / length));
            Distance += length;
            from = to;
        }

        if (_points.Count == 0) throw new InvalidDataException("The rails have no length.");
    }

    /// <summary>The length of the line, in units.</summary>
    public float Distance { get; }

    /// <summary>Returns the stored place at this distance, rounded up to a whole unit.</summary>
    public PointData GetPoint(float distance) => _points[Math.Clamp((int)MathF.Ceiling(distance), 0, _points.Count - 1)];

    /// <summary>
    /// Returns the position at this distance from the start of the line. Before the start it is the first stored place, and beyond the end the
    /// last one.
    /// </summary>
    public Vector3 GetPosition(float distance)
    {
        int before = Math.Clamp((int)distance, 0, _points.Count - 1);
        return Vector3.Lerp(_points[before].Position, GetPoint(distance).Position, Math.Clamp(distance - before, 0, 1));
    }

    static PointData Between(TrafficMapPointData from, TrafficMapPointData to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        float.Lerp(from.Speed, to.Speed, share),
        float.Lerp(from.SpeedChangeRate, to.SpeedChangeRate, share));
}
