using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>
/// What "show me" tries for buildings, for their orders and for what is won. A step only looks: it gives a way that leads the player on,
/// or null. Where a goal's steps have an order of their own they are chained with "??"; where any will do, the nearest way wins.
/// </summary>
public sealed class BuildingGoals(
    BuildingSteps buildings,
    StoreSteps stores,
    OrderSteps orders,
    RewardSteps rewards,
    IDb db,
    IMapObjectSystem map,
    IGameConditionsService conditions)
{
    public Redirect? BuildBuilding(Entity building) =>
        BuildEventBuilding(building)
        ?? buildings.UnderConstruction(building)
        ?? stores.InWarehouse(building)
        ?? BuyOrUpgradeTo(building)
        ?? db.GetEntitiesByTagId(CHEST_TAG_ID).Where(chest => chest.Yields(building)).Select(FindChest).Nearest()
        ?? Win(building);

    public Redirect? VisitBuilding(Entity building) => buildings.AtWork(map.FindByEntityId(building.Id)) ?? BuildBuilding(building);

    /// <summary>To where the player can take, or could make, the item.</summary>
    public Redirect? MakeItem(Entity item, Entity maker) => buildings.ThatMakes(item, map.FindByEntityId(maker.Id)) ?? BuildBuilding(maker);

    /// <summary>The shop has no cards for the higher levels of most buildings: those are reached from the level before.</summary>
    Redirect? BuyOrUpgradeTo(Entity building) =>
        stores.InShop(building)
        ?? (building.GetPrevUpgrade() is { } previous
            ? (buildings.PointAt(map.FindByEntityId(previous.Id).FirstOrDefault(), Later) ?? BuildBuilding(previous))?.WithLockOf(building, conditions)
            : null);

    Redirect? BuildEventBuilding(Entity building) => !building.HasTag(EVENT_BUILDING_TAG) ? null :
        stores.InWarehouse(building)
        ?? buildings.UnderConstruction(building)
        ?? FindPrevEventBuilding(building.GetPrevUpgrade());

    Redirect? FindPrevEventBuilding(Entity? previous) => previous is null ? null :
        buildings.PointAt(map.FindByEntityId(previous.Id).FirstOrDefault(), Later)
        ?? stores.InWarehouse(previous)
        ?? rewards.ItemInCollection(previous);

    /// <summary>To the first further level at which a building of this kind offers what is sought; null where it does so already.</summary>
    public Redirect? Raise(int kindTagId, Func<Entity, bool> offers)
    {
        if (map.FindByTag(kindTagId).FirstOrDefault()?.Entity is not { } present || offers(present)) return null;
        return present.GetUpgrades().FirstOrDefault(offers) is { } level ? BuildBuilding(level)?.But(Later) : null;
    }

    // Orders

    /// <summary>A shop for which the bureau has no order yet waits for that.</summary>
    public Redirect? CompleteOrder(Entity shop) => orders.AtShop(shop) is { } atShop
        ? Raise(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, bureau => bureau.GetOrders().Any(order => order.GetNeededBuilding(db) == shop)) ?? atShop
        : stores.InWarehouse(shop) ?? BuildBuilding(shop);

    public Redirect? CompleteAnyOrder() =>
        orders.StandingShops.Concat(db.GetEntitiesByTagId(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)).Select(CompleteOrder).Nearest();

    /// <summary>A shop takes one order at a time, of those that the bureau has.</summary>
    public Redirect? FindOrderOfShop(Entity order, Entity shop) => orders.AtShop(shop) is not { } atShop ? CompleteOrder(shop) :
        Raise(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, bureau => bureau.GetOrders().Contains(order))
        ?? (orders.GetPresentOrder(shop) == order ? atShop : atShop.But(Later));

    // Chests and rewards

    public Redirect? FindChest(Entity chest) =>
        new[] { stores.OwnChest(chest), Win(chest), stores.ChestForSale(chest, isInEvent: rewards.IsSoldByEvent(chest)) }.Nearest();

    public Redirect? ShowCollection(Entity collection) => rewards.ShowCollection(collection);

    /// <summary>For what no building or shop has.</summary>
    public Redirect? Win(Entity thing) =>
        rewards.FindEvents(thing).Select(each => rewards.AtEvent(each, thing)).Prepend(rewards.ItemInCollection(thing)).Nearest();
}
