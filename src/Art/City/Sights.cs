/*
 * Models six city landmarks by placing simple shapes on a lot. Each public method lays the ground
 * first, then usually keeps a placed Clay such as `tower`, `stage` or `house`, and gives the
 * building's parts relative to it, so moving that one Clay moves the building. The extension
 * methods Slit and Biplane, and Wheel, each build one piece at a place their caller has chosen,
 * turned or scaled. The public methods do not depend on one another, and their only shared field
 * is a paint.
 */
using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Places to look at.</summary>
static class Sights
{
    static readonly Paint Bronze = new(0x9A6B3F, Gloss: .5);

    /// <summary>Builds the monument: a bronze aircraft that climbs from its pillar.</summary>
    public static void Monument(Clay lot)
    {
        lot.Plaza(6, 6);
        lot.At(0, .1).Solid(Stone, Outline.Circle(1.7, 8, .5), (0, 0), (0, .3), (.3, .35), (.3, .6), (.5, .65));
        // Each pair is a radius and a height, and the last radius of 0 closes the top. The pillar
        // starts at .7, a little below the stone's top at .1 + .65 = .75, which hides the joint.
        lot.At(0, .7).Lathe(White, 12, (.62, 0), (.42, .4), (.3, 2.4), (.5, 2.7), (.5, 2.85), (0, 2.85));
        // The negative tilt raises the nose, which lies towards positive z. Wings and tail are
        // placed from `plane`, so they can be given as if it flew level.
        var plane = lot.At(0, 4, 0, 30).Tilted(-22);
        plane.Loft(Bronze, plane.Rib(-1.3, .1, .12, .15, 10), plane.Rib(-.7, .32, .36, .06, 10), plane.Rib(.4, .52, .54, 0, 10), plane.Rib(.9, .4, .4, -.03, 10), plane.Rib(1.1, .1, .1, -.05, 10));
        plane.At(0, .1, .2).Box(Bronze, 3, .09, .6, .04).At(0, -.25, -1.3).Box(Bronze, 1.1, .07, .35, .03);
        plane.At(0, .2, -1.15).Tilted(-25).Box(Bronze, .07, .6, .4, .03);
        foreach (var corner in lot.At(0, .1).Ring(4, 2.5, .5)) corner.FlowerBed(1.2, .6, 11, White, Yellow);
        lot.On(2.2, 0, 270).Bench();
        lot.On(-1.9, 1.4, 130).Person(3);
    }

    /// <summary>Builds a slim tower with a clock on each side.</summary>
    public static void ClockTower(Clay lot)
    {
        lot.Plaza(6, 6);
        var tower = lot.At(0, .1);
        tower.Box(Stone, 2.8, .6, 2.8).At(0, .5).Box(Cream, 1.9, 5.6, 1.9, .08);
        // The pairs are inset and height. A negative inset widens the outline, so this band stands
        // .12 out from the wall.
        tower.At(0, 2.6).Hull(Trim, Outline.Rectangle(1.9, 1.9, .1, 1), (0, 0), (-.12, .06), (-.12, .2), (0, .26));
        // The length that comes with each wall is ignored because the tower is square, so one
        // layout fits all sides.
        foreach (var (wall, _) in tower.Walls(1.9, 1.9).All)
        {
            wall.At(0, 5.2).Clock(.72);
            wall.At(0, 3.3).Window(.5, 1, sill: false);
        }

        // Four steps of .15 climb .6, the height of the stone base and of the door's sill. A
        // change to one needs the others changed too.
        tower.On(0, 1.4).Steps(Stone, 1.2, 4, .15, .22);
        tower.At(0, .6, .95).Door(Teal, .7, 1.3);
        tower.At(0, 6.1).Floating(Trim, Outline.Rectangle(2.3, 2.3, .1, 1), (.2, 0), (0, .12), (0, .3));
        tower.At(0, 6.4).HipRoof(Teal.Glossy(.25), 2, 2, 2.3, .25, .08, 4).At(0, 2.35).Ball(Yellow.Glossy(.6), .16, 8).Flag(1.4, Coral, Yellow);
        foreach (var corner in lot.At(0, .1).Ring(4, 2.9, .5)) corner.FlowerBed(1.6, .6, 14, Rose, Yellow, White);
        lot.On(2, 1, 250).Person(1);
    }

