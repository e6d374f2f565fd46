/*
 * Turns an IBankCard into the model that a card view shows. Build picks the way by the type of the
 * card: packs and gifts are made here, offers are passed on to OfferCardBuilder, and another type
 * gives null. A replaced pack goes through BuildPack like a plain one, and then gets the timer and
 * the indicator of its offer. The models carry callbacks, which lead to the bank service for a
 * pack and to AddReward for a gift.
 */
namespace Ostrevia.Game;

/// <summary>Decides what the cards of the bank's own packs and gifts show.</summary>
public sealed class BankWindowCardBuilder(
    BankGoodsBuilder goods,
    OfferCardBuilder offers,
    BankProductCatalog catalog,
    IBankService bank,
    IDropSystem drops,
    IADSButtonProvider videos,
    IIndicatorUISystem indicators,
    IMessageService messages,
    ITimeService time,
    ILocalizationService texts)
{
    /// <summary>Creates the model of a card. Null when the card has nothing to give, or when its pack names no product.</summary>
    public BankCardModel? Build(IBankCard card) => card switch
    {
        BankStorePageItemOfferCard replaced => BuildReplacedPack(replaced),
        BankStorePageItemCard pack => BuildPack(pack.PageItem, offer: null),
        AdsCard gift => BuildGift(gift),
        OfferCard offer => offers.Build(offer.Offer, offer.Behavior),
        MultipleOfferCard several => offers.BuildMultipleOfferCard(several.Offer),
        _ => null,
    };

    /// <summary>
    /// Null from BuildPack is passed on. Otherwise the finished pack is copied, and only the timer
    /// and the indicator are replaced.
    /// </summary>
    BankCardModel? BuildReplacedPack(BankStorePageItemOfferCard card) =>
        BuildPack(card.PageItem, card.Offer.OfferEntity) is not { } pack ? null : pack with
        {
            Timer = card.TimerVisibility ? new(card.Offer.LeftTime, texts) : null,
            Indicator = indicators.GetModel(IndicatorID.ForBankOffer(card.Offer.OfferEntity)),
        };

    BankCardModel? BuildPack(BankStorePageMetaBeh.BankStorePageItem item, Entity? offer)
    {
        // The first item is needed as well as the product, since its name stands in when NameKey
        // is empty. A pack with an empty Drop therefore gives no card.
        if (catalog.Find(item.InappEntity) is not { } product || BankGoodsBuilder.GetFirstItem(item.GoodsGameItem) is not { } first) return null;
        var button = new BankButtonModel();
        button.SetProduct(product, item.DefaultPrice, texts, () => bank.Buy(item.InappEntity));
        var pack = goods.OfPack(item.GoodsGameItem, item.GoodsGameItemCount, item.Sale, item.Description, item.DescriptionKey, offer);
        // The pack's own name becomes the caption, while the name within Goods is replaced, so
        // that the text under the picture names the content.
        return new(BankCardLayout.Pack, pack.Name, new BackgroundTypeContainer(item.CardBackgroundType).Card)
        {
            Ribbon = RibbonModel.Of(item.RibbonType, texts),
            Goods = [pack with { Name = item.NameKey == "" ? first.LocalizeName(texts) : texts.Localize(item.NameKey) }],
            Product = product,
            Button = button,
        };
    }

    /// <summary>
    /// Creates the card of a gift. The card shows the number that the player really gets, even if its record names another one.
    /// </summary>
    BankCardModel? BuildGift(AdsCard card)
    {
        var record = card.Behavior;
        // The list pattern fails on null and on an empty list alike. Only the first item counts:
        // its picture, its count and the reward all come from this one DropItem.
        if (record.GoodsGameItem?.Get<Drop>()?.Items is not [var gift, ..]) return null;
        return new(BankCardLayout.Pack, texts.Localize(record.Title), new BackgroundTypeContainer(record.CardBackgroundType).Card)
        {
            Ribbon = RibbonModel.Of(record.RibbonType, texts),
            Goods = [goods.OfPack(record.GoodsGameItem, gift.Count) with { Icon = gift.GameItem.GetPicture() }],
            Video = new(new(card.AdvPlace, gift.GameItem, gift.Count), () => AddReward(gift), videos, time, texts),
        };
    }

    void AddReward(DropItem gift)
    {
        // The gift is the same DropItem that BuildGift put on the card, so the number given
        // matches the number shown.
        drops.Celebrate(new([gift]), new WatchADContext());
        messages.SendMessage(new UpdateBankWindowMessage());
    }
}
