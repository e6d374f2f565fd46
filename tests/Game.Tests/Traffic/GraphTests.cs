/*
 * Checks the road graph in its JSON form, in the merging of one graph into another, and as a
 * running game builds it from its roads. The first three tests need only JSON literals. The last
 * two start a PlayedGame, look up nodes by name and ask Astar for a path, so they fail when no way
 * leads from one node to the other.
 */
using System.Numerics;
using System.Text.Json;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class GraphTests
{
    [Fact]
    public void AGraphFileIsReadAsItWasWritten()
    {
        const string json = """
            {"points":[{"id":7,"s":"2.5","r":"1e-1","p":"1;0;-3.5","tt":1,"t":"in","la":180},{"id":3,"p":"0;0;0"}],"links":{"7":[99,3]}}
            """;

        // Reading, writing and reading again puts the writer under test too: a field that
        // Serialise dropped would come back as its default.
        var graph = GraphSerializer.LoadGraph(GraphSerializer.Serialise(GraphSerializer.LoadGraph(json)));

        var first = graph.GetFirstPoint();
        Assert.Equal((7, 2.5f, 0.1f, "in", 180), (first.Id, first.Speed, first.SpeedChangeRate, first.Tags, first.LockAngle));
        Assert.Equal((new Vector3(1, 0, -3.5f), TrafficTransportType.Track), (first.Position, first.TransportType));
        // The file links point 7 to 99 and 3. No point 99 exists, so Single proves that the
        // dangling link is dropped. Point 3 has no "s" and gets speed 0.
        Assert.Equal((3, 0f), (first.Next.Single().Id, first.Next.Single().Speed));
    }

    /// <summary>
    /// The cases lack the links, have a fractional id, and have a link key that is no number.
    /// Assert.Throws wants exactly JsonException, so a FormatException let through would fail.
    /// </summary>
    [Theory]
    [InlineData("""{"points":[]}""")]
    [InlineData("""{"points":[{"id":1.5,"p":"0;0;0"}],"links":{}}""")]
    [InlineData("""{"points":[],"links":{"one":[]}}""")]
    public void ABrokenGraphFileIsRefused(string json) => Assert.Throws<JsonException>(() => GraphSerializer.LoadGraph(json));

    [Fact]
    public void AMergedGraphKeepsItsLinksUnderNewIds()
    {
        const string json = """
            {"points":[{"id":1,"p":"0;0;0","t":"gate"},{"id":2,"p":"1;0;0","t":"out"}],"links":{"1":[2]}}
            """;
        var source = GraphUtils.CreateWithOffset(json.Replace("gate", "yard"), new(5, 0, 0));
        var result = GraphSerializer.LoadGraph(json);

        MergeToTraffic.MergeGraph(source, result, keyCity: "yard", keyResult: "out");

        // Source points 1 and 2 come in as 4 and 5, moved by 5 to X 5 and 6. The result's "out"
        // point 2 gains a link to 4, the source's "yard".
        Assert.Equal([(1, 0f, "2"), (2, 1f, "4"), (4, 5f, "5"), (5, 6f, "")],
            result.Nodes.Select(node => (node.Key, node.Value.Position.X, string.Join(',', node.Value.Next.Select(next => next.Id)))));
        // The merge must not renumber the source's own points in place.
        Assert.Equal([1, 2], source.Nodes.Values.Select(point => point.Id));
    }

    [Fact]
    public void RoadEditsLeaveNothingBehindInTheGraph()
    {
        using var game = PlayedGame.Start();
        var graph = game.Get<IGraphSystem>().GraphRoad;
        var roads = game.Get<IRoadsService>();
        string[] before = Links();

        game.Do(() => roads.AddRoads([(0, 13), (0, 0), (7, 1)]));
        // Without this path the test would also pass if AddRoads had changed nothing.
        Assert.NotNull(Astar.FindPath(graph.GetRequiredNode(WaypointNames.TaxOut), graph.GetRequiredNode("7_1_TL")));
        foreach (Tile tile in (Tile[])[(0, 13), (0, 0), (7, 1)]) game.Do(() => roads.RemoveRoad(tile));

        Assert.Equal(before, Links());

        // Nodes are sorted, so a changed dictionary order is no difference, but the order of links
        // within one point still counts.
        string[] Links() => [.. graph.Nodes.Values.Select(point => $"{point}: {string.Join(',', point.Next)}").Order()];
    }

    [Fact]
    public void EveryStandCanBeReachedAndLeft()
    {
        using var game = PlayedGame.Start();
        var graph = game.Get<IGraphSystem>().GraphRoad;
        // Truck stands count from 0 to 7, bus and taxi stands from 1 to 4.
        string[] stands =
        [
            WaypointNames.IdleTruckWait, .. Enumerable.Range(0, 8).Select(stand => WaypointNames.TruckStand + stand),
            .. Enumerable.Range(1, 4).SelectMany(stand => (string[])[WaypointNames.BusStand + stand, WaypointNames.TaxStand + stand]),
        ];

        Assert.All(stands.Select(graph.GetRequiredNode), stand =>
        {
            Assert.NotNull(Astar.FindPath(graph.GetRequiredNode(WaypointNames.TruckStart), stand));
            Assert.NotNull(Astar.FindPath(stand, graph.GetRequiredNode(WaypointNames.TruckFinish)));
        });
    }
}
