/*
 * Keeps count of what is left to do in quests, rank tasks and collections, and hands out their
 * rewards through the city. TakeNew starts whatever the level and the finished quests allow, Count
 * lowers the remainders when something happens, and Claim pays for what has reached zero and calls
 * TakeNew again. Count reaches only what has been started, so TakeNew has to come before the
 * events that should count.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>The quests, rank tasks and collections of the automatic player.</summary>
public sealed class Quests(City city)
{
    /// <summary>
    /// For each quest the remainders of its tasks, in the order of quest.Tasks; 0 means done.
    /// </summary>
    readonly Dictionary<QuestPlan, int[]> _active = [];
    readonly HashSet<int> _finished = [];
    /// <summary>
    /// Null when no rank is in progress, which tells TakeNew to load the tasks of _rank.
    /// </summary>
    Dictionary<QuestPlan, int[]>? _rankTasks;
    int _rank;

    public IEnumerable<string> Open => _active.Keys.Where(quest => !quest.Returns).Select(quest => quest.Name);

    /// <summary>What unfinished tasks of a kind are about.</summary>
    public HashSet<int> Wanted(QuestType type) =>
    [..
        from quest in _active.Concat(_rankTasks ?? [])
        where quest.Key.Type == type
        from task in quest.Key.Tasks.Where((_, index) => quest.Value[index] > 0)
        select task.Item,
    ];

    /// <summary>
    /// One event serves every started quest of its type at once. Remainders stop at 0: with 5 left,
    /// a count of 8 gives 0.
    /// </summary>
    public void Count(QuestType type, int thing, int count = 1)
    {
        foreach (var (quest, left) in _active.Concat(_rankTasks ?? []))
        {
            if (quest.Type != type) continue;
            for (int i = 0; i < left.Length; i++)
                if (city.Covers(quest.Tasks[i].Item, thing)) left[i] = Math.Max(0, left[i] - count);
        }
    }

    public void TakeNew()
    {
        foreach (var quest in city.Catalogue.Quests.Where(quest => !quest.Returns && IsOpen(quest))) _active[quest] = Begin(quest);
        if (!_active.Keys.Any(quest => quest.Returns)) TakeReturning();
        if (_rankTasks is null && _rank < city.Catalogue.Ranks.Length) _rankTasks = city.Catalogue.Ranks[_rank].Tasks.ToDictionary(task => task, Begin);
    }

    /// <summary>
    /// Only one returning quest runs at a time, the unfinished one with the lowest Sort. When all
    /// that are open have been finished, they are forgotten and the round starts again, so there is
    /// always a next one.
    /// </summary>
    void TakeReturning()
    {
        var ready = city.Catalogue.Quests.Where(quest => quest.Returns && quest.Opens <= city.Level).ToList();
        if (ready.Count == 0) return;
        if (ready.TrueForAll(quest => _finished.Contains(quest.Id))) _finished.ExceptWith(ready.Select(quest => quest.Id));
        var next = ready.Where(quest => !_finished.Contains(quest.Id)).MinBy(quest => quest.Sort)!;
        _active[next] = Begin(next);
    }

    /// <summary>
    /// An After of 0 means that no other quest has to be finished first.
    /// </summary>
    bool IsOpen(QuestPlan quest) =>
        quest.Opens <= city.Level && !_finished.Contains(quest.Id) && !_active.ContainsKey(quest) && (quest.After == 0 || _finished.Contains(quest.After));

    /// <summary>
    /// Tasks about a state are credited with what exists already: to build 5 with 2 standing leaves
    /// 3. All other types start from the full count.
    /// </summary>
    int[] Begin(QuestPlan quest) => [.. quest.Tasks.Select(task => Math.Max(0, task.Count - quest.Type switch
    {
        QuestType.Build => city.BuiltAtLeast(task.Item),
        QuestType.LevelUp => city.Level,
        QuestType.CountOfAircraft => city.Planes.Count,
        QuestType.CountOfTruck => city.Trucks.Count,
        _ => 0,
    }))];

    public bool Claim()
    {
        bool claimed = false;
        // The list is a copy, because the loop changes _active. A quest that TakeNew adds here
        // already fulfilled waits for the next call.
        foreach (var quest in _active.Where(quest => quest.Value.All(left => left == 0)).Select(quest => quest.Key).ToList())
        {
            _active.Remove(quest);
            _finished.Add(quest.Id);
            city.Give(quest.Gives);
            city.Diary.Count("quests");
            TakeNew();
            claimed = true;
        }

        if (_rankTasks?.Values.All(task => task.All(left => left == 0)) is true)
        {
            _rankTasks = null;
            // Pays for the finished rank and moves on to the next, which TakeNew then loads
            // because _rankTasks is null.
            city.Give(city.Catalogue.Ranks[_rank++].Gives);
            city.Diary.Ranks.Add(city.Now);
            TakeNew();
            claimed = true;
        }

        // Whether a collection can be paid is checked only when its turn comes, after the earlier
        // ones have taken their share. Each is exchanged at most once per call.
        foreach (var collection in city.Catalogue.Collections.Where(collection => city.CanPay(collection.Needs)))
        {
            city.Pay(collection.Needs);
            city.Give(collection.Gives);
            Count(QuestType.CollectionComplete, collection.Id);
            city.Diary.Count("collections");
            claimed = true;
        }

        return claimed;
    }
}
