using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows large cards side by side in front of the dark city. The player turns the pages by dragging, with the wheel, with the dots, with the
/// arrow keys, or with a tap on a card at the edge of the screen.
/// </summary>
public sealed class OfferPopupV2Window : WindowView, IUpdated
{
    const float Gap = 60, DotsHeight = 56;

    public readonly PoolViewProvider<OfferPopupCardView> Cards;
    public readonly PagedScrollView Pages;

    public OfferPopupV2Window() : base(MakeFrame())
    {
        var row = new Row { Spacing = Gap };
        Cards = new(row, MakeCard);

        // Parts of the neighbouring cards are visible at the edges of the screen.
        Pages = new PagedScrollView(row) { Size = OfferPopupCardView.CardSize, Overhang = new(2000, 40, 2000, 40) };
        Body.Add(Pages, new Box(new PageDots(Pages)) { Height = DotsHeight });
        CloseButton.At = Corner.TopRight;
        CloseButton.Position = new(-22, -22);
        Body.Add(CloseButton);
    }

    public void Update(FrameTime time)
    {
        for (int page = 0; page < Cards.Cards.Count; page++) Cards.Cards[page].IsInFront = page == Pages.Page;
        if (Root is not { Keyboard: var keyboard } || !Visible) return;
        if (keyboard.IsPressed(Key.Left)) Pages.SlideTo(Pages.Page - 1);
        if (keyboard.IsPressed(Key.Right)) Pages.SlideTo(Pages.Page + 1);
    }

    OfferPopupCardView MakeCard()
    {
        var card = new OfferPopupCardView();
        card.Action = () => Pages.SlideTo(Cards.Cards.TakeWhile(other => other != card).Count());
        return card;
    }

    static Frame MakeFrame()
    {
        var dusk = Frames.Dusk();
        var body = new Column { At = Corner.Middle, Spacing = 24 };
        var whole = new View { Inset = 0 };
        whole.Add(dusk, body);
        var frame = new Frame { Inset = 0, Body = body, Animation = new OfferPopupWindowAnimationComponent(whole, body, dusk) };
        dusk.Add(new Button { Inset = 0, PressedScale = 1, HasSound = false }).Action = frame.Close.Press;
        frame.Add(whole);
        return frame;
    }
}

/// <summary>
/// Lets the window fade in. When the window closes, it flies to the offers on the main screen, where the player finds the offer again.
/// </summary>
public sealed class OfferPopupWindowAnimationComponent(View group, View window, View background) : WindowAnimationComponent(group, ShowDuration)
{
    const float ShowDuration = 0.2f, HideDuration = 0.3f;

    /// <summary>The place to which the window flies, in points from the upper right corner of the screen.</summary>
    static readonly Vector2 Target = new(-120, -260);

    bool _isHiding;

    public override void Show(Action? onComplete = null)
    {
        _isHiding = false;
        Duration = ShowDuration;
        base.Show(onComplete);
    }

    public override void Hide(Action? onComplete = null)
    {
        _isHiding = true;
        Duration = HideDuration;
        base.Hide(onComplete);
    }

    protected override void Place(float part)
    {
        background.Active = !_isHiding;
        View.Opacity = _isHiding ? 1 : part;
        window.Scale = new(_isHiding ? part : 1);
        window.Position = _isHiding ? (1 - part) * (View.Size / 2 + Target) : Vector2.Zero;
    }
}

public sealed class OfferPopupV2WindowViewModel : ZCViewBinder<BaseOfferPopupV2WindowModel, OfferPopupV2Window>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<OfferPopupCardModel, OfferPopupCardView, OfferPopupCardViewModel>(Model.Cards, View.Cards),
        new IntBinder(Model.CardScroll, View.Pages.ShowPage),
        new HorizontalSnapScrollBinder(View.Pages, Model.HorizontalSnapScroll),
    ];
}
