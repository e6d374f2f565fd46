using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Workshops and schools, each on two by two tiles. On all of them but the brick yard, a giant thing shows what is made or taught there.
/// </summary>
static class Works
{
    public static void CanteenKitchen(Clay lot, int level) => Hall(lot, Butter, Red, level, GiantThings.Pot, 1.6);

    /// <summary>
    /// The brick yard: a hall, a kiln with a tall chimney, and piles of bricks. The second level adds a storey to the hall, and a second kiln.
    /// </summary>
    public static void BrickYard(Clay lot, int level)
    {
        lot.Plaza(12, 12, DarkPlaza);
        var hall = lot.At(-1.6, .08, -2);
        double top = 1.2 + level * 1.8;
        hall.GableBody(Brick, 7, 5.6, top, 1.5).At(0, top).GableRoof(Slate.Glossy(.08), 7, 5.6, 1.5);
        if (level > 1) foreach (var (wall, _) in hall.Walls(7, 5.6).All) wall.At(0, 3).Windows(3, 1.7, .8, .9);
        hall.At(0, .2, 2.8).RollerDoor(Teal, 2.6, 2).At(2.6, .5).Window(.9, .9);
        hall.At(0, 1, -2.8, 180).Windows(3, 1.8, .9, .9);
        foreach (var side in hall.Sides) side.At(3.5, 1, 0, 90).Windows(3, 1.6, .8, .9);
        for (int i = 0; i < level; i++)
        {
            var kiln = lot.On(3.7, -3.2 + i * 3.4);
            kiln.Cylinder(Brick, 1.35, 1.3, 1.1, 16).At(0, 1.2).Dome(Brick.Mixed(White, .12), 1.15, 1);
            kiln.At(0, 2).Smokestack(Brick, Cream, 3.4 + i * 3, .32 + i * .12);
            kiln.At(0, .1, 1.25).Upright.Solid(new(0xFF9A2E, Glow: .7), Outline.Circle(.45, 10), (0, 0), (0, .08));
        }

        for (int i = 0; i < 6; i++) Pile(lot.At(-4.4 + i * 1.7, .1, 3.6 + i % 2 * 1.1), i % 3 + 2);
        lot.On(2, 4.6, 200).Person(2);
    }

    /// <summary>
    /// The weaving mill: a saw-toothed roof, and rolls of cloth in the yard. The second level adds a storey and a stair tower.
    /// </summary>
    public static void WeavingMill(Clay lot, int level)
    {
        lot.Plaza(12, 12);
        var hall = lot.At(0, .08, -1.4);
        hall.Shell(Lilac, 10, 2.6, 6.9);
        var roof = level > 1 ? hall.At(0, 2.6).Extension(Lilac, Trim, 10, 6.9, storey: 2.1).At(0, .2) : hall.At(0, 2.6);
        roof.SawRoof(Plum.Glossy(.08), 10, 6.9, 4);
        hall.At(1.6, .2, 3.45).RollerDoor(Plum, 2.4, 1.9).At(2.6, 0).GlassDoor();
        foreach (var side in hall.Sides) side.At(5, .9, 0, 90).Windows(4, 1.6, .9, 1);
        hall.At(0, .9, -3.45, 180).Windows(5, 1.8, .9, 1);
        lot.On(2.8, 4.4, 200).Person(5);
        var sign = level > 1 ? hall.On(-3.7, 3.4).Extension(Cream, Plum, 2.8, 2.8, 4) : hall.At(-3.4, 3.5, 2.7);
        GiantThings.Thread(sign);
        Paint[] cloth = [Coral, Yellow, Teal, Rose];
        for (int i = 0; i < cloth.Length; i++) lot.At(i * 1.5 - 1.6, .2, 4.7).Turned(90).Forwards.Cylinder(cloth[i], .38, 1, sides: 14).At(0, -.06).Cylinder(Wood, .12, 1.12, sides: 8);
    }

    public static void SoundWorks(Clay lot, int level) => Hall(lot, Sky, Navy, level, GiantThings.Horn, 1.6);

    /// <summary>The works for first aid: white and green, under a giant plus sign.</summary>
    public static void FirstAidWorks(Clay lot, int level) => Hall(lot, White, Green, level, roof => GiantThings.Plus(roof, Green.Glossy(.3), 2.2), 1.4);

    /// <summary>The travel school, whose sign is a giant suitcase.</summary>
    public static void TravelSchool(Clay lot, int level) => School(lot, Butter, Teal, level, GiantThings.Suitcase, 1.5);

    public static void EngineeringCollege(Clay lot, int level) => School(lot, Sky, Orange, level, GiantThings.Cogwheel, 1.5);

    public static void MedicalSchool(Clay lot, int level) => School(lot, Mint, Coral, level, roof => GiantThings.Heart(roof, Coral.Glossy(.4)), 1.6);

