/*
 * Models single objects, mostly as signs for buildings. Each method adds its parts to the clay it
 * gets and returns nothing, so most of them fit the Action<Clay> that Merchants.Sign and Clay.Do
 * take; Heart and Plus also need a paint, so callers wrap them in a lambda. At, Turned and Tilted
 * give a new place measured from the one before, while a shape method gives back the place it was
 * called on, which is why calls can be chained. The methods share only the read-only paints.
 */
using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Giant things, about two units wide. On a roof they show from afar what the building is for.</summary>
static class GiantThings
{
    static readonly Paint Bun = new(0xF2AE58, Gloss: .35), Icing = new(0xFF8FB5, Gloss: .5), Cocoa = new(0x7A4A2C, Gloss: .5), Porcelain = White.Glossy(.35), Gold = Yellow.Glossy(.6);

    /// <summary>
    /// Takes the same steps and numbers as GiantFood.Burger, which has its own copy, so a change
    /// here does not reach that one.
    /// </summary>
    public static void Burger(Clay roof)
    {
        roof.Lathe(0xE9A552, 16, (0, 0), (.85, .02), (1, .14), (1, .26), (.9, .32));
        foreach (var leaf in roof.At(0, .36).Ring(14, .95)) leaf.Ball(0x7CC24B, .17, 6, .5);
        roof.Lathe(0x8A4B32, 16, (.9, .36), (1.02, .43), (1.02, .56), (.9, .62));
        roof.At(0, .62, 0, 20).Box(Yellow, 1.62, .06, 1.62, .02);
        roof.At(0, .67).Cylinder(Red, .88, .12, sides: 16);
        roof.At(0, .78).Lathe(Bun, 18, 70, (.92, 0), (1.03, .1), (1, .3), (.82, .54), (.5, .7), (0, .77));
        if (roof.Far) return;
        for (int i = 0; i < 16; i++)
        {
            double from = .22 + i / 32.0;
            roof.Turned(i * 137.5).At(0, 1.49 - from * from * .52, from).Ball(Cream, .055, 5, .7);
        }
    }

    /// <summary>A doughnut that stands upright and looks to the front.</summary>
    public static void Donut(Clay roof)
    {
        // The dough reaches .68 + .38 = 1.06 from its centre, so a centre at 1.05 brings the lower
        // rim down to the roof. Everything below is placed on the leaning ring, not on the roof.
        var ring = roof.At(0, 1.05).Tilted(72);
        ring.Torus(0xE8AE66, .68, .38, squash: .9);
        ring.At(0, .06).Torus(Icing, .68, .36);
        if (roof.Far) return;
        Paint[] sugar = [White, Yellow, Sky, Mint];
        // i * 7 % 10 runs through all ten digits in mixed order, so the distances jump about
        // between .5 and .82 and stay on the icing. For i = 3 it is 1, which gives .536 and the
        // colour Mint.
        for (int i = 0; i < 20; i++) ring.Turned(i * 137.5).At(0, .38, .5 + .36 * (i * 7 % 10) / 10, i * 50).Block(sugar[i % 4], .05, .06, .16);
    }

    public static void Cup(Clay roof)
    {
        roof.Lathe(Porcelain, 16, 50, (.9, 0), (1, .07), (.4, .1));
        // The profile climbs the outside, turns over the rim and ends inside at height .08 + .7 =
        // .78, just where the top of the cocoa below closes the cup.
        roof.At(0, .08).Lathe(Porcelain, 16, (.36, 0), (.55, .18), (.7, .8), (.64, .8), (.6, .7));
        roof.At(0, .72).Cylinder(Cocoa, .62, .06, sides: 16, bevel: 0);
        // The wall is about .59 wide at this height and .64 at the top of the band, so radii of
        // .655 and .7 keep the band outside it.
        roof.At(0, .42).Lathe(Coral.Glossy(.3), 16, (.655, 0), (.7, .2));
        // The handle's inner side lies at .78 - .22 = .56, within the wall's .61, so no gap shows.
        roof.At(.78, .5).Upright.Torus(Porcelain, .22, .075, 12, 6);
    }

