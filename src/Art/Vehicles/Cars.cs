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
        foreach (var side in road.Sides)
            for (int i = 0; i < 7; i++) side.At(.562, .42, i * .2 - .6).Block(Rubber, .015, .08, .1);
    }

    /// <summary>A car with holiday luggage on its roof.</summary>
    public static void Holiday(Clay road)
    {
        Car(road, 2.3, 1.4, 1.02);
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
        foreach (var side in road.Sides)
            foreach (double z in (double[])[-length * .31, length * .31]) side.At(width / 2 - .06, .24, z).Wheel(.24, .2);
        road.Floating(Body, Outline.Rectangle(width, length, .3), (.08, .17), (0, .27), (0, .5), (.05, .6), (.12, .63));
        road.Lamps(width * .33, .38, length / 2 - .01);
        road.At(0, .26, length / 2 - .01).Block(Trim, .4, .1, .05).On(0, -length + .02).Block(Trim, .34, .1, .05);
    }

    static void Cabin(Clay body, double width, double length, double height)
    {
        var plan = Outline.Rectangle(width - .16, length, .24);
        body.At(0, .6).Hull(Pane, plan, (0, 0), (.13, height - .67));
        body.Floating(Body, plan, (.1, height - .1), (.11, height - .04), (.17, height + .01), (.26, height + .03));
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

/// <summary>
/// The player's trucks: four makes, from a light van to a heavy truck. Each model that the player can buy has two colours: one for the cab and
/// one for the load.
/// </summary>
static class Lorries
{
    static readonly Paint Body = First.Glossy(.5), Cargo = Second.Glossy(.2);

    /// <summary>A short box van.</summary>
    public static void Husky(Clay road)
    {
        FineChassis(road, 4.1, -1.35, 1.35);
        FineCab(road.On(0, 1.45), 1.26, 1.15, 1.66);
        road.At(0, .56, -.62).Box(Cargo, 1.34, 1.35, 2.75, .08).Hull(Body, Outline.Rectangle(1.34, 2.75, .07, 1), (0, .45), (-.02, .47), (-.02, .65), (0, .67));
        road.Lamps(.46, .5, 2.05);
    }

    /// <summary>A long truck with a ribbed container.</summary>
    public static void Buffalo(Clay road)
    {
        FineChassis(road, 5, -2.05, -1.45, 1.7);
        FineCab(road.On(0, 1.75), 1.32, 1.3, 1.74);
        road.At(0, .56, -.72).Container(Second);
        road.Lamps(.48, .5, 2.41);
    }

    /// <summary>A truck with a long bonnet, chrome, two exhaust stacks and a tank.</summary>
    public static void Mustang(Clay road)
    {
        FineChassis(road, 5.6, -2.3, -1.7, 2.1);
        FineCab(road.On(0, 1.2), 1.34, 1.15, 1.86);
        road.At(0, .38, 2.2).Box(Body, 1.1, .72, 1.1, .16).At(0, .08, .55).Box(Chrome, .8, .5, .06, .02);
        foreach (var side in road.Sides) side.At(.66, .7, .5).Cylinder(Chrome, .09, 1.6, sides: 8);
        road.At(0, .56, -1.15).Tank(Second.Glossy(.55), 3.2, 1.4);
        road.Lamps(.42, .55, 2.78);
    }

    /// <summary>A truck with five axles, a sleeper cab and an oversized container.</summary>
    public static void Rhino(Clay road)
    {
        FineChassis(road, 6.6, -2.8, -2.2, -1.6, 1.4, 2.5);
        FineCab(road.On(0, 2.35), 1.5, 1.7, 2.15);
        road.At(0, 2.15, 2.2).Box(Body, 1.3, .3, 1, .12).At(0, .02, .5).Panel(Yellow.Glowing(.5), .9, .16);
        road.At(0, .6, -.95).Container(Second, 4.6, 1.56, 1.75);
        road.Lamps(.55, .55, 3.22);
    }

    public static void Chassis(Clay road, double length, params double[] axles)
    {
        foreach (var side in road.Sides)
            foreach (double z in axles) side.At(.54, .3, z).Wheel(.3, .24);
        road.At(0, .36, -.1).Box(DarkMetal, 1, .2, length - .4, .04);
    }

    public static void Cab(Clay front, double width, double length, double height)
    {
        var plan = Outline.Rectangle(width, length, .2, 3);
        front.Floating(Body, plan, (.04, .3), (0, .38), (0, .98)).At(0, .96).Hull(Glass, Outline.Rectangle(width - .04, length - .04, .2, 3), (0, 0), (.07, height - 1.24));
        front.Floating(Body, plan, (.09, height - .34), (.07, height - .28), (.12, height - .06), (.22, height));
        front.At(0, .5, length / 2).Block(Trim, .8, .2, .04).At(0, -.2).Box(Chrome, width, .14, .12, .03);
    }

    /// <summary>
    /// The chassis of the player's trucks, which are seen from close by in the garage: round tyres with hubs, and a fuel tank on each side.
    /// </summary>
    static void FineChassis(Clay road, double length, params double[] axles)
    {
        if (road.Far)
        {
            Chassis(road, length, axles);
            return;
        }

        Chassis(road, length);
        foreach (var side in road.Sides)
        {
            side.At(.5, .38, -.3).Forwards.Cylinder(Chrome, .15, .7, sides: 12);
            foreach (double z in axles)
            {
                var axle = side.At(.46, .3, z).Tilted(0, -90);
                axle.Cylinder(Rubber, .3, .26, sides: 22, bevel: .06);
                axle.At(0, .26).Cylinder(Chrome, .17, .015, sides: 16, bevel: 0).Cylinder(DarkMetal, .06, .04, sides: 8, bevel: 0);
            }
        }
    }

    /// <summary>The cab of the player's trucks, with a back wall, window posts, mirrors, handles and the slits of a grille.</summary>
    static void FineCab(Clay front, double width, double length, double height)
    {
        Cab(front, width, length, height);
        double window = height - 1.22;
        front.At(0, .94, -length * .3).Box(Body, width - .01, window + .04, length * .4, .05);
        if (front.Far) return;

        foreach (var side in front.Sides)
        {
            side.At(width / 2 - .085, .95, length / 2 - .085).Tilted(-6, 6).Box(Body, .08, window, .08, .02);
            side.At(width / 2 + .04, 1.02, length / 2 - .24).Block(DarkMetal, .14, .03, .03).At(.09, -.04).Box(DarkMetal, .09, .22, .05, .02);
            side.At(width / 2, .82, -.02).Block(Chrome, .03, .04, .16);
        }

        for (int slit = 0; slit < 3; slit++) front.At(0, .53 + slit * .055, length / 2 + .022).Panel(DarkMetal, .62, .03);
    }
}

public sealed partial class Clay
{
    /// <summary>The lights in front and behind.</summary>
    internal Clay Lamps(double x, double y, double z, double size = .15)
    {
        foreach (var side in Sides)
        {
            side.At(x, y, z).Box(Paints.Light, size * 1.3, size, .08, .03);
            side.At(x, y, -z).Box(Paints.Red.Glowing(.2), size * 1.2, size, .08, .03);
        }

        return this;
    }

    /// <summary>A tank that lies on its side, with three hatches, three supports and a walkway.</summary>
    internal Clay Tank(Paint paint, double length, double height)
    {
        double y = height / 2 + .05, half = length / 2, width = height * 1.06;
        Loft(paint, Rib(-half, width * .6, height * .6, y, 14, 2.4), Rib(.15 - half, width, height, y, 14, 2.4), Rib(half - .15, width, height, y, 14, 2.4), Rib(half, width * .6, height * .6, y, 14, 2.4));
        foreach (double share in (double[])[-.3, 0, .3]) At(0, height, length * share).Cylinder(Paints.Chrome, .18, .12, sides: 9).At(0, -height).Box(Paints.Chrome, width * .8, .2, .12, .02);
        At(0, height + .04).Block(Paints.Chrome, .3, .04, length * .8);
        return this;
    }
}
