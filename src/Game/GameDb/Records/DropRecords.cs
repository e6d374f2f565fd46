namespace Ostrevia.Game;

/// <summary>An item with its amount and its chance. Every reward is a list of such items.</summary>
public sealed class DropItem
{
    [Json("id", Required = true)] public Entity GameItem { get; set; } = null!;
    [Json("sort_number", Sorts = true)] public int SortNumber { get; set; }
    [Json("count")] public int Count { get; set; }

    /// <summary>
    /// The chance from 0 to 1. In a drop with a <see cref="Drop.Count"/>, the chance is a weight, and items with a chance of 1 are picked
    /// first.
    /// </summary>
    [Json("chance", JsonForm.Chance)] public float Chance { get; set; }

    public bool IsCertain => Chance >= 1;
}

/// <summary>What a building, an order, a chest or anything else pays.</summary>
public sealed class Drop : Record
{
    [Json("roll", JsonForm.Flag)] public bool GroupRoll { get; init; }
    [Json("weighted", JsonForm.Flag)] public bool WeightedRoll { get; init; }

    /// <summary>How many items are paid. They are picked by their weights. With 0, chance decides about each item separately.</summary>
    [Json("count")] public int Count { get; init; }
    [Json("items")] public List<DropItem> Items { get; init; } = [];
}

/// <summary>A drop whose items can have conditions.</summary>
public sealed class DropConditionalMetaBeh : BaseConditions
{
    [Json("roll", JsonForm.Flag)] public bool GroupRoll { get; init; }
    [Json("weighted", JsonForm.Flag)] public bool WeightedRoll { get; init; }
    [Json("count")] public int Count { get; init; }
    [Json("items")] public List<DropConditionalItem> Items { get; init; } = [];

    protected override IEnumerable<Condition> AllConditions => Items.SelectMany(item => item.Conditions);
}

public sealed class DropConditionalItem
{
    [Json("id", Required = true)] Entity GameItem { get; init; } = null!;
    [Json("sort_number", Sorts = true)] int SortNumber { get; init; }
    [Json("count")] int Count { get; init; }

    // A number above 1 is no percentage here, unlike in a plain drop. It makes the item certain, as 1 does.
    [Json("chance")] float Chance { get; init; }
    [Json("list_of_conditions")] public List<BaseConditions.Condition> Conditions { get; init; } = [];

    public DropItem DropItem
    {
        get => field ??= new DropItem { GameItem = GameItem, SortNumber = SortNumber, Count = Count, Chance = Chance };
        init;
    }
}

/// <summary>Marks a chest that can also be won, not only bought.</summary>
public sealed class DroppableMetaBeh : Record;
