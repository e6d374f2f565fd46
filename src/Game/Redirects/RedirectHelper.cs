using System.Diagnostics.CodeAnalysis;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Answers questions about the city and the fleet for the steps of "show me". Among several vehicles, these methods choose the one that needs
/// the highest level of the player. Vehicles for which his level is too low are left out, and so are vehicles that need no level.
/// </summary>
public interface IRedirectHelper
{
    /// <summary>
    /// Finds the flight with the highest sort number among the flights that the aircraft can fly and the player's level allows.
    /// </summary>
    Entity? GetAppropriateByPlayerLevelFlight(Entity aircraft);

    Entity? GetTransportFromShop(TransportType type);
    Entity? GetTransportFromInventory(Predicate<Entity> matches);
    Transport? GetBestTransport(IEnumerable<Transport> vehicles);

    /// <summary>
    /// Whether the camera can follow a vehicle. It cannot while the vehicle is hidden or outside <see cref="CameraBounds"/>, since the camera
    /// stops at the edge of these bounds.
    /// </summary>
    bool CanFollow(KeyObject vehicle);

    /// <summary>
    /// Whether the vehicle is on its way home, and the camera can follow it. The state of its contract does not matter. The time of a short
    /// trip can be over while the vehicle is still leaving. The answer is then false, since the camera would follow the vehicle away from the
    /// city.
    /// </summary>
    bool IsLandingTransportWithCompletedContract(Transport transport);

    bool IsParkedTransportWithCompletedContract(Transport transport);

    bool CanUpgrade(Transport transport);

    /// <summary>Finds the first of these buildings that is neither under construction nor being upgraded.</summary>
    KeyObject? GetFinishedBuilding(IEnumerable<KeyObject> buildings);

    // Nothing in the game uses the methods below. In both names, the letter before "onsidering" is the Cyrillic С.

    /// <summary>
    /// Finds the flights for which the player has an aircraft, in the fleet or in the warehouse. The flight with the highest sort number comes
    /// first. The player's level does not matter.
    /// </summary>
    List<Entity> GetAllAppropriateFlightsСonsideringPlayerTransport(List<Entity> flightEntities);

    /// <summary>
    /// Finds the flight that needs the highest level, among those that the player's level allows. Flights for which he has an aircraft are
    /// preferred.
    /// </summary>
    bool TryGetFlightСonsideringPlayerTransport(List<Entity> flights, [NotNullWhen(true)] out Entity? resultFlight);
}

