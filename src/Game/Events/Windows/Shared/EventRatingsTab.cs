namespace Ostrevia.Game;

/// <summary>An event's leaderboard beside the prizes for its places.</summary>
public sealed class EventRatingsTabModel : ISubscribing
{
    readonly IGameEvent _gameEvent;
    readonly IEventLeaderboards _leaderboards;
    readonly IPlayerData _player;
    readonly INetworkSystem _network;
    readonly IWindowServicesContainer _services;
    readonly ILocalizationService _texts;

    public EventRatingsTabModel(
        IGameEvent gameEvent, IEventLeaderboards leaderboards, IPlayerData player, INetworkSystem network, IWindowServicesContainer services)
    {
        _gameEvent = gameEvent;
        _leaderboards = leaderboards;
        _player = player;
        _network = network;
        _services = services;
        _texts = services.LocalizationService;
        foreach (var bracket in RatingRewardCardModel.ReadBrackets(gameEvent.EventEntity.Get<RankingRewardMetaBeh>()))
            RewardPool.Add(bracket.Describe(_texts, services.MessageService));
    }

    /// <summary>The item that scores.</summary>
    public required Entity? Token { get; init; }

    /// <summary>What is said while nobody is ranked.</summary>
    public required string EmptyKey { get; init; }

    /// <summary>Seconds until the leaderboard is read again; none where it is read only when the tab is bound.</summary>
    public Func<long>? TimerToUpdate { get; init; }

    public ObservableBool EmptyState { get; } = new();
    public ObservableBool ActiveState { get; } = new();
    public ObservableBool LoadingState { get; } = new();
    public ObservableString EmptyStateText { get; } = new();

    /// <summary>Empty without a timer, and while there are no rows.</summary>
    public ObservableString TimerText { get; } = new();

    public ObservableCollection<RatingRewardCardModel> RewardPool { get; } = new();
    public ObservableCollection<RatingsFriendModel> RatingPool { get; } = new();

    /// <summary>The row of the player.</summary>
    public AnnoyingInt PlayersScroll { get; } = new();

    public void Subscribe()
    {
        _leaderboards.OnRatingChanged += UpdateState;
        _services.TimeService.OnPerSecondUpdate += UpdateTimer;
        _leaderboards.RequestUpdateEventsRating(_gameEvent);
        UpdateState();
    }

    public void Unsubscribe()
    {
        _leaderboards.OnRatingChanged -= UpdateState;
        _services.TimeService.OnPerSecondUpdate -= UpdateTimer;
    }

    /// <summary>Rows that are known stay in view while newer ones load.</summary>
    void UpdateState()
    {
        bool isSignedIn = _network.GetSession().IsActive;
        var rating = isSignedIn ? _leaderboards.GetEventRatingList(_gameEvent) : null;
        var ranked = rating?.GetRanking() ?? [];
        EmptyStateText.Value = _texts.Localize(isSignedIn ? EmptyKey : "text_warning_gpgs_social");
        ActiveState.Value = ranked.Count > 0;
        LoadingState.Value = ranked.Count == 0 && rating is { Loading: true };
        EmptyState.Value = !ActiveState.Value && !LoadingState.Value;

        RatingPool.Clear();
        foreach (var (place, row) in ranked) RatingPool.Add(RatingsFriendModel.Of(place, row, Token?.GetPicture(), _player, _services));
        PlayersScroll.Value = Math.Max(0, ranked.FindIndex(entry => entry.Row.IsOf(_player)));
        UpdateTimer();
    }

    void UpdateTimer() => TimerText.Value = TimerToUpdate is { } left && ActiveState.Value ? _texts.LocalizeTime(Math.Max(0, left())) : "";
}

public sealed class EventRatingsTabView : Row
{
    const float LeastListHeight = 300;

    public readonly Fact Timer = new("thing_time", "text_refresh_in");
    public readonly Label EmptyStateText = Labels.Heading(align: TextAlign.Centre);
    public readonly View LoadingState = new Box(new LoadingWheel(96)) { Grow = 1 };
    public readonly View EmptyState;
    public readonly View ActiveState;
    public readonly RowList PlayerList;
    public readonly PoolViewProvider<RatingRewardCard> RewardPool;
    public readonly PoolViewProvider<RatingsFriendView> RatingPool;

    public EventRatingsTabView()
    {
        Grow = 1;
        Spacing = 22;
        Stretch = true;
        var prizes = new Column { Spacing = 12, Stretch = true, Grow = 1 };
        var players = new Column { Spacing = 8, Stretch = true };
        RewardPool = new(prizes, () => new(iconSize: 64) { Grow = 1 });
        RatingPool = new(players, () => new(hasRewards: false));
        PlayerList = new(players, float.PositiveInfinity) { Height = LeastListHeight, Grow = 1 };

        var cup = new Image(Assets.Picture("menu_ranking")) { Size = new(160) };
        EmptyState = new Column(cup, EmptyStateText) { Grow = 1, Spacing = 22, Align = Corner.Middle };
        ActiveState = new Column(RatingsFriendView.Heads(hasRewards: false), PlayerList) { Grow = 1, Spacing = 12, Stretch = true };

        var paper = Backgrounds.Paper(30);
        var heading = Labels.Heading("text_label_reward_list", TextAlign.Centre);
        Add(new Column(heading, prizes, Timer) { Surface = paper, Width = 620, Padding = new(20, 20), Spacing = 14, Stretch = true });
        Add(new Column(LoadingState, EmptyState, ActiveState) { Surface = paper, Grow = 1, Padding = new(20, 22, 40, 22), Stretch = true });
    }
}

public sealed class EventRatingsTabViewModel : ZCViewBinder<EventRatingsTabModel, EventRatingsTabView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<RatingRewardCardModel, RatingRewardCard, RatingRewardCardViewModel>(Model.RewardPool, View.RewardPool),
        new ViewBinder<RatingsFriendModel, RatingsFriendView, RatingsFriendViewModel>(Model.RatingPool, View.RatingPool),
        new BoolBinder(Model.EmptyState, View.EmptyState),
        new BoolBinder(Model.ActiveState, View.ActiveState),
        new BoolBinder(Model.LoadingState, View.LoadingState),
        new StringBinder(Model.EmptyStateText, View.EmptyStateText),
        new ValueBinder<string?>(Model.TimerText, View.Timer.ShowOrHide),
        new IntBinder(Model.PlayersScroll, View.PlayerList.Scroll.ScrollTo),
    ];
}
