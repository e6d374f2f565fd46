namespace Ostrevia.Game;

/// <summary>
/// Shows a dot on each new item of a collection until the player taps the item, claims the collection or closes the window of the collections.
/// Also shows a gift on each complete collection until he has claimed it.
/// </summary>
public sealed class CollectionIndicatorSystem(
    IIndicatorSystem indicators,
    IIndicatorChains chains,
    ICollectionsService collections,
    IInventoryEventsDispatcher inventoryEvents,
    ICollectionInvocator window,
    IDb db) : IndicatorRaiser
{
    protected override void Activate()
    {
        var items = collections.Collections.SelectMany(ItemBadges).ToHashSet();
        AddChains();
        collections.OnCollectionReadyToClaim += ShowGift;
        collections.OnCollectionClaimed += collection =>
        {
            indicators.AcknowledgeAll(ItemBadges(collection));
            ShowGift(collection);
        };
        inventoryEvents.OnItemAdd += (item, _, _) =>
        {
            var badge = IndicatorID.ForCollectableItem(item.Id);
            if (items.Contains(badge)) indicators.Raise(badge);
        };
        window.OnEntityInformed += item => indicators.Acknowledge(IndicatorID.ForCollectableItem(item.Id));
        window.OnWindowClosed += () => indicators.AcknowledgeAll(items);
        foreach (var collection in collections.Collections) ShowGift(collection);
    }

    static IEnumerable<IndicatorID> ItemBadges(Collection collection) =>
        collection.RequireItems.Select(item => IndicatorID.ForCollectableItem(item.GameItem.Id));

    /// <summary>
    /// Shows a gift while the collection can be claimed. If the player has enough items for a second claim, the gift stays after the first one.
    /// </summary>
    void ShowGift(Collection collection)
    {
        var badge = IndicatorID.ForCollectionHidden(collection.Entity.Id);
        if (collection.Completed) indicators.Raise(badge, IndicatorType.GiftIndicator);
        else indicators.Acknowledge(badge, IndicatorType.GiftIndicator);
    }

    void AddChains()
    {
        foreach (var collection in collections.Collections)
        {
            int id = collection.Entity.Id;
            chains.AddAnyActive($"Collection {id} Chain", [IndicatorID.ForCollectionHidden(id), .. ItemBadges(collection)], IndicatorID.ForCollection(id));
        }

        var tabs = db.GetEntitiesByTagId(GameConst.COLLECTION_TAB_TAG_ID).FindAll(tab => tab.Id != GameConst.COLLECTION_TAB_ALL_ID);
        foreach (var tab in tabs)
        {
            var members = tab.GetGroup().Select(collection => IndicatorID.ForCollection(collection.Id));
            chains.AddAnyActive($"Collection tab Chain {tab.Id}", members, IndicatorID.ForCollectionTab(tab.Id));
        }

        chains.AddAnyActive("Collection Main Chain", tabs.Select(tab => IndicatorID.ForCollectionTab(tab.Id)), IndicatorID.Collections);
    }
}
