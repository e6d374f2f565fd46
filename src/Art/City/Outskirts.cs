/*
 * Builds large sites on plazas of 18 by 18. Each public method lays the ground, sets the main
 * building towards the back, and adds what shows its trade. CarPartsFactory and ToolFactory get
 * their hall from Factory and decorate the place it returns; Mall, DesignOffice and Dormitory
 * finish with Guests, which fills the front of the lot; GasStation uses Pump and Can. Places are
 * relative to the building or the lot they are taken from, so moving a house carries its parts
 * along, but not those set on the lot.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The buildings outside the land that the player has at first. He can use them once he has bought the land on which they stand. Each of them
/// stands on three by three tiles.
/// </summary>
static class Outskirts
{
    /// <summary>The mall: a glass front under a curved roof, with a giant bag and a giant ice cream.</summary>
    public static void Mall(Clay lot)
    {
        lot.Plaza(18, 18, corner: 1);
        var house = lot.At(0, .08, -2);
        house.Shell(Cream, 16, 4.4, 10.6, .15);
        house.At(0, 4.4).Parapet(Coral, FlatRoof, 16, 10.6, .4);
        // The glass is 1.8 deep around the front wall at 5.3, so it stands .9 out of the house.
        house.At(0, .2, 5.3).Box(Glass, 9, 4.6, 1.8, .12).At(0, 4.5).ArcRoof(Coral.Glossy(.2), 10, 4, .1, .9, .1);
        house.At(0, 5.4, 6).Text("MALL", 1.5, White, .3);
        foreach (var side in house.Sides)
        {
            side.At(6.3, .2, 5.3).ShopFront(Teal, 3).At(0, 1.78).Awning(Teal, 3.2, 1.1, 7);
            side.At(8, .2, 0, 90).ShopFront(Yellow, 8, 2.2).At(0, 2.3).Awning(Yellow, 8.2, 1, 13);
            side.At(5, 4.5, 1.8).Cylinder(DarkMetal, .5, .4).At(0, .3).Scaled(1.35).Do(side == house.Sides[0] ? GiantThings.Bag : GiantThings.IceCream);
        }

        house.At(0, 4.5, -1).Dome(PaleGlass, 2.6, 1.4, 20);
        // Each gate is placed from the one before: 0, then 4.6, then 4.6 - 9.2 = -4.6.
        house.At(0, .5, -5.3, 180).RollerDoor(Teal, 3, 2.2).At(4.6, 0).RollerDoor(Teal, 3, 2.2).At(-9.2, 0).RollerDoor(Teal, 3, 2.2);
        Guests(lot);
    }

    /// <summary>The small refinery: silver towers, white tanks and three long pipes.</summary>
    public static void SmallRefinery(Clay lot)
    {
        lot.Plaza(18, 18, Apron);
        lot.On(-5.4, -4.8).Tank(White, Teal, 2.5, 3);
        lot.On(0, -5.2).Tank(White, Coral, 2.5, 3);
        foreach (double x in (double[])[4.4, 6.8])
        {
            var column = lot.On(x, -4.6);
            // The height depends on x, so the two towers differ: 7.28 and 7.76. The dome must use
            // the same sum to sit on its tower.
            column.Cylinder(Chrome, .8, 6.4 + x * .2, sides: 16).At(0, 6.4 + x * .2).Dome(Chrome, .8, .5);
            foreach (double y in (double[])[2, 4]) column.At(0, y).Cylinder(Yellow, 1.15, .12, sides: 16);
            column.At(0, 0, .85).Block(DarkMetal, .3, 5.6, .06);
        }

        for (int i = 0; i < 3; i++)
        {
            double y = .9 + i * .5;
            // The pipes lie at .9, 1.4 and 1.9, the middle one in coral. They end at z = 3, inside
            // the house below, whose back wall is at 4.4 - 2.2 = 2.2.
            lot.Tube(i == 1 ? Coral : Chrome, .14, (-6, y, -2), (5, y, -2), (5, y, 3));
        }

        foreach (double x in (double[])[-4, -1, 2]) lot.On(x, -2).Block(DarkMetal, .12, 2.2, .12);
        var house = lot.On(4.6, 4.4);
        house.Shell(Cream, 6, 2.8, 4.4).At(0, 2.8).Parapet(Teal, FlatRoof, 6, 4.4);
        house.At(0, .2, 2.2).Door(Teal, canopy: Coral).At(-1.9, .6).Window(.9, 1, flowers: Yellow).At(3.8, 0).Window(.9, 1, flowers: Yellow);
        house.At(3, .8, 0, 90).Windows(2, 1.8, .9, 1);
        var fuel = lot.At(-4.6, .1, 4.4);
        // Turned and Forwards lay the tank along the length of its base. From then on the second
        // number runs along the tank, so -1.8 centres its 3.6, and -.9 in z lifts it, enough for
        // its radius of .85.
        fuel.Box(Trim, 4, .2, 2).At(0, .2).Turned(90).Forwards.At(0, -1.8, -.9).Cylinder(Red.Glossy(.4), .85, 3.6, sides: 16, bevel: .15);
        lot.On(-1, 7.4, 190).Person(2);
        lot.On(8, 8).Lamp(2.6);
    }

    /// <summary>The factory for car parts: a hall with a saw-toothed roof and a giant wheel.</summary>
    public static void CarPartsFactory(Clay lot)
    {
        var hall = Factory(lot, Peach, Poppy, 5);
        var wheel = hall.At(-5.4, 3.4, 6.2).Tilted(8);
        wheel.At(0, 1.7).Wheel(1.7, .8);
        // The wheel is .8 wide, so its face is at .4 and the bolts at .42 sit just on it.
        foreach (var bolt in wheel.At(0, 1.7, .42).Forwards.Ring(5, .5)) bolt.Ball(Ink, .12, 6);
        // i / 3 is a whole-number division: the first three tyres lie on the ground and the last
        // two one tyre's height, .3, above.
        for (int i = 0; i < 5; i++) lot.At(4.6 + i % 3 * 1.2, .1 + i / 3 * .3, 6.6 + i % 2 * .8).Cylinder(Rubber, .55, .3, sides: 14, bevel: .08);
    }

    /// <summary>The petrol station: pumps under a broad canopy, and a shop with a giant can.</summary>
    public static void GasStation(Clay lot)
    {
        lot.Plaza(18, 18, Apron);
        var canopy = lot.On(0, 3.4);
        foreach (var side in canopy.Sides)
        {
            side.On(4.4, 0).Cylinder(White, .24, 4, sides: 10);
            // The outer pump moves to z = 1 because a column of the canopy stands at x = 4.4, z =
            // 0.
            foreach (double x in (double[])[1.7, 4.4]) Pump(side.At(x, .1, x > 2 ? 1 : 0));
        }

        // The coral rim is drawn in by .2 at its top, which leaves 14.1 - .4 = 13.7 by 6.5 - .4 =
        // 6.1. The slab has just that size and closes it, so the numbers must change together.
        canopy.At(0, 4).Floating(White, Outline.Rectangle(14, 6.4, .8), (.1, 0), (0, .1), (0, .3)).Hull(Coral.Glossy(.3), Outline.Rectangle(14.1, 6.5, .8), (0, .28), (0, .75), (.2, .8)).At(0, .7).Slab(White, 13.7, .08, 6.1, .7, .03);
        canopy.At(0, 4.8, 1.6).Text("FUEL", 1.3, Yellow, .3);
        var shop = lot.On(-2, -5);
        shop.Shell(Cream, 11, 3, 5).At(0, 3).Parapet(Coral, FlatRoof, 11, 5);
        shop.At(0, .2, 2.5).ShopFront(Coral, 9, 2).At(0, 2.05).Awning(Coral, 9.4, .8, 13, .25);
        foreach (var side in shop.Sides) side.At(5.5, .7, 0, 90).Windows(2, 1.8, .9, 1);
        Can(shop.At(3, 3, .2));
        var wash = lot.On(6.4, -5);
        wash.Box(Sky, 4, 3.1, 6, .12).At(0, .1, 3.01).Panel(Ink, 2.6, 2.3).At(0, 0, .04).Panel(Blue, .5, 2.2);
        lot.On(-7.8, 7.6).Cylinder(White, .18, 5.4, sides: 8).At(0, 4).Box(Coral, 2, 2.4, .4, .1).At(0, .5, .22).Scaled(.5).Do(roof => GiantThings.Heart(roof, Yellow));
    }

    static void Pump(Clay island)
    {
        // The panel's place at .26 is just before the pump's front at .25.
        island.Box(Trim, 1.2, .16, .8).At(0, .16).Box(Red.Glossy(.3), .7, 1.3, .5, .08).At(0, .75, .26).Panel(Ink, .45, .3);
        island.Tube(Rubber, .05, (.35, 1.2, 0), (.6, .9, .1), (.5, .5, .1));
    }

    static void Can(Clay roof)
    {
        // The plus is two units high by default, so half scale makes it 1 and it fits on the can's
        // front of 1.5 by 1.9.
        roof.Box(Red.Glossy(.4), 1.5, 1.9, .8, .15).At(0, .45, .41).Scaled(.5).Do(plate => GiantThings.Plus(plate, Yellow));
        roof.At(-.2, 1.9).Tube(Red.Glossy(.4), .1, (-.4, -.1, 0), (-.3, .3, 0), (.3, .3, 0), (.4, -.1, 0));
        roof.At(.6, 1.8).Tilted(0, -35).Cylinder(Ink, .13, .7, .1, 8);
    }

    /// <summary>The design office: glass storeys with white edges, each narrower than the one below, and a paper plane on top.</summary>
    public static void DesignOffice(Clay lot)
    {
        lot.Plaza(18, 18, corner: 1);
        var house = lot.On(0, -2.4);
        for (int i = 0; i < 4; i++)
        {
            // The widths are 15, 13.4, 11.8 and 10.2. As each floor also moves .5 to the right,
            // the left edge steps back by 1.3 and the right edge by only .3.
            double width = 15 - i * 1.6;
            var floor = house.At(i * .5, .1 + i * 1.9, 0);
            floor.Hull(Glass.Rising(DarkGlass.Colour, 0, 1.5), Outline.Rectangle(width - .8, 8.2, 2.4, 7), (0, 0), (0, 1.5));
            // The white edge ends at 1.4 + .52 = 1.92, just above the 1.9 where the next floor
            // starts, so no gap shows.
            floor.At(0, 1.4).Floating(White.Glossy(.2), Outline.Rectangle(width, 9, 2.6, 7), (.2, 0), (0, .1), (0, .45), (.08, .52));
        }

        var plane = house.At(1.5, 9.4, 0, -25).Tilted(-14).Scaled(1.7);
        // Four triangles share the nose at z = 2: two white wings here, and below them two blue
        // sides that meet in the keel.
        plane.Sheet(White, new(0, 0, 2), new(-1.3f, .25f, -1.2f), new(-.12f, .25f, -1.2f)).Sheet(Trim, new(0, 0, 2), new(.12f, .25f, -1.2f), new(1.3f, .25f, -1.2f));
        plane.Sheet(Sky, new(0, 0, 2), new(-.12f, .25f, -1.2f), new(0, -.5f, -1.2f)).Sheet(Sky, new(0, 0, 2), new(0, -.5f, -1.2f), new(.12f, .25f, -1.2f));
        // The pole starts just inside the top floor's edge, which ends at 7.72, and rises to 9.3,
        // right under the plane.
        house.At(1.5, 7.7).Cylinder(Metal, .1, 1.6, sides: 8);
        Guests(lot);
    }

    /// <summary>The factory for tools: a hall with a giant jet engine above a gate.</summary>
    public static void ToolFactory(Clay lot)
    {
        var hall = Factory(lot, Sky, Navy, 5);
        hall.At(-5.2, 3.3, 5.4).Box(DarkMetal, .5, .8, .5).At(0, 1.9).Scaled(1.25).Engine(.9, 2.7, White);
        var wing = lot.At(4.8, .5, 7);
        wing.Box(White.Glossy(.4), 5, .24, 1.3, .1).At(2.1, .02).Box(Coral.Glossy(.4), .9, .26, 1.32, .1);
        // The blocks run from .1 to .52 above the lot, and the wing lies at .5, so they carry it.
        foreach (var side in wing.Sides) side.At(1.6, -.4).Block(Wood, .3, .42, 1.4);
    }

    /// <summary>The laboratory: a flask that glows, and three domes. A corridor joins two of the domes.</summary>
    public static void Laboratory(Clay lot)
    {
        lot.Plaza(18, 18, corner: 1);
        foreach (var (x, z, radius, paint) in ((double, double, double, Paint)[])[(-4.4, -3.4, 3.6, Teal), (4.2, -3.8, 3.4, Plum), (3.4, 4.2, 2.4, Coral)])
        {
            var dome = lot.On(x, z);
            dome.Cylinder(White, radius, 2, sides: 26).At(0, 1.9).Hull(paint, Outline.Circle(radius + .1, 26), (.1, 0), (0, .05), (0, .4), (.1, .45));
            dome.At(0, 2.2).Dome(PaleGlass, radius * .97, radius * .72, 26).At(0, radius * .7).Cylinder(paint, .5, .3, sides: 12);
            foreach (var wall in dome.Ring(8, radius - .03)) wall.At(0, .7).Window(.9, .8);
        }

        // The corridor runs from x = -1.5 to 1.5. The domes reach -4.4 + 3.6 = -.8 and 4.2 - 3.4 =
        // .8, so both of its ends are inside them.
        lot.At(0, 1, -3.6).Box(Trim, 3, 1.5, 1.6, .15).At(0, .4).Box(Glass, 3.02, .7, 1.7, .1);
        var flask = lot.At(-3.4, .1, 4.8);
        flask.Cylinder(DarkMetal, 1.5, .4, sides: 20).At(0, .4).Lathe(PaleGlass, 20, (0, 0), (1.3, .1), (1.4, .4), (.5, 2.2), (.42, 3.2), (.55, 3.3), (.5, 3.35));
        // The glow is a little wider than the glass at the same height, 1.05 against 1 at its
        // surface, so it lies outside the flask and is not hidden by it.
        flask.At(0, .45).Lathe(new(0x7BE04A, Gloss: .6, Glow: .7), 20, (0, 0), (1.42, .1), (1.47, .4), (1.05, 1.15), (0, 1.15));
        // The bubbles shrink as they rise from the flask's mouth, which is at .4 + 3.35 = 3.75.
        foreach (var (x, y, size) in ((double, double, double)[])[(.2, 4, .28), (-.2, 4.6, .2), (.1, 5.1, .14)]) flask.At(x, y).Ball(new(0x7BE04A, Gloss: .6, Glow: .7), size, 9);
        lot.On(7.4, 7.4).Dish(1.5);
        for (int i = 0; i < 3; i++) lot.On(-.6 + i * 1, 6.6 + i % 2, i * 130).Person(new Dress(White, i == 1 ? 0xB5622F : 0x3A2C2C, White));
    }

    /// <summary>The dormitory: small windows with coloured shutters, and washing on the roof.</summary>
    public static void Dormitory(Clay lot)
    {
        lot.Plaza(18, 18);
        var house = lot.At(0, .08, -2.6);
        const double storey = 1.9;
        house.Storeys(Peach, FlatRoof, Outline.Rectangle(15.6, 8, .3, 2), 4, storey);
        // One paint for each of the four floors: the loop below uses the floor as the index, so
        // another storey needs another paint here.
        Paint[] shutters = [Teal, Coral, Navy, Yellow];
        foreach (var (wall, length) in house.Walls(15.6, 8).All)
            for (int floor = 0; floor < 4; floor++)
                wall.At(0, floor * storey + .55).Windows((int)(length / 2), 1.85, .75, .95, shutters: shutters[floor], flowers: floor == 2 ? Rose : null);
        house.At(0, .1, 4).Box(Trim, 2.6, 2.3, 1, .08).At(0, 0, .5).Door(Teal, 1.1, 1.6, Coral);
        var roof = house.At(0, 4 * storey + .06);
        foreach (var side in roof.Sides) side.On(5.4, 1).Block(Wood, .1, 1.6, .1);
        roof.Tube(Trim, .05, (-5.4, 1.5, 1), (0, 1.35, 1), (5.4, 1.5, 1));
        Paint[] washing = [Coral, White, Sky, Yellow, Mint, Rose, White, Blue];
        // The washing hangs from x = -4.5 to 4.6, between the posts at 5.4 on each side. It ends
        // at .6 + .8 = 1.4, close to the line, which sags from 1.5 to 1.35.
        for (int i = 0; i < washing.Length; i++) roof.At(i * 1.3 - 4.5, .6, 1).Block(washing[i], .85, .8, .05);
        // The second On counts from the fan box, so the water tank stands at x = -5 + 10 = 5.
        roof.On(-5, -2).FanBox(1.4).On(10, 0).Cylinder(Wood, 1, 1.5, sides: 14).At(0, 1.5).Cone(Slate, 1.15, .7, 14);
        Guests(lot);
    }

    /// <summary>
    /// Builds the hall, 16 by 10.6 with walls of 3.4, and returns its place, so the caller's
    /// additions are measured from the hall's floor. Its front wall is at z = 5.3.
    /// </summary>
    static Clay Factory(Clay lot, Paint wall, Paint accent, int teeth)
    {
        lot.Plaza(18, 18, DarkPlaza);
        var hall = lot.At(0, .08, -1.8);
        hall.Shell(wall, 16, 3.4, 10.6, .12);
        hall.At(0, 3.4).SawRoof(accent.Glossy(.1), 16, 10.6, teeth, 1.3);
        foreach (double x in (double[])[-4.6, 0, 4.6]) hall.At(x, .2, 5.3).RollerDoor(accent, 3, 2.4);
        hall.At(0, 1, -5.3, 180).Windows(7, 2.1, 1.2, 1.4);
        foreach (var side in hall.Sides) side.At(8, 1, 0, 90).Windows(4, 2.3, 1.2, 1.4);
        hall.At(6, 3.2, -4).Smokestack(Cream, accent, 5, .55);
        lot.On(-2.4, 6.4, 200).Person(2);
        lot.On(-8, 8).Lamp(2.6);
        return hall;
    }

    /// <summary>
    /// Needs a free strip at the front, from about z = 5 on. The people stand in three rows at 5.4,
    /// 6.3 and 7.2: i = 4 gives x = 1.6 and z = 6.3.
    /// </summary>
    static void Guests(Clay lot)
    {
        for (int i = 0; i < 7; i++) lot.On(i * 1.9 - 6, 5.4 + i % 3 * .9, i * 77).Person(i);
        foreach (var side in lot.Sides)
        {
            side.On(5.6, 7.4).FlowerBed(3.4, 1.1, 26, Rose, Yellow, White);
            side.On(8, 5).Scaled(.6).RoundTree(6, 0x8CBE5E);
            side.On(2.6, 8).Lamp();
        }
    }
}
