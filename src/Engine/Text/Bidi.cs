using System.Globalization;

namespace Ostrevia.Engine;

/// <summary>
/// Finds the direction in which each character of a text runs, and writes it as a level: an even level means from left to right, and an odd one
/// from right to left. The class handles what games write: sentences in one direction that contain words and numbers of the other direction.
/// </summary>
static class Bidi
{
    enum Kind : byte { Neutral, Left, Right, Number }

    public static bool MayRunRightToLeft(ReadOnlySpan<char> text) => text.ContainsAnyInRange('\u0590', '\u08FF') || text.ContainsAnyInRange('\uFB1D', '\uFEFF');

    /// <summary>
    /// Sets the level of each character. Returns true when the paragraph as a whole runs from right to left, which its first letter decides.
    /// </summary>
    public static bool SetLevels(ReadOnlySpan<char> text, Span<byte> levels)
    {
        levels.Clear();
        if (!MayRunRightToLeft(text)) return false;

        var first = Kind.Neutral;
        for (int i = 0; i < text.Length && first is not (Kind.Left or Kind.Right); i++) first = KindOf(text, i);
        bool rightToLeft = first is Kind.Right;
        var before = rightToLeft ? Kind.Right : Kind.Left;
        var letters = before;
        for (int i = 0; i < text.Length;)
        {
            var kind = KindOf(text, i);
            int end = i + 1;
            while (end < text.Length && KindOf(text, end) == kind) end++;
            if (kind is Kind.Neutral)
            {
                var after = end < text.Length ? Side(KindOf(text, end), letters) : Kind.Neutral;
                kind = after == before ? before : rightToLeft ? Kind.Right : Kind.Left;
                levels[i..end].Fill(Level(kind, rightToLeft));
            }
            else
            {
                if (kind is not Kind.Number) letters = kind;
                before = Side(kind, letters);
                levels[i..end].Fill(kind is Kind.Number && letters is Kind.Right ? (byte)2 : Level(before, rightToLeft));
            }

            i = end;
        }

        return rightToLeft;
    }

    /// <summary>Returns the direction of a letter. A number counts as running like the letters before it.</summary>
    static Kind Side(Kind kind, Kind letters) => kind is Kind.Number ? letters : kind;

    static byte Level(Kind kind, bool rightToLeft) => kind is Kind.Right ? (byte)1 : rightToLeft ? (byte)2 : (byte)0;

    static Kind KindOf(ReadOnlySpan<char> text, int at)
    {
        char c = text[at];
        if (char.IsDigit(c)) return Kind.Number;
        if (c is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFE')
            return char.IsPunctuation(c) ? Kind.Neutral : Kind.Right;
        if (char.IsLetter(c) || char.IsSurrogate(c)) return Kind.Left;
        if (char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark && at > 0) return KindOf(text, at - 1);
        return JoinsNumber(text, at) ? Kind.Number : Kind.Neutral;
    }

    /// <summary>
    /// Whether a sign belongs to the number beside it: 1,200 and 12:30 are one number each, and so are −20%, $5, 3 / 5 and 2 × 1.
    /// </summary>
    static bool JoinsNumber(ReadOnlySpan<char> text, int at)
    {
        if (JoinsTwoNumbers(text, at - 1) || JoinsTwoNumbers(text, at) || JoinsTwoNumbers(text, at + 1)) return true;
        bool before = at > 0 && char.IsDigit(text[at - 1]), after = at + 1 < text.Length && char.IsDigit(text[at + 1]);
        return text[at] switch
        {
            ',' or '.' or ':' or '/' or '\u00A0' or '\u202F' => before && after,
            '+' or '-' or '−' or '%' or '$' or '€' or '°' => before || after,
            _ => false,
        };
    }

    /// <summary>Whether a sign makes one number of two. An amount and a time, such as 20 / 10m, stay two: the second one has a unit.</summary>
    static bool JoinsTwoNumbers(ReadOnlySpan<char> text, int at)
    {
        if (!IsSignBetweenDigits(text, at)) return false;
        int end = at + 2;
        while (end < text.Length && (char.IsDigit(text[end]) || text[end] is ',' or '.' or '\u00A0')) end++;
        return end == text.Length || !char.IsLetter(text[end]);
    }

    public static bool IsSignBetweenDigits(ReadOnlySpan<char> text, int at) =>
        at >= 2 && text[(at - 2)..] is [>= '0' and <= '9', ' ', '/' or '×', ' ', >= '0' and <= '9', ..];
}
