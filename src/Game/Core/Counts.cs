using System.Globalization;

namespace Ostrevia.Game;

/// <summary>Writes counts for the player in the same way in all languages.</summary>
public static class Counts
{
    static readonly NumberFormatInfo Blanks = new() { NumberGroupSeparator = "\u00A0" };

    /// <summary>Writes a count such as "12 500". A line never breaks at this blank.</summary>
    public static string Grouped(this long count) => count.ToString("#,0", Blanks);

    /// <inheritdoc cref="Grouped(long)"/>
    public static string Grouped(this int count) => Grouped((long)count);
}
