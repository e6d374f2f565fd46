namespace Ostrevia.Game;

/// <summary>What the server has told about a rating so far.</summary>
public sealed class WeekRating
{
    /// <summary>Whether a request is on its way.</summary>
    public bool Loading { get; set; }

    /// <summary>The rows of the rating. The key is the id of the player.</summary>
    public Dictionary<string, RatingInfo> Ratings { get; } = [];

    /// <summary>The server's number for the group of players in which the player is ranked.</summary>
    public int LeaderGroupId { get; set; }

    /// <summary>The time of the last answer or failure, in unix time. 0 before the first.</summary>
    public long LastUpdateTs { get; set; }

    /// <summary>
    /// Returns the rows with their places, the best first. Players with the same score share the better place, and its prize.
    /// </summary>
    public List<(int Place, RatingInfo Row)> GetRanking() => [.. Ratings.Values.OrderByDescending(row => row.Counter).Select(row => (GetPlace(row), row))];

    /// <summary>Returns the place of a player. Null when he has no row.</summary>
    public int? GetPlace(string userId) => Ratings.TryGetValue(userId, out var row) ? GetPlace(row) : null;

    int GetPlace(RatingInfo row) => 1 + Ratings.Values.Count(other => other.Counter > row.Counter);
}

/// <summary>One row of a leaderboard.</summary>
public sealed class RatingInfo
{
    public required FriendInfo PlayerData { get; set; }

    /// <summary>How many points or tokens the player in this row has.</summary>
    public int Counter { get; set; }

    public bool IsOf(IPlayerData player) => PlayerData.UidText == player.UserId;
}

/// <summary>
/// One row of a leaderboard, with the rating to which it belongs: see <see cref="Leaderboard"/>. Nothing in the game uses this class at present.
/// </summary>
/// <param name="Self">whether this is the player's own row</param>
/// <param name="Place">the place as the server counts it</param>
public sealed record RatingInfo2(
    FriendInfo PlayerData, int Counter, bool Self, int Place, int LeaderGroupId, int TableIndex, string Table, string Mode);
