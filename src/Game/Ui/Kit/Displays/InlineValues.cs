namespace Ostrevia.Game;

/// <summary>Names and numbers that stand out by their colour within a text.</summary>
public static class InlineValues
{
    /// <summary>What a sentence is about.</summary>
    public static string Highlight(this string text) => $"<color={GameConst.COLOR_INLINE_VALUES}>{text}</color>";

    /// <summary>What bonuses add, for behind the plain number.</summary>
    public static string DescribeGain(int gain) => $" <color=#3B7D00>+{gain.Grouped()}</color>";
}
