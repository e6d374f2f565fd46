namespace Ostrevia.Game;

/// <summary>
/// Keeps the trips that the bureau of contracts and live events offer, and the trucks that make them. The service takes no payment: its callers
/// have to take it.
/// </summary>
public interface ITruckTenderService
{
    event Action<Transport, TruckTender> OnTenderStarted;

    /// <summary>Raised when the player has paid to end a trip at once. The reward of the trip is still to be claimed.</summary>
    event Action<Transport, TruckTender?> OnTenderAccelerated;

    /// <summary>Raised when a trip is over, because its reward was claimed or its live event has ended.</summary>
    event Action<Transport, TruckTender> OnTenderEnded;

    IReadOnlyList<TruckTender> Tenders { get; }

    /// <summary>Sends a truck on a trip.</summary>
    void StartContract(Transport transport, TruckTender tender);

    void AccelerateTender(Transport transport);

    /// <summary>
    /// Finds the trip for a saved id. The trip may have another id now, since an upgrade of the bureau changes its terms. So the trip with the
    /// same resource is returned.
    /// </summary>
    TruckTender? FindTender(int tenderId);

    /// <summary>
    /// Restores a saved tender that was under way: see <see cref="TruckTender.IsUnderWay"/>. The tender keeps the terms with which it was
    /// begun.
    /// </summary>
    void RestoreTender(TenderData data);

    /// <summary>Notes which trip a restored truck is on, without announcing it.</summary>
    void LoadContract(Transport transport, TruckTender tender);

    /// <summary>Returns the trip that a truck is on, from its start until its reward is claimed.</summary>
    TruckTender? GetTender(KeyObject keyObject);

    void SkipCooldown(TruckTender tender);

    /// <summary>Adds the trips of a live event, which are in its <see cref="TenderListMetaBeh"/>.</summary>
    void AddTenderProvider(Entity tenderProvider);

    /// <summary>Removes the trips of a live event. Trucks that are on such a trip come home without pay.</summary>
    void RemoveTenderProvider(Entity tenderProvider);

    IReadOnlyList<Entity> GetTenderProviders();

    // Nothing in the game uses the members below.
    IReadOnlyDictionary<Transport, TruckTender> GetActiveTrucks();
}

public sealed class TruckTenderService : ITruckTenderService
{
    const int MostBureauLevels = 100;

    readonly IDb _db;
    readonly IContractService _contractService;
    readonly ITimeService _timeService;
    readonly IKeyObjectManager _keyObjectManager;
    readonly TransportStorageV1 _storage;
    readonly List<TruckTender> _tenders = [];
    readonly Dictionary<Transport, TruckTender> _tenderTrucks = [];
    readonly List<Entity> _tenderProviders = [];
    bool _needUpdateTenders = true;

    public TruckTenderService(
        IDb db,
        IContractService contractService,
        ITimeService timeService,
        IKeyObjectManager keyObjectManager,
        IKeyObjectEventDispatcher mapEvents,
        TransportStorageV1 storage)
    {
        _db = db;
        _contractService = contractService;
        _timeService = timeService;
        _keyObjectManager = keyObjectManager;
        _storage = storage;
        mapEvents.OnKeyObjectCreated += OnKeyObjectChanged;
        mapEvents.OnKeyObjectUpgraded += (upgraded, _, _) => OnKeyObjectChanged(upgraded);
        contractService.OnContractClaim += (_, contract) =>
        {
            if (contract.GetContractComponent<VehicleComponent>() is { } trip) EndTrip(trip.Vehicle);
        };
        timeService.OnUtcUnixTimeUpdate += _ => PerSecondUpdate();
    }

    public event Action<Transport, TruckTender>? OnTenderStarted;
    public event Action<Transport, TruckTender?>? OnTenderAccelerated;
    public event Action<Transport, TruckTender>? OnTenderEnded;

    public IReadOnlyList<TruckTender> Tenders
    {
        get
        {
            UpdateTenders();
            return _tenders;
        }
    }

    public void StartContract(Transport transport, TruckTender tender)
    {
        int count = tender.GetRewardCount(transport);
        var contract = _contractService.CreateTenderContract(transport, tender);
        contract.GetContractComponent<ITenderRewardComponent>()?.SetTenderRewardCount(count);

        // The truck must be noted before the contract starts, since listeners then ask for the truck's trip.
        LoadContract(transport, tender);
        _contractService.StartContract(contract);
        tender.OnContractStart(count, _timeService.NowUtcUnixTime);
        _storage.SetDirty();
        OnTenderStarted.CallEach(transport, tender);
    }

    public void AccelerateTender(Transport transport)
    {
        transport.Contract.Value?.Complete(acceleration: true);
        _storage.SetDirty();
        OnTenderAccelerated.CallEach(transport, _tenderTrucks.GetValueOrDefault(transport));
    }

    public TruckTender? FindTender(int tenderId) => _db.GetEntitiesById(tenderId)?.Get<Tender>() is { } terms
        ? Tenders.FirstOrDefault(tender => tender.RewardEntity == terms.GameItem)
        : null;

