using System.Numerics;
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The plan of a right wing, measured from the middle of the body.</summary>
/// <param name="Y">the height of the wing's root</param>
/// <param name="Z">the place of the root's middle along the body</param>
/// <param name="Reach">the distance from the middle of the body to the wing's tip</param>
/// <param name="Sweep">how far the wing's tip lies behind its root</param>
/// <param name="Rise">how far the wing's tip lies above its root</param>
readonly record struct WingPlan(double Y, double Z, double Reach, double Chord, double TipChord, double Sweep = 0, double Rise = 0)
{
    public Clay.Cut CutAt(double x)
    {
        double share = x / Reach, chord = double.Lerp(Chord, TipChord, share);
        return new(x, Y + Rise * share, Z - Sweep * share, chord, Math.Min(.75, chord * .17));
    }
}

/// <summary>
/// An aircraft that is being put together: a body on wheels, to which wings, engines and a tail are added. The nose points to +z. Each kind of
/// aircraft has two colours of its own: the first for tail, belly and wing tips, the second for stripes.
/// </summary>
sealed class Airframe
{
    public static readonly Paint Livery = First.Glossy(.5), Stripe = Second.Glossy(.5), Metalwork = new(0xF1F4F6, Gloss: .45);

    static readonly Paint Cockpit = new(0x2C5B80, Gloss: .95);

    readonly Fuselage _fuselage;
    readonly Hull _hull;

    public Airframe(Clay ground, Fuselage fuselage)
    {
        _fuselage = fuselage;
        _hull = fuselage.ToHull();
        Body = ground.At(0, fuselage.Clearance + fuselage.Height / 2);
        _hull.Cover(Body, PaintAt, 24);
        CockpitFrames();
        Undercarriage();
    }

    /// <summary>The middle of the body.</summary>
    public Clay Body { get; }

    /// <summary>Adds a row of oval windows along each side of the cabin.</summary>
    /// <param name="angle">the degrees above the middle line</param>
    /// <param name="from">the place along the body where the row begins; null for a row that begins in front of the tail's stripe</param>
    public Airframe Portholes(double angle = 12, double? from = null)
    {
        for (double z = from ?? _fuselage.Band.To + .45; z < _fuselage.Glass.From - .5; z += .6)
            foreach (var side in Body.Sides)
                OnSkin(side, z, angle).Scaled(.3, .38, 1).Upright.Solid(Cockpit, Outline.Circle(.5, 10, .5), 1, true, false, (0, 0), (0, .004));
        return this;
    }

    /// <summary>Adds a wide door to each side, with the sign of a crate on it. Freighters have such doors instead of windows.</summary>
    public Airframe CargoDoor(double z, double width, double height)
    {
        foreach (var side in Body.Sides)
        {
            var door = OnSkin(side, z, 5).At(0, -height / 2, -.1).Box(Stripe, width, height, .3, .06);
            door.At(0, height * .2, .13).Box(Wood, height * .6, height * .6, .08, .02).Block(Cream, height * .12, height * .6, .1);
        }

        return this;
    }

    /// <summary>Adds the main wings. Their tips can draw trails into the air.</summary>
    /// <param name="winglet">the height of the upturned tips</param>
    public Airframe MainWings(WingPlan plan, double winglet = 0)
    {
        const int pieces = 9;
        const double length = 4.5;
        var tip = plan.CutAt(plan.Reach);
        var air = Body.At(0, tip.Y, tip.Z).Part("trails", Material.Glow, off: true);
        foreach (var side in air.Sides)
            for (int i = 0; i < pieces; i++)
                side.At(tip.X, 0, -length * (i + .5)).Patch(new(0xFFFFFF, Glow: .5 * (1 - (double)i / pieces)), .16 + .03 * i, length);
        return Wings(plan, winglet);
    }

    public Airframe Wings(WingPlan plan, double winglet = 0)
    {
        double painted = plan.Reach * .8, striped = plan.Reach * .73;
        return Pair(plan, winglet, place => place.X > painted ? Livery : place.X > striped ? Stripe : Metalwork, striped, painted);
    }

    /// <summary>Adds small wings in the aircraft's colour, at the tail or in front of the main wings.</summary>
    public Airframe Stabilisers(WingPlan plan) => Pair(plan, 0, _ => Livery);

