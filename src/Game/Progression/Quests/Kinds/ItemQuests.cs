namespace Ostrevia.Game;

/// <summary>Counts the items that the player gets. The rewards of new levels do not count.</summary>
public class CollectGameQuest(Entity entity, IInventoryEventsDispatcher inventoryEvents) : GameQuest(entity)
{
    public override void Subscribe() => inventoryEvents.OnItemAdd += Count;
    public override void Unsubscribe() => inventoryEvents.OnItemAdd -= Count;

    void Count(Entity item, int count, IFlowContext context)
    {
        if (context is not NewLevelContext) TryAddProgress(item.Id, count);
    }
}

/// <summary>Counts the items that the player gets, and also those that he already has.</summary>
public sealed class CollectGameQuestWithStorage(Entity entity, IInventoryService inventory, IInventoryEventsDispatcher inventoryEvents)
    : CollectGameQuest(entity, inventoryEvents)
{
    public override void Activate()
    {
        foreach (var task in Tasks) TryRaiseProgress(task, inventory.GetItemCount(task.Id));
    }
}
