/*
 * Builds the locomotive and four kinds of wagon out of simple solids, on a place on the track that
 * the caller passes in. Every wagon method first calls Frame, which adds the running gear and
 * returns the place on the deck, and then sets its load on that place. The locomotive has its own
 * underframe and shares only the constants and paints with the wagons.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Locomotives and wagons. Wagons follow each other every 5.1 units, and the first one 6 units behind the locomotive.</summary>
static class Trains
{
    const double Gauge = 1.2, Floor = .62, WagonLength = 4.6;

    static readonly Paint Body = First.Glossy(.5), Brass = Yellow.Glossy(.6);

    /// <summary>The locomotive. Its front is -z, because the game places the locomotive of a train backwards.</summary>
    public static void Locomotive(Clay backwards)
    {
        // From here on the front is +z, so the chimney and the lamp have positive z and the cab
        // has negative z.
        var track = backwards.Turned(180);
        track.At(0, Floor - .15, -.2).Box(Second, 1.8, .25, 6.2);
        track.At(0, .25, -.2).Block(Rubber, 1, .3, 5.8);
        foreach (var side in track.Sides)
        {
            foreach (double z in (double[])[-1.9, -.75, .4]) side.At(Gauge / 2 + .15, .52, z).Turned(90).Forwards.Cylinder(Second, .52, .2, sides: 14);
            foreach (double z in (double[])[1.6, 2.3]) side.At(Gauge / 2, .28, z).Wheel(.28, .16);
            // The rod spans z -2.05 to .55 and so covers the three large wheels at -1.9, -.75 and
            // .4.
            side.At(Gauge / 2 + .38, .32, -.75).Block(Chrome, .07, .12, 2.6);
        }

        // Forwards lays the axis along the track, so At(0, along) below moves along the boiler. It
        // starts at z -1.1, just inside the cab, whose front wall is at -1.05.
        var boiler = track.At(0, 1.42, -1.1).Forwards;
        boiler.Cylinder(Body, .72, 3.2, sides: 16).At(0, 3.2).Cylinder(Rubber, .75, .6, sides: 16, bevel: .12);
        foreach (double along in (double[])[.9, 2, 3.1]) boiler.At(0, along).Cylinder(Brass, .75, .12, sides: 16, bevel: 0);
        track.At(0, 2, 2.3).Lathe(Rubber, 12, (.24, 0), (.24, .5), (.44, .85), (.44, 1.05), (0, 1.05));
        track.At(0, 2.05, .5).Dome(Brass, .36, .5);
        track.At(0, 1.42, 2.72).Ball(Light, .24, 8);
        track.At(0, .12, 2.95).Solid(Second, Outline.Polygon(0, 1, (-.9, -.1), (.9, -.1), (0, .6)), (0, 0), (.12, .55));

        var cab = track.At(0, Floor, -2.1);
        cab.Box(Body, 1.8, 2, 2.1, .1).At(0, 1.95, 0, 90).ArcRoof(Second.Glossy(.3), 2.6, 2.1, 0, .5, 0, .16);
        foreach (var (wall, length) in cab.At(0, 1.15).Walls(1.8, 2.1).All) wall.Window(length - .8, .6, sill: false);
    }

    public static void Coach(Clay track)
    {
        var floor = Frame(track);
        floor.Box(Body, 1.7, .7, WagonLength, .08).At(0, .65).Box(Cream, 1.66, 1, WagonLength - .04, .08);
        floor.At(0, 1.6, 0, 90).ArcRoof(Slate.Glossy(.3), WagonLength + .2, 1.9, 0, .5, 0, .14);
        // The five windows centre on z -1.68, -.84, 0, .84 and 1.68. At x .84 they stand .01
        // outside the upper body, which is 1.66 wide, so the wall does not hide them.
        foreach (var side in floor.Sides)
            for (int i = 0; i < 5; i++) side.At(.84, .82, i * .84 - 1.68, 90).Panel(Glass, .6, .58);
    }

    public static void ContainerWagon(Clay track) => Frame(track).Container(First, WagonLength - .3, 1.5, 1.5);

    public static void TankWagon(Clay track)
    {
        var floor = Frame(track);
        // The tank runs from z -2.1 to 2.1, and its axis is one radius above the deck, so it rests
        // on it.
        var tank = floor.At(0, .8, .2 - WagonLength / 2).Forwards;
        tank.Cylinder(White.Glossy(.4), .8, WagonLength - .4, sides: 16, bevel: .2).At(0, 1.5).Cylinder(Body, .83, 1.2, sides: 16, bevel: 0);
        floor.At(0, 1.55).Cylinder(DarkMetal, .3, .25);
    }

    public static void TimberWagon(Clay track)
    {
        var floor = Frame(track);
        // Three, two and one logs form a pile. Neighbours are slightly closer than their diameter
        // of .52, which leaves no gaps.
        foreach (var (x, y) in ((double, double)[])[(-.5, .26), (0, .26), (.5, .26), (-.25, .7), (.25, .7), (0, 1.12)])
            floor.At(x, y, .15 - WagonLength / 2).Forwards.Cylinder(x == 0 ? DarkWood : Wood, .26, WagonLength - .3, sides: 8, bevel: 0);
        foreach (var side in floor.Sides)
            foreach (double z in (double[])[-1.6, 0, 1.6]) side.On(.8, z).Block(Body, .1, 1.1, .14);
    }

    /// <summary>The frame of a wagon: wheels, couplings and a deck. Returns the place on the deck.</summary>
    static Clay Frame(Clay track)
    {
        foreach (var side in track.Sides)
            foreach (double z in (double[])[-1.7, -1.05, 1.05, 1.7]) side.At(Gauge / 2, .26, z).Wheel(.26, .14);
        // This bar is as long as the distance between wagons, so the bars of two neighbours meet.
        // Change both together.
        track.At(0, .32).Block(Rubber, .3, .16, 5.1);
        track.At(0, Floor - .16).Box(DarkMetal, 1.7, .16, WagonLength + .1, .04);
        return track.At(0, Floor);
    }
}
