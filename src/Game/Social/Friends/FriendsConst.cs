namespace Ostrevia.Game;

/// <summary>The limits of friendship. Times are seconds.</summary>
public static class FriendsConst
{
    /// <summary>The player's level at which friends and mail open.</summary>
    public const int FIRST_LEVEL = 4;

    /// <summary>A friend who has not played for longer than this is asleep.</summary>
    public const long SLEEPING_TIME = 10 * ITimeService.DayInSeconds;

    public const long GIFT_SPOIL_TIME = 7 * ITimeService.DayInSeconds;

    /// <summary>From the end of one refresh of the lists to the start of the next.</summary>
    public const long FRIEND_LIST_UPDATE_TIME = 300;

    /// <summary>The built-in friend counts too.</summary>
    public const int MAX_FRIEND_AMOUNT = 100;

    /// <summary>In a day.</summary>
    public const int MAX_GIFTS_AMOUNT = 5, MAX_VISITS_AMOUNT = 12;
}
