namespace Ostrevia.Game;

/// <summary>Sells the next level of a building and starts the work, for the shop and for the building's own window.</summary>
public interface IStoreCardBuildingUpgradeService
{
    /// <summary>True when the upgrade is paid and has begun. Otherwise it has cost nothing, and the player is told why.</summary>
    /// <param name="building">the one to upgrade; without it the first of the level below at which nobody works</param>
    /// <param name="closeShopWindow">for a popup that leads elsewhere</param>
    /// <param name="showShopWindow">when the player cancels that popup</param>
    bool TryBuy(StorePage.StorePageItem item, int storeId, KeyObject? building = null, Action? closeShopWindow = null, Action? showShopWindow = null);
}
