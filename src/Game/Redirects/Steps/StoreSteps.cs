using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Steps that open the warehouse, the shop or the chests at a certain card.</summary>
public sealed class StoreSteps(
    IDb db, IInventoryService inventory, IGameConditionsService conditions, IShopController shop, IMessageService messages)
{
    public Redirect? InWarehouse(Entity? thing) =>
        thing is null || inventory.GetItemCount(thing) <= 0
            ? null
            : new(Ready, () => messages.SendMessage(new OpenWarehouseWindowByEntityMessage(thing, UseArrow: true)));

    public Redirect? InWarehouse(int tagId) => InWarehouse(inventory.GetStored(thing => thing.HasTag(tagId)).LastOrDefault());

    /// <summary>Shows a thing in the shop. Null when the shop does not sell the thing, or when the thing is null.</summary>
    public Redirect? InShop(Entity? thing) =>
        thing is null || db.GetMainStorePageItem(thing.Id) is null
            ? null
            : new Redirect(Later, () => shop.ShowShop(thing, useArrow: true)).WithLockOf(thing, conditions);

    public Redirect InShop(int tagId) => new(Later, () => shop.ShowShop(tagId, useArrow: false));

    public Redirect? LongestBuffInWarehouse(Entity buff) => InWarehouse(inventory
        .GetStored(stored => stored.HasTag(GameConst.TIME_LIMITED_BUFF) && HaveSameEffect(stored, buff) && GetLifetime(stored) > 0)
        .MaxBy(GetLifetime));

    public Redirect? ShortestBuffInShop(Entity buff) => InShop(db.GetGoodsOf(StorePageType.Buff).Where(sold => HaveSameEffect(sold, buff)).MinBy(GetLifetime));

    public Redirect? OwnChest(Entity chest) => inventory.GetItemCount(chest) > 0 ? new(Ready, () => ShowInHub(chest)) : null;

    /// <summary>Shows a chest that is for sale. If the chest is locked, the window says why. Null when the chest is not for sale.</summary>
    /// <param name="isInEvent">whether an event sells the chest at the moment</param>
    public Redirect? ChestForSale(Entity chest, bool isInEvent) => isInEvent || db.GetMainStorePageItem(chest.Id) is not null
        ? new Redirect(Later, () => ShowInHub(chest)).WithLockOf(chest, conditions)
        : null;

    void ShowInHub(Entity chest) => messages.SendMessage(new ChestHudWindowMessage(chest));

    static bool HaveSameEffect(Entity one, Entity other) => GetEffect(one) is { } effect && effect == GetEffect(other);

    static EffectType? GetEffect(Entity buff) => buff.Get<BuffMetaBeh>()?.Effects.FirstOrDefault()?.EffectType;

    static int GetLifetime(Entity buff) => buff.Get<LifeTimeMetaBeh>()?.Interval ?? 0;
}
