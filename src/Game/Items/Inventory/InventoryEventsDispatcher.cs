namespace Ostrevia.Game;

/// <summary>
/// Tells how the inventory changes. Each event is raised when the new count is already set. A change that raises several events raises them in
/// the order of this list.
/// </summary>
public interface IInventoryEventsDispatcher
{
    /// <summary>Raised when the inventory has been loaded. The loaded items raise no events of their own.</summary>
    event Action OnInventoryLoaded;

    event Action<Entity> OnItemCountChanged;

    /// <summary>
    /// Raised when items were added or taken. The number is the change of the count, which is negative when items were taken.
    /// </summary>
    event Action<Entity, int, IFlowContext> OnItemChanged;

    /// <summary>Raised when items were added. The number says how many of them found room, which may be 0.</summary>
    event Action<Entity, int, IFlowContext> OnItemAdd;

    /// <summary>Raised when the last piece of an item was taken, so that the player has none left.</summary>
    event Action<Entity> OnRemoveLastItem;

    void DispatchInventoryLoaded();
    void DispatchItemCountChanged(Entity entity);
    void DispatchItemChanged(Entity entity, int amount, IFlowContext context);
    void DispatchItemAdded(Entity entity, int amount, IFlowContext context);
    void DispatchAddNewItem(Entity entity);
    void DispatchRemoveLastItem(Entity entity);

    // Nothing in the game uses the members below.

    /// <summary>Raised when the player gets something of which he had none.</summary>
    event Action<Entity> OnAddNewItem;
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
