/*
 * Models aircraft as lofted bodies with wings, fins, engines and gear around them. Each plane
 * first moves its clay up to the body's middle line, and its other figures count from there; the
 * helicopter is built from the ground up. Body, Portholes, Fin and Trails are steps that the
 * planes share, and functions of a place on the skin choose its paint. For this, Angle and At turn
 * the place into degrees on the body's section, blending the two rings next to it. Rotors,
 * propellers and trails are named parts.
 */
using System.Numerics;
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// Aircraft, chubby and shiny; the front is +z. White bodies with one pair of colours each: tail and belly take the
/// first, stripes the second.
/// </summary>
static class Planes
{
    static readonly Paint Livery = First.Glossy(.5), Stripe = Second.Glossy(.5), Metalwork = new(0xF1F4F6, Gloss: .45), Cockpit = new(0x2C5B80, Gloss: .95);

    /// <summary>Width, height and middle of a body at a distance to the front.</summary>
    readonly record struct Ring(double Z, double Width, double Height, double Y);

    /// <summary>A short aircraft with a high wing and two propellers.</summary>
    public static void Sparrow(Clay ground)
    {
        // Gear's first figure is the height of its place above the ground: 1.75 - .55 = 1.2 for
        // the main wheels and 1.75 - .65 = 1.1 at the nose. The other planes keep this rule too,
        // so a new middle line needs new gear figures.
        var body = ground.At(0, 1.75);
        Body(body, -2.3, 2.7, 3.6, (-5, .12, .16, .8), (-4.7, .46, .54, .74), (-3.5, 1.2, 1.3, .4), (-2.3, 1.9, 1.95, .09), (-1.85, 2.06, 2.08, .03), (-1, 2.15, 2.15, 0),
            (1, 2.15, 2.15, 0), (2, 2.15, 2.15, 0), (2.7, 2.06, 2, -.05), (3.1, 1.9, 1.78, -.13), (3.6, 1.55, 1.4, -.24), (4.05, 1, .9, -.36), (4.3, .42, .4, -.42));
        Portholes(body, (1.075, 1.075), .2, -1.4, 1.7, .62, .32, .4);
        foreach (var side in body.Sides)
        {
            side.At(1.04, -.42, 2.15).Box(new(0xDDE5EC, Gloss: .5), .08, .95, .45, .03);
            side.Wing(Tips(4.9), new(0, 1.14, .4, 2.2, .42), new(2.3, 1.18, .38, 2.05, .38), new(4.9, 1.26, .25, 1.5, .27), new(5.6, 1.28, .2, 1.25, .2), new(5.8, 1.28, .16, .8, .08));
            side.Wing(_ => Livery, new(0, 2.5, -4.45, 1.3, .22), new(2.1, 2.55, -4.65, .85, .13), new(2.25, 2.55, -4.67, .5, .06));
            side.At(1.1, -.55, -.1).Gear(1.2, .3, twin: false);
            side.At(1.02, -.66, -.1).Blob(Livery, .68, .68, 2, 0, 0, 1);
            var engine = side.At(2.35, .92, 1);
            engine.Loft(Livery, engine.Rib(-1.5, .12, .2, 0, 12), engine.Rib(-.9, .58, .64, 0, 12), engine.Rib(.2, .78, .84, 0, 12), engine.Rib(.75, .64, .7, 0, 12));
            Propeller(engine.At(0, 0, .74), 1.2);
        }

        // The stripe's limits, 1.15 and 1.75, are the heights of the second and third cut, so the
        // colours meet at edges of the shape.
        Fin(body, 1.15, 1.75, new(0, .55, -3.55, 2.6, .28), new(0, 1.15, -3.95, 1.9, .26), new(0, 1.75, -4.25, 1.65, .23), new(0, 2.5, -4.5, 1.4, .2), new(0, 2.68, -4.55, 1.05, .08));
        Trails(body, 5.8, 1.28, 0);
        body.At(0, -.65, 3.1).Gear(1.1, .25, twin: false);
    }

