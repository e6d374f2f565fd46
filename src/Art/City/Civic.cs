using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>What the town runs for everybody: bus stops, the tax office and the bus station.</summary>
static class Civic
{
    /// <summary>A shelter that is open to the street, with its sign.</summary>
    public static void BusStop(Clay lot)
    {
        lot.Slab(Pavement, 5.8, .11, 5.8, .3, .03);
        lot.At(0, .115, .9).Patch(DarkPlaza, 5.2, 2.6);
        var shelter = lot.At(0, .1, .1);
        foreach (double x in (double[])[-1.75, 0, 1.75]) shelter.On(x, -.55).Block(DarkMetal, .09, 1.75, .09);
        shelter.At(0, .3, -.55).Block(PaleGlass, 3.5, 1.25, .04);
        shelter.At(1.75, .3, -.1).Block(PaleGlass, .04, 1.25, .85);
        shelter.At(0, 1.75, -.05).Floating(Blue.Glossy(.3), Outline.Rectangle(4, 1.6, .25), (.04, 0), (0, .04), (0, .1), (.05, .14)).At(0, .13).Slab(Trim, 3.6, .04, 1.2, .15, .02);
        shelter.On(-.6, -.3).Scaled(2, 1.3, 1.2).Bench();
        shelter.At(1.15, .45, -.5).Block(Yellow, .8, .95, .05).At(0, .38, .03).Panel(Navy, .6, .42);
        var sign = lot.At(2.45, .1, 1.9);
        sign.Cylinder(DarkMetal, .05, 2.1, sides: 6, bevel: 0).At(0, 2).Box(Blue, .75, .75, .1, .04);
        foreach (double turn in (double[])[0, 180]) sign.At(0, 2.2, 0, turn).At(0, 0, .06).Panel(White, .46, .34).At(0, .16, .01).Panel(Blue, .36, .1);
        foreach (var (x, z, turn) in ((double, double, double)[])[(-1.1, 1.2, 10), (-.2, 1.35, 330), (.9, 1.2, 20)]) lot.At(x, .1, z, turn).Person((int)(x + 2));
        lot.At(-2.3, .1, .3).Bin(Green);
        lot.At(0, .1).Hedge(-2.5, -2.45, 2.5, -2.45, .6, .5).On(-1.4, -1.6).FlowerBed(2, .7, 16, Rose, Yellow, White);
        lot.At(-2.5, .1, 2.3).Lamp();
    }

    /// <summary>
    /// The tax office: a bank, and behind it a yard for its cars, which drive in from the road at the back. The garage's door and its lights
    /// are separate parts of the model. The levels add a storey, a smaller block on top of that storey, and four towers with golden caps.
    /// </summary>
    public static void TaxOffice(Clay lot, int level)
    {
        const double top = 4.2;
        lot.Paved(18, 18, Apron, ApronJoint, 6);
        var house = lot.On(-2.6, 3.9, 180);
        house.Shell(Cream, 12, top, 8.4, .12);
        house.At(0, top).Parapet(Teal, FlatRoof, 12, 8.4, .45);
        foreach (var (wall, length) in house.Walls(12, 8.4).All) wall.At(0, 2.5).Windows((int)(length / 2), 1.7, .9, 1.1, flowers: Yellow);
        foreach (double turn in (double[])[0, 180])
        {
            var porch = house.Turned(turn).On(0, 4.2);
            foreach (double x in (double[])[-3.2, -1.1, 1.1, 3.2]) porch.On(x, .6).Column(White, .24, 3.6);
            porch.At(0, 3.6, .3).Box(Trim, 8.4, .6, 1.4, .06).At(0, .6, .4).Text("BANK", .9, Yellow.Glossy(.5), .2);
            porch.At(0, .2, .02).Door(Teal, 1.3, 1.8);
        }

        var roof = house.At(0, top);
        if (level == 1) roof.On(-4.2, -2).FanBox(1.4).On(0, 1.8).FanBox(1.4);
        if (level > 1) roof = roof.Extension(Cream, Teal, 10, 6.6, storey: 2.4);
        if (level > 2) roof = roof.Extension(Cream, Teal, 6.6, 5.6, 2, 2);
        if (level > 3)
            foreach (var side in house.Sides)
                foreach (double z in (double[])[-3.1, 3.1]) side.On(5.1, z).Turret(Cream, Yellow.Glossy(.5), 1.15, 9.4);
        Coins(roof, level);

        var garage = lot.On(6.2, 3.9, 180);
        garage.Shell(Cream, 5, 3, 8.4).At(0, 3).Parapet(Teal, GreenRoof, 5, 8.4);
        garage.At(0, 1.2, -4.2, 180).Windows(2, 1.8, .9, .9);
        garage.At(0, .05, 4.2).Box(Trim, 3.6, 2.4, .16, .04);
        garage.At(0, .1, 4.27).Block(Ink, 3, 2, .04);
        garage.At(0, .1, 4.3).Part("door").Box(Poppy, 3, 2, .12, .03);
        garage.At(1.9, 2.55, 4.32).Part("green light").Ball(Green.Glowing(.9), .16, 8);
        garage.At(-1.9, 2.55, 4.32).Part("red light").Ball(Red.Glowing(.9), .16, 8);
        for (int i = 0; i < 6; i++) lot.At(i * 3 - 7.5, .05, -2).Patch(Mark, .1, 3.4);
        lot.On(-8.2, -8.2).Lamp(2.4).On(16.4, 0).Lamp(2.4);
        lot.At(-2.6, .05, 8.5).FlowerBed(7, .6, 40, Rose, Yellow, White);
    }

