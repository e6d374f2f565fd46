using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The buildings of the recycling days: a factory that grinds old bottles, factories that make toys of them, and the avenue between them. The
/// player can also earn a fountain and a garden, which stay in his city.
/// </summary>
static class Recycling
{
    public static readonly Paint[] Plastics = [Blue, Yellow, Green, Red];

    /// <summary>
    /// The camp. The toy factories stand on its ground, and leave free only a strip that is one tile wide, a little behind its middle. So the
    /// camp is just an avenue, with a whale that spouts bottles high above the visitors.
    /// </summary>
    public static void Camp(Clay lot)
    {
        var avenue = lot.On(0, -2).Slab(Mint, 47.6, .14, 5.9, .6, .03).At(0, .14);
        Whale(avenue);
        foreach (double turn in (double[])[0, 180])
        {
            var half = avenue.Turned(turn);
            Fairground.Gate(half.On(22.6, 0, 90), "ECO", Green, Yellow, 5);
            Fairground.Tent(half.On(16.6, 0), 2.4, Green, Yellow);
            Bottle(half.On(11.4, 1.4).Scaled(2.4), turn == 0 ? Sky : Mint, Coral);
            Fairground.Stall(half.On(7.6, 1.8, 180), Teal, Yellow);
            for (int i = 0; i < Plastics.Length; i++) Bin(half.On(7 + i * 1.5, -2), Plastics[i]);
            foreach (double z in (double[])[-2.8, 2.8]) Fairground.Bunting(half.On(13.6, z), 16);
            Fairground.Crowd(half.On(9, -.2), 5, 8);
        }
    }

    /// <summary>
    /// The factory that grinds bottles. A belt carries them from a heap up into a funnel; a silo for each level holds the granules, and arrows
    /// turn on the roof.
    /// </summary>
    public static void Factory(Clay lot, int level)
    {
        lot.Plaza(30, 24, DarkPlaza);
        var hall = lot.At(1, .08, -4.4);
        hall.Shell(Mint, 15, 5, 12, .15).At(0, 5).SawRoof(Teal.Glossy(.1), 15, 12, 4, 1.5);
        foreach (var (wall, length) in hall.Walls(15, 12).All) wall.At(0, 3.4).Windows((int)(length / 2.4), 2.3, 1.4, 1, sill: false);
        foreach (double turn in (double[])[0, 180])
            for (int i = -1; i <= 1; i++) hall.Turned(turn).At(i * 4.4, .1, 6).RollerDoor(Plastics[i + 1], 3.2, 2.6);
        foreach (double x in (double[])[-5.4, 5.4]) hall.At(x, 5, -4).Smokestack(Cream, Green, 2 + 3 * level, .5);
        Arrows(hall.At(0, 5).Extension(White, Green, 4.4, 4.4, 2, 2));

        for (int i = 0; i < level; i++)
            lot.On(11.6, i * 4.6 - 9).Tank(White, Plastics[i], 2.1, 7.4).Tube(Chrome, .3, (0, 7.4, 0), (-.6, 8.6, 0), (-3, 8.4, 0), (-4, 5.4, 0));
        Grinder(lot.On(-10.6, -5.6));
        for (int i = 0; i < 7; i++)
            lot.At(6 + i % 4 * 1.7 + i / 4 * .85, .1 + i / 4 * 1.4, 8.6).Box(Plastics[i % 4].Mixed(White, .25), 1.55, 1.4, 1.55, .11);
        lot.At(1, .1, 6.6, 70).Scaled(1.3).Forklift(Green);
        Fairground.Crowd(lot.At(-2, .1, 9.4), 4, 7);
    }

