namespace Ostrevia.Game;

/// <summary>The part of the ratings that the rating tab of an event needs.</summary>
public interface IEventLeaderboards
{
    /// <summary>Raised when a rating has come from the server, or when the request for a rating has failed.</summary>
    event Action OnRatingChanged;

    /// <summary>
    /// Asks the server for a rating. True when a request is on its way: <see cref="OnRatingChanged"/> is raised when it has ended. False while
    /// there is no rating, and when the last answer came only a few seconds ago.
    /// </summary>
    bool RequestUpdateEventsRating(IGameEvent gameEvent);

    /// <summary>
    /// Returns the rating of an event. Null until the server has answered the first report of tokens in the event's present run.
    /// </summary>
    WeekRating? GetEventRatingList(IGameEvent gameEvent);
}

/// <summary>Keeps the ratings of events, and pays the prize for the player's place after the end of an event.</summary>
public interface IEventRatingSystem : IEventLeaderboards
{
    /// <summary>Called when an event has started, or when the game has started during an event.</summary>
    void LoadCurrentEvent(IGameEvent gameEvent);

    /// <summary>Reports tokens. One of the two callbacks is called when the request has succeeded or failed.</summary>
    void AddEventRatingToken(IGameEvent gameEvent, int count, Action? onSuccess = null, Action? onFailed = null);

    /// <summary>
    /// Asks the server how many of the player's tokens it has counted. This also works when the saved city has no record of the rating. The
    /// callback is not called after a failure.
    /// </summary>
    void RequestScore(IGameEvent gameEvent, Action<int> onRead);

    void FinishEvent(IGameEvent gameEvent);
}

public sealed class EventRatingSystem : IEventRatingSystem
{
    readonly RatingSystemNetwork _network;
    readonly EventRatingRewardSystem _rewards;
    readonly RatingsStorageV1 _storage;
    readonly IDb _db;
    readonly IPlayerData _player;
    readonly ITimeService _time;

    /// <summary>
    /// The ratings of the running events for which the server has answered a report of tokens. The key is the id of the event.
    /// </summary>
    readonly Dictionary<int, (EventRatingSaveData Record, WeekRating Rating)> _running = [];

    public EventRatingSystem(
        RatingSystemNetwork network, EventRatingRewardSystem rewards, RatingsStorageV1 storage, IDb db, IPlayerData player, ITimeService time)
    {
        _network = network;
        _rewards = rewards;
        _storage = storage;
        _db = db;
        _player = player;
        _time = time;
        time.OnFirstSecondEvent += PlaceFinishedEvents;
    }

    public event Action? OnRatingChanged;

    public void LoadCurrentEvent(IGameEvent gameEvent)
    {
        _running.Remove(gameEvent.EventEntity.Id); // a late answer may have put back the rating of the last run
        if (FindRecord(gameEvent) is not { } record) return;
        _running[record.GameEventId] = (record, new() { LeaderGroupId = record.GroupId });
        RequestUpdateEventsRating(gameEvent);
    }

    public void AddEventRatingToken(IGameEvent gameEvent, int count, Action? onSuccess = null, Action? onFailed = null)
    {
        _network.SendAddEventRatingCounter(Leaderboard.OfEvent(gameEvent.EventEntity), count, OnAccepted, onFailed);

        void OnAccepted(RatingSeason season)
        {
            OnEventRatingAdded(gameEvent, season);
            onSuccess?.Invoke();
        }
    }

    public void RequestScore(IGameEvent gameEvent, Action<int> onRead)
    {
        // A report of 0 tokens only asks for the season.
        var board = Leaderboard.OfEvent(gameEvent.EventEntity);
        _network.SendAddEventRatingCounter(board, 0, season =>
        {
            OnEventRatingAdded(gameEvent, season);
            _network.RequestFinalRating(board, season.LeaderGroupId, season.TableIndex, isClosed: false, rating =>
            {
                if (_player.UserId != "") onRead(rating.Ratings.GetValueOrDefault(_player.UserId)?.Counter ?? 0);
            });
        });
    }

