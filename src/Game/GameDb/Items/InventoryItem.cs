namespace Ostrevia.Game;

/// <summary>An entity and a count: a line of the inventory, of a price or of a reward.</summary>
public interface IInventoryItem
{
    Entity Entity { get; }
    int Count { get; set; }
}

public sealed class InventoryItem(Entity entity, int count) : IInventoryItem
{
    public Entity Entity { get; } = entity;
    public int Count { get; set; } = count;
}
