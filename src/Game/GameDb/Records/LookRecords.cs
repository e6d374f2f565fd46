namespace Ostrevia.Game;

public enum RarityType { Usual, Unusual, Rare, Unique, Epic }

/// <summary>Without this record an item is a usual one.</summary>
public sealed class RarityMetaBeh : Record
{
    [Json("rarity_type")] public RarityType RarityType { get; init; }
}

/// <summary>Entities that belong together; what they are to their owner, the owner's users say.</summary>
public sealed class ItemsGroup : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("id")] public Entity? GameItem { get; init; }
    }
}
