using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;
using static Ostrevia.Game.TransportType;

namespace Ostrevia.Game;

/// <summary>Finds the ways of "show me" to trips, and to vehicles that the player can buy or upgrade.</summary>
public sealed class VehicleGoals(BuildingGoals buildings, FleetSteps fleet, VehicleSearchSteps search, StoreSteps stores, ITruckTenderService tenders)
{
    // Trips. A vehicle that is not in the fleet is first searched for in the warehouse, then in the reserve.

    /// <summary>Leads to an aircraft whose reward can be collected.</summary>
    public Redirect? FinishFlight() => fleet.FinishTrip(fleet.Aircraft);

    public Redirect? FinishAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? FinishAnyAircraftTrip() :
        fleet.FinishTrip(fleet.OnFlight(flight))
        ?? fleet.SpeedUpTrip(fleet.OnFlight(flight))
        ?? StartAircraftTrip(flight);

    public Redirect? StartAircraftTrip(Entity flight) => flight.Id is ANY_FLIGHT_ID or ANY_ID ? StartAnyAircraftTrip() :
        fleet.LockedFlight(flight)
        ?? fleet.StartAircraftTrip(flight)
        ?? fleet.FinishTrip(fleet.AbleToFly(flight))?.But(Startable)
        ?? fleet.SpeedUpTrip(fleet.AbleToFly(flight))
        ?? search.ForFlightInWarehouse(flight)
        ?? search.ForFlightInReserve(flight)
        ?? search.ForFlightInShop(flight);

    /// <summary>
    /// Leads to the reward of a destination's order. If the order is not filled yet, the way leads to a flight for it. If the destination has
    /// another order at present, the player has to fill that order first.
    /// </summary>
    public Redirect? FillOrder(Entity order, Entity flight) => fleet.GetPresentOrder(flight) == order
        ? fleet.ClaimOrder(flight) ?? StartAircraftTrip(flight)
        : StartAircraftTrip(flight)?.But(Later);

    public Redirect? FinishTruckTrip(Entity tender) =>
        fleet.FinishTrip(fleet.OnTender(tender))
        ?? fleet.SpeedUpTrip(fleet.OnTender(tender))
        ?? StartTruckTrip(tender);

    public Redirect? StartTruckTrip(Entity tender)
    {
        if (tenders.FindTender(tender.Id) is not { } offer) return buildings.Win(tender);
        if (offer.State.Value is TruckTenderState.Disabled) return offer.BuildingEntity is { } bureau ? buildings.BuildBuilding(bureau)?.But(Later) : null;
        return fleet.StartTruckTrip(offer.TenderEntity)
            ?? fleet.FinishTrip(fleet.Trucks)?.But(Startable)
            ?? fleet.SpeedUpTrip(fleet.Trucks)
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

    /// <summary>Leads to a vehicle that can be upgraded, wherever it is.</summary>
    Redirect? UpgradeAny(params TransportType[] types) =>
        types.Select(fleet.Upgrade).Nearest()
        ?? types.Select(type => fleet.FinishTrip(fleet.UpgradableOf(type))).Nearest()
        ?? types.Select(type => fleet.SpeedUpTrip(fleet.UpgradableOf(type))).Nearest()
        ?? types.Select(search.UpgradableInReserve).Nearest()
        ?? types.Select(search.AnyInWarehouse).Nearest()
        ?? types.Select(search.AnyInShop).Nearest();

    Redirect? UpgradeModel(Entity model) =>
        fleet.UpgradeModel(model)
        ?? search.ModelInReserve(model)
        ?? stores.InWarehouse(model)
        ?? stores.InShop(model);
}
