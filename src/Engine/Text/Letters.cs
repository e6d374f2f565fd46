using System.Globalization;
using System.Text;

namespace Ostrevia.Engine;

/// <summary>Tells which letters the fonts can write.</summary>
public static class Letters
{
    /// <summary>Returns the letters of a text that no font has, each once. Such letters would be drawn as empty boxes.</summary>
    public static string WithoutGlyph(string text) => string.Concat(text.EnumerateRunes().Distinct().Where(letter => !IsUnseen(letter) && !HasGlyph(letter)));

    static bool IsUnseen(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format;

    static bool HasGlyph(Rune letter) => Fonts.For(letter.Value, TextWeight.ExtraBold, inJapanese: false)?.Has(letter.Value) ?? false;
}
