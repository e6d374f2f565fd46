namespace Ostrevia.Game;

/// <summary>The leaderboard of the player's team in the lab event. The player has as many tokens as the whole team has earned.</summary>
public interface ISocialEventRatingSystem : IEventRatingSystem
{
    /// <summary>Seconds until the leaderboard is read again.</summary>
    int TimerToUpdate { get; }
}

/// <summary>Adds the timer and the sharing of tokens to an event's usual rating.</summary>
public sealed class SocialEventRatingSystem : ISocialEventRatingSystem
{
    const int TIMER_COOLDOWN = 120;

    readonly IEventRatingSystem _ratings;
    readonly IInventoryService _inventory;
    readonly ITimeService _time;
    readonly IGameLogic _gameLogic;
    readonly Lazy<ISaveService> _saves;
    IGameEvent? _event;
    int _reportsUnderWay;
    Task<bool> _lastPaymentSaved = Task.FromResult(true);

    public SocialEventRatingSystem(
        IEventRatingSystem ratings,
        IInventoryService inventory,
        ITimeService time,
        INetworkSystem network,
        IGameLogic gameLogic,
        Lazy<ISaveService> saves,
        Stage stage)
    {
        _ratings = ratings;
        _inventory = inventory;
        _time = time;
        _gameLogic = gameLogic;
        _saves = saves;
        ratings.OnRatingChanged += UpdateTokens;

        // Before the last save: the player has paid for these tokens already, and the answer brings them or the refund.
        stage.BeforeQuit.Insert(0, async () =>
        {
            await _lastPaymentSaved;
            if (_reportsUnderWay > 0) await network.Finish();
        });
    }

    public event Action? OnRatingChanged;

    public event Action OnTokensCounted
    {
        add => _ratings.OnTokensCounted += value;
        remove => _ratings.OnTokensCounted -= value;
    }

    public int TimerToUpdate { get; private set; }

    public void LoadCurrentEvent(IGameEvent gameEvent)
    {
        StopTimer();
        _event = gameEvent;
        TimerToUpdate = TIMER_COOLDOWN;
        _time.OnPerSecondUpdate += Tick;
        _time.OnEndPause += CountDown;
        _ratings.LoadCurrentEvent(gameEvent);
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
        _reportsUnderWay++;
        Report().Forget();

        // Saved before the report and after the answer: no power cut may bring back what was paid for counted tokens, or cost both.
        async Task Report()
        {
            if (await (_lastPaymentSaved = _saves.Value.SaveForServer()))
                _ratings.AddEventRatingToken(gameEvent, count, () => End(onSuccess), () => End(onFailed));
            else
                End(onFailed);
        }

        void End(Action? callback)
        {
            _reportsUnderWay--;
            callback?.Invoke();
            _gameLogic.SaveGame();
        }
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
        // The leaderboard may hold the tokens of an unanswered report already, and its sender will add them too.
        if (_event is not null && _reportsUnderWay == 0) BalancingTokens(_event);
        OnRatingChanged.CallEach();
    }

    void BalancingTokens(IGameEvent gameEvent)
    {
        if (gameEvent.EventEntity.Get<RatingTokenSocialMetaBeh>()?.Token is not { } token || GetEventRatingList(gameEvent) is not { } team) return;
        int missing = team.Ratings.Values.Sum(member => member.Counter) - _inventory.GetItemCount(token);
        if (missing > 0) _inventory.AddItem(token, missing, new SocialEventTakeTokensFromLeaderboardContext());
    }
}
