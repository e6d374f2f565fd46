namespace Ostrevia.Engine;

/// <summary>
/// Says where a line may end: after blanks, after hyphens between letters, and between most Chinese and Japanese characters. Only a dictionary
/// can tell where a Thai word ends, so Thai texts have a zero-width space between their words.
/// </summary>
static class LineBreaks
{
    const char ZeroWidthSpace = '\u200B';

    // Signs that never begin a line, such as small kana and closing brackets, and signs that never end one.
    const string NotFirst = "、。，．：；！？）」』】〕〉》〗〟’”ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ…‥・,.!?:;)]}%";
    const string NotLast = "（「『【〔〈《〖〝‘“([{$¥";

    public static bool CanBreakBefore(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return false;
        char before = text[at - 1], after = text[at];
        if (after is ' ' or ZeroWidthSpace) return false;
        if (before is ' ') return !IsWithinFigure(text, at - 1);
        if (before is ZeroWidthSpace or '\t') return true;
        if (before is '-' or '–') return at > 1 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        if (NotFirst.Contains(after) || NotLast.Contains(before)) return false;
        if (IsKatakana(before) && IsKatakana(after)) return false;
        return (IsIdeograph(before) || IsIdeograph(after)) && !char.IsLowSurrogate(after) && !(char.IsAsciiDigit(before) && char.IsLetter(after));
    }

    /// <summary>Whether a blank belongs to a figure such as 3 / 5, 2 × 1 or 2h 5m, which stays on one line.</summary>
    static bool IsWithinFigure(ReadOnlySpan<char> text, int blank) =>
        Bidi.IsSignBetweenDigits(text, blank - 1)
        || Bidi.IsSignBetweenDigits(text, blank + 1)
        || blank >= 2 && text[(blank - 2)..] is [>= '0' and <= '9', 'd' or 'h' or 'm', ' ', >= '0' and <= '9', ..];

    static bool IsIdeograph(char c) => c is >= '\u2E80' and < '\uA4D0' or >= '\uF900' and < '\uFB00' or >= '\uFF01' and < '\uFF60';

    /// <summary>
    /// Whether a character is katakana, the script in which Japanese writes borrowed words. A line must not end within such a word, but may end
    /// after the dot between two of them.
    /// </summary>
    static bool IsKatakana(char c) => c is >= '\u30A1' and <= '\u30FC' and not '・';
}
