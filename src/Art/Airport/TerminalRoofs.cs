using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The things on the roofs of the entrance hall and the gates: skylights on level 1, a raised part with glass walls from level 2 on, and a
/// lookout tower from level 4 on.
/// </summary>
static class TerminalRoofs
{
    /// <summary>Returns how much higher the roofs are on this level than on level 1.</summary>
    public static double Lift(int level) => level > 2 ? 2.4 : 0;

    /// <param name="ridge">the middle of the roof</param>
    public static void Crown(Clay ridge, Paint colour, int level)
    {
        if (level == 1) Skylights(ridge);
        if (level > 1) Lantern(ridge, colour, level > 2 ? 15 : 9);
        if (level > 3) ridge.At(0, 2.8).Cylinder(White, 1.7, 2, sides: 16).At(0, 2.2).Lookout(colour, 3.2, 1.7).GlassDome(2.6, 1.8).At(0, 1.8).Mast(2);
    }

    static void Skylights(Clay ridge)
    {
        for (int i = -1; i <= 1; i++)
            ridge.At(i * 5.4, -.55).Slab(Trim, 1.9, .75, 4, .5, .08).At(0, .1).Slab(new(0x4E9CC4, Gloss: .95), 1.5, .72, 3.6, .4, .1);
    }

    static void Lantern(Clay ridge, Paint colour, double width)
    {
        const double depth = 5;
        var foot = ridge.At(0, -.7).Box(Glass.Rising(DarkGlass.Colour, 0, 2), width, 3.2, depth, .1);
        Terminal.Posts(foot, width, depth, 3.2);
        foot.At(0, 2.95).ArcRoof(colour.Glossy(.2), width + 1, depth + 1.2, 0, 1.2, 0, .4);
    }
}
