namespace Ostrevia.Game;

/// <summary>The differences between the quest cards of events.</summary>
/// <param name="HasStory">whether the first card can show a quest of the event's story</param>
/// <param name="SaysDone">whether "Done" takes the place of the description when the quest is complete</param>
/// <param name="OpenBar">the colour of the progress bar until the quest is complete; then the bar is green</param>
public sealed record EventQuestLook(bool HasStory, bool SaysDone, float CardWidth, string RewardKey, BarColour OpenBar, SkyColour Sky)
{
    public static readonly EventQuestLook Generic = new(HasStory: true, SaysDone: true, CardWidth: 390, "text_event_reward", BarColour.Green, SkyColour.Blue);
    public static readonly EventQuestLook Plastic = new(HasStory: false, SaysDone: false, CardWidth: 480, "text_reward_uc", BarColour.Amber, SkyColour.Teal);
}

public enum EventQuestState
{
    /// <summary>There is no quest for this card.</summary>
    Empty,

    Open,
    Completed,

    /// <summary>The card has no quest for a while. Its next quest comes when the waiting time is over.</summary>
    Cooldown,
}

/// <summary>
/// One of the three quest cards of an event. The card shows a quest, the time until the next quest, or a note that there is no quest. Its owner
/// decides what it shows and what its buttons do.
/// </summary>
public sealed class EventQuestModel(Func<IGameQuest, QuestModel> makeQuest, ITimeService time, ILocalizationService texts)
{
    /// <summary>The state of the card. It is set after each change of the card, even if the state stays the same.</summary>
    public ObservableAnnoyingValue<EventQuestState> State { get; } = new(EventQuestState.Empty);

    /// <summary>The quest. Null while the card has no quest.</summary>
    public QuestModel? Quest { get; private set; }

    public string CompletedText { get; } = texts.Localize("text_quest_completed");
    public bool IsStory { get; private set; }
    public bool CanSkip { get; private set; }

    /// <summary>Whether the event ends before the waiting time is over.</summary>
    public bool IsTooLate { get; private set; }

    public Countdown Cooldown { get; } = new(time, texts);

    /// <summary>The button that shows where the quest can be done, or collects its reward.</summary>
    public UIViewButtonReceiver MainButton { get; } = new();

    public UiViewTextIconTextButtonModel SkipButton { get; } = new();

    /// <param name="quest">null empties the card</param>
    public void SetupQuest(IGameQuest? quest, bool isStoryQuest = false)
    {
        Release();
        IsStory = isStoryQuest;
        if (quest is null)
        {
            State.Value = EventQuestState.Empty;
            return;
        }

        quest.OnCompleted += Show;
        Show(quest);
    }

    /// <param name="until">when the next quest comes, in unix time</param>
    /// <param name="eventEnd">when the event ends, in unix time</param>
    /// <param name="skipItem">the item with which the player pays to end the waiting time at once; null when he cannot end it</param>
    public void SetupCooldown(long until, long eventEnd, Entity? skipItem, int skipPrice, Action onEnd)
    {
        Release();
        IsStory = false;
        IsTooLate = until >= eventEnd;
        Cooldown.Setup(until, onEnd);
        CanSkip = skipItem is not null;
        SkipButton.Setup(texts.Localize(GameConst.BTN_SKIP));
        if (skipItem is not null) SkipButton.SetPrice(skipItem, skipPrice, texts);
        State.Value = EventQuestState.Cooldown;
    }

    void Release()
    {
        Cooldown.Setup(until: 0);
        Quest?.Quest.OnCompleted -= Show;
        Quest = null;
    }

    void Show(IGameQuest quest)
    {
        Quest = makeQuest(quest);
        Quest.Rewards.CountsOne = true;
        Quest.Button.Button.Setup(MainButton.SetContent);
        if (quest.IsCompleted()) Quest.Button.SetupPlainClaim("btn_collect", texts);
        State.Value = quest.IsCompleted() ? EventQuestState.Completed : EventQuestState.Open;
    }
}

