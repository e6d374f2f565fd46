using System.Numerics;
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// What stands between the fixed places outside the city and never changes: the lorries' road, drives to the stations,
/// car parks and groves. All places are those of the world.
/// </summary>
public sealed class Surroundings : Node3D
{
    /// <summary>The lorries' road: from the south end of the main road round to the lane beside their stands.</summary>
    public static readonly (int X, int Y)[] LorryRoad =
    [
        .. Enumerable.Range(1, 3).Select(i => (-1, -i)), .. Enumerable.Range(2, 9).Select(i => (-i, -3)), .. Enumerable.Range(4, 10).Select(i => (-10, -i)),
    ];

    /// <summary>From the stub beside the main road to the service cars of the airport.</summary>
    public static readonly (int X, int Y)[] ServiceRoad = [(-5, 12), (-6, 12), (-7, 12), (-8, 12)];

    static readonly (float X, float Z)[] Groves =
    [
        (92, 76), (88, -2), (66, 18), (112, 18), (150, 60),
        (24, -62), (24, -84), (40, -98), (72, -24), (96, -24), (122, -72), (150, -30), (8, -46),
    ];

    public Surroundings()
    {
        Name = "surroundings";
        Pave(LorryRoad, (-1, 0));
        Pave(ServiceRoad, (-4, 12));
        Set("drives", 0, 0);
        Set("car park", 15, 31, 90);
        foreach (var (x, z) in Groves) Set("grove", x, z, x * 37);
        foreach (float z in (float[])[108, 150, 192]) Set("windsock", 92, z);
    }

    void Pave((int X, int Y)[] tiles, (int X, int Y) start)
    {
        HashSet<(int X, int Y)> all = [.. tiles, start];
        foreach (var (x, y) in tiles)
        {
            bool[] arms = [all.Contains((x, y + 1)), all.Contains((x - 1, y)), all.Contains((x, y - 1)), all.Contains((x + 1, y))];
            var (name, turn) = Roads.PieceFor(arms);
            Set(name, -3 - 6 * x, 3 + 6 * y, turn);
        }
    }

    void Set(string name, float x, float z, float turn = 0)
    {
        var recipe = Models.RecipeOf(name);
        foreach (var part in Models.Form(name, 0).Parts)
            Add(new MeshNode(part.Mesh) { Name = name, LocalPosition = new Vector3(x, 0, z), LocalRotation = Turn.Yaw(turn), Shadow = recipe.Shadow });
    }

    /// <summary>Where cars cross the pavement, and the ground of the service cars.</summary>
    internal static void Drives(Clay world)
    {
        foreach (double z in (double[])[81, 117, 3, 31]) world.At(5.4, .128, z).Patch(Asphalt, 1.5, 4);
        world.On(60, 76.5).Paved(24, 14, Apron, ApronJoint);
    }

    /// <summary>Two rows of cars between hedges.</summary>
    internal static void CarPark(Clay lot)
    {
        lot.Paved(26, 17, Asphalt, Highway, 13);
        Paint[] paints = [Red, White, Sky, Yellow, Teal, Coral, Mint, Navy];
        foreach (double end in (double[])[0, 180])
        {
            var row = lot.On(0, 0, end).On(0, 5.6);
            for (int i = 0; i <= 12; i++) row.At(i * 2 - 12, .045).Patch(Mark, .1, 4);
            for (int i = 0; i < 12; i++)
                if (i is not (5 or 6) && (i * 5 + (int)end) % 7 > 1) row.On(i * 2 - 11, i % 3 * .1, i % 2 * 180).ParkedCar(paints[(i * 3 + (int)end) % paints.Length]);
            row.Hedge(-12.6, 2.7, -1.6, 2.7).Hedge(1.6, 2.7, 12.6, 2.7);
            foreach (var side in row.Sides) side.On(12.9, 1).Scaled(.6).RoundTree(3, 0x8CBE5E);
        }

        foreach (var side in lot.Sides) side.On(11.6, 0).Lamp(2.6);
    }

    internal static void Grove(Clay ground)
    {
        Paint[] leaves = [0x8CBE5E, 0x6FAE5C, 0xA3C664, 0xFFB3C6];
        for (int i = 0; i < 5; i++) ground.Turned(i * 137.5).On(0, 1 + i * .9).Scaled(.75 + i * 3 % 4 * .08).RoundTree(i, leaves[i % leaves.Length]);
        ground.On(-2.8, -2.6).Scaled(.8).Poplar(4, 0xB3CD68);
        ground.On(3.4, -2).Scaled(.85).Pine(6, 0x5C9E78);
        for (int i = 0; i < 4; i++) ground.Turned(i * 95 + 30).On(0, 4.9).Bush(i, leaves[i % 3]);
        ground.On(2.4, 4.4).FlowerBed(2, 1, 14, Yellow, White, Rose);
    }

    internal static void Windsock(Clay ground)
    {
        ground.Cylinder(Yellow, 1.1, .05, sides: 16, bevel: 0).Cylinder(Trim, .07, 3, sides: 6, bevel: 0);
        for (int i = 0; i < 5; i++)
        {
            double wide = .72 - i * .09, y = 2.85 - i * .06;
            ground.Loft(_ => i % 2 == 0 ? Orange : Trim, [ground.Rib(i * .42, wide, wide, y, 10), ground.Rib(i * .42 + .42, wide - .09, wide - .09, y - .06, 10)], open: true);
        }
    }
}

public sealed partial class Clay
{
    /// <summary>A car that stands; those that drive are models of their own.</summary>
    internal Clay ParkedCar(Paint paint)
    {
        var glossy = paint.Glossy(.55);
        Floating(glossy, Outline.Rectangle(1.12, 2.3, .3, 2), (.08, .15), (0, .3), (0, .5), (.1, .62));
        At(0, .6, -.12).Hull(Paints.Glass, Outline.Rectangle(.96, 1.4, .24, 2), (0, 0), (.13, .35));
        On(0, -.12).Solid(glossy, Outline.Rectangle(.96, 1.4, .24, 2), (.11, .94), (.2, 1.03));
        foreach (double z in (double[])[-.7, .7]) At(0, 0, z).Block(Paints.Rubber, 1.1, .45, .45);
        return this;
    }
}
