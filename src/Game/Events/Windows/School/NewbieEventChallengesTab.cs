/*
 * Keeps the day cards and the quest rows of one selected day in step with the schedule and the
 * quest container. SelectDay is the centre: it marks the card, reports the visit, rebuilds the
 * rows through FillQuests and scrolls to the top. While subscribed, UpdateDays refreshes the cards
 * every second, and the container's events change single rows in place. Subscribe selects no day,
 * so the list stays empty until ShowCurrentDay or a click on a card does so. The button of a row
 * claims the reward, or closes the window and leads to the quest.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows a card for each day of the school, and the quests of the selected day. <see cref="QuestDaysComponent"/> opens the days.
/// </summary>
public sealed class NewbieEventChallengesTabModel : ISubscribing
{
    readonly IGameEvent _gameEvent;
    readonly Action _closeWindow;
    readonly Func<IGameQuest, QuestModel> _makeQuest;
    readonly IGameEventAcknowledged _acknowledged;
    readonly ITimeService _time;
    readonly ILocalizationService _texts;
    readonly ClaimQuestion _question;
    readonly QuestContainer _container;
    readonly QuestDaysComponent _schedule;
    /// <summary>
    /// Null until the first SelectDay.
    /// </summary>
    NewbieEventWindowDayModel? _selected;

    public NewbieEventChallengesTabModel(
        IGameEvent gameEvent,
        Action closeWindow,
        Func<IGameQuest, QuestModel> makeQuest,
        IQuestSystem quests,
        IIndicatorUISystem indicators,
        IGameEventAcknowledged acknowledged,
        ITimeService time,
        ILocalizationService texts,
        ClaimQuestion question)
    {
        _gameEvent = gameEvent;
        _closeWindow = closeWindow;
        _makeQuest = makeQuest;
        _acknowledged = acknowledged;
        _time = time;
        _texts = texts;
        _question = question;
        var school = gameEvent.EventEntity;
        // The event must bring a quest container, a QuestDaysComponent and a QuestDaysMetaBeh; the
        // tab cannot be built without them.
        _container = quests.GetQuestContainer(school.Id)!;
        _schedule = gameEvent.GetComponent<QuestDaysComponent>()!;
        // The index counts from 0 and is compared with the days of the schedule. The player sees
        // index + 1, so index 0 is his day 1.
        foreach (var (index, day) in school.Get<QuestDaysMetaBeh>()!.Items.Index())
        {
            // OrderBy is stable, so this order by Sortnum survives among rows of equal state when
            // FillQuests sorts them again.
            var card = new NewbieEventWindowDayModel(index, [.. day.Quests.Select(element => element.Quest).OrderBy(quest => quest.Sortnum)])
            {
                DayText = texts.LocalizeFormat("text_newbie_event_day", index + 1),
                DayIndicator = indicators.GetModel(IndicatorID.ForGameEventWithQuestDay(school, index)),
            };
            card.Button.Setup(() =>
            {
                // Selecting the open day again would rebuild and re-sort its rows and lose the
                // scroll position.
                if (card != _selected) SelectDay(card);
            });
            Days.Add(card);
        }
    }

    public ObservableCollection<NewbieEventWindowDayModel> Days { get; } = new();

    /// <summary>
    /// The quests of the selected day. When the day is selected, those that can be claimed come first, then those that are running, then those
    /// that were claimed. After that, each row stays in its place, so that no other button moves under the pointer.
    /// </summary>
    public ObservableCollection<NewbieEventQuestModel> Quests { get; } = new();

    /// <summary>Whether the selected day has not opened yet.</summary>
    public ObservableBool IsLocked { get; } = new();

    /// <summary>The index of the row to which the list scrolls.</summary>
    public AnnoyingInt Scroll { get; } = new();

    /// <summary>The place to which claimed rewards fly.</summary>
    public UiViewRectTransformProvider TokenPanelRect { get; } = new();

    public void Subscribe()
    {
        _time.OnPerSecondUpdate += UpdateDays;
        // Updates the counters on the cards at once, without waiting for the next second.
        _container.OnQuestRemoved += UpdateDays;
        _container.OnQuestCompleted += OnQuestCompleted;
        _container.OnQuestRewardClaimed += OnQuestClaimed;
        // The events report only later changes, so the cards are filled here by hand.
        UpdateDays();
    }

    public void Unsubscribe()
    {
        _time.OnPerSecondUpdate -= UpdateDays;
        _container.OnQuestRemoved -= UpdateDays;
        _container.OnQuestCompleted -= OnQuestCompleted;
        _container.OnQuestRewardClaimed -= OnQuestClaimed;
    }

    /// <summary>
    /// CurrentDay serves as a position in Days, so it must lie between 0 and the number of days
    /// less one.
    /// </summary>
    public void ShowCurrentDay() => SelectDay(Days.CollectionElements[_schedule.CurrentDay]);

    /// <summary>Scrolls to the row of a quest, and returns this row. Null when the list does not contain the quest.</summary>
    public NewbieEventQuestModel? ShowQuest(IGameQuest quest)
    {
        // Without a match the result is the default pair, position 0 and a null row. The row must
        // therefore be tested, since 0 is also the position of the first quest.
        var (position, row) = Quests.CollectionElements.Index().FirstOrDefault(shown => shown.Item.Entity == quest.Entity);
        if (row is not null) Scroll.Value = position;
        return row;
    }

    /// <summary>
    /// Accepts a locked day too. The list is then empty and IsLocked is true, until UpdateDays
    /// selects the day again.
    /// </summary>
    void SelectDay(NewbieEventWindowDayModel day)
    {
        _selected = day;
        foreach (var other in Days.CollectionElements) other.IsSelected.Value = other == day;
        _acknowledged.RaiseEventWindowOpenedOnDay(_gameEvent, day.Index);
        FillQuests(day);
        Scroll.Value = 0;
    }

    void UpdateDays()
    {
        foreach (var day in Days.CollectionElements)
        {
            int claimed = day.Quests.Count(quest => _container.GetCompletedQuests().Contains(quest.Id));
            // The schedule alone decides the state, not the number of claimed quests. With
            // CurrentDay 2, days 0 and 1 are Claimed, day 2 is InProgress, and the later ones are
            // Locked.
            day.State.Value = day.Index.CompareTo(_schedule.CurrentDay) switch
            {
                < 0 => DayState.Claimed,
                0 => DayState.InProgress,
                > 0 => DayState.Locked,
            };
            day.CounterText.Value = $"{claimed}/{day.Quests.Count}";
            // Only the card at BorderDay shows a time, and only while some is left. The others get
            // an empty text, which also clears an old time.
            day.TimerText.Value = day.Index == _schedule.BorderDay && _schedule.TimeToBorder > 0 ? _texts.LocalizeTime(_schedule.TimeToBorder) : "";
        }

        // Opens a day that the player is looking at when its time comes. SelectDay sets IsLocked
        // to false, so this happens once and not every second, which would keep re-sorting the
        // rows.
        if (IsLocked.Value && _selected is { } waiting && waiting.Index <= _schedule.CurrentDay) SelectDay(waiting);
    }

    void OnQuestCompleted(IGameQuest quest) => FindRow(quest)?.ShowCompleted();

    void OnQuestClaimed(IGameQuest quest) => FindRow(quest)?.State.Value = ChallengeState.Claimed;

    /// <summary>
    /// Null when the quest belongs to a day that is not shown. The callers then change nothing,
    /// because the row is built from the current state when its day is selected.
    /// </summary>
    NewbieEventQuestModel? FindRow(IGameQuest quest) => Quests.CollectionElements.FirstOrDefault(row => row.Entity == quest.Entity);

    void FillQuests(NewbieEventWindowDayModel day)
    {
        // Cleared before the check of the lock, so that a locked day does not keep the rows of the
        // previous one.
        Quests.Clear();
        IsLocked.Value = day.Index > _schedule.CurrentDay;
        if (IsLocked.Value) return;
        // Quests 1 InProgress, 2 Claimed, 3 Completed and 4 InProgress come out as 3, 1, 4, 2.
        foreach (var row in day.Quests.Select(MakeRow).OrderBy(row => row.State.Value)) Quests.Add(row);
    }

    NewbieEventQuestModel MakeRow(Entity entity)
    {
        // A quest that is not among the active ones counts as claimed, and its row gets no
        // QuestModel.
        if (_container.GetActiveQuests().FirstOrDefault(active => active.Entity == entity) is not { } quest) return new(entity, null, _texts);
        var card = _makeQuest(quest);
        card.Button.Button.Setup(button => OnQuestButtonClick(quest, button));
        return new(entity, card, _texts);
    }

    void OnQuestButtonClick(IGameQuest quest, Button button)
    {
        // Read at the click, so a quest that was completed while its row was shown is claimed and
        // not redirected to.
        if (quest.IsCompleted())
        {
            // The claim waits for the answer to the question. If the token panel has no view, the
            // button itself is the target of the flight.
            _question.Ask(quest.Entity, () => _container.ClaimDrop(button, TokenPanelRect.View ?? button, quest));
            return;
        }

        _closeWindow();
        _container.Redirect(quest);
    }
}

public sealed class NewbieEventChallengesTabView : Row
{
    const float LeastListHeight = 300;

    public readonly PoolViewProvider<NewbieEventWindowDay> Days;
    public readonly PoolViewProvider<NewbieEventQuestView> Quests;
    public readonly RowList QuestList;

    readonly View _locked;

    public NewbieEventChallengesTabView()
    {
        Spacing = 26;
        Stretch = true;
        var days = new Column { Spacing = 10, Stretch = true };
        var quests = new Column { Spacing = 12, Stretch = true };
        Days = new(days, () => new());
        Quests = new(quests, () => new());
        QuestList = new(quests, float.PositiveInfinity) { Height = LeastListHeight, Grow = 1 };
        var padlock = new Image(Assets.Picture("thing_lock")) { Size = new(160) };
        var heading = Labels.Heading("text_newbie_event_locked_desc", TextAlign.Centre);
        _locked = new Column(padlock, heading) { Grow = 1, Spacing = 22, Align = Corner.Middle };

        var paper = Backgrounds.Paper(30);
        var dayList = new RowList(days, float.PositiveInfinity) { Height = LeastListHeight, Grow = 1 };
        Add(new Column(dayList) { Surface = paper, Width = 420, Padding = new(20, 22, 36, 22), Stretch = true });
        Add(new Column(QuestList, _locked) { Surface = paper, Grow = 1, Padding = new(20, 22, 36, 22), Stretch = true });
    }

    /// <summary>
    /// Both blocks lie on the same sheet, and exactly one of them is active.
    /// </summary>
    public void ShowLock(bool isLocked)
    {
        _locked.Active = isLocked;
        QuestList.Active = !isLocked;
    }
}

/// <summary>
/// IsLocked only switches between the list and the padlock; the model itself empties the list of a
/// locked day.
/// </summary>
public sealed class NewbieEventChallengesTabViewModel : ZCViewBinder<NewbieEventChallengesTabModel, NewbieEventChallengesTabView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<NewbieEventQuestModel, NewbieEventQuestView, NewbieEventQuestViewModel>(Model.Quests, View.Quests),
        new ViewBinder<NewbieEventWindowDayModel, NewbieEventWindowDay, NewbieEventWindowDayViewModel>(Model.Days, View.Days),
        new ValueBinder<bool>(Model.IsLocked, View.ShowLock),
        new IntBinder(Model.Scroll, View.QuestList.Scroll.ScrollTo),
    ];
}
