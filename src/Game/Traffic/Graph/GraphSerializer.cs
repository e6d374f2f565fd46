using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrevia.Game;

/// <summary>
/// Reads and writes files with graphs. A file first lists the points, and then the ids of the points that follow each point. Decimal numbers
/// are written as strings.
/// </summary>
public static class GraphSerializer
{
    /// <summary>
    /// Reads a graph. Throws when a value has the wrong type, when an id occurs twice, when the points or the links are missing, and when links
    /// begin at a missing point. A link that leads to a missing point is dropped.
    /// </summary>
    public static Graph LoadGraph(string json)
    {
        var file = JsonSerializer.Deserialize<GraphFile>(json);
        if (file is not { Points: not null, Links: not null }) throw new JsonException("A graph needs \"points\" and \"links\".");

        var graph = new Graph();
        foreach (var point in file.Points) graph.Add(Read(point));
        foreach (var (id, successors) in file.Links)
            foreach (var successor in successors.Select(graph.GetPointById).OfType<TrafficMapPointData>()) graph.Nodes[id].Next.Add(successor);
        return graph;
    }

    public static string Serialise(Graph graph)
    {
        var points = graph.Nodes.Values;
        var links = points.Where(point => point.Next.Count > 0).ToDictionary(point => point.Id, point => point.Next.ConvertAll(next => next.Id));
        return JsonSerializer.Serialize(new GraphFile([.. points.Select(Write)], links));
    }

    static TrafficMapPointData Read(FilePoint point) => new()
    {
        Id = point.Id,
        Speed = Number(point.Speed) ?? 0,
        SpeedChangeRate = Number(point.Rate) ?? 0,
        Position = ReadPosition(point.Position ?? ""),
        TransportType = point.Type,
        Tags = point.Tag ?? "",
        Angle = point.Angle,
        LockAngle = point.LockAngle,
    };

    static FilePoint Write(TrafficMapPointData point) => new(
        point.Id,
        Text(point.Speed),
        Text(point.SpeedChangeRate),
        $"{Text(point.Position.X)};{Text(point.Position.Y)};{Text(point.Position.Z)}",
        point.TransportType,
        point.Tags.Length > 0 ? point.Tags : null,
        point.Angle,
        point.LockAngle);

    static Vector3 ReadPosition(string text)
    {
        if (Array.ConvertAll(text.Split(';'), Number) is [{ } x, { } y, { } z]) return new(x, y, z);
        Log.Error($"Could not parse Vector3 from string {text}");
        return Vector3.Zero;
    }

    static float? Number(string? text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null;

    static string Text(float number) => number.ToString("0.0##", CultureInfo.InvariantCulture);

    sealed record GraphFile(
        [property: JsonPropertyName("points")] List<FilePoint>? Points,
        [property: JsonPropertyName("links")] Dictionary<int, List<int>>? Links);

    sealed record FilePoint(
        [property: JsonPropertyName("id")] int Id,
        [property: JsonPropertyName("s")] string? Speed,
        [property: JsonPropertyName("r")] string? Rate,
        [property: JsonPropertyName("p")] string? Position,
        [property: JsonPropertyName("tt")] TrafficTransportType Type,
        [property: JsonPropertyName("t"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] string? Tag,
        [property: JsonPropertyName("a"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] int Angle,
        [property: JsonPropertyName("la"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] int LockAngle);
}
