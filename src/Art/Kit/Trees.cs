using System.Numerics;

namespace Ostrevia.Art;

/// <summary>
/// Trees and bushes. Leaves without a paint of their own get the first tint of the tree to which they belong, so trees of one shape can have
/// different colours.
/// </summary>
public sealed partial class Clay
{
    static Paint Crown(double from, double to) => new Paint(0xFFFFCC, Soft: 1, Tint: Tint.First).Rising(0x80A8B3, from, to);

    /// <summary>A broad tree, almost four units high: one large lump with five around it.</summary>
    public Clay RoundTree(int seed, Paint? leaves = null)
    {
        var chance = new Random(seed);
        var middle = new Vector3(0, 2.1f, 0);
        if (Far) return Lathe(0x9A6A48, 3, 60, (.2, 0), (.13, 1.4)).Leaves(2.35, 2.9, 2.7, .16, seed, 2, middle, leaves);

        Lathe(0x9A6A48, 6, 60, (.26, 0), (.15, .35), (.13, 1.4));
        Leaves(2.5, 2.5, 2.4, .1, seed, 2, middle, leaves);
        double first = chance.NextDouble();
        for (int i = 0; i < 5; i++)
        {
            var way = Outline.OnCircle(first + i / 5.0) * (.82f + .12f * chance.NextSingle());
            double size = 1.36 + .4 * chance.NextDouble(), y = 1.85 + .35 * chance.NextDouble();
            On(way.X, way.Y).Leaves(y, size, size * .88, .08, seed + i, 1, middle - new Vector3(way.X, 0, way.Y), leaves);
        }

        return this;
    }

    /// <summary>A slim tree with a pale trunk.</summary>
    public Clay Poplar(int seed, Paint? leaves = null)
    {
        var middle = new Vector3(0, 2.4f, 0);
        if (Far) Lathe(0xEFE6D8, 3, 60, (.13, 0), (.09, 1.3));
        else Lathe(0xEFE6D8, 6, 60, (.16, 0), (.1, .4), (.09, 1.3));
        Leaves(2.55, 1.72, 3.5, .11, seed, 2, middle, leaves);
        if (Far) return this;
        On(.28, .2).Leaves(1.7, 1.24, 1.7, .08, seed + 3, 1, middle, leaves);
        On(-.25, -.22).Leaves(1.8, 1.2, 1.9, .08, seed + 5, 1, middle, leaves);
        return this;
    }

    /// <summary>A conifer: soft cones with a drooping rim, one on top of the other.</summary>
    public Clay Pine(int seed, Paint? needles = null)
    {
        var chance = new Random(seed);
        var paint = Tinted(Crown(.5, 4.4), needles);
        Lathe(0x8A5F45, 5, 60, (.2, 0), (.13, .9));
        int tiers = Far ? 3 : 4, sides = Far ? 7 : 10;
        for (int i = 0; i < tiers; i++)
        {
            double share = (double)i / tiers, y = .62 + 2.84 * share, height = 1.55 - .35 * share;
            double radius = (1.28 - .86 * share) * (1 + .05 * chance.NextDouble());
            var rim = new Vector2[sides];
            for (int k = 0; k < sides; k++) rim[k] = Outline.OnCircle((k + chance.NextDouble() * .3 + i * .5) / sides) * (float)(radius * (k % 2 == 0 ? 1.04 : .93));
            if (Far) Solid(paint, Outline.Through(rim), 70, false, false, (0, y), (radius * .9, y + height));
            else Solid(paint, Outline.Through(rim), 70, false, false, (radius * .35, y + .1), (0, y), (radius * .12, y + height * .18), (radius * .55, y + height * .62), (radius * .93, y + height));
        }

        return this;
    }

    public Clay Bush(int seed, Paint? leaves = null)
    {
        var middle = new Vector3(0, .15f, 0);
        foreach (var (x, z, width, height) in ((double, double, double, double)[])[(0, 0, 1, .88), (.36, .12, .68, .6), (-.3, -.16, .72, .64)])
            On(x, z).Leaves(height * .39, width, height, .1, seed++, 1, middle, leaves);
        return this;
    }

    public Clay Rock(int seed, double size = 1)
    {
        At(0, .12 * size).Blob(new Paint(0xC9C3BE).Rising(0x8F8C95, -.1 * size, .5 * size), 1.2 * size, .84 * size, size, .22, seed, 1);
        return this;
    }

    Clay Leaves(double y, double width, double height, double lump, int seed, int detail, Vector3 middle, Paint? paint)
    {
        var leaves = Tinted(Crown(.9 - y, 3.7 - y), paint);
        At(0, y).Blob(leaves, width, height, width, lump, seed, detail, middle - Vector3.UnitY * (float)y);
        return this;
    }

    /// <summary>
    /// Returns the paint of a tree's crown. If the caller gives the leaves a colour, this colour is mixed into the paint. All other crowns get
    /// the first tint of their tree.
    /// </summary>
    static Paint Tinted(Paint crown, Paint? colour) => colour is not { } own ? crown : crown with
    {
        Tint = Tint.None,
        Colour = Mixed(crown.Colour, own.Colour),
        Foot = Mixed(crown.Foot, own.Colour),
    };

    static int Mixed(int a, int b)
    {
        int colour = 0;
        for (int shift = 0; shift < 24; shift += 8) colour |= (a >> shift & 255) * (b >> shift & 255) / 255 << shift;
        return colour;
    }
}
