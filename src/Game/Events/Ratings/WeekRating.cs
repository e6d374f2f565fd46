namespace Ostrevia.Game;

/// <summary>One leaderboard, as far as the server has told it.</summary>
public sealed class WeekRating
{
    /// <summary>A request is under way.</summary>
    public bool Loading { get; set; }

    /// <summary>By the players' ids.</summary>
    public Dictionary<string, RatingInfo> Ratings { get; } = [];

    /// <summary>The server's number for the players among whom this one is ranked.</summary>
    public int LeaderGroupId { get; set; }

    /// <summary>Unix seconds of the last answer or failure; 0 before the first.</summary>
    public long LastUpdateTs { get; set; }
}

/// <summary>One row of a leaderboard.</summary>
public sealed class RatingInfo
{
    public required FriendInfo PlayerData { get; set; }

    /// <summary>The score.</summary>
    public int Counter { get; set; }
}
