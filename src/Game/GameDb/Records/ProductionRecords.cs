namespace Ostrevia.Game;

/// <summary>How long one cycle, order, trip or training takes.</summary>
public sealed class Generation : Record
{
    /// <summary>Seconds.</summary>
    [Json("interval")] public int Interval { get; init; }
}

/// <summary>What an order, a level or a collection asks for.</summary>
public sealed class RequirementItems : Record
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<RequireItem> Items { get; init; } = [];

    public sealed class RequireItem : CountedItem
    {
        [Json("id", DefaultId = 218)] public override Entity GameItem { get; init; } = null!;
    }
}

/// <summary>Several prices of which the player pays one.</summary>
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

/// <summary>The production slots of a building and what opening them costs.</summary>
public sealed class SlotListMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("cur_id", Required = true)] public Entity CurrencyGameItem { get; init; } = null!;

        /// <summary>0 for a slot that is open from the start.</summary>
        [Json("count")] public int Count { get; init; }
        [Json("sort_number", Sorts = true)] public int SortNumber { get; init; }
    }
}

/// <summary>How long a slot rests after an order was collected.</summary>
public sealed class CooldownMetaBeh : Record
{
    /// <summary>Seconds.</summary>
    [Json("cooldown")] public int Cooldown { get; init; }
    [Json("skip")] public int Skip { get; init; }
}

/// <summary>What it costs to finish an order or a trip at once while all of its time remains.</summary>
public sealed class ContractAcceleration : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
    [Json("count")] public int Count { get; init; }
}

/// <summary>What an event takes away when it ends.</summary>
public sealed class ItemWriteOffListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The goods of an event's fair and the tokens that each brings.</summary>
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
