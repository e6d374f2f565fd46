namespace Ostrevia.Game;

public interface ICollection
{
    Entity? CollectionEntity { get; }
}

/// <summary>
/// A set of items that the player can hand in for a reward. Whether the collection is complete depends only on the inventory.
/// </summary>
public sealed class Collection(Entity entity, IInventoryService inventory) : ICollection
{
    bool _completedPrev;

    public Entity Entity => entity;
    public Entity CollectionEntity => entity;
    public IReadOnlyList<RequirementItems.RequireItem> RequireItems { get; } = entity.Get<RequirementItems>()?.Items ?? [];
    public bool Completed => GetFirstRequired() is null;

    /// <summary>Finds the first item of which the player has too few. Null when the collection is complete.</summary>
    public RequirementItems.RequireItem? GetFirstRequired() => RequireItems.FirstOrDefault(item => !inventory.CanTakeItem(item.GameItem, item.Count));

    /// <summary>Whether the collection has become complete since the last call.</summary>
    public bool NeedToNotify()
    {
        bool wasCompleted = _completedPrev;
        _completedPrev = Completed;
        return _completedPrev && !wasCompleted;
    }
}
