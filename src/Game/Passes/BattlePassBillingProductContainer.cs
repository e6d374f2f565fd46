namespace Ostrevia.Game;

/// <summary>
/// Sells the premium track of a pass, alone or together with other goods. The track is for sale while the pass runs, until the player has it.
/// </summary>
public sealed class BattlePassBillingProductContainer(IBattlePass battlePass, BankProduct price, BankTill till, Action onPurchaseComplete)
    : IProductSeller, ISubscribing
{
    public Entity Product => price.Entity;
    public BankProduct Price => price;

    public void Buy() => till.Buy(Product);

    public void Subscribe() => till.AddSeller(this);

    public void Unsubscribe() => till.RemoveSeller(this);

    public bool Sells(Entity product) => product == Product && !battlePass.HavePremium.Value;

    public void OnPurchaseSuccess(Entity product, string transactionId) => onPurchaseComplete();

    public PurchaseContext OriginOf(Entity product) => new(battlePass.BattlePassEntity.Id, PriceType.Real, "BattlePass", "battlePass");
}
