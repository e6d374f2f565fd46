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

public sealed class OfferService : IOfferService, IShouldInitializeOnGameLoad
{
    readonly ServicesSystem _services;
    readonly IDb _db;
    readonly ITimeService _time;
    readonly ITimeTableService _timetables;
    readonly OffersStorageV1 _storage;
    readonly IEconomicsAnalyticEventDispatcher _analytics;
    readonly List<Offer> _offers = [];
    readonly List<Offer> _toRestart = [];
    bool _isLoaded, _needsRefresh, _needsTimetable;

    public OfferService(
        ServicesSystem services,
        IDb db,
        ITimeService time,
        ITimeTableService timetables,
        OffersStorageV1 storage,
        IEconomicsAnalyticEventDispatcher analytics,
        IGameConditionsService conditions,
        ITutorialSystemEventDispatcher tutorials,
        IVisitServiceProvider visits)
    {
        _services = services;
        _db = db;
        _time = time;
        _timetables = timetables;
        _storage = storage;
        _analytics = analytics;
        time.OnLateUpdate += LateUpdate;
        time.OnPerSecondUpdate += PerSecondUpdate;
        timetables.OnAllTimeTableDataChange += FollowTimetable;
        timetables.OnTimetableDataChange += _ => FollowTimetable();
        conditions.ConditionsMayHaveChanged += Refresh;
        tutorials.OnFinishedTutorial += _ => Refresh();
        visits.OnReturnHome += Refresh;
    }

    public event Action? OnActiveOffersChange;

    public int GetPriority() => 100;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    public IOffer? GetOfferById(int id) => _offers.Find(offer => offer.OfferEntity.Id == id);

    public List<IOffer> GetActiveOffers() => [.. _offers.Where(offer => offer.IsRunning)];

    public void Refresh() => _needsRefresh = true;

    public void ClaimOffer(Offer offer)
    {
        if (!offer.CanClaim()) return;
        offer.Claim();
        AnnounceChange();
    }

    public bool Sells(Entity product) => _offers.Exists(offer => offer.CanBuy(product));

    public void OnPurchaseSuccess(Entity product, string transactionId)
    {
        var sellers = _offers.FindAll(offer => offer.CanBuy(product));
        foreach (var offer in sellers) offer.Buy(product);
        if (sellers.Count > 0) AnnounceChange();
    }

    public PurchaseContext OriginOf(Entity product) => PurchaseContext.InBank(_offers.First(offer => offer.CanBuy(product)));

    void Start(Offer offer)
    {
        offer.Start();
        _analytics.OfferReadyDispatch(PurchaseContext.InBank(offer));
    }

    void AnnounceChange()
    {
        OnActiveOffersChange.CallEach();
        Refresh();
    }

    void PerSecondUpdate()
    {
        foreach (var offer in _offers)
        {
            offer.PerSecondUpdate();
            if (offer is { IsRunning: true, LeftTime.Value: 0 }) Refresh();
        }
    }

    void LateUpdate()
    {
        if (!_isLoaded) return;
        if (_needsTimetable) FollowTimetable();
        else if (_needsRefresh) StartAndFinish();
    }

    void StartAndFinish()
    {
        _needsRefresh = false;
        Offer[] built = [.. _toRestart];
        _toRestart.Clear();
        foreach (var offer in built) offer.Restart();

        bool hasChanged = false;
        foreach (var offer in _offers)
        {
            if (offer.CanFinish()) offer.Finish();
            else if (offer.CanStart()) Start(offer);
            else continue;
            hasChanged = true;
        }

        _offers.RemoveAll(offer => offer.IsFinished);
        if (hasChanged) AnnounceChange();
    }

    void FollowTimetable()
    {
        _needsTimetable = !_isLoaded;
        if (!_isLoaded) return;

        var entries = _timetables.GetAllTimetableData();
        var present = entries.Where(entry => entry.TimePeriodType is TimePeriodType.present).Select(entry => entry.Timetable).ToList();
        FinishRunsOtherThan(present);
        int forgotten = _storage.OfferSaveData.RemoveAll(saved => entries.All(entry => entry.Timetable.entity_id != saved.EntityId));
        if (forgotten > 0) _storage.SetDirty();
        foreach (var run in present) Join(run);
        AnnounceChange();
    }

    /// <summary>Also those that ended while the game was closed: their gift chains and counts of popups must not pass to the next run.</summary>
    void FinishRunsOtherThan(List<Timetable> present)
    {
        var over = _storage.OfferSaveData.FindAll(saved => !present.Exists(run => run.id == saved.StartId && run.entity_id == saved.EntityId));
        foreach (var saved in over)
        {
            var offer = _offers.Find(live => live.SaveData == saved);
            if (offer is null && saved is { IsStarted: true, IsFinished: false }) offer = Build(saved.EntityId, null);
            if (offer is null) continue;
            _offers.Remove(offer);
            offer.Finish();
        }
    }

    /// <summary>Of two present runs of one entity only one has an offer, for they would share its saved state.</summary>
    void Join(Timetable run)
    {
        if (GetOfferById(run.entity_id) is Offer live)
        {
            if (live.SaveData.StartId == run.id) live.SetTimetable(run);
        }
        else if (Build(run.entity_id, run) is { } offer)
        {
            _offers.Add(offer);
            _toRestart.Add(offer);
        }
    }

    Offer? Build(int entityId, Timetable? run)
    {
        if (_db.GetEntitiesById(entityId) is not { } entity || !entity.HasTag(GameConst.TARGET_ACTION_TAG_ID)) return null;
        var saved = _storage.OfferSaveData.Find(known => known.EntityId == entityId);
        if (saved is null) _storage.OfferSaveData.Add(saved = new() { EntityId = entityId });
        var offer = new Offer(entity, saved, _storage, _time);
        if (run is not null) offer.SetTimetable(run);
        OfferComponentFactories.AddComponents(offer, _services);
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
