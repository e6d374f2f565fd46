namespace Ostrevia.Game;

/// <summary>Opens chests: takes them out of the inventory, and adds their contents. This class also buys chests.</summary>
public sealed class ChestOpenerModel(
    IInventoryService inventoryService,
    IDb db,
    IGameConditionsService conditions,
    IUISoundsSystem uiSoundsSystem,
    IDropProviderService dropProviderService,
    IDropSystem dropSystem,
    IMessageService messageService,
    Till till)
{
    /// <summary>
    /// Opens chests, and returns the contents for which there was room, with equal things added up. Null when the player has too few chests:
    /// nothing changes then.
    /// </summary>
    public List<IInventoryItem>? TryOpen(Entity chest, int count)
    {
        if (!inventoryService.CanTakeItem(chest, count)) return null;

        // The contents are rolled before the chests are taken, since a roll that fails must not cost the chests.
        var rolled = Enumerable.Range(0, count).SelectMany(_ => dropProviderService.GetRolledDropItems(chest)).ToList();
        var context = new ChestFlowContext();
        inventoryService.TryTakeItem(chest, count, context);
        var received = dropSystem.Receive(rolled.ConvertToListItem(), context).FindAll(item => item.Count > 0);
        uiSoundsSystem.PlayChestOpen();
        return [.. received.GroupBy(item => item.Entity).Select(same => new InventoryItem(same.Key, same.Sum(item => item.Count)))];
    }

    /// <summary>
    /// Finds the offer for a chest in the shop. Null when the shop does not sell the chest, or when this player cannot buy it yet.
    /// </summary>
    public StorePage.StorePageItem? GetPrice(Entity chest) => conditions.CheckAccessibilityConditions(chest) ? db.GetMainStorePageItem(chest.Id) : null;

    /// <summary>Buys one chest, or tells the player that he has too little money.</summary>
    public void Buy(StorePage.StorePageItem offer, Action onBought) => messageService.ConfirmSpending(offer.CurrencyGameItem, offer.Count, () =>
    {
        if (!till.TryPay(offer)) return;
        inventoryService.AddItem(offer.GoodsGameItem, 1, Till.Purchase);
        onBought();
    });
}