public sealed class RedirectHelper(
    IDb db,
    ITransportSystem fleet,
    IInventoryService inventory,
    IGameConditionsService conditions,
    IParkingSystem stands,
    ITransportAnimationDispatcher animations,
    IComponentsService components,
    CameraBounds camera) : IRedirectHelper
{
    public Entity? GetAppropriateByPlayerLevelFlight(Entity aircraft) => db.GetEntitiesByTagId(FLIGHT_TAG_ID)
        .Where(flight => flight.IsAppropriateByPlayerLevel(conditions))
        .OrderByDescending(flight => flight.Sortnum)
        .FirstOrDefault(flight => db.AircraftsFlightContainer.MayFly(aircraft, flight));

    public Entity? GetTransportFromShop(TransportType type) =>
        BestByUnlockLevel(db.GetVehiclesOf(type).Where(conditions.CheckAccessibilityConditions), model => model);

    public Entity? GetTransportFromInventory(Predicate<Entity> matches) => BestByUnlockLevel(inventory.GetStored(matches), model => model);

    public Transport? GetBestTransport(IEnumerable<Transport> vehicles) => BestByUnlockLevel(vehicles, vehicle => vehicle.KeyObject.Entity);

    public bool CanFollow(KeyObject vehicle) => vehicle.MapObject is { IsActive: true } body && camera.Bounds.Contains(body.GetVisualCenter().ToXZ());

    public bool IsLandingTransportWithCompletedContract(Transport transport) =>
        animations.IsComingHome(transport.KeyObject) && CanFollow(transport.KeyObject);

    public bool IsParkedTransportWithCompletedContract(Transport transport) =>
        transport.Contract.Value.IsCompleted()
        && stands.FindParkingWithTransport(transport.KeyObject) is not null
        && animations.IsNotAnimating(transport.KeyObject);

    public bool CanUpgrade(Transport transport) =>
        !transport.TransportUpgrades.IsAtLimit
        && Enum.GetValues<TransportCharacteristic>().Any(characteristic => transport.TransportUpgrades.GetNextUpgrade(characteristic) is not null);

    public KeyObject? GetFinishedBuilding(IEnumerable<KeyObject> buildings) => buildings.FirstOrDefault(building => !components.IsSite(building));

    public List<Entity> GetAllAppropriateFlightsСonsideringPlayerTransport(List<Entity> flightEntities) =>
        [.. ByPlayerTransport(flightEntities)[true].OrderByDescending(flight => flight.Sortnum)];

    public bool TryGetFlightСonsideringPlayerTransport(List<Entity> flights, [NotNullWhen(true)] out Entity? resultFlight)
    {
        var byTransport = ByPlayerTransport(flights);
        resultFlight = BestByUnlockLevel(byTransport[true], flight => flight) ?? BestByUnlockLevel(byTransport[false], flight => flight);
        return resultFlight is not null;
    }

    /// <summary>Separates the flights for which the player has an aircraft from the others.</summary>
    ILookup<bool, Entity> ByPlayerTransport(List<Entity> flights)
    {
        HashSet<Entity> models = [.. fleet.Transports.CollectionElements.Select(vehicle => vehicle.KeyObject.Entity), .. inventory.GetStored(_ => true)];
        return flights.ToLookup(flight => db.AircraftsFlightContainer.GetAircraftsByFlight(flight).Exists(models.Contains));
    }

    T? BestByUnlockLevel<T>(IEnumerable<T> candidates, Func<T, Entity> getModel) where T : class => candidates
        .Where(candidate => getModel(candidate).GetOpeningLevel() > 0 && getModel(candidate).IsAppropriateByPlayerLevel(conditions))
        .MaxBy(candidate => getModel(candidate).GetOpeningLevel());
}

/// <summary>Short questions for the steps of "show me", most of them to the game data.</summary>
static class RedirectQueries
{
    /// <summary>Returns the player's level from which the entity is available. 0 when no level is needed.</summary>
    public static int GetOpeningLevel(this Entity entity) =>
        entity.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var level) ? level.ValueIntFirst : 0;

    /// <summary>Whether the entity itself can pay an item. What it pays only through events and lessons does not count.</summary>
    public static bool Yields(this Entity source, Entity item) => source.GetDropLines().Any(line => line.GameItem == item);

    /// <summary>Finds an item among everything that the source pays at present, also through events and lessons.</summary>
    public static DropItem? FindPreviewDrop(this IDropProviderService drops, Entity source, Entity item) =>
        drops.GetPreviewDropItems(source).Find(line => line.GameItem == item);

    public static IEnumerable<Entity> GetGoodsOf(this IDb db, StorePageType page) =>
        (db.GetEntitiesById((int)page)?.Get<StorePage>()?.Items ?? []).Select(offer => offer.GoodsGameItem);

    public static IEnumerable<Entity> GetStored(this IInventoryService inventory, Predicate<Entity> matches) =>
        inventory.Items.Values.Where(line => line.Count > 0 && matches(line.Entity)).Select(line => line.Entity);

    /// <summary>Finds the aircraft or the trucks that the shop sells. The stands on the same page are left out.</summary>
    public static IEnumerable<Entity> GetVehiclesOf(this IDb db, TransportType type) =>
        db.GetGoodsOf(type is TransportType.Truck ? StorePageType.Truck : StorePageType.Aircraft).Where(goods => goods.HasBehaviour<Behavior.Transport>());
}

public static class RedirectHelperRegistrator
{
    public static void AddRedirectHelper(this ServicesSystem services) => services.Add<IRedirectHelper, RedirectHelper>();
}
