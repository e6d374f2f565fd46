using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The small things of the truck yard that the player cannot build.</summary>
static class YardFittings
{
    static readonly Paint[] Boxes = [Coral, Teal, Yellow, Navy, Orange, Green, Sky];

    /// <summary>
    /// The corner between the gate and the logistics centre, with containers, a gatehouse and a fuel pump. All places are coordinates of the
    /// world.
    /// </summary>
    public static void Depot(Clay world)
    {
        world.On(27, -58).ContainerStack(6, 0).On(0, -6).ContainerStack(6, 4);
        world.On(34.6, -68, 200).Forklift(Orange).On(1.6, 1).Person(7);
        world.On(20, -69).Pallet(Brick).On(1.6, 0).Pallet(Wood).On(2, -.2).Barrels();

        var gatehouse = world.On(21.4, -77, 180);
        gatehouse.Shell(Cream, 4, 2.2, 3).At(0, 2.2).HipRoof(Terracotta, 4, 3, 1);
        foreach (var (wall, length) in gatehouse.At(0, .8).Walls(4, 3).All) wall.Windows((int)(length / 1.5), 1.5, .9, .9);

        var pump = world.On(30, -76);
        pump.Box(Kerb, 5, .16, 1.2);
        foreach (var side in pump.Sides) side.On(1, 0).Box(Red.Glossy(.3), .7, 1.4, .5, .08).On(1.1, 0).Cylinder(White, .14, 3.2, sides: 8);
        pump.At(0, 3.2).Slab(Teal, 6.4, .4, 4, .6).At(0, .38).Slab(White, 5.8, .06, 3.4, .4, .02);
        world.On(28, -88.4).BrightBed(14, 1.2, Yellow, White, Rose);
        foreach (double x in (double[])[19, 37]) world.On(x, -88.6).Floodlight(7);
    }

    /// <summary>Adds stacks of containers side by side. Each stack has one to three containers.</summary>
    public static Clay ContainerStack(this Clay ground, int count, int seed)
    {
        for (int i = 0; i < count; i++)
            for (int level = 0; level <= (i * 5 + seed) % 3; level++)
                ground.At((i - (count - 1) / 2.0) * 1.6, .03 + level * 1.43).Container(Boxes[(i * 3 + level * 2 + seed) % Boxes.Length], 4.2);
        return ground;
    }
}
