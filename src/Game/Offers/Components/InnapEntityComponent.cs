namespace Ostrevia.Game;

/// <summary>Tells which product the player buys with the offer. An offer whose product has no price never starts.</summary>
public sealed class InnapEntityComponent : OfferComponent, ICanStartComponent, ICanBuyComponent, IOfferWithInnapComponent
{
    readonly BankProduct? _product;

    public InnapEntityComponent(Offer offer, InnapEntityMetaBeh record, BankProductCatalog catalog) : base(offer)
    {
        _product = catalog.Find(record.InnapEntity);
        if (_product is null) Log.Error($"The product of the offer {offer.OfferEntity} has no price.");
    }

    public bool CanStart() => _product is not null;

    public bool CanBuy(Entity product) => product == _product?.Entity;

    public bool HasInnap(string productId) => productId == _product?.ProductId;

    public Entity? GetInnap(string productId) => HasInnap(productId) ? _product?.Entity : null;
}
