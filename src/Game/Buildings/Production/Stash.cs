namespace Ostrevia.Game;

/// <summary>The items in a building. Each kind of item has a line, which stays when its count falls to 0.</summary>
public sealed class Stash(IDb db)
{
    readonly OrderedDictionary<Entity, IInventoryItem> _items = [];

    public IEnumerable<IInventoryItem> Items => _items.Values;

    /// <summary>Returns the line of an item. The line is created if there is none, and its count follows later changes.</summary>
    public IInventoryItem GetItem(Entity entity)
    {
        if (!_items.TryGetValue(entity, out var line)) _items[entity] = line = new InventoryItem(entity, 0);
        return line;
    }

    public int GetItemCount(Entity entity) => _items.GetValueOrDefault(entity)?.Count ?? 0;

    public void AddItem(Entity entity, long count) => GetItem(entity).Count = int.CreateSaturating(GetItemCount(entity) + count);

    /// <summary>
    /// Returns how many times the stash contains all of these items. The result is the largest possible number when no items are needed.
    /// </summary>
    public int CountBatches(List<IInventoryItem> batch) =>
        batch.Where(line => line.Count > 0).Select(line => GetItemCount(line.Entity) / line.Count).DefaultIfEmpty(int.MaxValue).Min();

    /// <summary>Takes all of these items, or none of them.</summary>
    public bool TryTakeItems(List<IInventoryItem> batch, int times = 1)
    {
        if (CountBatches(batch) < times) return false;
        foreach (var line in batch) AddItem(line.Entity, -(long)line.Count * times);
        return true;
    }

    public StashData Serialize() => new() { Items = [.. Items.Select(line => new InventoryItemData { ID = line.Entity.Id, Count = line.Count })] };

    /// <summary>Restores saved items. Items that the game data do not know are left out.</summary>
    public void Deserialize(StashData? data)
    {
        _items.Clear();
        foreach (var saved in data?.Items ?? [])
            if (db.GetEntitiesById(saved.ID) is { } entity) AddItem(entity, Math.Max(saved.Count, 0));
    }
}
