namespace Ostrevia.Game;

/// <summary>One row of cards that goes on beyond the edge of the window, with its scroll bar below.</summary>
public sealed class CardRow : Column
{
    const float BarHeight = 14, BarWidth = 600, WindowMargin = 48;

    /// <param name="cards">a row, or a <see cref="LongList{T}"/> for many</param>
    public CardRow(Line cards)
    {
        Scroll = new ScrollView(cards) { Grow = 1, Overhang = new(14, 16, WindowMargin, 30) };
        (Cards, Stretch, Spacing, Grow) = (cards, true, 30, 1);
        Add(Scroll);
        Add(new Box(new ScrollBar(Scroll) { OnSky = true, Size = new(BarWidth, BarHeight) }));
    }

    public Line Cards { get; }
    public ScrollView Scroll { get; }
}
