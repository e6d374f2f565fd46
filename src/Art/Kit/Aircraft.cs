using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Parts of aircraft. The nose of the aircraft points to the front.</summary>
public sealed partial class Clay
{
    /// <summary>A cross-section of a wing or a fin: its middle, its length along the body and its thickness.</summary>
    public readonly record struct Cut(double X, double Y, double Z, double Chord, double Thickness);

    /// <summary>The right wing. Its mirror image is the left one.</summary>
    public Clay Wing(Func<Vector3, Paint> paint, params Cut[] cuts) => Loft(paint, [.. cuts.Select(cut => Foil(cut, upright: false))]);

    /// <summary>An upright fin.</summary>
    public Clay Fin(Func<Vector3, Paint> paint, params Cut[] cuts) => Loft(paint, [.. cuts.Select(cut => Foil(cut, upright: true))]);

    static Vector3[] Foil(Cut cut, bool upright)
    {
        var foil = new Vector3[10];
        for (int i = 0; i < foil.Length; i++)
        {
            var way = Outline.OnCircle(i / 10.0);
            double thick = way.Y * .5 * (way.X > 0 ? 1 : .55) * cut.Thickness, along = way.X * .5 * cut.Chord;
            foil[i] = upright ? new((float)(cut.X + thick), (float)cut.Y, (float)(cut.Z + along)) : new((float)cut.X, (float)(cut.Y + thick), (float)(cut.Z + along));
        }

        return foil;
    }

    /// <summary>A jet engine whose middle is the origin.</summary>
    public Clay Engine(double radius, double length, Paint paint)
    {
        var jet = Forwards;
        jet.Lathe(paint.Glossy(.5), 18, (radius * .62, -length * .55), (radius * .86, -length * .3), (radius * 1.02, length * .1), (radius, length * .36));
        jet.Lathe(Paints.Chrome, 18, 70, (radius, length * .36), (radius * .97, length * .47), (radius * .9, length * .5), (radius * .82, length * .44));
        jet.Lathe(new(0x39415C, Gloss: .3), 18, 40, (radius * .84, length * .46), (radius * .8, length * .3), (.01, length * .3));
        if (!Far)
            for (int i = 0; i < 9; i++)
                jet.At(0, length * .31, 0, i * 40).On(0, radius * .48).Block(new(0x7D89A8, Gloss: .5), radius * .2, .02, radius * .62);
        jet.At(0, length * .3).Lathe(Paints.White.Glossy(.4), 10, 70, (radius * .26, 0), (radius * .16, radius * .22), (0, radius * .32));
        jet.Lathe(Paints.DarkMetal, 14, 40, (0, -length * .72), (radius * .4, -length * .5), (radius * .6, -length * .5));
        return this;
    }

    /// <summary>A leg with one or two wheels. Its upper end is the origin, which lies at this height above the ground.</summary>
    public Clay Gear(double height, double radius, bool twin = true)
    {
        At(0, radius - height).Cylinder(Paints.Metal, .07, height - radius, sides: 7, bevel: 0);
        foreach (double x in twin ? (double[])[-.17, .17] : [0]) At(x, radius - height).Wheel(radius, .2);
        return this;
    }
}
