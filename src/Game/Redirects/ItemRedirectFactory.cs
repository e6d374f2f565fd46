/*
 * Builds the rows that tell where an item comes from, in the fixed order of the list in
 * GetItemRedirects. Entities that can drop the item are sorted by tag, and helpers turn them into
 * flights, buildings or other places. Nearly all rows pass through Offer, which seeks the way once
 * to decide whether the row appears and again when the player taps it. Seeking must therefore have
 * no side effects, since building the list already does it.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>One source of an item.</summary>
/// <param name="TargetEntity">the flight, tender, building, chest or order; its name follows the description</param>
public sealed record ItemRedirect(Entity? TargetEntity, string DescriptionKey, Action Redirect);

/// <summary>Lists the sources of an item to which the player can be led right now.</summary>
public sealed class ItemRedirectFactory(
    RedirectCatalogue catalogue,
    RedirectRunner runner,
    IComplexRedirectSystem walkthroughs,
    IDb db,
    IMapObjectSystem map,
    IDropProviderService drops)
{
    const string BuildingsKey = "text_item_info_buildings", ContractsKey = "text_contracts";

    public List<ItemRedirect> GetItemRedirects(Entity item)
    {
        // Tenders are picked from these candidates as well as from the droppers, because a tender
        // can have the item as its cargo without a preview drop.
        var candidates = db.GetEntities().FindAll(source => !source.HasTagFromList(COLLECTION_TAG_ID, TRAFFIC_CAR_TAG_ID));
        var droppers = candidates.FindAll(source => drops.FindPreviewDrop(source, item) is not null);
        var orders = Tagged(ORDER_TAG_ID);
        var workshopOrders = GetOrdersFromProductionWithSlots(item);
        // Passengers get a single row without a building, and idle trucks share one row too, since
        // their ways don't depend on a certain source. Union keeps a tender from appearing twice
        // when the item is both its cargo and its extra.
        List<ItemRedirect> sources =
        [
            .. Flights(Tagged(FLIGHT_ORDER_TAG_ID)),
            .. Tenders(candidates.Where(tender => tender.Get<Tender>()?.GameItem == item).Union(Tagged(TENDER_TAG_ID).Where(IsExtraOf))),
            .. item.HasTag(PASSENGERS_TAG_ID)
                ? Offer(BuildingsKey, null, catalogue.GetPassengers)
                : OfferEach(BuildingsKey, Tagged(RESIDENTIAL_TAG_ID, COMMERCIAL_TAG_ID), catalogue.VisitBuilding),
            .. GuestAircraft(Tagged(GUEST_AIRCRAFT_TAG_ID)),
            .. OfferEach("text_item_info_chests", Tagged(CHEST_TAG_ID), catalogue.FindChest),
            .. OfferEach(BuildingsKey, workshopOrders, catalogue.FindOrderInProductionWithSlots),
            .. OfferEach(BuildingsKey, GetRecyclingFactories(item), catalogue.ShowManufacturingBuilding),
            .. CommercialBuildings(orders.Except(workshopOrders)),
            .. ManufacturingBuildings(orders),
            .. Tagged(ORDER_TRUCK_TAG_ID).Take(1).SelectMany(truck => Offer(truck.NameKey(), null, () => catalogue.FindItemFromIdleTruck(item))),
        ];
        // The other producers are a last resort: they are looked up only if no row is left, which
        // also happens when sources exist but none has a way.
        return sources.Count > 0 ? sources : [.. OfferEach(BuildingsKey, GetOtherProducers(item), catalogue.ShowManufacturingBuilding)];

        List<Entity> Tagged(params int[] tags) => droppers.FindAll(source => source.HasTagFromList(tags));

        // A souvenir, a spare part or an event's token; not the coins and experience that every trip pays.
        bool IsExtraOf(Entity source) => source.Get<Drop>()?.Items.TrueForAll(own => own.GameItem != item || own.Chance < 1) ?? true;
    }

    /// <summary>
    /// Only the first workshop on the map that isn't for an event is asked. Its orders are later
    /// taken out of the commercial rows, so that they aren't offered there again.
    /// </summary>
    List<Entity> GetOrdersFromProductionWithSlots(Entity item) =>
    [
        .. map.FindByTag(PRODUCTION_WITH_SLOT_TAG_ID)
            .Where(workshop => !workshop.Entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID))
            .Take(1)
            .SelectMany(workshop => workshop.Entity.GetOrders())
            .Where(order => order.Yields(item)),
    ];

    /// <summary>One of those that make the item is enough: all lie on the same square.</summary>
    IEnumerable<Entity> GetRecyclingFactories(Entity item) => map.Buildings
        .Select(building => building.Entity)
        .Where(kind => kind.HasTagFromList(EVENT_SLOT_PRODUCTION_TAG_ID, IDLE_PRODUCTION_TAG_ID) && kind.GetOrders().Any(order => order.Yields(item)))
        .Take(1);

    /// <summary>The schools, workshops and sources of fuel that stand in the city; without any, the school that is still to be built.</summary>
    IEnumerable<Entity> GetOtherProducers(Entity item)
    {
        // Buildings that share a name give one row, so three schools of the same name are listed
        // once.
        var placed = map.Buildings.Select(building => building.Entity).Where(Makes).DistinctBy(kind => kind.Name).ToList();
        return placed.Count > 0 ? placed : db.GetEntitiesByTagId(CITIZEN_PRODUCTION_BUILDING_TAG_ID).Where(Makes).Take(1);

        // Schools and workshops are judged by their orders, other buildings by what they generate
        // themselves.
        bool Makes(Entity kind) => kind.HasTagFromList(CITIZEN_PRODUCTION_BUILDING_TAG_ID, PRODUCTION_WITH_SLOT_TAG_ID)
            ? kind.GetOrders().Any(order => order.Yields(item))
            : kind.HasBehaviour<Generation>() && kind.Yields(item);
    }

    /// <summary>
    /// The drop belongs to the flight's order, but the row names the flight. Filtering the flights
    /// lists each once, even if two of its orders drop the item.
    /// </summary>
    IEnumerable<ItemRedirect> Flights(List<Entity> orders) => OfferEach(
        "text_item_info_flights", db.GetEntitiesByTagId(FLIGHT_TAG_ID).Where(flight => flight.GetOrders().Any(orders.Contains)), catalogue.FinishAircraftTrip);

    IEnumerable<ItemRedirect> Tenders(IEnumerable<Entity> tenders) =>
        OfferEach("text_item_info_orders", tenders.OrderByDescending(tender => tender.Sortnum), catalogue.FinishTruckTrip);

    /// <summary>
    /// These rows skip the check in Offer, so they appear whether or not a guest is there. The
    /// first aircraft of each group stands for it, because duplicates are removed before sorting.
    /// </summary>
    IEnumerable<ItemRedirect> GuestAircraft(List<Entity> aircraft) => aircraft
        .DistinctBy(each => GetGuestAircraftGroup(each.Id))
        .OrderBy(each => each.Sortnum)
        .Select(each => new ItemRedirect(each, "text_item_info_guest_planes", walkthroughs.AcceptGuestAircraft));

    /// <summary>
    /// Duplicates are removed after the check for a way: if a building's first order has none, its
    /// second can still supply the row.
    /// </summary>
    IEnumerable<ItemRedirect> CommercialBuildings(IEnumerable<Entity> orders) => orders
        .SelectMany(order => order.GetNeededBuilding(db) is { } building ? Offer(ContractsKey, building, () => catalogue.FindOrder(order)) : [])
        .DistinctBy(source => source.TargetEntity);

    IEnumerable<ItemRedirect> ManufacturingBuildings(List<Entity> orders)
    {
        // AsEnumerable selects the Reverse of LINQ, which leaves the source in its own order,
        // whereas the Reverse of a List would turn it round in place. For each order, the
        // factories that come last in the data are thus listed first.
        var factories = db.GetEntitiesByTagId(MANUFACTURING_BUILDING_TAG_ID).AsEnumerable().Reverse();
        var makers = orders.SelectMany(order => factories.Where(factory => factory.GetOrders().Contains(order))).Distinct();
        return OfferEach(ContractsKey, makers, catalogue.ShowManufacturingBuilding);
    }

    IEnumerable<ItemRedirect> OfferEach(string key, IEnumerable<Entity> sources, Func<Entity, Action?> redirect) =>
        sources.SelectMany(source => Offer(key, source, () => redirect(source)));

    /// <summary>The way is sought again at the tap: a trip may have ended while the window was open.</summary>
    ItemRedirect[] Offer(string key, Entity? source, Func<Action?> redirect) => redirect() is null ? [] : [new(source, key, () => runner.Run(redirect()))];
}
