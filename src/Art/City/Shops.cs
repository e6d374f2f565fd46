using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The town's shops. Most of them have a giant thing on the roof or in front, which shows what the building is for. Higher levels are taller.
/// </summary>
static class Shops
{
    /// <summary>
    /// The diner: a rounded glass pavilion with chrome and bulbs under a giant burger. Each level adds a smaller floor on top.
    /// </summary>
    public static void Diner(Clay lot, int level)
    {
        lot.Plaza(6, 6);
        var house = lot.At(0, .08, -.75);
        house.On(1.15, 1.6).GlassDoor();
        var roof = Pavilion(house, 5, 3.3);
        if (level == 1) roof.On(1.3, -.5).FanBox();
        if (level > 1) roof.On(1.9, .2).Scaled(.55).Do(GiantThings.Cup);
        if (level > 1) roof = Pavilion(roof.On(-.6, 0), 3.5, 2.7).On(.7, 0);
        if (level > 2) roof = roof.At(-.7, .35).Lookout(Red, 1.15, 1.3).On(.7, 0);
        foreach (double x in (double[])[-1.1, -.3]) roof.At(x, -.05).Cylinder(DarkMetal, .12, .75, sides: 8);
        GiantThings.Burger(roof.At(-.7, .55).Scaled(.9 + level * .08).Part("sign"));

        lot.On(-1.75, 1.95).Parasol(Red);
        lot.On(-.1, 2.05).Parasol(Yellow);
        lot.On(1.9, 2, 200).Person(1);
        lot.On(-1.1, 1.55, 60).Person(0);
        lot.On(2.45, .2).FlowerBed(.45, 1.5, 9, Rose, White, Yellow);
    }

    /// <summary>Adds one floor of the diner. Returns the place on the roof of this floor.</summary>
    static Clay Pavilion(Clay floor, double width, double depth)
    {
        floor.Hull(Red.Glossy(.35), Round(), (0, 0), (0, .62));
        floor.Hull(Chrome, Round(.1), (.05, .58), (0, .62), (0, .72), (.05, .76));
        floor.Hull(Glass.Rising(DarkGlass.Colour, .7, 1.7), Round(-.12), (0, .7), (0, 1.6));
        floor.Floating(Trim, Round(.3), (.2, 1.56), (0, 1.6), (0, 1.82), (.05, 1.88));
        floor.Floating(Teal.Glossy(.3), Round(.42), (.15, 1.84), (0, 1.9), (0, 2.14), (.08, 2.22));
        floor.At(0, 2.2).Solid(Cream, Round(-.3), (0, 0), (0, .05));
        double straight = width - depth * .7;
        foreach (double turn in (double[])[0, 180])
        {
            var wall = floor.Turned(turn).On(0, depth / 2);
            for (int i = -2; i <= 2; i++) wall.At(i * straight / 4, .7, -.04).Block(Trim, .08, .9, .08).At(0, 1.32, .27).Ball(Yellow.Glowing(.45), .08, 6);
        }

        return floor.At(0, 2.25);

        Outline Round(double grown = 0) => Outline.Rectangle(width + grown, depth + grown, depth * .4 + grown / 2, 6);
    }

    /// <summary>
    /// The flower stall, with a flower bed on its roof. The second level adds a storey. The third has a glass house with a giant flower in
    /// place of the bed.
    /// </summary>
    public static void FlowerStall(Clay lot, int level)
    {
        lot.Plaza(6, 6);
        var house = lot.At(0, .08, -.6).SmallShop(White, Green, Math.Min(level, 2), out double top);
        var roof = house.At(0, top, .1);
        if (level < 3) roof.Box(Wood, 3.6, .3, 2.4).At(0, .22).FlowerBed(3.3, 2.1, 44, Rose, Yellow, White, Lilac, Coral);
        else roof.At(0, .4).Lookout(Green, 1.5, 1.2).GlassDome(1.45, 1.1).At(0, 1).Scaled(1.1).Do(GiantThings.Flower);
        if (level > 1) foreach (var side in roof.Sides) side.On(1.75, 1.2).Scaled(.3).RoundTree(4, 0xFFB3C6);
        for (int i = 0; i < 6; i++)
        {
            lot.At(-2.1 + i * .62, .1, 1.95).FlowerPot(i % 2 == 0 ? Rose : Yellow);
            lot.At(-2.55, .1, -2 + i * .62).FlowerPot(i % 2 == 0 ? Lilac : Coral);
        }

        lot.On(1.6, 2.3, 190).Person(2);
    }

