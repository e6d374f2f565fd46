using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What large and small cards have in common: a picture with marks, the name, and the buttons.</summary>
public abstract class ShopCardView : Ticket
{
    const float PictureInset = 10;

    public readonly IndicatorView Indicator = new() { Position = new(-8, -8) };
    public readonly CardHighlight Highlight;

    readonly Label _caption;
    readonly Button _info = Buttons.Info();
    readonly Image _rarity = new() { At = Corner.Top, Height = 20 };
    readonly Label _count = new("", OnPicture);
    readonly Box _countPill;

    protected ShopCardView(Vector2 size, float pictureHeight, float stubHeight, Label caption, TextButton buyButton)
        : base(size, pictureHeight, stubHeight)
    {
        _caption = caption;
        BuyButton = buyButton;
        Highlight = new(this);
        _info.At = Corner.TopRight;
        _info.Position = new(-10, -10);
        _countPill = new Box(_count) { Surface = Marks.Count, At = Corner.BottomRight, Position = new(-10, 10), Height = 38, Padding = new(14, 0) };
        OverPicture = new View { Inset = new(PictureInset, PictureInset, PictureInset, size.Y - PictureInset - pictureHeight) };
        OverPicture.Add(_rarity, _countPill, _info);
        Add(OverPicture, Indicator);
        Face.Add(_caption);

        // Both actions read the content only at the click, since the view may show another card by then.
        _info.Action = () => Content?.OnInfo?.Invoke(_info);
        BuyButton.Action = Buy;
    }

    public TextButton BuyButton { get; }

    /// <summary>The view at which an arrow points, whichever button the card has.</summary>
    public virtual View ButtonPlace => BuyButton;

    public CardContent? Content
    {
        get;
        set
        {
            field = value;
            if (value is not null) Show(value);
        }
    }

    protected static TextStyle OnPicture { get; } = new(23, TextWeight.Black) { Colour = Colour.White, Wraps = false };

    /// <summary>A view that is as large as the picture.</summary>
    protected View OverPicture { get; }

    /// <summary>Shows a card. Every value has to be set, since the view may have shown another card before.</summary>
    protected virtual void Show(CardContent card)
    {
        ShowPicture(card);
        _caption.Text = card.Caption;
        _rarity.ShowOrHide(card.Rarity is { } rarity ? Cards.Tab((Rarity)rarity) : null);
        _count.Text = $"× {card.Count.Grouped()}";
        _countPill.Active = card.Count > 1;
        _info.Active = card.OnInfo is not null;

        BuyButton.Active = card.BuyButton is not null;
        if (card.BuyButton is not { } button) return;
        BuyButton.Colour = button.Colour;
        BuyButton.Text = button.Text;
        BuyButton.Icon = button.Icon;
        BuyButton.RightIcon = button.RightIcon;
    }

    /// <summary>
    /// Does what the button offers. A purchase may change the action of the button. The second click of a double click is then ignored, since
    /// the player did not mean the new action.
    /// </summary>
    void Buy()
    {
        string text = BuyButton.Text;
        Content?.BuyButton?.OnClick(BuyButton);
        if (BuyButton.Text != text) BuyButton.IgnoreSecondClick();
    }

    void ShowPicture(CardContent card)
    {
        // A warm colour would look muddy in the shadow of a locked card, so the sky is blue then.
        var sky = card.IsLocked ? SkyColour.Blue : card.Background;
        var emptySky = Scenery.Of(Backgrounds.Nothing, sky);
        var picture = card.Icon is null ? emptySky : Scenery.Of(card.Icon, sky, card.IconShare);

        Node? above = Parent;
        while (above is not null and not ShopWindow) above = above.Parent;
        if (above is ShopWindow window) window.Pictures.Show(Picture, picture, emptySky);
        else Picture.Picture = picture;
    }
}

/// <summary>Marks a card to which the player was led: an amber ring flashes around it, and stays.</summary>
public sealed class CardHighlight : UIAnimation
{
    readonly View _ring;

    public CardHighlight(View card) : base(card) =>
        _ring = card.Add(new View { Inset = 0, Surface = Backgrounds.Ring(), Opacity = 0, TakesTaps = false });

    protected override bool Repeats => true;

    protected override Motion In(int count)
    {
        _ring.Opacity = 0;
        return _ring.FadeTo(1, 0.3f).Eased(Eases.InOutSine).Looped(5, backAndForth: true);
    }

    protected override Motion Out() => _ring.FadeTo(0, 0);
}

public class ShopCardViewModel<TView> : ZCViewBinder<ShopCardModel, TView> where TView : ShopCardView
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Indicator.Active = Model.Indicator is not null;
        return
        [
            new ValueBinder<CardContent?>(Model.Content, content => View.Content = content),
            new IndicatorViewBinder(Model.Indicator, View.Indicator),
            new UIAnimationBinder(Model.CardAnimation, View.Highlight),
            new UiViewRectTransformBinder(Model.BuyButtonRectTransform, View.ButtonPlace),
        ];
    }
}
