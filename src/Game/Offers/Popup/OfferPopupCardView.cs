/*
 * Draws one page of the offer popup as a coloured card and connects it to the page's model. The
 * card builds its whole tree once, in the constructor, and showing a page then only fills in and
 * switches parts: either a row of packs with a button each, or a large picture beside a sheet with
 * one button. The binder calls Show first, which settles what is visible, and then binds what
 * reacts or changes: the item cells, the buttons and the remaining time. Both steps skip a button
 * or timer that the model lacks, so they must keep testing the same conditions.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows an offer on a background in the colour of the offer. The card has a large picture and a sheet with the goods and the price, or several
/// packs with a price each.
/// </summary>
public sealed class OfferPopupCardView : Button
{
    /// <summary>
    /// The popup window gives its paged scroll view this size too, so that one page is one card.
    /// </summary>
    public static readonly Vector2 CardSize = new(1280, 780);

    /// <summary>
    /// ArtCentre depends on this width. The padding leaves 1280 - 72 = 1208 points, and the sheet
    /// and the spacing of 20 leave 488 for the picture. Its middle is at 36 + 244 = 280, which is
    /// 360 left of the card's middle at 640.
    /// </summary>
    const float SheetWidth = 700;

    /// <summary>The middle of the large picture, in points from the middle of the card.</summary>
    const float ArtCentre = -360;

    /// <summary>
    /// The number of views made in advance for packs and for kit goods. The loops pair views with
    /// goods by Zip, so anything beyond the third gets no view.
    /// </summary>
    const int MostGoods = 3;

    public readonly BankButtonView Buy = new(92);
    public readonly OfferPopupPackView[] Packs = [.. Enumerable.Range(0, MostGoods).Select(_ => new OfferPopupPackView())];
    public readonly PoolViewProvider<ItemCell> Items;
    public readonly Label TimeLeft = new("", new(26, TextWeight.Black) { Colour = Colour.White, Wraps = false });

    readonly Label _caption = new("", OnColour(62, 12) with { Wraps = false }) { Narrows = true, Height = 84 };
    readonly Label _packsDescription = new("", OnColour(28, 7));
    readonly Label _description = new("", new(28, TextWeight.Bold) { Align = TextAlign.Centre });
    readonly Image _art = new() { Inset = new(44, 40, 44, 40) };
    readonly Spinner _shine = new(Lights.Glory) { At = Corner.Middle, Size = new(1500), Speed = 6, Opacity = 0.5f, TakesTaps = false };
    readonly LuggageTag _ribbon = new() { At = Corner.TopLeft, Position = new(60, 18), Scale = new(1.2f) };
    readonly LuggageTag _sale = new() { At = Corner.TopRight, Position = new(-10, -10), Scale = new(1.7f), Rotation = 8 };
    readonly BankGoodsPicture _goodsPicture = new(margin: 14, markMargin: 0) { Size = new(200) };
    readonly BankGoodsText _goodsText = new(countSize: 66, TextAlign.Left);
    readonly BankGoodsView[] _kitGoods = [.. Enumerable.Range(0, MostGoods).Select(_ => new BankGoodsView(120, isRow: false))];
    readonly Row _timer, _goods, _items, _kitRow, _packs, _single;
    readonly Column _face, _kit;

    public OfferPopupCardView()
    {
        Size = CardSize;
        PressedScale = 1;
        HasSound = false;
        Stretch = true;

        var clock = new Image(Assets.Picture("symbol_time")) { Size = new(30), Tint = Palette.Amber };
        _timer = new Row(clock, TimeLeft)
        {
            Surface = Marks.Count, At = Corner.Bottom, Position = new(0, -24), Height = 52, Padding = new(18, 0, 22, 0), Spacing = 10,
        };

        _goods = new Row(_goodsPicture, _goodsText) { Surface = Backgrounds.Well(24), Padding = new(16, 36, 32, 36), Spacing = 16, Align = Corner.Middle };
        _items = new Row { Spacing = 10, Align = Corner.Middle };
        // The pool puts its cells into the row, so the row must exist first.
        Items = new(_items, () => new ItemCell(zoom: 1.15f));
        _kitRow = new Row([.. _kitGoods]) { Spacing = 10, Align = Corner.Middle, Stretch = true };
        _kit = new Column(Labels.Heading("text_offer_all_in_one", TextAlign.Centre), _kitRow)
        {
            Padding = new(16, 14, 16, 20),
            Spacing = 6,
            Stretch = true,
            Align = Corner.Middle,
        };

        var picture = new View { Grow = 1 };
        picture.Add(_art, _sale);
        // The three share one place on the sheet, and ShowSheet decides which of them is active.
        var contents = new Box(_goods, _items, _kit) { Grow = 1, Stretch = true };
        var sheet = new Column(_description, contents, Buy) { Surface = Backgrounds.Paper(28), Width = SheetWidth, Padding = 28, Spacing = 16, Stretch = true };
        _single = new Row(picture, sheet) { Grow = 1, Spacing = 20, Stretch = true };
        _packs = new Row([.. Packs]) { Grow = 1, Spacing = 28, Align = Corner.Middle, Stretch = true };

        var heading = new Box(_caption) { Padding = new(200, 0), Stretch = true };
        // The light is 1500 points wide and the card 1280, so it is clipped, 9 points inside the
        // card's edge.
        var withinEdge = new View { Inset = 9, Floats = true, Clips = true };
        withinEdge.Add(_shine);
        _face = Add(new Column(withinEdge, heading, _packsDescription, _single, _packs, _ribbon, _timer)
        {
            Padding = new(36, 30, 36, 36), Spacing = 18, Stretch = true,
        });
    }

    /// <summary>
    /// Whether the card is in front. A card at the edge of the screen is one large button: a tap on it turns the page, and never buys something
    /// that is only half visible.
    /// </summary>
    public bool IsInFront { set => _face.TakesTaps = value; }

    /// <summary>The page that is shown at present.</summary>
    public OfferPopupCardModel? Page { get; private set; }

    /// <summary>
    /// Sets the parts that depend on the page, including those to hide, so that nothing remains
    /// from a page shown earlier. The text of the remaining time is left to the binder.
    /// </summary>
    public void Show(OfferPopupCardModel page)
    {
        Page = page;
        var card = page.Card;
        bool isMulti = page.VisualType is OfferAdVisualType.MultiOfferPopup;
        var colours = page.Offer.BackgroundTypeContainer;
        _face.Surface = isMulti || page.VisualType is OfferAdVisualType.AllInOneKitOffer ? colours.ShiningCard : colours.PopupCard;
        _shine.Tint = colours.ShineColor;
        // With several packs there is no large picture, so the light moves from behind it to the
        // middle of the card.
        _shine.Position = new(isMulti ? 0 : ArtCentre, 0);
        _caption.Text = card.Caption;
        _ribbon.Show(card.Ribbon.Text, card.Ribbon.Colour);
        _timer.Active = card.Timer is not null;
        _packsDescription.ShowOrHide(isMulti ? card.Description : null);
        _packs.Active = isMulti;
        _packs.ShowFirst(card.Parts.Count);
        _single.Active = !isMulti;
        if (!isMulti) ShowSheet(page);
    }

    void ShowSheet(OfferPopupCardModel page)
    {
        var card = page.Card;
        _art.Picture = card.Art;
        _sale.Show(card.Sale, TagColour.Green);
        _description.Text = card.Description;
        Buy.Active = card.Button is not null;

        _kit.Active = page.VisualType is OfferAdVisualType.AllInOneKitOffer;
        _kit.Surface = page.Offer.BackgroundTypeContainer.Border;
        _kitRow.ShowFirst(card.Goods.Count);
        foreach (var (view, goods) in _kitGoods.Zip(card.Goods))
        {
            // Keeps the row about equally wide: 3 * 198 + 2 * 10 = 614 points for three goods, 2 *
            // 290 + 10 = 590 for two.
            view.Width = card.Goods.Count == MostGoods ? 198 : 290;
            view.Show(goods);
        }

        // The builder lists items only for a pack with more than one. A drop of two items shows
        // two cells here, while a drop of one leaves the list empty and falls through to the
        // single picture below.
        _items.Active = page.Items.CollectionElements.Count > 0;
        _goods.Active = !_kit.Active && !_items.Active && card.Goods.Count > 0;
        // Reading Goods[0] below relies on this return, because an active _goods implies at least
        // one entry.
        if (!_goods.Active) return;
        // The mark is removed here because the tag on the large picture shows the card's mark.
        _goodsPicture.Show(card.Goods[0] with { Sale = "" });
        _goodsText.Show(card.Goods[0]);
    }

    /// <summary>
    /// Static, because the field initializers call it and cannot use instance members.
    /// </summary>
    static TextStyle OnColour(float size, float outline) =>
        new(size, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = outline, Align = TextAlign.Centre };
}

/// <summary>Shows one of the packs of an offer that sells them one by one.</summary>
public sealed class OfferPopupPackView : Column
{
    public readonly BankButtonView Buy = new();

    readonly BankGoodsPicture _picture = new(margin: 24, markMargin: 0) { Grow = 1 };
    readonly BankGoodsText _text = new(countSize: 54);
    readonly LuggageTag _ribbon = new() { At = Corner.TopLeft, Position = new(18, -18) };

    public OfferPopupPackView()
    {
        Surface = Backgrounds.Paper(28);
        // Three packs with two gaps take 3 * 370 + 2 * 28 = 1166 of the 1208 points inside the
        // card's padding.
        Width = 370;
        Padding = new(22, 20, 22, 24);
        Spacing = 12;
        Stretch = true;
        Add(_picture, _text, Buy, _ribbon);
    }

    /// <summary>
    /// The pack must have at least one entry in Goods, since the first is read unchecked.
    /// </summary>
    public void Show(BankCardModel pack)
    {
        _picture.Show(pack.Goods[0]);
        _text.Show(pack.Goods[0]);
        _ribbon.Show(pack.Ribbon.Text, pack.Ribbon.Colour);
        Buy.Active = pack.Button is not null;
    }
}

public sealed class OfferPopupCardViewModel : ZCViewBinder<OfferPopupCardModel, OfferPopupCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        var card = Model.Card;
        View.Show(Model);
        List<IZCBinder> binders = [new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Items, View.Items), .. BindButton(card, View.Buy)];
        // The change of the seconds is just the signal; the text comes ready from the timer.
        // Without a timer, Show has already hidden the row.
        if (card.Timer is { } timer) binders.Add(new IntBinder(timer.Seconds, _ => View.TimeLeft.Text = timer.Text));
        foreach (var (pack, view) in card.Parts.Zip(View.Packs))
        {
            view.Show(pack);
            binders.AddRange(BindButton(pack, view.Buy));
        }

        return binders;
    }

    /// <summary>
    /// Connects one press to two receivers: the page's Followed and the button's own action. The
    /// packs of a multi offer share the Followed of their page. A card without a button yields no
    /// binders, and Show hides its view.
    /// </summary>
    IZCBinder[] BindButton(BankCardModel card, BankButtonView view) =>
        card.Button is { } button ? [new ButtonBinder(view.Button, Model.Followed), new BankButtonViewModel().Setup(button, view)] : [];
}
