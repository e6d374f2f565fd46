/*
 * Shows a mastery pass as a full-screen window: a row of level cards beside a fixed column with
 * the premium offer, the token count and the free track. The model creates one card per reward
 * group and works out the state of all cards in a single pass, which it repeats when the tokens or
 * the premium flag change and after a level is collected. The view only lays out and draws. The
 * view model writes the fixed texts and pictures first, then binds the values that can change
 * while the window is open.
 */
namespace Ostrevia.Game;

/// <summary>The texts in which the windows of the two mastery passes differ.</summary>
public sealed record MasteryPassLook(string CaptionKey, string PremiumKey, string FreeKey)
{
    /// <summary>Null for a pass that is no mastery pass.</summary>
    public static MasteryPassLook? Of(int battlePassId) => battlePassId switch
    {
        GameConst.FLIGHTS_BATTLE_PASS => new("title_flights_mastery", "text_mastery_pass_promo", "text_mastery_free"),
        GameConst.CARGO_BATTLE_PASS => new("title_contracts_mastery", "text_contract_mastery_pass_promo", "text_contract_mastery_free"),
        _ => null,
    };
}

/// <summary>All levels of a mastery pass, and the way to its premium track.</summary>
public sealed class BattlePassWindowModel : WindowModel, ISubscribing, ISettlesNotifications
{
    readonly IBattlePass _pass;
    /// <summary>
    /// Both observers are kept in fields because Unsubscribe has to hand over the same instances
    /// that Subscribe added.
    /// </summary>
    readonly IntZCObserver _onTokens;
    readonly BoolZCObserver _onPremium;

    public BattlePassWindowModel(IBattlePass pass, MasteryPassLook look, CurrencyPanels panels, ILocalizationService texts, IMessageService messages)
    {
        _pass = pass;
        _onTokens = new(_ => Refresh());
        _onPremium = new(_ => Refresh());
        Caption = texts.Localize(look.CaptionKey);
        PremiumDescription = texts.Localize(look.PremiumKey);
        FreeDescription = texts.Localize(look.FreeKey);
        Icons = BattlePassIcons.Of(pass.BattlePassEntity.Id);
        Counters = [panels.Hard()];
        BuyPremiumButton = PremiumButton.Of(pass, texts, messages);
        // The cards are created once, in the order of the reward groups, so an index into Rewards
        // is also an index into RewardGroups. Later refreshes only change the values inside the
        // cards.
        foreach (var level in pass.RewardGroups) Rewards.Add(new(level, TokenIcon, () => Collect(level), texts, messages));
        // New cards start as BelowPrice, so the real states must be worked out before the window
        // reads them.
        Refresh();
    }

    public string Caption { get; }
    public string PremiumDescription { get; }
    public string FreeDescription { get; }
    public BattlePassIcons Icons { get; }
    public Picture? TokenIcon => _pass.ViewTokenEntity.GetPicture();
    /// <summary>
    /// The window displays the view token, while Refresh compares prices with the pass's own
    /// TokenCount. Keep the two apart when changing either.
    /// </summary>
    public ObservableInt TokenCount => _pass.ViewTokenCount;
    public ObservableBool HavePremium => _pass.HavePremium;
    public IReadOnlyList<CurrencyPanelModel> Counters { get; }
    public UiViewTextButtonModel BuyPremiumButton { get; }
    public ObservableCollection<RewardsCardModel> Rewards { get; } = new();

    /// <summary>The level that can be collected, or else the next one to reach.</summary>
    public int GetLastUnclaimedRewardIndex() =>
        Math.Min(Rewards.CollectionElements.TakeWhile(card => card.State.Value is LevelState.Collected).Count(), _pass.RewardGroups.Count - 1);

    /// <summary>
    /// The passes are compared as references, so a notification about another pass stays unsettled.
    /// </summary>
    public bool Settles(INotificationProvider notification) => notification is BattlePassNotification news && news.BattlePass == _pass;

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
    /// A level is collected by its SortNumber, not by its position in the row. The refresh
    /// afterwards also moves the following level from Waiting to Claimable if it is reached.
    /// </summary>
    void Collect(BattlePassRewardGroup level)
    {
        _pass.CollectRewards(level.SortNumber);
        Refresh();
    }

    /// <summary>
    /// Walks the levels from first to last and carries along whether the previous one is collected.
    /// With prices 10, 20 and 30, 25 tokens and nothing collected, the states are Claimable,
    /// Waiting and BelowPrice; once the first is collected, they are Collected, Claimable and
    /// BelowPrice.
    /// </summary>
    void Refresh()
    {
        bool hasPremium = _pass.HavePremium.Value;
        // The first level has no predecessor to wait for.
        bool isNext = true;
        foreach (var card in Rewards.CollectionElements)
        {
            var level = card.Level;
            // Each price is compared with the whole token count; the prices of earlier levels are
            // not added up.
            bool isReached = level.Price <= _pass.TokenCount.Value;

            // A level that would give this player nothing is not worth a tap.
            if (isReached && isNext && !hasPremium && level.Rewards.All(reward => reward.Premium)) _pass.CollectRewards(level.SortNumber);

            // This is read after the automatic collection above, so a level collected there lets
            // the next one have its turn in the same pass.
            bool isCollected = _pass.IsRewardsCollected(level.SortNumber);
            card.HavePremium.Value = hasPremium;
            // The order of the tests matters: a collected level stays Collected whatever the token
            // count is, and only a reached level can be Claimable or Waiting.
            card.State.Value = isCollected ? LevelState.Collected : !isReached ? LevelState.BelowPrice : isNext ? LevelState.Claimable : LevelState.Waiting;
            isNext = isCollected;
        }
    }
}

