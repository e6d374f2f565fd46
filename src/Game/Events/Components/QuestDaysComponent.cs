namespace Ostrevia.Game;

/// <summary>
/// Brings quests that open day by day. A day opens when its time has come and the player has claimed every quest of the days before.
/// </summary>
public sealed class QuestDaysComponent(
    GameEvent gameEvent, QuestDaysMetaBeh record, IQuestSystem quests, EventsStorageV1 storage, ITimeService time, EventInvocator hub)
    : RegisteredEventComponent(gameEvent), IPerSecondUpdateComponent
{
    QuestContainer? _container;

    /// <summary>The number of days whose opening time has come.</summary>
    int _daysReached;

    /// <summary>The index of the newest day that has opened.</summary>
    public int CurrentDay { get; private set; }

    /// <summary>
    /// The index of the first day whose opening time has not come. When the opening times of all days have come, this is the index of the last
    /// day.
    /// </summary>
    public int BorderDay => Math.Min(_daysReached, record.Items.Count - 1);

    /// <summary>The opening time of the <see cref="BorderDay"/>, in seconds from the start of the event.</summary>
    public long BorderTime => OpeningOf(BorderDay);

    public long TimeToBorder => Math.Max(0, BorderTime - SecondsSinceStart);

    long SecondsSinceStart => time.NowUtcUnixTime - GameEvent.StartTime;

    public override void Start()
    {
        var container = _container = quests.AddQuestContainer(Entity.Id);
        foreach (var saved in container.GetActiveQuests().Where(quest => quest.IsCompleted())) AnnounceCompletion(saved);
        container.OnQuestCompleted += AnnounceCompletion;
        container.OnQuestRewardClaimed += quest => hub.RaiseQuestRewardClaimedWithSpecificDay(GameEvent, quest, DayOf(quest));
        container.OnQuestRemoved += UpdateCurrentDay;
        hub.EventWindowOpenedOnDay += RememberSeenDay;
        _daysReached = CountDaysReached();
        UpdateCurrentDay();
        AnnounceUnseenDay();
    }

    public void PerSecondUpdate()
    {
        if (_container is null || CountDaysReached() == _daysReached) return;
        _daysReached = CountDaysReached();
        UpdateCurrentDay();
    }

    public override void Finish()
    {
        // The field is emptied first, so that the last claim opens no further day.
        var container = _container;
        _container = null;
        hub.EventWindowOpenedOnDay -= RememberSeenDay;
        container?.CollectCompletedQuests();
        quests.RemoveQuestContainer(Entity.Id);
    }

    long OpeningOf(int day)
    {
        long seconds = 0;
        for (int index = 0; index <= day; index++) seconds += record.Items[index].Length;
        return seconds;
    }

    int CountDaysReached()
    {
        int days = 0;
        while (days < record.Items.Count && OpeningOf(days) <= SecondsSinceStart) days++;
        return days;
    }

    IEnumerable<Entity> QuestsOf(int day) => record.Items.ElementAtOrDefault(day)?.Quests.Select(element => element.Quest) ?? [];

    int DayOf(IGameQuest quest) => record.Items.FindIndex(day => day.Quests.Exists(element => element.Quest == quest.Entity));

    void UpdateCurrentDay()
    {
        if (_container is not { } container) return;
        while (CurrentDay + 1 < _daysReached && QuestsOf(CurrentDay).All(IsClaimed)) CurrentDay++;

        var due = QuestsOf(CurrentDay).Where(quest => !IsClaimed(quest) && container.GetActiveQuests().All(active => active.Entity != quest)).ToList();
        if (due.Count == 0) return;
        container.StartQuests(due);
        AnnounceUnseenDay();

        // The container does not announce quests that are complete as soon as they start, so they are announced here.
        foreach (var started in container.GetActiveQuests().Where(quest => due.Contains(quest.Entity) && quest.IsCompleted())) AnnounceCompletion(started);

        bool IsClaimed(Entity quest) => container.GetCompletedQuests().Contains(quest.Id);
    }

    /// <summary>Announces a new day. The first day is not announced, since the event itself was announced at the same time.</summary>
    void AnnounceUnseenDay()
    {
        if (CurrentDay > Math.Max(GameEvent.SaveData.SeenDay, 0)) hub.RaiseGameEventDayChanged(GameEvent, CurrentDay);
    }

    /// <summary>
    /// Remembers that the player has seen a day. The window also shows days that have not opened yet, and these do not count.
    /// </summary>
    void RememberSeenDay(IGameEvent shown, int day)
    {
        if (shown != GameEvent || day > CurrentDay || day <= GameEvent.SaveData.SeenDay) return;
        GameEvent.SaveData.SeenDay = day;
        storage.SetDirty();
    }

    void AnnounceCompletion(IGameQuest quest) => hub.RaiseQuestCompletedWithSpecificDay(GameEvent, quest, DayOf(quest));
}
