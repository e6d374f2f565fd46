/*
 * Holds the settings of a run and reads them from the command line. Read takes one option off the
 * front, reads the rest by calling itself, and sets its own value on the result. An unknown name,
 * a missing value or a number out of range thus makes the whole result null.
 */
namespace Ostrevia.Autoplayer;

public sealed record Options
{
    /// <summary>
    /// The defaults in brackets are plain text, so they must be changed together with the initial
    /// values below.
    /// </summary>
    public const string Usage = """
        --days N       days to play (7)
        --visits N     visits of ten minutes on each day, 1 to 8 (4)
        --seed N       the game's chance (1)
        --folder DIR   keeps the city there, and goes on with one that an earlier run has left
        --faults N     goes on with the next visit after a fault, until there are so many (1)
        --crash        ends each visit without saving
        --tell         prints each deed
        """;

    /// <summary>
    /// If an option is repeated, the first one wins, because the rest is read before it: "--days 3
    /// --days 5" gives 3.
    /// </summary>
    public int Days { get; init; } = 7;
    public int Visits { get; init; } = MeantPace.VisitsADay;
    public int Seed { get; init; } = 1;
    public int MostFaults { get; init; } = 1;
    public string? Folder { get; init; }
    public bool Crashes { get; init; }
    public bool Tells { get; init; }

    /// <summary>Reads the options. Returns null when the arguments make no sense.</summary>
    public static Options? Read(ReadOnlySpan<string> args) => args switch
    {
        [] => new(),
        ["--crash", .. var rest] when Read(rest) is { } others => others with { Crashes = true },
        ["--tell", .. var rest] when Read(rest) is { } others => others with { Tells = true },
        ["--folder", var folder, .. var rest] when Read(rest) is { } others => others with { Folder = Path.GetFullPath(folder) },
        [var name, var value, .. var rest] when int.TryParse(value, out int number) && Read(rest) is { } others => (name, number) switch
        {
            ("--days", >= 0) => others with { Days = number },
            ("--visits", >= 1 and <= 8) => others with { Visits = number },
            ("--faults", >= 1) => others with { MostFaults = number },
            ("--seed", _) => others with { Seed = number },
            _ => null,
        },
        _ => null,
    };
}
