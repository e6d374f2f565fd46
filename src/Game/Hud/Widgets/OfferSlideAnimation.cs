using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A carousel that shows one card at a time. It turns with a swipe to either side, and by itself while the pointer is away.</summary>
public sealed class OfferSlideAnimation : View, IDragged, IHovered, IUpdated
{
    public const float TurnSeconds = 6, SwipeLength = 30;
    const float SlideSeconds = 0.3f, SlideLength = 70;
    const int Forward = 1, Backward = -1;

    readonly OfferViewModel _binder = new();
    IReadOnlyList<WidgetOfferModel> _cards = [];
    OfferView _leaving;
    int _index;
    float _sinceTurn;
    bool _isDragged, _isHovered, _hasSwiped;

    public OfferSlideAnimation()
    {
        Size = new(OfferView.CardSize);
        Front = Add(new OfferView(Corner.Right) { Active = false });
        _leaving = Add(new OfferView(Corner.Right) { Active = false });
    }

    public OfferView Front { get; private set; }

    bool CanTurn => _cards.Count > 1;

    public void SetContent(IReadOnlyList<WidgetOfferModel> cards)
    {
        _cards = cards;
        if (cards.Count > 0) Turn(Forward);
        else ShowNothing();
    }

    public void Update(FrameTime time)
    {
        if (!CanTurn || _isDragged || _isHovered) return;
        _sinceTurn += time.Delta;
        if (_sinceTurn >= TurnSeconds) Turn(Forward);
    }

    public void PointerEntered(Pointer pointer) => _isHovered = true;

    public void PointerLeft(Pointer pointer) => _isHovered = false;

    public bool TakesDrag(Vector2 way) => CanTurn;

    public void DragBegan(Pointer pointer)
    {
        _isDragged = true;
        _hasSwiped = false;
    }

    public void Dragged(Pointer pointer)
    {
        float toLeft = pointer.PressedAt.X - pointer.Position.X;
        if (!CanTurn || _hasSwiped || Math.Abs(toLeft) < SwipeLength) return;
        _hasSwiped = true;
        Turn(toLeft > 0 ? Forward : Backward);
    }

    public void DragEnded(Pointer pointer)
    {
        _isDragged = false;
        _sinceTurn = 0;
    }

    void ShowNothing()
    {
        _index = 0;
        _binder.Unbind();
        Front.Active = false;
        _leaving.Active = false;
    }

    /// <summary>Only the front card is bound: the other keeps its last picture while it leaves.</summary>
    void Turn(int direction)
    {
        _sinceTurn = 0;
        _index = Math.Min(_index, _cards.Count - 1);
        _index = (_index + direction + _cards.Count) % _cards.Count;
        _binder.Unbind();
        (Front, _leaving) = (_leaving, Front);
        Front.Active = true;
        Front.SiblingIndex = int.MaxValue;
        _binder.Setup(_cards[_index], Front).Bind();
        Slide(Front, from: direction, to: 0);
        Slide(_leaving, from: 0, to: -direction);
    }

    /// <summary>At 0 a card rests in the middle; at 1 and -1 it has faded away to the right and to the left.</summary>
    void Slide(OfferView card, float from, float to)
    {
        void Place(float away)
        {
            card.Position = new(away * SlideLength, 0);
            card.Opacity = 1 - Math.Abs(away);
        }

        card.TakesTaps = to == 0;
        Stage?.Tweens.KillAll(card);
        Place(from);
        Stage?.Tweens.To(() => from, Place, to, SlideSeconds).On(card).OnKill(() => Place(to));
    }
}
