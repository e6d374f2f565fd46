/*
 * Gathers measurements over all visits of one simulated player and turns them into faults and a
 * report. Watch comes first at each start, because it hooks the diary to the game's services. From
 * then on NoteLevel runs on the game's per-second update and moves _age and _level, which the
 * other notes use as their clock. Deeds, waits and faults arrive during a visit, and CloseVisit
 * adds up its totals. OffThePace and Report only read this state, and as iterators they read it
 * when they are enumerated.
 */
namespace Ostrevia.Autoplayer;

/// <summary>What the player remembers of all visits, and what was wrong with them.</summary>
public sealed class Diary(DateTimeOffset firstStart, bool tells)
{
    /// <summary>
    /// The beginning of those log warnings that CloseVisit treats as faults; it passes over other
    /// warnings.
    /// </summary>
    const string Unheard = "Nobody hears the message";

    sealed record LevelRow(int Level, TimeSpan Age, int Coins, int Banknotes, int Inhabitants);

    readonly List<LevelRow> _levels = [];
    readonly Dictionary<string, int> _deeds = [];
    readonly HashSet<Type> _windowsSeen = [];
    readonly List<string> _faults = [];
    readonly EventResults _events = new();
    readonly Stocks _stocks = new();
    /// <summary>
    /// Real time, while _age and _played are game time. The last line of Report compares the two.
    /// </summary>
    readonly long _realStart = TimeProvider.System.GetTimestamp();
    (TimeSpan Length, TimeSpan Age) _longestWait, _longestFirstWait;
    /// <summary>
    /// _age is as old as the last per-second update, so waits and faults are stamped with that
    /// moment.
    /// </summary>
    TimeSpan _age, _played, _idleAtEnds;
    /// <summary>
    /// Zero in _firstLevel means that no game has been watched yet.
    /// </summary>
    int _firstLevel, _level;
    string _openQuests = "";

    public IReadOnlyList<string> Faults => _faults;

    /// <summary>Watches a game. This is called at each start.</summary>
    public void Watch(PlayedGame game)
    {
        var windows = game.Get<IWindowQueueController>();
        // The handler below hears only later activations, so the window that is already on top is
        // added here.
        if (game.TopWindow is { } first) _windowsSeen.Add(first.GetType());
        windows.OnWindowActivated += window => _windowsSeen.Add(window.GetView()!.GetType());
        // Set at the first start only. At later starts _level keeps its value, so NoteLevel goes
        // on counting and adds no level twice.
        if (_firstLevel == 0) _firstLevel = _level = game.Get<IPlayerData>().CurrentLevel;
        game.Get<ITimeService>().OnPerSecondUpdate += () => NoteLevel(game);
        _events.Watch(game);
        _stocks.Watch(game);
    }

    public bool HasSeen(Type window) => _windowsSeen.Contains(window);

    public void NoteDeed(PlayedGame game, string deed, Entity? thing)
    {
        _deeds[deed] = _deeds.GetValueOrDefault(deed) + 1;
        if (tells) Console.WriteLine($"{Clock(game.Now - firstStart)}  {deed} {thing?.Name}");
    }

    public void NoteWait(double seconds, Visit visit)
    {
        // A ref to the chosen field, so that the assignment below changes the field and not a
        // copy.
        ref var longest = ref visit.IsFirstSitting ? ref _longestFirstWait : ref _longestWait;
        if (seconds > longest.Length.TotalSeconds) longest = (TimeSpan.FromSeconds(seconds), _age);
    }

    public void NoteFault(string fault)
    {
        _faults.Add($"{Clock(_age)}: {fault}");
        if (tells) Console.WriteLine($"FAULT {_faults[^1]}");
    }

    /// <param name="idleSeconds">the seconds since the last deed</param>
    public void CloseVisit(PlayedGame game, Visit visit, double idleSeconds)
    {
        _played += visit.Length;
        _idleAtEnds += TimeSpan.FromSeconds(idleSeconds);
        // Replaced at each visit, so Report shows the quests of the last one. Summary reads it
        // too, so it must be set before the call below.
        _openQuests = string.Join(", ", game.Get<IQuestSystem>().GetPlayerActiveQuests().Select(quest => quest.Entity.Name));
        // A warning that is repeated in the log becomes one fault here.
        foreach (string warning in game.Log.Warnings.Where(warning => warning.StartsWith(Unheard)).Distinct()) NoteFault(warning);
        foreach (string error in game.Log.TakeErrors()) NoteFault(error);
        _events.Note(game);
        _stocks.Note(game);
        if (tells) Console.WriteLine($"{Clock(_age)}  END OF VISIT with {Summary(game)}");
    }

