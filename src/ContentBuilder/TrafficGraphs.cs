using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

/// <summary>Makes the graph files from the ways of the ground plan, so that vehicles drive where the paving and the rails lie.</summary>
static class TrafficGraphs
{
    /// <summary>
    /// The shortest and the longest distance between neighbouring points of most roads, in units. Points with a name and the ends of ways may
    /// lie closer together.
    /// </summary>
    const float ShortestOnRoad = 2.4f, LongestOnRoad = 6;

    // The speed for each kind of way, in units a second, and the rate at which vehicles reach it. A truck on a trip takes half of each speed
    // and a tenth of each rate.
    static readonly Style Highway = new(Speed: 12, Rate: 5, TrafficTransportType.All);
    static readonly Style HighwayLoop = Highway with { Speed = 20 };
    static readonly Style Yard = new(Speed: 8, Rate: 8, TrafficTransportType.Track);
    static readonly Style Station = new(Speed: 7, Rate: 2, TrafficTransportType.AirportStaffTransport, Shortest: 0.8f);
    static readonly Style Rails = new(Speed: 14, Rate: 0.5f, TrafficTransportType.All, RailPlan.RailTop, Shortest: 0, Longest: float.MaxValue);

    public static void Write(string assets)
    {
        string folder = Directory.CreateDirectory(Path.Combine(assets, "traffic")).FullName;
        Write("traffic_highway", [.. All(RoadPlan.Highway, Highway), (RoadPlan.HighwayLoop, HighwayLoop), .. All(RoadPlan.HighwayExits, Yard)]);
        Write("traffic_truck", All(RoadPlan.Yard, Yard));
        Write("bus_station", All(RoadPlan.BusStation, Station));
        Write("tax_station", All(RoadPlan.TaxStation, Station));
        Write("train_r", [(RailPlan.Right, Rails)]);
        Write("train_l", [(RailPlan.Left, Rails)]);
        Write("train_t", [(RailPlan.Airport, Rails)]);

        void Write(string name, (Way Way, Style Style)[] ways) =>
            File.WriteAllText(Path.Combine(folder, $"{name}.json"), GraphSerializer.Serialise(Join(ways)));
    }

    static (Way, Style)[] All(Way[] ways, Style style) => Array.ConvertAll(ways, way => (way, style));

    static Graph Join((Way Way, Style Style)[] ways)
    {
        var ends = ways.SelectMany(line => (Vector2[])[line.Way.Start.Place, line.Way.End.Place]).ToHashSet();
        var graph = new Graph();
        Dictionary<Vector2, TrafficMapPointData> junctions = [];
        foreach (var (way, style) in ways)
        {
            TrafficMapPointData? before = null;
            foreach (var waypoint in Spread(Thin(way, ends, style.Shortest), style.Longest))
            {
                if (!junctions.TryGetValue(waypoint.Place, out var point))
                {
                    point = style.MakePoint(graph.Nodes.Count + 1, waypoint);
                    graph.Add(point);
                    if (ends.Contains(waypoint.Place)) junctions.Add(waypoint.Place, point);
                }

                before?.Next.Add(point);
                before = point;
            }
        }

        return graph;
    }

    /// <summary>Leaves out points that lie too close together in bends. Named points and the ends of ways stay.</summary>
    static List<Waypoint> Thin(Way way, HashSet<Vector2> ends, float shortest)
    {
        List<Waypoint> kept = [];
        foreach (var point in way.Points)
        {
            bool isClose = kept.Count > 0 && Vector2.Distance(kept[^1].Place, point.Place) < shortest;
            if (isClose && MustStay(point) && !MustStay(kept[^1])) kept[^1] = point;
            else if (!isClose || MustStay(point)) kept.Add(point);
        }

        return kept;

        bool MustStay(Waypoint point) => point.Name is not null || ends.Contains(point.Place);
    }

    /// <summary>Adds points between two points that lie too far apart.</summary>
    static IEnumerable<Waypoint> Spread(List<Waypoint> points, float longest)
    {
        yield return points[0];
        foreach (var (from, to) in points.Zip(points.Skip(1)))
        {
            int pieces = (int)MathF.Ceiling(Vector2.Distance(from.Place, to.Place) / longest);
            for (int piece = 1; piece < pieces; piece++)
            {
                var place = Vector2.Lerp(from.Place, to.Place, (float)piece / pieces);
                yield return new(place.X, place.Y);
            }

            yield return to;
        }
    }

    sealed record Style(float Speed, float Rate, TrafficTransportType Type, float Height = 0, float Shortest = ShortestOnRoad, float Longest = LongestOnRoad)
    {
        public TrafficMapPointData MakePoint(int id, Waypoint waypoint) => new()
        {
            Id = id,
            Position = new(waypoint.X, Height, waypoint.Z),
            Tags = waypoint.Name ?? "",
            Speed = Speed,
            SpeedChangeRate = Rate,
            TransportType = Type,
        };
    }
}
