using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Who may drive to a point. Ambient cars keep to <see cref="All"/>.</summary>
public enum TrafficTransportType { All, Track, AirportStaffTransport }

/// <summary>Ground on which ways cross or turn, so that nobody should stand there who can help it.</summary>
/// <param name="IsNarrow">there is room for one vehicle at a time</param>
public sealed record Crossing(Rect Ground, bool IsNarrow)
{
    public bool Contains(Vector3 place) => Ground.Contains(new(place.X, place.Z));
}

/// <summary>A point of a <see cref="Graph"/>. Two points with the same id are the same point.</summary>
public sealed class TrafficMapPointData : IEquatable<TrafficMapPointData>
{
    public int Id { get; set; }

    /// <summary>World units a second at which vehicles approach it.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>The share of the gap to <see cref="Speed"/> that a vehicle closes in a second.</summary>
    public float SpeedChangeRate { get; init; } = 1;

    /// <summary>Kept for the files; nothing that moves reads it.</summary>
    public int Angle { get; init; }

    /// <summary>The name by which the game finds it; empty for most.</summary>
    public string Tags { get; set; } = "";

    /// <summary>Degrees between where an approaching vehicle goes and where it faces: 180 reverses.</summary>
    public int LockAngle { get; init; }

    public TrafficTransportType TransportType { get; init; }

    /// <summary>Null for most.</summary>
    public Crossing? Crossing { get; set; }
    public Vector3 Position { get; init; }

    /// <summary>The successors. Ambient cars prefer the first, and so does a search among equally short ways.</summary>
    public List<TrafficMapPointData> Next { get; } = [];

    public static bool operator ==(TrafficMapPointData? a, TrafficMapPointData? b) => a?.Id == b?.Id;
    public static bool operator !=(TrafficMapPointData? a, TrafficMapPointData? b) => a?.Id != b?.Id;

    public bool Equals(TrafficMapPointData? other) => this == other;
    public override bool Equals(object? obj) => Equals(obj as TrafficMapPointData);
    public override int GetHashCode() => Id;
    public override string ToString() => $"{Id} {Tags}";
}

/// <summary>Directed ways through points of the world.</summary>
public sealed class Graph
{
    /// <summary>By id, in the order in which they were added.</summary>
    public OrderedDictionary<int, TrafficMapPointData> Nodes { get; } = [];

    public void Add(TrafficMapPointData point) => Nodes.Add(point.Id, point);

    /// <summary>Of several with this tag, the one that was added first.</summary>
    public TrafficMapPointData? GetNodeByTag(string tag) => Nodes.Values.FirstOrDefault(point => point.Tags == tag);

    /// <summary>For a tag that the graph's file must have.</summary>
    public TrafficMapPointData GetRequiredNode(string tag) => GetNodeByTag(tag) ?? throw new KeyNotFoundException($"No traffic point has the tag {tag}.");

    /// <summary>Of several at the same distance, the one that was added last.</summary>
    public TrafficMapPointData? GetNearest(Vector3 position)
    {
        TrafficMapPointData? nearest = null;
        float least = float.MaxValue;
        foreach (var point in Nodes.Values)
        {
            float distance = Vector3.DistanceSquared(point.Position, position);
            if (distance > least) continue;
            least = distance;
            nearest = point;
        }

        return nearest;
    }

    public TrafficMapPointData? GetPointById(int id) => Nodes.GetValueOrDefault(id);

    public int GetMaxId() => Nodes.Keys.Max();

    public TrafficMapPointData GetFirstPoint() => Nodes.GetAt(0).Value;
}