    /// <summary>A pile of gold that grows with the office.</summary>
    static void Coins(Clay roof, int level)
    {
        var gold = Yellow.Glossy(.6);
        for (int pile = 0; pile < 2 + level; pile++)
        {
            var stack = roof.Turned(pile * 137.5).On(0, pile * .45);
            for (int i = 0; i < 5 - pile % 3; i++) stack.At(i % 2 * .06, i * .3).Cylinder(i % 2 == 0 ? gold : gold.Mixed(Orange, .25), .78, .28, sides: 16, bevel: .05);
        }

        roof.At(0, 2.3).Turned(20).Tilted(78).At(0, -.1).Cylinder(gold, 1, .26, sides: 20, bevel: .06).At(0, .27).Cylinder(gold.Mixed(Orange, .3), .72, .04, sides: 20, bevel: .01);
    }

    /// <summary>
    /// The bus station: a long waiting hall with a clock, and platforms behind it. Buses come in from the road at the back, roll along a lane
    /// there, and stop one behind the other at the ends of the platforms.
    /// </summary>
    public static void BusStation(Clay lot, int level)
    {
        lot.Paved(42, 18, Apron, ApronJoint, 6);
        var hall = lot.On(0, 6, 180);
        hall.Shell(Cream, 34, 3.2, 5, .12).At(0, 3.2).Parapet(Blue, FlatRoof, 34, 5, .4);
        foreach (var (wall, length) in hall.Walls(34, 5).All) wall.At(0, .4).Windows((int)(length / 2.6), 2.4, 1.6, 2, sill: false);
        var tower = hall.At(0, 3.2);
        if (level > 2) foreach (var side in tower.Sides) side.On(13, 0).Extension(Cream, Blue, 7, 4.6, level - 2, 2);
        if (level > 1) tower = tower.Extension(Cream, Blue, 12, 4.6, level > 3 ? 2 : 1, 2.2);
        tower.Box(Cream, 2.6, 3, 2.6, .1).At(0, 3).HipRoof(Blue.Glossy(.15), 2.6, 2.6, 1.1, .3);
        foreach (var (wall, _) in tower.Walls(2.6, 2.6).All) wall.At(0, 1.75).Clock(.85);
        int platforms = 2 + level;
        for (int i = 0; i < platforms; i++)
        {
            var place = lot.At((i - (platforms - 1) / 2.0) * 6, .04, .2);
            place.Box(Trim, 1.2, .14, 6.4, .05);
            foreach (double z in (double[])[-2.4, 2.4]) place.On(0, z).Cylinder(DarkMetal, .1, 3, sides: 8, bevel: 0);
            place.At(0, 3).ArcRoof(Blue.Glossy(.3), 3, 6.8, .1, .7, .1, .14);
            place.At(0, .12, 1).Bench().On(0, -2).Person(i);
            place.At(0, .12, -2.9, 180).Text((i + 1).ToString(), .9, Yellow, .12);
        }

        lot.At(0, .05, -6.2, 90).Dashes(Mark, .12, 36, 1.5, 1.5);
        lot.At(0, .05, -8.6).Patch(Mark, 33, .12);
        foreach (var side in lot.Sides) side.At(18.6, .04, 5.4).FlowerBed(2.2, 4.6, 40, Rose, Yellow, White).On(.8, -4).Lamp(2.6);
    }
}
