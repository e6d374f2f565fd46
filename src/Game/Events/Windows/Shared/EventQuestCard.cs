namespace Ostrevia.Game;

/// <summary>What differs between the quest cards of the events.</summary>
/// <param name="HasStory">the first card belongs to the event's chain of quests, as long as that lasts</param>
/// <param name="OpenBar">the colour of the progress until the quest is completed; then it is green</param>
public sealed record EventQuestLook(bool HasStory, string RewardKey, BarColour OpenBar, SkyColour Sky)
{
    public static readonly EventQuestLook Generic = new(HasStory: true, "text_event_reward", BarColour.Green, SkyColour.Blue);
    public static readonly EventQuestLook Plastic = new(HasStory: false, "text_reward_uc", BarColour.Amber, SkyColour.Teal);
}

public enum EventQuestState
{
    /// <summary>The pool has no quest for the slot.</summary>
    Empty,

    Open,
    Completed,

    /// <summary>The slot waits for its next quest.</summary>
    Cooldown,
}

/// <summary>One of the three cards of an event: a quest, or the wait for the next one. Its list says what it shows and what its buttons do.</summary>
public sealed class EventQuestModel(
    EventQuestLook look, ITimeService time, IIndicatorUISystem indicators, ILocalizationService texts, IMessageService messages)
{
    public EventQuestLook Look => look;
    public string RewardCaption { get; } = texts.Localize(look.RewardKey);

    /// <summary>Set after each change of the card, also to the value that it had.</summary>
    public ObservableAnnoyingValue<EventQuestState> State { get; } = new(EventQuestState.Empty);

    public IGameQuest? Quest { get; private set; }
    public bool IsStory { get; private set; }
    public bool CanSkip { get; private set; }
    public ObservableString Title { get; } = new();
    public ObservableString Description { get; } = new();

    // Of the first task.
    public Picture? Icon => Quest?.Tasks is [{ Item: { } item }, ..] ? item.GetPicture() : null;
    public ObservableString Score { get; } = new();
    public ObservableFloat Progress { get; } = new();

    public ObservableCollection<RewardElementModel> Rewards { get; } = new();
    public IndicatorModel Indicator => indicators.GetModel(Quest is null ? IndicatorID.AlwaysDropped : IndicatorID.ForQuest(Quest));
    public Countdown Cooldown { get; } = new(time, texts);

    /// <summary>Shows the way, or collects.</summary>
    public UiViewIconTextButtonModel MainButton { get; } = new();

    public UiViewTextIconTextButtonModel SkipButton { get; } = new();

    /// <param name="quest">null empties the card, which then listens to nothing</param>
    public void SetupQuest(IGameQuest? quest, bool isStoryQuest = false)
    {
        Follow(quest);
        IsStory = isStoryQuest;
        if (quest is null)
        {
            State.Value = EventQuestState.Empty;
            return;
        }

        Title.Value = quest.Entity.LocalizeName(texts);
        Rewards.Clear();
        foreach (var reward in quest.Entity.Get<Drop>()?.Items ?? [])
            Rewards.Add(new RewardElementModel().Setup(reward.GameItem, reward.Count, texts, messages));
        ProgressChanged(quest);
    }

    /// <param name="until">the first second in which the slot has a quest again</param>
    /// <param name="skipItem">null where the wait cannot be skipped</param>
    public void SetupCooldown(long until, Entity? skipItem, int skipPrice, Action onEnd)
    {
        Follow(null);
        IsStory = false;
        Cooldown.Setup(until, onEnd);
        CanSkip = skipItem is not null;
        SkipButton.Setup(texts.Localize("btn_skip"));
        if (skipItem is not null) SkipButton.SetPrice(skipItem, skipPrice, texts);
        State.Value = EventQuestState.Cooldown;
    }

    void Follow(IGameQuest? quest)
    {
        Cooldown.Setup(until: 0);
        Quest?.OnProgressChanged -= ProgressChanged;
        Quest = quest;
        quest?.OnProgressChanged += ProgressChanged;
    }

    void ProgressChanged(IGameQuest quest)
    {
        bool isCompleted = quest.IsCompleted();
        var task = quest.Tasks is [var first, ..] ? first : null;
        Score.Value = task is null ? "" : $"{texts.LocalizeCount(task.CurrentProgress)} / {texts.LocalizeCount(task.TargetProgress)}";
        Progress.Value = task?.GetShareDone() ?? 1;
        Description.Value = isCompleted ? texts.Localize("text_quest_completed")
            : texts.TryLocalize(quest.QuestBehaviour.DescriptionLocalizationKey, out string? description) ? description
            : "";
        MainButton.SetupClaim(isCompleted, "btn_show_me", texts);
        State.Value = isCompleted ? EventQuestState.Completed : EventQuestState.Open;
    }
}