    /// <summary>Adds a striped fin that leans back, or a pair of fins when x is not 0.</summary>
    /// <param name="lean">the degrees by which the fins of a pair lean outwards</param>
    public Airframe Fin(double y, double z, double height, double chord, double x = 0, double lean = 0)
    {
        (double Up, double Chord)[] shape = [(0, 1), (.42, .76), (.64, .66), (.95, .52), (1, .4)];
        Clay.Cut[] cuts = [.. shape.Select(cut => new Clay.Cut(0, cut.Up * height, -cut.Up * height * .5, cut.Chord * chord, .1 + .26 * (1 - cut.Up)))];
        foreach (var side in x == 0 ? [Body] : Body.Sides)
            side.At(x, y, z).Tilted(0, -lean).Fin(place => place.Y / height is > .42 and < .64 ? Stripe : Livery, cuts);
        return this;
    }

    /// <summary>Adds a fin at the end of the body, with the stabilisers at its foot.</summary>
    public Airframe LowTail(double height, double reach)
    {
        double y = _fuselage.Height * .3, z = _fuselage.Back + height * .6;
        return Fin(y, z + .2, height, height * 1.1).Stabilisers(new(y, z - .4, reach, reach * .62, reach * .32, reach * .28, .25));
    }

    /// <summary>Adds a fin at the end of the body, with the stabilisers on its top.</summary>
    public Airframe HighTail(double height, double reach)
    {
        double y = _fuselage.Height * .3, z = _fuselage.Back + height * .7;
        return Fin(y, z, height, height * 1.15).Stabilisers(new(y + height * .95, z - height * .48, reach, height * .65, height * .36, reach * .2));
    }

    /// <summary>Adds wide stabilisers at the end of the body, with a fin on each tip.</summary>
    public Airframe TwinTail(double height, double reach)
    {
        double y = _fuselage.Height * .36, z = _fuselage.Back + height * .53;
        return Stabilisers(new(y, z, reach, 2.3, 1.6, .5, .3)).Fin(y - .3, z - .2, height, height * .85, reach - .1);
    }

    /// <summary>Adds jet engines that hang under both wings, at these distances from the middle.</summary>
    public Airframe Jets(WingPlan wing, double radius, params double[] places)
    {
        foreach (var cut in places.Select(wing.CutAt))
            foreach (var side in Body.Sides)
            {
                var engine = side.At(cut.X, cut.Y - radius * .8, cut.Z + cut.Chord / 2 + radius * .3).Engine(radius, radius * 2.9, Livery);
                engine.At(0, radius * .5, -radius * .9).Box(Metalwork, .22, radius * .5, radius * 2);
            }

        return this;
    }

    /// <summary>Adds a jet engine on each side of the body, or a single engine when x is 0.</summary>
    public Airframe BodyJets(double x, double y, double z, double radius)
    {
        foreach (var side in x == 0 ? [Body] : Body.Sides) side.At(x, y, z).Engine(radius, radius * 3.3, Livery);
        if (x > 0) Body.At(0, y - .1, z - radius * .4).Box(Metalwork, x * 2, .2, radius * 1.6);
        return this;
    }

    /// <summary>Adds engines with propellers to both wings, at these distances from the middle.</summary>
    public Airframe Propellers(WingPlan wing, double blade, params double[] places)
    {
        foreach (var cut in places.Select(wing.CutAt))
            foreach (var side in Body.Sides)
            {
                var pod = side.At(cut.X, cut.Y - .15, cut.Z + cut.Chord / 2);
                pod.Loft(Livery, pod.Rib(-2, .12, .2, 0, 12), pod.Rib(-1.3, .58, .64, 0, 12), pod.Rib(-.1, .78, .84, 0, 12), pod.Rib(.45, .64, .7, 0, 12));
                Propeller(pod.On(0, .44), blade);
            }

        return this;
    }

    /// <summary>Adds a round cowling with a propeller in place of the nose's tip.</summary>
    public Airframe NosePropeller(double blade)
    {
        double radius = _fuselage.Width * .3;
        var nose = Body.At(0, _fuselage.Height * -.14, _fuselage.Front - .45);
        nose.Forwards.Lathe(Livery, 16, (radius * .9, -.1), (radius, .15), (radius, .5), (radius * .8, .7), (0, .7));
        Propeller(nose.On(0, .7), blade);
        return this;
    }

