namespace Ostrevia.Game;

/// <summary>An order that can be produced in a place of a building.</summary>
public sealed class OrderData(Entity order)
{
    public Entity Order => order;
    public int Interval => order.GetInterval();
    public List<IInventoryItem> RequirementItems { get; } = order.GetRequirementItems();

    /// <summary>The items that the order can produce. Items that come only by chance are listed, too.</summary>
    public List<IInventoryItem> DropItems { get; } = (order.Get<Drop>()?.Items).ConvertToListItem();
}

/// <summary>A place in a building where one order is produced. Only the <see cref="GenerationSlotsComponent"/> changes it.</summary>
public sealed class GenerationSlot(SlotListMetaBeh.Item entry, OrderData order)
{
    /// <summary>The number of the place. It is the same on all levels of the building.</summary>
    public int Id => entry.SortNumber;

    public OrderData OrderData => order;
    public Entity CurrencyGameItem => entry.CurrencyGameItem;

    /// <summary>How much of the currency it costs to open the place.</summary>
    public int Count => entry.Count;

    public bool WasBought { get; internal set; } = entry.Count == 0;

    /// <summary>The contract of the order, from its start until it is claimed. Null while no order runs or waits to be claimed in this place.</summary>
    public ITimeContract? Contract { get; internal set; }

    /// <summary>The unix time from which the place can be used again after a claim.</summary>
    public long Cooldown { get; internal set; }

    public GenerationSlotData Serialize() =>
        new() { Id = Id, WasBought = WasBought && Count > 0, Contract = Contract?.Serialize(), Cooldown = Cooldown };
}
