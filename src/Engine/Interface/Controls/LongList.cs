using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>One kind of card in a long list: its size, how a card is made, and how it shows an item.</summary>
public sealed record CardKind<T>(Vector2 Size, Func<View> Create, Action<View, T> Show)
{
    /// <summary>
    /// Undoes what <see cref="Show"/> has connected to a card, such as listeners. Called when the card no longer shows its item, or when its
    /// list was released.
    /// </summary>
    public Action<View>? Release { get; init; }
}

/// <summary>
/// A long list inside a scroll view. Every item has its place, but only the items in view or near it have a card. Cards are used again for
/// other items of their kind. A list may contain several kinds.
/// </summary>
public class LongList<T>(Func<T, CardKind<T>> kindOf) : Line([], isRow: true)
{
    readonly Dictionary<CardKind<T>, Stack<View>> _idle = [];
    readonly List<Slot> _places = [];
    ScrollView? _scroll;
    bool _isReleased;

    public IReadOnlyList<T> Items
    {
        get;
        set
        {
            foreach (var place in _places) TakeBack(place);
            field = value;
            _isReleased = false;
            while (_places.Count < value.Count) _places.Add(Add(new Slot()));
            for (int i = 0; i < _places.Count; i++)
            {
                _places[i].Active = i < value.Count;
                if (i < value.Count) _places[i].Size = kindOf(value[i]).Size;
            }

            ContentChanged();
        }
    } = [];

    /// <summary>
    /// Releases all cards, and makes no more until the list has new items. The cards keep their look, so that a closing window does not change.
    /// </summary>
    public void Release()
    {
        _isReleased = true;
        foreach (var place in _places) place.Release();
    }

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        base.ArrangeChildren(corner, room);
        ShowNear();
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        var above = Parent;
        while (above is not null and not ScrollView) above = above.Parent;
        _scroll = (ScrollView?)above;
        if (_scroll is not null)
        {
            _scroll.Moved += ShowNear;
            _scroll.LaidOut += ShowNear; // a wider window shows more cards
        }

        // The scroll view may have moved while the list was switched off.
        ContentChanged();
    }

    protected override void SwitchedOff()
    {
        if (_scroll is not null)
        {
            _scroll.Moved -= ShowNear;
            _scroll.LaidOut -= ShowNear;
        }

        base.SwitchedOff();
    }

    void ShowNear()
    {
        var near = Near();
        for (int i = 0; i < Items.Count; i++)
            if (_places[i].Card is not null && !IsNear(_places[i], near)) TakeBack(_places[i]);
        for (int i = 0; i < Items.Count && !_isReleased; i++)
            if (_places[i].Card is null && IsNear(_places[i], near)) GiveCard(_places[i], Items[i]);
    }

    /// <summary>
    /// Returns the part of the list that needs cards: what is in view, and half of the view's size on each side. This method adds up the places
    /// of the views and does not use their poses, because a window that pops up is scaled to nothing at first.
    /// </summary>
    Rect Near()
    {
        if (_scroll is null) return Bounds;
        var corner = _scroll.Bounds.Min;
        for (View view = this; view != _scroll; view = (View)view.Parent!) corner -= view.LocalPosition;
        return new(corner - _scroll.Size / 2, _scroll.Size * 2);
    }

    static bool IsNear(Slot place, Rect near) =>
        !new Rect(place.LocalPosition - place.Pivot * place.Size, place.Size).Intersect(near).IsEmpty;

    void GiveCard(Slot place, T item)
    {
        var kind = kindOf(item);
        var card = _idle.TryGetValue(kind, out var idle) && idle.TryPop(out var used) ? used : kind.Create();
        (place.Card, place.Kind) = (place.Add(card), kind);
        card.Inset = 0;
        card.Active = true;
        place.IsTied = true;
        kind.Show(card, item);
    }

    void TakeBack(Slot place)
    {
        if (place is not { Card: { } card, Kind: { } kind }) return;
        place.Release();
        card.Active = false;
        place.Card = null;
        if (!_idle.TryGetValue(kind, out var idle)) _idle[kind] = idle = new();
        idle.Push(card);
    }

    sealed class Slot : View
    {
        public View? Card { get; set; }
        public CardKind<T>? Kind { get; set; }

        /// <summary>Whether the card is still connected to the item that it shows.</summary>
        public bool IsTied { get; set; }

        public void Release()
        {
            if (!IsTied) return;
            IsTied = false;
            Kind!.Release?.Invoke(Card!);
        }
    }
}
