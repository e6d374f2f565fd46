using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The square of the festivals while no camp is there, and the plot of a toy factory that is not built yet.</summary>
static class Festival
{
    /// <summary>Builds the empty square, where somebody is already hanging up lanterns.</summary>
    public static void Square(Clay lot)
    {
        Ground(lot);
        lot.On(-10, 6, 30).Bench().On(4, 0).Bench();
        lot.On(12, -6).Cylinder(Wood, .8, 1, sides: 12).On(1.7, .3).Cylinder(Wood, .8, 1, sides: 12);
        lot.On(6, 4).Ladder().On(.8, .6, 180).Person(2);
        Lanterns(lot);
    }

    static void Ground(Clay lot)
    {
        lot.Slab(Plaza, 47.6, .1, 29.6, 1.6, .04);
        lot.At(0, .11).Solid(DarkPlaza, Outline.Circle(11, 40), (0, 0), (0, .01)).Solid(Plaza, Outline.Circle(10, 40), (0, 0), (0, .016));
    }

    /// <summary>Adds posts along both long sides, and paper lanterns between the posts of the front side.</summary>
    static void Lanterns(Clay lot)
    {
        Paint[] paper = [Coral, Yellow, Teal, Rose, Sky];
        foreach (double z in (double[])[12.6, -12.6])
            foreach (double x in (double[])[-21, -7, 7, 21]) lot.On(x, z).Cylinder(DarkWood, .12, 4, sides: 7).At(0, 4).Ball(Yellow, .2, 8);
        for (int i = 0; i < 24; i++)
        {
            double share = i % 8 / 8.0 + 1 / 16.0;
            lot.At(i / 8 * 14 - 21 + share * 14, 3.75 - 4 * share * (1 - share), 12.6).Ball(paper[i % 5].Glowing(.35), .26, 8, 1.2);
        }
    }

    static Clay Ladder(this Clay ground)
    {
        foreach (var side in ground.Tilted(-12).Sides) side.On(.25, 0).Block(Wood, .07, 3.4, .07);
        for (int i = 1; i < 9; i++) ground.Tilted(-12).At(0, i * .37).Block(Wood, .5, .06, .06);
        return ground;
    }

    public static void PlannedFactory(Clay lot)
    {
        lot.Pegged(26, 20);
        lot.On(0, 7.6).Notice("TOYS", Coral);
        lot.On(-6, 0).Pallet(Brick).On(2, .5).Pallet(Wood);
        lot.On(6, -2).Heap(Sand, 2);
    }
}
