using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Parts of cars and trucks: wheels, lamps and tanks.</summary>
public sealed partial class Clay
{
    /// <summary>Adds a wheel that rolls to the front, with its hub on the origin.</summary>
    public Clay Wheel(double radius, double width)
    {
        var axle = Tilted(0, -90).At(0, -width / 2);
        axle.Cylinder(Rubber, radius, width, sides: 12, bevel: .05);
        if (!Far) axle.At(0, width).Cylinder(Chrome, radius * .55, .02, sides: 8, bevel: 0);
        return this;
    }

    /// <summary>The lights in front and behind.</summary>
    internal Clay Lamps(double x, double y, double z, double size = .15)
    {
        foreach (var side in Sides)
        {
            side.At(x, y, z).Box(Light, size * 1.3, size, .08, .03);
            side.At(x, y, -z).Box(Red.Glowing(.2), size * 1.2, size, .08, .03);
        }

        return this;
    }

    /// <summary>A tank that lies on its side, with three hatches, three supports and a walkway.</summary>
    internal Clay Tank(Paint paint, double length, double height)
    {
        double y = height / 2 + .05, half = length / 2, width = height * 1.06;
        Loft(paint, Rib(-half, width * .6, height * .6, y, 14, 2.4), Rib(.15 - half, width, height, y, 14, 2.4), Rib(half - .15, width, height, y, 14, 2.4), Rib(half, width * .6, height * .6, y, 14, 2.4));
        foreach (double share in (double[])[-.3, 0, .3]) At(0, height, length * share).Cylinder(Chrome, .18, .12, sides: 9).At(0, -height).Box(Chrome, width * .8, .2, .12, .02);
        At(0, height + .04).Block(Chrome, .3, .04, length * .8);
        return this;
    }
}