public sealed class EventQuestView : Ticket
{
    public const float CardHeight = 770;

    public readonly Label Title = new("", new(30, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Label Description = new("", new(23, TextWeight.Bold) { Colour = Palette.SecondInk }) { Grow = 1, AlignY = 1 };
    public readonly ProgressBar Progress = new();
    public readonly Label Timer = new("", new(48, TextWeight.Black) { Align = TextAlign.Centre, Wraps = false }) { Narrows = true };
    public readonly Label RewardCaption = Labels.Small(align: TextAlign.Centre);
    public readonly RewardRow Rewards = new(iconSize: 56);
    public readonly TextButton MainButton = Buttons.Blue();
    public readonly TextButton SkipButton = Buttons.Green();
    public readonly LuggageTag Story = new(TagColour.Amber, "text_event_story") { At = Corner.TopLeft, Position = new(22, -22) };
    public readonly IndicatorView Indicator = new() { Position = new(-10) };

    readonly Label _waitCaption = Labels.Heading("text_event_task_empty_desc", TextAlign.Centre);
    readonly Label _emptyCaption = Labels.Heading("text_event_no_task", TextAlign.Centre);

    public EventQuestView(float width) : base(new(width, CardHeight), pictureHeight: 260, stubHeight: 236)
    {
        Face.Align = Corner.Middle;
        Face.Add(Title, Description, Progress, _waitCaption, Timer, _emptyCaption);
        Stub.Spacing = 8;
        Stub.Add(RewardCaption, Rewards, MainButton, SkipButton);
        Add(Story, Indicator);
    }

    /// <summary>What it shows; null while it waits or is empty.</summary>
    public IGameQuest? Quest { get; private set; }

    public void Show(EventQuestModel card)
    {
        var state = card.State.Value;
        Quest = card.Quest;
        foreach (var part in (View[])[Title, Description, Progress, RewardCaption, Rewards, MainButton]) part.Active = Quest is not null;
        _waitCaption.Active = Timer.Active = state is EventQuestState.Cooldown;
        _emptyCaption.Active = state is EventQuestState.Empty;
        SkipButton.Active = state is EventQuestState.Cooldown && card.CanSkip;
        Story.Active = card.IsStory;

        // Not where "collect" was a moment ago: a double click must not spend banknotes.
        Stub.Align = SkipButton.Active ? Corner.Middle : Corner.Bottom;
        Look = state is EventQuestState.Completed ? TicketState.Done : TicketState.Normal;
        RewardCaption.Text = card.RewardCaption;
        Progress.Filling = Bars.Fill(state is EventQuestState.Completed ? BarColour.Green : card.Look.OpenBar);

        var thing = Quest is null ? Assets.Picture("event_quest_wait") : card.Icon;
        var sky = Quest is null ? SkyColour.Violet : card.IsStory ? SkyColour.Gold : card.Look.Sky;
        Picture.Picture = thing is null ? null : Scenery.Of(thing, sky, share: 0.72f);
    }
}

public sealed class EventQuestViewModel : ZCViewBinder<EventQuestModel, EventQuestView>
{
    IndicatorViewBinder? _badge;

    public override void Unbind()
    {
        base.Unbind();
        _badge?.Unbind();
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Title, View.Title),
        new StringBinder(Model.Description, View.Description),
        new StringBinder(Model.Score, View.Progress.Text),
        new SliderBinder(Model.Progress, View.Progress),
        new CountdownBinder(Model.Cooldown, View.Timer),
        View.Rewards.BinderOf(Model.Rewards),
        new UiViewButtonBinder().Setup(Model.MainButton, View.MainButton),
        new UiViewButtonBinder().Setup(Model.SkipButton, View.SkipButton),
        new ValueBinder<EventQuestState>(Model.State, _ => Show()),
    ];

    /// <summary>Each quest has a badge of its own.</summary>
    void Show()
    {
        View.Show(Model);
        _badge?.Unbind();
        _badge = new(Model.Indicator, View.Indicator);
        _badge.Bind();
    }
}
