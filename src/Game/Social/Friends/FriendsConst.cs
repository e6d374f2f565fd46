namespace Ostrevia.Game;

/// <summary>The limits for friends. Times are in seconds.</summary>
public static class FriendsConst
{
    /// <summary>The player's level from which friends and mail are available.</summary>
    public const int FIRST_LEVEL = 4;

    /// <summary>A friend who has not played for longer than this counts as asleep.</summary>
    public const long SLEEPING_TIME = 10 * ITimeService.DayInSeconds;

    /// <summary>The time between the end of one refresh of the lists and the start of the next refresh, in seconds.</summary>
    public const long FRIEND_LIST_UPDATE_TIME = 300;

    /// <summary>The greatest number of friends, including the built-in friend.</summary>
    public const int MAX_FRIEND_AMOUNT = 100;

    /// <summary>How many gifts the player can send each day, and how many free visits to friends he has each day.</summary>
    public const int MAX_GIFTS_AMOUNT = 5, MAX_VISITS_AMOUNT = 12;
}
