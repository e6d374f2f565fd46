using static Ostrevia.Game.BankStorePageMetaBeh;

namespace Ostrevia.Game;

/// <summary>Sells the packs that stand on the pages of the bank.</summary>
public interface IBankService
{
    /// <summary>
    /// Buys a pack through the <see cref="BankTill"/>. False when the purchase was refused: nothing was taken, and the player was told why.
    /// </summary>
    bool Buy(Entity inApp);
}

public sealed class BankService(BankTill till, IBankCardService cards, IDropSystem drops) : IBankService, IProductSeller
{
    public bool Buy(Entity inApp) => till.Buy(inApp);

    public bool Sells(Entity product) => FindPack(product)?.GoodsGameItem.Get<Drop>() is { Items.Count: > 0 };

    public void OnPurchaseSuccess(Entity product, string transactionId)
    {
        if (FindPack(product)?.GoodsGameItem.Get<Drop>() is { } drop) drops.Celebrate(new(drop.Items), new BankPurchaseContext());
    }

    BankStorePageItem? FindPack(Entity product) =>
        cards.GetPages().SelectMany(page => page.Cards).OfType<BankStorePageItemCard>()
            .FirstOrDefault(card => card.PageItem.InappEntity == product)?.PageItem;
}

public static class BankServiceRegister
{
    public static void AddBankService(this ServicesSystem services) => services.Get<BankTill>().AddSeller(services.Add<IBankService, BankService>());
}
