namespace Ostrevia.Game;

public static class LapPlanner
{
    /// <summary>Leads to each building that can be reached once, always to the nearest next, and then home. Null without a way home.</summary>
    public static List<Leg>? Plan(Graph roads, TrafficMapPointData start, IEnumerable<MapObject> buildings, TrafficMapPointData home)
    {
        List<MapObject> left = [.. buildings];
        var kerbs = left.ConvertAll(building => roads.GetNearest(building.GetVisualCenter())!);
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
}
