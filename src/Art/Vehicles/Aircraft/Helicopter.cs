/*
 * Shapes a helicopter around one static hull, which both forms the cabin's skin and tells the
 * paint callback the angle of each place, so reshaping the cabin also shifts its glass and stripe.
 */
using System.Numerics;
using static Ostrevia.Art.Airframe;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>A helicopter, whose front is +z. The rotors are separate parts of the model.</summary>
static class Helicopter
{
    /// <summary>
    /// Rings must run from back to front, because the hull's lookup takes the first ring at or
    /// beyond z.
    /// </summary>
    static readonly Hull Cabin = new(
    [
        new(-1.7, .3, .34, 1.35), new(-1.3, .8, .9, 1.25), new(-.6, 1.35, 1.5, 1.12), new(.2, 1.45, 1.6, 1.08),
        new(.5, 1.42, 1.55, 1.07), new(1, 1.25, 1.32, 1), new(1.4, .9, .95, .92), new(1.65, .35, .4, .86),
    ]);

    public static void Build(Clay ground)
    {
        Cabin.Cover(ground, PaintAt, 18);
        ground.Loft(place => place.Z < -3.2 ? Stripe : Livery, [ground.Rib(-4.3, .18, .2, 1.62, 8), ground.Rib(-1.3, .42, .46, 1.4, 8)], 70);
        ground.Fin(_ => Livery, new(0, 1.5, -4.1, .7, .1), new(0, 2.5, -4.6, .5, .07));
        // The upright blade starts .55 below the part's origin and the level one at -.05, so the
        // cross is centred there.
        ground.At(.16, 1.72, -4.3).Part("tail rotor").At(0, -.55).Block(DarkMetal, .04, 1.1, .1).At(0, .5).Block(DarkMetal, .04, .1, 1.1);
        ground.At(0, 1.75, -.2).Cylinder(DarkMetal, .3, .22, sides: 10);
        var rotor = ground.At(0, 2.26, -.2).Part("main rotor");
        rotor.At(0, -.36).Cylinder(DarkMetal, .08, .4, sides: 7, bevel: 0);
        for (int i = 0; i < 4; i++) rotor.Turned(i * 90).On(0, 1.75).Block(DarkMetal, .2, .04, 3.3).On(0, 1.45).Block(Yellow, .21, .045, .35);
        foreach (var side in ground.Sides)
        {
            side.Tube(DarkMetal, .06, (.72, .08, -1.1), (.72, .08, 1.1), (.72, .25, 1.4));
            foreach (double z in (double[])[-.6, .6]) side.Tube(DarkMetal, .05, (.72, .1, z), (.43, .55, z * .85));
        }
    }

    /// <summary>
    /// Order matters: at -20 degrees, a place in front of z .2 is glass, but one behind it is
    /// stripe.
    /// </summary>
    static Paint PaintAt(Vector3 place) => Cabin.AngleOf(place) switch
    {
        > -25 when place.Z > .2 => Glass,
        < -12 and > -35 => Stripe,
        _ => Livery,
    };
}
