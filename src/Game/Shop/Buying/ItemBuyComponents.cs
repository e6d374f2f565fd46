using static Ostrevia.Game.StorePage;

namespace Ostrevia.Game;

// The components below sell goods that need no place on the map, so the shop stays open.

/// <summary>Sells packs, which are opened at once.</summary>
sealed class ResourceBuyComponent(Till till, PackDelivery delivery) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => item.GoodsGameItem.HasTag(GameConst.ITEM_PACK);

    public void Buy(WindowModel window, StorePageItem item, Button? button) =>
        delivery.Open(item.GoodsGameItem, button, Till.Purchase, () => till.TryPay(item));
}

/// <summary>Sells chests. They open above the shop.</summary>
sealed class ChestBuyComponent(Till till, IInventoryService inventory, IMessageService messages) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => item.GoodsGameItem.HasTag(GameConst.CHEST_TAG_ID);

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        if (!till.TryPay(item)) return;
        inventory.AddItem(item.GoodsGameItem, 1, Till.Purchase);
        messages.SendMessage(new ChestOpenWindow(item.GoodsGameItem, 1));
    }
}

/// <summary>Sells boosts, which start at once. The player pays a price or watches a video.</summary>
sealed class BuffBuyComponent(Till till, IBuffSystem buffs, IADService videos) : IBuyComponent
{
    /// <summary>Finds the video that pays for a boost. Null when the boost costs money.</summary>
    public static VideoRequest? GetVideo(StorePageItem item) =>
        item.CurrencyGameItem.Id == GameConst.ADS_ENTITY_FOR_SHOP_ID ? new(AdvPlace.ShopBuff, item.GoodsGameItem, 1) : null;

    public bool CanBuy(StorePageItem item) => buffs.IsBuff(item.GoodsGameItem);

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        var buff = item.GoodsGameItem;
        if (buffs.TryGetBuff(buff, out _)) return;
        if (GetVideo(item) is { } video) videos.TryShowVideo(video, () => buffs.AddBuff(buff), null);
        else if (till.TryPay(item)) buffs.AddBuff(buff);
    }
}

/// <summary>Sells all goods that no other component sells. One piece goes into the inventory.</summary>
sealed class OthersBuyComponent(Till till, IInventoryService inventory) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => true;

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        if (till.TryPay(item)) inventory.AddItem(item.GoodsGameItem, 1, Till.Purchase);
    }
}
