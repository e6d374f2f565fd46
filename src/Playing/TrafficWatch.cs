using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Playing;

/// <summary>
/// Watches everything that drives on the roads: how long each vehicle stands because of another vehicle, and whether two vehicles are in one
/// place.
/// </summary>
public sealed class TrafficWatch(PlayedGame game)
{
    /// <summary>
    /// The outline of each vehicle is made smaller by this much on every side, in units, because the body is rounder than the rectangle around
    /// it.
    /// </summary>
    const float Rounding = 0.3f;

    readonly Dictionary<Entity, Rect> _shapes = [];
    readonly Dictionary<RightOfWay, Stand> _stands = [];
    HashSet<(RightOfWay, RightOfWay)> _touching = [];
    double _lastLook = game.Stage.Now;

    /// <summary>
    /// The longest time that a vehicle stood because of the traffic. The time in which the first vehicle of its queue loads at a building does
    /// not count: ten people take six seconds to board a bus, however well the traffic flows.
    /// </summary>
    public (double Seconds, string Where) LongestStand { get; private set; } = (0, "");

    /// <summary>
    /// The longest time that a vehicle stood because of other vehicles, in seconds. The time counts even if the first vehicle of the queue was
    /// loading at a building.
    /// </summary>
    public double LongestStandInAll { get; private set; }

    /// <summary>
    /// The pairs of vehicles that were seen in one place, by the names of their two kinds. Each value says when and where such a pair was first
    /// seen.
    /// </summary>
    public Dictionary<string, string> Overlaps { get; } = [];

    BusyPoints Road => game.Get<BusyPoints>();

    public void Look()
    {
        double passed = game.Stage.Now - _lastLook;
        _lastLook = game.Stage.Now;
        var loading = FindLoading();
        foreach (var vehicle in Road.Vehicles)
        {
            var place = BodyOf(vehicle).Position;
            bool isHeldUp = vehicle.WaitsFor is not null || vehicle.GivesWay;
            if (!isHeldUp || !_stands.TryGetValue(vehicle, out var stand) || Vector3.Distance(stand.Place, place) > 0.1f)
            {
                _stands[vehicle] = new(place, Seconds: 0, SecondsInTraffic: 0);
                continue;
            }

            double inTraffic = loading.Contains(vehicle.FirstOfQueue.Traveller) ? 0 : passed;
            _stands[vehicle] = stand = new(stand.Place, stand.Seconds + passed, stand.SecondsInTraffic + inTraffic);
            LongestStandInAll = Math.Max(LongestStandInAll, stand.Seconds);
            if (stand.SecondsInTraffic > LongestStand.Seconds)
                LongestStand = (stand.SecondsInTraffic, $"at {game.Stage.Now:F0} s: {string.Join(" behind ", Queue(vehicle))}");
        }
    }

    /// <summary>Notes the vehicles that touch each other, and already did so at the last look.</summary>
    public void LookForOverlaps()
    {
        HashSet<(RightOfWay, RightOfWay)> touching = [];
        var seen = Road.Vehicles.Where(vehicle => !vehicle.GivesWay && BodyOf(vehicle) is { Active: true, LocalScale.X: > 0.9f }).ToList();
        for (int i = 0; i < seen.Count; i++)
            for (int j = 0; j < i; j++)
                if (Touch(seen[i], seen[j])) touching.Add((seen[i], seen[j]));

        // In a bend, the corners of two vehicles may touch for a moment.
        foreach (var (one, other) in touching.Intersect(_touching)) Note(one, other);
        _touching = touching;
    }

    /// <summary>Finds the buses that board passengers and the collector cars that wait for their officer.</summary>
    HashSet<object> FindLoading() =>
    [
        .. game.Get<ICityBusSystem>().Vehicles.Where(bus => bus.IsLoading).Select(bus => bus.KeyObject),
        .. game.Get<ITaxCollectorSystem>().Vehicles.Where(car => car.IsLoading).Select(car => car.KeyObject),
    ];

    static Node3D BodyOf(RightOfWay vehicle) => ((KeyObject)vehicle.Traveller).MapObject!.Transform;

    static Vector3 RightOf(Node3D body) => Vector3.Transform(Vector3.UnitX, body.Rotation);

    static string Name(RightOfWay vehicle) => ((KeyObject)vehicle.Traveller).Entity.Name;

    static IEnumerable<string> Queue(RightOfWay last)
    {
        var vehicle = last;
        for (int asked = 0; asked < 9 && vehicle is not null; asked++, vehicle = vehicle.WaitsFor)
            yield return $"{Name(vehicle)} {BodyOf(vehicle).Position:F0}";
    }

    void Note(RightOfWay one, RightOfWay other) =>
        Overlaps.TryAdd($"{Name(one)} and {Name(other)}", $"at {game.Stage.Now:F1} s, {BodyOf(one).Position:F1} and {BodyOf(other).Position:F1}");

    /// <summary>
    /// Whether the outlines of two vehicles touch. They do not touch if a straight line along a side of one of them fits between them.
    /// </summary>
    bool Touch(RightOfWay one, RightOfWay other)
    {
        Node3D a = BodyOf(one), b = BodyOf(other);
        if (Vector3.Distance(a.Position, b.Position) > 9) return false;
        Rect shapeA = ShapeOf(one), shapeB = ShapeOf(other);
        var apart = MiddleOf(b, shapeB) - MiddleOf(a, shapeA);
        return ((Vector3[])[a.Forward, RightOf(a), b.Forward, RightOf(b)])
            .All(side => MathF.Abs(Vector3.Dot(apart, side)) < Reach(a, shapeA, side) + Reach(b, shapeB, side));

        static Vector3 MiddleOf(Node3D body, Rect shape) => body.Position + shape.Centre.X * RightOf(body) + shape.Centre.Y * body.Forward;

        static float Reach(Node3D body, Rect shape, Vector3 side) =>
            (shape.Width * MathF.Abs(Vector3.Dot(RightOf(body), side)) + shape.Height * MathF.Abs(Vector3.Dot(body.Forward, side))) / 2;
    }

    /// <summary>Returns the outline of a vehicle from above, with its front at the top.</summary>
    Rect ShapeOf(RightOfWay vehicle)
    {
        var thing = (KeyObject)vehicle.Traveller;
        if (_shapes.TryGetValue(thing.Entity, out var known)) return known;
        var mesh = ((ModelNode)thing.MapObject!.ViewTransform!).Pieces[0].Mesh.Fine;
        var corners = mesh.Vertices.Select(vertex => new Vector2(vertex.Position.X, vertex.Position.Z));
        return _shapes[thing.Entity] = Rect.Between(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)).Grow(-Rounding);
    }

    /// <summary>How long a vehicle has stood at a place because of others.</summary>
    readonly record struct Stand(Vector3 Place, double Seconds, double SecondsInTraffic);
}
