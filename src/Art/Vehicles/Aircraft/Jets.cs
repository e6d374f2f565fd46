namespace Ostrevia.Art;

/// <summary>Jet aircraft. No two of them have the same wings, engines and tail, and even the largest fits its stand.</summary>
static class Jets
{
    /// <summary>The smallest jet: two engines at the back under a high tail.</summary>
    public static void CoastAlbatross(Clay ground) => new Airframe(ground, new(12, 2.4, 2.4, .75))
        .Portholes()
        .MainWings(new(-.72, .5, 6.3, 3.4, 1.1, 2.1, .65), winglet: .8)
        .BodyJets(1.7, .45, -2.8, .64)
        .HighTail(2.3, 2.3);

    /// <summary>A jet as round as a cloud: two decks under a high wing, and a tail with two fins.</summary>
    public static void CloudFerry(Clay ground)
    {
        var wing = new WingPlan(1.9, .6, 7.6, 3.2, 1.5, 1.1, -.2);
        new Airframe(ground, new(12.4, 3.7, 4.3, .5) { Nose = 3, Tail = 4.6 })
            .Portholes(-6)
            .Portholes(20)
            .MainWings(wing)
            .Jets(wing, .85, 3.7)
            .TwinTail(2.6, 3.2);
    }

    /// <summary>A silver jet with the long wings of a glider, and with a third engine in its fin.</summary>
    public static void MoonAlbatross(Clay ground) => new Airframe(ground, new(14, 2.4, 2.4, .8) { Nose = 3, Skin = new(0xC3CEDD, Gloss: .8) })
        .Portholes()
        .MainWings(new(-.65, .9, 9.6, 2.7, .8, 1.5, 1.1))
        .Pods(9.5, .42, -.5, 2.8, .6)
        .BodyJets(1.7, .2, -3.3, .62)
        .BodyJets(0, 1.75, -4.3, .74)
        .LowTail(3.5, 2.8);

    /// <summary>An airliner with an engine under each swept wing.</summary>
    public static void EveningStarling(Clay ground)
    {
        var wing = new WingPlan(-.8, .4, 7.9, 4.4, 1.2, 3, .9);
        new Airframe(ground, new(14.2, 2.9, 2.9, .95)).Portholes().MainWings(wing, winglet: 1.2).Jets(wing, .82, 3.2).LowTail(3.2, 3);
    }

    /// <summary>A long jet with a coloured body, and with four engines side by side under a tall tail.</summary>
    public static void StarlingRoyal(Clay ground) => new Airframe(ground, new(16.4, 2.7, 2.7, .85) { Nose = 3.2, Skin = Airframe.Livery })
        .Portholes()
        .MainWings(new(-.8, .9, 8.2, 4.4, 1.2, 3.3, .6))
        .BodyJets(1.85, .45, -4.5, .62)
        .BodyJets(3.1, .45, -4.5, .62)
        .HighTail(3.4, 3.2);

    /// <summary>A jet like an arrow: a long pointed nose with small wings behind it, and one great triangle as the main wing.</summary>
    public static void StarlingStardust(Clay ground)
    {
        var arrow = new Airframe(ground, new(16, 2.2, 2.2, 1.3) { Nose = 5, Tail = 3.4 })
            .Portholes()
            .MainWings(new(-.55, -1.6, 6.4, 10.6, 1.2, 4.8), winglet: .6)
            .Stabilisers(new(.3, 4.2, 2.6, 1.6, .5, .8))
            .BodyJets(2.2, .1, -5.4, .66)
            .Fin(.6, -5.2, 3.2, 4.2);
        arrow.Body.At(0, -.41, 7.95).Forwards.Cone(Airframe.Stripe, .2, 1.3);
    }

    /// <summary>A jet with four engines, and a hump for the upper deck.</summary>
    public static void GrandHawk(Clay ground)
    {
        var wing = new WingPlan(-1, .5, 9.5, 5.3, 1.4, 3.7, 1.1);
        new Airframe(ground, new(17, 3.4, 3.4, 1) { Hump = 1.1, Tail = 5.6 })
            .Portholes(0)
            .Portholes(32, from: 2.6)
            .MainWings(wing, winglet: 1.2)
            .Jets(wing, .8, 3.4, 6.1)
            .LowTail(4, 3.8);
    }

    /// <summary>A jet that is nearly all wing, with three engines on its back between two leaning fins.</summary>
    public static void HawkHorizon(Clay ground) => new Airframe(ground, new(15, 3.6, 3, 1) { Nose = 4, Tail = 4.6, Skin = Airframe.Livery })
        .Portholes(24)
        .Stabilisers(new(.1, -.7, 5.2, 12.4, 4.6, 2.8))
        .MainWings(new(-.45, .4, 9.65, 7.6, 1.5, 5.6, .4), winglet: 1.5)
        .BodyJets(2.1, 1.15, -4.6, .9)
        .BodyJets(0, 2, -4.9, .9)
        .Fin(0, -4.6, 3.3, 3, x: 3.8, lean: 22);

    /// <summary>The giant: two full decks, six engines under a high wing, and two fins.</summary>
    public static void HawkWanderer(Clay ground)
    {
        var wing = new WingPlan(1.9, 1.2, 9.95, 5.4, 1.6, 3.8, -.5);
        new Airframe(ground, new(17, 3.7, 4.5, .75) { Nose = 4, Tail = 6 })
            .Portholes(-6)
            .Portholes(18)
            .MainWings(wing)
            .Jets(wing, .8, 3.1, 5.2, 7.3)
            .Pods(1.6, -1.6, -.3, 6, 1.3)
            .TwinTail(3.8, 4.6);
    }
}
