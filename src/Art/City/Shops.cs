using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Shops: a giant thing on the roof, awnings and guests before it.</summary>
static class Shops
{
    /// <summary>A rounded glass pavilion with chrome and bulbs under a giant burger.</summary>
    public static void Diner(Clay lot)
    {
        lot.Plaza(6, 6);
        var house = lot.At(0, .08, -.75);
        house.Hull(Red.Glossy(.35), Round(), (0, 0), (0, .62));
        house.Hull(Chrome, Round(.1), (.05, .58), (0, .62), (0, .72), (.05, .76));
        house.Hull(Glass.Rising(DarkGlass.Colour, .7, 1.7), Round(-.12), (0, .7), (0, 1.6));
        foreach (double x in (double[])[-1.6, -.8, 0, .8, 1.6])
            foreach (double z in (double[])[-1.61, 1.61]) house.At(x, .7, z).Block(Trim, .08, .9, .08);
        house.Floating(Trim, Round(.3), (.2, 1.56), (0, 1.6), (0, 1.82), (.05, 1.88));
        house.Floating(Teal.Glossy(.3), Round(.42), (.15, 1.84), (0, 1.9), (0, 2.14), (.08, 2.22));
        house.At(0, 2.2).Solid(Cream, Round(-.3), (0, 0), (0, .05));
        for (int i = 0; i < 11; i++)
            foreach (double z in (double[])[-1.88, 1.88]) house.At(-1.9 + i * .38, 2.02, z).Ball(Yellow.Glowing(.45), .07, 6);

        foreach (double x in (double[])[-1.1, -.3]) house.At(x, 2.2).Cylinder(DarkMetal, .12, .75, sides: 8);
        GiantFood.Burger(house.At(-.7, 2.8).Scaled(.98));
        house.At(1.3, 2.24, -.5).FanBox();
        Entrance(house.On(1.15, 1.6));

        lot.On(-1.75, 1.95).Parasol(Red);
        lot.On(-.1, 2.05).Parasol(Yellow);
        lot.On(1.9, 2, 200).Person(1);
        lot.On(-1.1, 1.55, 60).Person(0);
        lot.On(2.45, .2).FlowerBed(.45, 1.5, 9, Rose, White, Yellow);

        static Outline Round(double grown = 0) => Outline.Rectangle(5 + grown, 3.3 + grown, 1.3 + grown / 2, 6);
    }

    static void Entrance(Clay wall)
    {
        wall.Box(Trim, .95, 1.62, .3);
        wall.At(0, .06, .155).Pane(.68, 1.35).At(0, 0, .02).Block(Trim, .04, 1.35, .03);
    }
}
