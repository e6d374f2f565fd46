namespace Ostrevia.Game;

/// <summary>Takes the price of an upgrade that a store card offers. The caller then starts the upgrade.</summary>
public interface IUpgradeBuildingBuyComponentAssistant
{
    /// <summary>True when the card offers the next level of some building.</summary>
    bool CanBuy(StorePage.StorePageItem item);

    /// <summary>True when paid. Otherwise nothing is taken, and the player is told which items, money or electricity are missing.</summary>
    bool Buy(StorePage.StorePageItem item, int storeId, Action? closeShopWindow, Action? showShopWindow);
}
