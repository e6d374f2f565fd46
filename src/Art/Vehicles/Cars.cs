/*
 * Builds the vehicles of the streets and the apron by adding solids to the clay that a method is
 * handed. Small, Van, Taxi and Holiday share Car, which sets a Cabin on a Chassis; Cabriolet,
 * Pickup and Collector use these pieces directly, and Tanker and Delivery take the cab and chassis
 * of Lorries. In a chain, At and On count from the place reached before them, so changing an early
 * step moves what follows.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The vehicles that drive in town and on the apron. Their front is +z. The body or the cab has the colour <see cref="Paints.First"/>, in which
/// cars of the same kind can differ.
/// </summary>
static class Cars
{
    static readonly Paint Body = First.Glossy(.55), Pane = Glass.Rising(DarkGlass.Colour, 0, .4);

    public static void Small(Clay road) => Car(road, 2.3, 1.4, 1.02);
    public static void Van(Clay road) => Car(road, 2.5, 1.9, 1.2);

    public static void Taxi(Clay road)
    {
        Car(road, 2.3, 1.4, 1.02);
        road.At(0, 1.04, -.12).Box(Yellow.Glowing(.3), .42, .14, .18, .03);
        if (road.Far) return;
        // Seven blocks of .1 at steps of .2, from z -.6 to .6, leave gaps as long as themselves
        // and so make a checked band. At .562 they straddle the body's side, which lies at 1.12 /
        // 2 = .56.
        foreach (var side in road.Sides)
            for (int i = 0; i < 7; i++) side.At(.562, .42, i * .2 - .6).Block(Rubber, .015, .08, .1);
    }

    /// <summary>A car with holiday luggage on its roof.</summary>
    public static void Holiday(Clay road)
    {
        Car(road, 2.3, 1.4, 1.02);
        // The roof that Cabin makes ends .03 above the height it is given, here at 1.05, so the
        // rack starts at 1.06. The -.12 repeats the shift in Car.
        var roof = road.At(0, 1.06, -.12);
        roof.Block(Wood, .9, .05, 1).At(-.15, .04, -.1).Box(Teal, .5, .22, .7).At(.4, 0, .2).Box(Coral, .25, .16, .55, .04);
    }

    public static void Cabriolet(Clay road)
    {
        Chassis(road, 2.3, 1.12);
        road.At(0, .5, -.15).Box(Cream, .8, .14, .9).At(0, .1, -.15).Box(Cream, .8, .3, .16);
        road.At(0, .6, .38).Tilted(-25).Block(PaleGlass, .9, .3, .04);
        road.At(.22, .18, -.1).Person(2, .6);
        road.At(-.22, .18, -.1).Person(6, .6);
    }

    public static void Pickup(Clay road)
    {
        Chassis(road, 2.5, 1.14);
        Cabin(road.On(0, .25), 1.14, 1, 1.12);
        foreach (var side in road.Sides) side.At(.5, .6, -.75).Box(Body, .1, .2, .95, .03);
        road.At(0, .55, -.75).Block(DarkWood, .9, .06, .9).At(-.15, .05).Box(Wood, .45, .35, .45).At(.4, 0, .1).Ball(Leaf, .2, 8);
    }

    static void Car(Clay road, double length, double cabin, double height)
    {
        Chassis(road, length, 1.12);
        Cabin(road.On(0, -.12), 1.12, cabin, height);
    }

    static void Chassis(Clay road, double length, double width)
    {
        // The middle of a wheel lies as high as its first figure, so that it stands on the road:
        // change both together. A length of 2.3 puts the axles at z -.713 and .713.
        foreach (var side in road.Sides)
            foreach (double z in (double[])[-length * .31, length * .31]) side.At(width / 2 - .06, .24, z).Wheel(.24, .2);
        // Each pair is an inset from the outline and a height. The body closes at .63, above the
        // .6 where the glass of Cabin starts, so no gap shows between them.
        road.Floating(Body, Outline.Rectangle(width, length, .3), (.08, .17), (0, .27), (0, .5), (.05, .6), (.12, .63));
        road.Lamps(width * .33, .38, length / 2 - .01);
        road.At(0, .26, length / 2 - .01).Block(Trim, .4, .1, .05).On(0, -length + .02).Block(Trim, .34, .1, .05);
    }

    static void Cabin(Clay body, double width, double length, double height)
    {
        var plan = Outline.Rectangle(width - .16, length, .24);
        // The glass ends at height - .07 and the roof begins at height - .1, so they overlap by
        // .03. The roof is inset less than the leaning glass there and covers its edge.
        body.At(0, .6).Hull(Pane, plan, (0, 0), (.13, height - .67));
        body.Floating(Body, plan, (.1, height - .1), (.11, height - .04), (.17, height + .01), (.26, height + .03));
        // This upright slab is about as wide as the foot of the glass. Higher up the glass leans
        // in by up to .13 on a side, so the slab's ends come through it as posts between the side
        // windows.
        body.At(0, .6).Block(Body, width - .17, height - .66, .09);
    }

    /// <summary>A bus with windows all round and a lit sign in front.</summary>
    public static void Bus(Clay road, double length = 4.6)
    {
        const double width = 1.36, height = 1.62;
        var plan = Outline.Rectangle(width, length, .22);
        foreach (var side in road.Sides)
            foreach (double z in (double[])[-length * .3, length * .32]) side.At(width / 2 - .06, .27, z).Wheel(.27, .2);
        road.Floating(Body, plan, (.05, .2), (0, .28), (0, .78)).Hull(Trim.Glossy(.4), plan, (-.005, .72), (-.005, .8));
        road.Hull(Glass.Rising(DarkGlass.Colour, .8, 1.3), Outline.Rectangle(width - .03, length - .03, .22), (0, .8), (0, 1.34));
        road.Floating(Body, plan, (.02, 1.32), (0, 1.36), (.02, height - .1), (.1, height), (.3, height + .02));
        // Five posts share the length, with .45 behind the first and .85 in front of the last at
        // any length: 4.6 gives -1.85, -1.025, -.2, .625 and 1.45. They are .025 wider than the
        // glass, so they stand out from it.
        for (int i = 0; i < 5; i++) road.At(0, .78, .45 - length / 2 + i * (length - 1.3) / 4).Block(Body, width - .005, .6, .09);
        road.At(0, height, -.6).Box(Trim, .9, .14, 1.4).At(0, 0, 1.7).Box(Trim, .7, .1, .7, .04);
        road.Lamps(width * .34, .4, length / 2);
        road.At(0, 1.36, length / 2).Block(Ink, .9, .16, .03).At(0, .04, .02).Panel(Yellow.Glowing(.6), .6, .08);
    }

    public static void ApronBus(Clay road) => Bus(road, 4.9);

    /// <summary>The collector car, which fetches the coins of the shops: a strong little van with a coin on its roof.</summary>
    public static void Collector(Clay road)
    {
        Chassis(road, 2.5, 1.2);
        Cabin(road.On(0, .55), 1.18, .75, 1.15);
        road.At(0, .5, -.45).Box(Body, 1.16, .85, 1.45, .12);
        foreach (var side in road.Sides) side.At(.59, .72, -.45).Turned(90).Forwards.Cylinder(Yellow.Glossy(.6), .26, .03, sides: 14, bevel: .01);
        // The coin's lowest point, 1.68 - .36 = 1.32, is just inside the box that ends at 1.35, so
        // it stands without a gap. After Forwards the axis points ahead, so .13 brings the orange
        // disc to the coin's front.
        road.At(0, 1.68, -.52).Forwards.Cylinder(Yellow.Glossy(.6), .36, .14, sides: 16).At(0, .13).Cylinder(Orange.Glossy(.5), .22, .03, sides: 16, bevel: .01);
    }

    /// <summary>The tug that pulls and pushes aircraft. It also drives in the streets of the town, so it is small.</summary>
    public static void Tug(Clay road)
    {
        foreach (var side in road.Sides)
            foreach (double z in (double[])[-.75, .75]) side.At(.56, .27, z).Wheel(.27, .24);
        road.Floating(Body, Outline.Rectangle(1.3, 2.5, .2, 3), (.04, .16), (0, .24), (0, .58), (.06, .66));
        var cabin = Outline.Rectangle(.9, .85, .14, 3);
        road.On(0, -.55).Hull(Pane, cabin, (0, .6), (.06, 1.1)).Floating(Trim, cabin, (0, 1.08), (0, 1.16), (.05, 1.2));
        road.At(0, 1.2, -.55).Cylinder(Orange.Glowing(.5), .09, .14, sides: 8);
        road.Lamps(.45, .36, 1.25);
        road.At(0, .28, 1.5).Block(DarkMetal, .1, .08, .6);
    }

    /// <summary>A tanker that brings fuel to aircraft.</summary>
    public static void Tanker(Clay road)
    {
        Lorries.Cab(road.On(0, 1.35), 1.28, 1.15, 1.66);
        Lorries.Chassis(road, 3.9, -1.35, -.75, 1.25);
        road.At(0, .56, -.62).Tank(Red.Glossy(.5), 2.5, 1.24);
        foreach (var side in road.Sides) side.At(.63, 1.02, -.62).Block(Trim, .03, .16, 2.2);
        road.Lamps(.46, .5, 1.97);
    }

    /// <summary>A delivery van with a giant bow. Each kind of gift has its own colour.</summary>
    public static void Delivery(Clay road, Paint gift)
    {
        Lorries.Cab(road.On(0, .95), 1.14, .95, 1.4);
        Lorries.Chassis(road, 2.9, -.85, .9);
        road.At(0, .5, -.5).Box(gift.Glossy(.3), 1.2, 1.15, 1.75, .1);
        // The ribbon is a box around the same middle, .03 higher and .04 longer than the gift, so
        // it shows on top and at both ends. The bow starts at its top, .5 + 1.18 = 1.68.
        road.At(0, .5, -.5).Box(Trim, .26, 1.18, 1.79, .04);
        foreach (var side in road.At(0, 1.68, -.5).Sides) side.At(.22, .1).Tilted(0, -25).Blob(Trim, .42, .24, .26, 0, 0, 1);
        road.Lamps(.4, .42, 1.45);
    }

    /// <summary>The gift that a delivery van leaves behind.</summary>
    public static void Gift(Clay ground, Paint gift)
    {
        ground.Box(gift.Glossy(.2), 1.5, 1.15, 1.5, .06).At(0, 1.1).Box(gift.Mixed(White, .2).Glossy(.2), 1.64, .24, 1.64, .05);
        ground.Box(Trim, .28, 1.37, 1.66, .03).Turned(90).Box(Trim, .28, 1.37, 1.66, .03);
        foreach (var side in ground.At(0, 1.45).Sides) side.At(.3, .12).Tilted(0, -28).Blob(Trim, .62, .34, .36, 0, 0, 1);
    }
}