    /// <summary>Builds the open-air stage: coloured arches over a wooden floor, with rows of benches in front.</summary>
    public static void Stage(Clay lot)
    {
        lot.Slab(Lawn, 11.8, .07, 11.8, .5, .03);
        var stage = lot.On(0, -2.6);
        stage.Solid(Wood, Outline.Rectangle(8, 4.4, 1.2), (0, 0), (0, .55), (.05, .6));
        Paint[] bands = [Coral, Trim, Yellow, Trim, Teal];
        for (int i = 0; i < bands.Length; i++)
        {
            // The radius shrinks by .42 per arch while an arch is .45 thick, so neighbours overlap
            // by .03 and show no gap from the front: the first arch ends inside at 3.45, the
            // second begins at 3.48.
            double radius = 3.9 - i * .42;
            // The inner arc is reversed so that the outline runs out along one arc and back along
            // the other without crossing itself. Each arch is .8 deep, equal to the step in z, so
            // they join.
            stage.At(0, .5, 1.2 - i * .8).Upright.Solid(bands[i], Outline.Polygon(0, 1, [.. Arc(radius), .. Arc(radius - .45).Reverse()]), 40, true, true, (0, -.8), (0, 0));
        }

        // The back wall's radius of 1.9 exceeds the last arch's inner radius, 2.22 - .45 = 1.77,
        // so it closes the opening.
        stage.At(0, .5, -2.2).Upright.Solid(Navy, Outline.Polygon(0, 1, Arc(1.9)), (0, 0), (0, .1));
        foreach (var side in stage.At(0, .6, .8).Sides) side.On(3.1, 0).Box(Ink, .7, 1.1, .6, .05).At(0, .55, .3).Forwards.Cylinder(Metal, .22, .04, sides: 12);
        stage.At(-.5, .6, .4, 10).Person(5);
        stage.At(.7, .6, .5, -10).Person(0);
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 5; i++)
            {
                var seat = lot.On(i * 1.7 - 3.4, 1.6 + row * 1.3, 180);
                seat.Bench(row % 2 == 0 ? Wood : Coral);
                // Leaves four of the fifteen benches empty in a scattered pattern: the first and
                // last of row 0, the second of row 1 and the third of row 2.
                if ((i * 3 + row) % 4 != 0) seat.At(.2, .1, 0).Person(i + row, .7);
            }

        foreach (var side in lot.Sides) side.On(5.1, 4.6).Scaled(.6).RoundTree(9, 0xA3C664).On(0, -9).Lamp(3.5);

