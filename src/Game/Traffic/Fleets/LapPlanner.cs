using System.Numerics;

namespace Ostrevia.Game;

public static class LapPlanner
{
    /// <summary>
    /// How much further from a building a vehicle may stop to avoid a stop on a crossing, in units. On a crossing, it would be in the way of
    /// all other vehicles.
    /// </summary>
    const float Detour = 4;

    /// <summary>
    /// Plans a lap. The vehicle always drives to the nearest building that is left, and then home. Buildings that cannot be reached are left
    /// out. Null when no way leads home.
    /// </summary>
    public static List<Leg>? Plan(Graph roads, TrafficMapPointData start, IEnumerable<MapObject> buildings, TrafficMapPointData home)
    {
        List<MapObject> left = [.. buildings];
        var kerbs = left.ConvertAll(building => KerbOf(roads, building.GetVisualCenter()));
        List<Leg> legs = [];
        while (left.Count > 0 && Astar.FindPath(start, kerbs) is { } path)
        {
            start = path[^1];
            int nearest = kerbs.IndexOf(start);
            legs.Add(new(left[nearest], path));
            left.RemoveAt(nearest);
            kerbs.RemoveAt(nearest);
        }

        return Astar.FindPath(start, home) is { } wayHome ? [.. legs, new(null, wayHome)] : null;
    }

    /// <summary>
    /// Finds the place where a vehicle stops for a building. It never stops in a bend or a dead end. If two vehicles did so in two bends that
    /// follow each other, neither could drive on.
    /// </summary>
    static TrafficMapPointData KerbOf(Graph roads, Vector3 building) =>
        roads.Nodes.Values.Where(point => point.Crossing is not { IsNarrow: true })
            .MinBy(point => Vector3.Distance(point.Position, building) + (point.Crossing is null ? 0 : Detour))!;
}
