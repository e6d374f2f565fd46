using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>The steps that lead to the shops that live on orders.</summary>
public sealed class OrderSteps(BuildingSteps buildings, IMapObjectSystem map, IComponentsService components, IBureauSystem bureau, IMessageService messages)
{
    /// <summary>The shops with an order whose goods the player has, then those with any order, then the others; of equals the one that was unlocked last.</summary>
    public IEnumerable<Entity> StandingShops => map.FindByTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)
        .OrderByDescending(shop => bureau.CanCompleteOrder(bureau.GetSlot(shop)))
        .ThenByDescending(shop => bureau.GetSlot(shop) is not null)
        .ThenByDescending(shop => shop.Entity.GetOpeningLevel())
        .Select(shop => shop.Entity);

    public Entity? GetPresentOrder(Entity kind) => map.FindByEntityId(kind.Id).Select(bureau.GetSlot).FirstOrDefault()?.Order.Entity;

    /// <summary>Opens its order window. A site, or one without a road, is shown on the map instead.</summary>
    public Redirect? AtShop(Entity kind)
    {
        if (map.FindByEntityId(kind.Id).FirstOrDefault() is not { } shop) return null;
        if (components.IsSite(shop) || components.HasActiveComponent<FreezeOnRoadMissingComponent>(shop)) return buildings.PointAt(shop, Startable);
        return new(
            bureau.GetSlot(shop) is null ? Startable : Ready,
            () => messages.SendMessage(new OpenCommercialContractBuildingWindowMessage(shop, UseArrow: true)));
    }
}
