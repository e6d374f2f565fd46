using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Nothing in the game uses this class at present.</summary>
public static class GraphUtils
{
    /// <summary>Reads a graph and moves all its points.</summary>
    public static Graph CreateWithOffset(string json, Vector3 offset)
    {
        var graph = GraphSerializer.LoadGraph(json);
        foreach (var point in graph.Nodes.Values) point.Position += offset;
        return graph;
    }
}

/// <summary>Nothing in the game uses this class at present.</summary>
public static class MergeToTraffic
{
    /// <summary>
    /// Adds copies of all points of the source to the result, under new ids. Then a way leads from the result's point with the tag keyResult to
    /// the point with the tag keyCity.
    /// </summary>
    public static void MergeGraph(Graph source, Graph result, string keyCity, string keyResult)
    {
        int offset = result.GetMaxId() + 1;
        foreach (var point in source.Nodes.Values)
        {
            var copy = point.Clone();
            copy.Id += offset;
            result.Add(copy);
        }

        foreach (var point in source.Nodes.Values)
            result.Nodes[point.Id + offset].Next.AddRange(point.Next.Select(next => result.Nodes[next.Id + offset]));
        result.GetRequiredNode(keyResult).Next.Add(result.GetRequiredNode(keyCity));
    }
}
