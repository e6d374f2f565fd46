/*
 * Builds the harbour scene into the world model it is given. Quays is the entry point: it takes
 * the ground and the basin's edges from WaterPlan, then places cranes, stacks, buildings and
 * lights at fixed world coordinates. The helpers for single objects draw round the origin of the
 * place they receive, with the front towards positive z, so the caller decides position and
 * heading. Pipeline instead gets the whole world, since its route is in world coordinates.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The quays round the basin, and what stands on them.</summary>
static class Harbour
{
    public static void Quays(Clay world)
    {
        const double depth = 1.4;
        // The block starts at -1.41 and is 1.4 high, so its top lies .01 below height zero. The
        // plan's Height is a distance along the ground and becomes the depth of the block.
        foreach (var quay in WaterPlan.Quays) world.At(quay.Centre.X, -depth - .01, quay.Centre.Y).Block(DarkStone, quay.Width + 1, depth, quay.Height + 1);
        var basin = WaterPlan.Basin;
        // The left and right edges run along the basin's Height, the top edge along its Width. The
        // turn makes each one face the water.
        Edge(world.On(basin.Left, basin.Centre.Y, 90), basin.Height);
        Edge(world.On(basin.Right, basin.Centre.Y, 270), basin.Height);
        Edge(world.On(basin.Centre.X, basin.Top, 180), basin.Width);
        Crane(world.On(basin.Left - 3.8, 8, 90));
        world.On(229, -15).ContainerStack(4, 0).On(0, -6).ContainerStack(4, 3);
        world.On(226, 38).ContainerStack(5, 1).On(20, 0).ContainerStack(6, 5);
        world.On(230, -28, 40).Forklift(Yellow).On(2, 1).Person(7);
        Shed(world.On(265.4, -6, 270));
        world.On(264.6, 8, 90).ContainerStack(3, 2);
        Lighthouse(world.On(264, -31));
        foreach (var (x, z) in ((double, double)[])[(224, -34), (234, 40), (260, 40), (200, 28)]) world.On(x, z).Floodlight(7);
        Pipeline(world);
    }

    /// <summary>The edge of a quay: a kerb with bollards, and tyres on the wall below. The water lies in front.</summary>
    static void Edge(Clay quay, double length)
    {
        quay.Box(Kerb, length + 1, .22, 1.05);
        // The posts start 3 units from one end. A length of 24 gives -9, -3.6, 1.8 and 7.2; the
        // next, 12.6, is past the end at 12.
        for (double x = 3 - length / 2; x < length / 2; x += 5.4)
        {
            // Lathe adds no lids, so the line ends at radius 0 to close the top. The open foot at
            // .2 is hidden in the kerb, which is .22 high.
            quay.At(x, .2).Lathe(Ink, 8, (.26, 0), (.2, .4), (.36, .5), (.3, .66), (0, .7));
            quay.At(x + 1.4, -.1, .62).Forwards.Torus(Rubber, .3, .13, 10, 6);
        }
    }

    /// <summary>A crane on four legs, with a boom over the ship in front.</summary>
    static void Crane(Clay quay)
    {
        const double height = 10.5;
        var steel = Orange.Glossy(.25);
        foreach (var side in quay.Sides)
        {
            foreach (double z in (double[])[-2.2, 2.2]) side.On(3, z).Box(steel, .7, height, .7, .08).Box(DarkMetal, 1.7, .7, .9, .08);
            foreach (double y in (double[])[4.4, height - .6]) side.At(3, y).Box(steel, .55, .6, 4.6, .08);
            side.Tube(steel, .16, (3, 4.8, -2.2), (3, height - .4, 2.2));
            // The girder is 19 long and centred on 4, so it reaches from -5.5 behind to 13.5 over
            // the water. The stays end at height + .8, which is its upper side.
            side.At(.8, height, 4).Box(steel, .5, .8, 19, .08);
            side.Tube(steel, .2, (3, height, 2.2), (0, height + 4.4, 1.4)).Tube(DarkMetal, .06, (.8, height + .8, 12.6), (0, height + 4.4, 1.4));
            side.Tube(DarkMetal, .06, (0, height + 4.4, 1.4), (.8, height + .8, -5));
            // The ropes run from the load at 8.4 up to the girders. The container hangs at a fixed
            // 7 and its yellow frame at 8.42, so a change to height alters only the ropes.
            side.At(1.2, 8.4, 7.8).Cylinder(DarkMetal, .05, height - 8.4, sides: 4, bevel: 0);
        }

        foreach (double z in (double[])[-2.2, 2.2]) quay.At(0, height - .6, z).Box(steel, 6.6, .6, .6, .08);
        quay.At(0, height + .8, -3.4).Box(White, 3, 1.7, 3.4, .12).At(0, 1.7).Slab(Teal, 3.3, .2, 3.7, .2);
        quay.At(0, height - 1.5, 4).Box(White, 1.5, 1.5, 1.6, .1).At(0, .6).Box(Glass, 1.56, .6, 1.66);
        quay.At(0, height - .2, 7.8).Box(DarkMetal, 3, .3, 1.4);
        quay.At(0, 7, 7.8, 90).Container(Teal).At(0, 1.42).Box(Yellow, 1.2, .16, 3.3);
    }

    static void Shed(Clay quay)
    {
        const double width = 15, depth = 6.4, wall = 3, rise = 1.8;
        quay.GableBody(Brick, width, depth, wall, rise).At(0, wall).GableRoof(Navy, width, depth, rise);
        // Only the long walls get windows: 15 is more than the depth of 6.4, but 6.4 is not.
        foreach (var (side, length) in quay.At(0, .05).Walls(width, depth).All)
        {
            side.RollerDoor(Teal, 2.6, 2.3);
            if (length > depth) foreach (var half in side.Sides) half.At(4.4, 1.1).Windows(2, 2.2, 1.1, 1.1);
        }
    }

    static void Lighthouse(Clay quay)
    {
        quay.Cylinder(Stone, 2.4, .4, sides: 20);
        // Each drum's top radius is the bottom radius of the next, and the bevel is 0, so the
        // joints are flush. Five drums of 1.5 on a base of .4 end at 7.9, where the gallery
        // starts.
        for (int i = 0; i < 5; i++) quay.At(0, .4 + i * 1.5).Cylinder(i % 2 == 0 ? White : Red, 1.7 - i * .13, 1.5, 1.57 - i * .13, 18, 0);
        quay.Turned(180).At(0, .4, 1.66).Door(Navy);
        var gallery = quay.At(0, 7.9).Cylinder(Trim, 1.7, .25, sides: 18);
        gallery.At(0, .8).Torus(DarkMetal, 1.6, .05, 18, 4);
        gallery.Cylinder(Light, .8, 1.5, sides: 10).At(0, 1.5).Cone(Red, 1.2, 1, 14);
    }

    /// <summary>A pipeline from the derrick round the basin to the refinery.</summary>
    static void Pipeline(Clay world)
    {
        var way = new Way(1.5f, (274, 20), (268, 20), (268, 32.4f), (219, 32.4f), (219, 19.4f));
        foreach (var (paint, height) in ((Paint, float)[])[(Coral.Glossy(.3), .6f), (Chrome, 1.15f)])
            world.Tube(paint, .22, [.. way.Points.Select(point => new System.Numerics.Vector3(point.X, height, point.Z))]);
        // The supports are 1.2 high, so they just reach the middle of the upper pipe at 1.15.
        // Raise both together.
        foreach (var (place, heading) in way.Every(4.5f)) world.On(place.X, place.Y, heading).Block(DarkMetal, .7, 1.2, .2);
    }
}
