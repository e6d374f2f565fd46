/*
 * Checks the layout of roads and airfield as pure geometry, without a running game. Road ways form
 * a directed graph, joined wherever two points share a place; AssertLeads walks it from the
 * entrance to a stand and from there to the exit. Aircraft ways are chained into closed rounds
 * that must join end to start and stay on pavement, while waiting places must keep a wingspan from
 * the ways others use.
 */
using System.Numerics;

namespace Ostrevia.Art.Tests;

public sealed class GroundPlanTests
{
    /// <summary>
    /// Aircraft up to 20 units wide reach 10 to each side, so two of them stay clear when their
    /// centres are more than 20 apart.
    /// </summary>
    const float Wingspan = 20;

    static readonly int[] Stands = [.. Enumerable.Range(0, AirfieldPlan.Stands)], Guests = [.. Enumerable.Range(0, AirfieldPlan.GuestStands)];

    [Fact]
    public void ABendKeepsEndsAndNamesAndCutsTheCorner()
    {
        // The way runs 6 straight to (0, 6), a quarter circle of radius 4 (length 2π) to (4, 10),
        // then 16 straight. The bend ends exactly at "stop", whose name must survive.
        var way = new Way(4, (0, 0, "start"), (0, 10), (4, 10, "stop"), (20, 10));

        Assert.Equal(["start", "stop"], way.Points.Select(point => point.Name).OfType<string>());
        Assert.Equal(6 + 2 * MathF.PI + 16, way.Length, 0.05f);
        Assert.Equal(way.End, way.Points[^1]);
    }

    [Fact]
    public void EveryStandIsReachedFromTheEntranceAndLeadsToTheExit()
    {
        foreach (int stand in Enumerable.Range(0, RoadPlan.TruckStands))
            AssertLeads(RoadPlan.Yard, WaypointNames.TruckStand + stand, WaypointNames.TruckOut);
        AssertLeads(RoadPlan.Yard, WaypointNames.IdleTruckWait, WaypointNames.IdleTruckOut);
        // Bus and tax stands count from 1, truck stands from 0.
        foreach (int stand in Enumerable.Range(1, RoadPlan.BusStands))
            AssertLeads(RoadPlan.BusStation, WaypointNames.BusStand + stand, WaypointNames.BusStationOut);
        foreach (int stand in Enumerable.Range(1, RoadPlan.TaxStands))
            AssertLeads(RoadPlan.TaxStation, WaypointNames.TaxStand + stand, WaypointNames.TaxOut);
        // The loop must come first, because AssertLeads takes the start of the first way as the
        // entrance.
        AssertLeads([RoadPlan.HighwayLoop, .. RoadPlan.HighwayExits], WaypointNames.TruckStart, WaypointNames.TruckIn);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void AnAircraftGoesRoundWithoutAJumpAndStaysOnThePavement(int runway, bool isLong)
    {
        Way[] departure = runway == 0 ? [AirfieldPlan.LineUp(0, isLong)] : [AirfieldPlan.ToRightRunwayWait(isLong), AirfieldPlan.LineUp(1, isLong)];
        var run = AirfieldPlan.Run(runway, isLong);
        var own = Stands.Select(stand => (Way[])
        [
            AirfieldPlan.Pushback(stand, 60), AirfieldPlan.ToRunwayWait(stand), .. departure, run,
            AirfieldPlan.ToStandWait(runway), AirfieldPlan.ToStand(stand, 60),
        ]);
        var guests = Guests.Select(stand => (Way[])
        [
            AirfieldPlan.GuestPushback(stand, 41), AirfieldPlan.GuestToRunwayWait(stand), .. departure, run,
            AirfieldPlan.ToGuestWait(runway), AirfieldPlan.ToGuestStand(stand, 41),
        ]);
        var wholeRunway = new Way(0, (run.Start.X, AirfieldPlan.RunwayNorthEnd(isLong)), (run.Start.X, AirfieldPlan.RunwaySouthEnd));
        Way[] paved = [.. AirfieldPlan.TaxiwaysOf(runway, isLong), wholeRunway];

        foreach (var round in own.Concat(guests))
        {
            // Appending the first way to the shifted list also compares the last end with the
            // first start, which closes the round.
            Assert.Equal(round.Select(way => way.End), round.Skip(1).Append(round[0]).Select(way => way.Start));
            Assert.All(round.SelectMany(way => way.Every(2)), at =>
                Assert.True(AirfieldPlan.Apron.Any(area => area.DistanceTo(at.Place) <= 0) || paved.Any(way => way.DistanceTo(at.Place) < 0.1f)));
        }
    }

    [Fact]
    public void WhoWaitsIsInNobodysWay()
    {
        Assert.All(Stands, stand => Assert.True(AirfieldPlan.Pushback(stand, 60).DistanceTo(AirfieldPlan.StandWait.Place) > Wingspan));
        Assert.All(Stands, stand => Assert.True(AirfieldPlan.ToStand(stand, 60).DistanceTo(AirfieldPlan.RunwayWait.Place) > Wingspan));
        Assert.All(Guests, stand => Assert.True(AirfieldPlan.ToGuestStand(stand, 41).DistanceTo(AirfieldPlan.StandWait.Place) > Wingspan));
        Assert.True(AirfieldPlan.Run(0, isLong: true).DistanceTo(AirfieldPlan.RunwayWait.Place) > Wingspan);
    }

    static void AssertLeads(Way[] ways, string stand, string exit)
    {
        // Steps lead forwards only, and a place without a next step yields an empty sequence, so
        // dead ends need no check.
        var steps = ways.SelectMany(way => way.Points.Zip(way.Points.Skip(1))).ToLookup(step => step.First.Place, step => step.Second.Place);
        Vector2 Named(string name) => ways.SelectMany(way => way.Points).First(point => point.Name == name).Place;

        Assert.Contains(Named(stand), ReachedFrom(ways[0].Start.Place));
        Assert.Contains(Named(exit), ReachedFrom(Named(stand)));

        HashSet<Vector2> ReachedFrom(Vector2 start)
        {
            HashSet<Vector2> reached = [];
            // Add returns true only for a new place, so a loop in the roads cannot keep the search
            // running.
            for (var open = new Stack<Vector2>([start]); open.TryPop(out var place);)
                foreach (var next in steps[place].Where(reached.Add)) open.Push(next);
            return reached;
        }
    }
}
