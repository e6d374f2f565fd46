namespace Ostrevia.Game;

/// <summary>
/// Keeps the weekly ratings. Each destination and each building with orders has its own rating. The id of a rating is the id of that
/// destination or building.
/// </summary>
public interface IRatingSystem
{
    /// <summary>How long a prize lies in the mail, in seconds.</summary>
    const int RATING_MESSAGE_SPOIL_TIME = 30 * 24 * 3600;

    /// <summary>Raised when a prize or a rating has changed, or when the request for a rating has failed.</summary>
    event Action OnRatingRewardChanged;

    /// <summary>The time at which the week ends, in unix time. 0 until the player has scored for the first time.</summary>
    int FinishTime { get; }

    Drop? GetRewardByPlace(int place);

    /// <summary>Returns the prizes in the mail, as a new list.</summary>
    List<RatingRewardInfo> GetActiveRewards();

    /// <param name="onFinish">pays the prize when it is called with true; false means that the prize is no longer there</param>
    void AcceptRatingReward(RatingRewardInfo reward, Action<bool>? onFinish);

    /// <summary>
    /// Asks the server for a rating, as each window does when it opens one. True when a request is on its way: <see cref="OnRatingRewardChanged"/>
    /// is raised when it has ended. False when the player has not scored there, or when the last answer came only a few seconds ago.
    /// </summary>
    bool RequestUpdateFlightsRating(int flightId);

    /// <summary>Returns a rating of this week. Null when the player has not scored in it.</summary>
    WeekRating? GetRatingList(int mode);

    /// <summary>Gives no point for the present flight of an aircraft, because the player did not start this flight.</summary>
    void LeaveOutFlight(Transport aircraft);

    // Nothing in the game uses the members below.

    /// <summary>Always 0, since no rating is read before a window asks for it.</summary>
    long NextUpdateTime { get; }

    /// <summary>Asks the server for the season of a rating, and for the player's group in it.</summary>
    /// <param name="onFailed">is called when the server refuses or cannot be reached, but not when its answer cannot be read</param>
    void GetStats(Leaderboard board, Action<RatingSeason>? onCompleted, Action? onFailed);
}

public sealed class RatingSystem(
    RatingSystemNetwork network,
    RatingRewardSystem rewards,
    RatingsStorageV1 storage,
    IAircraftFlightService flights,
    IBureauAnalyticEventDispatcher orders,
    IPlayerLevelDispatcher levels,
    ITimeService time) : IRatingSystem, IShouldInitializeOnGameLoad
{
    readonly Dictionary<int, WeekRating> _ratingByModes = [];
    readonly HashSet<Transport> _leftOut = [];

    /// <summary>
    /// The value of <see cref="FinishTime"/> when the server was last asked whether a new week has begun. Null before the first question.
    /// </summary>
    int? _checkedFinishTime;

    public event Action? OnRatingRewardChanged;

    public int FinishTime => storage.FinishTime;
    public long NextUpdateTime => 0;

    public Task<LoadingState> Load()
    {
        rewards.OnRatingRewardChanged += TellOfChange;
        flights.OnFlightEnded += (aircraft, flight) =>
        {
            if (!_leftOut.Remove(aircraft)) AddPoint(flight);
        };
        orders.CompleteEventEntity += AddPoint;
        levels.OnLevelChanged += network.SendLevel;
        time.OnPerSecondUpdate += CheckSeasonEnd;
        time.OnPerSecondUpdate += rewards.UpdateNextUnknownPlace;
        foreach (var (mode, group) in storage.LeaderGroupIdByFlightId) _ratingByModes[mode] = new() { LeaderGroupId = group };
        rewards.OnAfterLoad();
        return Task.FromResult(LoadingState.Loaded);
    }

    public Drop? GetRewardByPlace(int place) => rewards.GetRewardByPlace(place);

    public List<RatingRewardInfo> GetActiveRewards() => rewards.GetActiveRewards();

    public void AcceptRatingReward(RatingRewardInfo reward, Action<bool>? onFinish) => rewards.AcceptRatingReward(reward, onFinish);

    public WeekRating? GetRatingList(int mode) => _ratingByModes.GetValueOrDefault(mode);

    public void LeaveOutFlight(Transport aircraft) => _leftOut.Add(aircraft);

    public void GetStats(Leaderboard board, Action<RatingSeason>? onCompleted, Action? onFailed) => network.GetStats(board, onCompleted, onFailed);

    public bool RequestUpdateFlightsRating(int flightId)
    {
        if (GetRatingList(flightId) is { } rating)
            return network.RequestUpdateRating(Leaderboard.Weekly(flightId), storage.WeekTableIndex, rating, TellOfChange);
        Log.Info($"Unknown rating group for flight id: {flightId}");
        return false;
    }

    void TellOfChange() => OnRatingRewardChanged.CallEach();

    void AddPoint(Entity rated) => network.SendAddRatingCounter(Leaderboard.Weekly(rated.Id), season =>
    {
        UpdateFinishTime(season);
        SetLeaderGroup(rated.Id, season.LeaderGroupId);
    });

    void SetLeaderGroup(int mode, int leaderGroupId)
    {
        _ratingByModes.TryAdd(mode, new());
        _ratingByModes[mode].LeaderGroupId = leaderGroupId;
        storage.LeaderGroupIdByFlightId[mode] = leaderGroupId;
        storage.SetDirty();
    }

    /// <summary>
    /// Asks the server whether a new week has begun, once for each week that has ended. The game may stay open for several weeks.
    /// </summary>
    void CheckSeasonEnd()
    {
        if (FinishTime >= time.NowUtcUnixTime || _checkedFinishTime == FinishTime || _ratingByModes.Count == 0) return;
        _checkedFinishTime = FinishTime;
        network.UpdateFinishTimeCommand(Leaderboard.Weekly(_ratingByModes.Keys.First()), UpdateFinishTime);
    }

    /// <summary>Remembers when the present week ends. If this differs from the known end, the known week is over.</summary>
    void UpdateFinishTime(RatingSeason season)
    {
        if (season.FinishTime == FinishTime) return;
        rewards.AddNewRatingRewards(storage.LeaderGroupIdByFlightId, storage.WeekTableIndex);
        _ratingByModes.Clear();
        storage.LeaderGroupIdByFlightId.Clear();
        storage.WeekTableIndex = season.TableIndex;
        storage.FinishTime = season.FinishTime;
        storage.SetDirty();
        TellOfChange();
    }
}

public static class RatingSystemRegistrator
{
    public static void AddRatingSystem(this ServicesSystem services)
    {
        services.Add(services.New<RatingSystemNetwork>());
        services.AddToLoadSequence(services.Add<IRatingSystem, RatingSystem>(services.New<RatingRewardSystem>()));
        services.Add<IEventRatingSystem, EventRatingSystem>(services.New<EventRatingRewardSystem>());
        services.Add<ISocialEventRatingSystem, SocialEventRatingSystem>();
    }
}
