/*
 * Builds the camp on a festival lot, and two smaller pieces that each stand on a plaza of their
 * own. Build lays the shared fairground first and then hands a shifted place to one private method
 * for each attraction. Robot serves both the camp and WavingRobot, so a change to it shows in
 * both. The solids in a chain start from the same place, and only At, On, Turned and the like move
 * it, so each part is set by its offset from the foot of its model.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The camp of the science festival: an atom in the middle, a rocket at one end, and a dome of stars at the other.</summary>
static class ScienceCamp
{
    public static void Build(Clay lot)
    {
        Fairground.Ground(lot, "SCIENCE", Blue, Mint);
        // The .1 is the thickness of the paving that Ground lays, so the attractions stand on it
        // and not in it.
        var ground = lot.At(0, .1);
        Atom(ground);
        Rocket(ground.On(16.4, 0));
        Planetarium(ground.On(-15.4, 0));
        Robot(ground.On(8.4, 3.6).Scaled(1.2));
        ground.On(8.6, -4, 200).Dish(2.4);
        Flask(ground.On(-7, 4.6), 0x7BE04A);
        Flask(ground.On(-7, -4.6), 0xFF6FB5);
    }

    /// <summary>A prize of the festival: planets on brass arms around a glowing sun.</summary>
    public static void Orrery(Clay lot)
    {
        var brass = Yellow.Mixed(Orange, .3).Glossy(.5);
        lot.Plaza(12, 12);
        // Both discs start at the same foot, so their heights do not add up: the dial lies at .55,
        // the top of the inner disc.
        var dial = lot.At(0, .1).Cylinder(White, 4.9, .35, sides: 32).Cylinder(Navy.Glossy(.3), 4.5, .55, sides: 32).At(0, .55);
        dial.Lathe(brass, 14, (1, 0), (.5, .5), (.28, 1), (.28, 4), (0, 4)).At(0, 4.9).Ball(Yellow.Glowing(.6), 1.25, 16);
        Paint[] planets = [Coral, Blue, Red, Butter];
        for (int i = 0; i < planets.Length; i++)
        {
            // Orbits widen from 1.9 to 4, inside the dial's radius of 4.5, while the arms leave
            // the pillar lower each time, from 2.4 down to .9. So an outer arm passes below the
            // inner ones before it rises to its planet.
            double orbit = 1.9 + i * .7, arm = 2.4 - i * .5, height = 4.4 - i * .2;
            dial.Torus(brass, orbit, .05, 32, 4);
            var turned = dial.Turned(40 + i * 105);
            turned.Tube(brass, .09, (0, arm, 0), (orbit - .3, arm, 0), (orbit, arm + .3, 0), (orbit, height, 0));
            var planet = turned.At(orbit, height).Ball(planets[i].Glossy(.4), .42 + i * .12, 12);
            if (i == planets.Length - 1) planet.Tilted(20).Torus(White, 1.2, .2, 20, 6, .25);
        }

        foreach (var corner in lot.At(0, .1).Ring(4, 6.6, .5)) corner.FlowerBed(1.6, .8, 14, White, Blue);
        lot.On(1.4, 5.3, 190).Person(3);
    }

    public static void WavingRobot(Clay lot)
    {
        lot.Plaza(6, 6);
        Robot(lot.At(0, .1).Cylinder(White, 2, .3, sides: 20).Cylinder(Navy, 1.6, .5, sides: 20).At(0, .5).Scaled(1.1));
        foreach (var corner in lot.At(0, .1).Ring(4, 3, .5)) corner.FlowerBed(1.1, .55, 10, White, Blue);
    }

    static void Atom(Clay middle)
    {
        middle.Cylinder(White, 3.8, .4, sides: 24).Cylinder(Navy, 2.6, .8, sides: 24).Cylinder(Chrome, .7, 4.6, .2);
        var core = middle.At(0, 5.2).Ball(Coral.Glossy(.5).Glowing(.3), 1.1, 14);
        // The ball is placed in the ring's own tilted frame, at the ring's radius of 3.5, so it
        // stays on the ring however that is turned.
        for (int i = 0; i < 3; i++)
            core.Turned(i * 120).Tilted(55).Torus(Blue.Glossy(.5), 3.5, .15, 28, 6).On(3.5, 0).Ball(Yellow.Glowing(.4), .5);
    }

    /// <summary>
    /// The hull starts at 1.4 and the fins reach 1 below it, to .4, just under the pad's top at .5.
    /// The rocket thus stands on its fins, and raising it alone would leave it hanging.
    /// </summary>
    static void Rocket(Clay pad)
    {
        pad.Cylinder(DarkMetal, 4.6, .5, sides: 24).At(0, .5).Torus(Yellow, 4, .14, 24, 4);
        var rocket = pad.At(0, 1.4).Lathe(White.Glossy(.4), 18, (0, 0), (1.1, 0), (1.8, 2.6), (1.9, 5.4), (1.5, 8.4));
        rocket.Lathe(Red.Glossy(.4), 18, (1.52, 8.3), (.9, 10.2), (0, 11.6));
        var fin = Outline.Polygon(.2, 2, (1, .2), (3.2, -1), (3.2, 1.4), (1.6, 3.6));
        foreach (var side in rocket.Ring(4, 0, .5)) side.Sideways.Floating(Red.Glossy(.4), fin, (0, -.15), (0, .15));
        foreach (var side in rocket.At(0, 5.8).Ring(4, 1.7)) side.Forwards.Cylinder(Chrome, .7, .2).Cylinder(Glass, .52, .25);
        pad.At(3.6, .5).Lattice(1.1, 10).At(-1, 8).Block(Yellow, 2.6, .25, 1);
    }

    static void Planetarium(Clay middle)
    {
        var drum = middle.Cylinder(White, 6, 2.6, sides: 24).At(0, 2.6).Cylinder(Blue, 6.25, .35, sides: 24).At(0, .35);
        foreach (var wall in middle.Ring(4, 5.9)) wall.Scaled(1.3).GlassDoor();
        drum.Dome(Navy.Glossy(.4), 5.8, 5.8, 24);
        // Steps of 137.5 degrees scatter the lights without visible rows, while the tilt grows
        // from 18 to 81 degrees, from near the top almost to the rim. At 5.75 they sit half sunk
        // in the dome of radius 5.8.
        for (int i = 0; i < 22; i++) drum.Turned(i * 137.5).Tilted(18 + i * 3).At(0, 5.75).Ball(Light, .26, 6);
        drum.At(0, 7.2).Ball(Orange.Glossy(.3), 1.4, 14).Tilted(18).Torus(Butter, 2.2, .35, 20, 6, .25);
    }

    static void Robot(Clay ground)
    {
        ground.At(0, 1.1).Box(Teal.Glossy(.4), 1.9, 1.7, 1.3, .2).At(0, .5, .66).Panel(Yellow, .9, .7);
        var head = ground.At(0, 2.9).Box(Metal, 1.5, 1.1, 1.2, .2);
        head.At(0, 1.1).Mast(.9);
        foreach (var side in ground.Sides)
        {
            side.On(.5, 0).Box(DarkMetal, .6, 1.2, .8, .11);
            side.At(.35, 3.5, .58).Ball(Light, .22, 8);
            side.Tube(Metal, .2, (.9, 2.4, 0), (1.6, 2.3, .2), (1.8, 3.2, .3)).At(1.8, 3.3, .3).Ball(Red, .32, 8);
        }
    }

    static void Flask(Clay ground, Paint brew)
    {
        // The brew and the glass meet at radius 1 and height 1.5, so both profiles must change
        // together.
        var glow = brew.Glossy(.6).Glowing(.5);
        ground.Lathe(glow, 16, (1.3, 0), (1.5, .4), (1, 1.5)).Lathe(PaleGlass, 16, (1, 1.5), (.45, 2.6), (.45, 3.5), (.6, 3.7), (0, 3.6));
        for (int i = 0; i < 3; i++) ground.At(i % 2 * .4 - .2, 4.2 + i * .65).Ball(glow, .34 - i * .07, 8);
    }
}
