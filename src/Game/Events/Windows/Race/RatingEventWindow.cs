/*
 * Puts together a tabbed event window around a rating page, while the base classes supply the
 * tabs, the counters and the selection. LookOf runs before the constructor's body, because the
 * base class needs the look first. The body then creates the ratings, registers the tabs and the
 * token counter, and selects the requested tab last. The view and the view model add and bind only
 * the rating page.
 */
namespace Ostrevia.Game;

/// <summary>The window of a weekly race: an explanation, the rating and the pass.</summary>
public sealed class RatingEventWindowModel : TabbedEventWindowModel
{
    public RatingEventWindowModel(
        RatingEventWindowMessage message,
        EventWindowServices services,
        IEventRatingSystem ratings,
        IPlayerData player,
        INetworkSystem network,
        IWindowServicesContainer windowServices) : base(message.GameEvent, LookOf(message.GameEvent.EventEntity), services)
    {
        // An event without rating token data still gets this tab, with a null Token.
        RatingsTab = new(GameEvent, ratings, player, network, windowServices)
        {
            Token = GameEvent.EventEntity.Get<RatingTokenMetaBeh>()?.Token,
            EmptyKey = "text_pvpevent_rating_requirement",
        };
        AddTab(EventWindowTab.About, "text_pvpevent_tab_info");
        AddTab(EventWindowTab.Rating, "text_pvpevent_tab_ratings");
        AddTab(EventWindowTab.BattlePass, "text_pvpevent_tab_pass", GameEventIndicatorChainTag.BattlePassProgress);
        AddTokenCounter();
        SetFirstShow(message.FirstShow);
        SelectTab(message.Tab, message.Reward);
    }

    public EventRatingsTabModel RatingsTab { get; }

    /// <summary>
    /// Static, since it runs as an argument of the base constructor, when the instance cannot be
    /// used yet.
    /// </summary>
    static EventLook LookOf(Entity race)
    {
        // The key is null when the art collection, its "backgrounds" entry or the key itself is
        // missing. All three cases are logged.
        string? background = race.Get<ArtCollectionMetaBeh>()?.Items.Find(art => art.ObjectKey == "backgrounds")?.ArtKey;
        if (background is null) Log.Error("RatingEventWindowModel:: default background used");
        // Null and unknown keys both end in LogisticsRace, but an unknown key is not logged.
        return background switch
        {
            "Back_Weekly_Flight" => EventLook.FlightRace,
            "Back_Weekly_Trucks" => EventLook.ContractRace,
            _ => EventLook.LogisticsRace,
        };
    }
}

public sealed class RatingEventWindow : TabbedEventWindow
{
    public readonly EventRatingsTabView RatingsTab = new();

    public RatingEventWindow() : base(isFullScreen: false) => AddPage(EventWindowTab.Rating, RatingsTab);
}

public sealed class RatingEventWindowViewModel : TabbedEventWindowViewModel<RatingEventWindowModel, RatingEventWindow>
{
    protected override IReadOnlyList<IZCBinder> CreatePageBinders() => [new EventRatingsTabViewModel().Setup(Model.RatingsTab, View.RatingsTab)];
}

public static class RatingEventWindowRegister
{
    public static void AddRatingEventWindow(this ServicesSystem services) =>
        services.AddEventWindow<RatingEventWindowMessage, RatingEventWindow, RatingEventWindowModel, RatingEventWindowViewModel>();
}