    public bool RequestUpdateEventsRating(IGameEvent gameEvent)
    {
        var entity = gameEvent.EventEntity;
        return _running.TryGetValue(entity.Id, out var run)
            && _network.RequestUpdateRating(Leaderboard.OfEvent(entity), run.Record.WeekTableIndex, run.Rating, () => OnRatingChanged.CallEach());
    }

    public WeekRating? GetEventRatingList(IGameEvent gameEvent) => _running.GetValueOrDefault(gameEvent.EventEntity.Id).Rating;

    public void FinishEvent(IGameEvent gameEvent)
    {
        _running.Remove(gameEvent.EventEntity.Id);
        if (FindRecord(gameEvent) is { } record) UpdatePlace(gameEvent.EventEntity, record);
    }

    /// <summary>
    /// Finds the record of an event's present run. The record of an earlier run may still be there, since it waits for the player's place.
    /// </summary>
    EventRatingSaveData? FindRecord(IGameEvent gameEvent) =>
        _storage.EventRatings.Find(record => record.GameEventId == gameEvent.EventEntity.Id && record.FinishTime > gameEvent.StartTime);

    void OnEventRatingAdded(IGameEvent gameEvent, RatingSeason season)
    {
        int id = gameEvent.EventEntity.Id;
        if (FindRecord(gameEvent) is not { } record)
            _storage.EventRatings.Add(record = new() { GameEventId = id, WeekTableIndex = season.TableIndex, FinishTime = season.FinishTime });
        record.GroupId = season.LeaderGroupId;
        _storage.SetDirty();
        _running.TryAdd(id, (record, new()));
        _running[id].Rating.LeaderGroupId = season.LeaderGroupId;
    }

    /// <summary>Asks for the player's places in events that have finished, as far as these places are still unknown.</summary>
    void PlaceFinishedEvents()
    {
        foreach (var record in _storage.EventRatings.FindAll(record => record.FinishTime < _time.NowUtcUnixTime))
            if (_db.GetEntitiesById(record.GameEventId) is { } finished) UpdatePlace(finished, record);
    }

    void UpdatePlace(Entity gameEvent, EventRatingSaveData record) => _rewards.UpdatePlace(gameEvent, record, Leaderboard.OfEvent(gameEvent));
}

/// <summary>Pays the player the prize for his final place in an event.</summary>
public sealed class EventRatingRewardSystem(
    RatingSystemNetwork network,
    RatingsStorageV1 storage,
    IDropSystem drops,
    IPlayerData player,
    ITimeService time,
    ILocalizationService texts,
    IBattlePassAnalyticEventDispatcher analytics)
{
    /// <summary>
    /// Asks for the player's place. The record stays until the answer has come, and its prize is paid only once, however often the server was
    /// asked.
    /// </summary>
    public void UpdatePlace(Entity gameEvent, EventRatingSaveData record, Leaderboard board) => network.RequestFinalRating(
        board, record.GroupId, record.WeekTableIndex, isClosed: record.FinishTime < time.NowUtcUnixTime, rating => Processing(gameEvent, record, rating));

    void Processing(Entity gameEvent, EventRatingSaveData record, WeekRating rating)
    {
        if (player.UserId == "" || !storage.EventRatings.Remove(record)) return;
        storage.SetDirty();
        if (rating.GetPlace(player.UserId) is not { } place) return;

        analytics.SetFinalRatingEventPlace(gameEvent, place);
        if (gameEvent.Get<RankingRewardMetaBeh>().GetRewardByPlace(place) is not { } prize) return;
        string heading = texts.LocalizeFormat("text_event_final_place", gameEvent.LocalizeName(texts), place);
        drops.Celebrate(new(prize.Items, Heading: heading), new RatingEventContext());
    }
}