    public IEnumerable<string> OffThePace()
    {
        // The player never climbs to his first level or those below it, so they have no row and
        // are not judged.
        foreach (var (level, meant) in MeantPace.Levels.Where(goal => goal.Key > _firstLevel))
        {
            var reached = _levels.Find(row => row.Level == level)?.Age;
            // A level not yet reached is judged by the present age, and so becomes late without a
            // row. With a tolerance of 0.2, a level meant for day 10 is late after day 12 and
            // early before day 8.
            if ((reached ?? _age) > meant * (1 + MeantPace.Tolerance)) yield return $"Level {level} comes late: it is meant for {Span(meant)}";
            // For a level not yet reached this compares null, which is false, so it is never
            // early.
            if (reached < meant * (1 - MeantPace.Tolerance)) yield return $"Level {level} comes early: it is meant for {Span(meant)}";
        }

        foreach (var (length, age) in new[] { _longestFirstWait, _longestWait }.Where(wait => wait.Length > MeantPace.LongestWait))
            yield return $"{Clock(age)}: the player has waited {length.TotalSeconds:0} s with nothing to do";
    }

    public IEnumerable<string> Report()
    {
        yield return "Level  reached after      meant      coins  notes  inhabitants";
        foreach (var (level, age, coins, banknotes, inhabitants) in _levels)
        {
            string meant = MeantPace.Levels.TryGetValue(level, out var goal) ? Span(goal) : "";
            yield return $"{level,5}{Span(age),15}{meant,11}{coins,11:N0}{banknotes,7}{inhabitants,13}";
        }

        yield return "";
        foreach (string line in _events.Report()) yield return line;
        yield return "";
        foreach (string line in _stocks.Report()) yield return line;

        // Concrete window types only, because Watch notes the runtime types of windows and an
        // abstract one could never be among them.
        var windows = typeof(WindowView).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WindowView)) && !type.IsAbstract);
        double realSeconds = TimeProvider.System.GetElapsedTime(_realStart).TotalSeconds;
        yield return "";
        yield return $"Done: {string.Join(", ", _deeds.OrderByDescending(deed => deed.Value).Select(deed => $"{deed.Key} {deed.Value}"))}";
        yield return $"Quests still open: {_openQuests}";
        yield return $"Windows never seen: {string.Join(", ", windows.Except(_windowsSeen).Select(type => type.Name).Order())}";
        yield return $"Longest wait between two deeds: {_longestFirstWait.Length.TotalSeconds:0} s in the first sitting, "
            + $"{_longestWait.Length.TotalSeconds:0} s later. {_idleAtEnds / _played:0%} of the time came after a visit's last deed.";
        // For example, 50 hours of play in 100 real seconds give 2.0 s for each.
        yield return $"{_played.TotalHours:0.0} hours of play took {realSeconds:0} s: {realSeconds / _played.TotalHours:0.0} s for each.";
    }

    string Summary(PlayedGame game) =>
        $"level {_level}, experience {game.Count(EXPERIENCE_ID)}, coins {game.Count(SOFT_ID)}, banknotes {game.Count(HARD_ID)}, "
        + $"next rank {game.Get<IRoadmapService>().TargetAchievement?.Entity.Name}; {EventResults.Tell(game)}; open: {_openQuests}";

    /// <summary>
    /// 90 minutes give "90.0 min", and 36 hours give "1.5 days".
    /// </summary>
    static string Span(TimeSpan age) => age.TotalHours < 2 ? $"{age.TotalMinutes:0.0} min" : $"{age.TotalDays:0.0} days";

    static string Clock(TimeSpan age) => $@"{age:d\.hh\:mm\:ss}";

    void NoteLevel(PlayedGame game)
    {
        _age = game.Now - firstStart;
        // Adds a row for each level gained since the last update. A jump from 3 to 5 gives rows
        // for 4 and 5 with the same age and stocks.
        while (_level < game.Get<IPlayerData>().CurrentLevel)
            _levels.Add(new(++_level, _age, game.Count(SOFT_ID), game.Count(HARD_ID), game.Get<ICityParamsConsumption>().BuildingPopulationConsumption));
    }
}
