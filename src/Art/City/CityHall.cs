/*
 * Models a town hall and its square for a given level. Build lays the square, then stacks the hall
 * from the bottom up: Wing, Dome and ClockTower each return the place on top of what they made,
 * and the next piece goes there, so these calls must keep their order. Nothing is remembered
 * between calls; the level alone decides which pieces appear. Measures count from the place a
 * method is given, so moving or scaling that place carries along what is built on it.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The city hall: a portico and a clock between two wings, behind a square. The levels add a storey on the wings, a tall clock tower, a storey
/// on everything, corner towers and a golden dome, one after the other.
/// </summary>
static class CityHall
{
    /// <summary>
    /// Walls, bands and windows are all spaced by this height, so they stay in step when it
    /// changes.
    /// </summary>
    const double Storey = 2.1;

    static readonly Paint Wall = 0xFFF1DA, Roof = Teal.Glossy(.15), Gold = Yellow.Glossy(.5);

    public static void Build(Clay lot, int level)
    {
        Square(lot, level);
        // The slab is .14 thick, so the house starts .02 inside it and shows no gap at its foot.
        var house = lot.At(0, .12, -3.4);
        int storeys = level > 3 ? 3 : 2;
        foreach (var side in house.Sides)
        {
            // The middle has two storeys from the start, but at level 1 the wings get one. A wing
            // spans x 2.8 to 7 and overlaps the middle, which ends at 3.2.
            Wing(side.On(4.9, 0), 4.2, 5.4, level > 1 ? storeys : 1, .1).HipRoof(Roof, 4.2, 5.4, 1.25, .25, .08, 4, .3);
            if (level < 5) continue;
            foreach (double z in (double[])[-2.6, 2.6]) side.On(7, z).Turret(Wall, level > 5 ? Gold : Roof, 1.1, 9);
        }

        var roof = Wing(house, 6.4, 6.6, storeys, .7).HipRoof(Roof, 6.4, 6.6, 1.35, .25, .08, 4, 1.5).At(0, .74, -.2);
        Portico(house.On(0, 3.9));
        // The dome must come before the tower, which then stands on the place Dome returns. That
        // place is scaled by .8, so a tower of 2.2 comes out 1.76 high.
        if (level > 5) roof = Dome(roof);
        var top = ClockTower(roof, level is > 2 and < 6 ? 4.4 : 2.2);
        if (level > 2) Lantern(top, level > 5 ? Gold : Roof);
        else top.HipRoof(Roof, 2.6, 2.6, 1.2, .2, .08, 3).At(0, 1.1).Part("flag").Flag(1.8, Teal, Yellow);
    }

    static void Square(Clay lot, int level)
    {
        lot.Slab(Plaza, 17.7, .14, 17.7, 1);
        var square = lot.At(0, .14);
        // The smaller circle ends at .02, above the larger at .012; at equal heights the two faces
        // would coincide and flicker.
        square.On(0, 5).Solid(DarkPlaza, Outline.Circle(3.1, 40), (0, 0), (0, .012)).Solid(0xF7EAD6, Outline.Circle(2.75, 40), (0, 0), (0, .02));
        square.At(0, .012, 1.6).Patch(DarkPlaza, 2.4, 2.6);
        foreach (var side in square.At(0, .01, 4.6).Sides)
            for (int i = 1; i <= 3; i++) side.On(i * 2.4, 0).Patch(DarkPlaza, .14, 7.6);

        square.On(0, 5).Fountain();
        foreach (var side in square.Sides)
        {
            side.Hedge(4.4, 7.9, 8, 7.9, .5, .5).Hedge(8, 7.9, 8, 2.2, .5, .5);
            side.On(6.3, 4.2).FlowerBed(2.2, 2.6, 42, Rose, Yellow, White, Coral);
            // The turns lie either side of -90, so both benches look inwards at the fountain at z
            // 5.
            side.On(3.9, 3.4, -60).Bench();
            side.On(3.9, 6.7, -120).Bench();
            side.On(2.6, 8.1).Lamp();
            side.On(4.4, 1.6).Lamp();
            if (level > 1) side.On(7.2, 1.2).Scaled(.55).Poplar(3, 0xB3CD68);
        }

        square.On(3.6, 1.5).Flag(3.4, Blue, Blue);
        square.On(-3.6, 1.5).Flag(3.4, Red, Red);
        (double, double, double)[] strollers = [(-1.6, 7.6, 20), (-1.1, 7.7, 340), (2.6, 4, 280), (3, 7.3, 200), (.6, 2.2, 180), (-3.2, 5.2, 100)];
        // The sum is cut to a whole number, so (3, 7.3) passes 10. Moving a stroller can therefore
        // change the number that Person gets.
        foreach (var (x, z, turn) in strollers) square.On(x, z, turn).Person((int)(x + z));
        square.On(-2, 3).Part("guard").Person(new Dress(Red, Ink, Navy));
    }

    /// <summary>Adds a wing of the hall, or the part between the wings. Returns the place on top of its walls.</summary>
    /// <param name="attic">how much plain wall is added above the highest windows</param>
    static Clay Wing(Clay wing, double width, double depth, int storeys, double attic)
    {
        double height = storeys * Storey + attic;
        wing.Box(Stone, width + .3, .55, depth + .3).At(0, .5).Box(Wall, width, height, depth, .08);
        var plan = Outline.Rectangle(width, depth, .1, 1);
        // Bands lie only between storeys, hence the start at 1: a single storey gets none.
        for (int i = 1; i < storeys; i++) wing.At(0, .45 + i * Storey).Hull(White, plan, (0, 0), (-.1, .05), (-.1, .17), (0, .22));
        wing.At(0, height).Hull(White, plan, (0, .2), (-.22, .36), (-.22, .52), (.1, .56));
        foreach (var (wall, length) in wing.Walls(width, depth).All)
        {
            // A wall gets at least three windows: 4.2 / 1.5 is cut to 2 and raised to 3, while 6.4
            // gives 4, spaced 5.7 / 4 = 1.425 apart.
            int count = Math.Max(3, (int)(length / 1.5));
            for (int i = 0; i < storeys; i++) wall.At(0, .95 + i * Storey).Windows(count, (length - .7) / count, .62, 1.1, White);
        }

        // This is the top edge of the cornice, .06 above the walls, which start at .5.
        return wing.At(0, height + .56);
    }

    static void Portico(Clay front)
    {
        front.Box(Stone, 6.2, .55, 2, .04).On(0, 1).Steps(Stone, 5.6, 4);
        // Six columns run evenly from -2.6 to 2.6. Their tops, .55 + 3.7, must meet the beam at
        // 4.25.
        for (int i = 0; i < 6; i++) front.At(i * 1.04 - 2.6, .55, .62).Column(White, .2, 3.7);
        front.At(0, 4.25).Box(White, 6.3, .5, 2);
        front.At(0, 4.72, 0, 90).GableBody(Wall, 1.7, 6, .05, 1.25, .05).At(0, .05).GableRoof(White, 1.7, 6, 1.25, .18, .16, courses: 1);
        front.At(0, 5.25, .88).Forwards.Cylinder(Yellow.Glossy(.5), .34, .1, sides: 16);
        front.At(0, .55, .02).Door(0x9A5A3C, 1.1, 1.9);
    }

    /// <summary>Adds the dome. Returns the place on top of the dome, where the clock tower stands.</summary>
    static Clay Dome(Clay foot)
    {
        foot.Cylinder(Wall, 2.7, 2.6, sides: 20).At(0, 2.6).Cylinder(White, 3.2, .3, sides: 20).At(0, .3).Dome(Gold, 3, 2.9, 20);
        // The posts stand outside the drum of 2.7 but under the rim of 3.2.
        foreach (var post in foot.Ring(12, 2.95)) post.Cylinder(White, .16, 2.6, sides: 7, bevel: 0);
        return foot.At(0, 5.5).Scaled(.8);
    }

    /// <summary>Adds the clock tower. Returns the place on top of the tower.</summary>
    static Clay ClockTower(Clay foot, double height)
    {
        // The tower starts .4 below its place, so that it is sunk into the roof or the curved top
        // of the dome.
        foot.At(0, -.4).Box(Wall, 2.6, height + .7, 2.6, .08);
        foot.At(0, height).Solid(White, Outline.Rectangle(2.6, 2.6, .1, 1), (0, .05), (-.25, .22), (-.25, .4), (.1, .44));
        foreach (var (wall, _) in foot.Walls(2.6, 2.6).All)
        {
            wall.At(0, height - .8).Clock(.78);
            if (height > 4) wall.At(0, 1.1).Window(.7, 1.2, White);
        }

        return foot.At(0, height + .42);
    }

    static void Lantern(Clay lantern, Paint roof)
    {
        // Each piece starts slightly inside the one below: the posts end at 1.35, the upper ring
        // begins at 1.3, and the dome begins at 1.5 inside that ring.
        lantern.Cylinder(White, 1.1, .3, sides: 16);
        foreach (var post in lantern.At(0, .25).Ring(8, .85, .5)) post.Cylinder(White, .12, 1.1, sides: 7, bevel: 0);
        lantern.At(0, .28).Cylinder(0x5C6C92, .6, 1.05, sides: 10, bevel: 0);
        lantern.At(0, 1.3).Cylinder(White, 1.12, .22, sides: 16, bevel: .05);
        lantern.At(0, 1.5).Dome(roof.Glossy(.35), 1, 1.15, 16);
        lantern.At(0, 2.6).Lathe(Yellow.Glossy(.6), 8, (.22, 0), (.1, .18), (.16, .34), (0, .5)).At(0, .3).Part("flag").Flag(2, Teal, Yellow);
    }
}