    /// <summary>The first jet: two engines at the tail.</summary>
    public static void Albatross(Clay ground)
    {
        var body = ground.At(0, 1.95);
        Body(body, -2.9, 4, 4.9, (-6.1, .12, .18, .9), (-5.8, .46, .54, .84), (-4.7, 1.14, 1.26, .55), (-3.5, 1.9, 1.98, .2), (-2.6, 2.3, 2.34, .04), (-1.6, 2.4, 2.4, 0),
            (1, 2.4, 2.4, 0), (3.1, 2.4, 2.4, 0), (3.8, 2.32, 2.28, -.04), (4.3, 2.14, 2.05, -.12), (4.9, 1.7, 1.55, -.27), (5.4, 1.1, 1, -.41), (5.65, .46, .42, -.47));
        // The first pair is half of the widest section, 2.4 / 2. Windows stand from -1.7 to 2.36,
        // eight on a side, because the next one at 2.94 would pass the limit of 2.9.
        Portholes(body, (1.2, 1.2), .22, -1.7, 2.9, .58, .28, .36);
        foreach (var side in body.Sides)
        {
            side.At(1.17, -.42, 3.35).Box(new(0xDDE5EC, Gloss: .5), .08, 1, .5, .04);
            side.Wing(Tips(5.4), new(.6, -.72, .3, 3.4, .56), new(1.4, -.69, .2, 3, .48), new(3.6, -.42, -.6, 2.1, .32), new(5.6, -.2, -1.4, 1.4, .2), new(6.2, .1, -1.75, 1.05, .15), new(6.4, .85, -2.1, .62, .1));
            side.At(1.62, .42, -2.7).Engine(.62, 2, Livery).At(-.5, -.1).Box(Metalwork, .5, .2, 1.2, .05);
            side.Wing(_ => Livery, new(.1, 2.75, -5.6, 1.6, .24), new(2.2, 2.85, -6.1, .95, .14), new(2.35, 2.85, -6.14, .6, .06));
            side.At(1.1, -.6, -.7).Gear(1.35, .32);
        }

        Fin(body, 1.5, 2.1, new(0, .7, -4.2, 3, .32), new(0, 1.5, -4.75, 2.3, .28), new(0, 2.1, -5.1, 2, .25), new(0, 2.8, -5.5, 1.7, .22), new(0, 2.95, -5.6, 1.3, .08));
        // The trails start close to the wing's last cut at 6.4, .85 and -2.1. Nothing ties them to
        // it, so a new span needs new figures here too.
        Trails(body, 6.4, .85, -2.3);
        body.At(0, -.95, 4).Gear(1, .28);
    }

    /// <summary>The airliner of the town: fourteen long, sixteen wide.</summary>
    public static void Starling(Clay ground)
    {
        var body = ground.At(0, 2.3);
        Body(body, -3.3, 5.25, 6.15, (-7.35, .14, .2, 1.05), (-7.05, .5, .6, .98), (-6, 1.2, 1.36, .72), (-4.6, 2.1, 2.2, .32), (-3.3, 2.72, 2.76, .07), (-2.85, 2.84, 2.85, .02), (-1.9, 2.9, 2.9, 0),
            (1, 2.9, 2.9, 0), (4, 2.9, 2.9, 0), (4.75, 2.82, 2.78, -.03), (5.25, 2.64, 2.55, -.1), (5.75, 2.3, 2.17, -.22), (6.15, 1.9, 1.74, -.33), (6.6, 1.2, 1.08, -.47), (6.82, .5, .46, -.54));
        Portholes(body, (1.45, 1.45), .28, -2.5, 3.7, .56, .26, .36);
        foreach (var side in body.Sides)
        {
            side.At(1.41, -.42, 4.42).Box(new(0xDDE5EC, Gloss: .5), .08, 1.12, .56, .04);
            SweptWing(side, 1);
            side.At(3.2, -1.22, 1.25).Engine(.86, 2.5, Livery).At(0, .48, -.65).Box(Metalwork, .24, .45, 1.7);
            side.Wing(_ => Livery, new(.3, 1, -5.95, 1.9, .3), new(2.9, 1.28, -6.8, 1.05, .16), new(3.05, 1.3, -6.85, .7, .07));
            side.At(1.4, -.7, -.9).Gear(1.6, .38);
        }

        Fin(body, 2.4, 3.1, new(0, .9, -5, 3.6, .36), new(0, 1.65, -5.55, 2.75, .34), new(0, 2.35, -5.95, 2.4, .3), new(0, 3.1, -6.4, 2.05, .26), new(0, 3.95, -6.9, 1.65, .2), new(0, 4.1, -7, 1.3, .08));
        Trails(body, 8, .9, -3.4);
        body.At(0, -1.15, 4.9).Gear(1.15, .32);
    }