public sealed class EventQuestView : QuestView
{
    const float CardHeight = 770;

    public readonly Label Timer = new("", new(48, TextWeight.Black) { Align = TextAlign.Centre, Wraps = false }) { Narrows = true };
    public readonly TextButton SkipButton = Buttons.Green();
    public readonly LuggageTag Story = new(TagColour.Amber, "text_event_story") { At = Corner.TopLeft, Position = new(22, -22) };

    readonly EventQuestLook _look;
    readonly Label _waitCaption = Labels.Heading("text_event_task_empty_desc", TextAlign.Centre);
    readonly Label _tooLateCaption = Labels.Heading("text_event_task_too_late", TextAlign.Centre);
    readonly Label _emptyCaption = Labels.Heading("text_event_no_task", TextAlign.Centre);

    public EventQuestView(EventQuestLook look) : base(new(look.CardWidth, CardHeight), pictureHeight: 260, look.RewardKey)
    {
        _look = look;
        Description.Grow = 1;
        Face.Align = Corner.Middle;
        Face.Add(_waitCaption, Timer, _tooLateCaption, _emptyCaption);
        Stub.Add(SkipButton);
        Add(Story);
    }

    /// <summary>The quest that the card shows. Null while the card has no quest.</summary>
    public IGameQuest? Quest { get; private set; }

    public void Show(EventQuestModel card)
    {
        var state = card.State.Value;
        Quest = card.Quest?.Quest;
        foreach (var part in (View[])[Title, Description, Progress, RewardCaption, Rewards, MainButton, QuestsIndicator]) part.Active = Quest is not null;
        _waitCaption.Active = Timer.Active = state is EventQuestState.Cooldown && !card.IsTooLate;
        _tooLateCaption.Active = state is EventQuestState.Cooldown && card.IsTooLate;
        _emptyCaption.Active = state is EventQuestState.Empty;
        SkipButton.Active = state is EventQuestState.Cooldown && card.CanSkip;
        Story.Active = card.IsStory;

        // The button that ends the waiting time does not stand where "collect" was a moment ago: a double click must not spend banknotes.
        Stub.Align = SkipButton.Active ? Corner.Middle : Corner.Bottom;
        Look = state is EventQuestState.Completed ? TicketState.Done : TicketState.Normal;
        if (card.Quest is { } quest) ShowQuest(quest, card);
        else Picture.Picture = Paint(Assets.Picture("event_quest_wait"), SkyColour.Violet);
    }

    void ShowQuest(QuestModel quest, EventQuestModel card)
    {
        bool isCompleted = card.State.Value is EventQuestState.Completed;
        Title.Text = quest.Title;
        Description.Text = isCompleted && _look.SaysDone ? card.CompletedText : quest.Description;
        Progress.Filling = Bars.Fill(isCompleted ? BarColour.Green : _look.OpenBar);
        Picture.Picture = Paint(quest.Item?.GetPicture(), card.IsStory ? SkyColour.Gold : _look.Sky);
    }

    static Picture? Paint(Picture? thing, SkyColour sky) => thing is null ? null : Scenery.Of(thing, sky, share: 0.72f);
}

public sealed class EventQuestViewModel : ZCViewBinder<EventQuestModel, EventQuestView>
{
    IZCBinder? _quest;

    public override void Unbind()
    {
        base.Unbind();
        _quest?.Unbind();
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new CountdownBinder().Setup(Model.Cooldown, View.Timer),
        new UiViewButtonBinder().Setup(Model.SkipButton, View.SkipButton),
        new ValueBinder<EventQuestState>(Model.State, _ => Show()),
    ];

    void Show()
    {
        _quest?.Unbind();
        View.Show(Model);
        _quest = Model.Quest is { } quest ? new ProgressBinder().Setup(quest, View) : null;
        _quest?.Bind();
    }

    sealed class ProgressBinder : ZCViewBinder<QuestModel, EventQuestView>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() => View.BindersOf(Model);
    }
}
