using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A row of cards that goes on beyond the edge of the window, with a scroll bar below.</summary>
public class CardRow : Column
{
    const float BarHeight = 14, BarWidth = 600, WindowMargin = 48;

    /// <param name="reachesLeftEdge">
    /// whether the row begins at the left edge of the window, so that its cards also leave the screen on that side
    /// </param>
    public CardRow(Line cards, bool isOnSky = true, bool reachesLeftEdge = false)
    {
        Scroll = new ScrollView(cards) { Grow = 1, Overhang = new(reachesLeftEdge ? WindowMargin : 14, 16, WindowMargin, 30) };
        Cards = cards;
        Stretch = true;
        Spacing = 30;
        Grow = 1;
        Add(Scroll);
        Add(new Box(new ListScrollBar(Scroll, isOnSky) { At = Corner.Middle, Size = new(BarWidth, BarHeight) }) { Height = BarHeight });
    }

    public Line Cards { get; }
    public ScrollView Scroll { get; }

    /// <summary>
    /// Scrolls to a card. The row jumps to the first card at once, and to any other card as soon as the cards have been laid out.
    /// </summary>
    public void ShowCard(int index)
    {
        Scroll.StopMoving();
        Scroll.Offset = Vector2.Zero;
        if (index > 0) Scroll.ScrollTo(index);
    }
}

/// <summary>A row that may be very long. Only items on the screen or near it have a card.</summary>
public sealed class LongCardRow<T>(Func<T, CardKind<T>> kindOf) : CardRow(new LongList<T>(kindOf) { Spacing = 24 })
{
    public LongList<T> List => (LongList<T>)Cards;

    /// <summary>Shows other items, beginning with the first.</summary>
    public void Show(IReadOnlyList<T> items)
    {
        List.Items = items;
        Scroll.Offset = Vector2.Zero;
    }

    /// <summary>Brings a card as near to the middle as the row allows. The row must have been laid out.</summary>
    public void Centre(int card)
    {
        var places = List.Children.Cast<View>().ToList();
        float start = places.Take(card).Sum(place => place.Size.X + List.Spacing);
        float centred = start - (Scroll.Size.X - (places.ElementAtOrDefault(card)?.Size.X ?? 0)) / 2;
        Scroll.StopMoving();
        Scroll.Offset = new(Math.Clamp(centred, 0, Scroll.Longest.X), 0);
    }
}
