namespace Ostrevia.Game;

/// <summary>How long something takes, such as a production run, an order, a trip or a training.</summary>
public sealed class Generation : Record
{
    /// <summary>The time in seconds.</summary>
    [Json("interval")] public int Interval { get; init; }
}

/// <summary>The items that an order, a production run, a trip, a level or a collection needs.</summary>
public sealed class RequirementItems : Record
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<RequireItem> Items { get; init; } = [];

    public sealed class RequireItem : CountedItem
    {
        [Json("id", DefaultId = 218)] public override Entity GameItem { get; init; } = null!;
    }
}

/// <summary>The price of a block of land, once in certificates and once in banknotes. The player pays either of them.</summary>
public sealed class GroupedRequirementItemsMetaBeh : Record
{
    [Json("items")] public List<RequireItem> Items { get; init; } = [];

    public sealed class RequireItem
    {
        [Json("id")] public Entity GameItem { get; init; } = null!;
        [Json("group_id", Sorts = true)] public int GroupID { get; init; }
        [Json("count")] public int Count { get; init; }
    }
}

/// <summary>The production places of a building, and what it costs to open them.</summary>
public sealed class SlotListMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("cur_id", Required = true)] public Entity CurrencyGameItem { get; init; } = null!;

        /// <summary>How much of the currency the place costs. 0 for a place that is open from the start.</summary>
        [Json("count")] public int Count { get; init; }
        [Json("sort_number", Sorts = true)] public int SortNumber { get; init; }
    }
}

/// <summary>How long a production place rests after the player has collected an order.</summary>
public sealed class CooldownMetaBeh : Record
{
    /// <summary>The time in seconds.</summary>
    [Json("cooldown")] public int Cooldown { get; init; }
    [Json("skip")] public int Skip { get; init; }
}

/// <summary>
/// What it costs to finish a production run, an order or a trip at once. This is the price at the beginning, and it falls with the time that is
/// left.
/// </summary>
public sealed class ContractAcceleration : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
    [Json("count")] public int Count { get; init; }
}

/// <summary>The items that the player loses when an event ends.</summary>
public sealed class ItemWriteOffListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The goods that the fair of an event buys, and how many tokens it pays for each.</summary>
public sealed class CurrencyExchangeMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("id")] public Entity CurrencyEntity { get; init; } = null!;
        [Json("count")] public int Count { get; init; }
    }
}

public sealed class Autocompletion : Record;
