/*
 * Simulates the player inside the constructor, so a finished Life only has to be questioned. The
 * constructor runs the first lesson, one long session and then short visits at fixed hours, all on
 * the one clock of _city, while _habits plays the rounds. Visit gathers the active minutes in
 * _lengths, and the constructor counts the visits that end poor or rich. Faults and Report read
 * these figures together with the city's diary; Tell does the whole run and prints both.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>
/// Plays a year of short visits with the authored data and tells whether the world holds together: whether levels come
/// in time, money neither lacks nor piles up, and there is always something to do.
/// </summary>
public sealed class Life
{
    /// <summary>
    /// All in seconds except Year, which is a number of days.
    /// </summary>
    const int Hour = 3600, Day = 24 * Hour, VisitSeconds = 600, FirstSessionSeconds = 75 * 60, Year = 365;

    /// <summary>Hours of the day at which the player looks in, by the number of visits.</summary>
    static readonly double[][] Hours =
    [
        [], [20], [8, 20], [8, 14, 21], [8, 12.5, 17.5, 21.5], [8, 11, 14, 18, 22],
        [7, 10, 13, 16, 19, 22], [7, 9, 11, 14, 17, 20, 22], [7, 9, 11, 13, 15, 17, 20, 22],
    ];

    /// <summary>For four visits a day: hours within which a level should be reached.</summary>
    static readonly (int Level, double From, double To)[] Pace =
    [
        (2, 0.05, 0.13), (4, 0.25, 0.5), (6, 0.75, 1.4), (14, 5 * 24, 9 * 24), (22, 24 * 24, 36 * 24), (40, 120 * 24, 300 * 24),
    ];

    readonly City _city;
    readonly Habits _habits;
    readonly int _visits;
    /// <summary>
    /// Minutes of real activity in each visit, without the idle time.
    /// </summary>
    readonly List<double> _lengths = [];
    readonly double _firstWait;
    /// <summary>
    /// Numbers of visits that ended with too few or too many coins for the current goal.
    /// </summary>
    int _poor, _rich;

    /// <summary>
    /// The number of visits is the index into Hours, so it must lie within that table.
    /// </summary>
    public Life(World world, int visits, int seed = 1)
    {
        _visits = visits;
        _city = new City(new Catalogue(world), seed);
        _habits = new Habits(_city, new Random(seed));
        LearnToPlay();
        Visit(FirstSessionSeconds, 3 * Hour);
        _firstWait = _city.Diary.LongestWait.Seconds;
        // The long first session would distort the average, so only the short visits stay in the
        // list.
        _lengths.Clear();

        // Second 0 of the city's clock is nine in the morning. A visit at 17.5 on the first day
        // thus falls at 8.5 * 3600 = 30600, and hours up to 13 are dropped on that day, as the
        // first session takes up the morning.
        const double begin = 9 * Hour;
        double[] moments = [..
            from day in Enumerable.Range(0, Year)
            from hour in Hours[visits]
            where day > 0 || hour > 13
            select day * Day + hour * Hour - begin];
        // The last moment is never played; it only gives the pause after the visit before it. Play
        // also ends once the highest level is reached.
        for (int i = 0; i + 1 < moments.Length && _city.Level < _city.Catalogue.Levels.Length; i++)
        {
            // A visit can end early for lack of work, so the absence is measured from the clock
            // and not from the planned end.
            _city.StayAway(Math.Max(0, moments[i] - _city.Now));
            Visit(VisitSeconds, moments[i + 1] - moments[i] - VisitSeconds);
            // Only a goal priced in coins is judged; with any other the price is 0 and neither
            // counter moves. For a goal of 1000 coins, fewer than 150 are poor and more than 12000
            // are rich.
            int price = _habits.Goal is { Price: { Item: City.Coins, Count: var coins } } ? coins : 0;
            if (price > 0 && _city.Have(City.Coins) < price * 0.15) _poor++;
            if (price > 0 && _city.Have(City.Coins) > price * 12.0) _rich++;
        }
    }

    /// <summary>Plays and tells how it went; 0 when all is well.</summary>
    public static int Tell(Content content, int visits)
    {
        var life = new Life(new World(content.Database.ToJson()), visits);
        foreach (string line in life.Report()) Console.WriteLine(line);
        string[] faults = [.. life.Faults()];
        Console.WriteLine(faults.Length == 0 ? "\nAll good." : $"\nTo mend:\n- {string.Join("\n- ", faults)}");
        return faults.Length == 0 ? 0 : 1;
    }

    /// <summary>The first lesson: a flight, a second diner, and level 2 after five minutes.</summary>
    void LearnToPlay()
    {
        const int firstOrder = 2441;
        var catalogue = _city.Catalogue;
        var diner = catalogue.Buildings[DINER_ENTITY_ID];
        _habits.SendFirstFlight(back: 300);
        _city.Now = 285;
        _city.Quests.TakeNew();
        _city.Pay(catalogue.Flights[0].Job.Needs);
        // The whole stock of citizens is spent, so that afterwards only those from the gifts
        // count.
        _city.Pay(new Amount(City.Citizens, _city.Have(City.Citizens)));
        _city.Give(Catalogue.Gifts(catalogue.World[firstOrder]!));
        _city.Pay(diner.Price);
        _city.FreeTiles--;
        _city.Place(diner.Id);
        _city.Quests.Claim();
    }

    /// <summary>
    /// Ends when the time is up or 120 idle seconds have gathered. The idle limit does not hold for
    /// a visit that begins before second 4000, which is only the first session.
    /// </summary>
    void Visit(double seconds, double pause)
    {
        double begin = _city.Now, end = begin + seconds;
        _habits.Idle = 0;
        _city.Quests.TakeNew();
        foreach (var works in _city.Standing.Where(type => type.Gives.Length > 0 && type.Entity.HasTag(POWER_PLANTS_TAG_ID)).ToList())
            _city.Quests.Count(QuestType.BuildingContractClicked, works.Id, _city.Built(works.Id));

        // Whoever has nothing left to do goes happily.
        while (_city.Now < end && (_habits.Idle < 120 || begin < 4000)) _habits.Round(end - _city.Now, pause);
        // A visit of 600 seconds with 120 of them idle counts as 8 minutes.
        _lengths.Add((_city.Now - begin - _habits.Idle) / 60);
    }

    /// <summary>What should be mended; nothing when all is well.</summary>
    public IEnumerable<string> Faults()
    {
        foreach (var (level, from, to) in _visits == 4 ? Pace : [])
        {
            // The cast to a nullable number makes a level that was never reached null instead of 0
            // hours.
            double? hours = _city.Diary.Levels.Where(row => row.Level == level).Select(row => (double?)row.Seconds / Hour).FirstOrDefault();
            if (hours is null) yield return $"level {level} is not reached within a year";
            else if (hours < from || hours > to) yield return $"level {level} is reached after {hours:0.0} hours, wanted are {from} to {to}";
        }

        if (_city.Diary.LongestWait is (> 180, var waiting)) yield return $"the player waits for more than three minutes at level {waiting}";
        if (_lengths.Average() < 6) yield return "visits run out of things to do";
        if (_poor > _lengths.Count * 0.25) yield return "money stays short";
        if (_rich > _lengths.Count * 0.1) yield return "money piles up";
        if (_city.Quests.Open.Count() > 2) yield return $"quests stay open: {string.Join(", ", _city.Quests.Open)}";
    }

    public IEnumerable<string> Report()
    {
        // The widths of these headings match the column widths in the rows below; change both
        // together.
        yield return "Level  reached after      coins  notes  inhabitants  experience  free tiles";
        foreach (var (level, seconds, coins, notes, inhabitants, experience, tiles) in _city.Diary.Levels)
        {
            string time = seconds < 2 * Hour ? $"{seconds / 60:0} min" : $"{seconds / Day:0.0} days";
            yield return $"{level,5}{time,15}{coins,11:N0}{notes,7}{inhabitants,13}{experience,12:N0}{tiles,12:0}";
        }

        yield return "";
        foreach (string line in _city.Diary.Summary()) yield return line;
        // A double, so that the shares below are not cut to whole numbers.
        double visits = _lengths.Count;
        var (wait, at) = _city.Diary.LongestWait;
        yield return $"Visits last {_lengths.Average():0.0} of {VisitSeconds / 60} minutes; {_poor / visits:0%} end poor, {_rich / visits:0%} rich";
        yield return $"Longest wait {wait / 60:0.0} minutes (level {at}), in the first session {_firstWait:0} s";
        yield return $"Blocks of land: {_habits.Blocks}; quests still open: {string.Join(", ", _city.Quests.Open.DefaultIfEmpty("none"))}";
    }
}
