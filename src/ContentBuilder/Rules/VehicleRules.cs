/*
 * Tests aircraft and trucks on their own first, then how they fit with runways, flights and the
 * groups of guest transports. Check drives it all and hands single entities to the helpers, which
 * report through Require and Refuse and name the entity to blame. Require also returns whether its
 * condition held, so a helper can stop before a step that would fail. Opening levels come from
 * World.OpensAt for aircraft, flights and orders, and from Reach for runways.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>Checks aircraft, trucks, and the runways and flights that they need.</summary>
public sealed class VehicleRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    const int LongRunway = 30;

    public override void Check()
    {
        var aircraft = World.Tagged(AIRCRAFT_TAG_ID);
        var trucks = World.Tagged(TRUCK_TAG_ID);
        foreach (var vehicle in aircraft.Concat(trucks)) CheckVehicle(vehicle);
        foreach (var plane in aircraft) CheckRunway(plane);
        // A runway with a length of exactly 30 counts as long. One without a Building does not
        // match the pattern and is skipped.
        foreach (var runway in World.Tagged(RUNWAY_TAG_ID).Where(runway => runway.Get<Building>() is { Length: < LongRunway }))
            foreach (var guest in runway.GetGroup().Where(IsLarge))
                Refuse(guest, $"is too large for {Key(runway)}");
        foreach (var flight in World.Tagged(FLIGHT_TAG_ID)) CheckFlight(flight);

        var friends = World.Tagged(GUEST_TRANSPORT_TAG_ID);
        // A group restricted to planes or cars must contain the whole fleet of that type, so a new
        // aircraft or truck has to join it too. A group without TransportRestrictions compares
        // null with the type and is passed over.
        foreach (var (type, fleet) in ((TransportTypes, List<Entity>)[])[(TransportTypes.Planes, aircraft), (TransportTypes.Cars, trucks)])
            foreach (var group in friends.Where(group => group.Get<TransportRestrictions>()?.TypeId == type))
                Require(fleet.TrueForAll(group.GetGroup().Contains), group, $"leaves out {Keys(fleet.Except(group.GetGroup()))}", BehaviorsType.ItemsGroup);
    }

    /// <summary>
    /// Guest aircraft are judged by level, others by their looks, so a new large look must be added
    /// here or short runways will accept it. Without a Transport such an aircraft is not large.
    /// </summary>
    static bool IsLarge(Entity plane) => plane.HasTag(GUEST_AIRCRAFT_TAG_ID)
        ? GetGuestAircraftLevel(plane.Id) > 1
        : plane.Get<Behavior.Transport>()?.VisualTransportType is VisualTransportType.Albatross or VisualTransportType.Starling or VisualTransportType.Hawk;

    void CheckVehicle(Entity vehicle)
    {
        if (vehicle.Get<Behavior.Transport>() is not { } transport) return;
        bool truck = vehicle.HasTag(TRUCK_TAG_ID);
        Require(transport.Capacity > 0, vehicle, "carries nothing: its capacity is 0", BehaviorsType.Transport);
        Require(transport.Health >= 5, vehicle, "needs a health of 5 or more", BehaviorsType.Transport);
        Require(transport.RepairTimeForACompleteBreakdown > 0, vehicle, "its repair takes no time", BehaviorsType.Transport);
        // The >= binds tighter than the ==, so the look must lie in the range from Husky on
        // exactly when the vehicle is a truck. The order of the enum's values therefore matters.
        // None is refused for both kinds.
        Require(transport.VisualTransportType >= VisualTransportType.Husky == truck && transport.VisualTransportType is not VisualTransportType.None, vehicle,
            $"cannot look like a {transport.VisualTransportType}", BehaviorsType.Transport);

        var upgrades = vehicle.Get<TransportUpgrade>()?.Items ?? [];
        var bonuses = vehicle.Get<TransportBonusMetaBeh>()?.Bonuses ?? [];
        var faster = upgrades.Where(step => step.TransportUpgradeType is TransportUpgradeTypes.SpeedUpgradeLvl1 or TransportUpgradeTypes.SpeedUpgradeLvl2);
        float speed = faster.Sum(step => step.Value)
            + bonuses.Where(bonus => bonus.TransportBonusType is TransportBonusTypes.SpeedBonus).Sum(bonus => bonus.Value);
        // The values add up as shares of the trip time: two upgrades of 0.25 and a bonus of 0.5
        // make 1, which is refused.
        Require(speed < 1, vehicle, "with all upgrades its trips would take no time at all", BehaviorsType.TransportUpgrade);
        Require(bonuses.DistinctBy(bonus => bonus.TransportBonusType).Count() == bonuses.Count, vehicle,
            "has two bonuses of one kind", BehaviorsType.TransportBonus);
    }

    void CheckRunway(Entity plane)
    {
        var runways = World.Tagged(RUNWAY_TAG_ID).Where(runway => runway.GetGroup().Contains(plane)).ToList();
        if (!Require(runways.Count > 0, plane, "no runway admits it: say so with \"listed\"")) return;
        // Min throws on an empty list, which the return above prevents. With runways at levels 4
        // and 9 the aircraft may open at 4 or later, but not at 3.
        int level = runways.Min(runway => Reach[runway]);
        Require(World.OpensAt(plane) >= level, plane, $"opens at level {World.OpensAt(plane)}, but its first runway at {level}");

        // Either runway will do, so the shop must sell the aircraft as soon as one of them admits it, and not before.
        bool isSoldInTime = plane.TryGetAccessibilityConditionByType(GameConditionType.BuildingBuilt, out var built)
            ? runways.Select(runway => runway.Id).ToHashSet().SetEquals(built.Values)
            : runways.Exists(World.StartCity.ContainsKey);
        // A BuildingBuilt condition must name exactly the runways that admit the aircraft, in any
        // order; one missing or one too many fails. Without the condition, one of these runways
        // must stand in the start city.
        Require(isSoldInTime, plane, $"should need \"BuildingBuilt in {Keys(runways)}\"", BehaviorsType.AccessibilityConditions);
    }

    void CheckFlight(Entity flight)
    {
        int opens = World.OpensAt(flight);
        var orders = flight.GetOrders().ToList();
        Require(orders.Count > 1, flight, "needs several orders", BehaviorsType.OrderList);
        Require(orders.Exists(order => World.OpensAt(order) <= opens), flight, "none of its orders is open when the flight opens", BehaviorsType.OrderList);

        var planes = World.Db.AircraftsFlightContainer.GetAircraftsByFlight(flight);
        Require(planes.Exists(plane => World.OpensAt(plane) <= opens), flight, $"no aircraft of level {opens} may fly there", BehaviorsType.ItemsGroup);
        int damage = flight.Get<RepairAndDamage>()?.DamageValue ?? 0;
        // Health must exceed the damage, so 5 against 5 is refused. An aircraft without a
        // Transport fails too, as null > damage is false. An empty list passes here, but the check
        // for an open aircraft has then already failed.
        Require(planes.TrueForAll(plane => plane.Get<Behavior.Transport>()?.Health > damage), flight,
            "wears an aircraft down in one go", BehaviorsType.RepairAndDamage);
    }
}