    public static void IceCream(Clay roof)
    {
        roof.Lathe(0xE9A95A, 12, 50, (.05, 0), (.5, 1.15), (.56, 1.2), (.5, 1.25));
        roof.At(0, 1.5).Ball(Icing, .55, 12);
        roof.At(.08, 2.05, .05).Ball(new(0xFFF3DC, Gloss: .3), .42, 12);
        roof.At(.1, 2.52, .05).Ball(Red.Glossy(.6), .14, 8);
    }

    public static void Flower(Clay roof)
    {
        roof.Cylinder(Green, .09, 1.3, sides: 6, bevel: 0).At(.3, .5).Tilted(0, 25).Blob(Leaf, .7, .16, .35, 0, 0, 1);
        // Ball gives back the tilted place, so the petals ring the head in its own leaning plane.
        var head = roof.At(0, 1.5, .1).Tilted(55).Ball(Yellow, .34, 10, .6);
        foreach (var petal in head.Ring(7, .6)) petal.Blob(Icing, .48, .16, .72, 0, 0, 1);
    }

    /// <summary>A pile of books, each turned a little further than the one below, with an open book on top.</summary>
    public static void Books(Clay roof)
    {
        Paint[] covers = [Navy, Coral, Teal];
        for (int i = 0; i < covers.Length; i++)
        {
            // The books turn by -12, 5 and 22 degrees. A step of .36 for a height of .34 leaves a
            // thin gap between covers.
            var book = roof.At(0, i * .36, 0, i * 17 - 12);
            book.Box(covers[i], 2.1, .34, 1.5, .04);
            // Shifted by .05, the paper ends at 1.09 where the cover ends at 1.05, so it shows on
            // one side and stays hidden at the spine.
            book.At(.05, .05, .03).Box(Cream, 2.08, .24, 1.5, .02);
        }

        foreach (var page in roof.At(0, 1.1).Sides) page.Tilted(0, -16).At(.56, 0).Box(Trim, 1.15, .14, 1.5, .04);
        roof.At(0, 1.08).Box(Red, .16, .1, 1.56, .03);
    }

    public static void Popcorn(Clay roof)
    {
        // Twelve panels of 30 degrees, each from -15 to 15, share their edges and close the tub.
        // The count must stay even, or two panels of one colour would meet.
        for (int i = 0; i < 12; i++) roof.Turned(i * 30).Polygon(i % 2 == 0 ? Red : Trim, Corner(15, 1, 1.7f), Corner(15, .68f, 0), Corner(-15, .68f, 0), Corner(-15, 1, 1.7f));
        // The tub is about .97 wide at this height, so a disc of .94 nearly fills it and hides the
        // inside.
        roof.At(0, 1.55).Cylinder(Butter, .94, .1, sides: 12, bevel: 0);
        // The pieces go from the middle outwards, from a height of 2.08 down to 1.8, which heaps
        // them up.
        for (int i = 0; i < 16; i++) roof.Turned(i * 137.5).At(0, 1.78 + .3 * (1 - i / 16.0), i / 18.0).Blob(i % 3 == 0 ? Butter : Cream, .55, .5, .55, .2, i, 1);

        static Vector3 Corner(float angle, float radius, float height) =>
            new(MathF.Sin(float.DegreesToRadians(angle)) * radius, height, MathF.Cos(float.DegreesToRadians(angle)) * radius);
    }

    public static void Football(Clay roof)
    {
        var ball = roof.At(0, 1.1);
        ball.Ball(White.Glossy(.3), 1.1, 20);
        // Twelve patches: one on top, five at 63 degrees, five at 117 and one below. The lower
        // five are turned by half a step, 36 degrees, so that they sit between the upper five.
        foreach (var (tilt, turns) in ((double, int)[])[(0, 1), (63, 5), (117, 5), (180, 1)])
            for (int i = 0; i < turns; i++) ball.Turned((i + (tilt > 90 ? .5 : 0)) * 72).Tilted(tilt).At(0, 1.06).Cylinder(Ink, .36, .06, .32, 5, 0);
    }

