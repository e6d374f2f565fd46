/*
 * Builds the power stations as models on the Clay that the caller hands in, with level choosing
 * the size and the additions. Checks such as level > 1 keep the additions of the second level in
 * the third. Most positions are fixed numbers that have to agree between lines, for example where
 * a pipe meets another or where an addition needs free ground. Helpers for the rotor, the solar
 * panel and the flame draw themselves around the place they get, so the caller sets their position
 * and scale beforehand.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The buildings that make the town's electricity.</summary>
static class Power
{
    /// <summary>
    /// A wind turbine, whose rotor is a separate part of the model. The second level adds an engine house, the third a lookout on the mast.
    /// </summary>
    public static void WindTurbine(Clay lot, int level)
    {
        // The mast grows by 2.2 a level and the blades by .6, so the lowest reach of the tips
        // rises too: 4.8, 6.4 and 8 above the lot.
        double height = 5.8 + level * 2.2;
        lot.Slab(Stone, 3, .22, 3, .8, .06);
        lot.At(0, .2).Lathe(White.Glossy(.25).Rising(0xDDE3E6, 0, 6), 14, (.62, 0), (.46, .8), (.26, height));
        // The band is slightly wider than the mast at the same heights, or it would vanish inside
        // it.
        lot.At(0, .2).Lathe(Green, 14, (.64, .02), (.585, .32));
        var head = lot.At(0, height + .3, .1);
        head.Loft(White.Glossy(.3), head.Rib(-1.1, .3, .3), head.Rib(-.95, .62, .62), head.Rib(.2, .78, .78), head.Rib(.62, .66, .66));
        lot.At(0, .2, .6).Box(Teal, .42, .85, .1, .03);
        if (level > 1) lot.At(0, .1, -.3).Extension(White, Green, 3.6, 3, level - 1, 1.6);
        if (level > 2) lot.At(0, 5.2, -.1).Lookout(Green, 1.3, 1.2);
        lot.On(1.9, 1.8).Box(0xE7E9E4, .9, .9, .7, .06).At(0, .35, .36).Panel(Yellow, .25, .3);
        lot.Fence(-2.6, 2.6, 2.6, 2.6, 0xDDE3E6, .45).Hedge(-2.6, -2.6, 2.6, -2.6, .4);
        lot.On(-1.9, 1.7).FlowerBed(1.1, .8, 12, White, Yellow);
        // The part has its origin on the axis of the hub, so that it can turn about it. It sits at
        // z = .75, just clear of the head, which ends at .72.
        Rotor(lot.At(0, height + .3, .75).Part("rotor"), 2.9 + level * .6);
    }

    static void Rotor(Clay hub, double length)
    {
        hub.Forwards.Lathe(White.Glossy(.35), 12, 70, (.36, 0), (.36, .16), (.22, .4), (0, .5));
        for (int i = 0; i < 3; i++)
        {
            // The blades share the hub and stand 120 degrees apart, so the rotor is balanced to
            // the eye.
            var blade = hub.Tilted(0, i * 120).At(0, 0, .14);
            (double Y, double Width, double Depth)[] ribs = [(.1, .22, .2), (.6, .36, .16), (1.1, .5, .13), (length * .75, .3, .08), (length * .88, .24, .06), (length, .1, .03)];
            // The limit of .76 lies just above the rib at .75, so that rib stays white and the two
            // beyond it are red.
            blade.Loft(place => (place.Y > length * .76 ? Red : White).Glossy(.35), [.. ribs.Select(rib => Flat(rib.Y, rib.Width, rib.Depth))]);
        }

        static System.Numerics.Vector3[] Flat(double y, double width, double depth)
        {
            var rib = new System.Numerics.Vector3[8];
            for (int i = 0; i < rib.Length; i++)
            {
                var way = Outline.OnCircle(i / 8.0);
                // An ellipse of eight points, with one edge pushed forwards and the other back.
                // The shift grows with the width, so the ribs lean at the same slope of .24 and
                // the blade does not twist.
                rib[i] = new((float)(way.X * width / 2), (float)y, (float)(way.Y * depth / 2 - way.X * width * .12));
            }

            return rib;
        }
    }

    /// <summary>
    /// Rows of solar panels that look to the sun. In the second level a house for batteries takes the place of some panels, in the third also a
    /// mast with a great panel.
    /// </summary>
    public static void SunField(Clay lot, int level)
    {
        lot.Slab(Lawn, 11.8, .06, 5.8, .4, .03);
        for (int row = 0; row < 3; row++)
        {
            // The front row stays whole, and the other two lose panels from the right to make room
            // for the additions. That leaves 18, 14 and 10 panels at levels 1, 2 and 3.
            int taken = row == 0 ? 0 : (level - 1) * 2;
            for (int i = 0; i < 6 - taken; i++) lot.On(i * 1.75 - 4.4, 1.7 - row * 1.7).Scaled(1.1).SunPanel();
        }

        // Extension gives back its roof, so this larger panel stands on top of the battery house.
        if (level > 1) lot.On(3.7, -.9).Extension(White, Yellow, 3.4, 2.8, level - 1, 2).Scaled(2.1).SunPanel();
        // The panel starts at 3, inside the mast. Scaled by 3.2, its own post lifts it by 1.76 to
        // 4.76, just above the mast's end at 4.4.
        if (level > 2) lot.On(0, -.9).Cylinder(White, .4, 4.4, .22).At(0, 3).Scaled(3.2).SunPanel();
        lot.On(-5, -2.3).Box(White, 1.2, 1.2, .9, .06).At(0, .4, .46).Panel(Yellow, .3, .35);
        lot.Hedge(-5.7, -2.75, 5.7, -2.75, .35).Fence(-5.7, 2.75, 5.7, 2.75, 0xDDE3E6, .4);
        if (level > 2) lot.On(5, 2.1).FlowerBed(1.1, .7, 16, Yellow, Orange);
    }

    static void SunPanel(this Clay place)
    {
        place.Cylinder(DarkMetal, .06, .6, sides: 6, bevel: 0);
        var panel = place.At(0, .55).Tilted(30);
        panel.Box(Trim, 1.35, .07, .95, .02).At(0, .07).Block(new(0x2E5C9E, Gloss: .8), 1.25, .012, .85);
        // The strips start at .08, inside the blue plate, and end .008 above it, so they stay
        // visible.
        foreach (double x in (double[])[-.3, .3]) panel.At(x, .08).Block(PaleGlass, .03, .01, .85);
    }

    /// <summary>The biogas works: green domes full of gas. The second level adds a third dome and a tall silo.</summary>
    public static void Biogas(Clay lot, int level)
    {
        lot.Plaza(12, 12, DarkPlaza);
        foreach (var (x, z, radius) in ((double, double, double)[])[(-2.8, -2.6, 2.4), (2.6, -2.8, 2.2), (-3.2, 2.8, level > 1 ? 2 : 0)])
        {
            // A radius of 0 marks the third tank as absent at level 1.
            if (radius == 0) continue;
            var tank = lot.On(x, z);
            tank.Cylinder(Cream, radius, 1.5, sides: 24).At(0, .9).Lathe(Wood, 24, 40, (radius + .02, 0), (radius + .04, .02), (radius + .04, .25), (radius + .02, .27));
            tank.At(0, 1.45).Dome(Green.Glossy(.3), radius * .98, radius * .75, 24);
        }

        lot.Tube(Yellow.Glossy(.3), .12, (-2.8, 2.6, -.6), (-2.8, 2.8, .6), (0, 2.8, .6), (2.6, 2.8, .4), (2.6, 2.6, -.6));
        var house = lot.On(2.8, 2.6);
        house.GableBody(White, 4, 3, 2.2, 1).At(0, 2.2).GableRoof(Green.Glossy(.08), 4, 3, 1);
        house.At(0, .2, 1.5).Door(Green, canopy: Teal).At(-1.2, .6).Window(.7, .8, flowers: Yellow);
        house.At(1.3, 2.6, -.6).Smokestack(Chrome, Green, 2.4, .22);
        if (level > 1) lot.On(0, -.1).Tank(White, Green, 1.15, 7).At(0, 5.9).Torus(Yellow, 1.35, .1, 16, 6);
        lot.On(4.8, 4.8).Scaled(.5).RoundTree(3, 0x8CBE5E);
        lot.On(.3, 4.8, 180).Person(7);
    }

    /// <summary>
    /// The warm spring: a basin of water, wells and silver pipes. The second level adds a cooling tower and a dome over the basin.
    /// </summary>
    public static void WarmSpring(Clay lot, int level)
    {
        lot.Plaza(18, 18, corner: .9);
        // The profile forms a rim and ends on a floor at .2. The water lies just above that floor,
        // and its radius of 2.9 reaches into the sloping rim, so no gap shows.
        lot.At(-4, .1, 4).Solid(Stone, Outline.Circle(3.4, 22), (0, 0), (.1, .35), (.5, .35), (.6, .2)).At(0, .22).Cylinder(Water, 2.9, .06, sides: 22, bevel: 0);
        // Nine steps of 40 degrees make a full turn about the middle of the basin, so the stones
        // lie on its rim.
        for (int i = 0; i < 9; i++) lot.Turned(0).At(-4, 0, 4, i * 40).On(0, 3.3).Rock(i, .8);
        for (int i = 0; i < 3; i++)
        {
            var well = lot.At(-6 + i * 3.4, .1, -5.6);
            well.Cylinder(Cream, 1.2, .5, sides: 16).At(0, .5).Cylinder(Teal.Glossy(.3), .7, 1.8, .5, 14).At(0, 1.7).Ball(Chrome, .55, 12);
            // The pipe ends at z = -5.6 + 3.2 = -2.4 and at a height of .1 + .5 = .6, which is
            // where the long pipe runs. Moving the wells means moving that pipe too.
            well.Tube(Chrome, .2, (0, 1.6, .4), (0, 1.6, 1.8), (0, .5, 2.2), (0, .5, 3.2));
        }

        if (level > 1)
        {
            var cooler = lot.On(5.4, -5.6);
            // The profile goes up the outside, over the edge and down to a closed floor at 7.6, so
            // the top looks hollow.
            cooler.Lathe(White, 22, (3, 0), (2.2, 3.4), (1.8, 6.4), (2.1, 9), (1.9, 9), (1.6, 7.6), (0, 7.6));
            cooler.Lathe(Teal, 22, (1.95, 7.2), (2.05, 8.2));
            foreach (var post in lot.On(-4, 4).Ring(6, 2.9)) post.Column(White, .16, 2.6);
            lot.At(-4, 2.6, 4).Cylinder(Teal, 3.3, .3, sides: 18).At(0, .3).GlassDome(3.1, 2.2);
        }

        // Collects the pipes of the wells, then turns at x = 6 and ends at z = -.4, close to the
        // back wall of the house at -.3.
        lot.At(0, .6, -2.4).Tube(Chrome, .26, (-7, 0, 0), (6, 0, 0), (6, 0, 2));
        var house = lot.On(4.4, 2.4);
        house.Shell(White, 6.4, 3.6, 5.4).At(0, 3.6).ArcRoof(Teal.Glossy(.2), 7, 6.4, .2, 2.6, .2);
        house.At(0, .2, 2.7).Windows(3, 1.9, 1.4, 2).At(0, 0, -5.4, 180).Windows(3, 1.9, 1, 1.6);
        house.At(0, 2.6, 2.78).Flame();
        lot.At(-.6, .1, 6.8, 30).Bench();
        for (int i = 0; i < 4; i++) lot.On(-6 + i * 1.5, 8 - i % 2 * .5, i * 90).Person(i);
    }

    static void Flame(this Clay wall) => wall.Upright.Solid(Orange.Glowing(.3), Outline.Polygon(.2, 4, (-.5, 0), (.5, 0), (.55, .6), (0, 1.5), (-.55, .6)), (0, 0), (.05, .12));

    /// <summary>
    /// The sun tower: rings of mirrors round a tower with a shining head. The second level adds a ring of mirrors, a second head and tanks of
    /// hot salt.
    /// </summary>
    public static void SunTower(Clay lot, int level)
    {
        lot.Slab(Sand, 17.8, .08, 23.8, 1, .04);
        var tower = lot.On(0, -4);
        double height = 5 + level * 5;
        tower.Lathe(White.Glossy(.15), 18, (1.9, 0), (1.2, 1.6), (.8, height - 1), (1.3, height));
        // The glowing band is wider than the dark head, 1.28 against 1.2, and shorter, so dark
        // edges show above and below it.
        tower.At(0, height).Cylinder(Ink, 1.2, 2, sides: 16).At(0, .3).Cylinder(new(0xFFF3B0, Glow: 1), 1.28, 1.4, sides: 16);
        tower.At(0, height + 2).Dome(Coral, 1.25, .7, 16);
        if (level > 1)
        {
            // The second head has a fixed height of 9, which fits because the tower is at least 15
            // high from level 2 on.
            tower.At(0, 9).Lookout(Coral, 2.4).Cylinder(new(0xFFF3B0, Glow: 1), 1.5, 1.2, sides: 16);
            foreach (var side in lot.Sides) side.On(7, -10).Tank(White, Coral, 1.6, 4.4);
        }

        for (int ring = 0; ring < 2 + level; ring++)
            foreach (var mirror in tower.On(0, 1.4).Ring(10 + ring * 4, 3.8 + ring * 1.55, ring * .5))
            {
                mirror.Cylinder(DarkMetal, .05, .6, sides: 5, bevel: 0);
                mirror.At(0, .7).Tilted(-48).Box(new(0xA9DDF2, Gloss: .95), 1.5, .07, 1.15, .03);
            }

        lot.On(5.4, 9.4).Shell(Cream, 5, 2.4, 3.4).At(0, 2.4).Parapet(Teal, FlatRoof, 5, 3.4).At(0, -1.9, 1.7).Windows(3, 1.4, .8, .9);
        lot.On(-5, 9.4).Shell(Teal, 4, 2, 3.4).At(0, 2).Dome(PaleGlass, 1.6, 1, 16);
        lot.On(0, 9.6, 180).Person(2);
    }
}
