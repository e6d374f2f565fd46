/*
 * Follows a purchase from its start to its payment, cancellation, failure or refund, and records
 * when offers become ready or are opened. The constructor subscribes to the till, the revenue
 * service and the window queue, and the private methods shape each event into a row. Steps, offers
 * and log entries share the economics table and are told apart by their status, while refunds and
 * booked revenue go to tables of their own. UnlessEmpty, PriceText and similar helpers come from
 * the static import of Analytic.
 */
using static Ostrevia.Game.Analytic;

namespace Ostrevia.Game;

/// <summary>Reports each step of a purchase, and what the player is offered.</summary>
public sealed class PurchaseReports
{
    readonly IAnalytic _analytic;

    public PurchaseReports(IAnalytic analytic, IEconomicsAnalyticEventDispatcher till, IAnalyticPurchaseService revenue, IWindowQueueController windows)
    {
        _analytic = analytic;

        till.PurchaseStarted += purchase => ReportStep("started", purchase);
        // This step comes before the reward is added and is the one that sets the verified flag;
        // the other calls of ReportStep leave it false.
        till.PurchaseSuccessBeforeRewardAdded += (purchase, transactionId) => ReportStep("paid", purchase, transactionId, isVerified: true);
        till.PurchaseCancelled += (purchase, _) => ReportStep("iapCancelled", purchase);
        // The reason itself becomes the status, so failures appear under varying names;
        // "iapFailed" stands in when UnlessEmpty gives null for the reason.
        till.PurchaseFailed += (purchase, reason, transactionId, log) => ReportStep(UnlessEmpty(reason) ?? "iapFailed", purchase, transactionId, log);
        till.PurchaseRefunded += (transactionId, status) => analytic.Add(PortTable.purchaseCancelled, ("transaction_id", transactionId), ("status", status));
        till.LogEvent += ReportLog;
        revenue.OnPurchaseSuccess += ReportRevenue;

        till.OfferReady += offer => ReportOffer("ready", offer);
        till.OfferShowed += offer => ReportOffer("open", offer);
        // The bank has no offer event here, so the activation of a window with a bank model is
        // reported as an opened offer, using the shared Bank context. Other windows are passed
        // over.
        windows.OnWindowActivated += window =>
        {
            if (window.GetModel() is BankWindowModel) ReportOffer("open", PurchaseContext.Bank);
        };
    }

    static string NameOf(PriceType type) => type switch
    {
        PriceType.Real => "real",
        PriceType.Coins => "coins",
        PriceType.Banknotes => "banknotes",
        _ => "undefined",
    };

    /// <summary>
    /// Coins and banknotes have no real currency, so their rows carry "0" in that column; a price
    /// of any other type carries the currency of the purchase. Steps without a transaction or log
    /// rely on the empty defaults, which pass through UnlessEmpty.
    /// </summary>
    void ReportStep(string status, PurchaseContext purchase, string transactionId = "", string log = "", bool isVerified = false) => _analytic.Add(
        PortTable.economics,
        ("id", purchase.OfferId),
        ("price_type", NameOf(purchase.PriceType)),
        ("price", PriceText(purchase.Price)),
        ("bundle_id", purchase.BundleId),
        ("verified", isVerified),
        ("currency", purchase.PriceType is PriceType.Coins or PriceType.Banknotes ? "0" : purchase.Currency),
        ("status", status),
        ("from", purchase.From),
        ("window", purchase.Window),
        ("value_a", UnlessEmpty(purchase.ValueA)),
        ("transaction_id", UnlessEmpty(transactionId)),
        ("failure_reason", UnlessEmpty(log)));

    void ReportOffer(string status, PurchaseContext offer) => _analytic.Add(
        PortTable.economics,
        ("id", offer.OfferId),
        ("price_type", NameOf(offer.PriceType)),
        ("status", status),
        ("from", offer.From),
        ("window", offer.Window));

    /// <summary>
    /// A log entry brings a product rather than a purchase context, so the price type is fixed to
    /// "real" and the offer id, origin and window are left out.
    /// </summary>
    void ReportLog(PurchaseLogContext product, string reason, string transactionId, string log) => _analytic.Add(
        PortTable.economics,
        ("price_type", NameOf(PriceType.Real)),
        ("bundle_id", product.BundleId),
        ("verified", false),
        ("currency", product.PriceString),
        ("status", reason),
        ("transaction_id", UnlessEmpty(transactionId)),
        ("failure_reason", UnlessEmpty(log)));

    /// <summary>
    /// Revenue arrives from its own service, independent of the steps of the till, and is written
    /// with both the paid price and the price in USD.
    /// </summary>
    void ReportRevenue(BookedPurchase purchase) => _analytic.Add(
        PortTable.purchase,
        ("bundle_id", purchase.BundleId),
        ("price", PriceText(purchase.Price)),
        ("price_usd", PriceText(purchase.PriceUSD)),
        ("currency", purchase.Currency),
        ("transaction_id", purchase.TransactionId));
}
