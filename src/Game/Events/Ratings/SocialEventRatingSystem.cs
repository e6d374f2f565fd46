namespace Ostrevia.Game;

/// <summary>
/// Keeps the rating of the player's team in the science festival. Each member has as many tokens as the whole team has earned.
/// </summary>
public interface ISocialEventRatingSystem : IEventRatingSystem
{
    /// <summary>How many seconds are left until the rating is read again.</summary>
    int TimerToUpdate { get; }

    /// <summary>
    /// Gives the player the tokens that his team has earned since the rating was last read. This is called when the event is over, before its
    /// pass pays what these tokens have reached.
    /// </summary>
    Task CountLastTokens(IGameEvent gameEvent);
}

/// <summary>Extends the usual rating of an event by a timer, and by tokens that the whole team shares.</summary>
public sealed class SocialEventRatingSystem : ISocialEventRatingSystem
{
    const int TIMER_COOLDOWN = 120;

    readonly IEventRatingSystem _ratings;
    readonly IInventoryService _inventory;
    readonly ITimeService _time;
    readonly ISaveService _saves;
    readonly RatingsStorageV1 _storage;
    readonly Stage _stage;
    IGameEvent? _event;
    int _tokensUnderWay;
    Task<bool> _lastPaymentSaved = Task.FromResult(true);

    public SocialEventRatingSystem(
        IEventRatingSystem ratings,
        IInventoryService inventory,
        ITimeService time,
        INetworkSystem network,
        ISaveService saves,
        RatingsStorageV1 storage,
        Stage stage)
    {
        _ratings = ratings;
        _inventory = inventory;
        _time = time;
        _saves = saves;
        _storage = storage;
        _stage = stage;
        ratings.OnRatingChanged += UpdateTokens;

        // This task runs before the last save. It waits for the server's answers about tokens for which the player has already paid. An answer
        // brings him either the tokens or his payment back.
        stage.BeforeQuit.Insert(0, async () =>
        {
            await _lastPaymentSaved;
            if (_tokensUnderWay > 0) await network.Finish();
        });
    }

    public event Action? OnRatingChanged;

    public int TimerToUpdate { get; private set; }

    public void LoadCurrentEvent(IGameEvent gameEvent)
    {
        StopTimer();
        _event = gameEvent;
        TimerToUpdate = TIMER_COOLDOWN;
        _time.OnPerSecondUpdate += Tick;
        _time.OnEndPause += CountDown;
        _ratings.LoadCurrentEvent(gameEvent);

        // Cities from earlier versions have a saved rating, but no number of paid tokens. The number is then taken over from the server.
        if (GetPaidTokens(gameEvent) > 0 || GetEventRatingList(gameEvent) is not null)
            _ratings.RequestScore(gameEvent, score => ReportForgottenTokens(gameEvent, score));
    }

    public async Task CountLastTokens(IGameEvent gameEvent)
    {
        RequestUpdateEventsRating(gameEvent);
        while (_tokensUnderWay > 0 || GetEventRatingList(gameEvent) is { Loading: true }) await _stage.Tasks.NextFrame();
        BalancingTokens(gameEvent);
    }

    public void FinishEvent(IGameEvent gameEvent)
    {
        StopTimer();
        _event = null;
        _ratings.FinishEvent(gameEvent);
    }

    public bool RequestUpdateEventsRating(IGameEvent gameEvent) => _ratings.RequestUpdateEventsRating(gameEvent);

    public WeekRating? GetEventRatingList(IGameEvent gameEvent) => _ratings.GetEventRatingList(gameEvent);

    public void AddEventRatingToken(IGameEvent gameEvent, int count, Action? onSuccess = null, Action? onFailed = null)
    {
        SetPaidTokens(gameEvent, GetPaidTokens(gameEvent) + count);
        Report(gameEvent, count, onSuccess, () =>
        {
            SetPaidTokens(gameEvent, GetPaidTokens(gameEvent) - count);
            onFailed?.Invoke();
        }).Forget();
    }

    public void RequestScore(IGameEvent gameEvent, Action<int> onRead) => _ratings.RequestScore(gameEvent, onRead);

    /// <summary>
    /// Reports tokens. The game is saved before the report and after the answer. Otherwise a power cut could give the player back what he has
    /// paid, although the server has counted the tokens.
    /// </summary>
    async Task Report(IGameEvent gameEvent, int count, Action? onSuccess, Action? onFailed)
    {
        _tokensUnderWay += count;
        if (await (_lastPaymentSaved = _saves.SaveForServer()))
            _ratings.AddEventRatingToken(gameEvent, count, () => End(onSuccess), () => End(onFailed));
        else
            End(onFailed);

        void End(Action? callback)
        {
            _tokensUnderWay -= count;
            callback?.Invoke();
            _saves.SaveForServer().Forget();
        }
    }

    /// <summary>
    /// Reports the tokens that the player has paid for, but the server has not counted. There are such tokens after a power cut that ended the
    /// game before the report had reached the server.
    /// </summary>
    void ReportForgottenTokens(IGameEvent gameEvent, int score)
    {
        int counted = score + _tokensUnderWay;
        int forgotten = GetPaidTokens(gameEvent) - counted;
        if (forgotten > 0) Report(gameEvent, forgotten, () => AddTokens(gameEvent, forgotten), onFailed: null).Forget();
        else SetPaidTokens(gameEvent, counted);
        RequestUpdateEventsRating(gameEvent);
    }

    int GetPaidTokens(IGameEvent gameEvent) => _storage.PaidRunStart == gameEvent.StartTime ? _storage.PaidTokens : 0;

    void SetPaidTokens(IGameEvent gameEvent, int count)
    {
        (_storage.PaidRunStart, _storage.PaidTokens) = (gameEvent.StartTime, count);
        _storage.SetDirty();
    }

    void StopTimer()
    {
        _time.OnPerSecondUpdate -= Tick;
        _time.OnEndPause -= CountDown;
    }

    void Tick() => CountDown(1);

    void CountDown(int seconds)
    {
        TimerToUpdate -= Math.Max(seconds, 0);
        if (TimerToUpdate > 0 || _event is null) return;
        TimerToUpdate = TIMER_COOLDOWN;
        RequestUpdateEventsRating(_event);
    }

    void UpdateTokens()
    {
        // The rating may already contain tokens from a report that has no answer yet. That answer will add these tokens to the player's, so
        // nothing is corrected now.
        if (_event is not null && _tokensUnderWay == 0) BalancingTokens(_event);
        OnRatingChanged.CallEach();
    }

    void BalancingTokens(IGameEvent gameEvent)
    {
        if (TokenOf(gameEvent) is not { } token || GetEventRatingList(gameEvent) is not { } team) return;
        int missing = team.Ratings.Values.Sum(member => member.Counter) - _inventory.GetItemCount(token);
        if (missing > 0) AddTokens(gameEvent, missing);
    }

    void AddTokens(IGameEvent gameEvent, int count)
    {
        if (TokenOf(gameEvent) is { } token && !gameEvent.IsFinished) _inventory.AddItem(token, count, new SocialEventTakeTokensFromLeaderboardContext());
    }

    static Entity? TokenOf(IGameEvent gameEvent) => gameEvent.EventEntity.Get<RatingTokenSocialMetaBeh>()?.Token;
}
