namespace Ostrevia.Game;

/// <summary>An item with its amount and its chance: the unit in which every reward is handed around.</summary>
public sealed class DropItem
{
    [Json("id", Required = true)] public Entity GameItem { get; set; } = null!;
    [Json("sort_number", Sorts = true)] public int SortNumber { get; set; }
    [Json("count")] public int Count { get; set; }

    /// <summary>From 0 to 1. In a drop with a number of picks it is a weight, and 1 is certain.</summary>
    [Json("chance", JsonForm.Chance)] public float Chance { get; set; }
}

/// <summary>What a building, an order, a chest or a reward gives.</summary>
public sealed class Drop : Record
{
    [Json("roll", JsonForm.Flag)] public bool GroupRoll { get; init; }
    [Json("weighted", JsonForm.Flag)] public bool WeightedRoll { get; init; }

    /// <summary>How many items are picked by weight; 0 rolls each item by itself.</summary>
    [Json("count")] public int Count { get; init; }
    [Json("items")] public List<DropItem> Items { get; init; } = [];
}
