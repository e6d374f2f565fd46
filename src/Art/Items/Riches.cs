/*
 * Models growing amounts of money from two building blocks, the coin and the printed sheet. Pile,
 * StandingCoin and Heap arrange coins, and Wad makes a thick sheet with a paper band, which the
 * larger scenes stack. Vault and Safe share the same Strongbox and differ in what lies around it.
 * Positions are literal numbers that depend on the sizes in the helpers, so whoever changes a
 * helper's size must check the scenes that use it.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The bank's packs of coins and of banknotes, each larger than the one before.</summary>
static class Riches
{
    /// <summary>
    /// These are the steps at which coins and wads are stacked, not the exact heights of their
    /// bodies, which are slightly lower.
    /// </summary>
    const double CoinHeight = .15, WadHeight = .3;

    static readonly Paint Gold = new(0xFFD62E, Gloss: .6, Glow: .12), DeepGold = new(0xFFB014, Gloss: .5, Glow: .08);
    static readonly Paint Money = 0x55BE62, PaleMoney = 0xBFEBB4, Leather = new(0xB5523A, Gloss: .2), Steel = new(0x7F93B5, Gloss: .4);

    public static void Handful(Clay ground)
    {
        Pile(ground.On(.45, -.3), 5);
        Pile(ground.On(-.55, -.25), 3);
        StandingCoin(ground.On(-.2, .75));
    }

    public static void Purse(Clay ground)
    {
        Bag(ground.On(.2, -.3).Scaled(.85), Leather);
        Pile(ground.On(-1.1, .2), 3);
        Pile(ground.On(.1, 1), 2);
    }

    public static void Sack(Clay ground)
    {
        ground.Lathe(0xD9B47C, 18, (.8, 0), (1.15, .3), (1.2, .9), (.98, 1.7)).At(0, 1.72).Torus(0xC49A5E, .98, .2, 18, 8);
        Heap(ground.At(0, 1.72), .95, .6, 12);
        Pile(ground.On(-1.55, .1), 5);
        Pile(ground.On(-.85, 1.35), 2);
        Pile(ground.On(.3, 1.55), 4);
    }

    public static void Chest(Clay ground)
    {
        ground.Box(Wood, 2.8, 1.3, 1.8, .08);
        // The first place is the upper back edge of the chest, so the lid leans back about that
        // edge as if on a hinge. The second step moves the lid behind it.
        var lid = ground.At(0, 1.3, -.9).Tilted(-18).At(0, 0, -.3).Box(DarkWood, 2.8, 1.6, .35, .12);
        // The bands reach .04 beyond the wood at the top, front and back, here and on the lid, so
        // that their faces do not coincide with it.
        foreach (var side in ground.Sides) side.On(1.05, 0).Box(DeepGold, .26, 1.34, 1.88, .04);
        foreach (var side in lid.Sides) side.On(1.05, 0).Box(DeepGold, .26, 1.64, .43, .04);
        ground.At(0, .65, .9).Box(Gold, .45, .55, .12);
        // Each mound reaches .5 + .8 = 1.3 sideways, which stays within the chest's half width of
        // 1.4. It begins .05 below the rim, so no gap shows.
        foreach (var side in ground.Sides) Heap(side.At(.5, 1.25), .8, .6, 9);
        Pile(ground.On(-1.95, .4), 4);
        Pile(ground.On(-.7, 1.5), 2);
        Pile(ground.On(.6, 1.5), 3);
    }

    public static void Vault(Clay ground)
    {
        Strongbox(ground.On(.3, -.9));
        Heap(ground.On(-1.2, .9), 1.3, 1.1, 20);
        Pile(ground.On(-1.7, -.9), 11);
        Pile(ground.On(1.5, 1), 6);
        Pile(ground.On(.55, 1.5), 3);
    }

    public static void Note(Clay ground) => Sheet(ground.At(0, .5, 0, -24).Tilted(48), .04);

    public static void Bundle(Clay ground)
    {
        Wad(ground.Turned(-8));
        Wad(ground.At(0, WadHeight, 0, 14));
    }

    public static void Stack(Clay ground)
    {
        // The remainder is taken first, so the layers turn by -4 and 4 degrees in alternation.
        for (int layer = 0; layer < 5; layer++) Wad(ground.At(0, layer * WadHeight, -.55, layer % 2 * 8 - 4));
        for (int layer = 0; layer < 2; layer++) Wad(ground.At(-.2, layer * WadHeight, .7, layer * 12 - 6));
    }

    public static void Case(Clay ground)
    {
        ground.Box(Leather, 3.3, .6, 2.1, .14);
        ground.At(0, .55, -1.05).Tilted(-14).At(0, 0, -.15).Box(Leather, 3.3, 2, .3, .14).At(0, .2, .16).Panel(Cream, 2.9, 1.6);
        ground.Tube(DarkWood, .09, (-.45, .3, 1), (-.4, .3, 1.4), (.4, .3, 1.4), (.45, .3, 1));
        foreach (var side in ground.Sides)
        {
            side.At(1.05, .25, 1.05).Box(Gold, .32, .3, .1);
            // Scaled wads are .3 * .72 = .216 high, so these four end at about .8, where the
            // single wad below is laid on them.
            foreach (double z in (double[])[-.45, .45]) Wad(side.At(.76, .58, z).Scaled(.72));
        }

        Wad(ground.At(0, .8, 0, 20).Scaled(.72));
    }

    public static void Safe(Clay ground)
    {
        Strongbox(ground.On(.3, -.7));
        // The step is multiplied by .8 because the place is moved before it is scaled; without
        // that, gaps would open between the smaller wads.
        for (int layer = 0; layer < 5; layer++) Wad(ground.At(-1.65, layer * WadHeight * .8, -.2, 88 + layer % 2 * 7).Scaled(.8));
        for (int layer = 0; layer < 2; layer++) Wad(ground.At(0, layer * WadHeight * .8, 1.15, layer * 14 - 7).Scaled(.8));
        // The height is the top of the strongbox: its body starts at .2 and is 2.55 high.
        Wad(ground.At(.3, 2.75, -.7, 12).Scaled(.8));
    }

    static void Coin(Clay place) =>
        place.Cylinder(Gold, .5, CoinHeight - .015, sides: 18).At(0, CoinHeight - .015).Cylinder(DeepGold, .36, .012, sides: 18, bevel: 0)
            .Cylinder(Gold, .2, .03, sides: 5, bevel: 0);

    static void StandingCoin(Clay ground) => Coin(ground.At(0, .5, 0, -30).Tilted(62));

    static void Pile(Clay ground, int coins)
    {
        for (int i = 0; i < coins; i++) Coin(ground.At(0, i * CoinHeight).Turned(i * 137.5).On(.04, 0));
    }

    /// <summary>A mound of gold with single coins lying on its slope.</summary>
    static void Heap(Clay ground, double radius, double height, int coins)
    {
        ground.Dome(DeepGold, radius, height);
        for (int i = 0; i < coins; i++)
        {
            // The cast prevents a whole-number division, which would put every coin on the summit.
            // The factor .92 keeps the coins off the foot of the mound and the root in the next
            // line above zero.
            double outwards = Math.Sqrt((double)i / coins) * .92;
            // The height follows the round profile of the dome, and the tilt grows with the slope.
            // With radius .8, height .6 and 9 coins, coin 4 lies .49 outwards at height .47,
            // tilted by 29 degrees.
            Coin(ground.Turned(i * 137.5).At(0, height * Math.Sqrt(1 - outwards * outwards), radius * outwards).Tilted(outwards * 48).Scaled(.68));
        }
    }

    static void Bag(Clay ground, Paint cloth)
    {
        ground.Lathe(cloth, 18, (.6, 0), (1.05, .3), (1.15, .8), (.85, 1.45), (.38, 1.85), (.68, 2.35), (0, 2.2));
        // The ring sits at the height of the narrowest point of the profile, where it ties the
        // neck.
        ground.At(0, 1.85).Torus(Gold, .4, .09, 16, 6);
        Coin(ground.Turned(-30).At(0, .85, 1.08).Tilted(80));
    }

    static void Strongbox(Clay ground)
    {
        // The feet are .25 high but the body starts at .2, so they overlap and no gap shows.
        foreach (var side in ground.Sides) side.On(.85, 0).Box(DarkMetal, .4, .25, 1.7);
        var door = ground.At(0, .2).Box(Steel, 2.4, 2.55, 2, .2).At(0, .25, 1).Box(Metal, 1.9, 2.05, .16, .07);
        // Forwards makes the upward axis point out of the door, so the step of -.1 goes back
        // towards the door and lets the hub begin inside it.
        var wheel = door.At(0, 1.05, .16).Forwards.Torus(Gold, .52, .08, 20, 6).At(0, -.1).Cylinder(DeepGold, .2, .22);
        // Each block runs through the hub and makes two arms, so three of them at steps of 60
        // degrees give six.
        for (int spoke = 0; spoke < 3; spoke++) wheel.At(0, .06, 0, spoke * 60).Block(Gold, 1.4, .09, .1);
        foreach (double y in (double[])[.3, 1.35]) door.At(.95, y, .08).Cylinder(DarkMetal, .1, .4);
    }

    /// <summary>
    /// The band is slightly higher and deeper than the notes, so it shows on all the faces it
    /// crosses. This works because Sheet returns the foot of the notes and not their upper face.
    /// </summary>
    static void Wad(Clay place) => Sheet(place, WadHeight - .02).At(0, -.005).Box(Butter, .4, WadHeight + .01, 1.06, .02);

    static Clay Sheet(Clay place, double thickness)
    {
        place.Box(Money, 2, thickness, 1, .02);
        // Each print is raised by .004 over the one below, because flat faces at the same height
        // would flicker.
        var face = place.At(0, thickness + .004).Patch(PaleMoney, 1.8, .82).At(0, .004).Patch(Money, 1.68, .7);
        face.Cylinder(PaleMoney, .29, .008, sides: 18, bevel: 0).Cylinder(Money, .17, .014, sides: 5, bevel: 0);
        foreach (var side in face.Sides) side.On(.6, 0).Cylinder(PaleMoney, .11, .008, bevel: 0);
        return place;
    }
}
