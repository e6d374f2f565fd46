namespace Ostrevia.Game;

/// <summary>The steps that lead to a vehicle of the fleet: to claim its trip, to speed that up, to send it off or to upgrade it.</summary>
public sealed class FleetSteps(
    BuildingSteps map,
    IRedirectHelper helper,
    IDb db,
    ITransportSystem fleet,
    IAircraftFlightService flights,
    ITruckTenderService tenders,
    IFlightWindowController hangar,
    ITruckContractWindowService garage)
{
    public IEnumerable<Transport> Aircraft => OfType(TransportType.Aircraft);
    public IEnumerable<Transport> Trucks => OfType(TransportType.Truck);

    public IEnumerable<Transport> OfType(TransportType type) => Where(vehicle => vehicle.TransportType == type);

    public IEnumerable<Transport> AbleToFly(Entity flight) =>
        Where(vehicle => db.AircraftsFlightContainer.GetAircraftsByFlight(flight).Contains(Model(vehicle)));

    public IEnumerable<Transport> OnFlight(Entity flight) => Where(vehicle => flights.GetFlight(vehicle) == flight);

    public IEnumerable<Transport> OnTender(Entity tender) => Trucks.Where(truck => tenders.GetTender(truck.KeyObject)?.TenderEntity == tender);

    /// <summary>Shows one whose trip is over. One that cannot be seen yet is shown in its window.</summary>
    public Action? FinishTrip(IEnumerable<Transport> vehicles)
    {
        var finished = vehicles.Where(vehicle => vehicle.Contract.Value.IsCompleted()).ToList();
        return map.TraceMarkArrow(finished.Find(helper.IsParkedTransportWithCompletedContract)?.KeyObject)
            ?? map.Follow(finished.Find(helper.IsLandingTransportWithCompletedContract)?.KeyObject)
            ?? Highlight(finished.FirstOrDefault(), HighlightButtonType.Complete);
    }

    /// <summary>Chooses the trip that ends first.</summary>
    public Action? SpeedUpTrip(IEnumerable<Transport> vehicles) => Highlight(
        vehicles.Where(vehicle => vehicle.Contract.Value.IsRunning()).MinBy(vehicle => (vehicle.Contract.Value as ITimeContract)?.FinishUtcUnixTime),
        HighlightButtonType.SpeedUp);

    public Action? StartAircraftTrip(Entity flight) => SelectFlight(ReadyAmong(AbleToFly(flight)).FirstOrDefault(), flight);

    public Action? StartAnyAircraftTrip() => helper.GetBestTransport(ReadyAmong(Aircraft)) is { } aircraft
        ? SelectFlight(aircraft, helper.GetAppropriateByPlayerLevelFlight(Model(aircraft)))
        : null;

    public Action? StartTruckTrip(Entity tender) => ReadyAmong(Trucks).FirstOrDefault() is { } truck ? () => garage.OpenSelectTender(truck, tender.Id) : null;

    public Action? Upgrade(IEnumerable<Transport> vehicles) =>
        Highlight(vehicles.FirstOrDefault(vehicle => IsFree(vehicle) && helper.CanUpgrade(vehicle)), HighlightButtonType.Upgrade);

    /// <summary>Also where nothing is left to upgrade.</summary>
    public Action? UpgradeModel(Entity model) => Highlight(FindOfModel(model, IsFree), HighlightButtonType.Upgrade);

    public Action? UpgradeFromGroup(Entity group) => Highlight(FindUpgradable(group, IsFree), HighlightButtonType.Upgrade);

    /// <summary>Frees a vehicle of the group that could be upgraded then.</summary>
    public Action? FinishTripFromGroup(Entity group) => FindUpgradable(group, vehicle => !IsFree(vehicle)) is { } busy
        ? Highlight(busy, busy.Contract.Value.IsRunning() ? HighlightButtonType.SpeedUp : HighlightButtonType.Complete)
        : null;

    static Entity Model(Transport vehicle) => vehicle.KeyObject.Entity;

    static bool IsFree(Transport vehicle) => vehicle.Contract.Value is null;

    /// <summary>The free vehicles. One that has broken down is among them only where no other is.</summary>
    static List<Transport> ReadyAmong(IEnumerable<Transport> vehicles)
    {
        var free = vehicles.Where(IsFree).ToList();
        var running = free.FindAll(vehicle => vehicle.Health > 0);
        return running.Count > 0 ? running : free;
    }

    IEnumerable<Transport> Where(Func<Transport, bool> matches) => fleet.Transports.CollectionElements.Where(matches);

    Transport? FindOfModel(Entity model, Predicate<Transport> matches) =>
        helper.GetBestTransport(Where(vehicle => Model(vehicle) == model && matches(vehicle)));

    Transport? FindUpgradable(Entity group, Predicate<Transport> matches) => group.GetGroup()
        .Select(model => FindOfModel(model, vehicle => matches(vehicle) && helper.CanUpgrade(vehicle)))
        .FirstOrDefault(found => found is not null);

    Action? SelectFlight(Transport? aircraft, Entity? flight) =>
        aircraft is null || flight is null ? null : () => hangar.OpenSelectFlightWindow(aircraft, flight.Id);

    Action? Highlight(Transport? vehicle, HighlightButtonType button) => vehicle switch
    {
        null => null,
        { TransportType: TransportType.Truck } => () => garage.ShowWindowWithButtonHighlight(vehicle, button),
        _ => () => hangar.ShowWindowWithButtonHighlight(vehicle, button),
    };
}
