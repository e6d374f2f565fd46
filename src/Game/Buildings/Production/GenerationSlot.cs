namespace Ostrevia.Game;

/// <summary>One order that the slots of a building can make.</summary>
public sealed class OrderData(Entity order)
{
    public Entity Order => order;
    public int Interval => order.GetInterval();
    public List<IInventoryItem> RequirementItems { get; } = order.GetRequirementItems();

    /// <summary>For pictures: chances are left out.</summary>
    public List<IInventoryItem> DropItems { get; } = (order.Get<Drop>()?.Items).ConvertToListItem();
}

/// <summary>A place in a building where one order is made. Only its <see cref="GenerationSlotsComponent"/> changes it.</summary>
public sealed class GenerationSlot(SlotListMetaBeh.Item entry, OrderData order)
{
    /// <summary>The same on all levels of the building.</summary>
    public int Id => entry.SortNumber;

    public OrderData OrderData => order;
    public Entity CurrencyGameItem => entry.CurrencyGameItem;

    /// <summary>The price of opening the slot.</summary>
    public int Count => entry.Count;

    public bool WasBought { get; internal set; } = entry.Count == 0;

    /// <summary>From the start of an order until it is claimed.</summary>
    public ITimeContract? Contract { get; internal set; }

    /// <summary>The UTC unix time until which the slot rests after a claim.</summary>
    public long Cooldown { get; internal set; }

    public GenerationSlotData Serialize() => new() { Id = Id, WasBought = WasBought, Contract = Contract?.Serialize(), Cooldown = Cooldown };
}
