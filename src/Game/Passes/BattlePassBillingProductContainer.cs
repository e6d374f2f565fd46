namespace Ostrevia.Game;

/// <summary>
/// Sells the premium track of a pass, alone or together with other goods. The track is for sale while the pass runs, until the player has it.
/// </summary>
public sealed class BattlePassBillingProductContainer(IBattlePass battlePass, BankProduct price, BankTill till, Action onPurchaseComplete)
    : BillingProductContainer(price, till, onPurchaseComplete)
{
    public override bool Sells(Entity product) => base.Sells(product) && !battlePass.HavePremium.Value;

    public override PurchaseContext OriginOf(Entity product) => new(battlePass.BattlePassEntity.Id, PriceType.Real, "BattlePass", "battlePass");
}
