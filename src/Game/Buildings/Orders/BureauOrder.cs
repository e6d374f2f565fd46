namespace Ostrevia.Game;

/// <summary>Goods that a restaurant asks for within some time.</summary>
public sealed class BureauOrder(Entity entity)
{
    public Entity Entity => entity;
    public List<IInventoryItem> RequiredItems { get; } = entity.GetRequirementItems();

    /// <summary>Seconds.</summary>
    public long Duration => entity.GetInterval();
}

/// <summary>The order that a building holds.</summary>
/// <param name="StartTime">unix seconds</param>
public sealed record BureauOrderSlot(KeyObject Building, long StartTime, BureauOrder Order)
{
    /// <summary>The last second in which the order stands.</summary>
    public long EndTime => StartTime + Order.Duration;
}
