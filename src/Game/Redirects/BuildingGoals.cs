using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>
/// Finds the ways of "show me" to buildings, to their orders, and to what the player can win. Finding a way changes nothing. The result is null
/// when there is no way. Where the order of the attempts matters, they are joined by "??". Otherwise the nearest way is chosen.
/// </summary>
public sealed class BuildingGoals(
    BuildingSteps buildings,
    StoreSteps stores,
    OrderSteps orders,
    RewardSteps rewards,
    IDb db,
    IMapObjectSystem map,
    ITransportSystem fleet,
    IParkingSystem stands,
    IGameConditionsService conditions)
{
    public Redirect? BuildBuilding(Entity building) => BuildBuildings(building, 1);

    /// <summary>
    /// Leads to a building that is under construction, or else to where the player gets one. If he needs several and the city has too few, a
    /// building under construction counts like a finished one, and the way leads to the next one.
    /// </summary>
    public Redirect? BuildBuildings(Entity building, int count) =>
        BuildEventBuilding(building)
        ?? (count > 1 && CountOnMap(building) < count ? null : buildings.UnderConstruction(building))
        ?? stores.InWarehouse(building)
        ?? BuyOrUpgradeTo(building)
        ?? db.GetEntitiesByTagId(CHEST_TAG_ID).Where(chest => chest.Yields(building)).Select(FindChest).Nearest()
        ?? Win(building);

    int CountOnMap(Entity building) => building.GetUpgrades().Prepend(building).Sum(level => map.FindByEntityId(level.Id).Count());

    public Redirect? VisitBuilding(Entity building) => buildings.AtWork(map.FindByEntityId(building.Id)) ?? BuildBuilding(building);

    /// <summary>
    /// Leads to a building from which the player can take the item, or which could produce it. If he has no such building, leads to where he
    /// gets one.
    /// </summary>
    public Redirect? MakeItem(Entity item, Entity maker) => buildings.ThatMakes(item, map.FindByEntityId(maker.Id)) ?? BuildBuilding(maker);

    /// <summary>
    /// Leads to a building in the shop. The shop has no cards for the higher levels of most buildings. For such a level, leads to the player's
    /// building of the level below, which he can upgrade. If he has no such building, leads to where he gets one.
    /// </summary>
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

    /// <summary>
    /// Leads to the first higher level of a building that offers what the player needs. Of several buildings, such as the two runways, the one
    /// whose level opens first counts, and then the one that needs the fewest upgrades. Null when the city has no such building, when a present
    /// level already offers this, and when no level does.
    /// </summary>
    public Redirect? Raise(int kindTagId, Predicate<Entity> offers)
    {
        var present = map.FindByTag(kindTagId).Select(building => building.Entity).ToList();
        if (present.Exists(offers)) return null;

        var ways =
            from building in present
            let levels = building.GetUpgrades().ToList()
            let level = levels.FindIndex(offers)
            where level >= 0
            orderby level
            select BuildBuilding(levels[level]);
        return ways.Nearest()?.But(Later);
    }

    // Nothing in the game uses the three methods below.

    public Redirect? ShowBuildingOnMapWithHighlight(Entity building) => buildings.PointAt(map.FindByEntityId(building.Id).FirstOrDefault(), Startable);

    public Redirect BuildBuildingByTagIdWithoutWarehouse(int tagId) => buildings.UnderConstruction(tagId) ?? stores.InShop(tagId);

    /// <summary>Leads to the next stand that the player can build for a vehicle. Null while a stand is free for it.</summary>
    public Redirect? BuyParkingForTransport(Entity vehicle)
    {
        if (stands.GetAvailableParking(vehicle) is not null) return null;
        if (!stands.TryGetNextUnbuiltParking(fleet.GetTransportType(vehicle), out var site) || site.GetUpgrade() is not { } stand) return null;
        return buildings.UnderConstruction(stand) ?? stores.InWarehouse(stand) ?? stores.InShop(stand);
    }

    // Orders

    /// <summary>
    /// Leads to the order of a restaurant or shop. If the present level of the bureau of contracts has no orders for this building, leads to
    /// the bureau's upgrade instead. If the city has no such restaurant or shop, leads to where the player gets one.
    /// </summary>
    public Redirect? CompleteOrder(Entity shop) => orders.AtShop(shop) is { } atShop
        ? Raise(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, bureau => bureau.GetOrders().Any(order => order.GetNeededBuilding(db) == shop)) ?? atShop
        : stores.InWarehouse(shop) ?? BuildBuilding(shop);

    public Redirect? CompleteAnyOrder() =>
        orders.StandingShops.Concat(db.GetEntitiesByTagId(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)).Select(CompleteOrder).Nearest();

    /// <summary>
    /// Leads to a certain order of a restaurant or shop. The building has only one order at a time, so the player may have to complete another
    /// order first.
    /// </summary>
    public Redirect? FindOrderOfShop(Entity order, Entity shop) => orders.AtShop(shop) is not { } atShop ? CompleteOrder(shop) :
        Raise(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, bureau => bureau.GetOrders().Contains(order))
        ?? (orders.GetPresentOrder(shop) == order ? atShop : atShop.But(Later));

    // Chests and rewards

    public Redirect? FindChest(Entity chest) =>
        new[] { stores.OwnChest(chest), Win(chest), stores.ChestForSale(chest, isInEvent: rewards.IsSoldByEvent(chest)) }.Nearest();

    public Redirect? ShowCollection(Entity collection) => rewards.ShowCollection(collection);

    /// <summary>Leads to a collection or an event in which the player can win a thing.</summary>
    public Redirect? Win(Entity thing) =>
        rewards.FindEvents(thing).Select(each => rewards.AtEvent(each, thing)).Prepend(rewards.ItemInCollection(thing)).Nearest();
}
