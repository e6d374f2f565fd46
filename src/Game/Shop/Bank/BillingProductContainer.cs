/*
 * Offers a single product through the BankTill: Buy asks the till to sell it, and the till calls
 * back OnPurchaseSuccess, after taking the price, only while this container is subscribed and
 * Sells accepts the product.
 */
namespace Ostrevia.Game;

/// <summary>Sells one product between <see cref="Subscribe"/> and <see cref="Unsubscribe"/>.</summary>
public class BillingProductContainer(BankProduct price, BankTill till, Action onPurchaseComplete) : IProductSeller, ISubscribing
{
    public Entity Product => price.Entity;
    public BankProduct Price => price;

    public void Buy() => till.Buy(Product);

    public void Subscribe() => till.AddSeller(this);

    public void Unsubscribe() => till.RemoveSeller(this);

    public virtual bool Sells(Entity product) => product == Product;

    public void OnPurchaseSuccess(Entity product, string transactionId) => onPurchaseComplete();

    public virtual PurchaseContext OriginOf(Entity product) => PurchaseContext.Bank;
}
