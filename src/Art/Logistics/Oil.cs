/*
 * Builds the two models of the oil industry, each on a lot centred on the origin. Refinery derives
 * the number and size of its parts from the level, while Derrick has one fixed form with a moving
 * beam. Both place things by chained calls, in which a position counts from the place before it,
 * so moving one link also moves those after it.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The oil field: nodding pumps on sand, and a refinery with tanks, pipes and an office.</summary>
static class Oil
{
    /// <summary>
    /// The refinery. At first it has one tank for the fuel of aircraft and one for the fuel of trucks. Higher levels add a tank and a storey of
    /// the office by turns.
    /// </summary>
    public static void Refinery(Clay lot, int level)
    {
        lot.Paved(24, 24, Apron, ApronJoint, 6);
        double height = 2.8 + level * .35;
        (double X, double Z, Paint Band)[] tanks = [(-6.6, -6, Teal), (0, -6.6, Coral), (-7, 1, Yellow), (6.6, -6.4, Plum), (-6.8, 7.6, Navy)];
        // Halving the level adds a tank at even levels: level 1 has two, level 2 three, level 6
        // all five, and the array's length is the limit.
        for (int i = 0; i < Math.Min(tanks.Length, 2 + level / 2); i++) Tank(lot.On(tanks[i].X, tanks[i].Z), level > 4 ? tanks[i].Band.Mixed(White, .35) : White, tanks[i].Band, height);
        foreach (double x in (double[])[2, 4.4])
        {
            var column = lot.On(x, 1.4);
            // The second column is always .72 taller. At level 1 the tops are 7 and 7.72, which
            // gives three and four yellow rings, as the fourth would be at 7.5.
            double top = 5.2 + level * 1.2 + x * .3;
            column.Cylinder(Chrome, .85, top, sides: 16).At(0, top).Dome(Chrome, .85, .5);
            for (double y = 1.8; y < top; y += 1.9) column.At(0, y).Cylinder(Yellow, 1.2, .12, sides: 16);
        }

        for (int i = 0; i < 3; i++)
        {
            double y = .7 + i * .45;
            lot.Tube(i == 1 ? Coral : Chrome, .15, (-7, y, -2.6), (7.4, y, -2.6), (7.4, y, 6));
        }

        // The posts are 1.8 high and stand on the line of the pipes, the highest of which runs at
        // 1.6.
        foreach (double x in (double[])[-5, -2, 1, 4]) lot.On(x, -2.6).Block(DarkMetal, .14, 1.8, .14);
        var house = lot.On(6, 8);
        house.Shell(Cream, 7.4, 2.8, 4.6).At(0, 2.8).Parapet(Teal, FlatRoof, 7.4, 4.6);
        // The storeys grow at odd levels: one at level 3, two at level 5. At level 2 the division
        // gives 0, so the condition leaves the extension out.
        if (level > 2) house.At(0, 2.8).Extension(Cream, Teal, 6.4, 3.8, (level - 1) / 2, 2.2);
        house.At(0, .2, 2.3).Door(Teal, .8, 1.4, Coral).At(-2.3, .6).Window(1, 1, flowers: Yellow).At(4.6, 0).Window(1, 1, flowers: Yellow);
        // The first wall is left out because it has the door and its own windows. The others get 3
        // or 2 windows, from 7.4 / 2 and 4.6 / 2 rounded down.
        foreach (var (wall, length) in house.At(0, .9).Walls(7.4, 4.6).All[1..]) wall.Windows((int)(length / 2), 1.8, 1, 1);
        house.At(-2, 2.86).FanBox(1.3).On(2.6, 0).SolarPanel().On(1.7, 0).SolarPanel();
        // The flame sits on the chimney only as long as both height expressions are the same.
        lot.At(8.4, 0, 1.4).Smokestack(White, Coral, 6 + level * .4, .45).At(0, 6 + level * .4).Lathe(Orange.Glowing(.7), 8, (.25, 0), (.34, .3), (.12, .8), (0, 1.1));
        lot.On(0, 8.6, 90).Do(Cars.Tanker);
        lot.On(-1, 5, 200).Person(7);
        lot.On(-11, 11).Floodlight(7);
    }

    static void Tank(Clay ground, Paint paint, Paint band, double height)
    {
        ground.Cylinder(Stone, 3.1, .2, sides: 22).Tank(paint, band, 2.7, height);
        // The steps wind round the tank from 99 degrees to 0 while they climb. They are centred on
        // 2.85 and .35 deep, so their inner edge at 2.675 just enters the wall at 2.7.
        for (int i = 0; i < 10; i++) ground.Turned(99 - i * 11).At(0, .3 + i * (height - .4) / 10, 2.85).Block(DarkMetal, .5, .06, .35);
    }

    /// <summary>An oil pump. The pump's beam, which nods, is a separate part of the model.</summary>
    public static void Derrick(Clay lot)
    {
        lot.Slab(Sand, 17.8, .08, 17.8, 2.4, .04);
        var pump = lot.At(0, .08, -.6);
        pump.Box(Stone, 3.4, .35, 9, .06);
        foreach (var side in pump.At(0, .35).Sides)
            foreach (double z in (double[])[-1.2, 1.2]) side.Tube(Coral.Glossy(.3), .2, (1.2, 0, z), (.3, 4.4, 0));
        pump.At(0, .35, -3).Box(Teal.Glossy(.3), 1.8, 1.6, 1.8, .12).At(1, .8, 0).Turned(90).Forwards.Cylinder(DarkMetal, .9, .25, sides: 18);
        // What is drawn through beam belongs to the moving part, and the rest stays still. Its
        // origin at 4.8 lies just above the point where the legs meet, .35 + 4.4 = 4.75.
        var beam = pump.At(0, 4.8).Part("beam");
        beam.At(0, 0, .2).Box(Coral.Glossy(.3), .55, .75, 7.6, .1);
        beam.At(0, .35, 3.9).Sideways.Solid(Yellow.Glossy(.3), Outline.Polygon(.1, 2, (-.2, -1.6), (.5, -1.4), (.75, -.4), (.6, .7), (.1, 1.2), (-.3, 1)), 40, true, true, (0, -.35), (0, .35));
        // The rod's lower end, 4.8 - 2.7 = 2.1, meets the top of the wellhead below, .35 + 1.75 =
        // 2.1. Both stand at 4.5, so move them together.
        beam.At(0, -2.7, 4.5).Cylinder(Chrome, .07, 2, sides: 6, bevel: 0);
        beam.At(0, -.9, -3.2).Box(DarkMetal, 1.3, 1.4, .7, .1);
        pump.At(0, .35, 4.5).Lathe(Chrome, 12, (.5, 0), (.5, .3), (.25, .4), (.25, 1.4), (.4, 1.45), (.4, 1.7), (.1, 1.75));
        lot.Tube(Chrome, .18, (0, .7, 4), (4.8, .7, 4), (4.8, .7, -1));
        lot.On(4.8, -3.4).Tank(White, Coral, 2, 2.6);
        lot.On(-6, 4.4).Barrels();
        // The index is also the seed, so each rock has its own shape. The sizes .7, 1 and 1.3
        // repeat.
        for (int i = 0; i < 6; i++) lot.Turned(i * 60 + 20).On(0, 7.6).Rock(i, .7 + i % 3 * .3);
        // Cactus returns the ground it was given, so the second one stands at (5.8, 5.4).
        lot.On(-6.6, -5.6).Cactus().On(12.4, 11).Cactus();
        lot.On(-3.6, 4, 120).Person(7);
    }

    static Clay Cactus(this Clay ground)
    {
        var green = Green.Mixed(Teal, .35);
        ground.Cylinder(green, .3, 1.9, .26, 10, .14);
        foreach (var side in ground.Sides) side.Tube(green, .17, (0, .8, 0), (.6, .85, 0), (.68, 1.5, 0));
        // A ball is centred on its origin, so its lower half sinks into the stem.
        ground.At(0, 1.9).Ball(Rose, .14, 7);
        return ground;
    }
}
