/*
 * Builds the models of a building site by adding shapes at the place a method is called on; the
 * public methods then return that same place, so calls can be chained. Shapes that belong together
 * hang on places derived with At, On, Scaled or Part, and their offsets count from there. Pegged
 * and Scaffold work wall by wall round a rectangle. TowerCrane stacks mast, arm and hook, and
 * takes mast and arm from Lattice, which drops its braces in the far form.
 */
namespace Ostrevia.Art;

/// <summary>The things that stand where something is going to be built.</summary>
public sealed partial class Clay
{
    static readonly Paint Plank = 0xE0AE6B, Meadow = new(0x7FAC60, Soft: .1);

    /// <summary>Pegs with red and white tape round ground with bare patches.</summary>
    public Clay Pegged(double width, double depth)
    {
        // The seed comes from the area, so the same size gives the same patches each time. Each
        // patch draws size, x and z in this order; another draw in between would move the later
        // ones.
        var chance = new Random((int)(width * depth));
        for (int i = 0; i < 5; i++)
        {
            double size = 1.4 + 2 * chance.NextDouble();
            On((chance.NextDouble() - .5) * (width - 5), (chance.NextDouble() - .5) * (depth - 5)).Slab(Paints.Soil.Mixed(Paints.Sand, .55), size * 1.5, .025, size, size * .45, .015);
        }

        foreach (var (wall, length) in Walls(width, depth).All)
        {
            int pegs = Math.Max(2, (int)(length / 3));
            // Pegs stand at the start of each bay: a length of 10 gives 3 pegs, at -5, -1.67 and
            // 1.67, and none from this wall at +5.
            for (int i = 0; i < pegs; i++)
            {
                wall.On(length * ((double)i / pegs - .5), 0).Block(Paints.Wood, .1, .65, .1);
                foreach (double half in (double[])[.25, .75]) wall.At(length * ((i + half) / pegs - .5), .5).Block(half < .5 ? Paints.Red : Paints.Trim, length / pegs / 2, .08, .02);
            }
        }

        return this;
    }

    /// <summary>Ground for a future building: a meadow with a pale outline, and a sign with a plus at the front.</summary>
    public Clay Plot(double width, double depth)
    {
        const double stripe = 3, rim = .3;
        Solid(Paints.Kerb, Outline.Rectangle(width, depth, 1.2), (0, 0), (0, .06));
        // Taking the rim off the corner radius too (1.2 - .3 = .9) keeps the pale edge equally
        // wide round the corners.
        Solid(Meadow, Outline.Rectangle(width - 2 * rim, depth - 2 * rim, 1.2 - rim), (0, .06), (0, .07));
        At(0, .078).Dashes(Meadow.Mixed(Paints.Sand, .09), width - 2 * rim, depth - 3, stripe, stripe);
        var sign = On(0, depth / 2 - 1.8).Scaled(Math.Clamp(width / 10, .7, 1.2));
        sign.Cylinder(Paints.Trim, .09, 1.2, sides: 6, bevel: 0);
        var board = sign.At(0, 1.1).Box(Paints.Trim, 1.6, 1.6, .16, .07).At(0, .14).Block(Paints.Teal, 1.32, 1.32, .2);
        // Blocks grow upwards from their place, so both bars centre on .66, half the teal square:
        // .53 + .13 and .21 + .45.
        board.At(0, .53).Block(Paints.Trim, .9, .26, .26);
        board.At(0, .21).Block(Paints.Trim, .26, .9, .26);
        return this;
    }

    /// <summary>A board with a text on two posts.</summary>
    public Clay Notice(string text, Paint paint)
    {
        foreach (var side in Sides) side.On(.8, 0).Block(Paints.DarkWood, .12, 1.2, .12);
        var board = At(0, .8).Box(Paints.Trim, 2.2, 1.3, .12, .04);
        // The offset of .07 puts the text just outside the board's half thickness of .06, on both
        // faces.
        foreach (double turn in (double[])[0, 180]) board.Turned(turn).At(0, .35, .07).Text(text, .62, paint, .06);
        return this;
    }

    public Clay Heap(Paint paint, double radius)
    {
        Blob(paint.Rising(paint.Mixed(Paints.Soil, .4).Colour, 0, radius * .5), radius * 2, radius * 1.1, radius * 1.8, .08, 3, 2);
        return this;
    }

    public Clay Pallet(Paint load)
    {
        Block(Paints.Wood, 1.3, .12, 1).At(0, .12).Box(load, 1.15, .7, .85);
        return this;
    }

    /// <summary>A scaffold of tubes and planks round a building.</summary>
    public Clay Scaffold(double width, double height, double depth)
    {
        const double storey = 1.7;
        foreach (var (wall, length) in Walls(width, depth).All)
        {
            // A length of 10 gives 5 bays and 6 poles, as both ends get one.
            int bays = Math.Max(1, (int)Math.Round(length / 2.2));
            for (int i = 0; i <= bays; i++) wall.On(length * ((double)i / bays - .5), 0).Cylinder(Paints.Yellow, .06, height, sides: 4, bevel: 0);
            // A height of 6 gets planks at 1.7, 3.4 and 5.1; up to 1.7 there are only poles.
            for (double y = storey; y < height; y += storey)
            {
                wall.At(0, y, -.25).Block(Plank, length, .08, .6);
                wall.At(0, y + .7).Block(Paints.Yellow, length, .07, .07);
            }
        }

        return this;
    }

    /// <summary>A tower crane. The crane's arm is a separate part of the model, and the hook is a part below the arm.</summary>
    public Clay TowerCrane(double height, double reach)
    {
        Box(Paints.Stone, 1.6, .35, 1.6).At(0, .3).Lattice(.55, height);
        var arm = At(0, height + .3).Part("crane");
        arm.Cylinder(Paints.DarkMetal, .5, .25, sides: 12).At(0, .25).Box(Paints.Yellow, .8, .9, .8, .08).At(0, .3, .41).Panel(Paints.Glass, .6, .4);
        // Tilting lays the lattice along z, from -.36 to .94 of the reach, so the short end
        // carries the stone block.
        arm.At(0, 1, -reach * .36).Tilted(90).Lattice(.4, reach * 1.3);
        arm.At(0, .85, -reach * .3).Box(Paints.Stone, .7, .7, .8);
        arm.Tube(Paints.DarkMetal, .04, (0, 1.2, -reach * .3), (0, 2.1, 0), (0, 1.2, reach * .8));
        arm.At(0, 1.1).Block(Paints.Yellow, .14, 1, .14);
        // Taken from the arm, not from this place, so that the hook belongs to the arm.
        var hook = arm.At(0, 1, reach * .72).Part("hook");
        hook.At(0, -height * .45).Cylinder(Paints.DarkMetal, .03, height * .45, sides: 4, bevel: 0).At(0, -.3).Box(Paints.Red, .3, .35, .25, .05);
        return this;
    }

    internal Clay Lattice(double width, double height)
    {
        double half = width / 2;
        foreach (double x in (double[])[-half, half])
            foreach (double z in (double[])[-half, half]) On(x, z).Block(Paints.Yellow, .09, height, .09);
        if (Far) return this;
        // Braces must end below the top: width .4 and height 2 give tiers at 0, .44, .88 and 1.32.
        // The width must be above 0 for y to advance.
        for (double y = 0; y + width < height; y += width * 1.1)
            foreach (var (wall, _) in At(0, y).Walls(width, width).All) wall.Tube(Paints.Yellow, .03, (-half, 0, 0), (half, width, 0));
        return this;
    }
}