    /// <summary>
    /// A toy factory like a castle of building blocks. A bear turns to and fro on its roof, and a carousel of toys stands in front.
    /// </summary>
    public static void ToyFactory(Clay lot, int level)
    {
        lot.Plaza(30, 24);
        var hall = lot.At(0, .08, -3.6);
        hall.Shell(Rose, 21, 4.4, 12, .15).At(0, 4.4).Parapet(Trim, Sky, 21, 12, .5);
        foreach (double turn in (double[])[0, 180])
        {
            var wall = hall.Turned(turn).On(0, 6);
            for (int i = -1; i <= 1; i++) wall.At(i * 5.4, .1).RollerDoor(Plastics[i + 1], 3.4, 2.9);
            for (int i = 0; i < 4; i++) Brick(wall.At(i * 4.4 - 6.6, 4.7, -.7), Plastics[i]);
            hall.Turned(turn).At(10.5, 1.6, 0, 90).Windows(3, 2.6, 1.4, 1.5);
        }

        (double X, double Z)[] corners = [(-10.6, 5.6), (10.6, 5.6), (10.6, -5.6), (-10.6, -5.6)];
        foreach (var ((x, z), roof) in corners.Zip(Plastics)) hall.On(x, z).Turret(Cream, roof.Glossy(.3), 1.9, 4.2 + 2.4 * level);
        for (int i = 0; i < level; i++) hall.At(6 - i * 12, 4.4, -1).Smokestack(Cream, Coral, 4.4, .55);
        Bear(hall.At(0, 4.4).Cylinder(Yellow, 3, 1, sides: 20).At(0, 1.3).Scaled(1.9).Part("bear"));

        var carousel = lot.At(-8, .1, 7.6).Cylinder(DarkMetal, 1, .6).At(0, .6).Part("carousel").Cylinder(Yellow, 2.6, .3, sides: 20);
        foreach (var (seat, i) in carousel.At(0, .3).Ring(6, 1.8).Zip(Enumerable.Range(0, 6)))
            seat.Box(Plastics[i % 4], .8, .8, .8, .08).At(0, 1.05).Ball(White, .3, 8);
        for (int i = 0; i < 4; i++) LetterBlock(lot.At(11.6 - i * 2.3, .1, 7.6, i % 2 * 16 - 8), "TOYS"[i], Plastics[i]);
        Fairground.Crowd(lot.At(-1, .1, 6), 4, 6);
    }

    /// <summary>A fountain for the city, with the same whale as in the camp.</summary>
    public static void WhaleFountain(Clay lot)
    {
        lot.Plaza(12, 12);
        var ground = lot.At(0, .1);
        Whale(ground.Scaled(.8));
        foreach (var (corner, paint) in ground.Ring(4, 6.2, .5).Zip(Plastics))
        {
            corner.FlowerBed(1.6, .8, 14, paint, White);
            Bottle(corner.On(0, 1.1), PaleGlass, paint);
        }

        foreach (double turn in (double[])[0, 180]) ground.Turned(turn).On(0, 4.6, 180).Bench().On(1.6, .3).Person((int)turn + 3);
    }

    /// <summary>A garden with the bear from the roof of the toy factory, among blocks with letters.</summary>
    public static void BearGarden(Clay lot)
    {
        lot.Slab(Lawn, 11.8, .07, 11.8, .5, .03);
        var ground = lot.At(0, .07);
        Bear(ground.Cylinder(Plaza, 4.2, .05, sides: 28).Cylinder(Yellow, 2.6, .6, sides: 24).At(0, .9).Scaled(1.6));
        foreach (var (corner, i) in ground.Ring(4, 6, .5).Zip(Enumerable.Range(0, 4))) LetterBlock(corner.Scaled(.8), "TOYS"[i], Plastics[i]);
        foreach (var (side, i) in ground.Ring(4, 5).Zip(Enumerable.Range(0, 4)))
        {
            side.FlowerBed(1.8, .6, 14, Plastics[i], White);
            side.On(1, -1.5, 180).Person(i);
        }
    }

    static void Whale(Clay middle)
    {
        middle.Scaled(1.7, 1, 1).Cylinder(Stone, 2.7, .4, sides: 24).At(0, .1).Cylinder(Water, 2.45, .34, sides: 24, bevel: 0);
        var whale = middle.Cylinder(PaleGlass, 1, 5, .5).At(0, 6, 0, 90).Tilted(-8);
        (double Z, double Girth, double Y)[] shape =
            [(-5.2, .5, 1.7), (-3.8, 1.4, .6), (-1.6, 3.2, 0), (1.2, 4.2, 0), (3.2, 3.8, 0), (4.3, 2.2, -.1), (4.6, .6, -.2)];
        whale.Loft(place => (place.Y > -.8 ? Blue : White).Glossy(.5), [.. shape.Select(rib => whale.Rib(rib.Z, rib.Girth, rib.Girth * .9, rib.Y, 18))]);
        foreach (var side in whale.Sides)
        {
            side.At(.9, 1.9, -5.6, -50).Blob(Blue.Glossy(.5), 1.3, .35, 2.6, 0);
            side.At(2.2, -.9, 1).Tilted(0, -30).Blob(Blue.Glossy(.5), 2, .3, 1.1, 0);
            side.At(1.8, .3, 3).Ball(White, .36, 8).At(.2, 0, .08).Ball(Ink, .22, 8);
        }

        foreach (var (spout, cap) in whale.At(0, 1.7, 2).Ring(4, 0).Zip(Plastics)) Bottle(spout.Tilted(28).At(0, .3), PaleGlass, cap);
    }

