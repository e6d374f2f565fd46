using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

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

    /// <summary>A truck with a ribbed container.</summary>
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