    /// <summary>Four engines and a second deck: its shadow has its own shadow.</summary>
    public static void Hawk(Clay ground)
    {
        var body = ground.At(0, 2.75);
        Body(body, -4.2, 6.4, 7.4, (-9, .16, .24, 1.35), (-8.6, .6, .72, 1.25), (-7.4, 1.5, 1.7, .9), (-5.8, 2.6, 2.75, .4), (-4.2, 3.3, 3.42, .08), (-3.2, 3.5, 3.6, 0), (0, 3.5, 3.6, 0),
            (3, 3.5, 3.8, .1), (5, 3.5, 3.9, .15), (5.9, 3.34, 3.66, .06), (6.5, 3.06, 3.2, -.1), (7.1, 2.56, 2.54, -.3), (7.6, 1.9, 1.8, -.5), (8, 1.1, 1, -.68), (8.2, .45, .4, -.74));
        Portholes(body, (1.75, 1.8), -.1, -3.3, 4.7, .58, .26, .34);
        Portholes(body, (1.76, 2), 1, .6, 4.9, .58, .24, .3);
        foreach (var side in body.Sides)
        {
            side.At(1.71, -.6, 5.3).Box(new(0xDDE5EC, Gloss: .5), .08, 1.2, .6, .04);
            SweptWing(side, 1.2);
            foreach (var (x, y, z) in ((double, double, double)[])[(3.3, -1.35, 1.6), (6.1, -1, .1)]) side.At(x, y, z).Engine(.82, 2.5, Livery).At(0, .48, -.65).Box(Metalwork, .24, .45, 1.7);
            side.Wing(_ => Livery, new(.3, 1.3, -7.2, 2.3, .36), new(3.6, 1.6, -8.3, 1.2, .18), new(3.8, 1.62, -8.36, .8, .08));
            side.At(1.7, -.9, -1).Gear(1.85, .42).At(0, 0, -1.2).Gear(1.85, .42);
        }

        Fin(body, 3, 3.9, new(0, 1.2, -6, 4.4, .44), new(0, 2.1, -6.7, 3.3, .4), new(0, 3, -7.3, 2.9, .36), new(0, 3.9, -7.8, 2.4, .3), new(0, 4.9, -8.4, 1.9, .24), new(0, 5.1, -8.5, 1.5, .1));
        Trails(body, 9.6, 1.1, -4);
        body.At(0, -1.35, 5.9).Gear(1.4, .36);
    }

    /// <summary>A helicopter. Its rotor is a part of its own, as is the disc that shows while it whirls.</summary>
    public static void Helicopter(Clay ground)
    {
        Ring[] rings = [new(-1.7, .3, .34, 1.35), new(-1.3, .8, .9, 1.25), new(-.6, 1.35, 1.5, 1.12), new(.2, 1.45, 1.6, 1.08), new(.5, 1.42, 1.55, 1.07), new(1, 1.25, 1.32, 1), new(1.4, .9, .95, .92), new(1.65, .35, .4, .86)];
        // The var pattern always matches and just names the angle for the tests after it. Ahead of
        // z .2 the skin above -25 degrees is glass, which cuts the stripe there from the band of
        // -35 to -12 down to what lies below the glass.
        ground.Loft(place => Angle(rings, place) is var angle && place.Z > .2 && angle > -25 ? Glass : angle is < -12 and > -35 ? Stripe : Livery, [.. rings.Select(ring => ground.Rib(ring.Z, ring.Width, ring.Height, ring.Y, 18))], 70);
        ground.Loft(place => place.Z < -3.2 ? Stripe : Livery, [ground.Rib(-4.3, .18, .2, 1.62, 8), ground.Rib(-1.3, .42, .46, 1.4, 8)], 70);
        ground.Fin(_ => Livery, new(0, 1.5, -4.1, .7, .1), new(0, 2.5, -4.6, .5, .07));
        // The two blades cross at the part's own origin: one reaches from -.55 to .55 in height,
        // the other from -.05 to .05. Moved off it, they would no longer turn about their middle.
        ground.At(.16, 1.72, -4.3).Part("tail rotor").At(0, -.55).Block(DarkMetal, .04, 1.1, .1).At(0, .5).Block(DarkMetal, .04, .1, 1.1);
        ground.At(0, 1.75, -.2).Cylinder(DarkMetal, .3, .22, sides: 10);
        var rotor = ground.At(0, 2.26, -.2).Part("rotor");
        rotor.At(0, -.36).Cylinder(DarkMetal, .08, .4, sides: 7, bevel: 0);
        for (int i = 0; i < 4; i++) rotor.Turned(i * 90).On(0, 1.75).Block(DarkMetal, .2, .04, 3.3).On(0, 1.45).Block(Yellow, .21, .045, .35);
        foreach (var side in ground.Sides)
        {
            side.Tube(DarkMetal, .06, (.72, .08, -1.1), (.72, .08, 1.1), (.72, .25, 1.4));
            foreach (double z in (double[])[-.6, .6]) side.Tube(DarkMetal, .05, (.72, .1, z), (.43, .55, z * .85));
        }
    }

