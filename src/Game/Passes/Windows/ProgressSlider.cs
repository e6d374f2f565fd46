namespace Ostrevia.Game;

/// <summary>How far the tokens reach around one level of a pass.</summary>
/// <param name="Progress">the part of the way from the level before</param>
/// <param name="Beyond">the part of the way to the next level; null for the last one</param>
/// <param name="BeginsHere">no level stands at its left</param>
public readonly record struct ProgressSliderModel(float Progress, float? Beyond, bool BeginsHere)
{
    /// <summary>From 0 to 1, also between equal prices.</summary>
    public static float PartOfWay(int tokens, int from, int to)
    {
        if (tokens >= to) return 1;
        return tokens <= from ? 0 : (float)(tokens - from) / (to - from);
    }
}

/// <summary>One level's piece of the line that runs through a pass. Each way between two levels lies half in one piece and half in the next.</summary>
public sealed class ProgressSliderView : View
{
    const float Thickness = 22, Edge = 4, Margin = 14;

    static readonly Colour Ground = new("2B3F5E");

    public ProgressSliderModel Progress { get; set; }

    /// <summary>Covers the middle of the piece: ways end and begin at its edges.</summary>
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
