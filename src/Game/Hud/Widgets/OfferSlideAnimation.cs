using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows one card at a time. The card changes by itself after a while, and when the player swipes to either side.</summary>
public sealed class OfferSlideAnimation : View, IDragged, IUpdated
{
    public const float TurnSeconds = 6, SwipeLength = 30;
    const float SlideSeconds = 0.3f;

    /// <summary>How far a card slides. A sliding card still lies below a pointer that rests on the middle, so that a click is not lost.</summary>
    const float SlideLength = 0.4f * OfferView.CardSize;

    const int Forward = 1, Backward = -1;

    readonly OfferViewModel _binder = new();
    IReadOnlyList<WidgetOfferModel> _cards = [];
    OfferView _leaving;
    int _index;
    float _sinceTurn;
    bool _isDragged, _hasSwiped;

    public OfferSlideAnimation()
    {
        Size = new(OfferView.CardSize);
        Front = Add(new OfferView(Corner.Right) { Active = false });
        _leaving = Add(new OfferView(Corner.Right) { Active = false });
        Front.Button.IsExpected = _leaving.Button.IsExpected = true;
    }

    public OfferView Front { get; private set; }

    bool CanTurn => _cards.Count > 1;

    /// <summary>Whether the player is about to click the card. It then stays, so that the click opens what he has seen.</summary>
    bool IsPressed => Front.Button.State is ControlState.Pressed;

    public void SetContent(IReadOnlyList<WidgetOfferModel> cards)
    {
        int pressed = IsPressed ? cards.ToList().FindIndex(card => card.Widget == Front.Widget) : -1;
        _cards = cards;
        if (cards.Count == 0) ShowNothing();
        else if (pressed < 0) Turn(Forward);
        else Bind(pressed);
    }

    public void Update(FrameTime time)
    {
        _sinceTurn += time.Delta;
        if (CanTurn && !_isDragged && !IsPressed && _sinceTurn >= TurnSeconds) Turn(Forward);
    }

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

    /// <summary>Changes the card. Only the card in front is bound: the other card keeps its last picture while it leaves.</summary>
    void Turn(int direction)
    {
        _binder.Unbind();
        (Front, _leaving) = (_leaving, Front);
        Front.Active = true;
        Front.SiblingIndex = int.MaxValue;
        Bind((Math.Min(_index, _cards.Count - 1) + direction + _cards.Count) % _cards.Count);
        Slide(Front, from: direction, to: 0);
        Slide(_leaving, from: 0, to: -direction);
    }

    void Bind(int index)
    {
        _sinceTurn = 0;
        _index = index;
        _binder.Unbind();
        _binder.Setup(_cards[index], Front).Bind();
    }

    /// <summary>
    /// Slides a card from one place to another. At 0 the card rests in the middle; at 1 and -1 it has faded away to the right and to the left.
    /// </summary>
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
