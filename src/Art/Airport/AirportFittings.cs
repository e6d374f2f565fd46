/*
 * Shapes small scenery out of simple solids, placed relative to the clay that the caller passes
 * in. Each method works alone and keeps no state. In the coordinates y is the height, and the
 * front lies towards positive z. LuggageTrain and BoardingStairs return the ground they got, so
 * that a caller can go on with the same place.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The small things of the airport that the player cannot build.</summary>
static class AirportFittings
{
    /// <summary>A round pad for helicopters between flower beds. A path leads to the apron in front.</summary>
    public static void Helipad(Clay ground)
    {
        ground.At(0, .02, 8).Patch(Plaza, 2, 6);
        // Each disc is smaller and .01 higher than the one before, so a yellow ring .3 wide stays
        // visible around the middle. The markings at .08 must stay above the top disc at .07.
        ground.Cylinder(Shoulder, 6, .05, sides: 32, bevel: 0).Cylinder(Yellow, 4.9, .06, sides: 32, bevel: 0).Cylinder(Taxiway, 4.6, .07, sides: 32, bevel: 0);
        ground.At(0, .08).Patch(Mark, 2.4, .7);
        foreach (var side in ground.Sides)
        {
            // The two long bars reach inwards to 1.05 and the crossbar outwards to 1.2, so they
            // overlap and form an H.
            side.At(1.4, .08).Patch(Mark, .7, 4.4);
            side.On(4.4, 8.6).BrightBed(5, 1.3, Rose, Yellow, White);
            side.On(9.4, 6.6, 270).Bench().On(1.4, 0).Lamp();
        }

        foreach (var light in ground.At(0, .08).Ring(12, 5.5)) light.Ball(Light, .14, 6);
    }

    /// <summary>Three tanks of kerosene, with pipes to a pump at the apron's edge in front.</summary>
    public static void FuelTanks(Clay ground)
    {
        ground.On(0, 1.5).Paved(24, 12, Apron, ApronJoint, 6);
        Paint[] bands = [Coral, Teal, Yellow];
        for (int i = 0; i < bands.Length; i++)
        {
            var place = ground.On(i * 7.4 - 7.4, 0);
            place.Cylinder(Stone, 3.2, .2, sides: 22).Tank(White, bands[i], 2.8, 3.6);
            place.Tube(Chrome, .16, (0, .6, 2.6), (0, .6, 4.6));
        }

        // The main pipe runs along z = 4.6, where the pipes of the tanks at x = -7.4, 0 and 7.4
        // end, and then turns to the pump at x = 10. Moving the tanks means moving this pipe too.
        ground.Tube(Chrome, .2, (-7.4, .6, 4.6), (10, .6, 4.6), (10, .6, 6));
        ground.On(10, 6.2).Box(Red.Glossy(.3), 1, 1.5, .7, .1);
        ground.On(-10.6, 5.6).Barrels();
    }

    /// <summary>A little tractor that pulls three carts of suitcases along z.</summary>
    public static Clay LuggageTrain(this Clay ground)
    {
        Paint[] cases = [Coral, Teal, Yellow, Plum, Sky];
        ground.At(0, .15, 2.4).Box(Orange.Glossy(.4), .8, .45, 1.2, .1).At(0, .25, -.2).Person(7, .6);
        for (int i = 0; i < 4; i++)
        {
            var cart = ground.On(0, 2.4 - i * 1.55);
            foreach (double z in (double[])[-.4, .4]) cart.On(0, z).Block(Rubber, .86, .26, .26);
            // The first pass only puts wheels under the tractor, which also stands at z = 2.4. The
            // carts follow at .85, -.7 and -2.25.
            if (i == 0) continue;
            cart.At(0, .24).Block(Navy, .85, .1, 1.3);
            // The remainders vary the load: cart 1 has yellow, plum and sky cases with heights of
            // .48, .3 and .48.
            for (int k = 0; k < 3; k++) cart.At(0, .34, k * .4 - .4).Block(cases[(i * 2 + k) % cases.Length], .66, .3 + (i + k) % 2 * .18, .34);
        }

        return ground;
    }

    /// <summary>Stairs on wheels that rise to the front.</summary>
    public static Clay BoardingStairs(this Clay ground)
    {
        foreach (double z in (double[])[-.8, .8]) ground.On(0, z).Block(Rubber, 1.05, .3, .3);
        ground.At(0, .2).Block(Blue, 1, .16, 2.4);
        // Every step stands on the frame, whose top is at .36, and is .24 taller than the last, so
        // the tops rise from .6 to 1.8.
        for (int i = 0; i < 6; i++) ground.At(0, .36, i * .38 - .95).Block(White, .8, .24 * (i + 1), .38);
        foreach (var side in ground.Sides) side.Tube(Blue, .05, (.45, .3, -1.1), (.45, 1, -1.1), (.45, 2.3, 1.1), (.45, .3, 1.1));
        return ground;
    }

    /// <summary>
    /// A striped sock on a pole, which narrows and sinks towards its tip.
    /// </summary>
    public static void Windsock(Clay ground)
    {
        ground.Cylinder(Yellow, 1.1, .05, sides: 16, bevel: 0).Cylinder(Trim, .07, 3, sides: 6, bevel: 0);
        for (int i = 0; i < 5; i++)
        {
            double wide = .72 - i * .09, y = 2.85 - i * .06;
            // Each piece ends with the width and height at which the next one starts, so the sock
            // has no gaps. The first goes from .72 to .63 wide, and the last ends at .27.
            ground.Loft(_ => i % 2 == 0 ? Orange : Trim, [ground.Rib(i * .42, wide, wide, y, 10), ground.Rib(i * .42 + .42, wide - .09, wide - .09, y - .06, 10)], open: true);
        }
    }
}
