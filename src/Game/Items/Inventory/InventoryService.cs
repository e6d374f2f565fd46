namespace Ostrevia.Game;

/// <summary>Counts everything that the player has.</summary>
public interface IInventoryService
{
    /// <summary>
    /// All lines of the inventory. The lines follow later changes. A line stays with a count of 0 when the player has used up the item.
    /// </summary>
    IReadOnlyDictionary<Entity, IInventoryItem> Items { get; }

    IEnumerable<IInventoryItem> GetEntityByTagId(int tagId);

    int GetItemCount(int id);
    int GetItemCount(Entity entity);

    /// <summary>Returns how many more goods the cargo storages can take.</summary>
    int GetCargoRoom();

    /// <summary>Adds items, and returns how many found room: experience, loyalty and cargo have limits.</summary>
    int AddItem(Entity entity, int count, IFlowContext context);

    int AddItem(int entityId, int count, IFlowContext context);

    /// <summary>Adds several kinds of items, and returns for each how many found room.</summary>
    List<IInventoryItem> AddItems(IEnumerable<IInventoryItem> items, IFlowContext flowContext);

    /// <summary>Gives back items that belonged to the player before. They may fill the cargo storages beyond their limit.</summary>
    List<IInventoryItem> ReturnItems(IEnumerable<IInventoryItem> items, IFlowContext flowContext);

    bool CanTakeItem(Entity entity, int count);
    bool CanTakeItems(IEnumerable<IInventoryItem> requirementsItems);

    bool TryTakeItem(Entity entity, int count, IFlowContext flowContext);

    /// <summary>Takes all of these items. If one of them is missing, nothing is taken.</summary>
    bool TryTakeItems(IEnumerable<IInventoryItem> requirementsItems, IFlowContext flowContext);

    /// <summary>Lists the lines that the player cannot pay, each with its full count.</summary>
    List<IInventoryItem> GetMissingItems(IEnumerable<IInventoryItem>? requirementsItems);

    // Nothing in the game uses the member below.

    /// <summary>All lines of the inventory as a new list. The line to which something was added last comes first.</summary>
    List<IInventoryItem> SortedItems { get; }
}

