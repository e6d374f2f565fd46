/*
 * Lets a pool put its cards into the same column that the scrolling list shows.
 */
namespace Ostrevia.Game;

/// <summary>Shows the cards of a building's production places, one below the other.</summary>
public sealed class SlotCardList : Box
{
    readonly PoolViewProvider<SlotCardView> _cards;
    readonly RowList _list;

    public SlotCardList()
    {
        var rows = new Column { Spacing = 12, Stretch = true };
        _cards = new(rows, () => new());
        _list = new(rows, mostHeight: 560);
        Stretch = true;
        Add(_list);
    }

    public IZCBinder BinderOf(ObservableCollection<SlotCardModel> cards)
    {
        // Starts the new cards at the top, as the list would otherwise keep its earlier scroll
        // position.
        _list.Scroll.Offset = default;
        return new ViewBinder<SlotCardModel, SlotCardView, SlotCardViewModel>(cards, _cards);
    }
}
