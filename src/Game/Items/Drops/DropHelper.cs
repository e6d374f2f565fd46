namespace Ostrevia.Game;

/// <summary>Calculates amounts of rewards. The methods create new items and never change those of the game data.</summary>
public static class DropHelper
{
    public static DropItem WithCount(this DropItem item, int count) =>
        new() { GameItem = item.GameItem, SortNumber = item.SortNumber, Chance = item.Chance, Count = count };

    /// <summary>Copies the item with another chance.</summary>
    public static DropItem WithChance(this DropItem item, float chance) =>
        new() { GameItem = item.GameItem, SortNumber = item.SortNumber, Chance = chance, Count = item.Count };

    /// <summary>Adds up equal items. Each item is listed once, in the order in which the items first occurred.</summary>
    public static List<DropItem> GetAccumulatedDrop(this IEnumerable<DropItem> items) =>
        [.. items.GroupBy(item => item.GameItem.Id).Select(same => same.First().WithCount(same.Sum(item => item.Count)))];

    /// <summary>
    /// Adds up the lines that pay the same item for certain, so that a card promises one sum. Lines that pay only by chance stay apart.
    /// </summary>
    public static List<DropItem> GetSums(this IEnumerable<DropItem> items) =>
    [
        .. from item in items
           group item by (item.GameItem, item.IsCertain ? null : item) into same
           select same.First().WithCount(same.Sum(item => item.Count)),
    ];

    /// <summary>Raises an amount by the player's boosts with this effect. What the boosts add is rounded up.</summary>
    public static int Increase(this IBuffSystem buffSystem, EffectType effectType, int count) => Shares.Add(count, buffSystem.GetModifier(effectType));

    /// <summary>
    /// Raises an item by the player's boosts if the item is experience. Everything that shows or pays boosted experience calls this method:
    /// quests, collections, flights and orders.
    /// </summary>
    public static DropItem WithExperienceBoost(this IBuffSystem buffSystem, DropItem item) =>
        item.GameItem.HasTag(GameConst.EXPERIENCE_TAG_ID) ? item.WithCount(buffSystem.Increase(EffectType.ExperienceIncreaseAll, item.Count)) : item;

    /// <summary>
    /// Calculates how much of an item the source pays if there is room. Boosts raise the experience of quests and collections.
    /// </summary>
    public static int GetRewardCount(this IBuffSystem buffSystem, Entity source, DropItem item) =>
        source.HasTagFromList(GameConst.QUEST_TAG_ID, GameConst.CYCLE_QUEST_TAG_ID, GameConst.COLLECTION_TAG_ID)
            ? buffSystem.WithExperienceBoost(item).Count
            : item.Count;
}
