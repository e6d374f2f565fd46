/*
 * The model turns the first active friend quest into observable values, and the view shows either
 * that quest or a countdown. Each quest event leads to UpdateQuest, which reads everything again,
 * while a tick each second renews only the timer. FriendsQuestViewModel connects the values to the
 * view and the claim button to Claim. The model follows the game only between Subscribe and
 * Unsubscribe.
 */
namespace Ostrevia.Game;

/// <summary>Shows the present friend quest and its rewards, or the time until the next quest.</summary>
public sealed class FriendsQuestModel : ISubscribing
{
    readonly IQuestSystem _quests;
    readonly ITimeService _time;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;
    /// <summary>
    /// The quest that was described last, or null. UpdateQuest compares against it, so that mere
    /// progress does not build the rewards again.
    /// </summary>
    IGameQuest? _quest;

    public FriendsQuestModel(IQuestSystem quests, ITimeService time, ILocalizationService texts, IMessageService messages, IIndicatorUISystem indicators)
    {
        _quests = quests;
        _time = time;
        _texts = texts;
        _messages = messages;
        Indicator = indicators.GetModel(IndicatorID.FriendsQuest);
        ClaimButton.Setup(Claim);
    }

    public IndicatorModel Indicator { get; }
    public ObservableBool HasQuest { get; } = new();
    public ObservableBool IsCompleted { get; } = new();
    public ObservableString Description { get; } = new();
    public ObservableValue<(int Done, int Target)> Progress { get; } = new(default);
    public ObservableCollection<ItemModel> Rewards { get; } = new();
    public UIViewButtonReceiver ClaimButton { get; } = new();
    public ObservableString Timer { get; } = new();

    /// <summary>
    /// The update at the end catches up with whatever happened while nobody was listening.
    /// </summary>
    public void Subscribe()
    {
        _quests.OnQuestActivated += OnQuestChanged;
        _quests.OnQuestProgressChanged += OnQuestChanged;
        _quests.OnQuestCompleted += OnQuestChanged;
        _quests.OnQuestRemoved += OnQuestChanged;
        _time.OnPerSecondUpdate += UpdateTimer;
        UpdateQuest();
    }

    /// <summary>
    /// Must mirror Subscribe event by event, or the quest system and the clock would keep calling
    /// this model.
    /// </summary>
    public void Unsubscribe()
    {
        _quests.OnQuestActivated -= OnQuestChanged;
        _quests.OnQuestProgressChanged -= OnQuestChanged;
        _quests.OnQuestCompleted -= OnQuestChanged;
        _quests.OnQuestRemoved -= OnQuestChanged;
        _time.OnPerSecondUpdate -= UpdateTimer;
    }

    /// <summary>
    /// The event may concern any quest, so its argument is ignored and the friend quests are looked
    /// up again.
    /// </summary>
    void OnQuestChanged(IGameQuest quest) => UpdateQuest();

    void UpdateQuest()
    {
        var quest = _quests.GetFriendsActiveQuests().FirstOrDefault();
        // The texts and rewards are filled before HasQuest turns true, so the quest never appears
        // with those of its predecessor. Without a quest they stay as they were, since the view
        // hides them.
        if (quest is not null && quest != _quest) Describe(quest);
        _quest = quest;
        HasQuest.Value = quest is not null;
        IsCompleted.Value = quest?.IsCompleted() ?? false;
        // Only the first task counts. A quest whose task list is null or empty leaves the progress
        // at its last value.
        if (quest?.Tasks is [var task, ..]) Progress.Value = (task.CurrentProgress, task.TargetProgress);
        // Without this call the timer could show an old time until the next tick.
        UpdateTimer();
    }

    void Describe(IGameQuest quest)
    {
        Description.Value = _texts.Localize(quest.QuestBehaviour.DescriptionLocalizationKey, _texts.Localize(quest.QuestBehaviour.TitleLocalizationKey));
        Rewards.Clear();
        // A quest without a Drop has an empty list of rewards. The old ones are cleared beforehand
        // because this loop only appends.
        foreach (var item in quest.Entity.Get<Drop>()?.Items ?? []) Rewards.Add(new ItemModel().Setup(item.GameItem, item.Count, _texts, _messages));
    }

    /// <summary>
    /// Runs while a quest is active as well, when the view does not show the result.
    /// </summary>
    void UpdateTimer() => Timer.Value = _texts.LocalizeTime(_quests.FriendQuestController.GetCooldownTimeLeft());

    void Claim()
    {
        // Checked again at the tap, because the claim button is connected for the whole life of
        // the model, with or without a finished quest.
        if (_quest is not null && _quest.IsCompleted()) _quests.ClaimDropWithRewardWindow(_quest);
    }
}

public sealed class FriendsQuestView : Column
{
    public readonly IndicatorView Indicator = new() { Position = new(-14, -14), Floats = true };
    public readonly Label Description = Labels.Body();
    public readonly ProgressBar Progress = new();
    public readonly PoolViewProvider<ItemCell> Rewards;
    public readonly TextButton ClaimButton = Buttons.Orange(GameConst.BTN_CLAIM);
    public readonly Label Timer = new("", new(52, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre });

    /// <summary>
    /// ShowQuest makes exactly one of these two active.
    /// </summary>
    readonly Column _quest, _waiting;

    public FriendsQuestView()
    {
        Padding = 28;
        Spacing = 16;
        Stretch = true;
        var cells = new Row { Spacing = 14, Align = Corner.Middle };
        // The pool puts its cells into this row, and the same row is then placed inside the quest
        // column, so the rewards vanish together with the quest.
        Rewards = new(cells, () => new ItemCell());
        _quest = new(Description, Progress, Labels.Value(GameConst.KEY_REWARD, TextAlign.Centre), cells, ClaimButton) { Spacing = 18, Stretch = true };
        _waiting = new(Labels.Second("text_friend_quest_cooldown_desc", TextAlign.Centre), Timer) { Spacing = 8, Padding = new(0, 24), Stretch = true };
        Add(Labels.Heading("text_friend_quest"), _quest, _waiting, Indicator);
    }

    public void ShowQuest(bool hasQuest)
    {
        _quest.Active = hasQuest;
        _waiting.Active = !hasQuest;
    }

    /// <summary>
    /// The claim button lies inside the quest column, so it needs both an active quest and a
    /// completed one to be seen. The surface belongs to the whole block and changes back when the
    /// next quest begins.
    /// </summary>
    public void ShowCompleted(bool isCompleted)
    {
        Surface = isCompleted ? Backgrounds.HoveredRow(30) : Backgrounds.Paper(30);
        ClaimButton.Active = isCompleted;
    }
}

public sealed class FriendsQuestViewModel : ZCViewBinder<FriendsQuestModel, FriendsQuestView>
{
    /// <summary>
    /// Each pair links one observable value of the model to one part of the view. Progress passes
    /// both numbers in one value, so the bar never shows a new count against an old target.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<bool>(Model.HasQuest, View.ShowQuest),
        new ValueBinder<bool>(Model.IsCompleted, View.ShowCompleted),
        new StringBinder(Model.Description, View.Description),
        new ValueBinder<(int Done, int Target)>(Model.Progress, progress => View.Progress.Show(progress.Done, progress.Target)),
        new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Rewards, View.Rewards),
        new ButtonBinder(View.ClaimButton, Model.ClaimButton),
        new StringBinder(Model.Timer, View.Timer),
        new IndicatorViewBinder(Model.Indicator, View.Indicator),
    ];
}
