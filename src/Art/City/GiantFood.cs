/*
 * Stacks a burger on the clay it is given, each layer at its own fixed height, and leaves the
 * seeds off when the clay is Far.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Giant things for roofs, about two units wide: what a place sells can be read from afar.</summary>
static class GiantFood
{
    static readonly Paint Bun = new(0xF2AE58, Gloss: .35);

    public static void Burger(Clay roof)
    {
        roof.Lathe(0xE9A552, 16, (0, 0), (.85, .02), (1, .14), (1, .26), (.9, .32));
        foreach (var leaf in roof.At(0, .36).Ring(14, .95)) leaf.Ball(0x7CC24B, .17, 6, .5);
        roof.Lathe(0x8A4B32, 16, (.9, .36), (1.02, .43), (1.02, .56), (.9, .62));
        roof.At(0, .62, 0, 20).Box(Yellow, 1.62, .06, 1.62, .02);
        roof.At(0, .67).Cylinder(Red, .88, .12, sides: 16);
        roof.At(0, .78).Lathe(Bun, 18, 70, (.92, 0), (1.03, .1), (1, .3), (.82, .54), (.5, .7), (0, .77));
        if (roof.Far) return;
        for (int i = 0; i < 16; i++)
        {
            // From i = 0 to 15 the distance from the centre grows from .22 to .69, and the height
            // falls from 1.46 to 1.24 to follow the bun.
            double from = .22 + i / 32.0;
            roof.Turned(i * 137.5).At(0, 1.49 - from * from * .52, from).Ball(Cream, .055, 5, .7);
        }
    }
}
