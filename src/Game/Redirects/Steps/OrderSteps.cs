using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Steps that lead to restaurants and shops with orders.</summary>
public sealed class OrderSteps(BuildingSteps buildings, IMapObjectSystem map, IComponentsService components, IBureauSystem bureau, IMessageService messages)
{
    /// <summary>
    /// The restaurants and shops of the city. The kinds whose order the player can complete come first, then the kinds with another order, then
    /// the kinds without an order. Among equals, the kind that needs the highest level of the player comes first.
    /// </summary>
    public IEnumerable<Entity> StandingShops => map.FindByTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)
        .OrderByDescending(shop => bureau.CanCompleteOrder(bureau.GetSlot(shop)))
        .ThenByDescending(shop => bureau.GetSlot(shop) is not null)
        .ThenByDescending(shop => shop.Entity.GetOpeningLevel())
        .Select(shop => shop.Entity);

    public Entity? GetPresentOrder(Entity kind) => map.FindByEntityId(kind.Id).Select(bureau.GetSlot).FirstOrDefault()?.Order.Entity;

    /// <summary>
    /// Opens the window with the order of a restaurant or shop, or the information about the building if it has no order. If the building has
    /// no road, is under construction or is being upgraded, it is shown on the map instead. Null when the city has no such building.
    /// </summary>
    public Redirect? AtShop(Entity kind)
    {
        if (map.FindByEntityId(kind.Id).FirstOrDefault() is not { } shop) return null;
        if (components.IsSite(shop) || components.HasActiveComponent<FreezeOnRoadMissingComponent>(shop)) return buildings.PointAt(shop, Startable);
        return new(
            bureau.GetSlot(shop) is null ? Startable : Ready,
            () => messages.SendMessage(new OpenCommercialContractBuildingWindowMessage(shop, UseArrow: true)));
    }

    /// <summary>
    /// Opens the window with an order, or with the first order if no restaurant or shop has this one. Nothing in the game uses this method.
    /// </summary>
    public Redirect ShowOrder(Entity order) =>
        new(Ready, () => messages.SendMessage(new OpenCommercialContractBuildingWithOrderWindowMessage(order.Id, UseArrow: true)));
}
