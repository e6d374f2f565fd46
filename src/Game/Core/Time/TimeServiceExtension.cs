namespace Ostrevia.Game;

public static class TimeServiceExtension
{
    /// <summary>Tells whether a period is past, present or future. The first and the last second belong to the period.</summary>
    public static TimePeriodType GetTimePeriodType(this ITimeService timeService, long startTS, long finishTS)
    {
        long now = timeService.NowUtcUnixTime;
        if (finishTS < now) return TimePeriodType.past;
        return now < startTS ? TimePeriodType.future : TimePeriodType.present;
    }

    public static long ToUnixTime(this DateTime dateTime) => new DateTimeOffset(dateTime).ToUnixTimeSeconds();

    public static DateTime ToLocalTime(long timestamp) => DateTimeOffset.FromUnixTimeSeconds(timestamp).LocalDateTime;
}