    public static void Bag(Clay roof)
    {
        roof.Box(Coral, 1.7, 1.9, .9, .04);
        roof.At(0, 1.85).Box(Trim, 1.74, .12, .94, .03);
        foreach (double z in (double[])[-.3, .3])
            roof.At(0, 1.9, z).Tube(Yellow, .06, (-.4, 0, 0), (-.36, .45, 0), (0, .65, 0), (.36, .45, 0), (.4, 0, 0));
        // The front of the bag is at .45, so the heart's place at .46 lies just before it.
        Heart(roof.At(0, .5, .46), Trim, .8);
    }

    public static void Pizza(Clay roof)
    {
        var disc = roof.At(0, 1.25).Tilted(68);
        disc.Cylinder(0xF6C766, 1.15, .14, sides: 20);
        disc.At(0, .1).Torus(new(0xD98F45), 1.12, .15, 20, 6);
        // The toppings start at .17 and .18, a little under the top of this layer at .13 + .05 =
        // .18, so none of them floats.
        disc.At(0, .13).Cylinder(0xF9DC86, 1, .05, sides: 20, bevel: .01);
        // The farthest slice sits at .79 and reaches .96, still within the cheese's radius of 1.
        for (int i = 0; i < 7; i++) disc.Turned(i * 137.5).At(0, .17, .25 + i * .09).Cylinder(Red, .17, .05, sides: 9, bevel: .01);
        for (int i = 0; i < 6; i++) disc.Turned(60 + i * 137.5).At(0, .18, .3 + i * .09).Ball(Green, .1, 6, .5);
    }

    public static void Armchair(Clay roof)
    {
        roof.At(0, .15).Box(Coral, 1.9, .55, 1.4, .15);
        roof.At(0, .68, .12).Box(Rose, 1.2, .25, 1.2, .1);
        roof.At(0, .5, -.55).Tilted(-8).Box(Coral, 1.8, 1.3, .4, .18);
        foreach (var side in roof.Sides)
        {
            side.At(.85, .3).Box(Coral, .4, .75, 1.4, .17);
            // The legs are .2 high but the seat starts at .15, so they end inside it.
            side.At(.7, 0, .5).Cylinder(Wood, .08, .2, sides: 7);
        }
    }

    /// <summary>A reel of thread with a needle.</summary>
    public static void Thread(Clay roof)
    {
        foreach (double y in (double[])[0, 1.5]) roof.At(0, y).Cylinder(Wood, .85, .22, sides: 16);
        // Six turns of .213 fill the space from the top of the lower disc, .22, to the upper disc
        // at 1.5.
        for (int i = 0; i < 6; i++) roof.At(0, .22 + i * .213).Lathe(i % 2 == 0 ? Plum : Plum.Mixed(0xFFFFFF, .15), 16, (.62, 0), (.68, .1), (.62, .213));
        roof.At(.5, .3, .75).Tilted(0, -28).Cylinder(Chrome, .06, 2.3, .015, 7, 0);
    }

    public static void Fish(Clay roof)
    {
        // Ribs are strung along z, so the quarter turn shows the fish from its side.
        var fish = roof.At(0, .62, 0, 90);
        fish.Loft(Scales, [fish.Rib(-1.2, .1, .25), fish.Rib(-.8, .3, .5), fish.Rib(0, .62, 1.05), fish.Rib(.7, .55, .9), fish.Rib(1.15, .28, .45), fish.Rib(1.3, .08, .12)]);
        // The tail runs to -1.1 while the body starts at -1.2, and this overlap joins them.
        fish.Loft(Orange, fish.Rib(-1.9, .05, 1.1), fish.Rib(-1.6, .1, .7), fish.Rib(-1.1, .1, .2));
        fish.At(0, .35, -.1).Loft(Orange, fish.Rib(-.6, .05, .25), fish.Rib(-.1, .08, .6), fish.Rib(.4, .05, .2));
        foreach (var side in fish.Sides) side.At(.23, .14, .8).Ball(White, .13, 8).At(.08, 0, .02).Ball(Ink, .07, 6);

        // Picks the colour by height: blue above -.12, and a pale belly below.
        static Paint Scales(Vector3 place) => new(place.Y > -.12 ? 0x4FA3D8 : 0xE8F4F6, Gloss: .5);
    }

