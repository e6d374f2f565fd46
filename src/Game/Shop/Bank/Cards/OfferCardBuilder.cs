/*
 * Builds card models for offers from their card records. Build and BuildMultipleOfferCard both
 * start from BuildSale or a bare model, add the timer and the indicator in WithOffer, and then
 * fill in the rest by copying the record. BuildSale also connects the price button to the till,
 * and the optional onBought callback runs from there. The GetGoods overloads translate each kind
 * of record into packs, in the order in which the views expect them.
 */
namespace Ostrevia.Game;

/// <summary>Decides what the card of a running offer shows in the bank. The offer popup makes most of its pages from these cards.</summary>
public sealed class OfferCardBuilder(
    BankGoodsBuilder goods,
    BankProductCatalog catalog,
    BankTill till,
    IExpansionsSystem expansions,
    IIndicatorUISystem indicators,
    IMessageService messages,
    ILocalizationService texts)
{
    /// <summary>
    /// The kind of record decides on the layout and the goods. The common parts are made first, so
    /// a case only names what differs; a plain card keeps the Pack layout from BuildSale, and an
    /// unlisted kind of record comes back without goods.
    /// </summary>
    public BankCardModel Build(IOffer offer, OfferCardRecord record, Action? onBought = null)
    {
        var entity = offer.OfferEntity;
        var card = WithOffer(offer, record, BuildSale(entity, record, onBought));
        return record switch
        {
            OfferCardMetaBeh plain => card with { Goods = [GetGoods(plain, entity)] },
            OfferPairCardMetaBeh pair => card with
            {
                Layout = BankCardLayout.Pair,
                Art = Assets.Picture(pair.Art) ?? entity.GetPicture(),
                Sale = pair.Sale,
                Goods = GetGoods(pair),
            },
            OfferDoubleCardMetaBeh two => card with { Layout = BankCardLayout.Double, Goods = GetGoods(two, entity) },
            OfferTripleCardMetaBeh three => card with { Layout = BankCardLayout.Triple, Goods = GetGoods(three, entity) },
            OfferArtCardMetaBeh art => card with
            {
                Layout = BankCardLayout.Art,
                Art = Assets.Picture(art.Art == "" ? entity.GetBigSpriteResourceName() : art.Art),
                Description = texts.Localize(art.DescriptionCard),
                Button = card.Button ?? CreateLandButton(),
            },
            _ => card,
        };
    }

    /// <summary>
    /// Creates the card of an offer that sells its packs one by one. Null when all packs were bought, and for every other kind of offer.
    /// </summary>
    /// <param name="onBought">is called after one of the packs was bought</param>
    public BankCardModel? BuildMultipleOfferCard(IOffer offer, Action? onBought = null)
    {
        // Null covers three cases: no MultiOfferComponent, no list, and an empty list. Otherwise
        // the first active part leads: its record gives the title and the timer's visibility for
        // the whole card.
        if (offer.GetComponent<MultiOfferComponent>()?.GetActiveInApps() is not [var first, ..] parts) return null;
        var leading = first.Get<OfferCardMetaBeh>()!;
        // This changes the offer's own container, not a new one as in BuildSale. It has to run
        // before ShiningCard and ShineColor are read, so that both belong to the part that leads
        // now.
        offer.BackgroundTypeContainer.Update(first);
        var card = new BankCardModel(BankCardLayout.Multi, texts.Localize(leading.Title), offer.BackgroundTypeContainer.ShiningCard);
        return WithOffer(offer, leading, card) with
        {
            Parts = parts.ConvertAll(BuildPart),
            Shine = offer.BackgroundTypeContainer.ShineColor,
        };

        // A part becomes a small card of its own, with its own product and price. Its caption is
        // emptied because the card around it has one, and the timer and the indicator are added
        // only to that outer card. The info button reports the whole offer, not the part.
        BankCardModel BuildPart(Entity part)
        {
            var record = part.Get<OfferCardMetaBeh>()!;
            var sale = BuildSale(part, record, onBought, onPressed: () => messages.SendMessage(new InGameAdCompleteSessionMessage()));
            return sale with { Caption = "", Goods = [GetGoods(record, offer.OfferEntity)] };
        }
    }

    /// <summary>Creates a card with its caption, colour, ribbon and price, but without goods.</summary>
    BankCardModel BuildSale(Entity seller, OfferCardRecord record, Action? onBought, Action? onPressed = null)
    {
        // The caption, colour and ribbon do not depend on the product, so they are set before it
        // is looked up.
        var card = new BankCardModel(BankCardLayout.Pack, texts.Localize(record.Title), new BackgroundTypeContainer(record.CardBackgroundType).Card)
        {
            Ribbon = RibbonModel.Of(record.RibbonType, texts),
        };
        // Without a product the card has no button, but it is still returned. Build relies on
        // this: an art card without a button gets the one from CreateLandButton.
        if (catalog.Find(seller.Get<InnapEntityMetaBeh>()?.InnapEntity) is not { } product) return card;

        var button = new BankButtonModel();
        button.SetProduct(product, record.DefaultPrice, texts, () =>
        {
            // onPressed runs at each press, before the till is asked. onBought runs only when
            // till.Buy returns true.
            onPressed?.Invoke();
            if (till.Buy(product.Entity)) onBought?.Invoke();
        });
        return card with { Product = product, Button = button };
    }

    /// <summary>
    /// Works on a copy, as records do with "with". A null timer makes the view hide its timer pill.
    /// </summary>
    BankCardModel WithOffer(IOffer offer, OfferCardRecord record, BankCardModel card) => card with
    {
        Timer = record.TimerVisibility ? new(offer.LeftTime, texts) : null,
        Indicator = indicators.GetModel(IndicatorID.ForBankOffer(offer.OfferEntity)),
    };

    /// <summary>
    /// Makes the button for an art card that sells nothing itself. It leads to the purchase of land
    /// instead.
    /// </summary>
    BankButtonModel CreateLandButton()
    {
        var button = new BankButtonModel();
        button.SetRedirect(texts, () =>
        {
            // The bank is told to close in both cases, before the window for the land or the toast
            // is requested. The tile is used only when the search succeeds.
            messages.SendMessage(new CloseBankWindowMessage());
            if (expansions.TryGetRandomExpansionForBuying(out var tile)) expansions.TryShowExpandWindow(tile);
            else messages.SendMessage(new ToastMessage(texts.Localize("text_offer_all_land_bought")));
        });
        return button;
    }

    BankGoodsModel GetGoods(OfferCardMetaBeh card, Entity offer) =>
        goods.OfPack(card.GoodsGameItem, card.GoodsGameItemCount, card.Sale, card.ItemDescription, card.ItemDescriptionKey, offer);

    /// <summary>
    /// No sale text is passed, since the pair has one mark for the whole card, which Build sets. No
    /// offer is passed either, so asking about one of these packs does not raise the event for the
    /// offer.
    /// </summary>
    BankGoodsModel[] GetGoods(OfferPairCardMetaBeh card) =>
    [
        goods.OfPack(card.LeftGoodsGameItem, card.LeftGoodsGameItemCount, "", card.LeftDescription, card.LeftDescriptionKey),
        goods.OfPack(card.RightGoodsGameItem, card.RightGoodsGameItemCount, "", card.RightDescription, card.RightDescriptionKey),
    ];

    /// <summary>
    /// The order counts: OfferRowsCardView matches packs and rows by position, so the top pack has
    /// to come first.
    /// </summary>
    BankGoodsModel[] GetGoods(OfferDoubleCardMetaBeh card, Entity offer) =>
    [
        goods.OfPack(card.TopGoodsGameItem, card.TopGoodsGameItemCount, card.TopSale, card.TopDescription, card.TopDescriptionKey, offer),
        goods.OfPack(card.BottomGoodsGameItem, card.BottomGoodsGameItemCount, card.BottomSale, card.BottomDescription, card.BottomDescriptionKey, offer),
    ];

    /// <summary>
    /// The first pack lands in the large view on the left, the second and third in the rows beside
    /// it, because the triple view lists its main view before the rows.
    /// </summary>
    BankGoodsModel[] GetGoods(OfferTripleCardMetaBeh card, Entity offer) =>
    [
        goods.OfPack(card.FirstGoodsGameItem, card.FirstGoodsGameItemCount, card.FirstSale, card.FirstDescription, card.FirstDescriptionKey, offer),
        goods.OfPack(card.SecondGoodsGameItem, card.SecondGoodsGameItemCount, card.SecondSale, card.SecondDescription, card.SecondDescriptionKey, offer),
        goods.OfPack(card.ThirdGoodsGameItem, card.ThirdGoodsGameItemCount, card.ThirdSale, card.ThirdDescription, card.ThirdDescriptionKey, offer),
    ];
}
