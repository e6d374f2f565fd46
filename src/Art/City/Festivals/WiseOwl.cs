/*
 * Builds an owl on three stacked books, on a round base in a small plaza. Each call of Book
 * returns the place on top of its book, and the next book or the owl is built there, so the order
 * of the calls is the order of the pile. The turns add up as well: 8, then -12, then 14 degrees,
 * which is also how the owl stands.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The prize of the newcomers' school: an owl with a graduate's cap on a pile of books.</summary>
static class WiseOwl
{
    static readonly Paint Feathers = Orange.Glossy(.3), Gold = Yellow.Glossy(.6);

    public static void Build(Clay lot)
    {
        lot.Plaza(12, 12);
        var top = lot.At(0, .1).Cylinder(White, 4.2, .3, sides: 28).At(0, .3);
        top = Book(top.Turned(8), Navy, 5.4);
        top = Book(top.Turned(-20), Coral, 4.8);
        top = Book(top.Turned(26), Teal, 4.2);
        Owl(top);
        foreach (var corner in lot.At(0, .1).Ring(4, 6.2, .5)) corner.FlowerBed(2, 1, 18, White, Yellow);
        lot.On(-4.9, 0, 90).Bench();
        lot.On(1.6, 4.9, 190).Person(2);
    }

    /// <summary>Adds a book. Returns the place on the book's upper cover.</summary>
    static Clay Book(Clay below, Paint cover, double width)
    {
        double depth = width * .75;
        below.Box(cover, width, .15, depth).At(0, .15).Box(White, width - .3, .5, depth - .3).At(0, .5).Box(cover, width, .15, depth);
        // The spine lies flush with the covers and closes the .15 by which the pages are set back;
        // the other three edges stay open.
        below.On(.1 - width / 2, 0).Box(cover, .2, .8, depth);
        return below.At(0, .8);
    }

    static void Owl(Clay feet)
    {
        var body = feet.At(0, 1.7).Ball(Feathers, 1.6, 18, squash: 1.1);
        body.At(0, -.1, .55).Ball(White, 1.2, 16, squash: 1.1);
        var head = feet.At(0, 3.7).Ball(Feathers, 1.55, 18, squash: .85);
        // A tilt beyond 90 degrees makes the beak point forwards and a little down.
        head.At(0, -.35, 1.3).Tilted(110).Cone(Gold, .28, .65);
        foreach (var side in feet.Sides)
        {
            side.At(.6, .15, 1).Ball(Gold, .4, squash: .5);
            side.At(1.45, 1.8, -.1).Scaled(.4, 1, .8).Ball(Coral, 1.3, 14);
            var eye = side.At(.62, 3.8, 1.1).Ball(White, .58, 14);
            eye.At(0, 0, .42).Ball(Navy, .26);
            eye.At(0, 0, .28).Forwards.Torus(Gold, .55, .08, 16, 6);
        }

        // The board is turned by 45 degrees, and the tassel below is placed in that turned frame,
        // so 1.3 by 1.3 is near a corner of the board.
        var cap = head.At(0, 1).Cylinder(Navy, 1, .55, sides: 16).At(0, .55, 0, 45).Box(Navy, 2.7, .14, 2.7);
        cap.At(0, .18).Ball(Gold, .16);
        cap.At(1.3, -.8, 1.3).Cylinder(Gold, .16, .9, .04);
    }
}
