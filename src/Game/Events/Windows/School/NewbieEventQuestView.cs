/*
 * Describes and draws a quest row, which has two forms. With a QuestModel it has progress,
 * rewards, a button and an indicator; without one it starts as claimed, and only its texts,
 * picture and state are shown. State is the one value of the row itself that changes later: the
 * tab sets it, and ShowState redraws the row from it. A row that is claimed while it is shown
 * keeps its QuestModel and only hides those parts.
 */
namespace Ostrevia.Game;

/// <summary>The state of a quest. When a day is selected, the rows of its quests are sorted in this order.</summary>
public enum ChallengeState { Completed, InProgress, Claimed }

/// <summary>One row in the list of the school's quests.</summary>
public sealed class NewbieEventQuestModel
{
    readonly ILocalizationService _texts;

    /// <param name="active">null for a quest that was claimed</param>
    public NewbieEventQuestModel(Entity entity, QuestModel? active, ILocalizationService texts)
    {
        _texts = texts;
        // The entity must carry a Quest record, from which the texts and the picture are read.
        var record = entity.Get<Quest>()!;
        Entity = entity;
        Active = active;
        Title = texts.Localize(record.TitleLocalizationKey);
        Description = texts.TryLocalize(record.DescriptionLocalizationKey, out string? description) ? description : "";
        // The picture of the first item wins. The portrait of the character stands in when there
        // are no items or the item has no picture.
        Icon = record.Items.FirstOrDefault()?.GameItem.GetPicture() ?? record.CharacterId.GetPortrait();
        State = new(active is null ? ChallengeState.Claimed : ChallengeState.InProgress);
        // Comes after State is created, because ShowCompleted writes to it. An active quest thus
        // starts as InProgress and moves on at once if it is already completed.
        if (active?.Quest.IsCompleted() is true) ShowCompleted();
    }

    public Entity Entity { get; }

    /// <summary>The progress, the rewards and the button. Null when the quest was claimed before the row was created.</summary>
    public QuestModel? Active { get; }

    public string Title { get; }
    public string Description { get; }
    public Picture? Icon { get; }
    public ObservableValue<ChallengeState> State { get; }
    /// <summary>
    /// Bound to the button only when Active is not null, so a row that starts as claimed gives it
    /// no view.
    /// </summary>
    public UiViewRectTransformProvider ButtonRectProvider { get; } = new();

    /// <summary>
    /// Runs from the constructor for a quest that is already completed, and from the tab when it is
    /// completed while the row is shown. Without a QuestModel there is no button to change.
    /// </summary>
    public void ShowCompleted()
    {
        Active?.Button.SetupPlainClaim(GameConst.BTN_CLAIM, _texts);
        State.Value = ChallengeState.Completed;
    }
}

public sealed class NewbieEventQuestView : Row
{
    const float ButtonWidth = 270, RewardsWidth = 300;

    public readonly Image Icon = new() { Size = new(104) };
    public readonly Label Title = new("", new(30, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Label Description = new("", new(24, TextWeight.Bold) { Colour = Palette.SecondInk, Wraps = false }) { Narrows = true };
    public readonly ProgressBar Progress = new();
    public readonly RewardRow Rewards = new(iconSize: 60, isLine: true) { Spacing = 16 };
    public readonly TextButton MainButton = Buttons.Blue();
    public readonly IndicatorView Indicator = new() { Position = new(-18) };

    readonly View _rewardBlock;
    readonly View _claimed;

    public NewbieEventQuestView()
    {
        Height = 146;
        Padding = new(18, 0, 28, 0);
        Spacing = 24;
        MainButton.Width = ButtonWidth;
        var tick = new Image(Assets.Picture("symbol_ok")) { Size = new(48), Tint = GameConst.MainGreenColor };
        // As wide as the button whose place it takes, so that the texts keep their width on that
        // side.
        _claimed = new Row(tick, Labels.Value("text_quest_completed")) { Width = ButtonWidth, Spacing = 10, Align = Corner.Middle };
        _rewardBlock = new Column(Labels.Small(GameConst.KEY_REWARD, TextAlign.Centre), Rewards) { Width = RewardsWidth, Stretch = true };
        Add(Icon, new Column(Title, Description, Progress) { Grow = 1, Spacing = 4, Stretch = true }, _rewardBlock, MainButton, _claimed, Indicator);
    }

    /// <summary>The quest that the row shows.</summary>
    public Entity? Quest { get; set; }

    /// <summary>
    /// Sets every part in both directions instead of only hiding some, because a pooled view may
    /// have shown a quest in another state before.
    /// </summary>
    public void ShowState(ChallengeState state)
    {
        bool isClaimed = state is ChallengeState.Claimed;
        Surface = state switch
        {
            ChallengeState.Claimed => Backgrounds.Well(20),
            ChallengeState.Completed => Backgrounds.HoveredRow(),
            _ => Backgrounds.Row(),
        };
        Title.Tint = isClaimed ? Palette.SecondInk : null;
        Progress.Filling = Bars.Fill(state is ChallengeState.Completed ? BarColour.Green : BarColour.Amber);
        _claimed.Active = isClaimed;
        foreach (var part in (ReadOnlySpan<View>)[Progress, _rewardBlock, MainButton, Indicator]) part.Active = !isClaimed;
    }
}

public sealed class NewbieEventQuestViewModel : ZCViewBinder<NewbieEventQuestModel, NewbieEventQuestView>
{
    /// <summary>
    /// The texts and the picture are written once, since the model cannot change them later. Only
    /// the state needs a binder in both forms of the row.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Quest = Model.Entity;
        View.Icon.Picture = Model.Icon;
        View.Title.Text = Model.Title;
        View.Description.Text = Model.Description;
        var state = new ValueBinder<ChallengeState>(Model.State, View.ShowState);
        // A row without a QuestModel starts as Claimed, so ShowState hides the parts that are left
        // unbound here.
        return Model.Active is null
            ? [state]
            : [state, new ActiveQuestBinder().Setup(Model.Active, View), new UiViewRectTransformBinder(Model.ButtonRectProvider, View.MainButton)];
    }

    /// <summary>
    /// Its Model is the QuestModel and not the row, so it can be set up only when Active is not
    /// null. It fills the same view as the outer binder.
    /// </summary>
    sealed class ActiveQuestBinder : ZCViewBinder<QuestModel, NewbieEventQuestView>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [
            new StringBinder(Model.Score, View.Progress.Text),
            new SliderBinder(Model.Progress, View.Progress),
            View.Rewards.BinderOf(Model.Rewards.Elements),
            new UiViewButtonBinder().Setup(Model.Button, View.MainButton),
            new IndicatorViewBinder(Model.QuestsIndicator, View.Indicator),
        ];
    }
}
