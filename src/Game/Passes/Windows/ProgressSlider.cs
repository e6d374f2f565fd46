namespace Ostrevia.Game;

/// <summary>How much of the line through a pass is filled around one level.</summary>
/// <param name="Progress">how much of the way from the level before to this one is covered, from 0 to 1</param>
/// <param name="Beyond">how much of the way to the next level is covered, from 0 to 1; null for the last level</param>
/// <param name="BeginsHere">whether the line begins at this level; otherwise it comes from the level on the left</param>
public readonly record struct ProgressSliderModel(float Progress, float? Beyond, bool BeginsHere)
{
    /// <summary>
    /// Returns how much of the way between two levels the tokens cover, from 0 to 1. This also works for two levels with the same price.
    /// </summary>
    public static float PartOfWay(int tokens, int from, int to)
    {
        if (tokens >= to) return 1;
        return tokens <= from ? 0 : (float)(tokens - from) / (to - from);
    }
}

/// <summary>
/// Shows the piece of the line through a pass that belongs to one level. The piece reaches half of the way to the level before, and half of the
/// way to the next one.
/// </summary>
public sealed class ProgressSliderView : View
{
    const float Thickness = 22, Edge = 4, Margin = 14;

    public static readonly Colour UsualGround = new("2B3F5E");

    public ProgressSliderModel Progress { get; set; }

    /// <summary>The colour of the line as far as it is not filled.</summary>
    public Colour Ground { get; set; } = UsualGround;

    /// <summary>A view that covers the middle of the piece, where the way to this level ends and the way to the next level begins.</summary>
    public View? Stop { get; set; }

    protected override void Paint(Painter painter)
    {
        var (progress, beyond, beginsHere) = Progress;
        float halfStop = (Stop?.Width ?? 0) / 2;
        float start = beginsHere ? Margin : 0;
        float end = beyond is null ? Width / 2 : Width;
        float halfWay = Width / 2 - halfStop;

        float reach;
        if (beyond > 0) reach = Width / 2 + halfStop + beyond.Value * 2 * halfWay;
        else if (beginsHere) reach = start + progress * (halfWay - start);
        else reach = (progress * 2 - 1) * halfWay;

        Draw(start, end, Thickness, Ground);
        Draw(beginsHere ? start + Edge : start, Math.Min(reach, end), Thickness - 2 * Edge, Palette.Amber);

        void Draw(float from, float to, float height, Colour colour)
        {
            if (to > from) painter.Draw(new Rect(Bounds.Left + from, Bounds.Centre.Y - height / 2, to - from, height), colour);
        }
    }
}
