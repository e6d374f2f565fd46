/*
 * Runs the full-screen window of a mastery pass, with a panel on the left and a row holding one
 * card per reward group. The model builds the cards and has them read the pass again when the
 * token count or the premium track changes, or when a level is collected from here. The cards
 * publish their state through observables, which the binders carry to the view. Caption and scroll
 * position are set just once, while the binders are created, so later changes leave the row where
 * the player has moved it.
 */
namespace Ostrevia.Game;

/// <summary>The texts in which the windows of the two mastery passes differ.</summary>
public sealed record MasteryPassLook(string CaptionKey, string PremiumKey, string FreeKey)
{
    /// <summary>Returns the texts for a pass. Null when the pass is no mastery pass.</summary>
    public static MasteryPassLook? Of(int battlePassId) => battlePassId switch
    {
        GameConst.FLIGHTS_BATTLE_PASS => new("title_flights_mastery", "text_mastery_pass_promo", "text_mastery_free"),
        GameConst.CARGO_BATTLE_PASS => new("title_contracts_mastery", "text_contract_mastery_pass_promo", "text_contract_mastery_free"),
        _ => null,
    };
}

/// <summary>Shows all levels of a mastery pass, and leads to its premium track.</summary>
public sealed class BattlePassWindowModel : WindowModel, ISubscribing, ISettlesNotifications
{
    readonly IBattlePass _pass;
    /// <summary>
    /// Both observers are kept in fields because Unsubscribe has to remove the same instances that
    /// Subscribe added.
    /// </summary>
    readonly IntZCObserver _onTokens;
    readonly BoolZCObserver _onPremium;

    public BattlePassWindowModel(IBattlePass pass, MasteryPassLook look, CurrencyPanels panels, ILocalizationService texts, IMessageService messages)
    {
        _pass = pass;
        _onTokens = new(_ => Refresh());
        _onPremium = new(_ => Refresh());
        Caption = texts.Localize(look.CaptionKey);
        Counters = [panels.Hard()];
        LeftPanel = new(pass, new(PremiumDescription: look.PremiumKey, FreeName: look.FreeKey, Layout: PassLayout.Mastery), texts, messages);
        foreach (var level in pass.RewardGroups) Rewards.Add(new(pass, level, PassLayout.Mastery, () => Collect(level), texts, messages));
        Refresh();
    }

    public string Caption { get; }
    public IReadOnlyList<CurrencyPanelModel> Counters { get; }
    public BattlePassLeftPanelModel LeftPanel { get; }
    public ObservableCollection<RewardsCardModel> Rewards { get; } = new();

    /// <summary>
    /// Returns the index of the level that the player can collect, or else of the next one that he can reach. When all levels are collected,
    /// this is the last one.
    /// </summary>
    public int GetLastUnclaimedRewardIndex() =>
        Math.Min(Rewards.CollectionElements.TakeWhile(card => card.State.Value is LevelState.Collected).Count(), _pass.RewardGroups.Count - 1);

    /// <summary>
    /// Both mastery passes use this model, so a notification counts only if it carries the pass
    /// shown here.
    /// </summary>
    public bool Settles(INotificationProvider notification) => notification is IPassNotification news && news.BattlePass == _pass;

    public void Subscribe()
    {
        _pass.TokenCount.AddObserver(_onTokens);
        _pass.HavePremium.AddObserver(_onPremium);
    }

    public void Unsubscribe()
    {
        _pass.TokenCount.RemoveObserver(_onTokens);
        _pass.HavePremium.RemoveObserver(_onPremium);
    }

    /// <summary>
    /// The observers watch only tokens and the premium track, so collecting needs its own refresh.
    /// </summary>
    void Collect(BattlePassRewardGroup level)
    {
        _pass.CollectRewards(level.SortNumber);
        Refresh();
    }

    /// <summary>
    /// Refreshes all cards, since the state of a level also depends on the one before: collecting
    /// level 2 turns a reached level 3 from Waiting to Claimable.
    /// </summary>
    void Refresh()
    {
        foreach (var card in Rewards.CollectionElements) card.Refresh();
    }
}

public sealed class BattlePassWindow : WindowView
{
    public readonly CounterStrip Counters;
    public readonly BattlePassLeftPanel LeftPanel = new();
    public readonly CardRow Levels = RewardsCardView.MakeRow();
    public readonly PoolViewProvider<RewardsCardView> Rewards;

    public BattlePassWindow() : this(new CounterStrip()) { }

    /// <summary>
    /// Takes the strip as a parameter so that the frame passed to the base constructor and the
    /// Counters field share one instance.
    /// </summary>
    BattlePassWindow(CounterStrip counters) : base(Frames.FullScreen(sky: Backdrops.EveningSky, counters: counters))
    {
        Counters = counters;
        Rewards = new(Levels.Cards, () => new());
        Body.Add(new Row(LeftPanel, Levels) { Grow = 1, Spacing = 22, Stretch = true });
    }
}

public sealed class BattlePassWindowViewModel : ZCViewBinder<BattlePassWindowModel, BattlePassWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Caption;
        // Starts at the first level not yet collected: with 3 of 10 collected the index is 3, the
        // fourth card; with all 10 collected it is capped at 9.
        View.Levels.ShowCard(Model.GetLastUnclaimedRewardIndex());
        return
        [
            View.Counters.BinderOf(Model.Counters),
            new BattlePassLeftPanelViewModel().Setup(Model.LeftPanel, View.LeftPanel),
            new ViewBinder<RewardsCardModel, RewardsCardView, RewardsCardViewModel>(Model.Rewards, View.Rewards),
        ];
    }
}
