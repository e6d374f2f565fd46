using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>
/// Steps that lead to a vehicle of the fleet: to collect what it has brought, to end its trip early, to send it away or to upgrade it. Some
/// steps lead to the card of a destination instead.
/// </summary>
public sealed class FleetSteps(
    BuildingSteps map,
    IRedirectHelper helper,
    IDb db,
    ITransportSystem fleet,
    IGameConditionsService conditions,
    IFlightService destinations,
    IAircraftFlightService flights,
    ITruckTenderService tenders,
    IFlightWindowController hangar,
    ITruckContractWindowService garage)
{
    public IEnumerable<Transport> Aircraft => OfType(TransportType.Aircraft);
    public IEnumerable<Transport> Trucks => OfType(TransportType.Truck);

    public IEnumerable<Transport> OfType(TransportType type) => Where(vehicle => vehicle.TransportType == type);

    /// <summary>Finds the vehicles of a type that can be upgraded.</summary>
    public IEnumerable<Transport> UpgradableOf(TransportType type) => OfType(type).Where(helper.CanUpgrade);

    public IEnumerable<Transport> AbleToFly(Entity flight) =>
        Where(vehicle => db.AircraftsFlightContainer.MayFly(Model(vehicle), flight));

    public IEnumerable<Transport> OnFlight(Entity flight) => Where(vehicle => flights.GetFlight(vehicle) == flight);

    public IEnumerable<Transport> OnTender(Entity tender) =>
        Trucks.Where(truck => tenders.GetTender(truck.KeyObject) is { } own && own.RewardEntity == tender.Get<Tender>()?.GameItem);

    /// <summary>
    /// Shows a vehicle whose trip is over. If the vehicle has not come into view yet, opens the hangar or the garage instead.
    /// </summary>
    public Redirect? FinishTrip(IEnumerable<Transport> vehicles)
    {
        var finished = vehicles.Where(vehicle => vehicle.Contract.Value.IsCompleted()).ToList();
        return map.PointAt(finished.Find(helper.IsParkedTransportWithCompletedContract)?.KeyObject, Ready)
            ?? map.Follow(finished.Find(helper.IsLandingTransportWithCompletedContract)?.KeyObject, Ready)
            ?? Highlight(finished.FirstOrDefault(), HighlightButtonType.Complete, Ready);
    }

    /// <summary>Offers to end the trip that has the least time left.</summary>
    public Redirect? SpeedUpTrip(IEnumerable<Transport> vehicles) => Highlight(
        vehicles.Where(vehicle => vehicle.Contract.Value.IsRunning()).MinBy(vehicle => (vehicle.Contract.Value as ITimeContract)?.FinishUtcUnixTime),
        HighlightButtonType.SpeedUp,
        Startable);

    public Redirect? StartAircraftTrip(Entity flight) => SelectFlight(ReadyAmong(AbleToFly(flight)).FirstOrDefault(), flight);

    public Redirect? StartAnyAircraftTrip() => helper.GetBestTransport(ReadyAmong(Aircraft)) is { } aircraft
        ? SelectFlight(aircraft, helper.GetAppropriateByPlayerLevelFlight(Model(aircraft)))
        : null;

    /// <summary>Shows the card of a locked destination, which says what the player needs.</summary>
    public Redirect? LockedFlight(Entity flight) =>
        conditions.CheckAccessibilityConditions(flight) ? null : ShowFlight(flight, Locked).WithLockOf(flight, conditions);

    public Entity? GetPresentOrder(Entity flight) => GetInfo(flight)?.CurrentOrder?.OrderEntity;

    /// <summary>Shows the filled order of a destination, whose reward can be collected.</summary>
    public Redirect? ClaimOrder(Entity flight) => GetInfo(flight) is { } info && info.IsComplete() ? ShowFlight(flight, Ready) : null;

    public Redirect? StartTruckTrip(Entity tender) =>
        ReadyAmong(Trucks).FirstOrDefault() is { } truck ? new(Startable, () => garage.OpenSelectTender(truck, tender.Id)) : null;

    public Redirect? Upgrade(TransportType type) => Highlight(UpgradableOf(type).FirstOrDefault(vehicle => vehicle.IsFree), HighlightButtonType.Upgrade, Ready);

    /// <summary>Shows a vehicle of a model in the hangar or the garage, even if the vehicle cannot be upgraded any further.</summary>
    public Redirect? UpgradeModel(Entity model) => Highlight(FindOfModel(model, vehicle => vehicle.IsFree), HighlightButtonType.Upgrade, Ready);

    public Redirect? UpgradeFromGroup(Entity group) => Highlight(FindUpgradable(group, vehicle => vehicle.IsFree), HighlightButtonType.Upgrade, Ready);

    /// <summary>Leads to the button that ends a vehicle's trip, so that the player can upgrade the vehicle afterwards.</summary>
    public Redirect? FinishTripFromGroup(Entity group) => FindUpgradable(group, vehicle => !vehicle.IsFree) is { } busy
        ? Highlight(busy, busy.Contract.Value.IsRunning() ? HighlightButtonType.SpeedUp : HighlightButtonType.Complete, Startable)
        : null;

    static Entity Model(Transport vehicle) => vehicle.KeyObject.Entity;

    /// <summary>Finds the vehicles that can leave. Broken vehicles are returned only when all others are on a trip.</summary>
    static List<Transport> ReadyAmong(IEnumerable<Transport> vehicles)
    {
        var free = vehicles.Where(vehicle => vehicle.IsFree).ToList();
        var running = free.FindAll(vehicle => vehicle.Health > 0);
        return running.Count > 0 ? running : free;
    }

    FlightInfo? GetInfo(Entity flight) => destinations.GetFlights().Find(info => info.FlightEntity == flight);

    IEnumerable<Transport> Where(Func<Transport, bool> matches) => fleet.Transports.CollectionElements.Where(matches);

    Transport? FindOfModel(Entity model, Predicate<Transport> matches) =>
        helper.GetBestTransport(Where(vehicle => Model(vehicle) == model && matches(vehicle)));

    Transport? FindUpgradable(Entity group, Predicate<Transport> matches) => group.GetGroup()
        .Select(model => FindOfModel(model, vehicle => matches(vehicle) && helper.CanUpgrade(vehicle)))
        .FirstOrDefault(found => found is not null);

    Redirect? SelectFlight(Transport? aircraft, Entity? flight) =>
        aircraft is null || flight is null ? null : new(Startable, () => hangar.OpenSelectFlightWindow(aircraft, flight.Id));

    /// <summary>Shows the card of a destination among the flights of all aircraft.</summary>
    Redirect ShowFlight(Entity flight, Nearness nearness) => new(nearness, () => hangar.OpenSelectFlightWindow(aircraft: null, flight.Id));

    Redirect? Highlight(Transport? vehicle, HighlightButtonType button, Nearness nearness) => vehicle switch
    {
        null => null,
        { TransportType: TransportType.Truck } => new(nearness, () => garage.ShowWindowWithButtonHighlight(vehicle, button)),
        _ => new(nearness, () => hangar.ShowWindowWithButtonHighlight(vehicle, button)),
    };
}
