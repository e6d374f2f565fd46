namespace Ostrevia.Game;

/// <summary>Tells what things are worth, by the prices in the game data.</summary>
public static class BankRates
{
    /// <summary>
    /// Calculates what an amount of an item is worth in banknotes. The price is that of the smallest pack of the item in the bank. If the bank
    /// sells no such pack, it is the price at which the game sells missing items. The result is 0 for items without a price. It is wrong for
    /// banknotes themselves, since the bank sells them for coins.
    /// </summary>
    public static double GetWorth(this IDb db, IInventoryItem item)
    {
        var packs =
            from page in db.GetEntities().SelectMany(entity => entity.GetAll<BankStorePageMetaBeh>())
            from offer in page.Items
            where offer.GoodsGameItem.Get<Drop>() is { Items: [{ GameItem: var goods }] } && goods == item.Entity
            select offer;
        return packs.MinBy(pack => pack.GoodsGameItemCount) is { InappEntity: var product } smallest
            ? item.Count * product.Get<BankProductMetaBeh>()!.Price / smallest.GoodsGameItemCount
            : (double)item.Count * (db.GetStorePageItem(item.Entity.Id)?.Count ?? 0);
    }
}