    /// <summary>
    /// The bakery: a shop under a giant doughnut. Each level adds a storey. The second level also adds a chimney, and the third a tiled roof.
    /// </summary>
    public static void Bakery(Clay lot, int level)
    {
        lot.Plaza(6, 6);
        var house = lot.At(0, .08, -.6).SmallShop(Butter, Coral, level, out double top);
        var roof = house.At(0, top, 0);
        if (level > 1) roof.On(1.6, -1.1).Chimney(level * .8);
        if (level > 2) roof = roof.At(0, .3).HipRoof(Terracotta.Glossy(.08), 4.5, 3.5, 1.1, .25, courses: 3, flat: .9).At(0, 1.2);
        roof.Cylinder(DarkMetal, .16, .4, sides: 8).At(0, .3, 0, -20).Scaled(.88 + level * .12).Part("sign").Do(GiantThings.Donut);
        lot.On(-1.6, 2.15).Parasol(Coral);
        lot.On(.3, 2.2).Parasol(Yellow);
        lot.On(1.8, 2.1, 190).Person(level + 2);
        lot.On(2.3, 1.9, 240).Person(level + 3);
    }

    /// <summary>The bookshop: two shop windows and a giant pile of books.</summary>
    public static void Bookshop(Clay lot, int level)
    {
        lot.Plaza(12, 6);
        var house = lot.At(0, .08, -.6);
        house.Shell(Lilac, 10.4, 2 + 1.7 * level, 3.6);
        double top = 2 + 1.7 * level;
        house.At(0, top).Parapet(Trim, FlatRoof, 10.4, 3.6);
        foreach (var side in house.Sides)
        {
            side.At(2.6, .2, 1.8).ShopFront(Navy, 4.8).At(0, 1.78).Awning(Navy, 4.7);
            for (int i = 0; i <= level; i++) side.At(5.2, .65 + i * 1.7, 0, 90).Windows(2, 1.6, .7, .9);
        }

        for (int i = 0; i < level; i++)
            foreach (double turn in (double[])[0, 180]) house.Turned(turn).At(0, 2.35 + i * 1.7, 1.8).Windows(6, 1.65, .75, .9, shutters: Navy, flowers: i % 2 == 0 ? Rose : null);
        house.At(0, .6, -1.8, 180).Windows(5, 1.9, .8, .9);
        house.At(-1.2, top + .06, 0, 15).Scaled(1.25).Do(GiantThings.Books);
        house.At(3.6, top + .06, -.6).FanBox(1.2);
        lot.On(-4.6, 2.2, 20).Bench();
        lot.On(4.6, 2.2, -15).Bench();
        lot.On(.2, 2.3, 170).Person(3);
        lot.On(.8, 2.2, 250).Person(4);
    }

    /// <summary>
    /// The cinema: a row of lights over the entrance, and a giant bucket of popcorn on the roof. The second level adds a hall on top. The third
    /// level adds two towers beside the entrance.
    /// </summary>
    public static void Cinema(Clay lot, int level)
    {
        lot.Plaza(12, 12);
        var house = lot.At(0, .08, -1.2);
        const double top = 4.4;
        house.Shell(Plum, 10, top, 7.6, .2);
        house.At(0, top).Parapet(Trim, FlatRoof, 10, 7.6, corner: .2);
        house.At(0, .2, 3.8).ShopFront(Poppy, 7, 2.2);
        var sign = house.At(0, 2.5, 4.3);
        sign.Box(Yellow, 7.6, 1.1, 1.5, .16).At(0, .18, .77).Panel(White.Glowing(.3), 7, .74);
        sign.At(0, .27, .83).Text("CINEMA", .56, Poppy, .08);
        for (int i = 0; i < 15; i++) sign.At(-3.5 + i * .5, 1.15, .6).Ball(Light, .09, 6);
        foreach (var side in house.Sides)
        {
            side.At(4.2, 1.2, 3.82).Box(Navy, 1.1, 1.9, .1, .03).At(0, .15, .06).Panel(level > 1 ? Coral : Butter, .85, 1.5);
            side.At(5, 1.2, 0, 90).Windows(3, 2.2, .9, 1.4);
            side.At(3.2, 1, -3.8, 180).Box(Yellow, 2.2, 2.6, .1, .04).At(0, .15, .06).Panel(side == house ? Teal : Coral, 1.9, 2.3).At(0, .55, .01).Panel(Cream, 1.2, 1.2);
        }

        house.At(0, .1, -3.8, 180).Door(Poppy, 1.2, 1.7, Yellow);
        var roof = house.At(0, top, -.4);
        if (level > 1) roof = roof.Extension(Rose, Yellow, 7.4, 5.6, storey: 2.4);
        if (level > 2) foreach (var side in house.Sides) FilmTower(side.On(4.7, 3.2));
        roof.Cylinder(DarkMetal, .5, .5).At(0, .45).Scaled(1.5).Do(GiantThings.Popcorn);
        for (int i = 0; i < 6; i++) lot.On(-3.4 + i * .8, 4.2 + i % 2 * .3, 180).Person(i);
        foreach (var side in lot.Sides) side.On(5.2, 4.6).Lamp().On(0, -2).FlowerBed(.6, 1.8, 12, Rose, Yellow);
    }

