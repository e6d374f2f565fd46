using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The steps that lead to where an order is fulfilled.</summary>
public sealed class OrderSteps(
    BuildingSteps buildings,
    StoreSteps stores,
    IDb db,
    IMapObjectSystem map,
    IComponentsService components,
    IMessageService messages)
{
    /// <summary>Opens its order window. A site, or one without a road, is shown on the map instead.</summary>
    public Action? ShowCommercialBuilding(Entity kind)
    {
        if (map.FindByEntityId(kind.Id).FirstOrDefault() is not { } building) return null;
        if (components.IsSite(building) || components.HasActiveComponent<FreezeOnRoadMissingComponent>(building)) return buildings.TraceMarkArrow(building);
        return () => messages.SendMessage(new OpenCommercialContractBuildingWindowMessage(building, UseArrow: true));
    }

    public Action? InProductionWithSlots(Entity order) => FirstThatOffers(order, map.FindByTag(PRODUCTION_WITH_SLOT_TAG_ID));

    public Action? InBuilding(Entity order) => FirstThatOffers(
        order, map.Buildings.Where(building => !building.Entity.HasTagFromList(PRODUCTION_WITH_SLOT_TAG_ID, BUREAU_OF_CONTRACTS_BUILDING_TAG_ID)));

    /// <summary>Shows the building whose order yields the item, or offers it in the shop while the bureau has such orders at a higher level.</summary>
    public Action? ItemInContractBureau(Entity item)
    {
        if (map.FindByTag(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID).FirstOrDefault()?.Entity is not { } bureau) return null;
        var needed = FindOrder(bureau)?.GetNeededBuilding(db);
        if (buildings.OnMap(needed) is { } show) return show;

        for (var level = bureau.GetUpgrade(); level is not null; level = level.GetUpgrade())
            if (FindOrder(level) is { } order) return stores.InShop(needed ?? order.GetNeededBuilding(db) ?? level);
        return null;

        Entity? FindOrder(Entity level) => level.GetOrders().FirstOrDefault(order => order.Yields(item));
    }

    Action? FirstThatOffers(Entity order, IEnumerable<KeyObject> candidates) =>
        buildings.TraceMarkArrow(candidates.FirstOrDefault(building => building.Entity.GetOrders().Contains(order)));
}
