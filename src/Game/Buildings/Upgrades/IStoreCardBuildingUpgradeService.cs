namespace Ostrevia.Game;

/// <summary>Sells the next level of a building and starts the work, both for the shop and for the building's own window.</summary>
public interface IStoreCardBuildingUpgradeService
{
    /// <summary>Buys an upgrade. True when it was paid and has begun. Otherwise it costs nothing, and the player is told why.</summary>
    /// <param name="building">
    /// the building to upgrade; when this is null, the first suitable building that is not under construction is upgraded
    /// </param>
    /// <param name="closeShopWindow">
    /// is called when the player goes to look for a missing item, and when a popup says that the city lacks inhabitants or electricity
    /// </param>
    /// <param name="showShopWindow">is called when the player cancels the popup about inhabitants or electricity</param>
    bool TryBuy(StorePage.StorePageItem item, int storeId, KeyObject? building = null, Action? closeShopWindow = null, Action? showShopWindow = null);
}
