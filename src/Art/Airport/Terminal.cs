using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The terminal: a long house between road and apron. It looks to the apron, and a lane for service cars runs in front of it.
/// </summary>
static class Terminal
{
    const double Width = 23.7, Depth = 11.6, Middle = -3;

    /// <summary>
    /// The distance of a bridge from the middle line of its stand. With this distance, the end of the bridge lies close beside the widest body
    /// of an aircraft, but does not touch it.
    /// </summary>
    const double BridgeAside = 3.3;

    static readonly Paint Wall = 0xFBF3E4;

    /// <summary>The entrance hall with the big sign.</summary>
    public static void Hall(Clay lot, int level)
    {
        Lane(lot);
        double rise = .5 + TerminalRoofs.Lift(level);
        var house = lot.On(0, Middle);
        house.Box(Stone, Width, .3, Depth).At(0, .2).Box(Wall, Width - .6, 2.4, Depth - .8, .1);
        house.At(0, 2.5).Box(Glass.Rising(DarkGlass.Colour, 0, 4), Width - 1, 4.4 + rise, Depth - 1.2, .1);
        house.At(0, 2.45).Box(Trim, Width - .3, .3, Depth - .5, .06);
        Posts(house.At(0, 2.6), Width - 1, Depth - 1.2, 4.3 + rise);
        var roof = house.At(0, 6.3 + rise, .2);
        roof.ArcRoof(White.Glossy(.2), Width, Depth + 3, 0, 5, .4, .45);
        foreach (var side in roof.Sides) side.On(Width / 2 - .86, 0).ArcRoof(Teal.Glossy(.2), 1.8, Depth + 3.05, 0, 5, .4, .5);
        TerminalRoofs.Crown(roof.At(0, 2.95, -.4), Teal, level);
        var sign = house.At(0, 7.2 + rise, Depth / 2 + .6);
        sign.Box(Trim, 18.5, .16, .3, .04).At(0, .16).Text("OSTREVIA", 2.3, Coral.Glossy(.3).Glowing(.15), .35);
        sign.At(0, .16, -.3).Box(White, 18.5, 2.7, .12, .04); // hides the letters from the town, where they would run backwards
        foreach (double x in (double[])[-6, 0, 6]) house.At(x, .25, Depth / 2 - .4).Box(Teal, 2.6, 1.9, .14, .03).At(0, .1, .09).Pane(2.2, 1.6);
        foreach (double x in (double[])[-7.5, -2.5, 2.5, 7.5]) house.At(x, .2, -Depth / 2 + .4, 180).GlassDoor();
        house.At(0, 2, -Depth / 2 - .6).Box(Teal.Glossy(.3), 19, .2, 1.8, .05);
        Bridge(house.On(BridgeAside, Depth / 2 - .4));
    }

    /// <summary>A gate with its number on the roof, in the colour of its level.</summary>
    public static void Section(Clay lot, int number, int level)
    {
        Lane(lot);
        var house = lot.On(0, Middle);
        house.Box(Stone, Width, .3, Depth).At(0, .2).Box(Wall, Width - .4, 2.5, Depth - 1, .1);
        for (int i = 0; i < 6; i++)
        {
            var wall = house.At(i * 3.84 - 9.6, .25, Depth / 2 - .5);
            if (i % 3 == 1) wall.RollerDoor(Navy, 2.2, 1.75);
            else wall.At(0, .7).Window(1.9, .95, sill: false);
            house.At(i * 3.84 - 9.6, .95, -Depth / 2 + .5, 180).Window(1.9, .95, sill: false);
        }

        house.At(0, 2.65).Box(Trim, Width, .3, Depth - .2, .06);
        double lift = TerminalRoofs.Lift(level);
        house.At(0, 2.9).Box(Glass.Rising(DarkGlass.Colour, 0, 2.4), Width - .8, 2.5 + lift, Depth - 1.3, .1);
        Posts(house.At(0, 2.9), Width - .8, Depth - 1.3, 2.6 + lift);
        if (lift > 0) house.At(0, 5.1).Box(Trim, Width, .4, Depth - .2, .06);
        var roof = house.At(0, 5.2 + lift, .1);
        roof.ArcRoof(White.Glossy(.2), Width, Depth + 1.2, 0, 2.6, 0);
        Paint[] bands = [Teal, Navy, Coral, Plum];
        foreach (var side in roof.Sides) side.On(Width / 2 - 1.6, 0).ArcRoof(bands[level - 1].Glossy(.2), 1.8, Depth + 1.25, 0, 2.6, 0, .42);
        TerminalRoofs.Crown(roof.At(0, 1.6), bands[level - 1], level);
        roof.At(Width / 2 - 1.6, .35, Depth / 2 - 1.4).Cylinder(bands[level - 1], .6, .5).At(0, .45).Text(number.ToString(), 2.1, bands[level - 1].Glossy(.3), .4);
        Bridge(house.On(BridgeAside, Depth / 2 - .4));
    }

    public static void Planned(Clay lot)
    {
        Lane(lot);
        lot.On(0, Middle).Plot(Width - 1.5, Depth - 1);
    }

    static void Lane(Clay lot)
    {
        lot.On(0, 6).Paved(24, 6, Apron, ApronJoint, 6);
        lot.At(0, .045, 3.4).Patch(Mark, 24, .12);
        lot.At(0, .045, 8.6).Patch(Red, 24, .12);
    }

    /// <summary>Posts and a rail in front of walls of glass.</summary>
    public static void Posts(Clay house, double width, double depth, double height)
    {
        foreach (var (wall, length) in house.Walls(width, depth).All)
        {
            int panes = (int)(length / 1.9);
            for (int i = 0; i <= panes; i++) wall.On(((double)i / panes - .5) * (length - .1), 0).Block(Trim, .14, height, .12);
            wall.At(0, height * .48).Block(Trim, length, .1, .12);
        }
    }

    /// <summary>A covered way from the upper floor to an aircraft's door, high enough for the cars below.</summary>
    static void Bridge(Clay wall)
    {
        const double floor = 2.15, length = 16.4;
        wall.On(0, .6).Cylinder(White.Glossy(.2), .95, 4.3, sides: 14).At(0, 4.2).Cylinder(Trim, 1.1, .2, sides: 14);
        var way = wall.At(0, floor, length / 2 + .5);
        way.Box(0xF4F6F7, 1.35, 1.5, length, .08).At(0, .55).Block(Glass, 1.38, .55, length - 1.2);
        way.At(0, .05).Box(Teal.Glossy(.25), 1.42, .24, length - .4, .04);
        way.At(0, -.08, length * .22).Box(0xE8ECEF, 1.55, 1.72, length * .5, .08).At(0, .62).Block(Glass, 1.58, .55, length * .44);
        foreach (double z in (double[])[8.4, length - .4])
        {
            foreach (var side in wall.On(0, z).Sides) side.At(.35, .3).Block(DarkMetal, .16, 1.9, .16);
            wall.At(0, .25, z).Box(Yellow, 1.3, .25, .4, .04);
            foreach (var side in wall.At(0, .26, z).Sides) side.At(.6, 0).Wheel(.26, .22);
        }

        var cab = wall.On(0, length + .5);
        cab.At(0, floor - .1).Cylinder(White.Glossy(.25), 1.05, 1.75, sides: 14, bevel: .06);
        cab.At(-1, floor).Box(0x3E4866, .7, 1.5, 1.3, .1);
        cab.At(0, floor + 1.72).Ball(Orange.Glowing(.5), .12, 7);
    }
}
