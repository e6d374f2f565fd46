namespace Ostrevia.Art;

/// <summary>Aircraft with propellers. No two of them have the same wings, engines and tail.</summary>
static class PropellerPlanes
{
    /// <summary>The smallest propeller plane: one propeller on the nose, and a high wing on struts.</summary>
    public static void Sparrow(Clay ground) => new Airframe(ground, new(7.2, 2, 2.1, .65))
        .Portholes()
        .MainWings(new(1.1, .5, 4.8, 2, 1.6, Rise: .15))
        .Struts((.9, -.4, .5), (2.9, 1.1, .5))
        .NosePropeller(1.2)
        .LowTail(1.7, 1.9);

    /// <summary>A thin aircraft with two pairs of narrow wings. Each wing of the front pair has a propeller near its tip.</summary>
    public static void Dragonfly(Clay ground)
    {
        var front = new WingPlan(.85, 1.9, 4.6, 1.5, 1.2, -.4, .2);
        new Airframe(ground, new(9.4, 1.8, 1.9, .65) { Tail = 4.6 })
            .Portholes()
            .Wings(front)
            .MainWings(new(.7, -.9, 5.4, 1.6, 1.2, .9, .3))
            .Propellers(front, 1.15, 4.3)
            .Fin(.55, -3.7, 1.9, 1.5, x: .1, lean: 42);
    }

    /// <summary>A short body between two booms that carry a forked tail.</summary>
    public static void Swallow(Clay ground)
    {
        var wing = new WingPlan(.75, -.1, 6, 2.4, 1.2, .7, .3);
        new Airframe(ground.On(0, 1.3), new(6.6, 2.2, 2.25, .65) { Tail = 2.6 })
            .Portholes(0)
            .MainWings(wing)
            .Propellers(wing, 1.15, 2.4)
            .Pods(2.4, .72, -3, 7, .7)
            .Stabilisers(new(.85, -5.8, 2.5, 1.2, 1.2))
            .Fin(.6, -5.6, 2.1, 1.7, x: 2.4);
    }

    /// <summary>A flying boat with a long beak, coloured all over, with its wing on a pylon and a float under each tip.</summary>
    public static void Kingfisher(Clay ground)
    {
        var wing = new WingPlan(2, .3, 6.8, 2.3, 1.7);
        var boat = new Airframe(ground, new(11, 2.3, 2.3, .45) { Nose = 3.6, Skin = Airframe.Livery })
            .Portholes()
            .MainWings(wing)
            .Propellers(wing, 1.1, 1.7)
            .Pods(5.2, .1, .4, 3, .85)
            .Struts((5.2, .2, .4), (5.2, 2, .3))
            .Struts((1, .1, .2), (3.6, 1.95, .3))
            .LowTail(2.5, 2.3);
        boat.Body.At(0, .9, .2).Box(Airframe.Stripe, .7, 1.1, 1.7, .2);
    }

    /// <summary>A long and slim aircraft with four propellers and a high tail.</summary>
    public static void Lark(Clay ground)
    {
        var wing = new WingPlan(1.15, .7, 7.4, 2.2, 1.2, .2, .15);
        new Airframe(ground, new(12.6, 2.2, 2.2, .65)).Portholes().MainWings(wing).Propellers(wing, 1.05, 2.4, 4.7).HighTail(2.4, 2.4);
    }

    /// <summary>A biplane without windows, for the mail.</summary>
    public static void Biplane(Clay ground) => new Airframe(ground, new(7.4, 1.9, 2, .65) { Skin = Airframe.Stripe })
        .CargoDoor(-.9, 1.1, .9)
        .MainWings(new(1.55, 1.1, 4.8, 1.7, 1.6))
        .Wings(new(-.7, .7, 4.3, 1.7, 1.5))
        .Struts((3.2, -.7, .7), (3.3, 1.55, 1.1))
        .Struts((.5, .8, 1), (.9, 1.55, 1.1))
        .NosePropeller(1.2)
        .LowTail(1.7, 1.8);

    /// <summary>A freighter: a deep belly close to the ground, doors instead of windows, and four propellers.</summary>
    public static void Freighter(Clay ground)
    {
        var wing = new WingPlan(1.6, .3, 8.6, 2.9, 1.6, .3);
        new Airframe(ground, new(13.4, 3.3, 3.4, .45) { Nose = 2.5, Tail = 5.4, Skin = Airframe.Livery })
            .CargoDoor(3, 2.2, 1.6)
            .MainWings(wing)
            .Propellers(wing, 1.2, 3.2, 5.8)
            .Pods(1.5, -1.1, -.4, 4.4, 1.2)
            .LowTail(3.6, 3.3);
    }
}
