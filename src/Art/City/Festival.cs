/*
 * Builds festival grounds and factory sites out of a few shared pieces. The grounds all start with
 * Ground and end with Lanterns; two of them go through Camp, which takes the colours and a
 * callback that models the sign. The two finished factories call Works for the hall and forecourt,
 * then add their own goods and a separately named part. Nothing is kept between calls, and each
 * method builds only from the place it is given.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The square of the festivals, the camps that come to it, and the works of the recycling days.</summary>
static class Festival
{
    /// <summary>Empty, but somebody is already hanging lanterns.</summary>
    public static void Square(Clay lot)
    {
        Ground(lot);
        // The second bench is placed from the first, so its offset of 4 follows the turn of 30.
        lot.On(-10, 6, 30).Bench().On(4, 0).Bench();
        lot.On(12, -6).Cylinder(Wood, .8, 1, sides: 12).On(1.7, .3).Cylinder(Wood, .8, 1, sides: 12);
        lot.On(6, 4).Ladder().On(.8, .6, 180).Person(2);
        // Only the front row gets lanterns here, though Lanterns sets up the posts of both rows.
        Lanterns(lot, 12.6);
    }

    /// <summary>A striped big top, coins and stalls.</summary>
    public static void Business(Clay lot) => Camp(lot, Coral, Yellow, top => GiantThings.Bag(top.Scaled(1.4)));

    /// <summary>Flasks, rockets and a blue tent.</summary>
    public static void Science(Clay lot) => Camp(lot, Blue, Mint, top => top.Scaled(1.3).Do(GiantThings.Cogwheel));

    /// <summary>Green tents round a fountain of bottles; its factories stand about it.</summary>
    public static void Recycling(Clay lot)
    {
        Ground(lot);
        lot.At(0, .1).Fountain(2.4);
        foreach (var tent in lot.Ring(5, 8.6)) Stall(tent, Green, Teal);
        Lanterns(lot, 12.6, -12.6);
    }

    /// <summary>
    /// The sign callback gets the top of the pedestal, .8 above the lot and in front of the tent,
    /// and may scale it to fit.
    /// </summary>
    static void Camp(Clay lot, Paint first, Paint second, Action<Clay> sign)
    {
        Ground(lot);
        var tent = lot.At(0, .1, -2);
        // The number of panels must stay even, or two of the same colour would meet. It also fixes
        // the turn of 22.5 degrees and the 16 in the tangent below.
        for (int i = 0; i < 16; i++)
        {
            var cloth = i % 2 == 0 ? first : Trim;
            var side = tent.Turned(i * 22.5);
            // Times the distance from the middle, this gives half the width of a panel, so
            // neighbours meet edge to edge: about .199 * 7 = 1.39 at the wall.
            double half = Math.Tan(Math.PI / 16);
            side.Polygon(cloth, V(7 * half, 0, 7), V(7 * half, 3.4, 7), V(-7 * half, 3.4, 7), V(-7 * half, 0, 7));
            // The roof starts .3 outside the wall and .1 below its top, which closes the joint and
            // forms eaves. The three polygons list their corners in the same direction, up at
            // positive x and back at negative x.
            side.Polygon(cloth, V(7.3 * half, 3.3, 7.3), V(2 * half, 6.6, 2), V(-2 * half, 6.6, 2), V(-7.3 * half, 3.3, 7.3));
            side.Polygon(cloth, V(2 * half, 6.6, 2), V(0, 8.4, 0), V(-2 * half, 6.6, 2));
        }

        tent.At(0, 8.3).Flag(2.4, second, first);
        // The door reaches z 7.05, just before the wall at 7, or the cloth would hide it.
        tent.At(0, .1, 6.95).Box(DarkWood, 2.8, 2.6, .2, .05).At(0, 2.7).Box(second, 5, 1, .3, .08);
        lot.At(0, .1, 7.6).Cylinder(Trim, 1.6, .7, sides: 20).At(0, .7).Do(sign);
        // On each side the stalls stand at x 12, 15.6 and 19.2, and swap depth and cloth in turn.
        foreach (var side in lot.Sides)
            for (int i = 0; i < 3; i++) Stall(side.On(12 + i * 3.6, i % 2 == 0 ? -4 : 2), i % 2 == 0 ? second : first, first);
        for (int i = 0; i < 10; i++) lot.On(i * 3.4 - 15, 7 + i % 3 * 1.4, i * 70).Person(i);
        Lanterns(lot, 12.6, -12.6);

        static System.Numerics.Vector3 V(double x, double y, double z) => new((float)x, (float)y, (float)z);
    }

    static void Ground(Clay lot)
    {
        lot.Slab(Plaza, 47.6, .1, 29.6, 1.6, .04);
        // The inner circle lies .006 higher than the dark one, which leaves a dark ring from 10 to
        // 11.
        lot.At(0, .11).Solid(DarkPlaza, Outline.Circle(11, 40), (0, 0), (0, .01)).Solid(Plaza, Outline.Circle(10, 40), (0, 0), (0, .016));
    }

    /// <summary>Lanterns on strings from post to post.</summary>
    static void Lanterns(Clay lot, params double[] lines)
    {
        Paint[] paper = [Coral, Yellow, Teal, Rose, Sky];
        foreach (double z in (double[])[12.6, -12.6])
            foreach (double x in (double[])[-21, -7, 7, 21]) lot.On(x, z).Cylinder(DarkWood, .12, 4, sides: 7).At(0, 4).Ball(Yellow, .2, 8);
        foreach (double z in lines)
            for (int i = 0; i < 24; i++)
            {
                // Each gap between posts holds eight lanterns; the added 1/16 keeps them half a
                // step away from the posts. Dividing by 8.0 matters, since whole numbers would
                // give 0.
                double share = i % 8 / 8.0 + 1 / 16.0;
                // i / 8 is a whole division that picks the gap, and the curve sags by up to 1 in
                // its middle. For i = 12 the gap is 1 and the share .5625, so the lantern hangs at
                // x .875, about 2.77 high.
                lot.At(i / 8 * 14 - 21 + share * 14, 3.75 - 4 * share * (1 - share), z).Ball(paper[i % 5].Glowing(.35), .26, 8, 1.2);
            }
    }

    static void Stall(Clay place, Paint cloth, Paint goods)
    {
        place.Box(Wood, 2.4, .9, 1.2).At(0, .9).Block(goods, 2.1, .25, .8);
        foreach (var side in place.Sides) foreach (double z in (double[])[-.5, .5]) side.On(1.1, z).Block(Trim, .08, 2, .08);
        place.At(0, 2.3, -.75).Awning(cloth, 2.8, 1.6, 7, .5, .18);
        place.On(0, -.9).Person(3);
    }

    /// <summary>
    /// Returns the untilted place at its foot, so that what is chained after it stands upright.
    /// </summary>
    static Clay Ladder(this Clay ground)
    {
        foreach (var side in ground.Tilted(-12).Sides) side.On(.25, 0).Block(Wood, .07, 3.4, .07);
        for (int i = 1; i < 9; i++) ground.Tilted(-12).At(0, i * .37).Block(Wood, .5, .06, .06);
        return ground;
    }

    /// <summary>Presses bottles into cubes; a belt leads in, an arrow turns on the roof.</summary>
    public static void RecyclingFactory(Clay lot)
    {
        Works(lot, Mint, Green);
        // The part has its origin above the middle of the hall, so the three arrows stay centred
        // when it is turned.
        var arrows = lot.At(0, 5.4, -3).Part("arrows");
        for (int i = 0; i < 3; i++)
        {
            var arrow = arrows.Turned(i * 120);
            arrow.On(0, 1.7).Box(Green.Glossy(.3), 2.2, .5, .6, .1).On(1.3, 0).Turned(90).Cone(Green.Glossy(.3), .8, .5, 4);
        }

        // Three boxes fill the first row and two the second, because i / 3 is a whole division.
        for (int i = 0; i < 5; i++) lot.On(i % 3 * 1.5 - 9, 7 + i / 3 * 1.4).Box(i % 2 == 0 ? Sky : Teal, 1.2, 1, 1.2);
    }

    /// <summary>A bear waves from the roof over a wheel of toys.</summary>
    public static void ToyFactory(Clay lot)
    {
        Works(lot, Rose, Coral);
        var wheel = lot.At(-6, 1, 8).Part("wheel");
        wheel.Cylinder(Yellow, 2, .3, sides: 20);
        // The lambda reads i when it runs, so it relies on Do calling it at once; later, i would
        // be 6 for every toy.
        for (int i = 0; i < 6; i++) wheel.At(0, .3).Turned(i * 60).On(0, 1.4).Do(place => place.Box(i % 2 == 0 ? Blue : Red, .6, .6, .6, .06).At(0, .6).Ball(Yellow, .22, 8));
        var bear = lot.At(3, 5.2, -2).Part("bear");
        Paint fur = 0xB97A45;
        bear.At(0, .9).Blob(fur, 2.1, 2.3, 1.8, .03, 1).At(0, -.1, .55).Blob(Cream, 1.4, 1.5, 1.1, 0, 0);
        // Muzzle and nose are placed from the head and move with it. Ears and eyes count from the
        // bear's foot and must be moved separately.
        bear.At(0, 2.7).Ball(fur, .95, 14).At(0, -.2, .75).Ball(Cream, .4, 10).At(0, .12, .36).Ball(Ink, .13, 7);
        foreach (var side in bear.Sides)
        {
            side.At(.65, 3.45).Ball(fur, .34, 9);
            side.At(.32, 2.85, .82).Ball(Ink, .11, 6);
            side.At(1.15, 1.5).Tilted(0, -40).Blob(fur, .6, 1.5, .6, 0, 0);
            side.At(.6, .1, .8).Ball(fur, .5, 9);
        }
    }

    public static void PlannedFactory(Clay lot)
    {
        lot.Pegged(26, 20);
        lot.On(0, 7.6).Notice("TOYS", Coral);
        lot.On(-6, 0).Pallet(Brick).On(2, .5).Pallet(Wood);
        lot.On(6, -2).Heap(Sand, 2);
    }

    /// <summary>
    /// The front wall lies at z 4 of the lot. The people stand at x 3 to 9, which leaves the left
    /// of the forecourt to the boxes or the toy wheel.
    /// </summary>
    static void Works(Clay lot, Paint wall, Paint accent)
    {
        lot.Plaza(30, 24);
        var hall = lot.On(0, -3);
        hall.Shell(wall, 24, 4.4, 14, .15).At(0, 4.4).Parapet(accent, FlatRoof, 24, 14, .5);
        foreach (double x in (double[])[-8, -3, 2]) hall.At(x, .1, 7).RollerDoor(accent, 3.4, 2.9);
        hall.At(8, .2, 7).GlassDoor().At(0, 1.9).Awning(accent, 4, 1, 7, .35);
        hall.At(0, 1.6, -7, 180).Windows(8, 2.6, 1.3, 1.4);
        foreach (var side in hall.Sides) side.At(12, 1.6, 0, 90).Windows(4, 2.8, 1.3, 1.4);
        foreach (double x in (double[])[-9, -7]) hall.At(x, 4.4, -4).Smokestack(Cream, accent, 4, .45);
        for (int i = 0; i < 4; i++) lot.On(i * 2 + 3, 7 + i % 2, i * 90).Person(i);
    }
}
