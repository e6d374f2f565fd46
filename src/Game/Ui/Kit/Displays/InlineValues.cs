namespace Ostrevia.Game;

/// <summary>Colours names and numbers within a text, so that they stand out.</summary>
public static class InlineValues
{
    /// <summary>Colours the words that a sentence is about.</summary>
    public static string Highlight(this string text) => $"<color={GameConst.COLOR_INLINE_VALUES}>{text}</color>";

    /// <summary>Writes the gain from bonuses, such as " +20". The text belongs after the plain number.</summary>
    public static string DescribeGain(int gain) => $" <color=#3B7D00>+{gain.Grouped()}</color>";
}
