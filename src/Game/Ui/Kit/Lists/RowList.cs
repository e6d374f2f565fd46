namespace Ostrevia.Game;

/// <summary>
/// Shows a list of rows. If the rows need more height than the list may have, the list scrolls and has a scroll bar at its right.
/// </summary>
public sealed class RowList : Box
{
    const float BarWidth = 14, Gap = 13;

    public RowList(View rows, float mostHeight, bool isOnSky = false)
    {
        Scroll = new ScrollView(rows) { Direction = ScrollDirection.Vertical, MaxSize = new(float.PositiveInfinity, mostHeight) };
        Stretch = true;
        Add(Scroll);
        Add(new ListScrollBar(Scroll, isOnSky)
        {
            AnchorMin = Corner.BottomRight,
            AnchorMax = Corner.TopRight,
            Pivot = Corner.Left,
            Position = new(Gap, 0),
            SizeDelta = new(BarWidth, 0),
            Floats = true,
        });
    }

    public ScrollView Scroll { get; }
}