    /// <summary>
    /// Draws the wing at size 1 and scales each measure of its cuts, and the place where the tip's
    /// colour begins: at 1.2 its reach grows from 8.1 to 9.72. The last cut rises from .2 to 1.25
    /// within .25 of width, which makes the upturned tip. The lamp moves along but keeps its size.
    /// </summary>
    static void SweptWing(Clay side, double size)
    {
        Clay.Cut[] cuts = [new(.7, -.85, .2, 4.4, .72), new(1.6, -.82, .05, 3.8, .6), new(4, -.5, -.95, 2.6, .38), new(6.6, -.2, -2.05, 1.7, .24), new(7.5, -.05, -2.45, 1.35, .19), new(7.85, .2, -2.65, 1.15, .16), new(8.1, 1.25, -3.2, .7, .1)];
        side.Wing(Tips(6.6 * size), [.. cuts.Select(cut => new Clay.Cut(cut.X * size, cut.Y * size, cut.Z * size, cut.Chord * size, cut.Thickness * size))]);
        side.At(7.75 * size, .1 * size, -2 * size).Ball(Red.Glowing(.6), .1, 6);
    }

    /// <summary>A still propeller and, as parts of their own, the discs that show while it runs.</summary>
    static void Propeller(Clay nose, double length)
    {
        nose.Forwards.Lathe(Chrome, 10, 70, (.24, 0), (.2, .18), (0, .42));
        var blades = nose.At(0, 0, .14).Part("screw");
        for (int i = 0; i < 5; i++) blades.Tilted(0, i * 72 + 17).At(0, .1).Box(0x3B425C, .17, length - .25, .06, .02).At(0, length - .25).Box(Yellow, .16, .2, .06, .02);
        var disc = nose.At(0, 0, .16).Part("whirl", Surface.Glow, off: true);
        // Inner and outer are shares of the length, and the inset leads from the outer circle to
        // the inner one. The bands adjoin and grow stronger outwards; at a length of 1.2 the
        // brightest lies between 1.2 and 1.296.
        foreach (var (inner, outer, strength) in ((double, double, double)[])[(.2, .7, .12), (.7, 1, .26), (1, 1.08, .5)])
            disc.Upright.Solid(new(0xF4F8FF, Glow: strength), Outline.Circle(length * outer, 28), 1, false, false, (0, 0), (length * (outer - inner), .001));
    }

    /// <summary>What the tips of the wings draw into the air of a fast flight.</summary>
    static void Trails(Clay body, double tip, double y, double z)
    {
        const int pieces = 9;
        const double length = 4.5;
        // Nine patches of 4.5 follow one another over 40.5, each wider and fainter than the last,
        // with the glow falling from .5 to about .06. Without the cast to double, i / pieces would
        // be 0 for every i and nothing would fade.
        var air = body.At(0, y, z).Part("trails", Surface.Glow, off: true);
        foreach (var side in air.Sides)
            for (int i = 0; i < pieces; i++)
                side.At(tip, 0, -length * (i + .5)).Patch(new(0xFFFFFF, Glow: .5 * (1 - (double)i / pieces)), .16 + .03 * i, length);
    }

    static Func<Vector3, Paint> Tips(double from) => place => Math.Abs(place.X) > from ? Livery : Metalwork;

    static void Fin(Clay body, double stripe, double top, params Clay.Cut[] cuts) => body.Fin(place => place.Y > stripe && place.Y < top ? Stripe : Livery, cuts);

