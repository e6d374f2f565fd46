using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.TransportType;

namespace Ostrevia.Game;

/// <summary>
/// What "show me" tries for each goal, in order. A step only looks: it gives the action that leads the player on, or null where its way
/// is closed. So the first step with an action wins, and a redirect is possible exactly when it is not null.
/// </summary>
public sealed class RedirectCatalogue(
    BuildingSteps buildings,
    StoreSteps stores,
    OrderSteps orders,
    RewardSteps rewards,
    GiftSteps gifts,
    FleetSteps fleet,
    VehicleSearchSteps search,
    VisitorSteps visitors,
    ItemSearch items,
    IRedirectHelper helper,
    IDb db,
    IMapObjectSystem map,
    IWindowQueueController windows,
    IMessageService messages)
{
    // Buildings

    public Action? BuildBuilding(Entity building) =>
        BuildEventBuilding(building)
        ?? buildings.WithConstructionInProgress(building)
        ?? stores.InWarehouse(building)
        ?? FindItemInChest(building)
        ?? BuyOrUpgradeTo(building);

    public Action? VisitBuilding(Entity building) =>
        buildings.WithCompletedContract(building)
        ?? buildings.WithContractInProgress(building)
        ?? BuildBuilding(building);

    public Action? ShowManufacturingBuilding(Entity building) =>
        buildings.OnMap(building)
        ?? buildings.WithConstructionInProgress(building)
        ?? stores.InWarehouse(building)
        ?? rewards.ItemInCollection(building)
        ?? FindItemInChest(building)
        ?? BuyOrUpgradeTo(building);

    /// <summary>The shop has no cards for the higher levels of most buildings: those are reached from the level before.</summary>
    Action? BuyOrUpgradeTo(Entity building) => db.GetMainStorePageItem(building.Id) is null && building.GetPrevUpgrade() is { } previous
        ? buildings.OnMap(previous) ?? BuildBuilding(previous)
        : stores.InShop(building);

    Action? BuildEventBuilding(Entity building) => !building.HasTag(EVENT_BUILDING_TAG) ? null :
        stores.InWarehouse(building)
        ?? buildings.WithConstructionInProgress(building)
        ?? FindPrevEventBuilding(building.GetPrevUpgrade());

    Action? FindPrevEventBuilding(Entity? previous) => previous is null ? null :
        buildings.OnMap(previous)
        ?? stores.InWarehouse(previous)
        ?? rewards.ItemInCollection(previous);

    // Orders

    public Action? CompleteOrder(Entity building) =>
        orders.ShowCommercialBuilding(building)
        ?? stores.InWarehouse(building)
        ?? BuildBuilding(building);

    public Action? FindOrder(Entity order) =>
        FindOrderInContractBureau(order)
        ?? orders.InProductionWithSlots(order)
        ?? orders.InBuilding(order);

    public Action? FindOrderInProductionWithSlots(Entity order) => orders.InProductionWithSlots(order);

    Action? FindOrderInContractBureau(Entity order)
    {
        if (order.GetNeededBuilding(db) is not { } building || !building.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)) return null;
        return helper.GetFinishedBuilding(map.FindByEntityId(building.Id)) is null ? BuildBuilding(building) : orders.ShowCommercialBuilding(building);
    }

    // Passengers, coins, boosts, levels and gifts

    /// <summary>The counter of passengers stands in some windows, which would hide the way.</summary>
    public Action GetPassengers() => Close<BankWindow>() + Close<ShopWindow>() + Close<HangarWindow3_0>() + FindHomes();

    Action FindHomes() =>
        buildings.WithCompletedContract(RESIDENTIAL_TAG_ID)
        ?? buildings.WithContractInProgress(RESIDENTIAL_TAG_ID)
        ?? buildings.WithConstructionInProgress(RESIDENTIAL_TAG_ID)
        ?? stores.InWarehouse(RESIDENTIAL_TAG_ID)
        ?? stores.InShop(RESIDENTIAL_TAG_ID);

    public Action? GetCoins() =>
        buildings.WithCompletedContract(COMMERCIAL_TAG_ID)
        ?? fleet.FinishTrip(fleet.Aircraft)
        ?? AcceptGuestAircraft();

    public Action? AcceptGuestAircraft() =>
        visitors.GuestAircraftOnStand()
        ?? visitors.LandingGuestAircraft()
        ?? visitors.Radar();

    public Action? UseBuff(Entity buff) =>
        stores.LongestBuffInWarehouse(buff)
        ?? stores.ShortestBuffInShop(buff);

    public Action? LevelUp() => rewards.LevelUp();

    public Action SendGift() => gifts.SendGift;

    Action Close<TView>() where TView : WindowView => () => windows.GetWindowViewData<TView>()?.GetModel().Close();

    // Items and chests

    public Action? FindItem(Entity item) =>
        FirstOf(items.FindSources(item), source => FindItemAt(source, item))
        ?? FindItemInChest(item)
        ?? BuildSchoolFor(item);

    public Action FindChest(Entity chest) =>
        stores.OwnChestInHub(chest)
        ?? rewards.ItemInCollection(chest)
        ?? orders.ItemInContractBureau(chest)
        ?? rewards.ItemInEventBattlePass(chest)
        ?? stores.ChestInHub(chest);

    public Action? ShowCollection(Entity collection) => rewards.ShowCollection(collection);

    public Action? FindItemFromIdleTruck(Entity item) => visitors.ItemFromIdleTruck(item, BuildBuilding);

    Action? FindItemInChest(Entity item) => rewards.FindChestWith(item) is { } chest ? FindChest(chest) : null;

    Action? BuildSchoolFor(Entity citizens) => db.GetEntitiesByTagId(CITIZEN_PRODUCTION_BUILDING_TAG_ID)
        .FirstOrDefault(school => school.GetPrevUpgrade() is null && school.GetOrders().Any(course => course.Yields(citizens))) is { } first
        ? BuildBuilding(first)
        : null;

    Action? FindItemAt(Entity source, Entity item) => source switch
    {
        _ when source.HasTag(FLIGHT_TAG_ID) => FinishAircraftTrip(source),
        _ when source.HasTag(TENDER_TAG_ID) => FinishTruckTrip(source),
        _ when source.HasTagFromList(RESIDENTIAL_TAG_ID, COMMERCIAL_TAG_ID) => VisitBuilding(source),
        _ when source.HasTag(GUEST_AIRCRAFT_TAG_ID) => AcceptGuestAircraft(),
        _ when source.HasTag(TRAFFIC_CAR_TAG_ID) => () => messages.SendMessage(new OkPopupKeyMessage("text_coming_soon", "coming_soon")),
        _ when source.HasTagFromList(COLLECTION_TAG_ID, EVENT_COLLECTION_TAG_ID) => ShowCollection(source),
        _ when source.HasTag(ORDER_TAG_ID) => FindOrder(source),
        _ when source.HasTag(ORDER_TRUCK_TAG_ID) => FindItemFromIdleTruck(item),
        _ => null,
    };

    // Trips. A vehicle outside the fleet is sought in the warehouse, then in the reserve.

    public Action? FinishAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? FinishAnyAircraftTrip() :
        fleet.FinishTrip(fleet.AbleToFly(flight))
        ?? fleet.SpeedUpTrip(fleet.OnFlight(flight))
        ?? fleet.StartAircraftTrip(flight)
        ?? fleet.SpeedUpTrip(fleet.AbleToFly(flight))
        ?? FindAircraftFor(flight);

    public Action? StartAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? StartAnyAircraftTrip() :
        fleet.StartAircraftTrip(flight)
        ?? fleet.FinishTrip(fleet.AbleToFly(flight))
        ?? fleet.SpeedUpTrip(fleet.AbleToFly(flight))
        ?? FindAircraftFor(flight);

    public Action? FinishTruckTrip(Entity tender) =>
        fleet.FinishTrip(fleet.OnTender(tender))
        ?? fleet.SpeedUpTrip(fleet.OnTender(tender))
        ?? StartTruckTrip(tender);

    public Action? StartTruckTrip(Entity tender) =>
        fleet.StartTruckTrip(tender)
        ?? fleet.FinishTrip(fleet.Trucks)
        ?? fleet.SpeedUpTrip(fleet.Trucks)
        ?? FindAnyVehicle(Truck);

    Action? FinishAnyAircraftTrip() =>
        fleet.FinishTrip(fleet.Aircraft)
        ?? fleet.SpeedUpTrip(fleet.Aircraft)
        ?? fleet.StartAnyAircraftTrip()
        ?? FindAnyVehicle(Aircraft);

    Action? StartAnyAircraftTrip() =>
        fleet.StartAnyAircraftTrip()
        ?? fleet.FinishTrip(fleet.Aircraft)
        ?? fleet.SpeedUpTrip(fleet.Aircraft)
        ?? FindAnyVehicle(Aircraft);

    Action? FindAircraftFor(Entity flight) =>
        search.ForFlightInWarehouse(flight)
        ?? search.ForFlightInReserve(flight)
        ?? search.ForFlightInShop(flight);

    Action? FindAnyVehicle(TransportType type) =>
        search.AnyInWarehouse(type)
        ?? search.AnyInReserve(type)
        ?? search.AnyInShop(type);

    // Buying and upgrading vehicles. Here the reserve comes before the warehouse.

    public Action? BuyTransport(Entity model) => stores.InShop(model);

    public Action? UpgradeTransport(Entity target) => target.Id switch
    {
        _ when target.GetGroup().Any() => UpgradeFromGroup(target),
        ANY_ID => UpgradeAny(Aircraft, Truck),
        ANY_TRUCK_ID => UpgradeAny(Truck),
        ANY_AIRCRAFT_ID => UpgradeAny(Aircraft),
        _ => UpgradeModel(target),
    };

    Action? UpgradeFromGroup(Entity group) =>
        fleet.UpgradeFromGroup(group)
        ?? fleet.FinishTripFromGroup(group)
        ?? search.UpgradableFromGroupInReserve(group)
        ?? search.FromGroupInWarehouse(group)
        ?? search.FromGroupInShop(group);

    Action? UpgradeAny(params TransportType[] types) =>
        FirstOf(types, type => fleet.Upgrade(fleet.OfType(type)))
        ?? FirstOf(types, type => fleet.FinishTrip(fleet.OfType(type)))
        ?? FirstOf(types, type => fleet.SpeedUpTrip(fleet.OfType(type)))
        ?? FirstOf(types, search.AnyInReserve)
        ?? FirstOf(types, search.AnyInWarehouse)
        ?? FirstOf(types, search.AnyInShop);

    Action? UpgradeModel(Entity model) =>
        fleet.UpgradeModel(model)
        ?? search.ModelInReserve(model)
        ?? stores.InWarehouse(model)
        ?? stores.InShop(model);

    static Action? FirstOf<T>(IEnumerable<T> targets, Func<T, Action?> step) => targets.Select(step).FirstOrDefault(action => action is not null);
}
