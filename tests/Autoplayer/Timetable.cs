namespace Ostrevia.Autoplayer;

/// <summary>A stretch of play, counted from the player's very first start.</summary>
public readonly record struct Visit(TimeSpan Begin, TimeSpan Length)
{
    public TimeSpan End => Begin + Length;
    public bool IsFirstSitting => Begin == TimeSpan.Zero;
}

/// <summary>Says when the player plays: one long first sitting in the morning, then short visits.</summary>
public static class Timetable
{
    public static readonly TimeSpan FirstStart = TimeSpan.FromHours(9);

    static readonly Visit FirstSitting = new(TimeSpan.Zero, TimeSpan.FromMinutes(80));
    static readonly TimeSpan VisitLength = TimeSpan.FromMinutes(10), ShortestBreak = TimeSpan.FromHours(2);

    /// <summary>The hours of a day at which visits begin, by the number of visits on it.</summary>
    static readonly double[][] Hours =
    [
        [], [20], [8, 20], [8, 14, 21], [8, 12.5, 17.5, 21.5], [8, 11, 14, 18, 22],
        [7, 10, 13, 16, 19, 22], [7, 9, 11, 14, 17, 20, 22], [7, 9, 11, 13, 15, 17, 20, 22],
    ];

    /// <summary>Lists the visits, without an end.</summary>
    public static IEnumerable<Visit> Visits(int visitsADay) =>
        Enumerable.InfiniteSequence(0, 1)
            .SelectMany(_ => Hours[visitsADay], (day, hour) => TimeSpan.FromDays(day) + TimeSpan.FromHours(hour) - FirstStart)
            .Where(begin => begin > FirstSitting.End + ShortestBreak)
            .Select(begin => new Visit(begin, VisitLength))
            .Prepend(FirstSitting);
}
