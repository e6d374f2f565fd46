/*
 * Selects the stored things that a page lists, sorts them and wraps them in card models. KindOf
 * decides the place in the order, the card's description and whether it shares a slot, so a new
 * kind has to be handled in the enum, in KindOf and in Build.
 */
namespace Ostrevia.Game;

/// <summary>
/// Creates the cards of a page from the inventory: first boosts, then buildings, then vehicles, and then everything else in pairs.
/// </summary>
public sealed class WarehousePageFiller(
    IInventoryService inventory,
    WarehouseCardBuilder cardBuilder,
    IIndicatorUISystem indicators,
    IBuffSystem buffs,
    ITimeService time)
{
    /// <summary>
    /// The order of these values is the order of the cards, because GetItems sorts by them.
    /// </summary>
    enum Kind { Buff, Building, Vehicle, Small }

    /// <summary>
    /// Without page data the result is empty. Things with a count of zero are left out, and Sortnum
    /// orders things of the same kind.
    /// </summary>
    public IEnumerable<IInventoryItem> GetItems(WarehousePageSettingsData? page) =>
        from item in inventory.Items.Values
        where item.Count > 0 && page is not null && page.Lists(item.Entity)
        orderby KindOf(item.Entity), item.Entity.Sortnum
        select item;

    public List<CardData> FillCards(WindowModel window, WarehousePageSettingsData? page)
    {
        var cards = GetItems(page).Select(item => Build(window, item)).ToLookup(card => KindOf(card.Item) is Kind.Small);
        // The lookup keeps the sorted order in both groups. Five small things give three pair
        // cards, the last with null as its second half.
        return [.. cards[false], .. cards[true].Chunk(2).Select(pair => new ShopCardPareModel(pair[0], pair.ElementAtOrDefault(1)))];
    }

    /// <summary>
    /// The card gets a function rather than finished content, so its description can be made again
    /// from the item.
    /// </summary>
    ShopCardModel Build(WindowModel window, IInventoryItem item)
    {
        var badge = indicators.GetModel(IndicatorID.ForItem(item.Entity));
        return KindOf(item.Entity) switch
        {
            Kind.Buff => new BuffCardModel(item.Entity, () => cardBuilder.DescribeBuff(window, item), buffs, time) { Indicator = badge },
            Kind.Building => new(item.Entity, () => cardBuilder.DescribeBuilding(window, item)) { Indicator = badge },
            Kind.Vehicle => new(item.Entity, () => cardBuilder.DescribeVehicle(window, item)) { Indicator = badge },
            _ => new ShopCardModel(item.Entity, () => cardBuilder.DescribeItem(window, item)) { Indicator = badge },
        };
    }

    /// <summary>
    /// The first match wins: a boost that is also a building counts as a boost. Build relies on
    /// this to call DescribeVehicle only for things with the transport behaviour.
    /// </summary>
    Kind KindOf(Entity entity) =>
        buffs.IsBuff(entity) ? Kind.Buff
        : entity.HasBehaviour<Behavior.Transport>() ? Kind.Vehicle
        : entity.IsBuilding() ? Kind.Building
        : Kind.Small;
}