    /// <summary>Adds a rod on each side. The two ends are given for the right side.</summary>
    public Airframe Struts((double X, double Y, double Z) from, (double X, double Y, double Z) to)
    {
        foreach (var side in Body.Sides) side.Tube(Metalwork, .075, from, to);
        return this;
    }

    /// <summary>Adds a long body in the form of a drop on each side: a float, a tank, or the boom of a tail.</summary>
    public Airframe Pods(double x, double y, double z, double length, double girth)
    {
        (double Along, double Girth)[] shape = [(-.5, .35), (-.15, .8), (.25, 1), (.42, .8), (.5, .25)];
        foreach (var side in Body.Sides)
            side.At(x, y, z).Loft(Stripe, [.. shape.Select(rib => side.Rib(rib.Along * length, rib.Girth * girth, rib.Girth * girth, 0, 10))]);
        return this;
    }

    /// <summary>
    /// Adds a propeller. Its blades, and the disc that replaces them while the propeller runs, are separate parts of the model.
    /// </summary>
    static void Propeller(Clay nose, double length)
    {
        nose.Forwards.Lathe(Chrome, 10, 70, (.24, 0), (.2, .18), (0, .42));
        var blades = nose.At(0, 0, .14).Part("screw");
        for (int i = 0; i < 4; i++)
            blades.Tilted(0, i * 90 + 30).At(0, .1).Block(0x3B425C, .2, length - .3, .06).At(0, length - .3).Block(Yellow, .19, .2, .06);
        var disc = nose.At(0, 0, .16).Part("whirl", Material.Glow, off: true);
        foreach (var (inner, outer, strength) in ((double, double, double)[])[(.2, .7, .12), (.7, 1, .26), (1, 1.08, .5)])
            disc.Upright.Solid(new(0xF4F8FF, Glow: strength), Outline.Circle(length * outer, 28), 1, false, false, (0, 0), (length * (outer - inner), .001));
    }

    /// <param name="borders">the distances from the middle of the body at which the paint changes</param>
    Airframe Pair(WingPlan plan, double winglet, Func<Vector3, Paint> paint, params double[] borders)
    {
        var last = plan.CutAt(plan.Reach - .2);
        var tip = new Clay.Cut(plan.Reach + winglet * .2, last.Y + winglet, last.Z - winglet * .55, last.Chord * .6, .08);
        foreach (var side in Body.Sides) side.Wing(paint, [plan.CutAt(0), .. borders.Select(plan.CutAt), last, tip]);
        return this;
    }

    Paint PaintAt(Vector3 place)
    {
        double angle = _hull.AngleOf(place);
        if (place.Z > _fuselage.Glass.From && place.Z < _fuselage.Glass.To && angle > 22) return Cockpit;
        if (place.Z < _fuselage.Band.From) return Livery;
        if (place.Z < _fuselage.Band.To) return Stripe;
        return angle switch { < -36 => Livery, < -21 => Stripe, _ => _fuselage.Skin };
    }

    Clay OnSkin(Clay side, double z, double angle)
    {
        var point = _hull.PointAt(z, angle);
        return side.At(point.X, point.Y, z, 90).Tilted(-angle).On(0, .012);
    }

    void CockpitFrames()
    {
        var (from, to) = _fuselage.Glass;
        foreach (double angle in (double[])[52.5, 90, 127.5])
            Body.Tube(_fuselage.Skin, .045, [.. Enumerable.Range(0, 4).Select(i => _hull.PointAt(double.Lerp(from, to, i / 3.0), angle))]);
    }

    void Undercarriage()
    {
        double wheel = .16 + _fuselage.Width * .07, hidden = _fuselage.Height * .3;
        var legs = Body.At(0, hidden - _fuselage.Height / 2);
        bool twin = _fuselage.Length > 11;
        foreach (var side in legs.Sides) side.On(_fuselage.Width * .42, -.6).Gear(_fuselage.Clearance + hidden, wheel, twin);
        legs.On(0, _fuselage.Front - _fuselage.Nose * .7).Gear(_fuselage.Clearance + hidden, wheel * .85, twin);
    }
}
