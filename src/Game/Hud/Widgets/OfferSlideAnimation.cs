using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows one large card at a time. The player changes the card with a swipe to either side. While the pointer is not near, the card also
/// changes by itself. The next two cards stand beside the large card as small pictures.
/// </summary>
public sealed class OfferSlideAnimation : View, IDragged, IUpdated
{
    public const float TurnSeconds = 6, SwipeLength = 30;
    const float SlideSeconds = 0.3f, SlideLength = 70;
    const int Forward = 1, Backward = -1;

    /// <summary>
    /// How long it takes a player to notice that the card has changed by itself, in seconds. A tap within this time is meant for the previous
    /// card.
    /// </summary>
    const float NoticeSeconds = 0.4f;

    /// <summary>The distance at which the pointer counts as near, in points.</summary>
    const float Nearness = 200;

    public readonly WaitingOfferView[] Waiting = [new(Corner.TopRight), new(Corner.BottomRight)];

    readonly OfferViewModel _binder = new();
    IReadOnlyList<WidgetOfferModel> _cards = [];
    List<IWidget> _seen = [];
    OfferView _leaving;
    int _index;
    float _sinceTurn;
    bool _isDragged, _hasSwiped;

    public OfferSlideAnimation()
    {
        Size = new(OfferView.CardSize);
        for (int i = 0; i < Waiting.Length; i++)
        {
            int place = i + 1;
            Add(Waiting[i]).Button.Clicked += () => Open(place);
        }

        Front = Add(new OfferView(Corner.Right) { Active = false });
        _leaving = Add(new OfferView(Corner.Right) { Active = false });
    }

    public OfferView Front { get; private set; }

    bool CanTurn => _cards.Count > 1;
    bool IsPointerNear => Root is { } root && ScreenBounds.Grow(Nearness).Contains(root.Pointer.Position);

    public void SetContent(IReadOnlyList<WidgetOfferModel> cards)
    {
        var seen = GetWidgetsInView();
        _cards = cards;
        foreach (var card in cards) card.Button.Setup(() => Open(0));
        int kept = IsPointerNear ? cards.ToList().FindIndex(card => card.Widget == Front.Widget) : -1;
        if (cards.Count == 0) ShowNothing();
        else if (kept < 0) Turn(Forward);
        else Keep(kept);
        _seen = seen;
    }

    public void Update(FrameTime time)
    {
        _sinceTurn += time.Delta;
        if (CanTurn && !_isDragged && _sinceTurn >= TurnSeconds && !IsPointerNear) TurnByItself();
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
        _seen = [];
        Turn(toLeft > 0 ? Forward : Backward);
    }

    public void DragEnded(Pointer pointer)
    {
        _isDragged = false;
        _sinceTurn = 0;
    }

    /// <param name="place">0 for the card in front; 1 and 2 for the small pictures</param>
    void Open(int place)
    {
        var shown = GetWidgetsInView();
        var meant = _sinceTurn < NoticeSeconds && place < _seen.Count ? _seen[place] : shown.ElementAtOrDefault(place);
        if (_cards.Any(card => card.Widget == meant)) meant!.OnButtonClick();
    }

    List<IWidget> GetWidgetsInView() =>
        [.. Enumerable.Range(0, Math.Min(_cards.Count, 1 + Waiting.Length)).Select(place => _cards[(_index + place) % _cards.Count].Widget)];

    void ShowNothing()
    {
        _index = 0;
        _binder.Unbind();
        Front.Active = false;
        _leaving.Active = false;
        ShowWaiting();
    }

    void TurnByItself()
    {
        _seen = GetWidgetsInView();
        Turn(Forward);
    }

    /// <summary>Changes the card. Only the card in front is bound: the other card keeps its last picture while it leaves.</summary>
    void Turn(int direction)
    {
        _index = Math.Min(_index, _cards.Count - 1);
        _binder.Unbind();
        (Front, _leaving) = (_leaving, Front);
        Front.Active = true;
        Front.SiblingIndex = int.MaxValue;
        Keep((_index + direction + _cards.Count) % _cards.Count);
        Slide(Front, from: direction, to: 0);
        Slide(_leaving, from: 0, to: -direction);
    }

    /// <summary>Shows a card in the view that is already in front, without a movement.</summary>
    void Keep(int index)
    {
        _sinceTurn = 0;
        _index = index;
        _binder.Unbind();
        _binder.Setup(_cards[index], Front).Bind();
        ShowWaiting();
    }

    void ShowWaiting()
    {
        for (int ahead = 1; ahead <= Waiting.Length; ahead++)
            Waiting[ahead - 1].Show(ahead < _cards.Count ? _cards[(_index + ahead) % _cards.Count] : null);

        // The name of the large card stands beyond the small pictures, so that it does not cover them.
        Front.NameGap = NamedPicture.UsualNameGap + (CanTurn ? WaitingOfferView.Reach : 0);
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

/// <summary>A small picture of a card that waits for its turn.</summary>
public sealed class WaitingOfferView : NamedPicture
{
    /// <summary>How far the picture reaches beyond the edge of the large card, in points.</summary>
    public const float Reach = Gap + Side;

    const float Side = 44, Gap = 8;

    public readonly Button Button;

    readonly Image _background = new() { Inset = 0, KeepsProportions = false };
    readonly Image _icon = new() { Inset = 7 };

    /// <param name="corner">the corner of the large card beside which the picture stands; one of the two corners on the right</param>
    public WaitingOfferView(Vector2 corner) : base(Corner.Right)
    {
        Active = false;
        At = corner;
        Pivot = corner with { X = 0 };
        Position = new(Gap, 0);
        Size = new(Side);
        Button = Add(new Button(_background, _icon) { Inset = 0 });
    }

    public void Show(WidgetOfferModel? card)
    {
        Active = card is not null;
        if (card is null) return;
        Caption.Text = card.Caption;
        _background.Picture = Assets.Picture(card.Widget.BackgroundPath);
        _icon.Picture = Assets.Picture(card.Widget.IconPath);
    }
}