    /// <summary>A bottle that is two units high.</summary>
    public static void Bottle(Clay foot, Paint plastic, Paint cap)
    {
        foot.Lathe(plastic.Glossy(.6), 10, (0, 0), (.38, .05), (.38, 1.25), (.15, 1.7), (.15, 1.8));
        foot.Lathe(cap, 10, (.4, .5), (.4, .95)).At(0, 1.78).Cylinder(cap, .19, .22, sides: 10, bevel: 0);
    }

    static void Bin(Clay ground, Paint paint) =>
        ground.Box(paint, 1.1, 1.4, 1.1, .1).At(0, 1.4).Box(paint.Mixed(White, .3), 1.25, .2, 1.25).At(0, .2).Block(Ink, .6, .02, .35);

    static void Grinder(Clay foot)
    {
        foot.Extension(White, Green, 5, 6, 2, 2).Lathe(Yellow.Glossy(.3), 14, (1, 0), (2.7, 2.2), (2.5, 2.2), (0, .6));
        var belt = foot.At(0, 3.9, 6.4).Tilted(32).Box(Green, 2, .35, 11.6).At(0, .35).Block(Rubber, 1.6, .05, 11.4);
        for (int i = 0; i < 5; i++) Bottle(belt.At(-.9, .4, i * 2.1 - 4.4, 90).Forwards.Scaled(.9), Sky, Plastics[i % 4]);
        foot.On(0, 6.4).Block(DarkMetal, 1.4, 4, .3);
        var heap = foot.On(0, 13.4).Dome(Sky, 3, 1.6);
        for (int i = 0; i < 11; i++)
            Bottle(heap.Turned(i * 137.5).At(0, 1.5 - i * .1, i * .17).Tilted(40 + i % 3 * 20), i % 2 == 0 ? PaleGlass : Mint, Plastics[i % 4]);
    }

    /// <summary>Three arrows in a circle, the sign of recycling.</summary>
    static void Arrows(Clay roof)
    {
        var arrows = roof.Cylinder(DarkMetal, .3, 1.2).At(0, 1.2).Part("arrows");
        var shape = Outline.Polygon(0, 1, (-2.2, -.5), (.7, -.5), (.7, -1.2), (2.4, 0), (.7, 1.2), (.7, .5), (-2.2, .5));
        foreach (var arrow in arrows.Ring(3, 1.9)) arrow.Floating(Green.Glossy(.3), shape, (0, 0), (0, .6));
        arrows.Cylinder(White, 1.5, .3, sides: 16);
    }

    static void Brick(Clay foot, Paint paint)
    {
        foot.Box(paint.Glossy(.4), 2.8, 1.1, 1.4, .08);
        foreach (var side in foot.Sides) side.At(.7, 1.1).Cylinder(paint.Glossy(.4), .42, .28, sides: 10);
    }

    static void LetterBlock(Clay foot, char letter, Paint paint)
    {
        foot.Box(paint, 2, 2, 2, .11);
        foreach (double turn in (double[])[0, 180]) foot.Turned(turn).At(0, .35, 1).Text(letter.ToString(), 1.3, White, .1);
    }

    static void Bear(Clay bear)
    {
        Paint fur = 0xB97A45;
        bear.At(0, .9).Blob(fur, 2.1, 2.3, 1.8, .03, 1).At(0, -.1, .55).Blob(Cream, 1.4, 1.5, 1.1, 0, 0);
        bear.At(0, 2.7).Ball(fur, .95, 14).At(0, -.2, .75).Ball(Cream, .4, 10).At(0, .12, .36).Ball(Ink, .13, 7);
        foreach (var side in bear.Sides)
        {
            side.At(.65, 3.45).Ball(fur, .34, 9);
            side.At(.32, 2.85, .82).Ball(Ink, .11, 6);
            side.At(1.15, 1.5).Tilted(0, -40).Blob(fur, .6, 1.5, .6, 0, 0);
            side.At(.6, .1, .8).Ball(fur, .5, 9);
        }
    }
}
