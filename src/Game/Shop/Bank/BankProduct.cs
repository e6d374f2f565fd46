namespace Ostrevia.Game;

/// <summary>A product and its price. The button shows this price, and the till takes the same price.</summary>
public sealed record BankProduct(Entity Entity, string ProductId, Entity Currency, int Price);

/// <summary>Finds the products of the game data by their entities.</summary>
public sealed class BankProductCatalog(IDb db)
{
    /// <summary>Finds the product of an entity. Null when there is no entity, or when the entity is no product.</summary>
    public BankProduct? Find(Entity? inApp) =>
        inApp?.Get<BankProductMetaBeh>() is { } record && (record.Currency ?? db.GetEntitiesById(GameConst.HARD_ID)) is { } currency
            ? new(inApp, record.ProductId, currency, (int)MathF.Ceiling(record.Price))
            : null;
}
