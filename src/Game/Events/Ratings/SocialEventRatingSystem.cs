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
    IGameEvent? _event;
    int _reportsUnderWay;

    public SocialEventRatingSystem(IEventRatingSystem ratings, IInventoryService inventory, ITimeService time, INetworkSystem network, Stage stage)
    {
        _ratings = ratings;
        _inventory = inventory;
        _time = time;
        ratings.OnRatingChanged += UpdateTokens;

        // Before the last save: the player has paid for these tokens already, and the answer brings them or the refund.
        stage.BeforeQuit.Insert(0, () => _reportsUnderWay > 0 ? network.Finish() : Task.CompletedTask);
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
        _ratings.AddEventRatingToken(gameEvent, count, () => End(onSuccess), () => End(onFailed));

        void End(Action? callback)
        {
            _reportsUnderWay--;
            callback?.Invoke();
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
