using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// Says which of the two tints of a thing is mixed into a surface, if any. Things with the same model, such as houses or trees, can have
/// different tints.
/// </summary>
public enum Tint { None, First, Second }

/// <summary>
/// The material of a surface: its colour (0xRRGGBB), and how light treats it. Gloss, glow and softness are shares from 0 to 1.
/// </summary>
/// <param name="Soft">how much light the surface lets through, as leaves do</param>
public readonly record struct Paint(int Colour, double Gloss = 0, double Glow = 0, double Soft = 0, Tint Tint = Tint.None)
{
    /// <summary>The colour at and below the height <see cref="From"/>. It blends into <see cref="Colour"/> up to <see cref="To"/>.</summary>
    public int Foot { get; init; }
    public double From { get; init; }
    public double To { get; init; }

    public static implicit operator Paint(int colour) => new(colour);

    public Paint Glossy(double gloss) => this with { Gloss = gloss };
    public Paint Glowing(double glow) => this with { Glow = glow };
    public Paint Softly(double soft) => this with { Soft = soft };

    /// <summary>Returns this paint with another colour at the foot. The heights are measured from the place where the shape is added.</summary>
    public Paint Rising(int foot, double from, double to) => this with { Foot = foot, From = from, To = to };

    public Paint Mixed(Paint other, double share) => this with { Colour = Pack(Vector3.Lerp(Unpack(Colour), Unpack(other.Colour), (float)share)) };

    internal Engine.Colour ToColour()
    {
        var parts = Unpack(Colour) / 255;
        return new(parts.X, parts.Y, parts.Z);
    }

    /// <summary>
    /// Returns the colour at a height in the form that vertices hold: red is the lowest byte. The highest byte stays free for the shade.
    /// </summary>
    internal uint At(double height)
    {
        int colour = To > From ? Mixed(Foot, 1 - Math.Clamp((height - From) / (To - From), 0, 1)).Colour : Colour;
        return (uint)(colour >> 16 & 255 | colour & 0xFF00 | (colour & 255) << 16);
    }

    internal uint Traits => Byte(Gloss) | (uint)Tint << 8 | Byte(Glow) << 16 | Byte(Soft) << 24;

    static uint Byte(double share) => (uint)Math.Round(Math.Clamp(share, 0, 1) * 255);
    static Vector3 Unpack(int colour) => new(colour >> 16 & 255, colour >> 8 & 255, colour & 255);
    static int Pack(Vector3 c) => (int)(c.X + .5f) << 16 | (int)(c.Y + .5f) << 8 | (int)(c.Z + .5f);
}

/// <summary>The colours and materials that many models share.</summary>
public static class Paints
{
    // Colours for walls
    public static readonly Paint Cream = 0xFFF0D6, Butter = 0xFFD98A, Peach = 0xFFB98C, Mint = 0xA8DFC6, Sky = 0x9FD0EE, Lilac = 0xCDB8EA, Rose = 0xF5A3A6, White = 0xFBF6EC;

    // Colours for roofs
    public static readonly Paint Terracotta = 0xE8603C, Poppy = 0xD2483E, Teal = 0x2FA39B, Navy = 0x4D74B3, Plum = 0x87588C, Slate = 0x6C7A96, FlatRoof = 0xE4D3BE, GreenRoof = 0xCFE3B0;

    // Bright colours for details
    public static readonly Paint Coral = 0xF47B64, Yellow = 0xFFC83D, Red = 0xEA4A40, Blue = 0x3F80FF, Orange = 0xFF9A2E, Green = 0x54B435;

    // Materials
    public static readonly Paint Trim = 0xFFF8EA, Stone = 0xD9CDBE, DarkStone = 0xB8A999, Brick = 0xCE6A50, Wood = 0xC08247, DarkWood = 0x8E5C3A;
    public static readonly Paint Metal = new(0xCAD4DD, Gloss: .3), DarkMetal = 0x5A6680, Chrome = new(0xCAD4DD, Gloss: .6), Rubber = 0x3A3F52, Ink = 0x2F4361;
    public static readonly Paint Glass = new(0x3E86A6, Gloss: .9), DarkGlass = new(0x2F6688, Gloss: .9), PaleGlass = new(0x8FD3EA, Gloss: .7), Water = new(0x4EC3D6, Gloss: .9), Light = new(0xFFF0B8, Glow: .6);

    // Colours for streets and ground
    public static readonly Paint Asphalt = 0x6E7288, Highway = 0x636880, Mark = 0xFFF6E2, Kerb = 0xF2EADC, Pavement = 0xDFD3C2, Plaza = 0xF0DFC6, DarkPlaza = 0xE3C9A6, Sand = 0xF5DEA8, Gravel = 0xE2C18E;
    public static readonly Paint Apron = 0x94939C, ApronJoint = 0x838492, Runway = 0x5D6278, Taxiway = 0x6C7087, Shoulder = 0x868A9E;

    // Colours for plants
    public static readonly Paint Lawn = new(0x82AE61, Soft: .1), Leaf = new(0x5FAE4B, Soft: .5), DarkLeaf = new(0x2F7D4A, Soft: .5), Soil = 0xA8744C;

    /// <summary>Stands for the first colour of a thing, such as the colour of a house's walls or a vehicle's body.</summary>
    public static readonly Paint First = new(0xFFFFFF, Tint: Tint.First);

    /// <summary>Stands for the second colour of a thing, such as the colour of a house's roof or an aircraft's stripes.</summary>
    public static readonly Paint Second = new(0xFFFFFF, Tint: Tint.Second);
}