    public static void Chocolate(Clay roof)
    {
        var bar = roof.At(0, .1).Tilted(-14);
        bar.Box(Cocoa, 1.6, 2.1, .26, .04);
        // i % 2 picks the column and i / 2, a whole-number division, the row: i = 3 gives x = .38
        // and y = 1.32. The lowest row, at .95, clears the gold foil, which ends at .92.
        for (int i = 0; i < 6; i++) bar.At(i % 2 * .76 - .38, .95 + i / 2 * .37, .12).Box(new(0x8C5632, Gloss: .5), .66, .3, .1, .05);
        bar.At(0, -.02).Box(Red, 1.7, .85, .36, .05);
        bar.At(0, .78).Box(Gold, 1.66, .14, .34, .03);
    }

    public static void Radio(Clay roof)
    {
        roof.Box(Teal, 2.2, 1.35, .8, .16);
        // Forwards points the clay's up to the front, so a height becomes a distance out of the
        // case.
        roof.At(-.55, .68, .4).Forwards.Cylinder(Cream, .46, .06, sides: 16).At(0, .05).Cylinder(DarkMetal, .36, .03, sides: 16, bevel: 0);
        roof.At(.5, .75, .4).Box(Cream, .9, .32, .06, .02);
        foreach (double x in (double[])[.25, .75]) roof.At(x, .4, .4).Forwards.Cylinder(Gold, .13, .1, sides: 10);
        roof.At(.8, 1.3).Tilted(0, -25).Cylinder(Chrome, .035, 1.5, sides: 6, bevel: 0).At(0, 1.5).Ball(Red, .1, 7);
    }

    public static void Bow(Clay roof)
    {
        foreach (var side in roof.At(0, .9).Sides)
        {
            side.Loft(Rose.Glossy(.5), Rib(side, .1, .35), Rib(side, .7, 1.1), Rib(side, 1.15, 1.25), Rib(side, 1.3, .8));
            side.At(.2, -.8, .1).Tilted(0, -18).Box(Rose.Glossy(.5), .45, .9, .12, .05);
        }

        roof.At(0, .62, .05).Box(Coral.Glossy(.5), .42, .55, .5, .14);

        // Clay.Rib gives a section that faces along z. Swapping x and z makes it face along x, so
        // each loop of the bow grows sideways from the knot.
        static Vector3[] Rib(Clay clay, double x, double height) => [.. clay.Rib(x, .4, height, 0, 10).Select(p => new Vector3(p.Z, p.Y, p.X))];
    }

    public static void Pot(Clay roof)
    {
        roof.Lathe(Red.Glossy(.5), 20, (.8, 0), (1, .12), (1.05, 1), (1.1, 1.05), (.95, 1.05), (.9, .9));
        roof.At(0, .9).Cylinder(0xF2B45A, .93, .06, sides: 20, bevel: 0);
        foreach (var side in roof.Sides) side.At(1.1, .8).Upright.Torus(Ink, .2, .07, 10, 6);
        for (int i = 0; i < 7; i++) roof.Turned(i * 137.5).At(0, .98, .2 + i * .08).Ball(i % 2 == 0 ? Orange : Green, .15, 6, .7);
        roof.At(.45, .95, -.1).Tilted(0, -25).Cylinder(Wood, .07, 1.5, sides: 7).At(0, 1.45).Ball(Wood, .14, 7);
    }

