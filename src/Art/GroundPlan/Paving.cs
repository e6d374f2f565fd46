using System.Numerics;
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Lays the paving that the plans describe. This paving lies lower than that of the buildings.</summary>
static class Paving
{
    /// <summary>The paint of the lanes. Lanes are darker than the slabs around them, because many vehicles roll over them.</summary>
    static readonly Paint Lane = Apron.Mixed(Taxiway, .6);

    /// <summary>
    /// Lays the apron, the truck yard, the quays and the roads outside the city's tiles. All places are coordinates of the world.
    /// </summary>
    public static void All(Clay world)
    {
        world.Slabs([.. AirfieldPlan.Apron, .. RoadPlan.YardPaving, .. WaterPlan.Quays]);
        foreach (var road in RoadPlan.Roads) Road(world, road);
        foreach (var way in AirfieldPlan.ApronLanes) world.At(0, .027).Band(Lane, AirfieldPlan.TaxiwayWidth, way);
        foreach (var way in (Way[])[AirfieldPlan.ServiceRoad, .. RoadPlan.Yard.Where(way => way.Length > 30)]) world.At(0, .027).Band(Lane, 3.4, way);
        foreach (float side in (float[])[-1.7f, 1.7f]) world.At(0, .04).Band(Mark, .12, AirfieldPlan.ServiceRoad, side);
        foreach (var (place, heading) in RoadPlan.Yard[0].Every(14)) Arrow(world.At(place.X, .04, place.Y, heading));
        Stands.Numbers(world);
        Yard.StandNumbers(world);

        // Asphalt covers the kerb of the main road where buses and the cars of the tax office cross it.
        foreach (var gate in (Waypoint[])[RoadPlan.BusStation[0].Start, RoadPlan.BusStation[0].End, RoadPlan.TaxStation[0].Start])
            world.At(5.7, .128, gate.Z).Patch(Asphalt, .8, 4);
    }

    /// <summary>A piece of a forest track: gravel with two ruts along z.</summary>
    public static void ForestTrack(Clay ground)
    {
        ground.At(0, .01).Patch(Gravel, 2.6, RoadPlan.ForestTrackPiece + .02);
        foreach (var side in ground.Sides) side.At(.6, .018).Patch(Gravel.Mixed(Soil, .18), .4, RoadPlan.ForestTrackPiece);
    }

    /// <summary>Paints a band along a way.</summary>
    /// <param name="aside">how far the band lies to the right of the way's middle</param>
    public static Clay Band(this Clay world, Paint paint, double width, Way way, float aside = 0)
    {
        Vector2[] line = [.. way.Points.Select(point => point.Place)];
        return world.Line(paint, width, [.. line.Select((place, i) => place + aside * RightOf(line, i))]);
    }

    static Clay Dashed(this Clay world, Paint paint, double width, Way way, float dash)
    {
        foreach (var (place, heading) in way.Every(2 * dash)) world.On(place.X, place.Y, heading).Patch(paint, width, dash);
        return world;
    }

    /// <summary>Lays areas of slabs. One pale rim surrounds all of them together.</summary>
    static Clay Slabs(this Clay world, IEnumerable<Rect> areas)
    {
        const double rim = .5;
        foreach (var area in areas)
        {
            world.At(area.Centre.X, .006, area.Centre.Y).Patch(Kerb, area.Width + 2 * rim, area.Height + 2 * rim);
            world.At(area.Centre.X, -.012, area.Centre.Y).Paved(area.Width, area.Height, Apron, ApronJoint, Clay.Tile);
        }

        return world;
    }

    static void Road(Clay world, Way middle)
    {
        const float half = RoadPlan.HalfWidth;
        world.At(0, .009).Band(Kerb, Clay.Tile, middle);
        world.At(0, .02).Band(Highway, 2 * half, middle);
        if (middle.Start.X != RoadPlan.MainRoad) world.At(0, .032).Dashed(Mark, .12, middle, 1.2f);
        else foreach (float side in (float[])[-.13f, .13f]) world.At(0, .032).Band(Yellow, .11, middle, side);
    }

    static void Arrow(Clay ground) => ground.Patch(Mark, .25, 1.8).Polygon(Mark, new(-.55f, 0, .9f), new(0, 0, 1.9f), new(.55f, 0, .9f));

    static Vector2 RightOf(Vector2[] line, int i)
    {
        var along = Vector2.Normalize(line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)]);
        return new(along.Y, -along.X);
    }
}