    /// <summary>A stepped tower with strips of light, and a reel of film on top.</summary>
    static void FilmTower(Clay foot)
    {
        foot.Box(Poppy, 1.9, 7.4, 1.9, .1).At(0, 7.4).Box(Yellow, 2.1, .25, 2.1).At(0, .25).Box(Poppy, 1.2, 1, 1.2, .08);
        foreach (var (wall, _) in foot.Walls(1.9, 1.9).All) wall.At(0, 1.4, .02).Panel(Light, .4, 5.5);
        var reel = foot.At(0, 9.5, -.15).Forwards.Cylinder(Chrome, .95, .3, sides: 18);
        foreach (var hole in reel.At(0, -.02).Ring(5, .55)) hole.Cylinder(Ink, .21, .34, sides: 8, bevel: 0);
    }

    /// <summary>
    /// The sports hall: an arched hall with a giant ball in front. The second level raises the roof by a storey, the third adds a dome and
    /// floodlights.
    /// </summary>
    public static void SportsHall(Clay lot, int level)
    {
        lot.Plaza(12, 12, 0xE9B487);
        var hall = lot.At(0, .08, -1.4);
        hall.Shell(White, 10.6, 3, 7.4);
        var eaves = level > 1 ? hall.At(0, 3).Extension(Sky, White, 10.6, 7.4, storey: 2.2).At(0, .3) : hall.At(0, 3);
        eaves.At(0, -.6).ArcRoof(Blue.Glossy(.3), 11, 8.4, .5, 3.8, .5, .3);
        var gable = Outline.Polygon(0, 1, (-3.7, -.1), (3.7, -.1), (3.6, .35), (2, 1.25), (0, 1.6), (-2, 1.25), (-3.6, .35));
        foreach (var side in eaves.Sides) side.On(5.15, 0, 90).Upright.Solid(Glass, gable, (0, 0), (0, .12));
        hall.At(0, .2, 3.7).Windows(5, 2, 1.5, 1.9, sill: false);
        hall.At(0, .9, -3.7, 180).Windows(5, 2, 1.2, 1.2);
        foreach (var side in hall.Sides) side.At(5.3, .9, 0, 90).Windows(3, 2.1, 1.2, 1.2);
        if (level > 2)
        {
            eaves.At(0, 1.7).Lookout(Orange, 2.5).GlassDome(2.4, 1.7).At(0, 1.7).Flag(2, Orange, White);
            foreach (var side in lot.Sides) side.On(4.9, 3.2, 180).Scaled(.8).Floodlight(11);
        }

        lot.On(3.6, 4.2).Scaled(1.05).Do(GiantThings.Football);
        Court(lot.At(-1.8, .1, 4.3), level);
        lot.On(1.2, 4.4, 200).Person(5);
        lot.On(1.8, 4.9, 30).Person(6);
    }

