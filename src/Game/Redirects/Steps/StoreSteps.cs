namespace Ostrevia.Game;

/// <summary>The steps that open the warehouse, the shop or the chest hub on a card.</summary>
public sealed class StoreSteps(IDb db, IInventoryService inventory, IShopController shop, IMessageService messages)
{
    public Action? InWarehouse(Entity? thing) =>
        thing is null || inventory.GetItemCount(thing) <= 0 ? null : () => messages.SendMessage(new OpenWarehouseWindowByEntityMessage(thing, UseArrow: true));

    public Action? InWarehouse(int tagId) => InWarehouse(inventory.GetStored(thing => thing.HasTag(tagId)).LastOrDefault());

    public Action? InShop(Entity? thing) => thing is null ? null : () => shop.ShowShop(thing, useArrow: true);

    public Action InShop(int tagId) => () => shop.ShowShop(tagId, useArrow: false);

    public Action? LongestBuffInWarehouse(Entity buff) => InWarehouse(inventory
        .GetStored(stored => stored.HasTag(GameConst.TIME_LIMITED_BUFF) && HaveSameEffect(stored, buff) && GetLifetime(stored) > 0)
        .MaxBy(GetLifetime));

    public Action? ShortestBuffInShop(Entity buff) => InShop(db.GetGoodsOf(StorePageType.Buff).Where(sold => HaveSameEffect(sold, buff)).MinBy(GetLifetime));

    public Action? OwnChestInHub(Entity chest) => inventory.GetItemCount(chest) > 0 ? ChestInHub(chest) : null;

    public Action ChestInHub(Entity chest) => () => messages.SendMessage(new ChestHudWindowMessage(chest));

    static bool HaveSameEffect(Entity one, Entity other) => GetEffect(one) is { } effect && effect == GetEffect(other);

    static EffectType? GetEffect(Entity buff) => buff.Get<BuffMetaBeh>()?.Effects.FirstOrDefault()?.EffectType;

    static int GetLifetime(Entity buff) => buff.Get<LifeTimeMetaBeh>()?.Interval ?? 0;
}