    public static void Horn(Clay roof)
    {
        roof.Box(Wood, 1.3, .5, 1.3, .06);
        roof.At(0, .5).Cylinder(Ink.Glossy(.5), .55, .07, sides: 18).At(0, .06).Cylinder(Red, .2, .03, sides: 12, bevel: 0);
        var bell = roof.At(-.3, .95, -.35).Tilted(48, 0);
        // The profile runs up the outside to the rim at 1.64 and back down inside to .9, so the
        // bell is hollow when seen from the front.
        bell.Lathe(Gold, 18, (.1, 0), (.14, .5), (.3, 1), (.62, 1.4), (1, 1.62), (.96, 1.64), (.55, 1.4), (.1, .9));
    }

    public static void Suitcase(Clay roof)
    {
        roof.At(0, .06).Box(Coral, 2.1, 1.45, .8, .14);
        // The straps are .84 deep around a body of .8, so they stand out by .02 at the front and
        // at the back.
        foreach (var side in roof.Sides) side.At(.55, .04).Box(DarkWood, .18, 1.5, .84, .03);
        roof.At(0, 1.5).Tube(DarkWood, .07, (-.35, 0, 0), (-.3, .25, 0), (.3, .25, 0), (.35, 0, 0));
        roof.At(0, .5, .4).Forwards.Cylinder(Sky, .34, .03, sides: 12, bevel: .01);
        roof.At(-.8, .95, .4).Turned(0).Box(Yellow, .3, .3, .04, .01);
    }

    /// <summary>A cogwheel that stands on its teeth.</summary>
    public static void Cogwheel(Clay roof)
    {
        var wheel = roof.At(0, 1.15).Forwards;
        // The profile ends where it began, which makes a closed ring with a hole of .4. Starting
        // at -.18 centres its thickness of .36 on the wheel's place.
        wheel.At(0, -.18).Lathe(Gold, 24, 40, (.4, 0), (.92, 0), (.92, .36), (.4, .36), (.4, 0));
        // A tooth reaches .98 + .17 = 1.15 from the axle, which is the axle's height above the
        // roof.
        foreach (var tooth in wheel.Ring(10, .98)) tooth.At(0, -.17).Box(Gold, .3, .34, .34, .05);
    }

    /// <summary>A heart that looks to the front, with its tip on the origin.</summary>
    public static void Heart(Clay roof, Paint paint, double size = 2)
    {
        var line = new List<Vector2>();
        for (int i = 0; i < 24; i++)
        {
            var (sine, cosine) = Math.SinCos(i * Math.Tau / 24);
            // Half way round, at i = 12, the cosines add up to -17. The 17 added below therefore
            // puts the tip at 0, and 33 scales the curve to just under the size: 32 / 33 of it
            // across.
            double height = 13 * cosine - 5 * Math.Cos(2 * i * Math.Tau / 24) - 2 * Math.Cos(3 * i * Math.Tau / 24) - Math.Cos(4 * i * Math.Tau / 24);
            line.Add(new((float)(16 * sine * sine * sine * size / 33), (float)((height + 17) * size / 33)));
        }

        double thickness = size * .09;
        // Each pair is an inset and a height. The outline is full in the middle and drawn in at
        // both faces, which gives the heart a sloping edge; at size 2 that is .18 each way.
        roof.Upright.Floating(paint, Outline.Through(line), (thickness, -thickness), (0, 0), (thickness, thickness));
    }

    /// <summary>A plus sign that looks to the front, with its lower end on the origin.</summary>
    public static void Plus(Clay roof, Paint paint, double size = 2)
    {
        double half = size / 2, arm = size / 6;
        // At size 2 the arms are .67 wide and the sign is .4 thick. The bevel of .05 does not
        // scale, so the size must stay above .5, or the steps would cross.
        roof.At(0, half).Upright.Floating(paint, Outline.Polygon(size * .06, 2, (-arm, -half), (arm, -half), (arm, -arm), (half, -arm), (half, arm), (arm, arm),
            (arm, half), (-arm, half), (-arm, arm), (-half, arm), (-half, -arm), (-arm, -arm)), (.05, -arm * .6), (0, .05 - arm * .6), (0, arm * .6 - .05), (.05, arm * .6));
    }
}
