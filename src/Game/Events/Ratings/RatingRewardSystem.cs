namespace Ostrevia.Game;

/// <summary>
/// The prize for the player's place in a rating of a past week. The prize lies in the mail until he collects it, but not longer than 30 days.
/// </summary>
/// <param name="FlightId">the id of a destination, or of a building with orders</param>
/// <param name="Ts">the time at which the prize arrived, in unix time</param>
public sealed record RatingRewardInfo(int FlightId, int Place, long Ts, List<IInventoryItem> Items) : IMessageInfo
{
    public MailMessageType Type => MailMessageType.RatingReward;
}

/// <summary>Turns the ratings of past weeks into prizes.</summary>
public sealed class RatingRewardSystem(RatingSystemNetwork network, RatingsStorageV1 storage, IDb db, IPlayerData player, ITimeService time)
{
    const int UnknownPlace = -1;

    readonly List<(RatingRewardInfo Info, RatingRewardSaveData Record)> _active = [];

    /// <summary>
    /// The records for which the server was asked since the start of the game. The game asks only once for each record, so that no prize comes
    /// twice. After a failure, the game asks again at its next start.
    /// </summary>
    readonly HashSet<RatingRewardSaveData> _asked = [];

    public event Action? OnRatingRewardChanged;

    public Drop? GetRewardByPlace(int place) => db.GetWeeklyPrizes().GetRewardByPlace(place);

    public List<RatingRewardInfo> GetActiveRewards() => [.. _active.Where(reward => !HasSpoiled(reward.Record)).Select(reward => reward.Info)];

    public void OnAfterLoad()
    {
        if (storage.RatingRewards.RemoveAll(HasSpoiled) > 0) storage.SetDirty();
        foreach (var record in storage.RatingRewards.Where(record => record is { ReceivingTS: > 0, PlaceNum: > 0 })) AddToActiveRewards(record);
        OnRatingRewardChanged.CallEach();
    }

    public void AddNewRatingRewards(Dictionary<int, int> leaderGroupIdByMode, int weekTableIndex)
    {
        foreach (var (mode, group) in leaderGroupIdByMode)
            storage.RatingRewards.Add(new() { FlightId = mode, GroupId = group, PlaceNum = UnknownPlace, WeekTableIndex = weekTableIndex });
        storage.SetDirty();
    }

    /// <summary>
    /// Asks the server for the player's place in one rating of a past week. This is called once a second, which spreads the requests.
    /// </summary>
    public void UpdateNextUnknownPlace()
    {
        if (player.UserId == "") return;
        for (int i = storage.RatingRewards.Count - 1; i >= 0; i--)
        {
            if (storage.RatingRewards[i] is not { ReceivingTS: <= 0 } record || !_asked.Add(record)) continue;
            UpdatePlace(record);
            return;
        }
    }

    public void AcceptRatingReward(RatingRewardInfo reward, Action<bool>? onFinish)
    {
        int at = _active.FindIndex(active => active.Info.Ts == reward.Ts && active.Info.FlightId == reward.FlightId && active.Info.Place == reward.Place);
        if (at < 0)
        {
            onFinish?.Invoke(false);
            return;
        }

        RemoveRewardRating(_active[at].Record);
        _active.RemoveAt(at);
        onFinish?.Invoke(true);
        OnRatingRewardChanged.CallEach();
    }

    bool HasSpoiled(RatingRewardSaveData record) =>
        record.ReceivingTS > 0 && record.ReceivingTS + IRatingSystem.RATING_MESSAGE_SPOIL_TIME < time.NowUtcUnixTime;

    void UpdatePlace(RatingRewardSaveData record) => network.RequestFinalRating(
        Leaderboard.Weekly(record.FlightId), record.GroupId, record.WeekTableIndex, isClosed: true, rating => Processing(record, rating));

    void Processing(RatingRewardSaveData record, WeekRating rating)
    {
        if (rating.GetPlace(player.UserId) is not { } place || GetRewardByPlace(place) is null)
        {
            RemoveRewardRating(record);
            return;
        }

        record.PlaceNum = place;
        record.ReceivingTS = time.NowUtcUnixTime;
        storage.SetDirty();
        AddToActiveRewards(record);
        OnRatingRewardChanged.CallEach();
    }

    void AddToActiveRewards(RatingRewardSaveData record)
    {
        if (GetRewardByPlace(record.PlaceNum) is { } prize)
            _active.Add((new(record.FlightId, record.PlaceNum, record.ReceivingTS, prize.Items.ConvertToListItem()), record));
    }

    void RemoveRewardRating(RatingRewardSaveData record)
    {
        storage.RatingRewards.Remove(record);
        storage.SetDirty();
    }
}
