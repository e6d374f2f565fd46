namespace Ostrevia.Game;

/// <summary>
/// Tells whoever listens how the inventory changes. Each event comes when the new count stands; a change raises them in
/// this order.
/// </summary>
public interface IInventoryEventsDispatcher
{
    /// <summary>Everything is back from the save. No other event is raised for that.</summary>
    event Action OnInventoryLoaded;

    event Action<Entity> OnItemCountChanged;

    /// <summary>With the difference: below 0 when items were taken.</summary>
    event Action<Entity, int, IFlowContext> OnItemChanged;

    /// <summary>With what found room, which may be nothing.</summary>
    event Action<Entity, int, IFlowContext> OnItemAdd;

    /// <summary>The player had none before.</summary>
    event Action<Entity> OnAddNewItem;

    /// <summary>The player has none left.</summary>
    event Action<Entity> OnRemoveLastItem;

    void DispatchInventoryLoaded();
    void DispatchItemCountChanged(Entity entity);
    void DispatchItemChanged(Entity entity, int amount, IFlowContext context);
    void DispatchItemAdded(Entity entity, int amount, IFlowContext context);
    void DispatchAddNewItem(Entity entity);
    void DispatchRemoveLastItem(Entity entity);
}

public sealed class InventoryEventsDispatcher : IInventoryEventsDispatcher
{
    public event Action? OnInventoryLoaded;
    public event Action<Entity>? OnItemCountChanged;
    public event Action<Entity, int, IFlowContext>? OnItemChanged;
    public event Action<Entity, int, IFlowContext>? OnItemAdd;
    public event Action<Entity>? OnAddNewItem;
    public event Action<Entity>? OnRemoveLastItem;

    public void DispatchInventoryLoaded() => OnInventoryLoaded.CallEach();
    public void DispatchItemCountChanged(Entity entity) => OnItemCountChanged.CallEach(entity);
    public void DispatchItemChanged(Entity entity, int amount, IFlowContext context) => OnItemChanged.CallEach(entity, amount, context);
    public void DispatchItemAdded(Entity entity, int amount, IFlowContext context) => OnItemAdd.CallEach(entity, amount, context);
    public void DispatchAddNewItem(Entity entity) => OnAddNewItem.CallEach(entity);
    public void DispatchRemoveLastItem(Entity entity) => OnRemoveLastItem.CallEach(entity);
}

public static class InventoryEventsDispatcherSystemRegister
{
    public static void AddInventoryEventsDispatcherSystem(this ServicesSystem services) =>
        services.Add<IInventoryEventsDispatcher>(new InventoryEventsDispatcher());
}