    public void RestoreTender(TenderData data)
    {
        if (!TruckTender.IsUnderWay((TruckTenderState)data.State) || FindTender(data.ID) is not { } tender) return;
        tender.Setup(_db.GetEntitiesById(data.ID)!);
        tender.Deserialize(data);
    }

    public void LoadContract(Transport transport, TruckTender tender) => _tenderTrucks[transport] = tender;

    public TruckTender? GetTender(KeyObject keyObject) => FindTruck(keyObject) is { } truck ? _tenderTrucks[truck] : null;

    public void SkipCooldown(TruckTender tender)
    {
        tender.SkipCooldown();
        PerSecondUpdate();
    }

    public IReadOnlyDictionary<Transport, TruckTender> GetActiveTrucks() => _tenderTrucks;

    public void AddTenderProvider(Entity tenderProvider)
    {
        if (_tenderProviders.Contains(tenderProvider)) return;
        _tenderProviders.Add(tenderProvider);
        _needUpdateTenders = true;
        _storage.SetDirty();
    }

    public void RemoveTenderProvider(Entity tenderProvider)
    {
        var trucks = _tenderTrucks.Keys.Where(truck => _tenderTrucks[truck].EntityProvider == tenderProvider).ToList();
        _tenderProviders.Remove(tenderProvider);
        foreach (var tender in _tenders.FindAll(tender => tender.EntityProvider == tenderProvider))
        {
            _tenders.Remove(tender);

            // The window with the trip's card may still be open. The card must no longer start anything.
            tender.State.Value = TruckTenderState.Disabled;
        }

        _needUpdateTenders = true;
        _storage.SetDirty();
        foreach (var truck in trucks) EndUnpaid(truck);
    }

    public IReadOnlyList<Entity> GetTenderProviders() => _tenderProviders;

    static bool IsBureau(KeyObject building) => building.Entity.HasTag(GameConst.BUREAU_OF_CONTRACTS_BUILDING_TAG_ID);

    void OnKeyObjectChanged(KeyObject keyObject) => _needUpdateTenders |= IsBureau(keyObject);

    Transport? FindTruck(KeyObject keyObject)
    {
        foreach (var truck in _tenderTrucks.Keys)
        {
            if (truck.KeyObject == keyObject) return truck;
        }
        return null;
    }

    void EndUnpaid(Transport truck)
    {
        if (truck.Contract.Value is { } contract)
        {
            contract.Complete(acceleration: true);
            _contractService.FinishContract(contract);
        }
        else EndTrip(truck);
    }

    void EndTrip(Transport truck)
    {
        if (!_tenderTrucks.TryGetValue(truck, out var tender)) return;
        OnTenderEnded.CallEach(truck, tender);
        _tenderTrucks.Remove(truck);
        _storage.SetDirty();
    }

    void PerSecondUpdate()
    {
        UpdateTenders();
        for (int i = 0; i < _tenders.Count; i++)
        {
            var tender = _tenders[i];
            if (tender.State.Value is TruckTenderState.Cooldown) tender.UpdateCooldown(_timeService.NowUtcUnixTime);
            if (tender.State.Value is not TruckTenderState.Ended) continue;
            _needUpdateTenders = true;
            _storage.SetDirty();
        }
        UpdateTenders();
    }

    /// <summary>
    /// Decides which offer counts for each resource. The bureau's present level comes first, then its later levels, then events.
    /// </summary>
    void UpdateTenders()
    {
        if (!_needUpdateTenders) return;
        _needUpdateTenders = false;
        HashSet<Entity> resources = [];

        var present = _keyObjectManager.Where(IsBureau).FirstOrDefault()?.Entity;
        foreach (var level in present?.GetUpgrades().Prepend(present).Take(MostBureauLevels) ?? [])
        {
            foreach (var tender in Reopen(level, resources))
            {
                tender.BuildingEntity = level;
                tender.EntityProvider = null;
                tender.State.Value = level == present ? TruckTenderState.Available : TruckTenderState.Disabled;
            }
        }

        foreach (var provider in _tenderProviders)
        {
            foreach (var tender in Reopen(provider, resources))
            {
                tender.EntityProvider = provider;
                tender.State.Value = TruckTenderState.Available;
            }
        }
    }

    /// <summary>
    /// Begins a new round of the tenders that this entity offers. Tenders that are under way are left out, and so are tenders for resources
    /// that another entity has already offered.
    /// </summary>
    IEnumerable<TruckTender> Reopen(Entity offerer, HashSet<Entity> resources)
    {
        foreach (var offer in offerer.GetTenders())
        {
            if (offer.Get<Tender>()?.GameItem is not { } resource || !resources.Add(resource)) continue;
            var tender = _tenders.Find(known => known.RewardEntity == resource);
            if (tender is null) _tenders.Add(tender = new(offer));
            if (TruckTender.IsUnderWay(tender.State.Value)) continue;

            tender.Setup(offer);
            tender.CurrentCount.Value = 0;
            yield return tender;
        }
    }
}

public static class TruckTenderServiceRegister
{
    public static void AddTruckTenderService(this ServicesSystem services) => services.Add<ITruckTenderService, TruckTenderService>();
}