public sealed class InventoryService(
    IDb db,
    IInventoryEventsDispatcher inventoryEventsDispatcher,
    IBuffSystem buffSystem,
    IPlayerLevelLimiter playerLevelLimiter,
    IPlayerLoyaltyLimiter playerLoyaltyLimiter,
    ICityParams cityParams,
    InventoryStorageV1 storage) : IInventoryService, ISaver
{
    const int OverfullItemId = 2227;
    const int MostOfOverfullItem = 10_000;
    const int RestOfOverfullItem = 30;

    readonly Dictionary<Entity, IInventoryItem> _items = [];

    /// <summary>All lines of the inventory. The line to which something was added last comes first.</summary>
    readonly List<IInventoryItem> _recent = [];

    /// <summary>Items that another version of the game has saved, and that this version does not know.</summary>
    readonly List<InventoryItemData> _unknown = [];

    public IReadOnlyDictionary<Entity, IInventoryItem> Items => _items;
    public List<IInventoryItem> SortedItems => [.. _recent];

    public IEnumerable<IInventoryItem> GetEntityByTagId(int tagId) => _items.Values.Where(line => line.Entity.HasTag(tagId));

    public int GetItemCount(int id) => db.GetEntitiesById(id) is { } entity ? GetItemCount(entity) : 0;

    public int GetItemCount(Entity entity) => _items.TryGetValue(entity, out var line) ? line.Count : 0;

    public int AddItem(int entityId, int count, IFlowContext context) =>
        db.GetEntitiesById(entityId) is { } entity ? AddItem(entity, count, context) : 0;

    public int AddItem(Entity entity, int count, IFlowContext context) => Add(entity, count, context, mayOverfill: false);

    public List<IInventoryItem> AddItems(IEnumerable<IInventoryItem> items, IFlowContext flowContext) => AddAll(items, flowContext, mayOverfill: false);

    public List<IInventoryItem> ReturnItems(IEnumerable<IInventoryItem> items, IFlowContext flowContext) => AddAll(items, flowContext, mayOverfill: true);

    public bool CanTakeItem(Entity entity, int count) => count == 0 || (count > 0 && GetItemCount(entity) >= count);

    public bool CanTakeItems(IEnumerable<IInventoryItem> requirementsItems) => GetMissingItems(requirementsItems).Count == 0;

    public bool TryTakeItem(Entity entity, int count, IFlowContext flowContext)
    {
        if (!CanTakeItem(entity, count)) return false;
        if (count == 0) return true;

        var line = _items[entity];
        line.Count -= count;
        storage.SetDirty();
        inventoryEventsDispatcher.DispatchItemCountChanged(entity);
        inventoryEventsDispatcher.DispatchItemChanged(entity, -count, flowContext);
        if (line.Count == 0) inventoryEventsDispatcher.DispatchRemoveLastItem(entity);
        return true;
    }

    public bool TryTakeItems(IEnumerable<IInventoryItem> requirementsItems, IFlowContext flowContext)
    {
        List<IInventoryItem> items = [.. requirementsItems];
        if (!CanTakeItems(items)) return false;
        foreach (var item in items) TryTakeItem(item.Entity, item.Count, flowContext);
        return true;
    }

    public List<IInventoryItem> GetMissingItems(IEnumerable<IInventoryItem>? requirementsItems)
    {
        List<IInventoryItem> items = [.. requirementsItems ?? []];
        return items.FindAll(item => item.Count < 0 || (item.Count > 0 && GetItemCount(item.Entity) < Required(item.Entity)));

        // The same item may stand in several lines. Their counts are added up.
        long Required(Entity entity) => items.Where(item => item.Entity == entity).Sum(item => (long)item.Count);
    }

    public Task Serialize()
    {
        storage.Items = [.. _recent.Select(line => new InventoryItemData { ID = line.Entity.Id, Count = line.Count }), .. _unknown];
        storage.SetDirty();
        return Task.CompletedTask;
    }

    public Task Deserialize()
    {
        _items.Clear();
        _recent.Clear();
        _unknown.Clear();
        foreach (var saved in storage.Items) Restore(saved);
        inventoryEventsDispatcher.DispatchInventoryLoaded();
        CutBackOverfullItem();
        GiveAvatars();
        return Task.CompletedTask;
    }

    public int GetCargoRoom() => Math.Max(0, cityParams.GetCargoLimit(buffSystem) - this.GetSumAmountCargoItemsFromInventory());

    List<IInventoryItem> AddAll(IEnumerable<IInventoryItem> items, IFlowContext context, bool mayOverfill) =>
        [.. items.Select(item => new InventoryItem(item.Entity, Add(item.Entity, item.Count, context, mayOverfill)))];

    int Add(Entity entity, int count, IFlowContext context, bool mayOverfill)
    {
        if (count < 0)
        {
            Log.Error($"[InventoryService::AddItem] {count} of {entity} for {context.Reason}");
            return 0;
        }

        storage.SetDirty();
        if (entity.Id == GameConst.EXPERIENCE_ID && !playerLevelLimiter.CanAddMoreExperience(count, out count)) return 0;
        if (entity.Id == GameConst.LOYALTY_ID && !playerLoyaltyLimiter.CanAddMoreLoyalty(count, out count)) return 0;
        if (!mayOverfill && entity.HasTag(GameConst.CARGO_ITEM_TAG_ID)) count = Math.Min(count, GetCargoRoom());

        var line = _items.GetValueOrDefault(entity) ?? AddLine(entity, 0);
        int before = line.Count;
        count = Math.Min(count, int.MaxValue - before);
        line.Count += count;
        _recent.Remove(line);
        _recent.Insert(0, line);

        inventoryEventsDispatcher.DispatchItemCountChanged(entity);
        inventoryEventsDispatcher.DispatchItemChanged(entity, count, context);
        inventoryEventsDispatcher.DispatchItemAdded(entity, count, context);
        if (before == 0) inventoryEventsDispatcher.DispatchAddNewItem(entity);
        return count;
    }

    IInventoryItem AddLine(Entity entity, int count)
    {
        var line = new InventoryItem(entity, count);
        _items.Add(entity, line);
        _recent.Add(line);
        return line;
    }

    void Restore(InventoryItemData saved)
    {
        if (db.GetEntitiesById(saved.ID) is not { } entity) _unknown.Add(saved);
        else if (_items.ContainsKey(entity)) Log.Error($"several entity with same id Inventory Deserialize ID:{saved.ID}");
        else AddLine(entity, saved.Count);
    }

    /// <summary>Reduces an item of which an earlier version of the game gave far too many.</summary>
    void CutBackOverfullItem()
    {
        if (db.GetEntitiesById(OverfullItemId) is { } item && GetItemCount(item) is > MostOfOverfullItem and int held)
            TryTakeItem(item, held - RestOfOverfullItem, new FixContext());
    }

    void GiveAvatars()
    {
        if (db.GetEntitiesById(GameConst.AVATAR_MALE) is not { } first || _items.ContainsKey(first)) return;
        Restore(new() { ID = GameConst.AVATAR_MALE, Count = 1 });
        Restore(new() { ID = GameConst.AVATAR_FEMALE, Count = 1 });
    }
}

public static class InventoryServiceHelper
{
    public static IEnumerable<IInventoryItem> GetCargoItemsFromInventory(this IInventoryService inventory) =>
        inventory.GetEntityByTagId(GameConst.CARGO_ITEM_TAG_ID).Where(line => line.Count > 0);

    public static int GetSumAmountCargoItemsFromInventory(this IInventoryService inventory) =>
        inventory.GetCargoItemsFromInventory().Sum(line => line.Count);
}

/// <summary>Keeps two counts of the same thing: how many the player has now, and the most that he has ever had.</summary>
public static class InventoryServiceStabilizer
{
    static readonly Dictionary<int, int> Stabilizer = new() { [2179] = 2177 };

    /// <summary>
    /// Adds items to the first count. If the player has never had so many before, the second count is raised to the same number, and the result
    /// is true.
    /// </summary>
    public static bool AddStabilizedItem(this IInventoryService inventoryService, Entity entity, int count, IFlowContext context)
    {
        inventoryService.AddItem(entity, count, context);
        if (!Stabilizer.TryGetValue(entity.Id, out int twin)) return false;
        int difference = inventoryService.GetItemCount(entity) - inventoryService.GetItemCount(twin);
        if (difference <= 0) return false;
        inventoryService.AddItem(twin, difference, context);
        return true;
    }
}
