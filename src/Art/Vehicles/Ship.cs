/*
 * Builds a cargo ship along z and turns it as a whole, so that its bow looks to +x. Rib makes the
 * hull's cross-sections for the loft, and the deck, containers, bridge and flag are then placed on
 * it in the same turned frame.
 */
using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

static class Ships
{
    /// <summary>A cargo ship. Its bow looks to +x, and its keel lies at the height of the origin.</summary>
    public static void Cargo(Clay water)
    {
        var ship = water.Turned(90);
        (double Z, double Width, double Deck)[] shape = [(-15, 5.4, 4), (-13.5, 6.6, 3.6), (-6, 7, 3.2), (7, 7, 3.2), (11.5, 5.6, 3.6), (14.5, 2.8, 4.4), (16.4, .3, 5.1)];
        ship.Loft(place => place.Y < 1.5 ? Poppy.Glossy(.3) : place.Y < 1.9 ? Trim : Navy.Glossy(.4), [.. shape.Select(Rib)], 50);
        ship.At(0, 3.15, -1.5).Box(new(0x4C9A8E), 6.2, .12, 21, .03);
        // Stacks are two or three high in a chequered pattern. The remainder by 7 must match the
        // number of paints: row 1, column 2, level 1 gives 13 % 7 = 6, Plum.
        Paint[] boxes = [Coral, Teal, Yellow, Orange, Sky, Green, Plum];
        for (int row = 0; row < 5; row++)
            for (int column = 0; column < 4; column++)
                for (int level = 0; level < 2 + (row * 3 + column) % 2; level++)
                    ship.At(column * 1.46 - 2.19, 3.25 + level * 1.44, row * 3.7 - 5.6).Container(boxes[(row * 5 + column * 3 + level * 2) % 7]);
        var bridge = ship.At(0, 3.3, -11.6);
        bridge.Box(White.Glossy(.2), 5.6, 3.8, 3, .12).At(0, 3.8).Box(White.Glossy(.2), 7, 1.6, 3, .12).At(0, .55, .05).Box(Glass, 6.4, .7, 3, .06);
        foreach (double y in (double[])[.8, 2.3]) bridge.At(0, y, 1.5).Windows(4, 1.2, .6, .6, sill: false);
        bridge.At(0, 5.4, -.6).Cylinder(Coral, .75, 1.9, .65, 14).At(0, 1.2).Cylinder(Trim, .71, .35, .69, 14);
        bridge.At(0, 5.4, .8).Mast(3);
        ship.At(0, 4.4, 13.4).Cylinder(White, .1, 2.4, sides: 6).Flag(2.6, Teal, Yellow);

        static Vector3[] Rib((double Z, double Width, double Deck) cut)
        {
            // Points below keel are lifted to it, so the bottom rises to 1.2 at the bow and .8 at
            // the stern. The rib still has ten points there, like the others.
            double half = cut.Width / 2, keel = cut.Z > 14 ? 1.2 : cut.Z < -14 ? .8 : 0;
            return [.. new[] { (-half, cut.Deck), (-half * .96, 1.9), (-half * .9, 1.5), (-half * .72, .3), (-half * .4, 0), (half * .4, 0), (half * .72, .3), (half * .9, 1.5), (half * .96, 1.9), (half, cut.Deck) }
                .Select(point => new Vector3((float)point.Item1, (float)Math.Max(point.Item2, keel), (float)cut.Z))];
        }
    }
}
