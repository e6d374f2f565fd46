/*
 * Builds a can, a lying tank and a group of drums on the ground that the caller passes in. Can
 * takes its paint from the caller, which gives cans of different colours, and Tank places a
 * smaller one beside itself. Can and Tank carry the same yellow drop.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The bank's packs of fuel.</summary>
static class Supplies
{
    public static void Can(Clay ground, Paint paint)
    {
        var metal = paint.Glossy(.4);
        ground.Box(metal, 1.8, 2.1, .85, .18);
        ground.Tube(metal, .1, (.7, 2, 0), (.62, 2.45, 0), (-.05, 2.45, 0), (-.15, 2, 0));
        ground.At(-.58, 2.02).Tilted(0, 22).Cylinder(Yellow, .22, .38);
        Drop(ground.At(0, .5, .42));
    }

    public static void Tank(Clay ground)
    {
        // The tilt lays the upward axis along -x. The profile runs from -.2 to 3.2, so starting at
        // 1.5 it covers 1.7 to -1.7 and lies centred over the feet.
        ground.At(1.5, 1.25).Tilted(0, 90).Lathe(White.Glossy(.4), 20, (0, -.2), (.7, -.1), (1, .25), (1, 2.75), (.7, 3.1), (0, 3.2));
        foreach (var side in ground.Sides)
        {
            side.On(.95, 0).Box(Slate, .35, .7, 1.6);
            // The radius of 1.03 lets the band stand out from the tank, whose radius is 1.
            side.At(1.08, 1.25).Tilted(0, 90).Cylinder(Red, 1.03, .26, sides: 20);
        }

        ground.At(0, 2.2).Cylinder(Red, .35, .25);
        Drop(ground.At(0, .8, .98).Scaled(.85));
        Can(ground.At(-1.3, 0, 1.5, -10).Scaled(.5), Red);
    }

    public static void Drums(Clay ground)
    {
        Drum(ground.On(-.75, -.35), Navy);
        Drum(ground.On(.8, -.45), Teal);
        Drum(ground.On(.1, .95), Navy);
        // The fourth drum stands at 1.8, the height of a drum, on top of the other three.
        Drum(ground.At(0, 1.8, -.3), Coral);
    }

    static void Drum(Clay ground, Paint paint)
    {
        ground.Cylinder(paint.Glossy(.4), .72, 1.8, sides: 20).At(.3, 1.8).Cylinder(Yellow, .14, .08);
        foreach (double y in (double[])[.05, .6, 1.2, 1.76]) ground.At(0, y).Torus(paint.Mixed(White, .3), .72, .05, 20, 6);
    }

    /// <summary>Adds the drop that stands for fuel to a wall that looks to the front.</summary>
    static void Drop(Clay wall) =>
        wall.At(0, .38).Forwards.Cylinder(Yellow, .38, .06, sides: 18, bevel: 0).Tilted(-90)
            .Upright.Solid(Yellow, Outline.Polygon(0, 1, (-.33, .19), (.33, .19), (0, .75)), (0, 0), (0, .06));
}
