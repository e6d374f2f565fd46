using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>Houses with a gable, and everything that closes a house from above.</summary>
public sealed partial class Clay
{
    const double Course = .05;

    /// <summary>
    /// A place in which outlines stand upright, facing the front. Their x runs along the front of this place and their z upwards; solids grow
    /// to the front.
    /// </summary>
    public Clay Upright => Through(new(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1));

    /// <summary>
    /// A place in which outlines stand upright, facing the side. Their x runs to the front and their z upwards; solids grow to the right.
    /// </summary>
    public Clay Sideways => Through(new(0, 0, 1, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1));

    /// <summary>Walls with a gable at left and right. The ridge runs along x.</summary>
    public Clay GableBody(Paint paint, double width, double depth, double wall, double rise, double bevel = .07)
    {
        double half = width / 2;
        Sideways.Floating(paint, Outline.Polygon(bevel, 1, (-depth / 2, 0), (depth / 2, 0), (depth / 2, wall), (0, wall + rise), (-depth / 2, wall)),
            (bevel, -half), (0, bevel - half), (0, half - bevel), (bevel, half));
        return this;
    }

    /// <summary>A pitched roof in steps over a gable body. Its origin is the top of the walls.</summary>
    /// <param name="over">how far the roof stands out at the front and the back</param>
    /// <param name="side">how far the roof stands out over the gables</param>
    public Clay GableRoof(Paint paint, double width, double depth, double rise, double over = .38, double side = .34, double thickness = .16, int courses = 5)
    {
        double pitch = rise / (depth / 2), half = width / 2 + side;
        var up = Vector2.Normalize(new((float)pitch, 1));
        var eave = new Vector2((float)(depth / 2 + over), (float)(-over * pitch)) + up * (float)thickness;
        var ridge = new Vector2(0, (float)(rise + thickness / up.Y));
        var slope = new List<Vector2>();
        for (int i = 0; i < courses; i++)
        {
            slope.Add(Vector2.Lerp(eave, ridge, (float)i / courses) + (i == 0 ? default : up * (float)Course));
            slope.Add(Vector2.Lerp(eave, ridge, (float)(i + 1) / courses));
        }

        var below = eave - up * (float)thickness;
        var mirrored = slope.SkipLast(1).Reverse().Select(Mirror);
        var outline = Outline.Through([below, .. slope, .. mirrored, Mirror(below), new(0, (float)rise - .01f)]);
        Sideways.Solid(paint, outline, 30, true, true, (0, -half), (0, half));
        float top = ridge.Y + .02f, end = (float)half + .04f;
        return Tube(paint, .1, (-end, top, 0), (end, top, 0));

        static Vector2 Mirror(Vector2 point) => new(-point.X, point.Y);
    }

    /// <summary>A roof that slopes to all four sides. Its origin is the top of the walls.</summary>
    /// <param name="flat">half the width of the flat top; 0 for a roof without a flat top</param>
    public Clay HipRoof(Paint paint, double width, double depth, double rise, double over = .38, double thickness = .14, int courses = 5, double flat = 0)
    {
        double run = Math.Min(width, depth) / 2 + over - flat;
        var rings = new List<(double, double)> { (over, -.02), (0, 0), (0, thickness) };
        for (int i = 1; i <= courses; i++)
        {
            double share = (double)i / courses;
            rings.Add((run * share * .999, thickness + rise * share));
            if (i < courses) rings.Add((run * share, thickness + rise * share + Course));
        }

        return Solid(paint, Outline.Rectangle(width + 2 * over, depth + 2 * over), 20, flat > 0, false, [.. rings]);
    }

    /// <summary>A curved roof from back to front, such as a hall has.</summary>
    /// <param name="crown">the height of the point that pulls the curve up between its ends</param>
    public Clay ArcRoof(Paint paint, double width, double depth, double back, double crown, double front, double thickness = .35)
    {
        var line = new List<Vector2>();
        const int steps = 14;
        for (int i = 0; i <= steps; i++) line.Add(Arc(i) + new Vector2(0, (float)thickness));
        for (int i = steps; i >= 0; i--) line.Add(Arc(i));
        Sideways.Solid(paint, Outline.Through(line), 20, true, true, (0, -width / 2), (0, width / 2));
        return this;

        Vector2 Arc(int step)
        {
            double t = (double)step / steps;
            return new((float)(depth * (t - .5)), (float)((1 - t) * (1 - t) * back + 2 * t * (1 - t) * crown + t * t * front));
        }
    }

    /// <summary>A flat roof with a rim. Its origin is the top of the walls.</summary>
    public Clay Parapet(Paint rim, Paint roof, double width, double depth, double height = .3, double corner = .1) =>
        Parapet(rim, roof, Outline.Rectangle(width, depth, corner, corner > .3 ? 5 : 1), height);

    public Clay Parapet(Paint rim, Paint roof, Outline walls, double height = .3, double thickness = .18)
    {
        Hull(rim, walls, (0, -.12), (-.06, -.06), (-.06, height - .05), (-.01, height), (thickness - .04, height), (thickness, height - .04), (thickness, .05));
        return Solid(roof, walls, (thickness, 0), (thickness, .06));
    }

    /// <summary>A window with a little roof of its own that looks out of a large roof.</summary>
    public Clay Dormer(Paint wall, Paint roof, double width = .95)
    {
        On(0, -.6, 90).GableBody(wall, 1.2, width, .62, .42, .04);
        At(0, .62, -.62, 90).GableRoof(roof, 1.2, width, .42, .14, .1, .08, 1);
        At(0, .12).Window(width * .52, .5, sill: false, cross: false);
        return this;
    }

    /// <param name="smokes">whether the chimney can smoke; the smoke is shown on about one house in four</param>
    public Clay Chimney(double height, bool smokes = false)
    {
        Box(Paints.Brick, .42, height, .42, .03);
        At(0, height).Box(Paints.Stone, .54, .1, .54, .03);
        At(0, height + .1).Cylinder(Paints.Terracotta, .12, .2, .1, 7, .02);
        if (smokes) At(0, height + .3).Part(ModelNode.Smoke, Material.Cloud).Smoke();
        return this;
    }

    /// <summary>The smoke that rises from chimneys and leans with the wind.</summary>
    internal void Smoke()
    {
        for (int i = 0; i < 6; i++)
        {
            double share = i / 5.0, size = .34 + .62 * share;
            At(.9 * share * share + .08 * Math.Sin(i * 2), .25 + 1.9 * share, .35 * share).Blob(new(0xFFFFFF, Glow: .8), size, size * .9, size, .06, i);
        }
    }

    /// <summary>A box with a fan, such as stands on flat roofs.</summary>
    public Clay FanBox(double size = 1)
    {
        var box = Scaled(size).Box(0xE6E9EC, .7, .42, .6);
        box.At(0, .42).Cylinder(Paints.DarkMetal, .2, .03, sides: 10, bevel: 0).At(0, .02).Cylinder(Paints.Metal, .07, .03, sides: 6, bevel: 0);
        return this;
    }

    public Clay SolarPanel()
    {
        var panel = Tilted(24).At(0, .2).Box(Paints.Trim, 1.3, .06, .8, .02);
        foreach (double x in (double[])[-.32, .32]) panel.At(x, .06).Block(new(0x2E5C9E, Gloss: .7), .56, .012, .7);
        return this;
    }
}
