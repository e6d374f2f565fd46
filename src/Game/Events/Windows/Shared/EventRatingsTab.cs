namespace Ostrevia.Game;

/// <summary>Shows the rating of an event, and beside it the prizes for the places.</summary>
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
        Ranking = new(player);
        foreach (var bracket in RatingRewardCardModel.ReadBrackets(gameEvent.EventEntity.Get<RankingRewardMetaBeh>()))
            RewardPool.Add(bracket.Describe(_texts, services.MessageService));
    }

    /// <summary>The item that counts as points.</summary>
    public required Entity? Token { get; init; }

    /// <summary>The key of the text that a signed-in player reads while the rating has no rows and none are loading.</summary>
    public required string EmptyKey { get; init; }

    /// <summary>How many seconds are left until the rating is read again. Null when the rating is not read at regular times.</summary>
    public Func<long>? TimerToUpdate { get; init; }

    public RankingModel Ranking { get; }
    public ObservableString EmptyStateText { get; } = new();

    /// <summary>The time until the rating is read again. Empty when there is no timer, and while there are no rows.</summary>
    public ObservableString TimerText { get; } = new();

    public ObservableCollection<RatingRewardCardModel> RewardPool { get; } = new();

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

    void UpdateState()
    {
        bool isSignedIn = _network.GetSession().IsActive;
        EmptyStateText.Value = _texts.Localize(isSignedIn ? EmptyKey : "text_warning_gpgs_social");
        Ranking.Show(
            isSignedIn ? _leaderboards.GetEventRatingList(_gameEvent) : null,
            (place, row) => RatingsFriendModel.Of(place, row, Token?.GetPicture(), _player, _services));
        UpdateTimer();
    }

    void UpdateTimer() =>
        TimerText.Value = TimerToUpdate is { } left && Ranking.ActiveState.Value ? _texts.LocalizeTime(Math.Max(0, left())) : "";
}

public sealed class EventRatingsTabView : Row
{
    public readonly Fact Timer = new("thing_time", "text_refresh_in");
    public readonly Label EmptyStateText = Labels.Heading(align: TextAlign.Centre);
    public readonly PoolViewProvider<RatingRewardCard> RewardPool;
    public readonly RankingView Ranking;

    public EventRatingsTabView()
    {
        Grow = 1;
        Spacing = 22;
        Stretch = true;
        var prizes = new Column { Spacing = 12, Stretch = true, Grow = 1 };
        RewardPool = new(prizes, () => new(iconSize: 64) { Grow = 1 });

        var cup = new Image(Assets.Picture("menu_ranking")) { Size = new(160) };
        Ranking = new(new Column(cup, EmptyStateText) { Grow = 1, Spacing = 22, Align = Corner.Middle }, isOfEvent: true);

        var heading = Labels.Heading("text_label_reward_list", TextAlign.Centre);
        Add(new Column(heading, prizes, Timer) { Surface = Backgrounds.Paper(30), Width = 620, Padding = new(20, 20), Spacing = 14, Stretch = true });
        Add(Ranking);
    }
}

public sealed class EventRatingsTabViewModel : ZCViewBinder<EventRatingsTabModel, EventRatingsTabView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<RatingRewardCardModel, RatingRewardCard, RatingRewardCardViewModel>(Model.RewardPool, View.RewardPool),
        new RankingViewModel().Setup(Model.Ranking, View.Ranking),
        new StringBinder(Model.EmptyStateText, View.EmptyStateText),
        new ValueBinder<string?>(Model.TimerText, View.Timer.ShowOrHide),
    ];
}
