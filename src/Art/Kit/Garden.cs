/*
 * Puts together furniture for gardens and streets from simple shapes. At, On and Scaled give a
 * moved, turned or enlarged place, and shapes added there follow that place's own directions, with
 * y up and +z to the front. The methods return a Clay, so calls can be chained. Fence and Hedge
 * first ask Along for a place that looks down their line; the others build around the place they
 * are called on. Where Far is set, several use fewer or simpler shapes.
 */
using System.Numerics;

namespace Ostrevia.Art;

/// <summary>The things that stand around houses: fences, hedges, flowers, benches, lamps, parasols and flags.</summary>
public sealed partial class Clay
{
    /// <summary>The ground of a lot of this width and depth: paving with rounded corners.</summary>
    public Clay Plaza(double width, double depth, Paint? paint = null, double corner = .4) => Slab(paint ?? Paints.Plaza, width - .2, .1, depth - .2, corner, .04);

    /// <summary>A picket fence from one point on the ground to another.</summary>
    public Clay Fence(double x, double z, double toX, double toZ, Paint? paint = null, double height = .5)
    {
        var (along, length) = Along(x, z, toX, toZ);
        var wood = paint ?? Paints.Trim;
        // The spacing is fitted so that a picket stands at both ends, which is why the loop
        // includes the count itself. A length of 2 gives 5 steps of .4 and so 6 pickets; from
        // afar, the minimum of 2 steps gives 3.
        int pickets = Math.Max(2, (int)(length / (Far ? 1.1 : .34)));
        for (int i = 0; i <= pickets; i++) along.On(0, length * i / pickets).Slat(wood, .06, height, .13);
        foreach (double rail in (double[])[.3, .7]) along.At(0, height * rail, length / 2).Slat(wood, .04, .07, length);
        return this;
    }

    public Clay Hedge(double x, double z, double toX, double toZ, double height = .5, double thickness = .42)
    {
        var (along, length) = Along(x, z, toX, toZ);
        var leaves = Paints.Leaf.Rising(Paints.DarkLeaf.Colour, 0, height);
        along.On(0, length / 2).Solid(leaves, Outline.Rectangle(thickness, length + thickness * .4, thickness * .4, 2), (0, 0), (0, height - thickness * .3), (thickness * .3, height));
        return this;
    }

    /// <summary>Blossoms on a cushion of leaves.</summary>
    public Clay FlowerBed(double width, double depth, int count, params Paint[] blossoms)
    {
        // The seed comes from the arguments, so the same bed looks the same whenever it is built.
        // It is taken before the count is reduced, so the bed seen from afar keeps the first third
        // of the same flowers.
        var chance = new Random(count * 31 + (int)(width * 100));
        Slab(Paints.Leaf.Rising(Paints.DarkLeaf.Colour, 0, .2), width, .16, depth, Math.Min(width, depth) * .4, .07);
        if (Far) count /= 3;
        for (int i = 0; i < count; i++)
        {
            double x = (chance.NextDouble() - .5) * (width - .15), z = (chance.NextDouble() - .5) * (depth - .15);
            // The index runs round the paints, so blossoms must not be empty when there is a
            // flower to place.
            At(x, .2, z).Ball(blossoms[i % blossoms.Length].Glowing(.12), .07 + .03 * chance.NextDouble(), 5, .8);
        }

        return this;
    }

    public Clay FlowerPot(Paint blossoms, double size = 1)
    {
        var pot = Scaled(size).Cylinder(Paints.Terracotta, .17, .28, .2, 8, .02);
        pot.At(0, .42).Ball(blossoms, .2, 7);
        return this;
    }

    public Clay Bench(Paint? paint = null)
    {
        var wood = paint ?? Paints.Wood;
        At(0, .24).Block(wood, .95, .06, .3);
        At(0, .4, -.15).Block(wood, .95, .2, .05);
        foreach (var side in Sides) side.At(.36, 0).Block(Paints.DarkMetal, .06, .24, .28);
        return this;
    }

    public Clay Lamp(double height = 2)
    {
        Lathe(Paints.DarkMetal, 7, 40, (.13, 0), (.12, .14), (.05, .22), (.04, height));
        // The middle of the ball is .13 above the end of the pole, less than its radius of .17, so
        // the pole ends inside the ball and no gap shows.
        At(0, height + .13).Ball(Paints.Light, .17, 8);
        At(0, height + .25).Cylinder(Paints.DarkMetal, .14, .07, .04, 8, 0);
        return this;
    }

    /// <summary>A striped parasol, with a table and three stools if they are wanted.</summary>
    public Clay Parasol(Paint paint, double radius = .82, bool table = true)
    {
        // The count must be even: the colours alternate, and with an odd count two panels of one
        // colour would meet where the circle closes.
        const int panels = 8;
        double edge = 1.32, top = 1.32 + radius * .44;
        Cylinder(Paints.Trim, .035, top - .1, sides: 5, bevel: 0);
        for (int i = 0; i < panels; i++)
        {
            var cloth = i % 2 == 0 ? paint : Paints.Trim;
            Vector3 a = Rim(i), b = Rim(i + 1), tip = new(0, (float)top, 0), hem = Vector3.UnitY * .1f;
            Polygon(cloth, b, a, tip).Polygon(cloth, a - hem, a, b, b - hem);
            // The lining has its points in the reverse order of the cloth, so it faces down, and
            // it lies a third of the hem (.033) lower, so the two do not share a plane.
            if (!Far) Polygon(cloth, a - hem / 3, b - hem / 3, tip - hem / 3);
        }

        if (!table) return this;
        At(0, .5).Cylinder(Paints.Trim, .36, .05, sides: 10, bevel: .01);
        foreach (var stool in Ring(3, .62)) stool.Cylinder(paint, .13, .3, sides: 7, bevel: .02);
        return this;

        Vector3 Rim(int panel)
        {
            var way = Outline.OnCircle((double)panel / panels) * (float)radius;
            return new(way.X, (float)edge, way.Y);
        }
    }