public sealed class BattlePassWindow : WindowView
{
    const float PanelWidth = 380;

    public readonly CounterStrip Counters;
    public readonly Label TokenCount = new("", new(44, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    public readonly TextButton BuyPremiumButton = Buttons.Green();
    public readonly CardRow Levels = new(new Row { Align = Corner.TopLeft });
    public readonly PoolViewProvider<RewardsCardView> Rewards;

    readonly Image _tokenIcon = new() { Size = new(60) };
    readonly Image _premiumIcon = new() { Size = new(72) };
    readonly Image _freeIcon = new() { Size = new(132) };
    readonly Label _premiumDescription = Labels.Body(align: TextAlign.Centre);
    readonly Label _freeDescription = Labels.Heading(align: TextAlign.Centre);
    readonly Row _owned = new(RewardsCardView.DoneMark(), Labels.Value("text_premium_owned")) { Spacing = 12, Height = 72, Align = Corner.Middle };

    /// <summary>
    /// A call to the base constructor cannot read instance fields. The strip is therefore created
    /// here, so that the private constructor can both pass it to the frame and keep it for the
    /// binders.
    /// </summary>
    public BattlePassWindow() : this(new CounterStrip()) { }

    BattlePassWindow(CounterStrip counters) : base(Frames.FullScreen(sky: Backdrops.EveningSky, counters: counters))
    {
        Counters = counters;
        Rewards = new(Levels.Cards, () => new());
        Levels.Scroll.Overhang = Levels.Scroll.Overhang with { Left = 7 }; // room for the shine, but not for the card before
        _premiumDescription.Grow = 1;
        var heading = new Row(_premiumIcon, Labels.Heading("text_event_premium")) { Spacing = 12, Align = Corner.Middle };
        var premium = Track(Backgrounds.Amber(30), heading, _premiumDescription, BuyPremiumButton, _owned);
        var free = Track(Backgrounds.Paper(30), new Box(_freeIcon), _freeDescription);
        var tokens = new Row(_tokenIcon, TokenCount)
        {
            Surface = Backgrounds.Plate(30), Height = RewardsCardView.LineHeight, Spacing = 14, Align = Corner.Middle,
        };
        // The column repeats the heights and the gap of a card, so premium, tokens and free line
        // up with the same parts of each level: 340 + 14 + 76 + 14 + 340 = 784.
        var tracks = new Column(premium, tokens, free) { Width = PanelWidth, Spacing = RewardsCardView.Gap, Stretch = true };
        Body.Add(new Row(tracks, Levels) { Grow = 1, Spacing = 22, Stretch = true });
    }

    /// <summary>
    /// The buy button and the mark of ownership take turns; exactly one of them is active after
    /// each call.
    /// </summary>
    public bool HavePremium
    {
        set
        {
            BuyPremiumButton.Active = !value;
            _owned.Active = value;
        }
    }

    public void Show(BattlePassWindowModel pass)
    {
        Title.Text = pass.Caption;
        _tokenIcon.Picture = pass.TokenIcon;
        _premiumIcon.Picture = Assets.Picture(pass.Icons.Premium);
        _freeIcon.Picture = Assets.Picture(pass.Icons.Regular);
        _premiumDescription.Text = pass.PremiumDescription;
        _freeDescription.Text = pass.FreeDescription;
        // The row opens at the first card that is not collected. With 3 of 10 levels collected
        // that is index 3, the fourth card; with all 10 collected the index is capped at 9, the
        // last card.
        Levels.ShowCard(pass.GetLastUnclaimedRewardIndex());
    }

    static Column Track(Picture surface, params ReadOnlySpan<View> parts) =>
        new(parts) { Surface = surface, Height = RewardsCardView.TrackHeight, Padding = 26, Spacing = 12, Stretch = true, Align = Corner.Middle };
}

public sealed class BattlePassWindowViewModel : ZCViewBinder<BattlePassWindowModel, BattlePassWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            View.Counters.BinderOf(Model.Counters),
            new UiViewButtonBinder().Setup(Model.BuyPremiumButton, View.BuyPremiumButton),
            new IntBinder(Model.TokenCount, count => View.TokenCount.Text = $"{count}"),
            new ValueBinder<bool>(Model.HavePremium, isOwned => View.HavePremium = isOwned),
            new ViewBinder<RewardsCardModel, RewardsCardView, RewardsCardViewModel>(Model.Rewards, View.Rewards),
        ];
    }
}
