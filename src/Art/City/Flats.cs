/*
 * Builds homes of several sizes, where the level adds storeys and, in many of them, extras such as
 * turrets, trees or a greenhouse. Each public method first works out the number of floors and the
 * height of the top, and places roofs and roof furniture from that. GardenFlats leaves its walls
 * to Angled; the corner tower and the twin towers both go through Ribbons, which stacks the floors
 * and ends with TowerTop. Clay gains a landing place here, which TowerTop uses.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Larger homes, from a narrow town house to towers.</summary>
static class Flats
{
    /// <summary>
    /// Height of a floor in GardenFlats, RiversideFlats and Angled. The other homes have heights of
    /// their own, so changing this leaves them as they are.
    /// </summary>
    const double Storey = 1.72;

    static readonly Paint Wall = First, Roof = Second.Glossy(.08);

    /// <summary>A slim lilac house with a turret. Each level adds a storey. The last level also has a second turret.</summary>
    public static void LilacHouse(Clay lot, int level)
    {
        const double storey = 1.5;
        var roof = Plum.Glossy(.08);
        // The roof, chimney and turrets all hang on this height: 3.7, 5.2 and 6.7 for levels 1 to
        // 3.
        double top = 2.2 + level * storey;
        var house = lot.On(.3, -.5);
        house.Box(Stone, 3.5, .3, 3.2);
        // The body starts inside the stone base and ends .02 above top, inside the roof, so no gap
        // shows at either seam.
        house.At(0, .22).Box(Lilac, 3.3, top - .2, 3, .07);
        house.Hull(Trim, Outline.Rectangle(3.3, 3, .06, 1), (0, 1.95), (-.07, 2), (-.07, 2.1), (0, 2.15));
        house.At(0, top).HipRoof(roof, 3.3, 3, 1.6, .32, flat: .3);
        for (int i = 0; i < level; i++)
            foreach (var (wall, _) in house.Walls(3.3, 3).All) wall.At(0, 2.4 + i * storey).Windows(2, 1.4, .6, .85, flowers: i == 0 ? White : null);
        house.At(.7, .26, 1.5).Door(Plum, canopy: Plum, step: .26);
        house.At(1.65, .9, 0, 90).Windows(2, 1.4, .6, .8);
        house.At(0, .9, -1.5, 180).Windows(2, 1.4, .6, .8);
        house.At(-.7, top + .7, -.6).Chimney(1.3);

        var turret = house.On(-1.6, 1.35).Turret(Lilac, roof, .85, top + 1.5);
        turret.Turned(-45).At(0, .9, .83).Window(.4, .85, cross: false);
        if (level > 1) house.At(.7, 2.05, 1.52).Balcony(White, Rose);
        if (level > 2) house.On(1.5, -1.2).Turret(Lilac, roof, .75, top + 2.4);
        // The two fences leave a gap from x .5 to 1.5. The path runs through it at x 1, in line
        // with the door, which is .7 from the middle of a house that is itself shifted by .3.
        lot.Hedge(-2.7, -2.7, 2.7, -2.7).Hedge(2.7, -2.7, 2.7, 1.4).Fence(-2.75, 2.72, .5, 2.72).Fence(1.5, 2.72, 2.75, 2.72);
        lot.On(1, 1.1).Path(1.8);
        lot.On(-.7, 2.1).FlowerBed(1.7, .5, 14, Lilac, White, Rose);
        if (level > 2) lot.On(2.1, 2).Scaled(.45).RoundTree(8, 0xFFB3C6);
    }

    /// <summary>
    /// Four houses in a row, each with its own door and colour. The second level makes the middle houses taller, the third all of them.
    /// </summary>
    public static void TerracedRow(Clay lot, int level)
    {
        (Paint Wall, Paint Roof)[] houses = [(Cream, Terracotta), (Sky, Navy), (Butter, Teal), (Rose, Poppy)];
        for (int i = 0; i < houses.Length; i++)
        {
            var house = lot.On(i * 2.7 - 4.05, -.5);
            house.On(0, 0, 90).Box(Stone, 3.4, .3, 2.7, .03);
            // Level 1 gives every house one upper floor, level 2 gives 1, 2, 2, 1 and level 3
            // gives 2, 3, 3, 2. Without Math.Max the outer houses would have none on level 1.
            int upperFloors = i is 1 or 2 ? level : Math.Max(1, level - 1);
            // Odd houses are .2 higher, so that neighbours with equal floors still differ. On
            // level 2 the tops are 3.15, 4.8, 4.6 and 3.35.
            double top = 1.7 + upperFloors * 1.45 + i % 2 * .2;
            house.At(0, .22, 0, 90).GableBody(houses[i].Wall, 3.2, 2.62, top - .22, 1.2);
            house.At(0, top, 0, 90).GableRoof(houses[i].Roof.Glossy(.08), 3.2, 2.62, 1.2, .05, .3, courses: 4);
            // The door takes the roof colour of the next house, and the remainder brings the last
            // house back to the first.
            house.At(-.6, .26, 1.6).Door(houses[(i + 1) % 4].Roof, .62, 1.15, houses[i].Roof, .26);
            house.At(.55, .85, 1.6).Window(.7, .8, flowers: i % 2 == 0 ? Rose : Yellow);
            house.At(0, top + .15, 1.6).Window(.45, .5);
            house.At(0, .9, -1.6, 180).Windows(2, 1.2, .6, .8);
            for (int floor = 0; floor < upperFloors; floor++)
            {
                var upper = house.At(0, 2.2 + floor * 1.45);
                upper.On(0, 1.6).Windows(2, 1.15, .55, .75, shutters: level > 1 ? houses[i].Roof : null);
                upper.On(0, -1.6, 180).Windows(2, 1.2, .6, .75);
                // Only the two end houses have a free side wall; 1.31 is half the body's width of
                // 2.62. The ground floor gets its side windows after the loop.
                if (i is 0 or 3) upper.Turned(i == 0 ? 270 : 90).On(0, 1.31).Windows(2, 1.5, .6, .75);
            }

            house.At(.7, top + .4, -.9).Chimney(1.2);
            // This is the house's x less .6, which is where its door is.
            lot.On(i * 2.7 - 4.65, 1.1).Path(1.8, .6);
            lot.On(i * 2.7 - 3.5, 2).FlowerBed(1.3, .5, 10, Rose, Yellow, White);
            if (level > 2) lot.On(i * 2.7 - 3.1, -2.4).Scaled(.38).RoundTree(i, 0xA3C664);
        }

        foreach (var side in lot.Sides) side.At(5.4, .9, -.5, 90).Windows(2, 1.5, .6, .8);
        lot.Hedge(-5.7, -2.7, 5.7, -2.7).Fence(-5.7, 2.72, 5.7, 2.72);
    }

    /// <summary>Flats around a yard: two wings at a right angle, with balconies.</summary>
    public static void GardenFlats(Clay lot, int level)
    {
        int floors = 2 + level;
        double top = floors * Storey;
        Angled(lot, floors, Teal, Coral);
        // Angled builds .08 above the lot, so this is .08 above the top of its storeys. The roof
        // has the shape of an L: whatever is placed here must stay behind z -.2 or to the right of
        // x .6, or it hangs over the yard.
        var roof = lot.At(0, top + .16);
        roof.On(3.4, -3.6).FanBox(1.3).On(-1.1, 0).FanBox(1.3);
        roof.On(-3.4, -3.4, 180).SolarPanel();
        roof.On(-1.8, -3.4, 180).SolarPanel();
        roof.On(2.7, 2.4).Box(Wood, 2.8, .1, 2.4, .02).On(-.3, .1).Parasol(Coral);
        roof.On(3.5, .3).FlowerBed(1.6, .8, 12, Rose, Yellow);
        Yard(lot);
        lot.On(-2.6, 2.8).Scaled(.62).RoundTree(5, 0x8CBE5E);
        if (level > 1) Greenhouse(lot.At(-4.4, .12, 4.2));
    }

    /// <summary>Flats with long curved balconies like the decks of a ship.</summary>
    public static void RiversideFlats(Clay lot, int level)
    {
        int floors = 3 + level;
        lot.Plaza(12, 12);
        var house = lot.At(0, .08, -1);
        var plan = Outline.Rectangle(10.4, 7.4, 3, 7);
        house.Storeys(Wall, GreenRoof, plan, floors, Storey, White);
        // Starts at 1 because the ground floor has no deck: four floors get three decks.
        for (int i = 1; i < floors; i++)
        {
            house.At(0, i * Storey - .06).Floating(White, Outline.Rectangle(11.4, 8.4, 3.5, 8), (.05, 0), (0, .05), (0, .12), (.03, .16));
            // The profile goes up outside, over the edge and down inside, .06 further in, which
            // makes a thin rail. It starts at .1, level with the top of the deck.
            house.At(0, i * Storey + .1).Hull(Roof, Outline.Rectangle(11.3, 8.3, 3.45, 8), (0, 0), (0, .42), (.06, .42), (.06, 0));
        }

        for (int i = 0; i < floors; i++)
            foreach (var wall in house.Walls(10.4, 7.4).All) wall.Clay.At(0, i * Storey + .25).Windows(wall.Length > 8 ? 3 : 1, 1.5, 1.15, 1.15, White, sill: false);
        double top = floors * Storey + .1;
        house.At(3, top).Cylinder(White, .75, 1.5, .6, 16).At(0, .9).Cylinder(Roof, .69, .4, .66, 16);
        house.At(-2.6, top, .4).Parasol(Coral).On(1.8, -.6).Parasol(Yellow);
        // Centred on the front wall, half of the 7.4 depth from the middle, so half of the glass
        // shaft stands out.
        if (level > 2) house.At(0, 0, 3.7).Cylinder(Glass, 1, top + .9, sides: 14);
        Pool(lot.At(-2.6, .1, 4.4));
        lot.On(2.4, 4.3).FlowerBed(3, 1, 22, Sky, White, Lilac);
        lot.On(4.9, 4.6).Lamp();
    }

    /// <summary>A tower with ribbons of light wall and glass, round at the corners. Higher levels are taller.</summary>
    public static void CornerTower(Clay lot, int level) => Ribbons(lot, 12, 8.2, 2.6 + level * .4, 4 + level * 2, level: level);

    /// <summary>Two towers that are joined by a bridge with a pool on it.</summary>
    public static void SkyResidence(Clay lot, int level)
    {
        lot.Plaza(18, 18);
        int floors = 9 + level;
        // Without a plaza Ribbons ignores the size and skips the garden; the shared plaza is laid
        // above.
        foreach (var side in lot.Sides) Ribbons(side.On(4.3, -2), 8, 7, 3, floors, plaza: false, level);
        // Follows the floor heights in Ribbons, which start at 2.88 and rise by 1.55, so the
        // bridge meets the towers three storeys below their roofs. With 10 floors it is at 13.75.
        // Change the numbers in both places together.
        double bridge = 2.9 + (floors - 3) * 1.55;
        // The towers' inner faces are at x .8 on either side, so a bridge 5 long runs 1.7 into
        // each.
        lot.At(0, bridge, -2).Box(White, 5, .9, 3.6, .2).At(0, .9).Slab(Water, 4, .06, 2.4, .6, .02);
        lot.At(0, bridge - 1.4, -2).Box(Glass, 4, 1.5, 2.4, .1);
        Pool(lot.At(0, .1, 6));
        foreach (var side in lot.Sides)
        {
            side.On(5, 6).FlowerBed(3, 2, 30, Rose, White, Yellow);
            side.On(7.6, 3.6).Scaled(.6).RoundTree(level + 3, 0xA3C664);
            side.On(2.6, 7.6).Lamp();
        }
    }

    /// <summary>A tower with columns around its ground floor. Each storey above has a band of glass and a light band of wall.</summary>
    public static void Ribbons(Clay lot, double size, double width, double corner, int floors, bool plaza = true, int level = 1)
    {
        const double storey = 1.55;
        if (plaza) lot.Plaza(size, size, corner: .8);
        var house = lot.At(0, .08, -.3);
        // The glass of the ground floor is set back by .35, which leaves room for the columns in
        // front of it.
        house.Hull(Glass.Rising(DarkGlass.Colour, 0, 2.4), Round(-.7), (0, 0), (0, 2.3));
        foreach (var wall in house.Walls(width - .4, width - .4).All)
            for (int i = 0; i < 4; i++) wall.Clay.On((i - 1.5) * 1.1, 0).Cylinder(Trim, .16, 2.3, sides: 8, bevel: 0);
        house.Floating(Wall.Glossy(.15), Round(.1), (.1, 2.2), (0, 2.28), (0, 2.75), (.06, 2.82));
        for (int i = 0; i < floors; i++)
        {
            var floor = house.At(0, 2.8 + i * storey);
            floor.Hull(Glass.Rising(DarkGlass.Colour, 0, storey), Round(-.3), (0, 0), (0, storey - .5));
            // The band starts .06 below the top of the glass and .2 inwards, behind the glass at
            // .15, so its underside closes the gap between them.
            floor.Solid(Wall.Glossy(.15), Round(), 50, true, true, (.2, storey - .56), (0, storey - .5), (0, storey - .06), (.06, storey));
            foreach (var wall in floor.Walls(width - .26, width - .26).All)
                for (int k = 0; k < 4; k++) wall.Clay.On((k - 1.5) * .95, 0).Block(Trim, .07, storey - .5, .07);
        }

        var roof = house.At(0, 2.8 + floors * storey);
        roof.Parapet(Wall.Glossy(.15), GreenRoof, Round(), .35);
        TowerTop(roof, width, level);
        // The garden below belongs to the plaza, and its fixed positions fit the size of 12 that
        // CornerTower passes.
        if (!plaza) return;
        foreach (var side in lot.At(0, .1).Sides)
        {
            side.Hedge(2.2, 5.4, 5.3, 5.4, .45);
            side.On(1.6, 5.3).Lamp();
            side.On(5.2, 2.5).FlowerBed(.7, 3, 20, Rose, White, Yellow);
        }

        lot.On(.6, 4.9, 200).Person(1);
        lot.On(-.4, 5.2, 20).Person(0);

        // Growing the outline by some amount moves each face by half of it, so the corner radius
        // changes by half too and the curves stay parallel. Width 7 and corner 3 grown by -.3 give
        // 6.7 and 2.85.
        Outline Round(double grown = 0) => Outline.Rectangle(width + grown, width + grown, corner + grown / 2, 7);
    }

    /// <summary>
    /// The top of a tower, which shows the level of the tower. On level 1 it is a landing place. On level 2 the landing place stands on a
    /// lounge. On level 3 there are two lounges, one on the other, with a glass dome and a spire.
    /// </summary>
    static void TowerTop(Clay roof, double width, int level)
    {
        if (level == 1)
        {
            roof.At(.6, .08, .5).LandingPlace();
            roof.On(-width * .3, -width * .27).FanBox(1.4).On(1.3, -.3).FanBox(1.4);
            roof.On(-width * .32, width * .2).Cylinder(White, .06, 3.2, sides: 6, bevel: 0).At(0, 3.25).Ball(Red.Glowing(.4), .13, 7);
            return;
        }

        // The lounges scale with the tower: width 7 gives a radius of 2.52, still enough for the
        // landing place of 2.1. Any level other than 1 and 2 gets the second lounge and the dome.
        var lounge = roof.At(0, .4).Lookout(Coral, width * .36, 2);
        if (level == 2) lounge.LandingPlace();
        else lounge.At(0, .3).Lookout(Yellow, width * .26, 1.8).GlassDome(width * .24, 2).At(0, 2).Cone(Yellow.Glossy(.5), .3, 3, 8);
    }

    /// <summary>Storeys in the shape of an L, in which windows and balconies alternate.</summary>
    static void Angled(Clay lot, int floors, Paint door, Paint canopy)
    {
        (double, double)[] corners = [(-4.9, -4.9), (4.9, -4.9), (4.9, 4.4), (.6, 4.4), (.6, -.2), (-4.9, -.2)];
        lot.Plaza(12, 12);
        var house = lot.At(0, .08);
        house.Storeys(Wall, GreenRoof, Outline.Polygon(.7, 5, corners), floors, Storey);
        // Counts the walls in the order of the corners. The doors below depend on it, so
        // reordering the corners moves them.
        int side = 0;
        foreach (var (wall, length) in house.Walls(corners))
        {
            // Cutting down to a whole number keeps the places at least about 1.45 apart: a wall of
            // 9.8 gets 6, centred around its middle.
            int count = (int)((length - 1) / 1.45);
            for (int floor = 0; floor < floors; floor++)
                for (int i = 0; i < count; i++)
                {
                    var place = wall.At((i - (count - 1) / 2.0) * (length - 1.1) / count, floor * Storey);
                    // On the ground floor, walls 2, 3 and 4 get a door at their middle place.
                    // Higher up, walls with more than two places alternate balconies and windows,
                    // and adding the side shifts the pattern from wall to wall.
                    if (floor == 0 && i == count / 2 && side is 2 or 3 or 4) place.At(0, .1).Door(door, .85, 1.25, canopy);
                    else if (floor > 0 && count > 2 && (i + side) % 2 == 0) place.Balcony(Roof, (floor + i) % 3 == 0 ? Rose : null);
                    else place.At(0, .5).Window(.66, .85);
                }

            side++;
        }
    }

    static void Yard(Clay lot)
    {
        var yard = lot.At(0, .1);
        yard.On(-2.7, 2.9).Slab(Lawn, 5.2, .07, 4.6, 1, .03);
        yard.On(-2.6, 1.4).Bench();
        yard.On(.2, 5.3).Lamp();
        yard.Hedge(-5.6, 5.5, -1.2, 5.5).Hedge(-5.6, 5.5, -5.6, .6);
        yard.On(.2, 4, 160).Person(2);
    }

    static void Greenhouse(Clay yard)
    {
        yard.Box(Stone, 1.7, .2, 1.5, .03);
        yard.At(0, .2).GableBody(PaleGlass, 1.6, 1.4, .7, .5, .02);
        // The ribs are .04 deeper than the glass body, so they stand out on both faces.
        foreach (double x in (double[])[-.8, 0, .8]) yard.At(x, .2).Block(Trim, .06, .75, 1.44);
    }

    static void Pool(Clay yard)
    {
        yard.Slab(Water, 3.4, .09, 1.9, .6, .02);
        // The rim is .2 wide and ends exactly where the 3.4 by 1.9 water begins, .05 above its
        // surface.
        yard.Hull(White, Outline.Rectangle(3.8, 2.3, .8, 5), (0, .02), (0, .14), (.2, .14), (.2, .02));
        yard.On(2.5, .2).Parasol(Yellow, table: false);
        yard.On(2.2, .9, 80).Slab(Coral, .5, .16, 1.1, .1);
    }
}

public sealed partial class Clay
{
    /// <summary>A place where a helicopter can land.</summary>
    public Clay LandingPlace(double radius = 2.1)
    {
        Cylinder(Paints.DarkMetal, radius, .26, sides: 28, bevel: .05);
        // The ring lies .01 above the disc and the letter slightly higher still, because faces in
        // one plane could flicker.
        At(0, .27).Solid(Paints.Yellow, Outline.Circle(radius * .86, 28), 50, false, false, (0, 0), (.14, .002));
        At(0, .275).GroundText("H", radius * .9, Paints.White);
        // Returns the foot of the disc, not its top, so a caller who builds on it must add the
        // .26.
        return this;
    }
}
