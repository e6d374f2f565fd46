namespace Ostrevia.Game;

/// <summary>The window of the science festival: an explanation, the rating of the team, the laboratory and the pass.</summary>
public sealed class LabEventWindowModel : TabbedEventWindowModel
{
    readonly ISocialEventRatingSystem _team;

    public LabEventWindowModel(
        ScienceEventWindowMessage message,
        EventWindowServices services,
        LabFairServices fair,
        ISocialEventRatingSystem team,
        IPlayerData player,
        INetworkSystem network,
        IWindowServicesContainer windows) : base(message.GameEvent, EventLook.Lab, services)
    {
        _team = team;
        RatingTab = new(GameEvent, team, player, network, windows)
        {
            Token = GameEvent.EventEntity.Get<RatingTokenSocialMetaBeh>()?.Token,
            EmptyKey = "text_event_ranking_empty",
            TimerToUpdate = () => team.TimerToUpdate,
        };
        FairTab = new(new(GameEvent, TokenIconRect, CloseWindow), BattlePass, () => SelectTab(EventWindowTab.BattlePass), fair);

        AddTab(EventWindowTab.About, "text_event_tab_about");
        AddTab(EventWindowTab.Fair, "text_event_tab_laboratory");
        AddTab(EventWindowTab.Rating, "text_event_tab_ranking");
        AddTab(EventWindowTab.BattlePass, "text_event_tab_rewards", GameEventIndicatorChainTag.BattlePassProgress);
        AddTokenCounter(plusLeadsTo: EventWindowTab.Fair, isAnimated: true);
        Counters.Add(services.Panels.Hard());
        SetFirstShow(message.FirstShow);
        SelectTab(message.Tab, message.Reward);
    }

    public EventRatingsTabModel RatingTab { get; }
    public LabEventFairTabModel FairTab { get; }

    /// <summary>The place of the token counter's picture, to which new tokens fly.</summary>
    public UiViewRectTransformProvider TokenIconRect { get; } = new();

    protected override void OnTabShown(EventWindowTab tab)
    {
        if (tab is EventWindowTab.Rating) _team.RequestUpdateEventsRating(GameEvent); // the rating changes with what the player has handed in
        if (tab is not EventWindowTab.Fair) return;

        // The player may have claimed rewards on the tab with the pass. The bar shows which levels are claimed.
        FairTab.RefreshProgressBar();
        FairTab.UpdateScroll();
    }
}

public sealed class LabEventWindow : TabbedEventWindow
{
    public readonly EventRatingsTabView RatingTab = new();
    public readonly LabEventFairTabView FairTab = new();

    public LabEventWindow() : base(isFullScreen: true)
    {
        AddPage(EventWindowTab.Rating, RatingTab);
        AddPage(EventWindowTab.Fair, FairTab);
    }
}

public sealed class LabEventWindowViewModel : TabbedEventWindowViewModel<LabEventWindowModel, LabEventWindow>
{
    protected override IReadOnlyList<IZCBinder> CreatePageBinders() =>
    [
        new EventRatingsTabViewModel().Setup(Model.RatingTab, View.RatingTab),
        new LabEventFairTabViewModel().Setup(Model.FairTab, View.FairTab),
        new TokenIconBinder(Model.TokenIconRect, View.Counters),
    ];

    /// <summary>Finds the picture of the token counter only when it is needed. The counters are bound after this binder was created.</summary>
    sealed class TokenIconBinder(UiViewRectTransformProvider provider, CounterStrip counters) : BinderContainer
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() => [new UiViewRectTransformBinder(provider, counters.Counters[0].Icon)];
    }
}

public static class LabEventWindowRegister
{
    public static void AddLabEventWindow(this ServicesSystem services)
    {
        services.Add(services.New<LabFairServices>());
        services.AddEventWindow<ScienceEventWindowMessage, LabEventWindow, LabEventWindowModel, LabEventWindowViewModel>();
    }
}
