using System.Numerics;

namespace Ostrevia.Art;

/// <summary>The measures of an aircraft's body, whose middle lies over the origin.</summary>
/// <param name="Clearance">the distance between belly and ground</param>
sealed record Fuselage(double Length, double Width, double Height, double Clearance)
{
    // The places where paint and glass begin and end. Like the places of the rings below, they are distances from the tip of the tail or nose,
    // as shares of the length of that tail or nose.
    const double TailPaint = .75, TailStripe = .83, GlassFrom = .56, GlassTo = .24;

    static readonly Hull.Ring[] TailRings =
    [
        new(0, .05, .07, .36), new(.05, .17, .21, .34), new(.25, .41, .47, .25), new(.5, .72, .76, .11),
        new(TailPaint, .94, .95, .024), new(TailStripe, .98, .98, .007), new(1, 1, 1, 0),
    ];

    static readonly Hull.Ring[] NoseRings =
    [
        new(1, 1, 1, 0), new(.73, .97, .96, -.01), new(GlassFrom, .91, .88, -.035), new(.38, .79, .75, -.076),
        new(GlassTo, .655, .6, -.114), new(.08, .41, .37, -.16), new(0, .17, .16, -.186),
    ];

    /// <summary>The length of the nose, over which the body narrows.</summary>
    public double Nose { get; init; } = Width;

    /// <summary>The length of the tail, over which the body narrows.</summary>
    public double Tail { get; init; } = Width * 1.85;

    /// <summary>How much higher the front half is, because of an upper deck.</summary>
    public double Hump { get; init; }

    public Paint Skin { get; init; } = Paints.White.Glossy(.5);

    public double Front => Length / 2;
    public double Back => -Length / 2;
    public (double From, double To) Glass => (Front - Nose * GlassFrom, Front - Nose * GlassTo);
    public (double From, double To) Band => (Back + Tail * TailPaint, Back + Tail * TailStripe);

    public Hull ToHull()
    {
        double from = Back + Tail, to = Front - Nose;
        var tail = TailRings.Select(ring => Sized(ring, Back + ring.Z * Tail, 0));
        var cabin = ((double[])[.25, .5, .75]).Select(share => Sized(TailRings[^1], double.Lerp(from, to, share), Math.Min(1, (share - .25) * 2.4)));
        var nose = NoseRings.Select(ring => Sized(ring, Front - ring.Z * Nose, ring.Z));
        return new([.. tail, .. cabin, .. nose]);

        Hull.Ring Sized(Hull.Ring ring, double z, double hump) =>
            new(z, ring.Width * Width, ring.Height * Height + Hump * hump, ring.Y * Height + Hump * hump / 2);
    }
}

/// <summary>A round body given by its rings from back to front.</summary>
sealed class Hull(Hull.Ring[] rings)
{
    /// <summary>
    /// The width and the height of the body at one place of its length, and the height of its middle there. In a hull, Z grows towards the
    /// front.
    /// </summary>
    public readonly record struct Ring(double Z, double Width, double Height, double Y);

    public void Cover(Clay clay, Func<Vector3, Paint> paint, int sides) =>
        clay.Loft(paint, [.. rings.Select(ring => clay.Rib(ring.Z, ring.Width, ring.Height, ring.Y, sides))], 70);

    /// <summary>Returns the angle of a place above the middle line, in degrees.</summary>
    public double AngleOf(Vector3 place)
    {
        var ring = RingAt(place.Z);
        return double.RadiansToDegrees(Math.Atan2((place.Y - ring.Y) / ring.Height, Math.Abs(place.X) / ring.Width));
    }

    /// <summary>Returns the point of the skin at an angle in degrees: 0 is the right side, 90 the top, and 180 the left side.</summary>
    public Vector3 PointAt(double z, double angle)
    {
        var ring = RingAt(z);
        var way = Outline.OnCircle(angle / 360) / 2;
        return new((float)(way.X * ring.Width), (float)(ring.Y + way.Y * ring.Height), (float)z);
    }

    Ring RingAt(double z)
    {
        int next = Math.Clamp(Array.FindIndex(rings, ring => ring.Z >= z), 1, rings.Length - 1);
        Ring a = rings[next - 1], b = rings[next];
        double share = Math.Clamp((z - a.Z) / (b.Z - a.Z), 0, 1);
        return new(z, double.Lerp(a.Width, b.Width, share), double.Lerp(a.Height, b.Height, share), double.Lerp(a.Y, b.Y, share));
    }
}
