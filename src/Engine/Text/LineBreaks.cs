namespace Ostrevia.Engine;

/// <summary>Says where a line may end: after blanks and hyphens, and in scripts that write without blanks.</summary>
static class LineBreaks
{
    const char ZeroWidthSpace = '\u200B';

    // Small kana, marks and closing signs that never begin a line, and opening signs that never end one.
    const string NotFirst = "、。，．：；！？）」』】〕〉》〗〟’”ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ…‥・,.!?:;)]}%";
    const string NotLast = "（「『【〔〈《〖〝‘“([{$¥";

    public static bool CanBreakBefore(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return false;
        char before = text[at - 1], after = text[at];
        if (after is ' ' or ZeroWidthSpace) return false;
        if (before is ' ' or ZeroWidthSpace or '\t') return true;
        if (before is '-' or '–') return at > 1 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        if (NotFirst.Contains(after) || NotLast.Contains(before)) return false;
        if (IsIdeograph(before) || IsIdeograph(after)) return !char.IsLowSurrogate(after);
        return IsThai(before) && IsThai(after) && BeginsThaiSyllable(before, after);
    }

    static bool IsIdeograph(char c) => c is >= '\u2E80' and < '\uA4D0' or >= '\uF900' and < '\uFB00' or >= '\uFF01' and < '\uFF60';

    static bool IsThai(char c) => c is >= '\u0E01' and < '\u0E5C';

    /// <summary>Thai has no blanks between words. A vowel written before its consonant opens a syllable, a few signs close one.</summary>
    static bool BeginsThaiSyllable(char before, char after)
    {
        bool consonant = after is >= '\u0E01' and <= '\u0E2E';
        if (after is >= '\u0E40' and <= '\u0E44') return before is not (>= '\u0E40' and <= '\u0E44');
        return consonant && before is '\u0E30' or '\u0E33' or '\u0E46' or '\u0E2F';
    }
}
