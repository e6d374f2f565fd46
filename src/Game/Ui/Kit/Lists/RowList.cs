namespace Ostrevia.Game;

/// <summary>Shows rows on paper. When they need more room than there is, they scroll, with a scroll bar at the right.</summary>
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
