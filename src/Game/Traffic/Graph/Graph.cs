using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Says which vehicles may use a point. Ambient cars keep to points for <see cref="All"/> where they can.</summary>
public enum TrafficTransportType { All, Track, AirportStaffTransport }

/// <summary>An area on which ways cross or turn. A vehicle should not stop there if it can avoid it.</summary>
/// <param name="IsNarrow">whether there is room for only one vehicle at a time</param>
public sealed record Crossing(Rect Ground, bool IsNarrow)
{
    public bool Contains(Vector3 place) => Ground.Contains(new(place.X, place.Z));
}

/// <summary>A point of a <see cref="Graph"/>. Two points with the same id count as the same point.</summary>
public sealed class TrafficMapPointData : IEquatable<TrafficMapPointData>
{
    public int Id { get; set; }

    /// <summary>The usual speed at which vehicles approach the point, in units a second.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>How quickly vehicles reach the <see cref="Speed"/> of the point. At twice the rate, they need half the time.</summary>
    public float SpeedChangeRate { get; init; } = 1;

    /// <summary>A number from the graph files. Nothing in the game uses it.</summary>
    public int Angle { get; init; }

    /// <summary>The name by which the game can find the point. It is empty for most points of the graph files.</summary>
    public string Tags { get; set; } = "";

    /// <summary>
    /// The angle between the direction in which a vehicle moves towards the point and the direction in which it looks, in degrees. At 180 the
    /// vehicle drives backwards.
    /// </summary>
    public int LockAngle { get; init; }

    public TrafficTransportType TransportType { get; init; }

    /// <summary>The crossing on which the point lies. Null when the point lies on no crossing.</summary>
    public Crossing? Crossing { get; set; }
    public Vector3 Position { get; set; }

    /// <summary>
    /// The points that follow this point. Their order matters: ambient cars prefer the first, and so does a search among equally short ways.
    /// </summary>
    public List<TrafficMapPointData> Next { get; } = [];

    public static bool operator ==(TrafficMapPointData? a, TrafficMapPointData? b) => a?.Id == b?.Id;
    public static bool operator !=(TrafficMapPointData? a, TrafficMapPointData? b) => a?.Id != b?.Id;

    /// <summary>Copies the point without the points that follow it.</summary>
    public TrafficMapPointData Clone() => new()
    {
        Id = Id,
        Speed = Speed,
        SpeedChangeRate = SpeedChangeRate,
        Angle = Angle,
        Tags = Tags,
        LockAngle = LockAngle,
        TransportType = TransportType,
        Crossing = Crossing,
        Position = Position,
    };

    public bool Equals(TrafficMapPointData? other) => this == other;
    public override bool Equals(object? obj) => Equals(obj as TrafficMapPointData);
    public override int GetHashCode() => Id;
    public override string ToString() => $"{Id} {Tags}";
}

/// <summary>A network of ways. It consists of points in the world, and each point knows the points that follow it.</summary>
public sealed class Graph
{
    /// <summary>All points by their ids, in the order in which they were added.</summary>
    public OrderedDictionary<int, TrafficMapPointData> Nodes { get; } = [];

    public void Add(TrafficMapPointData point) => Nodes.Add(point.Id, point);

    /// <summary>Finds the point with this tag. If several points have the tag, the one that was added first counts.</summary>
    public TrafficMapPointData? GetNodeByTag(string tag) => Nodes.Values.FirstOrDefault(point => point.Tags == tag);

    /// <summary>Finds the point with a tag that the graph's file must contain. Throws when there is no such point.</summary>
    public TrafficMapPointData GetRequiredNode(string tag) => GetNodeByTag(tag) ?? throw new KeyNotFoundException($"No traffic point has the tag {tag}.");

    /// <summary>Finds the point nearest to a place. If several points are equally near, the one that was added last counts.</summary>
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

    /// <summary>Returns the first successor of the first point. Nothing in the game uses this method.</summary>
    public TrafficMapPointData GetSecondPoint() => GetFirstPoint().Next[0];
}