    /// <summary>A flag in two colours that waves to the right.</summary>
    public Clay Flag(double height, Paint upper, Paint lower)
    {
        Cylinder(Paints.Trim, .045, height, sides: 6, bevel: .01);
        At(0, height + .05).Ball(Paints.Yellow.Glossy(.5), .08, 7);
        float length = (float)height * .42f, band = (float)height * .13f, top = (float)height - .08f;
        int folds = Far ? 1 : 6;
        for (int i = 0; i < folds; i++)
        {
            Vector3 a = Wave((float)i / folds), b = Wave((float)(i + 1) / folds), down = Vector3.UnitY * band;
            Sheet(upper, a, b, b - down, a - down).Sheet(lower, a - down, b - down, b - down * 2, a - down * 2);
        }

        return this;

        Vector3 Wave(float share)
        {
            // The factor share holds the cloth to the pole, where the swing is 0, and lets it grow
            // towards the free end. At share .8 it is .12 * sin(4.8) * .8, about -.1.
            float swing = .12f * MathF.Sin(share * 6) * share;
            return new(share * length, top + swing * .4f, swing);
        }
    }

    /// <summary>Stepping stones that lead from here to the front.</summary>
    public Clay Path(double length, double width = .7)
    {
        if (Far)
        {
            At(0, .07, length / 2).Patch(Paints.Plaza, width, length);
            return this;
        }

        int stones = Math.Max(1, (int)(length / .48));
        double step = length / stones;
        // The sideways shift goes through -.04, 0, .04, -.02 and .02 and then starts again, so the
        // row looks irregular but comes out the same on every build.
        for (int i = 0; i < stones; i++)
            On(i * 37 % 5 * .02 - .04, (i + .5) * step).Slab(i % 2 == 0 ? Paints.Plaza : Paints.DarkPlaza, width, .07, step - .07, .1, .03);
        return this;
    }

    public Clay LetterBox(Paint paint)
    {
        Block(Paints.DarkWood, .07, .55, .07);
        At(0, .5).Upright.Solid(paint.Glossy(.3), Outline.Polygon(.1, 3, (-.12, 0), (.12, 0), (.12, .26), (-.12, .26)), 50, true, true, (0, -.2), (0, .2));
        At(.14, .62).Block(Paints.Yellow, .03, .2, .06);
        return this;
    }

    public Clay Bin(Paint paint)
    {
        Cylinder(paint, .2, .55, sides: 9);
        return this;
    }

    /// <summary>A fountain: a jet in an upper bowl, from which the water runs over into the basin.</summary>
    public Clay Fountain(double radius = 1.85)
    {
        // The numbers below are for a radius of 1.85; another radius scales heights and
        // thicknesses, too.
        var basin = Scaled(radius / 1.85);
        basin.Lathe(Paints.Stone, 24, 40, (1.85, 0), (1.85, .36), (1.78, .42), (1.6, .42), (1.55, .36), (1.55, .1));
        basin.At(0, .05).Cylinder(Paints.Water, 1.56, .24, sides: 24, bevel: 0);
        basin.Lathe(Paints.Stone, 14, 50, (.34, .2), (.2, .45), (.2, .85), (.78, 1.05), (.84, 1.15), (.76, 1.15), (.7, 1.08));
        basin.At(0, 1).Cylinder(Paints.Water, .74, .09, sides: 14, bevel: 0);
        var spray = new Paint(0xE9FBFF, Gloss: .4, Glow: .3);
        basin.At(0, 1.05).Lathe(spray, 8, 60, (.12, 0), (.09, .35), (.2, .62), (.1, .74), (0, .76));
        // The ring has radius 0, so its eight places share one centre and differ in direction; the
        // path itself leads outwards, from z = .75 to 1.15. It ends at .32, just above the water
        // of the basin at .05 + .24 = .29.
        foreach (var jet in basin.Ring(8, 0)) jet.Tube(spray, .035, (0, 1.08, .75), (0, 1, 1), (0, .32, 1.15));
        return this;
    }

    /// <summary>A board of a fence. Seen from afar, it has only its two broad faces.</summary>
    void Slat(Paint paint, double thickness, double height, double length)
    {
        if (!Far) Block(paint, thickness, height, length);
        else foreach (var side in Sides) side.On(thickness / 2, 0, 90).Panel(paint, length, height);
    }

    (Clay Start, double Length) Along(double x, double z, double toX, double toZ)
    {
        // The angle is measured from +z towards +x, so the place returned has its +z along the
        // line: from (0, 0) to (3, 0) it is turned by 90 degrees. Two equal points give length 0
        // and no turn.
        double length = Math.Sqrt((toX - x) * (toX - x) + (toZ - z) * (toZ - z));
        return (On(x, z, double.RadiansToDegrees(Math.Atan2(toX - x, toZ - z))), length);
    }
}
