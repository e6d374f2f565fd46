namespace Ostrevia.Autoplayer;

/// <summary>How fast the data are meant to let a player grow.</summary>
public static class MeantPace
{
    public const int VisitsADay = 4;

    /// <summary>A level may come this share of its time earlier or later.</summary>
    public const double Tolerance = 0.25;

    public static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(2);

    public static readonly Dictionary<int, TimeSpan> Levels = new()
    {
        [2] = TimeSpan.FromMinutes(4),
        [4] = TimeSpan.FromMinutes(18),
        [6] = TimeSpan.FromMinutes(55),
        [10] = TimeSpan.FromDays(2),
        [14] = TimeSpan.FromDays(7),
        [22] = TimeSpan.FromDays(29),
        [30] = TimeSpan.FromDays(83),
        [40] = TimeSpan.FromDays(185),
    };
}
