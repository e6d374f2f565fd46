using System.Globalization;
using Json = System.Collections.Generic.Dictionary<string, object?>;

namespace Ostrevia.Game;

/// <summary>A rating on the server.</summary>
/// <param name="Table">the group to which the rating belongs; each group has its own seasons</param>
/// <param name="Mode">the thing for which players get points, such as a destination</param>
public sealed record Leaderboard(string Table, string Mode)
{
    /// <param name="entityId">the id of a destination, or of a building with orders</param>
    public static Leaderboard Weekly(int entityId) => new(GameConst.RATING_WEEK_TABLE, entityId.ToString(CultureInfo.InvariantCulture));

    /// <summary>Returns the rating of a race, or of the player's team in a festival.</summary>
    public static Leaderboard OfEvent(Entity gameEvent) => new(
        gameEvent.HasBehaviour<RatingTokenSocialMetaBeh>() ? GameConst.SOCIAL_EVENT_TABLE : GameConst.RATING_EVENT_TABLE,
        string.Create(CultureInfo.InvariantCulture, $"e_{gameEvent.Id}"));
}

/// <summary>The server's answer to a reported score: the present season, and the group of players in which the player is ranked.</summary>
public sealed record RatingSeason(int FinishTime, int TableIndex, int LeaderGroupId);

/// <summary>Reports scores and reads ratings. Failed requests are not repeated.</summary>
public sealed class RatingSystemNetwork(INetworkSystem network, ITimeService time)
{
    const int RATING_UPDATE_DELAY_SECONDS = 5;

    public void SendLevel(int level) => network.Schedule(CmdLevelUp.Command(null, level));

    public void SendAddRatingCounter(Leaderboard board, Action<RatingSeason> onSuccess) =>
        SendScore(board, 1, useFilter: false, nameof(SendAddRatingCounter), onSuccess, null);

    /// <summary>Asks for the season, by reporting a score of 0.</summary>
    public void UpdateFinishTimeCommand(Leaderboard board, Action<RatingSeason> onSuccess) =>
        SendScore(board, 0, useFilter: false, nameof(UpdateFinishTimeCommand), onSuccess, null);

    public void SendAddEventRatingCounter(Leaderboard board, int count, Action<RatingSeason> onSuccess, Action? onFail = null) =>
        SendScore(board, count, useFilter: true, nameof(SendAddEventRatingCounter), onSuccess, onFail);

    /// <summary>Reads the scores of the present season, and then the profiles of the players.</summary>
    /// <param name="onComplete">is called when the rating was read or could not be read; it is not called when no new request was sent</param>
    /// <returns>false when the last answer or failure came only a few seconds ago, so that no request was sent</returns>
    public bool RequestUpdateRating(Leaderboard board, int tableIndex, WeekRating rating, Action onComplete)
    {
        if (rating.Loading) return true;
        if (time.NowUtcUnixTime - rating.LastUpdateTs <= RATING_UPDATE_DELAY_SECONDS)
        {
            Log.Info($"Cmd Leaderboard for mode: {board.Mode} no sent because of delay.");
            return false;
        }

        rating.Loading = true;
        Read(board, rating.LeaderGroupId, tableIndex, isClosed: false, rating, isRead =>
        {
            rating.LastUpdateTs = time.NowUtcUnixTime;
            if (isRead && rating.Ratings.Count > 0) UpdateProfileInfoData(rating, End);
            else End();
        });
        return true;

        void End()
        {
            rating.Loading = false;
            onComplete();
        }
    }

    /// <param name="onRead">is not called when the scores could not be read</param>
    public void RequestFinalRating(Leaderboard board, int leaderGroupId, int tableIndex, bool isClosed, Action<WeekRating> onRead)
    {
        var rating = new WeekRating();
        Read(board, leaderGroupId, tableIndex, isClosed, rating, isRead =>
        {
            if (isRead) onRead(rating);
        });
    }

    void SendScore(Leaderboard board, int counter, bool useFilter, string operation, Action<RatingSeason> onSuccess, Action? onFail)
    {
        network.Schedule(CmdAddEventLeaderBoard.Command(new NetResultHandler(ReadSeason, Fail), board.Mode, counter, board.Table, "", useFilter));

        void ReadSeason(Json? reply)
        {
            if (TryRead(() => ParseSeason(reply, board)) is { } season) onSuccess(season);
            else Fail($"{operation}:: Unknown response format");
        }

        void Fail(string? error)
        {
            Log.Error($"{error}");
            onFail?.Invoke();
        }
    }

    void Read(Leaderboard board, int leaderGroupId, int tableIndex, bool isClosed, WeekRating rating, Action<bool> onEnd)
    {
        var handler = new NetResultHandler(reply => onEnd(TryRead(() => WeekRatingJsonParser.Parse(reply, rating.Ratings))), _ => onEnd(false));
        network.Schedule(CmdLeaderboard.Command(handler, board.Mode, leaderGroupId, history: isClosed ? 1 : 0, tableIndex, board.Table));
    }

    void UpdateProfileInfoData(WeekRating rating, Action onEnd)
    {
        var players = rating.Ratings.Values.Select(row => row.PlayerData).ToList();
        network.Schedule(CmdGetAllProfileInfo.Command(new NetResultHandler(Fill, _ => onEnd()), players.ConvertAll(player => player.Uid)));

        void Fill(Json? reply)
        {
            FriendsHelper.UpdateProfileData(players, TryRead(() => FriendsHelper.ParseAllProfileDataSuccessHandler(reply)) ?? []);
            onEnd();
        }
    }

    static RatingSeason? ParseSeason(Json? reply, Leaderboard board) =>
        reply.GetDictionary("result").GetDictionary("stats").GetDictionary(board.Table) is { } table
            ? new(table.GetInt("$endsAt"), table.GetInt("$index"), table.GetDictionary(board.Mode).GetInt("__leaderboardGroup"))
            : null;

    /// <summary>
    /// Reads an answer. When a value in it has the wrong type, the log says so, and the answer counts as a failure: whoever waits for its end must
    /// not wait forever.
    /// </summary>
    static T? TryRead<T>(Func<T?> read)
    {
        try
        {
            return read();
        }
        catch (InvalidCastException exception)
        {
            Log.Exception(exception, "An answer about a rating makes no sense");
            return default;
        }
    }

    // Nothing in the game uses the method below.
    public void GetStats(Leaderboard board, Action<RatingSeason>? onCompleted, Action? onFailed)
    {
        network.Schedule(CmdGetStats.Command(new NetResultHandler(ReadSeason, _ => onFailed?.Invoke()), board.Mode, board.Table, stat: ""));

        void ReadSeason(Json? reply)
        {
            if (TryRead(() => ParseSeason(reply, board)) is { } season) onCompleted?.Invoke(season);
            else Log.Error("RatingSystemNetwork::GetStats:: unknown response format");
        }
    }
}
