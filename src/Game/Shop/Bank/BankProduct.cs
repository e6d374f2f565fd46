namespace Ostrevia.Game;

/// <summary>What the till takes for a product. The button that shows the price and the till that takes it both read it here.</summary>
public sealed record BankProduct(Entity Entity, string ProductId, Entity Currency, int Price);

/// <summary>The products of the game data by their entities.</summary>
public sealed class BankProductCatalog(IDb db)
{
    /// <summary>Null for an entity that is no product.</summary>
    public BankProduct? Find(Entity? inApp) =>
        inApp?.Get<BankProductMetaBeh>() is { } record && (record.Currency ?? db.GetEntitiesById(GameConst.HARD_ID)) is { } currency
            ? new(inApp, record.ProductId, currency, (int)MathF.Ceiling(record.Price))
            : null;
}
