/*
 * Builds small scenes of bottles, granules and coins on the ground that the caller passes in. The
 * coin scenes differ in their arrangement, but all their coins come from Coin, directly or through
 * Pile and StandingCoin, so a change there shows in each of them. Steps of 137.5 degrees, the
 * golden angle, keep granules and coins from forming rows.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The waste, the granules and the eco coins of the recycling festival.</summary>
static class Recyclables
{
    /// <summary>
    /// The step from coin to coin in a pile. The body of a coin is .02 lower, which leaves just
    /// enough room for the raised arrows.
    /// </summary>
    const double CoinHeight = .18;

    static readonly Paint CoinGreen = new(0x3CC05C, Gloss: .5, Glow: .08), PaleGreen = new(0xE2FBD8, Glow: .15);

    public static void Waste(Clay ground)
    {
        Recycling.Bottle(ground.On(.45, -.2).Tilted(0, -10), 0x5CC4F2, Blue);
        Recycling.Bottle(ground.On(-.45, -.1).Tilted(0, 12).Scaled(.85), 0x7ADB9A, Green);
        Recycling.Bottle(ground.At(.8, .32, .7).Tilted(0, 90).Scaled(.8), 0xFFD98A, Red);
    }

    public static void Granules(Clay ground)
    {
        ground.Lathe(White.Glossy(.3), 18, (.75, 0), (1.05, .8), (1.1, .85), (1, .85), (0, .8));
        for (int i = 0; i < 34; i++)
        {
            // The root spreads the balls evenly over the area instead of crowding them in the
            // middle. Ball 0 lies in the centre at height 1.5, ball 33 about .87 outwards at
            // height .92.
            double outwards = Math.Sqrt(i / 34.0);
            ground.Turned(i * 137.5).At(0, 1.5 - outwards * outwards * .6, outwards * .88).Ball(Recycling.Plastics[i % 4].Glossy(.5), .21, 8);
        }
    }

    public static void EcoCoin(Clay ground) => Coin(ground.At(0, 1, 0, -30).Tilted(62).Scaled(2));

    public static void FewCoins(Clay ground)
    {
        Pile(ground.On(.45, -.3), 4);
        Pile(ground.On(-.6, -.25), 2);
        StandingCoin(ground.On(-.2, .75));
    }

    public static void StackOfCoins(Clay ground)
    {
        Pile(ground.On(.1, -.7), 9);
        Pile(ground.On(-.9, -.2), 6);
        Pile(ground.On(.9, .1), 5);
        StandingCoin(ground.On(-.2, .85));
    }

    public static void BinOfCoins(Clay ground)
    {
        ground.Box(Yellow, 2, 1.9, 1.8, .15).At(0, 1.8).Box(Yellow.Mixed(White, .3), 2.2, .25, 2, .08);
        for (int i = 0; i < 9; i++) Coin(ground.Turned(i * 137.5).At(0, 2.5 - i * .05, i * .075).Tilted(i * 4));
        Pile(ground.On(-1.6, .2), 6);
        Pile(ground.On(.6, 1.5), 3);
        StandingCoin(ground.On(-.7, 1.5));
    }

    static void StandingCoin(Clay ground) => Coin(ground.At(0, .5, 0, -30).Tilted(62));

    static void Pile(Clay ground, int coins)
    {
        // The turn comes before the shift, so each coin leaves the axis by .04 in another
        // direction and the pile looks uneven.
        for (int i = 0; i < coins; i++) Coin(ground.At(0, i * CoinHeight).Turned(i * 137.5).On(.04, 0));
    }

    /// <summary>A coin with the sign of recycling on its face: three arrows in a circle.</summary>
    static void Coin(Clay foot)
    {
        var face = foot.Cylinder(CoinGreen, .5, CoinHeight - .02, sides: 20).At(0, CoinHeight - .02);
        var arrow = Outline.Polygon(0, 1, (-.19, -.045), (.03, -.045), (.03, -.12), (.21, 0), (.03, .12), (.03, .045), (-.19, .045));
        foreach (var third in face.Ring(3, .21)) third.Floating(PaleGreen, arrow, (0, 0), (0, .02));
    }
}
