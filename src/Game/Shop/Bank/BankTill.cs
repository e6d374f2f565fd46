namespace Ostrevia.Game;

/// <summary>Hands out the goods of products. The bank, the offers and the passes are such sellers.</summary>
public interface IProductSeller
{
    /// <summary>Whether the player would get something if he bought the product now.</summary>
    bool Sells(Entity product);

    /// <summary>
    /// Hands out the goods of a paid product. This is called only when <see cref="Sells"/> has just returned true for the product.
    /// </summary>
    void OnPurchaseSuccess(Entity product, string transactionId);

    /// <summary>Returns the offer and the window under which the analytics record the purchase.</summary>
    PurchaseContext OriginOf(Entity product) => PurchaseContext.Bank;
}

/// <summary>Sells products for coins and banknotes. The price is taken only when a seller will hand out the goods.</summary>
public sealed class BankTill(
    BankProductCatalog catalog,
    Till till,
    IMessageService messages,
    ILocalizationService texts,
    IEconomicsAnalyticEventDispatcher analytics,
    ITimeService time)
{
    readonly List<IProductSeller> _sellers = [];
    int _purchases;

    /// <summary>Raised with the product after its goods were handed out.</summary>
    public event Action<Entity>? OnPurchaseCompleted;

    public void AddSeller(IProductSeller seller)
    {
        if (!_sellers.Contains(seller)) _sellers.Add(seller);
    }

    public void RemoveSeller(IProductSeller seller) => _sellers.Remove(seller);

    public bool IsOnSale(Entity inApp) => catalog.Find(inApp) is not null && _sellers.Exists(seller => seller.Sells(inApp));

    /// <summary>Buys a product. False when the purchase was refused: nothing was taken, and the player was told why.</summary>
    public bool Buy(Entity inApp)
    {
        var sellers = _sellers.FindAll(seller => seller.Sells(inApp));
        if (sellers.Count == 0 || catalog.Find(inApp) is not { } product)
        {
            messages.SendMessage(new ToastMessage(texts.Localize("text_offer_is_over")));
            return false;
        }

        var purchase = Describe(product, sellers[0]);
        analytics.PurchaseStartedDispatch(purchase);
        if (!till.TryTake(product.Currency, product.Price, new BankPurchaseContext()))
        {
            analytics.PurchaseFailedDispatch(purchase, reason: "", log: "not enough currency");
            return false;
        }

        string transactionId = $"{time.NowUtcUnixTime}-{++_purchases}";
        analytics.PurchaseSuccessBeforeRewardAddedDispatch(purchase, transactionId);
        foreach (var seller in sellers) seller.OnPurchaseSuccess(inApp, transactionId);
        OnPurchaseCompleted.CallEach(inApp);
        return true;
    }

    static PurchaseContext Describe(BankProduct product, IProductSeller seller) => seller.OriginOf(product.Entity) with
    {
        ValueA = product.Entity.Name,
        PriceType = product.Currency.Id is GameConst.SOFT_ID ? PriceType.Coins : PriceType.Banknotes,
        Price = product.Price,
        BundleId = product.ProductId,
        Currency = product.Currency.Id is GameConst.SOFT_ID ? "coins" : "banknotes",
    };
}

public static class BankTillRegister
{
    public static void AddBankTill(this ServicesSystem services)
    {
        services.Add(services.New<BankProductCatalog>());
        services.Add(services.New<BankTill>());
    }
}
