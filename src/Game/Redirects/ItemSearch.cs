using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Ranks the sources to which the player may be led for an item. Chests are not among them.</summary>
public sealed class ItemSearch(IDb db, IMapObjectSystem map, IDropProviderService drops, IGameConditionsService conditions, IEventsService events)
{
    /// <summary>The items of the first collection always lead to the first flight.</summary>
    const int FirstFixedItemId = 942, LastFixedItemId = 946, FixedFlightId = 48;

    /// <summary>The best first.</summary>
    public IEnumerable<Entity> FindSources(Entity item)
    {
        Entity?[] preferred = [GetFixedSource(item), GetEventTender(item), GetBureauTender(item)];
        return preferred.OfType<Entity>().Concat(GetDroppers(item));
    }

    static bool Brings(Entity tender, Entity item) => tender.Get<Tender>()?.GameItem == item;

    Entity? GetFixedSource(Entity item) => item.Id is >= FirstFixedItemId and <= LastFixedItemId ? db.GetEntitiesById(FixedFlightId) : null;

    Entity? GetEventTender(Entity item) =>
        events.ActiveEvents.SelectMany(running => running.EventEntity.GetTenders()).FirstOrDefault(tender => Brings(tender, item));

    Entity? GetBureauTender(Entity item) => map.FindByTag(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID).FirstOrDefault() is { } bureau
        ? db.GetEntities().Find(tender => Brings(tender, item) && bureau.Entity.GetTenders().Contains(tender))
        : null;

    /// <summary>A flight beats every other source, whatever its chance. A collection is the long way, so it loses against an equal chance.</summary>
    IEnumerable<Entity> GetDroppers(Entity item) =>
        from dropper in db.GetEntities()
        where !dropper.HasTagFromList(CHEST_TAG_ID, EVENT_DROP_LIST_TAG_ID)
        let drop = drops.FindPreviewDrop(dropper, item)
        where drop is not null && !WaitsForBuilding(dropper) && !WaitsForLevel(dropper)
        let source = dropper.HasTag(FLIGHT_ORDER_TAG_ID) ? GetFlightByOrder(dropper) : dropper
        where source is not null
        orderby source.HasTag(FLIGHT_TAG_ID) descending, drop.Chance descending, source.HasTag(COLLECTION_TAG_ID)
        select source;

    /// <summary>Orders of shops, restaurants and workshops do not wait: the player is led to build those.</summary>
    bool WaitsForBuilding(Entity source) =>
        source.HasTagFromList(ORDER_TAG_ID, FLIGHT_ORDER_TAG_ID)
        && source.TryGetAccessibilityConditionByType(GameConditionType.BuildingBuilt, out var built)
        && !source.GetNeededBuilding(db).HasTagFromList(COMMERCIAL_TAG_ID, COMMERCIAL_CONTRACT_BUILDING_TAG_ID, PRODUCTION_WITH_SLOT_TAG_ID)
        && !map.FindByEntityId(built.GetEntityIdFromCondition()).Any();

    bool WaitsForLevel(Entity source) =>
        source.HasTagFromList(FLIGHT_ORDER_TAG_ID, RESIDENTIAL_TAG_ID, COMMERCIAL_TAG_ID) && !source.IsAppropriateByPlayerLevel(conditions);

    Entity? GetFlightByOrder(Entity order) => db.GetEntitiesByTagId(FLIGHT_TAG_ID)
        .Where(flight => flight.GetOrders().Contains(order) && flight.IsAppropriateByPlayerLevel(conditions))
        .MinBy(flight => flight.Sortnum);
}
