using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The things that repair aircraft and trucks. Their forms are simple, so that one recognises them in small pictures.</summary>
static class Spares
{
    /// <summary>A gearbox with its lever, opened to show two cogwheels.</summary>
    public static void Gearbox(Clay ground)
    {
        ground.Box(Navy.Glossy(.4), 2.2, 1.5, 1.1, .2);
        ground.At(.4, .05, .62).Scaled(.58).Do(GiantThings.Cogwheel);
        ground.At(-.6, .5, .62).Scaled(.4).Do(GiantThings.Cogwheel);
        ground.At(-1, .7, 0, 270).Forwards.Cylinder(Chrome, .38, .25).Cylinder(Chrome, .17, .75);
        ground.At(0, 1.45).Cone(Rubber, .4, .45).Tilted(0, 14).Cylinder(Chrome, .08, .9).At(0, 1).Ball(Red.Glossy(.6), .28, 14);
    }

    /// <summary>A jet engine on its cradle.</summary>
    public static void Engine(Clay ground)
    {
        ground.Box(Yellow, 1.5, .18, 2);
        foreach (double z in (double[])[-.55, .55]) ground.On(0, z).Box(Yellow, 1.1, .55, .22);
        ground.At(0, 1.25).Engine(.9, 2.4, Coral);
    }

    /// <summary>A mended inner tube, and the glue that mended it.</summary>
    public static void PatchSet(Clay ground)
    {
        var tube = ground.At(0, 1.05, -.2, -20).Tilted(62).Torus(DarkMetal.Glossy(.3), .8, .36, 24, 12);
        foreach (var patch in tube.At(0, .31).Ring(3, .8, .2)) patch.Box(Orange, .68, .1, .3, .04).Box(Orange, .3, .1, .56, .04);
        var glue = ground.At(-.5, .25, .95, 70);
        glue.Loft(Yellow.Glossy(.4), glue.Rib(-.8, .62, .06), glue.Rib(.3, .5, .46), glue.Rib(.5, .2, .2));
        glue.On(0, .45).Forwards.Cylinder(Red, .17, .32);
    }

    /// <summary>A piston, a spring and a wheel.</summary>
    public static void TruckParts(Clay ground)
    {
        var wheel = ground.At(.4, 1.1, -.6, -30).Forwards.Torus(DarkMetal, .8, .3, 24, 10);
        wheel.At(0, -.1).Cylinder(Yellow.Glossy(.4), .62, .28, sides: 20).Cylinder(Chrome, .18, .42);
        foreach (var bolt in wheel.At(0, .18).Ring(6, .38)) bolt.Ball(Ink, .06, 6);
        var piston = ground.On(.8, .9);
        piston.At(0, .28).Upright.Torus(Chrome, .2, .09, 12, 6);
        piston.At(0, .45).Box(Chrome, .2, .6, .14).At(0, .5).Cylinder(Chrome, .42, .6, sides: 16);
        foreach (double y in (double[])[1.25, 1.4]) piston.At(0, y).Cylinder(Orange, .44, .07, sides: 16, bevel: 0);
        var spring = ground.On(-1.05, -.1).Cylinder(DarkMetal, .45, .12).Cylinder(Chrome, .12, 1.6);
        spring.At(0, 1.5).Cylinder(DarkMetal, .45, .12);
        var coil = Enumerable.Range(0, 49).Select(i => (.34 * Math.Cos(i * Math.Tau / 12), .15 + i * .028, .34 * Math.Sin(i * Math.Tau / 12)));
        spring.Tube(Red.Glossy(.5), .09, [.. coil]);
    }
}
