using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Small houses with a garden, one tile each. The colours of walls and roof differ from house to house. The second level adds an upper floor,
/// the third a turret.
/// </summary>
static class Cottages
{
    const double Storey = 1.45;

    static readonly Paint Wall = First, Roof = Second.Glossy(.08);

    /// <summary>A cottage under a long roof with two dormers, with the door in the middle.</summary>
    public static void Long(Clay lot, int level)
    {
        var house = lot.On(0, -.35);
        double lift = UpperFloor(house, 4, 2.9, level);
        House(house, 4, 2.9, 1.7 + lift, 1.4);
        foreach (var side in house.Sides)
        {
            side.At(.95, 2.1 + lift, 1.28).Dormer(Wall, Roof);
            side.At(2, .9, 0, 90).Windows(2, 1.4, .56, .75);
            side.At(2, 2.15 + lift, 0, 90).Window(.56, .55);
        }

        house.At(1.3, 2.4 + lift, -.62).Chimney(1.5, smokes: true);
        Weathercock(house.At(-1.3, 3.35 + lift));
        house.At(0, .26, 1.45).Door(Teal, canopy: Terracotta, step: .26);
        house.At(-1.28, .95, 1.45).Window(.68, .72, flowers: Rose);
        house.At(1.28, .95, 1.45).Window(.68, .72, flowers: Yellow);
        Back(house.On(0, -1.45, 180), 1.1);
        Garden(lot, 0, Red, level);
    }

    /// <summary>A cottage whose gable looks at the street, with a lower wing and a veranda beside it.</summary>
    public static void Winged(Clay lot, int level)
    {
        double lift = UpperFloor(lot.On(-.75, -.3), 2.5, 3.7, level);
        House(lot.On(-.75, -.3, 90), 3.7, 2.5, 1.95 + lift, 1.5);
        House(lot.On(1.2, -.75), 2.2, 2.3, 1.45, 1.05);
        lot.At(-.75, .75, 1.55).Window(1.15, .9, flowers: Yellow);
        lot.At(-.75, 2.35 + lift, 1.55).Window(.66, .7, shutters: Teal);
        Veranda(lot.On(1.2, .4));
        lot.At(-2, .9, -.3, 270).Windows(2, 1.8, .6, .8, shutters: Teal);
        lot.At(2.3, .85, -.75, 90).Window(.7, .7, flowers: Rose);
        lot.At(-.75, .9, -2.15, 180).Window(.7, .8, flowers: Coral);
        lot.At(-.75, 2.35 + lift, -2.15, 180).Window(.66, .7, shutters: Teal);
        lot.At(1.2, .85, -1.9, 180).Window(.7, .7);
        lot.At(-.2, 2.9 + lift, -1.2).Chimney(1.4, smokes: true);
        Weathercock(lot.At(-.75, 3.7 + lift, .9));
        Garden(lot, 1.2, Navy, level);
    }

    /// <summary>A cottage with a hipped roof and a round bay.</summary>
    public static void Bungalow(Clay lot, int level)
    {
        var house = lot.On(0, -.35);
        double lift = UpperFloor(house, 4.1, 3.1, level);
        house.Box(Stone, 4.3, .3, 3.3);
        house.At(0, .22).Box(Wall, 4.1, 1.78 + lift, 3.1, .07);
        house.At(0, 1.98 + lift).HipRoof(Roof, 4.1, 3.1, 1.45, .42, flat: .12);
        Bay(house.On(-1.05, 1.5));
        house.At(.62, .26, 1.55).Door(Navy, canopy: Yellow, step: .26);
        house.At(1.5, .9, 1.55).Window(.55, .75, flowers: Rose);
        foreach (var side in house.Sides) side.At(2.05, .9, 0, 90).Windows(2, 1.6, .6, .75, shutters: Teal);
        Back(house.On(0, -1.55, 180), 1.2);
        house.At(1.2, 2.5 + lift, -.3).Chimney(1.35, smokes: true);
        Weathercock(house.At(0, 3.4 + lift));
        Garden(lot, .62, Red, level);
    }

    /// <summary>A cottage with a steep gable over the whole front.</summary>
    public static void Steep(Clay lot, int level)
    {
        var house = lot.On(0, -.4);
        double lift = UpperFloor(house, 3.3, 2.9, level);
        House(house.Turned(90), 2.9, 3.3, 1.75 + lift, 1.9, 6);
        house.At(-.75, .26, 1.45).Door(Orange, canopy: Teal, step: .26);
        house.At(.75, .85, 1.45).Window(.8, .8, flowers: Rose);
        foreach (var side in house.Sides) side.At(1.65, .9, 0, 90).Windows(2, 1.5, .56, .7);
        foreach (double turn in (double[])[0, 180]) house.Turned(turn).At(0, 2.25 + lift, 1.45).Window(.6, .7, shutters: Teal);
        Back(house.On(0, -1.45, 180), .95);
        house.At(1, 2.4 + lift, -.5).Chimney(1.7, smokes: true);
        Weathercock(house.At(0, 3.9 + lift, .9));
        Garden(lot, -.75, Navy, level);
    }

