namespace Ostrevia.Game;

/// <summary>One row of cards that goes on beyond the edge of the window, with its scroll bar below.</summary>
public sealed class CardRow : Column
{
    const float BarHeight = 14, BarWidth = 600;

    /// <param name="cards">a row, or a <see cref="LongList{T}"/> for many</param>
    public CardRow(Line cards)
    {
        // Shadows and rings of the cards need room inside the part that is cut off.
        Scroll = new ScrollView(cards) { Grow = 1, Padding = new(48, 12, 48, 24) };
        (Cards, Stretch, Spacing, Grow) = (cards, true, 6, 1);
        Add(Scroll);
        Add(new Box(new ScrollBar(Scroll) { OnSky = true, Size = new(BarWidth, BarHeight) }));
    }

    public Line Cards { get; }
    public ScrollView Scroll { get; }
}
