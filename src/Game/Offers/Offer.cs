namespace Ostrevia.Game;

/// <summary>What windows, cards and the bank read of an offer.</summary>
public interface IOffer
{
    Entity OfferEntity { get; }
    BackgroundTypeContainer BackgroundTypeContainer { get; }

    /// <summary>In seconds; 0 unless it runs.</summary>
    ObservableInt LeftTime { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    /// <summary>A product has been bought, or the reward claimed, in this run.</summary>
    bool IsPurchased { get; }

    T? GetComponent<T>() where T : class;
}

public interface IOfferAnalytic
{
    bool HasInnap(string productId);
    Entity? GetInnap(string productId);
    Entity? GetFirstDropItem();
}

/// <summary>One run of an offer. It keeps the saved state, and leaves each decision to its components.</summary>
public sealed class Offer : IOffer, IOfferAnalytic
{
    readonly OffersStorageV1 _storage;
    readonly ITimeService _time;
    readonly List<OfferComponent> _components = [];
    Timetable? _timetable;

    public Offer(Entity entity, OffersStorageV1 storage, ITimeService time)
    {
        OfferEntity = entity;
        BackgroundTypeContainer = new(entity);
        _storage = storage;
        _time = time;
        SaveData = storage.OfferSaveData.Find(saved => saved.EntityId == entity.Id) ?? AddSaveData();
    }

    public Entity OfferEntity { get; }
    public BackgroundTypeContainer BackgroundTypeContainer { get; }
    public ObservableInt LeftTime { get; } = new();
    public OfferSaveData SaveData { get; }

    public bool IsStarted => SaveData.IsStarted;
    public bool IsFinished => SaveData.IsFinished;
    public bool IsPurchased => SaveData.IsPurchased;
    public bool IsRunning => IsStarted && !IsFinished;

    /// <summary>Seconds until the timetable ends this run, whether or not the offer has started.</summary>
    public int RunTimeLeft => _timetable is null ? 0 : (int)Math.Max(0, _timetable.timefinish - _time.NowUtcUnixTime);

    public void AddComponent(OfferComponent component) => _components.Add(component);

    public T? GetComponent<T>() where T : class => All<T>().FirstOrDefault();

    /// <summary>An entry with another id begins a new run.</summary>
    public void SetTimetable(Timetable timetable)
    {
        if (timetable.id != SaveData.StartId) Reset();
        _timetable = timetable;
        SaveData.StartId = timetable.id;
        _storage.SetDirty();
    }

    public bool CanStart() => !IsStarted && !IsFinished && All<ICanStartComponent>().All(component => component.CanStart());

    public void Start()
    {
        SaveData.IsStarted = true;
        SaveData.StartTime = _time.NowUtcUnixTime;
        _storage.SetDirty();

        // Before the components, so that no card and no popup meets a running offer with 0 seconds left.
        UpdateLeftTime();
        foreach (var component in All<IStartComponent>()) component.Start();
    }

    public void Restart()
    {
        if (!IsRunning) return;
        UpdateLeftTime();
        foreach (var component in All<IReStartComponent>()) component.ReStart();
    }

    public bool CanFinish() => IsRunning && All<ICanFinishComponent>().Any(component => component.CanFinish());

    public void Finish()
    {
        if (IsFinished) return;
        SaveData.IsFinished = true;
        _storage.SetDirty();
        foreach (var component in All<IFinishComponent>()) component.Finish();

        // A finished offer gets no more seconds, and an open window must still learn of its end.
        UpdateLeftTime();
    }

    public bool CanBuy(Entity? product) => IsRunning && product is not null && All<ICanBuyComponent>().Any(component => component.CanBuy(product));

    public void Buy(Entity product)
    {
        foreach (var component in All<IOfferBuyComponent>()) component.Buy(product);
        if (!SaveData.PurchasedProducts.Contains(product.Id)) SaveData.PurchasedProducts.Add(product.Id);
        MarkPurchased();
    }

    public bool CanClaim() => IsRunning && All<ICanClaimComponent>().Any(component => component.CanClaim());

    public void Claim()
    {
        foreach (var component in All<IClaimComponent>()) component.Claim();
        MarkPurchased();
    }

    public void PerSecondUpdate()
    {
        foreach (var component in _components) (component as IPerSecondUpdateComponent)?.PerSecondUpdate();
        UpdateLeftTime();
    }

    public bool HasInnap(string productId) => All<IOfferWithInnapComponent>().Any(component => component.HasInnap(productId));

    public Entity? GetInnap(string productId) =>
        All<IOfferWithInnapComponent>().FirstOrDefault(component => component.HasInnap(productId))?.GetInnap(productId);

    public Entity? GetFirstDropItem() => GetComponent<IOfferWithDropComponent>()?.GetFirstDropItem();

    IEnumerable<T> All<T>() => _components.OfType<T>();

    OfferSaveData AddSaveData()
    {
        var saved = new OfferSaveData { EntityId = OfferEntity.Id };
        _storage.OfferSaveData.Add(saved);
        _storage.SetDirty();
        return saved;
    }

    void Reset()
    {
        SaveData.IsStarted = false;
        SaveData.IsFinished = false;
        SaveData.IsPurchased = false;
        SaveData.PurchasedProducts.Clear();
    }

    void MarkPurchased()
    {
        SaveData.IsPurchased = true;
        _storage.SetDirty();
    }

    void UpdateLeftTime() => LeftTime.Value = IsRunning ? GetTimeLeft() : 0;

    int GetTimeLeft()
    {
        int seconds = RunTimeLeft;
        foreach (var component in _components)
            if (component is ITimeLeftComponent bound) seconds = Math.Min(seconds, bound.GetTimeLeft());
        return seconds;
    }
}
