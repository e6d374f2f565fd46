using static Ostrevia.Game.StorePage;

namespace Ostrevia.Game;

/// <summary>Creates the cards of the shop. What a card shows depends on the kind of its goods.</summary>
public sealed class ShopCardBuilder(
    CardContents contents,
    BuildingCardBuilder buildings,
    PriceButtons prices,
    IInventoryService inventory,
    IBuffSystem buffs,
    IADSButtonProvider videos,
    ITimeService time,
    ILocalizationService texts,
    IMessageService messages)
{
    /// <summary>Whether goods have a card in the shop. Only buildings, vehicles, chests and boosts do.</summary>
    public bool HasCard(Entity goods) =>
        goods.IsBuilding() || goods.HasBehaviour<Behavior.Transport>() || goods.HasTag(GameConst.CHEST_TAG_ID) || buffs.IsBuff(goods);

    public ShopCardModel Build(MainShopModel shop, StorePageItem offer)
    {
        var goods = offer.GoodsGameItem;
        if (goods.IsBuilding()) return new(goods, () => buildings.Describe(shop, offer));
        if (goods.HasBehaviour<Behavior.Transport>()) return new(goods, () => DescribeVehicle(shop, offer));
        if (goods.HasTag(GameConst.CHEST_TAG_ID)) return new(goods, () => DescribeChest(shop, offer));
        return new BuffCardModel(goods, () => DescribeBuff(shop, offer), buffs, time)
        {
            Video = BuffBuyComponent.GetVideo(offer) is { } video ? new(video, () => buffs.AddBuff(goods), videos, time, texts) : null,
        };
    }

    /// <summary>
    /// Creates the card of fuel, passengers or a collectible item. Nothing in the game uses this method, since the shop sells none of these.
    /// </summary>
    public ShopCardModel BuildSmall(MainShopModel shop, StorePageItem offer) => new(offer.GoodsGameItem, () => DescribeSmall(shop, offer));

    CardContent DescribeSmall(MainShopModel shop, StorePageItem offer)
    {
        var goods = offer.GoodsGameItem;
        var card = contents.WithLock(contents.OfItem(goods), goods);
        return card with
        {
            BuyButton = card.IsLocked ? null : prices.WithoutConfirmation(shop, offer),
            OnInfo = goods.HasTag(GameConst.COLLECTIBLE_ITEM_TAG_ID) ? card.OnInfo : null,
        };
    }

    CardContent DescribeVehicle(MainShopModel shop, StorePageItem offer)
    {
        var card = contents.WithLock(contents.OfVehicle(offer.GoodsGameItem), offer.GoodsGameItem, required => shop.ShowItem(required));
        return card.IsLocked ? card : card with { BuyButton = prices.Of(shop, offer) };
    }

    CardContent DescribeChest(MainShopModel shop, StorePageItem offer)
    {
        var chest = offer.GoodsGameItem;
        var card = contents.WithLock(contents.OfItem(chest), chest);
        return card with
        {
            IconShare = 0.84f,
            Description = chest.LocalizeDescriptionEmptyIfNotExist(texts),
            Parameters = [contents.Line("chest_item_count", $"{chest.Get<Drop>()?.Count ?? 0}", "Ico_Gift")],
            BuyButton = card.IsLocked ? null : prices.Of(shop, offer),
            OnInfo = _ => messages.SendMessage(new ChestPreviewWindow(chest, IsPreview: card.IsLocked)),
        };
    }

    CardContent DescribeBuff(MainShopModel shop, StorePageItem offer)
    {
        bool costsVideo = BuffBuyComponent.GetVideo(offer) is not null;
        var card = contents.OfBuff(
            offer.GoodsGameItem,
            open => costsVideo ? open with { OffersVideo = true } : open with { BuyButton = prices.Of(shop, offer) });
        int held = inventory.GetItemCount(offer.GoodsGameItem);
        return card with { Subtitle = held > 0 ? $"{texts.Localize("text_in_storage")} {held.Grouped()}" : "" };
    }
}

/// <summary>Creates the buttons with prices. They look the same when the player has too little: the purchase tells him what is missing.</summary>
public sealed class PriceButtons(ShopBuyController buyController, ILocalizationService texts)
{
    public CardButton Of(WindowModel shop, StorePageItem offer) => new(
        offer.CurrencyGameItem.GetPriceColour(),
        texts.LocalizeCount(offer.Count),
        button => buyController.BuyWithConfirmation(shop, offer, button),
        offer.CurrencyGameItem.GetPicture());

    public CardButton WithoutConfirmation(WindowModel shop, StorePageItem offer) =>
        Of(shop, offer) with { OnClick = button => buyController.Buy(shop, offer, button) };
}
