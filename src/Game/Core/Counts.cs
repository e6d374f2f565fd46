using System.Globalization;

namespace Ostrevia.Game;

/// <summary>Writes counts for the player, alike in all languages.</summary>
public static class Counts
{
    static readonly NumberFormatInfo Blanks = new() { NumberGroupSeparator = "\u00A0" };

    /// <summary>"12 500", with a blank at which no line breaks.</summary>
    public static string Grouped(this long count) => count.ToString("#,0", Blanks);

    /// <inheritdoc cref="Grouped(long)"/>
    public static string Grouped(this int count) => Grouped((long)count);
}
