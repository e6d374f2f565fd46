namespace Ostrevia.Game;

/// <summary>
/// Marks each thing that arrives in the warehouse, and also its page, its tab and the button of the warehouse. All marks disappear when the
/// player closes the warehouse. The mark of a single thing also disappears when he presses the info button of its card, or has none of it left.
/// </summary>
public sealed class WarehouseIndicatorsSystem(
    IIndicatorSystem indicators,
    IIndicatorChains chains,
    WarehouseSettings settings,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IWarehouseInvocator window,
    IDb db) : IndicatorRaiser
{
    protected override void Activate()
    {
        AddChains();
        inventoryEvents.OnItemAdd += (item, count, _) =>
        {
            // The item may be missing even after this event: a full storage takes nothing, and a thing that was bought for a purpose may
            // already be used up.
            bool hasCome = count > 0 && inventory.GetItemCount(item) > 0;
            if (hasCome && settings.CheckEntity(item)) indicators.Raise(IndicatorID.ForItem(item));
        };
        inventoryEvents.OnRemoveLastItem += Acknowledge;
        window.OnEntityInformed += Acknowledge;
        window.OnWindowClosed += () => indicators.AcknowledgeAll(db.GetEntities().Where(settings.CheckEntity).Select(IndicatorID.ForItem));
    }

    void Acknowledge(Entity item) => indicators.Acknowledge(IndicatorID.ForItem(item));

    void AddChains()
    {
        foreach (var page in settings.Settings)
        {
            var items = db.GetEntities().Where(page.Marks).Select(IndicatorID.ForItem);
            chains.AddAnyActive($"Warehouse Chain category {page.PageId}", items, IndicatorID.ForItemWarehouseStorePage(page.PageId));
        }

        foreach (var tab in db.GetEntitiesById(GameConst.WAREHOUSE_ID).GetGroup())
        {
            var pages = tab.GetGroup().Select(page => IndicatorID.ForItemWarehouseStorePage(page.Id));
            chains.AddAnyActive($"Warehouse tab page {tab.Id}", pages, IndicatorID.ForItemWarehouseStoreTab(tab.Id));
        }

        chains.AddAnyActive("Warehouse Chain", settings.Settings.Select(page => IndicatorID.ForItemWarehouseStorePage(page.PageId)), IndicatorID.Warehouse);
    }
}
