using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Keeps the offers in step with the timetable.</summary>
public interface IOfferService : IProductSeller
{
    /// <summary>An offer has started or finished, or has been bought or claimed; or the timetable is new.</summary>
    event Action OnActiveOffersChange;

    /// <summary>Also one that waits for its start.</summary>
    IOffer? GetOfferById(int id);

    /// <summary>A new list of those that have started and not finished.</summary>
    List<IOffer> GetActiveOffers();

    /// <summary>Late in this frame each offer is asked whether it starts or finishes.</summary>
    void Refresh();

    /// <summary>Does nothing unless the offer may be claimed.</summary>
    void ClaimOffer(Offer offer);
}

public sealed class OfferService(
    ServicesSystem services,
    IDb db,
    OffersStorageV1 storage,
    IEconomicsAnalyticEventDispatcher analytics,
    ITimeService time,
    ITimeTableService timetables,
    IGameConditionsService conditions,
    ITutorialSystemEventDispatcher tutorials,
    IVisitServiceProvider visits) : TimetableRuns<Offer>(time, timetables, conditions, tutorials, visits), IOfferService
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

    protected override void FollowTimetable()
    {
        var entries = Timetables.GetAllTimetableData();
        var present = entries.Where(entry => entry.TimePeriodType is TimePeriodType.present).Select(entry => entry.Timetable).ToList();
        FinishRunsOtherThan(present);
        int forgotten = storage.OfferSaveData.RemoveAll(saved => entries.All(entry => entry.Timetable.entity_id != saved.EntityId));
        if (forgotten > 0) storage.SetDirty();
        foreach (var run in present) Join(run);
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

    /// <summary>One offer may wait for another, so all are asked again.</summary>
    protected override void AnnounceChange()
    {
        OnActiveOffersChange.CallEach();
        Refresh();
    }

    void Start(Offer offer)
    {
        offer.Start();
        analytics.OfferReadyDispatch(PurchaseContext.InBank(offer));
    }

    /// <summary>Also those that ended while the game was closed: their gift chains and counts of popups must not pass to the next run.</summary>
    void FinishRunsOtherThan(List<Timetable> present)
    {
        var over = storage.OfferSaveData.FindAll(saved => !present.Exists(run => run.id == saved.StartId && run.entity_id == saved.EntityId));
        foreach (var saved in over)
        {
            var offer = Runs.Find(live => live.SaveData == saved);
            if (offer is null && saved is { IsStarted: true, IsFinished: false }) offer = Build(saved.EntityId, null);
            if (offer is null) continue;
            Runs.Remove(offer);
            offer.Finish();
        }
    }

    /// <summary>Of two present runs of one entity only one has an offer, for they would share its saved state.</summary>
    void Join(Timetable run)
    {
        if (Find(run.entity_id) is { } live)
        {
            if (live.SaveData.StartId == run.id) live.SetTimetable(run);
        }
        else if (Build(run.entity_id, run) is { } offer)
        {
            Runs.Add(offer);
            _toRestart.Add(offer);
        }
    }

    Offer? Build(int entityId, Timetable? run)
    {
        if (db.GetEntitiesById(entityId) is not { } entity || !entity.HasTag(GameConst.TARGET_ACTION_TAG_ID)) return null;
        var saved = storage.OfferSaveData.Find(known => known.EntityId == entityId);
        if (saved is null) storage.OfferSaveData.Add(saved = new() { EntityId = entityId });
        var offer = new Offer(entity, saved, storage, Time);
        if (run is not null) offer.SetTimetable(run);
        OfferComponentFactories.AddComponents(offer, services);
        return offer;
    }
}

public static class OfferServiceRegister
{
    public static void AddTargetActionService(this ServicesSystem services)
    {
        var offers = services.Add<IOfferService, OfferService>();
        services.AddToLoadSequence(offers);
        services.Get<BankTill>().AddSeller(offers);

        var conditions = services.Get<GameConditionsService>();
        conditions.SetChecker(GameConditionType.OfferBought, ConditionCheckers.OfferBought(id => offers.GetOfferById(id)?.IsPurchased ?? false));
        conditions.SetChecker(GameConditionType.OfferCompleted, ConditionCheckers.OfferCompleted(id => offers.GetOfferById(id)?.IsFinished ?? true));
        offers.OnActiveOffersChange += conditions.RaiseConditionsMayHaveChanged;
    }
}
