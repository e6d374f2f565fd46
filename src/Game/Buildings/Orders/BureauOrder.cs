namespace Ostrevia.Game;

/// <summary>An order: goods that a restaurant or shop needs within some time.</summary>
public sealed class BureauOrder(Entity entity)
{
    public Entity Entity => entity;
    public List<IInventoryItem> RequiredItems { get; } = entity.GetRequirementItems();

    /// <summary>How long the player has to complete the order, in seconds.</summary>
    public long Duration => entity.GetInterval();
}

/// <summary>The present order of a building.</summary>
/// <param name="StartTime">when the order came, in unix time</param>
public sealed record BureauOrderSlot(KeyObject Building, long StartTime, BureauOrder Order)
{
    /// <summary>The last second in which the order can be completed, in unix time.</summary>
    public long EndTime => StartTime + Order.Duration;
}
