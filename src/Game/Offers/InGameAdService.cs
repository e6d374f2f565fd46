namespace Ostrevia.Game;

/// <summary>An offer or an event that opens its window by itself.</summary>
public interface IInGameAdProvider
{
    /// <summary>The id of the offer's or event's entity.</summary>
    int AdID { get; }

    /// <summary>The place in the order in which windows open by themselves. The lowest number comes first.</summary>
    int AdPriority { get; }

    DisplayFrequencyTypes FrequencyTypes { get; }

    void PlayAd();
}

/// <summary>
/// Opens windows of offers and events by themselves, while no other window is open. At most three windows open in each session. The player can
/// reach the other offers through their icons.
/// </summary>
public interface IInGameAdService
{
    event Action<IInGameAdProvider> OnInGameAdProviderAdded;

    /// <summary>All offers and events that can open by themselves, in the order in which they were first added.</summary>
    IEnumerable<IInGameAdProvider> Providers { get; }

    void AddAd(IInGameAdProvider provider);

    /// <param name="hasFinished">whether the offer or event is over; if not, the game still knows how often and when it was shown</param>
    void RemoveAd(IInGameAdProvider provider, bool hasFinished = true);

    void CompleteSession();

    // Nothing in the game uses the members below.
    event Action<IInGameAdProvider> OnInGameAdProviderRemoved;
}

public sealed class InGameAdService : IInGameAdService
{
    const int MaxAdsPerSession = 3;

    /// <summary>The length of a pause after which a new session begins, in seconds.</summary>
    const int SessionPause = 30;

    readonly ITimeService _time;
    readonly IWindowQueueController _queue;
    readonly IOfferPopupWindowLocker _locker;
    readonly InGameAdStorageV1 _storage;
    readonly OrderedDictionary<int, IInGameAdProvider> _providers = [];
    readonly HashSet<int> _shownInSession = [];
    int _playedInSession;
    bool _needsUpdate;

    public InGameAdService(ITimeService time, IWindowQueueController queue, IMessageService messages, IOfferPopupWindowLocker locker, InGameAdStorageV1 storage)
    {
        _time = time;
        _queue = queue;
        _locker = locker;
        _storage = storage;
        time.OnPerSecondUpdate += CountSecond;
        time.OnEndPause += ComeBack;
        messages.AddListener<InGameAdCompleteSessionMessage>(_ => CompleteSession());
    }

    public event Action<IInGameAdProvider>? OnInGameAdProviderAdded;
    public event Action<IInGameAdProvider>? OnInGameAdProviderRemoved;

    public IEnumerable<IInGameAdProvider> Providers => _providers.Values;

    public void AddAd(IInGameAdProvider provider)
    {
        _providers[provider.AdID] = provider;
        GetRecord(provider);
        _needsUpdate = true;
        OnInGameAdProviderAdded.CallEach(provider);
    }

    public void RemoveAd(IInGameAdProvider provider, bool hasFinished = true)
    {
        _providers.Remove(provider.AdID);
        if (hasFinished)
        {
            _shownInSession.Remove(provider.AdID);
            _storage.InGameAdData.RemoveAll(record => record.Id == provider.AdID);
            _storage.SetDirty();
        }

        _needsUpdate = true;
        OnInGameAdProviderRemoved.CallEach(provider);
    }

    public void CompleteSession() => _playedInSession = MaxAdsPerSession;

    void ComeBack(int secondsAway)
    {
        if (secondsAway < SessionPause) return;
        _playedInSession = 0;
        _shownInSession.Clear();
        _needsUpdate = true;
    }

    void CountSecond()
    {
        if (_needsUpdate && !_queue.HasWindowsInQueue && _locker.CanShowWindow()) PlayNextAd();
    }

    void PlayNextAd()
    {
        var next = _playedInSession < MaxAdsPerSession ? Providers.Where(MayPlay).MinBy(provider => provider.AdPriority) : null;
        if (next is null)
        {
            _needsUpdate = false;
            return;
        }

        var record = GetRecord(next);
        record.ShowCount++;
        record.LastShownTime = _time.NowUtcUnixTime;
        record.Day = _time.GetDay();
        _storage.SetDirty();
        _shownInSession.Add(next.AdID);
        _playedInSession++;
        next.PlayAd();
    }

    bool MayPlay(IInGameAdProvider provider) => provider.FrequencyTypes switch
    {
        DisplayFrequencyTypes.EveryDay => GetRecord(provider).Day != _time.GetDay(),
        DisplayFrequencyTypes.EverySession => !_shownInSession.Contains(provider.AdID),
        _ => GetRecord(provider).ShowCount == 0,
    };

    InGameAdData GetRecord(IInGameAdProvider provider)
    {
        if (_storage.InGameAdData.Find(record => record.Id == provider.AdID) is { } saved) return saved;
        var record = new InGameAdData { Id = provider.AdID };
        _storage.InGameAdData.Add(record);
        _storage.SetDirty();
        return record;
    }
}

public static class InGameAdServiceRegister
{
    public static void AddInGameAdService(this ServicesSystem services) => services.Add<IInGameAdService, InGameAdService>();
}