    /// <param name="tail">where the tail's paint begins</param>
    /// <param name="cockpit">where the cockpit's glass begins</param>
    static void Body(Clay middle, double tail, double cockpit, double nose, params (double, double, double, double)[] shape)
    {
        // The rings must be given from tail to nose with Z rising, because At searches them in
        // that order and divides by the distance between neighbours.
        Ring[] rings = [.. shape.Select(ring => new Ring(ring.Item1, ring.Item2, ring.Item3, ring.Item4))];
        middle.Loft(Skin, [.. rings.Select(ring => middle.Rib(ring.Z, ring.Width, ring.Height, ring.Y, 24))], 70);
        // Three bars divide the cockpit's glass, the outer two 37.5 degrees from the middle one.
        // Each runs through four points from cockpit to nose, in the Starling 5.25, 5.55, 5.85 and
        // 6.15.
        if (!middle.Far) foreach (double angle in (double[])[52.5, 90, 127.5]) middle.Tube(White.Glossy(.5), .045, [.. Enumerable.Range(0, 4).Select(i => Edge(cockpit + (nose - cockpit) * i / 3, angle))]);

        Paint Skin(Vector3 place)
        {
            // The order of the tests matters: glass first, then the tail, which is livery all
            // round, then a stripe of .45 ahead of it. The angle divides only the rest: at z 0,
            // -40 degrees is livery, -30 stripe and 0 white.
            double angle = Angle(rings, place);
            if (place.Z > cockpit && place.Z < nose && angle > 22) return Cockpit;
            if (place.Z < tail) return Livery;
            if (place.Z < tail + .45) return Stripe;
            return angle switch { < -36 => Livery, < -21 => Stripe, _ => White.Glossy(.5) };
        }

        Vector3 Edge(double z, double angle)
        {
            var ring = At(rings, z);
            var way = Outline.OnCircle(angle / 360) * .4975f;
            return new((float)(way.X * ring.Width), (float)(ring.Y + way.Y * ring.Height), (float)z);
        }
    }

    /// <summary>Degrees above the body's middle line.</summary>
    static double Angle(Ring[] rings, Vector3 place)
    {
        // Dividing by height and width measures the place as if the section were round, so bands
        // of paint keep their share of a flat or a tall one. Dropping the sign of X folds both
        // sides together: -90 is the belly, 90 the top.
        var ring = At(rings, place.Z);
        return double.RadiansToDegrees(Math.Atan2((place.Y - ring.Y) / ring.Height, Math.Abs(place.X) / ring.Width));
    }

    static Ring At(Ring[] rings, double z)
    {
        // Takes the first ring at or beyond z and the one before it; the lower bound of 1 makes
        // sure that there is one before. In the Starling, z 5.5 lies halfway between 5.25 and
        // 5.75, which gives width 2.47, height 2.36 and middle -.16.
        int next = Math.Clamp(Array.FindIndex(rings, ring => ring.Z >= z), 1, rings.Length - 1);
        Ring a = rings[next - 1], b = rings[next];
        double share = Math.Clamp((z - a.Z) / (b.Z - a.Z), 0, 1);
        return new(z, double.Lerp(a.Width, b.Width, share), double.Lerp(a.Height, b.Height, share), double.Lerp(a.Y, b.Y, share));
    }

    /// <param name="half">half of the body's width and height there</param>
    static void Portholes(Clay body, (double X, double Y) half, double y, double from, double to, double step, double width, double height)
    {
        // Puts the window on the ellipse at height y, which must lie within half.Y of the middle,
        // or the root is not a number.
        double x = half.X * Math.Sqrt(1 - y * y / (half.Y * half.Y));
        // The direction straight out of an ellipse is not the line from its middle, hence the
        // squares. The Hawk's upper row, y 1 on halves of 1.76 and 2, gets x 1.524 and a lean of
        // 26.9 degrees.
        double lean = double.RadiansToDegrees(Math.Atan2(y / (half.Y * half.Y), x / (half.X * half.X)));
        // The outline has a diameter of 1, so Scaled gives the window its true width and height.
        // The .012 lifts it off the skin, which would otherwise hide it.
        foreach (var side in body.Sides)
            for (double z = from; z <= to; z += step)
                side.At(x, y, z, 90).Tilted(-lean).At(0, 0, .012).Scaled(width, height, 1).Upright.Solid(Cockpit, Outline.Circle(.5, 10, .5), 1, true, false, (0, 0), (0, .004));
    }
}
