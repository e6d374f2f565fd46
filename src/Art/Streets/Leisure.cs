using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Balloons, boats and beaches, which make the river and the sky more lively.</summary>
static class Leisure
{
    /// <summary>
    /// A hot-air balloon with stripes in two colours, which differ from balloon to balloon. Its origin is the bottom of the basket.
    /// </summary>
    public static void Balloon(Clay air)
    {
        (double Height, double Width)[] shape = [(0, 1.1), (.9, 2.6), (2.2, 4.3), (3.7, 5.3), (5.1, 5.2), (6.3, 4.1), (7.1, 2.3), (7.4, .3)];
        var skirt = air.At(0, 2.6);
        skirt.Tilted(-90).Loft(Stripe, [.. shape.Select(ring => skirt.Rib(ring.Height, ring.Width, ring.Width, sides: 24))], 80);
        air.Solid(Wood, Outline.Rectangle(1, 1, .2), (.06, 0), (0, .1), (0, .66));
        air.At(0, .62).Hull(DarkWood, Outline.Rectangle(1.1, 1.1, .22), (.05, 0), (0, .04), (0, .14), (.05, .18));
        foreach (var corner in air.Ring(4, .62, .5)) corner.Tube(DarkMetal, .03, (0, .7, 0), (0, 2.7, -.1));
        air.At(-.1, .3, .1).Person(3, .75);

        static Paint Stripe(Vector3 place) => place.Z is > 3.2f and < 3.8f ? Trim : (int)(Math.Atan2(place.Y, place.X) / Math.PI * 6 + 12.25) % 2 == 0 ? First : Second;
    }

    /// <summary>A little sailing boat, with its water line on the origin.</summary>
    public static void Sailboat(Clay water)
    {
        water.Loft(place => place.Y > .26 ? Trim : First.Glossy(.4), [Rib(-1.5, 1), Rib(-.6, 1.25), Rib(.5, 1.15), Rib(1.3, .6), Rib(1.75, .08)], 50);
        water.At(0, .3, -.2).Slab(Wood, .8, .06, 1.7, .3);
        water.At(0, .3, .2).Cylinder(Wood, .05, 3.4, sides: 6);
        water.Sheet(new(0xFFFFFF, Soft: .5), new(0, .75f, .1f), new(0, 3.55f, .14f), new(.35f, .8f, -1.55f));
        water.Sheet(Second.Softly(.5), new(0, .6f, 1.65f), new(0, 3.1f, .3f), new(.22f, .7f, .42f));
        water.At(.1, .3, -.9).Person(1, .7);

        static Vector3[] Rib(double z, double width) =>
            [.. new[] { (-.5, .4), (-.47, .2), (-.3, -.18), (.3, -.18), (.47, .2), (.5, .4) }.Select(point => new Vector3((float)(point.Item1 * width), (float)point.Item2, (float)z))];
    }

    /// <summary>A jetty that reaches from the bank out to the front.</summary>
    public static void Jetty(Clay bank)
    {
        for (int i = 0; i < 15; i++) bank.At(0, .2, i * .5).Block(i % 3 == 1 ? DarkWood : Wood, 1.6, .09, .44);
        for (int i = 0; i < 7; i++) bank.At((i - 3) * .5, .2, 8).Block(i % 3 == 1 ? DarkWood : Wood, .44, .09, 1.6);
        foreach (var side in bank.Sides)
            foreach (double z in (double[])[.6, 3, 5.4, 7.4]) side.At(.78, -1, z).Cylinder(DarkWood, .09, 1.6, sides: 6);
        bank.At(1.1, .29, 8).Person(5, .75);
    }

    /// <summary>A parasol, a towel and a deck chair that look at the water in front.</summary>
    public static void BeachSpot(Clay sand, int guest)
    {
        sand.Parasol(First, .95, table: false);
        sand.At(.8, .02, .4).Slab(Second, .6, .04, 1.25, .05, .02);
        var chair = sand.At(-.75, .14, .3);
        chair.Block(Wood, .55, .07, 1.1).At(0, .04, -.5).Tilted(-40).Block(First, .5, .72, .06);
        if (guest > 0) sand.On(1.4, .9, 30 * guest).Person(guest, .75);
    }
}