        // Gives 13 points, 15 degrees apart, from the right foot over the top to the left foot.
        // Heights are flattened to .8, so a radius of 3.9 peaks at 3.12.
        static (double, double)[] Arc(double radius) => [.. Enumerable.Range(0, 13).Select(i => (radius * Math.Cos(i * Math.PI / 12), radius * .8 * Math.Sin(i * Math.PI / 12)))];
    }

    /// <summary>Builds the observatory: a white dome with an open slit, out of which the telescope looks.</summary>
    public static void Observatory(Clay lot)
    {
        lot.Slab(Lawn, 11.8, .07, 11.8, .5, .03);
        lot.On(0, 3.6).Path(2.2, 1.4);
        var house = lot.On(0, -.6);
        house.Solid(Stone, Outline.Circle(4.2, 28), (0, 0), (0, .3), (.05, .35)).At(0, .3).Cylinder(Cream, 3.8, 2.6, sides: 28);
        house.At(0, 2.8).Floating(Trim, Outline.Circle(4.1, 28), (.2, 0), (0, .1), (0, .35), (.06, .4));
        house.At(0, 3.2).Dome(White.Glossy(.4), 3.6, 3.3, 28);
        house.At(0, 3.15, 0, -25).Slit();
        foreach (var wall in house.Ring(8, 3.75)) wall.At(0, 1).Window(.9, 1.1, shutters: Navy);
        house.At(0, .3, 3.75).Box(Trim, 1.7, 2.3, .7, .05).At(0, 0, .35).Door(Navy, .8, 1.4, Navy);
        // The second offset is measured after scaling, so -14 moves only 8.4 units and the tree
        // stays on the lawn.
        foreach (var side in lot.Sides) side.On(4.9, 4.6).Scaled(.6).Pine(4, 0x5C9E78).On(0, -14).Pine(6, 0x4B8E74);
        lot.On(1.7, 4.6, 200).Person(3);
    }

    static void Slit(this Clay dome)
    {
        var opening = new List<Vector3[]>();
        for (int i = 0; i <= 6; i++)
        {
            // Seven ribs climb from 12 degrees to 90, the crown of the dome, in steps of 13.
            var (sine, cosine) = Math.SinCos(double.DegreesToRadians(12 + i * 13));
            // The radii 3.5 and 3.68 lie on either side of the dome's 3.6, so the strip shows
            // above the surface without floating. The corners keep one order in every rib, so the
            // loft joins like with like.
            opening.Add([Point(-.5, 3.5), Point(-.5, 3.68), Point(.5, 3.68), Point(.5, 3.5)]);
            // The factor .93 flattens the curve to follow the dome, which is 3.3 high on a radius
            // of 3.6. Change it along with the dome's size.
            Vector3 Point(double x, double radius) => new((float)x, (float)(radius * sine * .93), (float)(radius * cosine));
        }

        dome.Loft(Ink, [.. opening]);
        var telescope = dome.At(0, 1.3, 1.1).Tilted(48);
        // The lens starts at 2.9 + .24 = 3.14 and ends at 3.22, just beyond the yellow ring's end
        // at 3.2, so it stays visible.
        telescope.Cylinder(Trim, .36, 3.1, sides: 14).At(0, 2.9).Cylinder(Yellow.Glossy(.5), .42, .3, sides: 14).At(0, .24).Cylinder(Glass, .34, .08, sides: 14, bevel: 0);
    }

    /// <summary>Builds the aviation museum: a hall under an arched roof, with an old aircraft in front.</summary>
    public static void AviationMuseum(Clay lot)
    {
        lot.Plaza(18, 18, corner: .9);
        var hall = lot.At(0, .1, -3.4);
        hall.Box(Stone, 16, .35, 9.4).At(0, .3).Box(Cream, 15.4, 2.4, 8.8, .1);
        hall.At(0, 2.6).Box(Glass, 15, 2.4, 8.2, .1).At(0, 1.6).ArcRoof(White.Glossy(.2), 16.4, 11, .5, 4.2, .6);
        // Slightly deeper and higher than the white roof, so that the stripe shows on top of it.
        hall.At(0, 4.2).ArcRoof(Coral.Glossy(.2), 2, 11.1, .5, 4.25, .6, .42);
        hall.At(0, .35, 4.4).Windows(6, 2.4, 1.6, 1.7, sill: false);
        hall.At(0, .7, -4.4, 180).Windows(6, 2.4, 1.4, 1.3);
        foreach (var side in hall.Sides) side.At(7.7, .7, 0, 90).Windows(3, 2.4, 1.4, 1.3);
        lot.At(0, .1, 5.2, 40).Scaled(.85).Biplane();
        foreach (var side in lot.Sides)
        {
            side.On(7, 7.2).FlowerBed(2.4, 1.8, 24, Coral, White, Yellow);
            side.On(4.4, 7.8).Flag(4, Blue, White);
        }

        for (int i = 0; i < 5; i++) lot.On(-5.4 + i * .8, 3.8 + i % 2, 120 + i * 30).Person(i);
    }

    static void Biplane(this Clay ground)
    {
        var body = ground.At(0, 1.15).Tilted(-8);
        body.Loft(place => place.Z < -1.6 ? Trim : Red.Glossy(.4), [body.Rib(-2.4, .1, .3, .2, 10), body.Rib(-1.2, .5, .55, .08, 10), body.Rib(.6, .85, .9, 0, 12), body.Rib(1.5, .75, .8, 0, 12)]);
        foreach (double y in (double[])[-.32, .95]) body.At(0, y, .6).Box(Yellow.Glossy(.3), 5.6, .1, 1, .04);
        foreach (var side in body.Sides)
        {
            // The struts run from -.3 to 1, so both ends sink into the wings, whose undersides are
            // at -.32 and .95.
            foreach (double z in (double[])[.25, .95]) side.Tube(Wood, .04, (1.9, -.3, z), (1.9, 1, z));
            side.At(.5, -.9, 1).Wheel(.3, .14);
        }

        body.At(0, .1, -2.1).Box(Yellow.Glossy(.3), 1.9, .07, .5, .03).Tilted(-20).Box(Red, .07, .75, .55, .03);
        body.At(0, 0, 1.5).Forwards.Cylinder(Chrome, .2, .3, .05, 10);
        body.At(0, -.9, 1.68).Box(DarkWood, .16, 1.8, .05, .02);
    }

    /// <summary>
    /// Builds the great wheel. The wheel and each of its cabins are separate parts of the model, because the cabins stay upright while the
    /// wheel turns.
    /// </summary>
    public static void GreatWheel(Clay lot)
    {
        lot.Plaza(18, 18, corner: .9);
        // The height must leave room for the lowest cabin: 8.4 - 6.6 - 1.25 puts its floor .55
        // above the lot.
        const double hub = 8.4;
        foreach (var side in lot.Sides)
            foreach (double z in (double[])[-3.4, 3.4]) side.Tube(White.Glossy(.2), .3, (1.6, 0, z), (1.3, hub, 0));
        lot.At(0, hub).Turned(90).Forwards.At(0, -1.5).Cylinder(Coral, .55, 3, sides: 14);
        // The part starts at the hub so that it turns about the axle, which is built outside it
        // and stays still.
        Wheel(lot.At(0, hub).Part("wheel"));
        foreach (var side in lot.Sides) side.On(5, 0).Box(Coral, 2.4, 1.9, 2.4, .12).At(0, 1.9).HipRoof(Teal, 2.4, 2.4, 1, .3).At(0, -1.2, 1.2).Window(1.4, .7, sill: false);
        for (int i = 0; i < 8; i++) lot.On(-6 + i * .8, 6 + i % 2 * .4, i * 60).Person(i);
        foreach (var corner in lot.Ring(4, 10.4, .5)) corner.On(0, -.6).Lamp(2.4);
    }

    static void Wheel(Clay hub)
    {
        Paint[] cabins = [Coral, Yellow, Teal, Sky, Rose, Green];
        foreach (var side in hub.Sides) side.At(.75, 0).Tilted(0, -90).Torus(White.Glossy(.3), 6.6, .14, 36, 6);
        for (int i = 0; i < 12; i++)
        {
            var spoke = hub.Tilted(i * 30);
            foreach (var side in spoke.Sides) side.At(.75, 0).Block(White, .1, 6.6, .1);
            // Tilting back by the spoke's angle sets the cabin upright, for example 90 and then
            // -90 for i = 3. The part begins on the rim, before the drop of 1.25, so the cabin
            // hangs from its pivot.
            var cabin = spoke.At(0, 6.6).Tilted(-i * 30).Part("cabin").At(0, -1.25);
            cabin.Box(cabins[i % 6].Glossy(.3), 1.2, .6, 1.2, .12).At(0, .58).Box(Glass, 1.1, .45, 1.1).At(0, .44).Box(cabins[i % 6].Glossy(.3), 1.25, .2, 1.25, .08);
        }
    }
}
