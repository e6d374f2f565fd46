using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A carousel that shows one card at a time. It turns with a swipe to either side, and by itself unless the pointer is on it.
/// The next two cards wait beside it in small, so that nobody has to wait for a turn.
/// </summary>
public sealed class OfferSlideAnimation : View, IDragged, IHovered, IUpdated
{
    public const float TurnSeconds = 6, SwipeLength = 30;
    const float SlideSeconds = 0.3f, SlideLength = 70;
    const int Forward = 1, Backward = -1;

    public readonly WaitingOfferView[] Waiting = [new(Corner.TopRight), new(Corner.BottomRight)];

    readonly OfferViewModel _binder = new();
    IReadOnlyList<WidgetOfferModel> _cards = [];
    OfferView _leaving;
    int _index;
    float _sinceTurn;
    bool _isDragged, _hasSwiped, _isHovered;

    public OfferSlideAnimation()
    {
        Size = new(OfferView.CardSize);
        foreach (var card in Waiting) Add(card);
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
        ShowWaiting();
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
        ShowWaiting();
    }

    void ShowWaiting()
    {
        for (int ahead = 1; ahead <= Waiting.Length; ahead++)
            Waiting[ahead - 1].Show(ahead < _cards.Count ? _cards[(_index + ahead) % _cards.Count].Widget : null);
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

/// <summary>The picture of a card that is not in front. A tap does what a tap on the card does.</summary>
public sealed class WaitingOfferView : Button
{
    const float Side = 44, Gap = 8;

    readonly Image _background = new() { Inset = 0, KeepsProportions = false };
    readonly Image _icon = new() { Inset = 7 };

    /// <param name="corner">of the carousel, on its right edge</param>
    public WaitingOfferView(Vector2 corner)
    {
        Active = false;
        At = corner;
        Pivot = corner with { X = 0 };
        Position = new(Gap, 0);
        Size = new(Side);
        Add(_background, _icon);
        Clicked += () => Widget?.OnButtonClick();
    }

    public IWidget? Widget { get; private set; }

    public void Show(IWidget? widget)
    {
        Widget = widget;
        Active = widget is not null;
        if (widget is null) return;
        _background.Picture = Assets.Picture(widget.BackgroundPath);
        _icon.Picture = Assets.Picture(widget.IconPath);
    }
}
