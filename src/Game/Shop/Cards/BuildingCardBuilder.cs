using static Ostrevia.Game.StorePage;

namespace Ostrevia.Game;

/// <summary>Describes the shop's card of a new building, of a building's next level, of a stand, or of a section of the terminal.</summary>
public sealed class BuildingCardBuilder(
    CardContents contents,
    PriceButtons prices,
    BuildingDelivery delivery,
    ShopBuyController buyController,
    IUpgradeBuildingBuyComponentAssistant upgrades,
    UpgradeSites sites,
    ITerminalSectionsSystem sections,
    IInventoryService inventory,
    ILocalizationService texts,
    IMessageService messages)
{
    public CardContent Describe(MainShopModel shop, StorePageItem offer)
    {
        var building = offer.GoodsGameItem;
        var shown = GetShown(offer);
        var card = contents.OfBuilding(shown, delivery.GetLimits(building), isUpgrade: upgrades.CanBuy(offer));
        if (sites.Find(building) is { } site)
            return card with { BuyButton = contents.ShowMe(() => Show(shop, site)), OnInfo = _ => Show(shop, site) };

        if (HasLevels(building)) card = card with { OnInfo = _ => OpenUpgradeWindow(shop, offer) };
        card = contents.WithLock(card, shown, required => shop.ShowItem(required));
        return card.IsLocked || card.Limits is { IsReached: true } ? card : WithPrice(card, shop, offer);
    }

    /// <summary>
    /// Returns the entity that the card shows. For a section of the terminal, this is the section at the terminal's present level, since the
    /// player gets that one.
    /// </summary>
    Entity GetShown(StorePageItem offer) => sections.TryGetUpgradeCandidate(offer.GoodsGameItem, out var section) ? section : offer.GoodsGameItem;

    /// <summary>Adds the price. If the player lacks items for a level, a tap on the price opens the window that lists them.</summary>
    CardContent WithPrice(CardContent card, MainShopModel shop, StorePageItem offer)
    {
        var price = prices.Of(shop, offer);
        if (inventory.CanTakeItems(offer.GoodsGameItem.GetConstructionItems())) return card with { BuyButton = price };
        return card with
        {
            LockedText = texts.Localize("text_items_required"),
            BuyButton = HasLevels(offer.GoodsGameItem) ? price with { OnClick = _ => OpenUpgradeWindow(shop, offer) } : price,
        };
    }

    void Show(MainShopModel shop, KeyObject site)
    {
        shop.CloseWindow();
        sites.Show(site);
    }

    void OpenUpgradeWindow(MainShopModel shop, StorePageItem offer) =>
        messages.SendMessage(new UpgradeBuildingInfoWindowMessage(GetShown(offer), GetShown(offer), offer.CurrencyGameItem, offer.Count)
        {
            OnFindButtonClick = shop.CloseWindow,
            OnInfoButtonRedirect = shop.CloseWindow,
            OnUpgradeButtonClick = button => buyController.Buy(shop, offer, button),
        });

    static bool HasLevels(Entity building) =>
        building.GetUpgrade() is not null
        || building.Get<Building>()!.Level > 1
        || building.Id is GameConst.RESERVE_HANGAR_LEVEL_1_ID or GameConst.RESERVE_GARAGE_LEVEL_1_ID;
}
