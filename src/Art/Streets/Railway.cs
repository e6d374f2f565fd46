using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The tracks, and what stands where they meet roads and the river.</summary>
static class Railway
{
    /// <summary>The tracks. Ballast and sleepers lie lower than asphalt, so that a road covers everything but the rails.</summary>
    public static void Tracks(Clay world)
    {
        const float halfGauge = .6f, sleepersWithin = 380;
        foreach (var line in RailPlan.Lines)
        {
            world.At(0, .005).Band(0xBFB2A2, 3.1, line);
            foreach (var (place, heading) in line.Every(1.1f).Where(at => at.Place.Length() < sleepersWithin))
                world.At(place.X, .012, place.Y, heading).Patch(DarkWood, 2, .45);
            foreach (float side in (float[])[-halfGauge, halfGauge])
            {
                world.At(0, RailPlan.RailTop / 2).Band(DarkMetal, .26, line, side);
                world.At(0, RailPlan.RailTop).Band(Metal, .15, line, side);
            }
        }
    }

    /// <summary>A level crossing with signs and raised barriers. The road runs along x.</summary>
    public static void LevelCrossing(Clay ground, double width)
    {
        foreach (double turn in (double[])[90, 270])
        {
            var approach = ground.Turned(turn).On(0, width / 2 + 1.4);
            approach.At(0, .04, .8).Patch(Mark, 2 * RoadPlan.HalfWidth - .4, .35);
            var post = approach.On(-RoadPlan.HalfWidth - .7, 0);
            post.Box(Trim, .5, .9, .5);
            for (int i = 0; i < 6; i++) post.At(0, .7).Tilted(0, -18).At(0, i * .6).Block(i % 2 == 0 ? Red : Trim, .18, .6, .12);
            var cross = approach.On(RoadPlan.HalfWidth + .7, 0).Cylinder(Trim, .07, 2.3, sides: 6, bevel: 0).At(0, 2.1, .1);
            foreach (var side in cross.Sides) side.Tilted(0, 55).At(0, -.65).Block(Red, .22, 1.3, .06);
        }
    }

    /// <summary>A railway bridge: two trusses along z.</summary>
    public static void Bridge(Clay river, double length)
    {
        const int bays = 5;
        const double half = 2, height = 3.8;
        double bay = length / bays;
        var steel = Teal.Glossy(.2);
        river.At(0, -.5).Box(DarkStone, 2 * half + .6, .48, length);
        foreach (var side in river.Sides)
        {
            side.At(half, 0).Block(steel, .3, .35, length);
            side.At(half, height - .15).Block(steel, .3, .3, length - bay);
            for (int i = 0; i < bays; i++)
            {
                var foot = side.On(half, (i + .5) * bay - length / 2);
                foot.Tube(steel, .13, (0, .1, -bay / 2), (0, height, 0)).Tube(steel, .13, (0, height, 0), (0, .1, bay / 2));
                foot.At(-half / 2, height - .1).Block(steel, half, .2, .2);
            }
        }
    }
}
