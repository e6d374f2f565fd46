namespace Ostrevia.Game;

/// <summary>What things are worth by the data's own prices.</summary>
public static class BankRates
{
    /// <summary>The banknotes for which the bank sells as many in its smallest pack, or the shop one by one; 0 for what has no price.</summary>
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
