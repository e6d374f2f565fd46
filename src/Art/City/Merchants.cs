/*
 * Builds shops on a lot. Most methods call House first, because it returns the house's place and
 * the height of its walls, on which the roof and then the Sign are set; Terrace or a few extras
 * follow on the lot itself. Tailor and SilkGallery put up their own walls instead. At takes x,
 * height and z, while On takes only x and z. Clay's Mast and Dish at the end return the clay they
 * were called on, so they can be chained like other shapes.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Restaurants and shops that buy what trucks bring. Most of them take two tiles each way, and have a gate for deliveries at the back.
/// </summary>
static class Merchants
{
    /// <summary>The Italian restaurant: a tiled roof under a giant pizza, and parasols in red and green.</summary>
    public static void Italian(Clay lot)
    {
        var house = House(lot, Peach, Poppy, 2, out double top);
        house.At(0, top, 0).HipRoof(Terracotta.Glossy(.08), 9, 6, 1.5, .5, flat: 1.4);
        // The sign's height goes with the 1.5 given to the roof above, so the two must change
        // together.
        Sign(house.At(0, top + 1.6), GiantThings.Pizza, 1.6);
        Terrace(lot, Red, Green);
        lot.On(-5, 4.8).Flag(3, Green, Red);
    }

    /// <summary>The furniture shop: wide show windows, and a giant armchair.</summary>
    public static void Furniture(Clay lot)
    {
        var house = House(lot, Sky, Navy, 2, out double top);
        house.At(0, top).Parapet(Trim, FlatRoof, 9, 6);
        Sign(house.At(0, top), GiantThings.Armchair, 1.7);
        lot.At(-3.4, .1, 3.9, 20).Scaled(.5).Do(GiantThings.Armchair);
        lot.At(3.2, .1, 4.2, -20).Bench();
        lot.On(0, 4, 190).Person(2);
    }

    public static void CoffeeHouse(Clay lot)
    {
        var house = House(lot, Cream, DarkWood, 2, out double top);
        house.At(0, top).HipRoof(Slate.Glossy(.08), 9, 6, 1.3, .4, flat: 1.7);
        Sign(house.At(0, top + 1.4), GiantThings.Cup, 1.6);
        Terrace(lot, DarkWood, Orange);
    }

    /// <summary>The tailor's: a long and narrow house with dormers, under a giant reel of thread.</summary>
    public static void Tailor(Clay lot)
    {
        lot.Plaza(12, 6);
        var house = lot.At(0, .08, -.6);
        house.Shell(Lilac, 10.4, 4, 3.6);
        house.At(0, 4).GableRoof(Plum.Glossy(.08), 10.4, 3.6, 1.5);
        foreach (var side in house.Sides)
        {
            side.At(2.6, .2, 1.8).ShopFront(Plum, 4.6).At(0, 1.78).Awning(Rose, 4.6);
            // The second row starts from the first, so it stands at .8 + 1.6 = 2.4, level with the
            // row at the back.
            side.At(5.2, .8, 0, 90).Windows(2, 1.6, .7, .9).At(0, 1.6).Windows(2, 1.6, .7, .9);
            side.At(3.4, 3.9, 1.4).Dormer(Lilac, Plum);
        }

        house.At(0, 2.5, 1.8).Windows(6, 1.6, .7, .9, flowers: White);
        house.At(0, 2.4, -1.8, 180).Windows(6, 1.6, .7, .9, shutters: Plum);
        Sign(house.At(0, 5.2), GiantThings.Thread, 1.2);
        lot.On(2, 2.2, 170).Person(4);
    }

    /// <summary>The harbour grill: a navy roof with a giant fish, a chimney, and bollards beside the terrace.</summary>
    public static void HarbourGrill(Clay lot)
    {
        var house = House(lot, White, Navy, 1, out double top);
        house.At(0, top).HipRoof(Navy.Glossy(.08), 9, 6, 1.9, .6, flat: .9);
        Sign(house.At(0, top + 1.9), GiantThings.Fish, 1.7);
        house.At(3, top + .6, 1.5).Smokestack(DarkMetal, Coral, 2.2, .22);
        Terrace(lot, Blue, Yellow);
        foreach (var side in lot.Sides)
            for (int i = 0; i < 3; i++) side.At(5.4, .1, 2 + i * 1.5).Cylinder(DarkWood, .13, .8, sides: 8).At(0, .8).Ball(White, .15, 8);
    }

    public static void ChocolateHouse(Clay lot)
    {
        var house = House(lot, Rose, 0x7A4A2C, 3, out double top);
        house.At(0, top).GableRoof(0x7A4A2C, 9, 6, 2.2);
        foreach (double x in (double[])[-2.8, 0, 2.8]) house.At(x, top + .2, 2.6).Dormer(Rose, 0x7A4A2C, 1.2);
        Sign(house.At(0, top + 2.1), GiantThings.Chocolate, 1.4);
        Terrace(lot, Rose, Coral);
    }

    /// <summary>The radio workshop: a giant radio between two masts, and a dish.</summary>
    public static void RadioWorkshop(Clay lot)
    {
        var house = House(lot, Mint, Teal, 2, out double top);
        house.At(0, top).Parapet(Trim, FlatRoof, 9, 6);
        Sign(house.At(0, top), GiantThings.Radio, 1.6);
        foreach (var side in house.At(0, top).Sides) side.On(3.8, -2).Mast(4);
        house.At(-3.6, top, 1.6).Dish(1.1);
        lot.On(1, 4.2, 200).Person(6);
    }

    /// <summary>The silk gallery: a white house with columns under a giant bow.</summary>
    public static void SilkGallery(Clay lot)
    {
        lot.Plaza(18, 18, corner: .9);
        var house = lot.At(0, .1, -1.8);
        house.Steps(Stone, 11, 3, .14, 3);
        house.At(0, .4).Shell(White, 12.5, 4.6, 9);
        // The cast rounds down: walls of 12.5 get six windows and walls of 9 get four. With steps
        // of 1.9 both rows fit, as six take 5 * 1.9 + 1.1 = 10.6.
        foreach (var wall in house.At(0, .4).Walls(12.5, 9).All) wall.Clay.At(0, .9).Windows((int)(wall.Length / 2), 1.9, 1.1, 2.6, Rose.Mixed(White, .4));
        // The columns end at .42 + 4.2 = 4.62, just inside the slab that starts at 4.6. That slab
        // reaches z = .8 + 5.5 = 6.3 and so covers them.
        foreach (double x in (double[])[-5, -3, -1, 1, 3, 5]) house.At(x, .42, 5.9).Column(White, .26, 4.2);
        house.At(0, 4.6, .8).Box(Trim, 13, .5, 11, .1).At(0, .5).Parapet(Rose, FlatRoof, 13, 11);
        house.At(0, 5.1, 1).Dome(PaleGlass, 2.4, 1.6, 20);
        Sign(house.At(0, 5.1, 5.4), GiantThings.Bow, 1.8);
        foreach (var side in lot.Sides)
        {
            side.On(6.6, 6.4).FlowerBed(3, 2.2, 34, Rose, White, Lilac);
            side.On(3.4, 7.6).Lamp();
        }

        for (int i = 0; i < 5; i++) lot.On(i * 1.1 - 2, 7 + i % 2 * .6, i * 80).Person(i);
    }

    /// <summary>
    /// Lays the plaza and raises a house of 9 by 6 whose front is at z = 3. The result is the
    /// house's place, not the lot's, and top is measured from it.
    /// </summary>
    static Clay House(Clay lot, Paint wall, Paint accent, int storeys, out double top)
    {
        lot.Plaza(12, 12);
        var house = lot.At(0, .08, -1.6);
        // One, two and three storeys give 2.25, 4.1 and 5.95.
        top = .4 + storeys * 1.85;
        house.Shell(wall, 9, top, 6);
        foreach (var side in house.Sides)
        {
            side.At(2.2, .2, 3).ShopFront(accent, 4.1).At(0, 1.78).Awning(accent, 4.1);
            side.At(4.5, .75, 0, 90).Windows(3, 1.7, .8, .95, flowers: Rose);
        }

        // After the half turn x runs the other way. The windows are placed from the door, so they
        // come to 1.8 - 3.8 = -2 and to a height of .75, as on the side walls.
        house.At(0, 0, -3, 180).At(1.8, .2).RollerDoor(accent, 2.2, 1.6).At(-3.8, .55).Windows(2, 1.5, .8, .9);
        // Starts at 1 because the ground floor has its windows already, so a house of one storey
        // skips this. A length above 8 picks out the walls of 9, which get five windows; those of
        // 6 get three.
        for (int i = 1; i < storeys; i++)
            foreach (var (clay, length) in house.Walls(9, 6).All) clay.At(0, .8 + i * 1.85).Windows(length > 8 ? 5 : 3, 1.65, .8, 1, shutters: accent);
        return house;
    }

    /// <summary>
    /// The thing stands at .3 on a stand .35 high, so its base is sunk a little. Scaling comes
    /// after that step, so it enlarges only the thing: at 1.6, two units become 3.2.
    /// </summary>
    static void Sign(Clay roof, Action<Clay> thing, double size) =>
        roof.Cylinder(DarkMetal, .35, .35, sides: 10).At(0, .3).Scaled(size).Do(thing);

    static void Terrace(Clay lot, Paint first, Paint second)
    {
        // The parasols stand at x = -3.6, -1.3, 1 and 3.3. The people below start 1.2 further on
        // with the same step, so they stand between them.
        for (int i = 0; i < 4; i++) lot.On(i * 2.3 - 3.6, 4.1 + i % 2 * .5).Parasol(i % 2 == 0 ? first : second, .95);
        for (int i = 0; i < 4; i++) lot.On(i * 2.3 - 2.4, 3.6 + i % 2 * 1.2, i * 100).Person(i + 1);
        foreach (var side in lot.Sides) side.On(5.3, 1.5).FlowerBed(.6, 3.4, 20, Rose, Yellow, White);
    }
}

public sealed partial class Clay
{
    /// <summary>Adds a thin mast with red rings and a light.</summary>
    public Clay Mast(double height)
    {
        Cylinder(Paints.White, .07, height, .04, 6, 0);
        // The rings scale with the mast: at a height of 4 they start at 1.4, 2.4 and 3.4, and each
        // is .4 high.
        foreach (double share in (double[])[.35, .6, .85]) At(0, height * share).Cylinder(Paints.Red, .075, height * .1, sides: 6, bevel: 0);
        At(0, height).Ball(Paints.Red.Glowing(.6), .13, 7);
        return this;
    }

    /// <summary>Adds a radio dish that points at the sky.</summary>
    public Clay Dish(double radius)
    {
        Cylinder(Paints.Metal, radius * .12, radius, sides: 8);
        var dish = At(0, radius).Tilted(42);
        // The profile runs along the back to the rim and returns on the inside, so the bowl shows
        // a face on both sides. A radius of 1.5 puts the rim's edge .57 above the middle.
        dish.Lathe(Paints.White, 18, (.05 * radius, -.1 * radius), (radius * .6, .1 * radius), (radius, .38 * radius), (radius * .95, .4 * radius), (radius * .55, .16 * radius), (0, .02));
        dish.Cylinder(Paints.DarkMetal, .04 * radius, .6 * radius, sides: 5, bevel: 0).At(0, .6 * radius).Ball(Paints.Red, .1 * radius, 7);
        return this;
    }
}
