/*
 * Builds the bank's window and binds it to its model. The window maps each card model to a kind,
 * which joins a size with a way to create the view; KindOf makes that choice from the layout.
 * BankWindowViewModel connects the page buttons, the counters, the cards and the scroll position.
 * The list of cards feeds two binders, one for the row and one for the notice that is shown when
 * the list is empty.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows the pages of the bank on the left, and the cards of the open page in a row.</summary>
public sealed class BankWindow : WindowView
{
    /// <summary>
    /// Used twice: as the space between pages and cards, and as the left overhang of the scroll
    /// area, so the two have to stay equal.
    /// </summary>
    const float PagesGap = 24;

    /// <summary>
    /// The size is given apart from the function that creates the view, so it is known without a
    /// view. It has to be the size that the view's constructor uses, hence the shared constants.
    /// </summary>
    static readonly CardKind<BankCardModel>
        Pack = Kind(PackCardView.CardSize, () => new PackCardView()),
        Pair = Kind(OfferPairCardView.CardSize, () => new OfferPairCardView()),
        Double = Kind(OfferRowsCardView.DoubleSize, OfferRowsCardView.CreateDouble),
        Triple = Kind(OfferRowsCardView.TripleSize, OfferRowsCardView.CreateTriple),
        Art = Kind(OfferArtCardView.CardSize, () => new OfferArtCardView());

    /// <summary>
    /// The kinds of cards for offers that sell their packs one by one. The first kind has room for one pack, the second for two, and so on.
    /// </summary>
    static readonly CardKind<BankCardModel>[] Multi =
        [.. Enumerable.Range(1, MultiOfferCardView.MostParts).Select(parts => Kind(MultiOfferCardView.SizeFor(parts), () => new MultiOfferCardView(parts)))];

    public readonly CounterStrip ResourcePanel;
    public readonly PoolViewProvider<TabButton> LeftButtons;
    public readonly LongCardRow<BankCardModel> Cards = new(KindOf);
    public readonly Column EmptyContent;

    public BankWindow() : this(new CounterStrip()) { }

    /// <summary>
    /// The strip is needed both by the frame, in the call to the base constructor, and by the
    /// field. The public constructor creates it and passes it in, so that both get the same one.
    /// </summary>
    BankWindow(CounterStrip counters) : base(Frames.FullScreen("title_showcase", Backdrops.EveningSky, counters))
    {
        ResourcePanel = counters;
        var pages = new Column
        {
            Surface = Backgrounds.Paper(30), Size = new(304, BankCardView.CardHeight), Padding = 12, Spacing = 10, Stretch = true, Align = Corner.Top,
        };
        LeftButtons = new(pages, () => new TabButton(isLine: true));

        var gift = new Image(Assets.Picture(EntityExtension.SmallIcon((int)BankPageType.Action))) { Size = new(128) };
        EmptyContent = new Column(gift, Labels.Heading("text_no_offers", TextAlign.Centre))
        {
            Surface = Backgrounds.Paper(30), At = Corner.Middle, Position = new(0, 40), Padding = new(56, 40), Spacing = 16, Align = Corner.Middle,
        };
        Cards.Height = BankCardView.CardHeight + 44;
        Cards.Scroll.Overhang = Cards.Scroll.Overhang with { Left = PagesGap };
        // The notice lies within the card row, so it is centred there and not over the whole
        // window.
        Cards.Add(EmptyContent);
        Body.Add(new Row(pages, Cards) { Spacing = PagesGap, Align = Corner.Top, Padding = new(0, 16, 0, 0) });
    }

    /// <summary>
    /// The number of parts selects the kind: 2 parts give index 1, and 5 parts give Min(5, 3) - 1 =
    /// 2, the widest kind. There has to be at least one part, which holds because
    /// BuildMultipleOfferCard returns null for none. A layout not listed is shown as a pack.
    /// </summary>
    static CardKind<BankCardModel> KindOf(BankCardModel card) => card.Layout switch
    {
        BankCardLayout.Pair => Pair,
        BankCardLayout.Double => Double,
        BankCardLayout.Triple => Triple,
        BankCardLayout.Art => Art,
        BankCardLayout.Multi => Multi[Math.Min(card.Parts.Count, Multi.Length) - 1],
        _ => Pack,
    };

    static CardKind<BankCardModel> Kind(Vector2 size, Func<BankCardView> create) =>
        BoundCards.Kind<BankCardModel, BankCardView, BankCardViewModel>(size, create);
}

public sealed class BankWindowViewModel : ZCViewBinder<BankWindowModel, BankWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<ShopToggleModel, TabButton, ShopToggleViewModel>(Model.LeftButtons, View.LeftButtons),
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new LongListBinder<BankCardModel>(Model.Cards, View.Cards.List),
        new ValueBinder<IReadOnlyList<BankCardModel>>(Model.Cards, cards => View.EmptyContent.Active = cards.Count == 0),
        new ScrollPositionBinder(Model.CardScrollVector, View.Cards.Scroll),
        new ValueBinder<int?>(Model.CardScroll, ScrollTo),
    ];

    /// <summary>
    /// Null means that no card is to be scrolled to.
    /// </summary>
    void ScrollTo(int? card)
    {
        if (card is not { } wanted) return;
        // The layout is brought up to date first, so that Centre works with the present places of
        // the cards, even if they have just changed.
        View.LayOutNow();
        View.Cards.Centre(wanted);
    }
}