    /// <summary>Adds the band and the windows of the upper floor. Returns by how much the upper floor raises the roof.</summary>
    static double UpperFloor(Clay house, double width, double depth, int level)
    {
        if (level < 2) return 0;
        house.Hull(Trim, Outline.Rectangle(width + .12, depth + .12, .06, 1), (.1, 1.82), (0, 1.86), (0, 1.96), (.1, 2));
        foreach (var (wall, length) in house.Walls(width, depth).All) wall.At(0, 2.25).Windows(2, length * .48, .56, .7, sill: false);
        return Storey;
    }

    static void House(Clay house, double width, double depth, double wall, double rise, int courses = 5)
    {
        house.Box(Stone, width + .2, .3, depth + .2);
        house.At(0, .22).GableBody(Wall, width, depth, wall, rise);
        house.At(0, .22 + wall).GableRoof(Roof, width, depth, rise, courses: courses);
    }

    /// <summary>The back of a cottage: a garden door between two windows.</summary>
    static void Back(Clay wall, double aside)
    {
        wall.At(0, .26).Door(White, .8, 1.2, step: .26);
        wall.At(0, .95).Windows(2, aside * 2, .62, .75, flowers: Yellow);
    }

    static void Veranda(Clay wall)
    {
        wall.At(0, .26).Door(Red, .62, 1.12);
        wall.On(0, .62).Box(Wood, 2.1, .24, 1.15, .03);
        wall.Tilted(12.6).At(0, 1.62, .2).Box(Roof, 2.4, .1, 1.35, .03);
        foreach (var side in wall.Sides) side.At(.95, .24, 1.08).Block(Trim, .1, 1.22, .1);
    }

    static void Bay(Clay middle)
    {
        middle.Cylinder(Stone, .92, .3, sides: 14);
        middle.At(0, .22).Cylinder(Wall, .82, 1.78, sides: 14);
        middle.At(0, 1.98).Cone(Roof, 1.12, 1.15, 14);
        middle.At(0, 3.15).Ball(Yellow, .09, 6);
        foreach (int angle in (int[])[-48, 0, 48]) middle.Turned(angle).At(0, .85, .8).Window(.42, .85, cross: false);
    }

    /// <summary>
    /// The garden: a hedge round the back, a fence with a gap at the path, flowers and a tree. The second level adds a bench. The third level
    /// replaces the tree by a turret, and adds a pear tree and a cat.
    /// </summary>
    static void Garden(Clay lot, double path, Paint letterBox, int level)
    {
        lot.On(path, 1.1).Path(1.8);
        foreach (var side in lot.Sides)
        {
            side.Hedge(2.7, -2.7, 2.7, 1.2);
            side.Fence(2.75, 2.72, 2.75, 1.5);
        }

        lot.Hedge(-2.7, -2.7, 2.7, -2.7);
        lot.Fence(-2.75, 2.72, path - .5, 2.72).Fence(path + .5, 2.72, 2.75, 2.72);
        if (!lot.Far) lot.On(path + .72, 2.45).LetterBox(letterBox);
        double free = path < -.3 ? 1.6 : -1.75;
        lot.On(free, 1.9).FlowerBed(1.4, .5, 12, Rose, Yellow, White, Coral);
        if (level < 3) lot.On(-2.25, -2.2).Scaled(.36 + level * .06).RoundTree(level, 0x8CBE5E);
        lot.On(2, -2.25).FlowerBed(.9, .4, 9, Lilac, White, Rose);
        if (level > 1 && !lot.Far) lot.On(free, 2.35, 180).Scaled(.85).Bench(Teal);
        if (level < 3) return;

        lot.On(-1.85, -1.6).Turret(Wall, Roof, .82, 5.9);
        var tree = lot.On(2.2, 2.1).Scaled(.45).RoundTree(7, 0xA3C664);
        if (lot.Far) return;
        foreach (var pear in tree.At(0, 2.1).Ring(7, 1.5)) pear.Ball(Yellow, .22, 6, 1.3);
        Cat(lot.At(path - 1.1, .5, 2.72, 40));
    }

    static void Weathercock(Clay ridge)
    {
        ridge.Cylinder(DarkMetal, .04, .5, sides: 5, bevel: 0);
        var cock = ridge.At(0, .5).Part("weathercock").Scaled(1.25);
        cock.At(0, .18).Blob(Yellow.Glossy(.5), .24, .34, .56, 0, 0, 1).At(0, .22, .2).Ball(Yellow.Glossy(.5), .13, 7);
        cock.At(0, .5, .2).Block(Red, .06, .13, .18).At(0, -.14, .14).Block(Orange, .06, .06, .12);
        cock.At(0, .16, -.16).Tilted(-40).Cone(Teal, .17, .5, 6);
    }

    static void Cat(Clay fence)
    {
        fence.At(0, .12).Blob(Orange, .2, .26, .36, 0, 0, 1).At(0, .2, .13).Ball(Orange, .1, 8);
        foreach (var side in fence.At(0, .4, .13).Sides) side.On(.06, 0).Cone(Orange, .04, .09, 4);
        fence.Tube(Orange, .03, (0, .1, -.15), (0, .3, -.26), (0, .42, -.2));
    }
}
