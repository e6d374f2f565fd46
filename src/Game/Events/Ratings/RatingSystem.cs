namespace Ostrevia.Game;

/// <summary>The weekly leaderboards. A mode is the id of a flight, or of a building that takes orders.</summary>
public interface IRatingSystem
{
    /// <summary>Seconds for which a prize waits in the mail.</summary>
    const int RATING_MESSAGE_SPOIL_TIME = 30 * 24 * 3600;

    /// <summary>A reward or a leaderboard has changed, or a request for one has failed.</summary>
    event Action OnRatingRewardChanged;

    /// <summary>The server has counted a point of the player in this mode. Whoever shows its leaderboard asks for it again.</summary>
    event Action<int> OnScored;

    /// <summary>Unix seconds at which the week ends; 0 until the player's first score.</summary>
    int FinishTime { get; }

    Drop? GetRewardByPlace(int place);

    /// <summary>The prizes that wait, in a new list.</summary>
    List<RatingRewardInfo> GetActiveRewards();

    /// <param name="onFinish">grants the items on true; false for a prize that waits no more</param>
    void AcceptRatingReward(RatingRewardInfo reward, Action<bool>? onFinish);

    /// <summary>True when the server was asked; <see cref="OnRatingRewardChanged"/> follows then.</summary>
    bool RequestUpdateFlightsRating(int flightId);

    /// <summary>None when the player has not scored in this mode this week.</summary>
    WeekRating? GetRatingList(int mode);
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

    /// <summary>The end of the week about which the server was asked last.</summary>
    int? _checkedFinishTime;

    public event Action? OnRatingRewardChanged;
    public event Action<int>? OnScored;

    public int FinishTime => storage.FinishTime;

    public Task<LoadingState> Load()
    {
        rewards.OnRatingRewardChanged += TellOfChange;
        flights.OnFlightEnded += (_, flight) => AddPoint(flight);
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
        _ratingByModes[rated.Id].LastUpdateTs = 0; // even the freshest rows lack this point
        OnScored.CallEach(rated.Id);
    });

    void SetLeaderGroup(int mode, int leaderGroupId)
    {
        _ratingByModes.TryAdd(mode, new());
        _ratingByModes[mode].LeaderGroupId = leaderGroupId;
        storage.LeaderGroupIdByFlightId[mode] = leaderGroupId;
        storage.SetDirty();
    }

    /// <summary>Asks once for each week that ends: the game may stay open over several.</summary>
    void CheckSeasonEnd()
    {
        if (FinishTime >= time.NowUtcUnixTime || _checkedFinishTime == FinishTime || _ratingByModes.Count == 0) return;
        _checkedFinishTime = FinishTime;
        network.UpdateFinishTimeCommand(Leaderboard.Weekly(_ratingByModes.Keys.First()), UpdateFinishTime);
    }

    /// <summary>Another finish time than the known one means that the known week has closed.</summary>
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
