namespace Ostrevia.Game;

/// <summary>Finds the orders and trips that a building, a destination or an event offers.</summary>
public static class OrderExtension
{
    public static IEnumerable<Entity> GetOrders(this Entity entity) => entity.Get<OrderListMetaBeh>()?.Items.Select(item => item.GameItem) ?? [];

    /// <summary>Returns the only order of a building that always makes the same, such as a factory or a school. Null for other buildings.</summary>
    public static Entity? GetRecipe(this Entity building) => building.GetOrders().FirstOrDefault();

    public static IEnumerable<Entity> GetTenders(this Entity entity) => entity.Get<TenderListMetaBeh>()?.Items.Select(item => item.GameItem) ?? [];

    /// <summary>Returns the restaurant or shop that gets an order. Null for orders that belong to no building.</summary>
    public static Entity? GetNeededBuilding(this Entity order, IDb db) =>
        order.TryGetAccessibilityConditionByType(GameConditionType.BuildingBuilt, out var built) ? built.GetRequiredBuilding(db) : null;
}
