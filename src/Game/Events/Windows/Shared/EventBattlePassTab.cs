namespace Ostrevia.Game;

/// <summary>
/// The pass of an event. Its levels stand in a row, and the last level stands beside them as the goal. After the player has collected the goal,
/// the repeated reward takes its place, if the pass has one.
/// </summary>
public sealed class EventBattlePassTabModel : ISubscribing
{
    readonly IBattlePass _pass;
    readonly Func<BattlePassRewardGroup, bool, RewardsCardModel> _makeCard;
    readonly IntZCObserver _onTokens;
    readonly BoolZCObserver _onPremium;

    public EventBattlePassTabModel(IBattlePass pass, EventLook look, ILocalizationService texts, IMessageService messages)
    {
        _pass = pass;
        _onTokens = new(_ => RefreshRows());
        _onPremium = new(_ => RefreshRows());
        _makeCard = (level, standsAlone) => new(pass, level, look.Tracks.Layout, () => Collect(level), texts, messages, standsAlone);
        LeftPanel = new(pass, look.Tracks, texts, messages);
        FinalReward = _makeCard(pass.RewardGroups[^1], true);
        if (pass.EndlessBattlePass is { } endless) EndlessReward = new(pass, endless, texts, messages);

        // In a race, the last level always stands in the row, too. Elsewhere it joins the row when it was collected.
        foreach (var level in pass.RewardGroups.SkipLast(look.Tracks.Layout is PassLayout.Race ? 0 : 1)) Rows.Add(_makeCard(level, false));
        RefreshRows();
    }

    public BattlePassLeftPanelModel LeftPanel { get; }
    public ObservableCollection<RewardsCardModel> Rows { get; } = new();
    public RewardsCardModel FinalReward { get; }
    public EndlessRewardModel? EndlessReward { get; }

    /// <summary>Whether the last level was collected.</summary>
    public ObservableBool IsFinished { get; } = new();

    /// <summary>The index of the level to which the row scrolls.</summary>
    public AnnoyingInt Scroll { get; } = new();

    public void Subscribe()
    {
        _pass.TokenCount.AddObserver(_onTokens);
        _pass.HavePremium.AddObserver(_onPremium);
        RefreshRows();
    }

    public void Unsubscribe()
    {
        _pass.TokenCount.RemoveObserver(_onTokens);
        _pass.HavePremium.RemoveObserver(_onPremium);
    }

    /// <summary>Scrolls to the first level that was not collected yet. When all were collected, scrolls to the last one.</summary>
    public void UpdateScroll()
    {
        var rows = Rows.CollectionElements;
        Scroll.Value = Math.Min(rows.TakeWhile(row => row.State.Value is LevelState.Collected).Count(), rows.Count - 1);
    }

    /// <summary>
    /// Points at a level that contains an item. If there are several, a level is preferred at which the player can still get the item.
    /// </summary>
    public void ShowItem(Entity item)
    {
        if (!IsFinished.Value && FinalReward.Level.HasReward(item))
        {
            FinalReward.IsPointedAt.Value = true;
            return;
        }

        var holders = Rows.CollectionElements.Index().Where(row => row.Item.Level.HasReward(item));
        if (holders.OrderBy(row => row.Item.State.Value is LevelState.Collected).ToList() is not [var (index, card), ..]) return;
        card.IsPointedAt.Value = true;
        Scroll.Value = index;
    }

    void RefreshRows()
    {
        FinalReward.Refresh();
        IsFinished.Value = FinalReward.State.Value is LevelState.Collected;
        if (IsFinished.Value && Rows.CollectionElements.Count < _pass.RewardGroups.Count) Rows.Add(_makeCard(FinalReward.Level, false));
        foreach (var row in Rows.CollectionElements) row.Refresh();
        EndlessReward?.Refresh();
    }

    void Collect(BattlePassRewardGroup level)
    {
        _pass.CollectRewards(level.SortNumber);
        RefreshRows();
    }
}

public sealed class EventBattlePassTabView : Row
{
    const float LeastRowWidth = 500;

    public readonly BattlePassLeftPanel LeftPanel = new();
    public readonly CardRow Levels = RewardsCardView.MakeRow();
    public readonly PoolViewProvider<RewardsCardView> Rows;
    public readonly RewardsCardView FinalReward = new() { MinSize = new(330, 0) };
    public readonly EndlessRewardView EndlessReward = new();

    readonly Box _goal;

    public EventBattlePassTabView()
    {
        Spacing = 22;
        Stretch = true;
        Rows = new(Levels.Cards, () => new());
        Levels.Width = LeastRowWidth; // otherwise the long row would squeeze the goal
        Levels.Scroll.ElementsBefore = 1;
        Levels.Scroll.Overhang = Levels.Scroll.Overhang with { Right = 7 };
        FinalReward.Add(new LuggageTag(TagColour.Amber, "text_event_final_reward") { At = Corner.TopLeft, Position = new(-4, 14) });
        _goal = new Box(FinalReward, EndlessReward) { Stretch = true, Padding = new(0, 0, 0, RewardsCardView.BarRoom) };
        Add(LeftPanel, Levels, _goal);
    }

    /// <summary>Scrolls to a level at once, and again when the page has been laid out.</summary>
    public void ShowLevel(int index)
    {
        var scroll = Levels.Scroll;
        scroll.StopMoving();
        scroll.LayOutNow();
        scroll.Offset = scroll.OffsetOf(index - scroll.ElementsBefore);
        scroll.ScrollTo(index);
    }

    public void ShowGoal(bool isFinished, bool hasEndlessReward)
    {
        FinalReward.Active = !isFinished;
        EndlessReward.Active = isFinished && hasEndlessReward;
        _goal.Active = !isFinished || hasEndlessReward;
    }
}

public sealed class EventBattlePassTabViewModel : ZCViewBinder<EventBattlePassTabModel, EventBattlePassTabView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BattlePassLeftPanelViewModel().Setup(Model.LeftPanel, View.LeftPanel),
        new ViewBinder<RewardsCardModel, RewardsCardView, RewardsCardViewModel>(Model.Rows, View.Rows),
        new RewardsCardViewModel().Setup(Model.FinalReward, View.FinalReward),
        .. Model.EndlessReward is { } endless ? [new EndlessRewardViewModel().Setup(endless, View.EndlessReward)] : (IZCBinder[])[],
        new ValueBinder<bool>(Model.IsFinished, isFinished => View.ShowGoal(isFinished, Model.EndlessReward is not null)),
        new IntBinder(Model.Scroll, View.ShowLevel),
    ];
}
