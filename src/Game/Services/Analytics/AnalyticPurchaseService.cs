namespace Ostrevia.Game;

/// <summary>A product that the player has bought, with its price in its own currency and in dollars.</summary>
public sealed record BookedPurchase(string BundleId, float Price, float PriceUSD, string Currency, string TransactionId);

/// <summary>
/// Adds up what the bought products are worth in dollars. No real money is ever paid: the sum only makes purchases comparable.
/// </summary>
public interface IAnalyticPurchaseService
{
    event Action<BookedPurchase> OnPurchaseSuccess;

    float RevenueUsd { get; }
}

public sealed class AnalyticPurchaseService : IAnalyticPurchaseService
{
    const float BanknotesPerDollar = 10, CoinsPerDollar = 400_000;

    readonly ProfileIdV1 _profile;

    public AnalyticPurchaseService(IEconomicsAnalyticEventDispatcher purchases, ProfileIdV1 profile)
    {
        _profile = profile;
        purchases.PurchaseSuccessBeforeRewardAdded += Book;
    }

    public event Action<BookedPurchase>? OnPurchaseSuccess;

    public float RevenueUsd => _profile.RevenueUsd;

    void Book(PurchaseContext purchase, string transactionId)
    {
        float dollars = purchase.Price / (purchase.PriceType is PriceType.Coins ? CoinsPerDollar : BanknotesPerDollar);
        _profile.RevenueUsd += dollars;
        _profile.SetDirty();
        OnPurchaseSuccess.CallEach(new BookedPurchase(purchase.BundleId, purchase.Price, dollars, purchase.Currency, transactionId));
    }
}

public static class AnalyticPurchaseServiceRegister
{
    public static void AddAnalyticPurchaseService(this ServicesSystem services) => services.Add<IAnalyticPurchaseService, AnalyticPurchaseService>();
}
