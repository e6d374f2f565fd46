/*
 * Passes news about purchases and offers from the game to whoever listens for the analytics. A
 * caller describes the purchase in a PurchaseContext, usually starting from Bank or InBank, and
 * hands it to a Dispatch method, which raises the event of the same name with the same arguments.
 * The dispatcher holds nothing but its subscribers: it neither checks nor remembers the order of
 * calls, so the caller has to report start, success and failure in the right sequence.
 */
namespace Ostrevia.Game;

public enum PriceType { Real, Coins, Banknotes }

/// <summary>What is reported to the analytics about a purchase, or about an offer that is only shown.</summary>
/// <param name="OfferId">the id of the offer or the pass; 0 for a pack of the bank itself</param>
public sealed record PurchaseContext(int OfferId, PriceType PriceType, string From, string Window)
{
    /// <summary>
    /// Stands for "no offer" in OfferId, so that a sale of the bank's own packs can be told from
    /// the sale of an offer.
    /// </summary>
    public const int BankOfferId = 0;

    /// <summary>
    /// Serves as a template. The record is changed only through copies, so this shared instance
    /// keeps its values.
    /// </summary>
    public static readonly PurchaseContext Bank = new(BankOfferId, PriceType.Real, "Bank", "bank");

    /// <summary>The name of the product's entity.</summary>
    public string ValueA { get; init; } = "";

    /// <summary>
    /// Price stays 0, and the texts stay empty, until the caller sets them with an initializer or a
    /// copy.
    /// </summary>
    public float Price { get; init; }
    public string BundleId { get; init; } = "";
    public string Currency { get; init; } = "";

    /// <summary>
    /// Copies Bank and replaces only the id, so price type, origin and window stay those of the
    /// bank. The product and its price are still to be filled in.
    /// </summary>
    public static PurchaseContext InBank(IOffer offer) => Bank with { OfferId = offer.OfferEntity.Id };
}

/// <summary>The product of a purchase, for the technical log of the analytics.</summary>
public sealed record PurchaseLogContext(string BundleId, string PriceString);

/// <summary>Tells the analytics about purchases and offers.</summary>
public interface IEconomicsAnalyticEventDispatcher
{
    event Action<PurchaseContext> PurchaseStarted;
    /// <summary>
    /// The text is the transaction id.
    /// </summary>
    event Action<PurchaseContext, string> PurchaseSuccessBeforeRewardAdded;
    /// <summary>
    /// The three texts are the reason, the transaction id and the log, in this order. As they share
    /// one type, the compiler does not notice when a handler mixes them up.
    /// </summary>
    event Action<PurchaseContext, string, string, string> PurchaseFailed;
    event Action<PurchaseContext, string> PurchaseCancelled;
    /// <summary>
    /// Carries no context, only the transaction id and then the status.
    /// </summary>
    event Action<string, string> PurchaseRefunded;
    event Action<PurchaseContext> OfferReady;
    event Action<PurchaseContext> OfferShowed;
    /// <summary>
    /// After the context come the reason, the transaction id and the log, as in PurchaseFailed.
    /// </summary>
    event Action<PurchaseLogContext, string, string, string> LogEvent;

    void PurchaseStartedDispatch(PurchaseContext context);
    void PurchaseSuccessBeforeRewardAddedDispatch(PurchaseContext context, string transactionId);
    /// <summary>
    /// The empty defaults suit a failure that has no transaction yet. They apply only to calls
    /// through the interface, since the method of the class declares none.
    /// </summary>
    void PurchaseFailedDispatch(PurchaseContext context, string reason, string transactionId = "", string log = "");
    void OfferReadyDispatch(PurchaseContext context);
    void OfferShowedDispatch(PurchaseContext context);

    // Nothing in the game uses the members below.
    void PurchaseCancelledDispatch(PurchaseContext context, string reason);
    void PurchaseRefundedDispatch(string transactionId, string status);
    void LogDispatch(PurchaseLogContext context, string reason, string transactionId, string log);
}

public sealed class EconomicsAnalyticEventDispatcher : IEconomicsAnalyticEventDispatcher
{
    /// <summary>
    /// An event without subscribers is null. CallEach is an extension method, so it receives that
    /// null as its argument, and the methods below do without a check of their own.
    /// </summary>
    public event Action<PurchaseContext>? PurchaseStarted;
    public event Action<PurchaseContext, string>? PurchaseSuccessBeforeRewardAdded;
    public event Action<PurchaseContext, string, string, string>? PurchaseFailed;
    public event Action<PurchaseContext, string>? PurchaseCancelled;
    public event Action<string, string>? PurchaseRefunded;
    public event Action<PurchaseContext>? OfferReady;
    public event Action<PurchaseContext>? OfferShowed;
    public event Action<PurchaseLogContext, string, string, string>? LogEvent;

    public void PurchaseStartedDispatch(PurchaseContext context) => PurchaseStarted.CallEach(context);

    public void PurchaseSuccessBeforeRewardAddedDispatch(PurchaseContext context, string transactionId) =>
        PurchaseSuccessBeforeRewardAdded.CallEach(context, transactionId);

    /// <summary>
    /// The order of the arguments has to match the event's declaration, because swapped texts would
    /// still compile.
    /// </summary>
    public void PurchaseFailedDispatch(PurchaseContext context, string reason, string transactionId, string log) =>
        PurchaseFailed.CallEach(context, reason, transactionId, log);

    public void PurchaseCancelledDispatch(PurchaseContext context, string reason) => PurchaseCancelled.CallEach(context, reason);
    public void PurchaseRefundedDispatch(string transactionId, string status) => PurchaseRefunded.CallEach(transactionId, status);
    public void OfferReadyDispatch(PurchaseContext context) => OfferReady.CallEach(context);
    public void OfferShowedDispatch(PurchaseContext context) => OfferShowed.CallEach(context);

    public void LogDispatch(PurchaseLogContext context, string reason, string transactionId, string log) =>
        LogEvent.CallEach(context, reason, transactionId, log);
}
