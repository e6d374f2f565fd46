namespace Ostrevia.Game;

/// <summary>Takes the price of an upgrade that the shop offers. The caller then starts the upgrade.</summary>
public interface IUpgradeBuildingBuyComponentAssistant
{
    /// <summary>
    /// Whether the item of the shop is an upgrade: a building that takes the place of another one. The city need not have that other building.
    /// </summary>
    bool CanBuy(StorePage.StorePageItem item);

    /// <summary>
    /// Finds the first building that can be upgraded to this level now. Null when there is none, or when all of them are under construction or
    /// being upgraded.
    /// </summary>
    UpgradeBuildingComponent? FindUpgradable(Entity nextLevel);

    /// <summary>Whether there are buildings for this level, but all of them are under construction or being upgraded.</summary>
    bool AreAllSites(Entity nextLevel);

    /// <summary>
    /// Takes the price. False when something is missing for the upgrade: nothing is then taken, and the player is told what. The caller must
    /// make sure that the city has a building that can be upgraded now.
    /// </summary>
    bool Buy(StorePage.StorePageItem item, int storeId, Action? closeShopWindow, Action? showShopWindow);
}

public sealed class UpgradeBuildingBuyComponentAssistant(
    IUpgradeCache upgradeCache,
    ICityParamsConsumptionLimit consumptionLimit,
    BuildingServices services) : IUpgradeBuildingBuyComponentAssistant
{
    public bool CanBuy(StorePage.StorePageItem item) => upgradeCache.Contains(item.GoodsGameItem.Id);

    public UpgradeBuildingComponent? FindUpgradable(Entity nextLevel) =>
        GetUpgrades(nextLevel).Find(upgrade => !services.Components.IsSite(upgrade.KeyObject));

    public bool AreAllSites(Entity nextLevel) => GetUpgrades(nextLevel).Count > 0 && FindUpgradable(nextLevel) is null;

    public bool Buy(StorePage.StorePageItem item, int storeId, Action? closeShopWindow, Action? showShopWindow)
    {
        var nextLevel = item.GoodsGameItem;

        // The upgrade takes these items later, when it starts. So they must still be there after the price was paid.
        var items = nextLevel.GetConstructionItems();
        if (!services.Till.Check(items, closeShopWindow)) return false;
        if (!services.Till.Check([.. items, new InventoryItem(item.CurrencyGameItem, item.Count)])) return false;

        if (consumptionLimit.FindLack(nextLevel, replaced: nextLevel.GetPrevUpgrade()) is { } lack)
        {
            services.Messages.SendMessage(new LimitedConsumptionMessage(lack, closeShopWindow, showShopWindow));
            return false;
        }

        return services.Till.TryPay(item, new BuyInStoreContext(storeId));
    }

    List<UpgradeBuildingComponent> GetUpgrades(Entity nextLevel) =>
        services.Components.GetAllComponentsOfType<UpgradeBuildingComponent>().FindAll(upgrade => upgrade.UpgradeTarget == nextLevel);
}

public static class UpgradeBuildingBuyComponentAssistantRegister
{
    public static void AddUpgradeBuildingBuyComponentAssistant(this ServicesSystem services) =>
        services.Add<IUpgradeBuildingBuyComponentAssistant, UpgradeBuildingBuyComponentAssistant>();
}
