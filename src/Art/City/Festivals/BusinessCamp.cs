/*
 * Builds two separate models: the trade fair's camp and a piggy bank on a plaza of its own. Build
 * has Fairground lay the ground, then sets tents, chart, merry-go-round and balloon side by side
 * on a place .1 above the lot. The helpers count from the place they are handed, so a piece can be
 * moved in Build alone, as long as it stays clear of its neighbours.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The camp of the trade fair: a large round tent and a merry-go-round beside a chart of rising business.</summary>
static class BusinessCamp
{
    static readonly Paint Gold = Yellow.Glossy(.6);

    public static void Build(Clay lot)
    {
        Fairground.Ground(lot, "FAIR", Coral, Yellow);
        var ground = lot.At(0, .1);
        Fairground.Tent(ground.On(14, 0), 6.6, Coral, Yellow);
        Chart(ground);
        // The ride's roof spans x -15 to -7 and the chart's plate ends at -4.8, so 2.2 stays free
        // between them.
        MerryGoRound(ground.On(-11, -2));
        Fairground.Tent(ground.On(-18.6, 3), 2.8, Navy, Yellow);
        TetheredBalloon(ground.On(-18.6, -4.6));
        foreach (double x in (double[])[-12.6, -10, -7.4]) ground.On(x, 5.4).Parasol(Teal, 1.1);
    }

    /// <summary>Builds the golden piggy bank, which the player wins at the trade fair and puts into his city.</summary>
    public static void PiggyBank(Clay lot)
    {
        lot.Plaza(12, 12);
        var top = lot.At(0, .1).Cylinder(White, 4.2, .4, sides: 28).At(0, .4).Cylinder(Navy, 3.6, .7, sides: 28).At(0, .7);
        Pig(top.At(0, 0, 0, 20));
        foreach (var corner in lot.At(0, .1).Ring(4, 6.2, .5)) corner.FlowerBed(2, 1, 18, Coral, Yellow);
        lot.On(4.9, 0, 270).Bench();
        lot.On(-1.4, 4.9, 170).Person(3);
        lot.On(-4.9, .6, 90).Person(5);
    }

    static void Pig(Clay feet)
    {
        var body = feet.At(0, 2.8);
        // Two overlapping balls, .9 apart, make a body longer than it is wide. Snout and tail are
        // placed by its ends, at about 2.55 and -2.7.
        body.At(0, 0, -.5).Ball(Gold, 2.2, 20).At(0, 0, .9).Ball(Gold, 2.15, 20);
        // After the tilt, up points forwards, so the last step of .8 leads to the front of the
        // snout, where the nostrils go.
        var snout = body.At(0, -.2, 2.3).Tilted(90).Cylinder(Gold, .85, .8, sides: 16).At(0, .8);
        foreach (var side in snout.Sides) side.At(.32, 0).Ball(Navy, .16);
        foreach (var side in body.Sides)
        {
            side.At(.85, .75, 2.2).Ball(Navy, .2);
            side.At(1.1, 1.5, 1.2).Tilted(25).Cone(Gold, .65, 1.2);
        }

        foreach (var leg in feet.Ring(4, 1.6, .5)) leg.Cylinder(Gold, .6, 1.6);
        body.At(0, .6, -2.75).Tilted(0, 90).Torus(Gold, .35, .12, 12, 6);
        // The coin is .24 thick and starts at .12, so it is centred across the back, with its
        // lower part inside the body.
        body.At(.12, 2.7, -.2).Tilted(0, 90).Cylinder(Orange.Glossy(.6), .95, .24, sides: 20);
    }

    /// <summary>Adds a chart of rising bars under an arrow, among piles of coins.</summary>
    static void Chart(Clay middle)
    {
        var stage = middle.Cylinder(White, 4.8, .4, sides: 28).At(0, .4).Cylinder(Navy, 4.3, .3, sides: 28).At(0, .3);
        Paint[] bars = [Sky, Teal, Yellow, Coral];
        // Bars rise towards negative x, from 1.8 to 6.6 high. A fifth would stand at -4.5, beyond
        // the stage's radius of 4.3, and the arrow's points are fixed as well.
        for (int i = 0; i < bars.Length; i++) stage.On(2.7 - i * 1.8, 0).Box(bars[i].Glossy(.3), 1.6, 1.8 + i * 1.6, 1.8, .15);
        stage.Tube(Gold, .32, (3.6, 2.4, 0), (1.2, 5.6, 0), (0, 5.6, 0), (-2.6, 9, 0));
        // The tube's last stretch goes 2.6 aside and 3.4 up, a lean of about 37 degrees, which the
        // tip follows.
        stage.At(-2.4, 8.75).Tilted(0, 38).Cone(Gold, .9, 1.6);
        foreach (var pile in stage.Ring(4, 3, .5))
            for (int i = 0; i < 3; i++) pile.At(i % 2 * .1, i * .3).Cylinder(Gold, .75, .27, bevel: .05);
    }

    static void MerryGoRound(Clay middle)
    {
        middle.Cylinder(Rose, 3.8, .45, sides: 20).Cylinder(Cream, .8, 3.6);
        middle.At(0, 3.3).Cylinder(Gold, 4, .4, sides: 20).At(0, .4).Cone(Teal.Glossy(.2), 3.9, 2, 20).At(0, 2).Ball(Gold, .4);
        Paint[] seats = [Red, Blue, Yellow, Green, Orange, Plum];
        // The ring takes its count from the colours, so each seat gets a pole; another colour adds
        // both.
        foreach (var (pole, paint) in middle.At(0, .45).Ring(seats.Length, 3).Zip(seats))
        {
            pole.Cylinder(Gold, .07, 2.9, sides: 6, bevel: 0);
            pole.At(0, .6).Box(paint, 1.4, .5, .6, .11).At(.6, .35).Box(paint, .45, .7, .45, .11);
        }
    }

    static void TetheredBalloon(Clay peg)
    {
        peg.Cylinder(Stone, .8, .4).Cylinder(Trim, .06, 7, sides: 4, bevel: 0);
        // Offsets add up: the balloon's middle is at 6.6 + .8 + 2.8 = 10.2. The rope ends at 7,
        // inside the basket.
        peg.At(0, 6.6).Box(Wood, 1, .7, 1).At(0, .8).Cylinder(Navy, .4, 1.4, 1.5, 16).At(0, 2.8).Ball(Gold, 2.2, 16).Torus(Navy, 2.15, .18, 16, 6);
    }
}
