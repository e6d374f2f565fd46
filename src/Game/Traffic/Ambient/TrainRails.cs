using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A place on a line, with the speed that belongs to it.</summary>
public readonly record struct PointData(Vector3 Position, float Speed, float SpeedChangeRate);

/// <summary>A railway line with a sample for each unit of its length, so that a place is found without a search.</summary>
public sealed class TrainRails
{
    readonly List<PointData> _points = [];

    /// <summary>Follows the line from the point with the tag "ENTER", always by the first successor.</summary>
    public TrainRails(Graph graph)
    {
        var iterator = new TrafficIteratorFirstPoint();
        var from = graph.GetRequiredNode("ENTER");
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

    /// <summary>The length of the line.</summary>
    public float Distance { get; }

    /// <summary>The sample at the next whole unit.</summary>
    public PointData GetPoint(float distance) => _points[Math.Clamp((int)MathF.Ceiling(distance), 0, _points.Count - 1)];

    /// <summary>The place at this distance. Before the line it is the first sample, beyond the line the last.</summary>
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
