/*
 * Lays out the cards that have a picture above and texts below. Each constructor puts its picture
 * into OnPicture, under the ribbon and the timer, and its texts into Face. Each Show calls the
 * base first, which sets the parts common to all cards, and then sets its own. A view can be given
 * one card after another, so Show has to overwrite every value, empty ones too.
 */
using System.Numerics;

namespace Ostrevia.Game;

// The views of cards with one large picture, and texts on the paper below it.

/// <summary>Shows one pack that is sold, or that the player gets for watching a video.</summary>
public sealed class PackCardView : BankCardView
{
    public static readonly Vector2 CardSize = new(356, CardHeight);

    readonly BankGoodsPicture _picture = new(margin: 26, markMargin: 14) { Inset = 0 };
    readonly Label _caption = CreateCaption();
    readonly BankGoodsText _text;

    public PackCardView() : this(CardSize, pictureHeight: 430, countSize: 60) { }

    /// <summary>
    /// Lets the same view serve in other sizes. MultiOfferCardView uses it for its parts, with 356
    /// by 660 points, a picture of 340 and a count size of 54.
    /// </summary>
    public PackCardView(Vector2 size, float pictureHeight, float countSize) : base(size, pictureHeight)
    {
        _text = new(countSize);
        OnPicture.Add(_picture);
        Face.Add(_caption, _text);
    }

    /// <summary>
    /// Needs at least one pack in Goods, and shows only the first. An empty caption is hidden
    /// instead of leaving a gap, which matters for the parts of a multiple offer.
    /// </summary>
    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _caption.ShowOrHide(card.Caption);
        _picture.Show(card.Goods[0]);
        _text.Show(card.Goods[0]);
    }
}

/// <summary>Shows two packs side by side under one picture.</summary>
public sealed class OfferPairCardView : BankCardView
{
    public static readonly Vector2 CardSize = new(560, CardHeight);

    readonly Image _art = new() { Inset = 30 };
    readonly LuggageTag _sale = new() { At = Corner.BottomLeft, Position = new(14, 14) };
    readonly Label _caption = CreateCaption();
    /// <summary>
    /// Two texts of 226, the plus sign of 36 and two gaps of 10 make 508, which fits into the
    /// card's width of 560. A change to one of these numbers has to keep the sum below that.
    /// </summary>
    readonly BankGoodsText _first = new(52) { Width = 226 };
    readonly BankGoodsText _second = new(52) { Width = 226 };

    public OfferPairCardView() : base(CardSize, pictureHeight: 430)
    {
        var plus = new Image(Assets.Picture("symbol_plus")) { Size = new(36), Tint = Palette.Good };
        OnPicture.Add(_art, _sale);
        // The row is aligned to the top, and the box of 60 is about as high as a count (52 times
        // 1.1 is 57), so the plus sign stands beside the counts, not beside the names.
        Face.Add(_caption, new Row(_first, new Box(plus) { Height = 60 }, _second) { Spacing = 10, Align = Corner.Top });
    }

    /// <summary>
    /// Needs two packs in Goods, left before right, as OfferCardBuilder delivers them.
    /// </summary>
    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _art.Picture = card.Art;
        _sale.Show(card.Sale, TagColour.Red);
        _caption.Text = card.Caption;
        _first.Show(card.Goods[0]);
        _second.Show(card.Goods[1]);
    }
}

/// <summary>Shows a large picture and a few sentences.</summary>
public sealed class OfferArtCardView : BankCardView
{
    public static readonly Vector2 CardSize = new(760, CardHeight);

    readonly Image _art = new() { Inset = 36 };
    readonly Label _caption = CreateCaption();
    readonly Label _description = new("", new(24, TextWeight.Bold) { Colour = Palette.SecondInk, Align = TextAlign.Centre });

    public OfferArtCardView() : base(CardSize, pictureHeight: 500)
    {
        OnPicture.Add(_art);
        Face.Add(_caption, _description);
    }

    /// <summary>
    /// Goods is not read here, so an art card may come without packs.
    /// </summary>
    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _art.Picture = card.Art;
        _caption.Text = card.Caption;
        _description.Text = card.Description;
    }
}
