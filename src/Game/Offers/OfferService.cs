using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Starts and ends offers as the timetable says.</summary>
public interface IOfferService : IProductSeller
{
    /// <summary>Raised when an offer has started, finished, or was bought or claimed, and when the timetable has changed.</summary>
    event Action OnActiveOffersChange;

    /// <summary>Returns the offer with this id. The offer may still wait for its start.</summary>
    IOffer? GetOfferById(int id);

    /// <summary>Checks late in this frame which offers start or finish.</summary>
    void Refresh();

    /// <summary>Claims the gift of an offer. Nothing happens when the gift cannot be claimed now.</summary>
    void ClaimOffer(Offer offer);

    // Nothing in the game uses the method below.

    /// <summary>Returns the running offers, as a new list.</summary>
    List<IOffer> GetActiveOffers();
}

public sealed class OfferService(
    OfferComponentFactories components,
    IDb db,
    OffersStorageV1 storage,
    IEconomicsAnalyticEventDispatcher analytics,
    ITimeService time,
    ITimeTableService timetables,
    IGameConditionsService conditions,
    ITutorialSystemEventDispatcher tutorials,
    IVisitServiceProvider visits) : TimetableRuns<Offer, OfferSaveData>(db, time, timetables, conditions, tutorials, visits), IOfferService
{
    readonly List<Offer> _toRestart = [];

    public event Action? OnActiveOffersChange;

    public IOffer? GetOfferById(int id) => Find(id);

    public List<IOffer> GetActiveOffers() => [.. Runs.Where(offer => offer.IsRunning)];

    public void ClaimOffer(Offer offer)
    {
        if (!offer.CanClaim()) return;
        offer.Claim();
        AnnounceChange();
    }

    public bool Sells(Entity product) => Runs.Exists(offer => offer.CanBuy(product));

    public void OnPurchaseSuccess(Entity product, string transactionId)
    {
        var sellers = Runs.FindAll(offer => offer.CanBuy(product));
        foreach (var offer in sellers) offer.Buy(product);
        if (sellers.Count > 0) AnnounceChange();
    }

    public PurchaseContext OriginOf(Entity product) => PurchaseContext.InBank(Runs.First(offer => offer.CanBuy(product)));

    protected override int TagId => GameConst.TARGET_ACTION_TAG_ID;
    protected override List<OfferSaveData> Saved => storage.OfferSaveData;

    protected override void FollowTimetable()
    {
        FinishWhatIsOver();
        var entries = Timetables.GetAllTimetableData();
        int forgotten = Saved.RemoveAll(saved => entries.All(entry => entry.Timetable.entity_id != saved.EntityId));
        if (forgotten > 0) storage.SetDirty();
        foreach (var entry in PresentEntries) Join(entry);
    }

    protected override bool FinishAndStart()
    {
        Offer[] built = [.. _toRestart];
        _toRestart.Clear();
        foreach (var offer in built) offer.Restart();

        bool hasChanged = false;
        foreach (var offer in Runs)
        {
            if (offer.CanFinish()) offer.Finish();
            else if (offer.CanStart()) Start(offer);
            else continue;
            hasChanged = true;
        }

        Runs.RemoveAll(offer => offer.IsFinished);
        return hasChanged;
    }

    /// <summary>
    /// Announces a change. An offer may have to wait until another offer was bought or is over, so all offers are checked again.
    /// </summary>
    protected override void AnnounceChange()
    {
        OnActiveOffersChange.CallEach();
        Refresh();
    }

    protected override Offer Create(Entity entity, OfferSaveData saved) => new(entity, saved, storage, Time);

    protected override void AddComponents(Offer offer) => components.AddComponents(offer);

    void Start(Offer offer)
    {
        offer.Start();
        analytics.OfferReadyDispatch(PurchaseContext.InBank(offer));
    }

    /// <summary>
    /// Finishes offers whose time is over, including those that have ended while the game was closed. Their saved gifts and counts must not
    /// reach the next run.
    /// </summary>
    void FinishWhatIsOver()
    {
        foreach (var saved in Saved.FindAll(IsOver))
        {
            var offer = Runs.Find(live => live.SaveData == saved);
            if (offer is null && saved is { IsStarted: true, IsFinished: false }) offer = Build(saved.EntityId, entry: null);
            if (offer is null) continue;
            Runs.Remove(offer);
            offer.Finish();
        }
    }

    /// <summary>
    /// Adds the offer of a timetable entry. If an entity has two runs at the same time, only one gets an offer, since they would share their
    /// saved state.
    /// </summary>
    void Join(Timetable entry)
    {
        if (Find(entry.entity_id) is { } live)
        {
            if (live.SaveData.StartId == entry.id) live.SetTimetable(entry);
        }
        else if (Build(entry.entity_id, entry) is { } offer)
        {
            Runs.Add(offer);
            _toRestart.Add(offer);
        }
    }
}

public static class OfferServiceRegister
{
    public static void AddTargetActionService(this ServicesSystem services)
    {
        var offers = services.Add<IOfferService, OfferService>(new OfferComponentFactories(services));
        services.AddToLoadSequence(offers);
        services.Get<BankTill>().AddSeller(offers);
    }
}
