/*
 * Presents one career rank with its title, icon, tasks, reward and claim button. The model builds
 * its task and reward lists once in the constructor; Refresh then copies the state of the rank
 * into observables, on Subscribe, on progress events and when the owner of the cards calls it. The
 * view model writes the fixed parts through Show and passes changes of the state or the claim
 * button to ShowState, which sets the look of the ticket.
 */
namespace Ostrevia.Game;

/// <summary>The card of a rank, with its tasks and its reward. While the card is shown, it is updated with the progress of the tasks.</summary>
public sealed class RoadmapAchievementCardModel : ISubscribing
{
    /// <param name="onRedirect">is called before the player is led to where a task can be done</param>
    public RoadmapAchievementCardModel(
        RoadmapAchievement rank,
        Action onRedirect,
        IRoadmapServiceData data,
        IRedirectSystem redirects,
        IIndicatorUISystem indicators,
        ILocalizationService texts,
        IMessageService messages)
    {
        Rank = rank;
        // A rank without a title item, for example one whose entity has no Drop, goes by the name
        // of its own entity.
        TargetPlayerTitle = texts.Localize(rank.Title ?? rank.Entity.NameKey());
        AchievementIcon = Assets.Picture(data.GetAchievementIcon(rank));
        foreach (var item in rank.Reward)
        {
            var reward = new ItemModel().Setup(item.GameItem, item.Count, texts, messages);
            reward.HasInfoSign.Value = item.GameItem.HasTag(GameConst.CHEST_TAG_ID);
            Rewards.Add(reward);
        }

        foreach (var quest in rank.RoadmapTasks)
        {
            var task = new RoadmapTaskCardModel(quest, texts, indicators);
            task.RedirectButton.Setup(() =>
            {
                onRedirect();
                redirects.RedirectQuest(quest.QuestBehaviour);
            });
            TaskCards.Add(task);
        }
    }

    public RoadmapAchievement Rank { get; }
    public string TargetPlayerTitle { get; }
    public Picture? AchievementIcon { get; }
    public ObservableCollection<RoadmapTaskCardModel> TaskCards { get; } = new();
    public ObservableCollection<ItemModel> Rewards { get; } = new();
    public ObservableValue<RoadmapAchievementState> State { get; } = new(RoadmapAchievementState.Unreached);
    public ObservableBool ClaimButtonVisibility { get; } = new();
    /// <summary>
    /// Gets its action from ProfileManualScrollModel, because a claim moves the target on and the
    /// whole row must be refreshed after it.
    /// </summary>
    public UIViewButtonReceiver ClaimButton { get; } = new();

    /// <summary>Whether the card should catch the player's eye.</summary>
    public AnnoyingBool CardAnimation { get; } = new();

    public void Subscribe()
    {
        Rank.OnProgressChanged += Refresh;
        // Catches up with progress made while the card was not listening.
        Refresh();
    }

    public void Unsubscribe() => Rank.OnProgressChanged -= Refresh;

    /// <summary>
    /// Public because OnProgressChanged reports the progress of tasks, not a change of the rank's
    /// State. After a claim, ProfileManualScrollModel calls this on every card, so that the claimed
    /// rank and the next one both show their new state.
    /// </summary>
    public void Refresh()
    {
        State.Value = Rank.State;
        // IsCompleted alone is not enough: it is also true for a rank without tasks, and can still
        // be true for one already claimed.
        ClaimButtonVisibility.Value = Rank is { State: RoadmapAchievementState.Current, IsCompleted: true };
        foreach (var task in TaskCards.CollectionElements) task.Refresh(Rank.State);
    }
}

public sealed class RoadmapAchievementCardView : Ticket
{
    public const float CardWidth = 780;

    public readonly PoolViewProvider<RoadmapTaskCardView> TaskCards;
    public readonly PoolViewProvider<ItemCell> Rewards;
    public readonly TextButton ClaimButton = Buttons.Orange("btn_collect");
    public readonly UIAnimationShine CardAnimation;

    readonly Image _achievementIcon = new() { Size = new(112) };
    readonly Label _title = new("", Bars.Text(44) with { Align = TextAlign.Left }) { Grow = 1 };
    readonly Box _promoted;

    public RoadmapAchievementCardView() : base(new(CardWidth, 796), pictureHeight: 132, stubHeight: 204)
    {
        Picture.Picture = Cards.Back(Rarity.Usual);
        Picture.Add(new Row(_achievementIcon, _title) { Inset = new(20, 0), Spacing = 18 });

        var tasks = new Column { Spacing = 8, Stretch = true };
        TaskCards = new(tasks, () => new RoadmapTaskCardView());
        Face.Add(Labels.Second("text_roadmap_task_desc"), tasks);

        var promoted = new KeyLabel("text_profile_promotion", new(24, TextWeight.Black) { Colour = Colour.White, Wraps = false }) { Narrows = true };
        _promoted = new Box(promoted) { Surface = Marks.Tag(TagColour.Green), Size = new(220, 46), Padding = new(36, 0, 14, 0) };
        var rewards = new Row { Spacing = 14, Grow = 1 };
        Rewards = new(rewards, () => new ItemCell(hasName: false));
        ClaimButton.Width = 250;
        Stub.Spacing = 6;
        Stub.Add(Labels.Second(GameConst.KEY_REWARD), new Row(rewards, ClaimButton, _promoted));
        CardAnimation = new(this);
    }

    public void Show(RoadmapAchievementCardModel card)
    {
        Picture.Tint = card.Rank.RibbonColor;
        _achievementIcon.Picture = card.AchievementIcon;
        _title.Text = card.TargetPlayerTitle;
    }

    public void ShowState(RoadmapAchievementState state, bool canClaim)
    {
        // A claimable rank comes before the other cases. The normal look is left for both a
        // current rank with open tasks and a reached one, which the tag below sets apart.
        Look = canClaim ? TicketState.Done : state is RoadmapAchievementState.Unreached ? TicketState.Locked : TicketState.Normal;
        ClaimButton.Active = canClaim;
        _promoted.Active = state is RoadmapAchievementState.Reached;
    }
}

public sealed class RoadmapAchievementCardViewModel : ZCViewBinder<RoadmapAchievementCardModel, RoadmapAchievementCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ValueBinder<RoadmapAchievementState>(Model.State, _ => ShowState()),
            new ValueBinder<bool>(Model.ClaimButtonVisibility, _ => ShowState()),
            new ViewBinder<RoadmapTaskCardModel, RoadmapTaskCardView, RoadmapTaskCardViewModel>(Model.TaskCards, View.TaskCards),
            new ViewBinder<ItemModel, ItemCell, ItemBinder>(Model.Rewards, View.Rewards),
            new ButtonBinder(View.ClaimButton, Model.ClaimButton),
            new AnimatedWhileBinder(Model.CardAnimation, View.CardAnimation),
        ];
    }

    /// <summary>
    /// Refresh sets State before ClaimButtonVisibility, so both binders lead here and both values
    /// are read again. After a claim, State is already Reached while the button still counts as
    /// visible; the second change then hides the button and gives the normal look.
    /// </summary>
    void ShowState() => View.ShowState(Model.State.Value, Model.ClaimButtonVisibility.Value);
}