    /// <summary>
    /// The department store: floors of windows, a glass lift and a giant bag. Each higher level sets a narrower block on the roof. The third
    /// level also adds towers.
    /// </summary>
    public static void DepartmentStore(Clay lot, int level)
    {
        lot.Plaza(18, 18);
        var house = lot.At(0, .08, -1);
        const int floors = 4;
        var plan = Outline.Rectangle(14, 12.5, 2.2, 6);
        house.Storeys(Cream, GreenRoof, plan, floors, 1.9, Poppy);
        foreach (var wall in house.Walls(14, 12.5).All)
        {
            wall.Clay.At(0, .2).ShopFront(Poppy, wall.Length - 5).At(0, 1.7).Awning(Poppy, wall.Length - 5, stripes: 11);
            wall.Clay.WindowRows(floors, 1.9, (int)(wall.Length / 1.7) - 2, 1.6, .9, 1, from: 1);
        }

        house.At(0, 0, 6.3).Cylinder(Glass, 1.2, floors * 1.9 + .8, sides: 14);
        double top = floors * 1.9 + .1;
        var roof = house.At(0, top, -.8);
        house.At(4.4, top, 4.7).Parasol(Coral).On(-8.8, 0).Parasol(Yellow);
        if (level == 1) roof.On(4.6, -3).FanBox(1.5).On(-1.6, 0).FanBox(1.5);
        if (level > 1) roof = roof.Extension(Cream, Poppy, 10, 8, 2, 1.9);
        if (level > 2) roof = roof.Extension(Cream, Poppy, 6, 5, 2, 1.9);
        if (level > 2) foreach (var side in house.At(0, top).Sides) side.On(5.2, 2.9).Turret(Cream, Poppy.Glossy(.1), 1.1, 5.2);
        roof.Scaled(2).Do(GiantThings.Bag);
        for (int i = 0; i < 8; i++) lot.On(-6 + i * 1.7, 7.3 + i % 3 * .4, i * 77).Person(i);
        foreach (var side in lot.Sides) side.On(8, 8).Lamp().On(0, -3).FlowerBed(.8, 3, 20, Rose, White, Yellow);
    }

    static void Court(Clay court, int level)
    {
        court.Slab(level > 1 ? Teal : Green, 5, .03, 2.6, .2, .01);
        foreach (var side in court.At(0, .035).Sides)
        {
            side.On(2.3, 0).Patch(Mark, .08, 2.2);
            side.On(1.9, 0).Cylinder(DarkMetal, .05, 1.6, sides: 6).At(-.15, 1.2).Box(White, .05, .6, .8, .02);
        }

        court.At(0, .036).Patch(Mark, .08, 2.2);
    }
}

public sealed partial class Clay
{
    /// <summary>Calls a method with this place, and returns the place, so that a chain of calls can go on.</summary>
    public Clay Do(Action<Clay> method)
    {
        method(this);
        return this;
    }

    /// <summary>A shop of one tile, with shop windows under striped awnings at the front and on one side.</summary>
    /// <param name="top">the height of the flat roof</param>
    public Clay SmallShop(Paint wall, Paint accent, int storeys, out double top)
    {
        const double width = 4.5, depth = 3.5;
        top = .35 + storeys * 1.75;
        Shell(wall, width, top, depth);
        At(0, top).Parapet(Paints.Trim, Paints.FlatRoof, width, depth, .35);
        At(0, .2, depth / 2).ShopFront(accent, width - .3).At(0, 1.78).Awning(accent, width - .1);
        At(-width / 2, .2, 0, 270).ShopFront(accent, depth - .3).At(0, 1.78).Awning(accent, depth - .1, .7, 7, .3);
        At(width / 2, .8, 0, 90).Windows(2, 1.6, .66, .8);
        At(0, .8, -depth / 2, 180).Windows(2, 1.8, .66, .8).At(0, -.6).Door(accent);
        for (int i = 1; i < storeys; i++)
            foreach (var side in Walls(width, depth).All)
                side.Clay.At(0, .75 + i * 1.75).Windows(side.Length > 4 ? 3 : 2, 1.4, .7, .85, flowers: i % 2 == 1 ? Paints.Rose : null);
        return this;
    }

    public Clay GlassDoor()
    {
        Box(Paints.Trim, .95, 1.62, .3);
        At(0, .06, .155).Pane(.68, 1.35).At(0, 0, .02).Block(Paints.Trim, .04, 1.35, .03);
        return this;
    }
}
