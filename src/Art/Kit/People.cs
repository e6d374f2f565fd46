namespace Ostrevia.Art;

/// <summary>The colours of a person's clothes and hair.</summary>
public readonly record struct Dress(Paint Top, Paint Hair, Paint Legs)
{
    static readonly Paint Jeans = 0x4A5B86, Violet = 0x8C6B9E, Black = 0x3A2C2C, Brown = 0x6B4328, Blond = 0xE0A850, Ginger = 0xB5622F;

    /// <summary>The colours of eight people who do not look alike.</summary>
    public static readonly Dress[] Of =
    [
        new(Paints.Coral, Black, Jeans), new(Paints.Sky, Brown, Violet), new(Paints.Yellow, Blond, Jeans), new(Paints.Mint, Ginger, Violet),
        new(Paints.Lilac, Black, Jeans), new(Paints.Red, Brown, Violet), new(Paints.Teal, Blond, Jeans), new(Paints.White, Ginger, Violet),
    ];
}

public sealed partial class Clay
{
    static readonly Paint Complexion = 0xFFCFA0;

    /// <summary>Adds a person with a ball for a head. At the usual size, the person is one unit high.</summary>
    /// <param name="who">
    /// which of the eight sets of colours the person has, counted from 0; after the last set, the first one follows again
    /// </param>
    public Clay Person(int who, double size = .8) => Person(Dress.Of[who % Dress.Of.Length], size);

    public Clay Person(Dress dress, double size = .8)
    {
        var body = Scaled(size);
        if (Far)
        {
            body.Cylinder(dress.Legs, .16, .34, sides: 4);
            body.At(0, .33).Cylinder(dress.Top, .2, .5, .1, 4);
            body.At(0, 1.02).Ball(Complexion, .2).At(0, .08, -.03).Cylinder(dress.Hair, .21, .14, .1, 4);
            return this;
        }

        body.Lathe(dress.Legs, 7, 40, (.14, 0), (.16, .35));
        body.At(0, .33).Lathe(dress.Top, 8, 60, (.17, 0), (.21, .12), (.17, .42), (.06, .52));
        body.At(0, 1.02).Ball(Complexion, .2, 10);
        body.At(0, 1.03, -.03).Tilted(-14).Dome(dress.Hair, .225, .22, 10);
        return this;
    }
}
