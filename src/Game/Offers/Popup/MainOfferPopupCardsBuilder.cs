namespace Ostrevia.Game;

public enum OfferAdVisualType { OfferPopup, PageReplacementOffer, MultiOfferPopup, TriggerOfferForBuilding, AllInOneKitOffer }

/// <summary>A page of the offer popup.</summary>
/// <param name="Card">the caption, the goods, the ribbon, the time and the price, as in the bank</param>
public sealed record OfferPopupCardModel(Offer Offer, OfferAdVisualType VisualType, BankCardModel Card)
{
    /// <summary>The contents of a pack with more than one thing in it.</summary>
    public ObservableCollection<ItemModel> Items { get; } = new();

    /// <summary>
    /// Called when the player presses a button with a price or a button that leads him elsewhere, even if he then buys nothing.
    /// </summary>
    public UIViewButtonReceiver Followed { get; } = new();
}

/// <summary>Creates the pages of the popup.</summary>
public sealed class MainOfferPopupCardsBuilder(OfferCardBuilder bankCards, ILocalizationService texts, IMessageService messages)
{
    /// <summary>Creates the page of an offer. The first kind of page that fits is taken. Some offers, such as gifts, have no page.</summary>
    public OfferPopupCardModel? GetOfferCard(Offer offer, Action onBought) =>
        BuildPack(offer, onBought)
        ?? BuildPageReplacement(offer, onRedirect: null)
        ?? BuildShortage(offer)
        ?? BuildMulti(offer, onBought)
        ?? BuildKit<OfferDoubleCardMetaBeh>(offer, onBought)
        ?? BuildKit<OfferTripleCardMetaBeh>(offer, onBought);

    /// <summary>Creates the page for a popup that shows only this offer. Every offer that sells something has such a page.</summary>
    public OfferPopupCardModel? GetWindowCard(Offer offer, Action onBought, Action onRedirect) =>
        BuildMulti(offer, onBought)
        ?? BuildPack(offer, onBought)
        ?? BuildKit<OfferPairCardMetaBeh>(offer, onBought)
        ?? BuildKit<OfferDoubleCardMetaBeh>(offer, onBought)
        ?? BuildKit<OfferTripleCardMetaBeh>(offer, onBought)
        ?? BuildArt(offer, onBought)
        ?? BuildPageReplacement(offer, onRedirect);

    OfferPopupCardModel? BuildPack(Offer offer, Action onBought)
    {
        if (offer.OfferEntity.Get<OfferCardMetaBeh>() is not { } record) return null;
        var card = bankCards.Build(offer, record, onBought);
        var pack = card.Goods[0];
        var contents = pack with { Icon = BankGoodsBuilder.GetFirstItem(record.GoodsGameItem)?.GetPicture() };
        var page = Describe(offer, OfferAdVisualType.OfferPopup, card with { Art = pack.Icon, Sale = record.Sale, Goods = [contents] });
        if (record.GoodsGameItem?.Get<Drop>()?.Items is { Count: > 1 } items)
            foreach (var item in items) page.Items.Add(new ItemModel().Setup(item.GameItem, item.Count, texts, messages));
        return page;
    }

    /// <summary>Creates the page of an offer that changes a page of the bank. The button of the card opens that page of the bank.</summary>
    OfferPopupCardModel? BuildPageReplacement(Offer offer, Action? onRedirect)
    {
        var entity = offer.OfferEntity;
        if (entity.Get<OfferBankPageReplacementMetaBeh>() is not { } record) return null;
        var bankPage = (BankPageType)record.BankPage.Id;
        var showMe = new BankButtonModel();
        showMe.SetRedirect(texts, () =>
        {
            onRedirect?.Invoke();
            messages.SendMessage(new OpenBankWindowMessage(bankPage, entity.Id));
        });
        showMe.Setup(texts.Localize(GameConst.BTN_SHOW_ME));

        var money = Assets.Picture(bankPage is BankPageType.Coins ? "Icon_Currency_Soft_Art" : "Icon_Currency_Hard_Art");
        var promise = new BankGoodsModel(money, texts.Localize("text_offer_bank_purchases"), texts.Localize("text_offer_x2"));
        var card = Promise(offer, promise, record.TimerVisibility) with { Button = showMe, Ribbon = RibbonModel.Of(RibbonType.X2Yellow, texts) };
        return Describe(offer, OfferAdVisualType.PageReplacementOffer, card);
    }

    /// <summary>
    /// Creates a page without a button, for an offer that helps when building materials are missing. This page is never shown: the content
    /// build makes sure that such an offer also has a pack, and the page of the pack is taken first.
    /// </summary>
    OfferPopupCardModel? BuildShortage(Offer offer)
    {
        if (offer.OfferEntity.Get<TriggerMetaBeh>() is not { TriggerType: TriggerTypes.NotEnoughConstructionItems }) return null;
        var promise = new BankGoodsModel(null, texts.Localize("text_offer_instant_build_desc"), texts.Localize("text_offer_instant_build"));
        var card = Promise(offer, promise, hasTimer: true) with { Description = texts.Localize("text_offer_not_enough_items") };
        return new(offer, OfferAdVisualType.TriggerOfferForBuilding, card);
    }

    OfferPopupCardModel? BuildMulti(Offer offer, Action onBought) => bankCards.BuildMultipleOfferCard(offer, onBought) is { } card
        ? Describe(offer, OfferAdVisualType.MultiOfferPopup, card with { Caption = offer.OfferEntity.LocalizeName(texts) })
        : null;

    OfferPopupCardModel? BuildKit<TRecord>(Offer offer, Action onBought) where TRecord : OfferCardRecord
    {
        if (offer.OfferEntity.Get<TRecord>() is not { } record) return null;
        var card = bankCards.Build(offer, record, onBought);

        // An offer without a mark such as "-30%" shows the mark of its first pack.
        return Describe(offer, OfferAdVisualType.AllInOneKitOffer, card with
        {
            Art = card.Art ?? offer.OfferEntity.GetBigPicture(),
            Sale = card.Sale == "" ? card.Goods[0].Sale : card.Sale,
            Goods = [.. card.Goods.Select(pack => pack with { Sale = "" })],
        });
    }

    OfferPopupCardModel? BuildArt(Offer offer, Action onBought) => offer.OfferEntity.Get<OfferArtCardMetaBeh>() is { } record
        ? Describe(offer, OfferAdVisualType.OfferPopup, bankCards.Build(offer, record, onBought))
        : null;

    /// <summary>Creates a card that sells nothing itself.</summary>
    BankCardModel Promise(Offer offer, BankGoodsModel promise, bool hasTimer) =>
        new(BankCardLayout.Pack, offer.OfferEntity.LocalizeName(texts), offer.BackgroundTypeContainer.PopupCard)
        {
            Art = offer.OfferEntity.GetBigPicture(),
            Goods = [promise],
            Timer = hasTimer ? new(offer.LeftTime, texts) : null,
        };

    OfferPopupCardModel Describe(Offer offer, OfferAdVisualType kind, BankCardModel card)
    {
        var page = new OfferPopupCardModel(offer, kind, card with { Description = offer.OfferEntity.LocalizeDescription(texts) });
        page.Followed.Setup(() => messages.SendMessage(new InGameAdCompleteSessionMessage()));
        return page;
    }
}
