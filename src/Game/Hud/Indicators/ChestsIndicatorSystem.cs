namespace Ostrevia.Game;

/// <summary>Shows the badge with a gift on each kind of chest that the player has, and on the button that opens the chests.</summary>
public sealed class ChestsIndicatorSystem(
    IIndicatorSystem indicators,
    IIndicatorChains chains,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IDb db) : IndicatorRaiser
{
    protected override void Activate()
    {
        var chests = db.GetEntitiesByTagId(GameConst.CHEST_TAG_ID);
        chains.AddAnyActive("Chests main chain", chests.Select(chest => IndicatorID.ForChest(chest.Id)), IndicatorID.ChestHud);
        chests.ForEach(Check);
        inventoryEvents.OnItemCountChanged += item =>
        {
            if (item.HasTag(GameConst.CHEST_TAG_ID)) Check(item);
        };
    }

    void Check(Entity chest)
    {
        if (inventory.GetItemCount(chest) > 0) indicators.Raise(IndicatorID.ForChest(chest.Id), IndicatorType.GiftIndicator);
        else indicators.Acknowledge(IndicatorID.ForChest(chest.Id), IndicatorType.GiftIndicator);
    }
}
