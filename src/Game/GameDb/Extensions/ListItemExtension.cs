/*
 * Copies each source element into a new object, so a later change of a Count leaves the source
 * list as it was, while the entities themselves are shared. A null source gives an empty list.
 * DropExtension then tells certain drops from random ones.
 */
namespace Ostrevia.Game;

/// <summary>Converts lists of items. Records, the inventory and flying rewards each have their own type of item.</summary>
public static class ListItemExtension
{
    public static List<IInventoryItem> ConvertToListItem(this IEnumerable<CountedItem>? items) =>
        [.. (items ?? []).Select(item => new InventoryItem(item.GameItem, item.Count))];

    public static List<IInventoryItem> ConvertToListItem(this IEnumerable<DropItem>? items) =>
        [.. (items ?? []).Select(item => new InventoryItem(item.GameItem, item.Count))];

    public static List<IDropInfo> ConvertToListDropInfo(this IEnumerable<DropItem>? items) =>
        [.. (items ?? []).Select(item => new DropBlank(item.GameItem, item.Count))];

    public static List<IDropInfo> ConvertToListDropInfo(this IEnumerable<IInventoryItem>? items) =>
        [.. (items ?? []).Select(item => new DropBlank(item.Entity, item.Count))];

    /// <summary>
    /// Null or an amount of zero gives an empty list; a negative amount still gives one reward.
    /// </summary>
    public static List<IDropInfo> ConvertToListDropInfo(this Entity? entity, int amount) =>
        entity is null || amount == 0 ? [] : [new DropBlank(entity, amount)];

    /// <summary>
    /// Inventory items carry no chance of their own, so each gets 1.
    /// </summary>
    public static List<DropItem> ConvertToListDropItem(this IEnumerable<IInventoryItem>? items) =>
        [.. (items ?? []).Select(item => new DropItem { GameItem = item.Entity, Count = item.Count, Chance = 1 })];
}

public static class DropExtension
{
    /// <summary>
    /// Stops at the first uncertain item; an empty list gives false.
    /// </summary>
    public static bool HasRandomDrop(this IEnumerable<DropItem> items) => items.Any(item => !item.IsCertain);

    /// <summary>
    /// IsCertain is asked first, so the chance matters only for uncertain items: 0.5 gives
    /// "rarity_often", 0.49 "rarity_rare".
    /// </summary>
    public static string LocalizeChance(this DropItem item, ILocalizationService texts) =>
        texts.Localize(item.IsCertain ? "rarity_always" : item.Chance >= 0.5f ? "rarity_often" : "rarity_rare");

    // Nothing in the game uses the method below.

    /// <summary>Whether chance decides about anything in the drop.</summary>
    public static bool HasRandomDrop(this Drop drop) => drop.Items.HasRandomDrop();
}
