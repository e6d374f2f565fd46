using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Things that several festival squares share: tents, stalls, gates, bunting and a crowd.</summary>
static class Fairground
{
    static readonly Paint[] Bright = [Coral, Yellow, Teal, Rose, Sky];

    /// <summary>
    /// The ground of a festival square: a lawn with a large paved area, and an avenue across it with a gate at each end. Along the two long
    /// sides are stalls, trees, bunting and people.
    /// </summary>
    public static void Ground(Clay lot, string name, Paint first, Paint second)
    {
        lot.Slab(Lawn, 47.6, .06, 29.6, 1.6, .03).Slab(Plaza, 45, .1, 19, 5, .03).Slab(Plaza, 9, .105, 29.6, .3, .03);
        lot.At(0, .115).Patch(first.Mixed(White, .25), 3.4, 29.4);
        foreach (double turn in (double[])[0, 180])
        {
            var edge = lot.Turned(turn).At(0, .08, 13.6);
            Gate(edge, name, first, second);
            foreach (var side in edge.Sides)
            {
                for (int i = 0; i < 3; i++) Stall(side.On(8 + i * 4.2, -2.4, 180), i == 1 ? second : first, Bright[i]);
                Bunting(side.On(13.4, .6), 18);
                side.On(21, -1.8).Scaled(.85).RoundTree((int)turn, 0x8CBE5E);
                Crowd(side.On(11, -5.2), 4, 9);
            }

            Crowd(edge.On(0, -3), 3, 4);
        }
    }

    /// <summary>Two posts with balloons on top, and between them a board with a name that can be read from both sides.</summary>
    public static void Gate(Clay place, string name, Paint first, Paint second, double width = 8)
    {
        foreach (var side in place.Sides)
        {
            var post = side.On(width / 2, 0).Cylinder(first, .42, 5.2, sides: 10);
            Balloons(post.At(0, 5.2));
        }

        var board = place.At(0, 3.6).Box(second, width - .4, 1.5, .3, .1);
        foreach (double turn in (double[])[0, 180]) board.Turned(turn).At(0, .3, .16).Text(name, .9, Ink, .08);
    }

    /// <summary>A round tent in stripes with a flag on its tip.</summary>
    public static void Tent(Clay place, double radius, Paint cloth, Paint trim)
    {
        const int panels = 16;
        double wall = radius * .5;
        (double Radius, double Height)[] line = [(radius, 0), (radius, wall), (radius * 1.08, wall), (radius * .35, radius), (.05, radius * 1.35)];
        for (int i = 0; i < panels; i++)
        {
            var panel = place.Turned(i * 360.0 / panels);
            foreach (var (low, high) in line.Zip(line.Skip(1)))
                panel.Polygon(i % 2 == 0 ? cloth : Trim, Corner(low, 1), Corner(high, 1), Corner(high, -1), Corner(low, -1));
        }

        place.At(0, wall - .3).Lathe(trim, panels, (radius * 1.1, 0), (radius * 1.1, .4));
        place.At(0, radius * 1.3).Flag(2.2, trim, cloth);
        foreach (var door in place.Ring(4, radius)) door.Box(trim, radius * .42, wall * .8, .4, .08).On(0, .21).Panel(Ink, radius * .3, wall * .68);

        static Vector3 Corner((double Radius, double Height) ring, int side) =>
            new((float)(side * ring.Radius * Math.Tan(Math.PI / panels)), (float)ring.Height, (float)ring.Radius);
    }

    public static void Stall(Clay place, Paint cloth, Paint goods)
    {
        place.Box(Wood, 2.6, .8, 1.3);
        for (int i = -1; i <= 1; i++) place.At(i * .75, .8, .2).Block(i == 0 ? Cream : goods, .6, .25, .6);
        foreach (var side in place.Sides) side.On(1.2, 0).Block(Trim, .1, 2.3, .1);
        foreach (double turn in (double[])[0, 180]) place.Turned(turn).At(0, 2.5).Awning(cloth, 3, 1.1, 7, .55, .18);
    }

    /// <summary>A string of pennants between two posts, along x.</summary>
    public static void Bunting(Clay middle, double length)
    {
        const double height = 3.8;
        foreach (var side in middle.Sides) side.On(length / 2, 0).Cylinder(Trim, .09, height, sides: 6, bevel: 0);
        int count = (int)(length / 1.1);
        for (int i = 0; i < count; i++)
        {
            Vector3 left = OnString((double)i / count), right = OnString((i + 1.0) / count);
            middle.Sheet(Bright[i % Bright.Length].Glowing(.2), left, right, (left + right) / 2 - Vector3.UnitY * .8f);
        }

        Vector3 OnString(double share) => new((float)((share - .5) * length), (float)(height - 3 * share * (1 - share)), 0);
    }

    /// <summary>People who stand scattered along x.</summary>
    public static void Crowd(Clay middle, int count, double length)
    {
        for (int i = 0; i < count; i++) middle.On(((i + .5) / count - .5) * length, i * 7 % 5 * .4 - .8, i * 131).Person(i * 3 + (int)length, 1);
    }

    static void Balloons(Clay knot)
    {
        for (int i = 0; i < 3; i++) knot.Turned(i * 120).At(0, .5 + i * .25, .38).Ball(Bright[i].Glossy(.5), .45, 8, 1.15);
    }
}