    static void Hall(Clay lot, Paint wall, Paint accent, int level, Action<Clay> thing, double size)
    {
        lot.Plaza(12, 12);
        var hall = lot.At(0, .08, -1.4);
        hall.Shell(wall, 10, 3.2, 6.6);
        hall.At(0, 3.2).Parapet(accent, FlatRoof, 10, 6.6, .4);
        hall.At(-3, .2, 3.3).RollerDoor(accent, 2.3, 2.1);
        hall.At(0, .2, 3.3).RollerDoor(Yellow, 2.3, 2.1);
        hall.At(3.2, .2, 3.3).GlassDoor().At(0, 1.9).Awning(accent, 2.2, .8, 5, .3);
        hall.At(0, 1.2, -3.3, 180).Windows(5, 1.8, 1, 1.1);
        foreach (var side in hall.Sides) side.At(5, 1.2, 0, 90).Windows(3, 1.8, 1, 1.1);
        hall.At(-2.6, 3.2, .4).Cylinder(DarkMetal, .45, .4, sides: 12).At(0, .35).Scaled(size).Do(thing);
        hall.At(3.6, 3.2, -2).Smokestack(White, accent, 3.6, .3);
        hall.At(2, 3.2, -1.8).FanBox(1.3);
        if (level > 1) hall.At(2.5, 3.2, .9).Extension(wall, accent, 4.4, 4, 2).On(.6, 0).Tank(White, accent, .9, 1.2);

        Crates(lot.At(-4.6, .1, 4.2));
        lot.On(1.4, 4.2, 200).Person(3);
        lot.On(4.8, 4.6).FlowerBed(1.5, 1, 14, Yellow, White);
    }

    /// <summary>A school with a porch, a clock and a lawn. The second level adds a storey, the third two towers.</summary>
    static void School(Clay lot, Paint wall, Paint accent, int level, Action<Clay> thing, double size)
    {
        lot.Plaza(12, 12);
        var house = lot.At(0, .08, -2);
        int storeys = level > 1 ? 3 : 2;
        double top = .4 + storeys * 1.75;
        house.Shell(wall, 10.4, top, 4.6);
        house.At(0, top).HipRoof(accent.Glossy(.1), 10.4, 4.6, 1.5, .35);
        foreach (var (clay, length) in house.Walls(10.4, 4.6).All)
            for (int i = 0; i < storeys; i++) clay.At(0, .75 + i * 1.75).Windows(length > 8 ? 6 : 2, 1.65, .95, 1.1);
        var porch = house.On(0, 2.6);
        porch.Shell(Trim, 3, top + .9, 1.4);
        porch.At(0, top + .9, 0, 90).GableBody(Trim, 1.4, 3, .02, .9).GableRoof(accent.Glossy(.1), 1.4, 3, .9, .2, .2, courses: 2);
        porch.At(0, .2, .7).Door(accent, 1, 1.5).At(0, top - .4).Clock(.6);
        if (level > 1) porch.At(0, 2.5, .7).Balcony(accent, Yellow);
        house.At(0, top + 1.4).Cylinder(Trim, .5, .6, sides: 12).At(0, .5).Scaled(size).Do(thing);
        if (level > 2) foreach (var side in house.Sides) side.On(4.6, 2.3).Turret(wall, accent.Glossy(.1), 1.15, top + 2);
        lot.At(-2.6, .1, 4.2).Slab(Lawn, 5.6, .06, 2.6, .5, .03);
        lot.On(-4, 4.2).Scaled(.55).RoundTree(level, 0x8CBE5E);
        lot.On(-1.4, 4.4, 160).Bench();
        for (int i = 0; i < 5; i++) lot.On(1 + i * .9, 3.6 + i % 2, i * 70).Person(i, .65);
        lot.On(4.2, 5).Flag(3.2, accent, White);
    }

    static void Crates(Clay yard)
    {
        Paint[] paints = [Coral, Wood, Teal, Wood];
        for (int i = 0; i < paints.Length; i++) yard.At(i % 3 * .85, i / 3 * .72, 0, i * 9).Box(paints[i], .75, .7, .75);
    }

    static void Pile(Clay yard, int rows)
    {
        yard.Block(Wood, 1.2, .1, .9);
        for (int i = 0; i < rows; i++) yard.At(0, .1 + i * .22).Box(i % 2 == 0 ? Brick : Terracotta, 1.1 - i * .06, .2, .8, .03);
    }
}

public sealed partial class Clay
{
    /// <summary>A clock on a wall. Its hands never move.</summary>
    public Clay Clock(double radius)
    {
        var face = Forwards;
        face.Cylinder(Paints.Yellow.Glossy(.5), radius, .1, sides: 24, bevel: .04);
        face.At(0, .06).Cylinder(new(0xFFFDF4, Glow: .25), radius * .84, .06, sides: 24, bevel: .01);
        At(0, 0, .14).Block(Paints.Ink, radius * .1, radius * .65, .03);
        At(0, 0, .14).Tilted(0, -115).Block(Paints.Ink, radius * .1, radius * .5, .03);
        return this;
    }
}
