namespace Ostrevia.Game;

/// <summary>What the bureau of contracts offers at its present level.</summary>
public static class BureauCatalogue
{
    /// <summary>Finds all orders that the bureau offers, whether their conditions hold or not.</summary>
    public static IEnumerable<Entity> GetBureauOrders(this IMapObjectSystem map) =>
        map.FindByTag(GameConst.BUREAU_OF_CONTRACTS_BUILDING_TAG_ID).SelectMany(bureau => bureau.Entity.GetOrders());

    /// <summary>Whether a building is a restaurant or shop for which the bureau has no orders until it is upgraded.</summary>
    public static bool NeedsBetterBureau(this IMapObjectSystem map, Entity building, IDb db) =>
        building.HasTag(GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID)
        && !map.GetBureauOrders().Any(order => order.GetNeededBuilding(db) == building);
}
