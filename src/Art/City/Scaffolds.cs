/*
 * Builds a construction site whose walls, floors, crane and loads are worked out from the size of
 * the ground. Site raises the storeys one by one, gets the lengths of their walls from Walls and
 * has RawWall fill each with bricks. After that it puts the scaffold round the house and chooses
 * the lifting gear by area.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Building sites for ground of any size: brick walls in a scaffold of tubes and planks. Large sites have a tower crane, and small ones a
/// hoist.
/// </summary>
static class Scaffolds
{
    public static void Site(Clay lot, double across, double deep)
    {
        double tiles = across * deep / (Clay.Tile * Clay.Tile);
        lot.Slab(Soil.Mixed(Sand, .4), across - .4, .06, deep - .4, .5, .03);
        // The caps of 16 and 12 leave more free ground on large sites. The height is above 2.6, so
        // dividing it by 1.7 gives at least one storey; ground of 12 by 12 gives 4.04 and two
        // storeys.
        double w = Math.Min(across * .62, 16), d = Math.Min(deep * .58, 12), height = 2.6 + Math.Min(across, deep) * .12;
        var house = lot.On(-across * .06, -deep * .07);
        house.Box(Stone, w, .3, d);
        int storeys = (int)(height / 1.7);
        for (int storey = 0; storey < storeys; storey++)
            foreach (var (wall, span) in house.At(0, .3 + storey * 1.7).Walls(w - .3, d - .3).All) RawWall(wall, span);
        for (int storey = 1; storey <= storeys; storey++) house.At(0, .2 + storey * 1.7).Block(Stone, w - .2, .14, d - .2);
        house.Scaffold(w + 1, height + .8, d + 1);

        bool small = tiles < 3;
        if (small) lot.On(across / 2 - 1, deep / 2 - 1).Hoist(height + 1.6);
        else lot.On(across / 2 - 1.6, 1.2 - deep / 2, -65).TowerCrane(height + 4.5, Math.Min(across, deep) * .62);
        Paint[] loads = [Brick, Wood, Stone];
        // One pallet per tile, at most six. A part of a tile counts as a whole one, and the loads
        // repeat after three.
        for (int i = 0; i < tiles && i < 6; i++) lot.On(1.2 - across / 2 + i * 1.7, deep / 2 - 1 - i % 2 * .2, i * 8).Pallet(loads[i % 3]);
        lot.On(across / 2 - 1.4, deep / 2 - (small ? 2.6 : 1.5)).Scaled(small ? .6 : 1).Heap(Sand, 1);
        lot.On(across * .2, deep / 2 - .8, 200).Builder();
        lot.On(-across * .2, deep / 2 - .9, 150).Builder();
        foreach (var side in lot.Sides) side.On(across / 2 - .35, deep / 2 - .35).TrafficCone();
    }

    /// <summary>A wall of bricks with holes where windows will be.</summary>
    static void RawWall(Clay wall, double span)
    {
        const double height = 1.56, thick = .25;
        // At least one window, so that a short wall does not divide by zero below. A span of 7.14
        // gives three bays of 2.38.
        int windows = Math.Max(1, (int)(span / 2.2));
        double step = span / windows;
        for (int i = 0; i < windows; i++)
        {
            var bay = wall.On((i - (windows - 1) / 2.0) * step, -thick / 2);
            bay.Block(Brick, step, .55, thick).At(0, 1.3).Block(Brick, step, height - 1.3, thick);
            // Two pieces of .28 of the bay leave a hole of .44 between them. Their height of .75
            // fills the space from .55 up to the bricks at 1.3, so these numbers must change
            // together.
            foreach (var side in bay.At(0, .55).Sides) side.On(step / 2 - step * .14, 0).Block(Brick, step * .28, .75, thick);
        }
    }

    static void Hoist(this Clay ground, double height)
    {
        ground.Box(Stone, .8, .25, .8).Block(Yellow, .16, height, .16);
        var arm = ground.At(0, height).Part("crane");
        arm.On(0, -.9).Block(Yellow, .14, .14, 2.6);
        // The hook is a part within the crane and moves with it. Its origin is at the arm, and the
        // cable and the load hang below.
        arm.At(0, 0, -2.1).Part("hook").At(0, -1.3).Cylinder(DarkMetal, .03, 1.3, sides: 4, bevel: 0).At(0, -.25).Box(Red, .25, .28, .2, .04);
    }
}

public sealed partial class Clay
{
    /// <summary>A builder in a hard hat.</summary>
    public Clay Builder()
    {
        Person(new Dress(Paints.Orange, Paints.Yellow, Paints.Ink), .8);
        return this;
    }
}
