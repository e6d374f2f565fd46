namespace Ostrevia.Game;

/// <summary>Takes chests out of the inventory and puts in what they hold; buys them, too.</summary>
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
    /// <summary>What the player has got, each thing once. Null when there are fewer chests: then nothing has changed.</summary>
    public List<IInventoryItem>? TryOpen(Entity chest, int count)
    {
        if (!inventoryService.CanTakeItem(chest, count)) return null;

        // A roll may fail. It must not cost the chests, so they are taken after it.
        var rolled = Enumerable.Range(0, count).SelectMany(_ => dropProviderService.GetRolledDropItems(chest)).ToList();
        var context = new ChestFlowContext();
        inventoryService.TryTakeItem(chest, count, context);
        var received = dropSystem.Receive(rolled.ConvertToListItem(), context).FindAll(item => item.Count > 0);
        uiSoundsSystem.PlayChestOpen();
        return [.. received.GroupBy(item => item.Entity).Select(same => new InventoryItem(same.Key, same.Sum(item => item.Count)))];
    }

    /// <summary>What a chest costs in the main shop; null when it is not sold there, or not yet to this player.</summary>
    public StorePage.StorePageItem? GetPrice(Entity chest) => conditions.CheckAccessibilityConditions(chest) ? db.GetMainStorePageItem(chest.Id) : null;

    /// <summary>Adds one chest for its price, or tells the player that the money is short.</summary>
    public void Buy(StorePage.StorePageItem offer, Action onBought) => messageService.ConfirmSpending(offer.CurrencyGameItem, offer.Count, () =>
    {
        if (!till.TryPay(offer)) return;
        inventoryService.AddItem(offer.GoodsGameItem, 1, Till.Purchase);
        onBought();
    });
}
