using System.Globalization;

namespace Ostrevia.Engine;

/// <summary>A colour as designers write it (sRGB). Its parts run from 0 to 1, and are not multiplied by the opacity.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour None = new(0, 0, 0, 0);

    /// <summary>Reads "2F4361" or "#2F4361". Of eight digits, the last two are the opacity.</summary>
    public Colour(string hex, float opacity = 1) : this(Parse(hex), opacity) { }

    Colour((float R, float G, float B, float A) parts, float opacity) : this(parts.R, parts.G, parts.B, parts.A * opacity) { }

    public Colour Fade(float opacity) => this with { A = A * opacity };

    public Colour Mix(Colour other, float part) =>
        new(R + (other.R - R) * part, G + (other.G - G) * part, B + (other.B - B) * part, A + (other.A - A) * part);

    public static bool TryParse(ReadOnlySpan<char> hex, out Colour colour)
    {
        hex = hex.TrimStart('#');
        colour = None;
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits)) return false;
        if (hex.Length == 6) bits = bits << 8 | 255;
        colour = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    static (float, float, float, float) Parse(string hex) =>
        TryParse(hex, out var colour) ? (colour.R, colour.G, colour.B, colour.A) : throw new FormatException($"\"{hex}\" is no colour.");
}
