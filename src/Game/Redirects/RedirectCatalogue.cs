using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;
using static Ostrevia.Game.TransportType;

namespace Ostrevia.Game;

/// <summary>
/// What "show me" tries for each goal. A step only looks: it gives a way that leads the player on, or null. Where a goal's steps have an
/// order of their own they are chained with "??"; where any will do, the nearest way wins.
/// </summary>
public sealed class RedirectCatalogue(
    BuildingSteps buildings,
    StoreSteps stores,
    OrderSteps orders,
    RewardSteps rewards,
    FriendSteps friends,
    FleetSteps fleet,
    VehicleSearchSteps search,
    VisitorSteps visitors,
    IDb db,
    IMapObjectSystem map,
    IGameConditionsService conditions,
    ITruckTenderService tenders,
    IRunwaysSystem runways,
    IWindowQueueController windows)
{
    // Buildings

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
    Redirect? Raise(int kindTagId, Predicate<Entity> offers)
    {
        var present = map.FindByTag(kindTagId).FirstOrDefault()?.Entity;
        var level = present;
        while (level is not null && !offers(level)) level = level.GetUpgrade();
        return level is null || level == present ? null : BuildBuilding(level)?.But(Later);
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

    // Passengers, coins, boosts, levels and friends

    /// <summary>The counter of passengers stands in some windows, which would hide the way.</summary>
    public Redirect? GetPassengers() => FindHomes() is not { } homes ? null : homes with
    {
        Go = Close<BankWindow>() + Close<ShopWindow>() + Close<HangarWindow3_0>() + homes.Go,
    };

    Redirect? FindHomes() =>
        buildings.Home()
        ?? stores.InWarehouse(RESIDENTIAL_TAG_ID)
        ?? stores.InShop(RESIDENTIAL_TAG_ID);

    /// <summary>The shops of the town pay by themselves.</summary>
    public Redirect? GetCoins() => new[] { buildings.WithFinished(SOFT_ID), Earn(), AcceptGuestAircraft() }.Nearest();

    /// <summary>Quests and flights bring experience.</summary>
    public Redirect? LevelUp() => rewards.CompletedQuest() ?? Earn();

    /// <summary>Of all flights, the latest pays the most.</summary>
    Redirect? Earn() => fleet.FinishTrip(fleet.Aircraft) ?? StartAnyAircraftTrip();

    /// <param name="kind">null for any</param>
    public Redirect? AcceptGuestAircraft(Entity? kind = null) =>
        RaiseRunwayFor(kind)
        ?? visitors.GuestAircraftOnStand(kind)
        ?? visitors.LandingGuestAircraft(kind)
        ?? visitors.Radar(kind);

    Redirect? RaiseRunwayFor(Entity? guest) => guest is null || runways.AllowsRunwayToStartFlight(guest) ? null :
        Raise(RUNWAY_TAG_ID, runway => runway.GetGroup().Contains(guest));

    /// <summary>To the little truck that brings the item, or to building the shop that it serves.</summary>
    public Redirect? FindItemFromIdleTruck(Entity item) => visitors.ItemFromIdleTruck(item, BuildBuilding);

    public Redirect? UseBuff(Entity buff) =>
        stores.LongestBuffInWarehouse(buff)
        ?? stores.ShortestBuffInShop(buff);

    public Redirect SendGift() => new(Startable, friends.SendGift);

    public Redirect VisitFriends() => new(Startable, friends.ShowFriends);

    Action Close<TView>() where TView : WindowView => () => windows.GetWindowViewData<TView>()?.GetModel().Close();

    // Chests and rewards

    public Redirect? FindChest(Entity chest) =>
        new[] { stores.OwnChest(chest), Win(chest), stores.ChestForSale(chest, isInEvent: rewards.IsSoldByEvent(chest)) }.Nearest();

    public Redirect? ShowCollection(Entity collection) => rewards.ShowCollection(collection);

    /// <summary>For what no building or shop has.</summary>
    Redirect? Win(Entity thing) => rewards.FindEvents(thing).Select(each => rewards.AtEvent(each, thing)).Prepend(rewards.ItemInCollection(thing)).Nearest();

    // Trips. A vehicle outside the fleet is sought in the warehouse, then in the reserve.

    public Redirect? FinishAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? FinishAnyAircraftTrip() :
        fleet.FinishTrip(fleet.OnFlight(flight))
        ?? fleet.SpeedUpTrip(fleet.OnFlight(flight))
        ?? StartAircraftTrip(flight);

    public Redirect? StartAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? StartAnyAircraftTrip() :
        fleet.LockedFlight(flight)
        ?? fleet.StartAircraftTrip(flight)
        ?? fleet.FinishTrip(fleet.AbleToFly(flight))?.But(Startable)
        ?? fleet.SpeedUpTrip(fleet.AbleToFly(flight))?.But(Later)
        ?? FindAircraftFor(flight);

    /// <summary>An order brings its goods when the flights have filled it. Those that are not the present one come after that.</summary>
    public Redirect? FillOrder(Entity order, Entity flight) => fleet.GetPresentOrder(flight) == order
        ? fleet.ClaimOrder(flight) ?? StartAircraftTrip(flight)
        : StartAircraftTrip(flight)?.But(Later);

    public Redirect? FinishTruckTrip(Entity tender) =>
        fleet.FinishTrip(fleet.OnTender(tender))
        ?? fleet.SpeedUpTrip(fleet.OnTender(tender))
        ?? StartTruckTrip(tender);

    public Redirect? StartTruckTrip(Entity tender)
    {
        if (tenders.FindTender(tender.Id) is not { } offer) return Win(tender);
        if (offer.State.Value is TruckTenderState.Disabled) return offer.BuildingEntity is { } bureau ? BuildBuilding(bureau)?.But(Later) : null;
        return fleet.StartTruckTrip(offer.TenderEntity)
            ?? fleet.FinishTrip(fleet.Trucks)?.But(Startable)
            ?? fleet.SpeedUpTrip(fleet.Trucks)?.But(Later)
            ?? FindAnyVehicle(Truck);
    }

    Redirect? FinishAnyAircraftTrip() =>
        fleet.FinishTrip(fleet.Aircraft)
        ?? fleet.SpeedUpTrip(fleet.Aircraft)
        ?? fleet.StartAnyAircraftTrip()
        ?? FindAnyVehicle(Aircraft);

    Redirect? StartAnyAircraftTrip() =>
        fleet.StartAnyAircraftTrip()
        ?? fleet.FinishTrip(fleet.Aircraft)
        ?? fleet.SpeedUpTrip(fleet.Aircraft)
        ?? FindAnyVehicle(Aircraft);

    Redirect? FindAircraftFor(Entity flight) => FindOwnAircraftFor(flight) ?? search.ForFlightInShop(flight);

    /// <summary>For when no aircraft of the fleet can fly there.</summary>
    public Redirect? FindOwnAircraftFor(Entity flight) =>
        search.ForFlightInWarehouse(flight)
        ?? search.ForFlightInReserve(flight);

    Redirect? FindAnyVehicle(TransportType type) =>
        search.AnyInWarehouse(type)
        ?? search.AnyInReserve(type)
        ?? search.AnyInShop(type);

    // Buying and upgrading vehicles. Here the reserve comes before the warehouse.

    public Redirect? BuyTransport(Entity model) => stores.InShop(model);

    public Redirect? UpgradeTransport(Entity target) => target.Id switch
    {
        _ when target.GetGroup().Any() => UpgradeFromGroup(target),
        ANY_ID => UpgradeAny(Aircraft, Truck),
        ANY_TRUCK_ID => UpgradeAny(Truck),
        ANY_AIRCRAFT_ID => UpgradeAny(Aircraft),
        _ => UpgradeModel(target),
    };

    Redirect? UpgradeFromGroup(Entity group) =>
        fleet.UpgradeFromGroup(group)
        ?? fleet.FinishTripFromGroup(group)
        ?? search.UpgradableFromGroupInReserve(group)
        ?? search.FromGroupInWarehouse(group)
        ?? search.FromGroupInShop(group);

    /// <summary>One that has all its stars is passed over, wherever it is. Where all have them, only a new one takes more.</summary>
    Redirect? UpgradeAny(params TransportType[] types) =>
        types.Select(fleet.Upgrade).Nearest()
        ?? types.Select(type => fleet.FinishTrip(fleet.UpgradableOf(type))).Nearest()
        ?? types.Select(type => fleet.SpeedUpTrip(fleet.UpgradableOf(type))).Nearest()
        ?? types.Select(search.UpgradableInReserve).Nearest()
        ?? types.Select(search.AnyInWarehouse).Nearest()
        ?? types.Select(search.NewWithStars).Nearest();

    Redirect? UpgradeModel(Entity model) =>
        fleet.UpgradeModel(model)
        ?? search.ModelInReserve(model)
        ?? stores.InWarehouse(model)
        ?? stores.InShop(model);
}
