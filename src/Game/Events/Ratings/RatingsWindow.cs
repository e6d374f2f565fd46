/*
 * Shows the weekly ratings in a window that opens on a RatingsWindowMessage. A tab picks a
 * RatingType, whose tag yields a sorted list of categories; choosing a category stores it in
 * _rated, asks the server for its scores and draws what is already known. Later changes arrive
 * through OnRatingRewardChanged, which draws the chosen rating again. The model keeps its state in
 * observables, and the view model binds them to the widgets of the view.
 */
namespace Ostrevia.Game;

/// <summary>A tab of the ratings: what is rated there, and how the player takes part.</summary>
/// <param name="TakePart">leads the player to where he can score with a given destination or building</param>
public sealed record RatingType(
    int TagId, string TabKey, string TabIcon, string ScoreIcon, string EmptyKey, string EmptyButtonKey, Func<IRedirectSystem, Entity, bool> TakePart)
{
    /// <summary>
    /// The tag decides which entities become categories of the tab, and the Id of each such entity
    /// is also the id of its rating.
    /// </summary>
    public static readonly RatingType Plane = new(
        GameConst.FLIGHT_TAG_ID, "text_ratings_planes", "thing_aircraft", "IconsClean/Ico_Plane_Simple",
        "text_rating_empty_flight_desc", "btn_rating_flight", (redirects, flight) => redirects.StartAircraftTrip(flight));

    public static readonly RatingType Truck = new(
        GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID, "text_ratings_trucks", "thing_truck", "IconsClean/Ico_Cargo",
        "text_rating_empty_truck_desc", "btn_rating_contract", (redirects, building) => redirects.CompleteOrder(building));
}

/// <summary>Shows the ratings of this week. There is one rating for each destination, and one for each building with orders.</summary>
public sealed class RatingsWindowModel : WindowModel, ISubscribing
{
    readonly IRatingSystem _ratings;
    readonly IDb _db;
    readonly IPlayerData _player;
    readonly IWindowServicesContainer _services;
    readonly ILocalizationService _texts;
    readonly Entity? _target;
    readonly Selector<TabModel> _categorySelector = new(tab => tab.IsSelected.Value = true, tab => tab.IsSelected.Value = false);
    RatingType _type = RatingType.Plane;
    Entity? _rated;

    public RatingsWindowModel(
        RatingsWindowMessage message, IRatingSystem ratings, IRedirectSystem redirects, IDb db, IPlayerData player, IWindowServicesContainer services)
    {
        _ratings = ratings;
        _db = db;
        _player = player;
        _services = services;
        _texts = services.LocalizationService;
        Ranking = new(player);
        _target = message.TargetCategoryEntity;
        foreach (var type in (RatingType[])[RatingType.Plane, RatingType.Truck])
            Tabs.Add(_texts.Localize(type.TabKey), () => ShowCategories(type), Assets.Picture(type.TabIcon));
        // The action reads _type and _rated at the moment of the tap, so it follows the latest
        // choice, and ShowCategories has to set only the button's text.
        EmptyStateButton.Setup(() =>
        {
            CloseWindow();
            if (_rated is not null) _type.TakePart(redirects, _rated);
        });
    }

    public TabsModel Tabs { get; } = new();
    public ObservableCollection<TabModel> Categories { get; } = new();
    public RankingModel Ranking { get; }

    public ObservableString EmptyStateDescription { get; } = new();
    public UiViewTextButtonModel EmptyStateButton { get; } = new();

    /// <summary>The time until the end of the week. Empty while the game does not know when the present week ends.</summary>
    public ObservableString Timer { get; } = new();

    /// <summary>The index of the rating to which the list scrolls when a tab opens.</summary>
    public AnnoyingInt CategoriesScroll { get; } = new();

    /// <summary>
    /// The events report only later changes, so both methods also run once here to fill the list
    /// and the timer.
    /// </summary>
    public void Subscribe()
    {
        _ratings.OnRatingRewardChanged += ShowRating;
        _services.TimeService.OnPerSecondUpdate += UpdateTimer;
        ShowRating();
        UpdateTimer();
    }

    /// <summary>
    /// The services hold references to these handlers; without this step they would go on calling
    /// the model and keep it in memory.
    /// </summary>
    public void Unsubscribe()
    {
        _ratings.OnRatingRewardChanged -= ShowRating;
        _services.TimeService.OnPerSecondUpdate -= UpdateTimer;
    }

    void ShowCategories(RatingType type)
    {
        _type = type;
        EmptyStateDescription.Value = _texts.Localize(type.EmptyKey);
        EmptyStateButton.Setup(_texts.Localize(type.EmptyButtonKey));
        Categories.Clear();
        List<Entity> all = [.. _db.GetEntitiesByTagId(type.TagId).OrderBy(rated => rated.Sortnum)];
        foreach (var rated in all)
        {
            var category = new TabModel { Text = { Value = rated.LocalizeName(_texts) }, Icon = { Value = rated.GetPicture() } };
            category.Button.Setup(() => SelectCategory(category, rated));
            Categories.Add(category);
        }

        // An empty tab has nothing to select, and all[0] below would throw.
        if (all.Count == 0) return;

        // The entity from the message wins if it belongs to this tab; otherwise the first in order
        // is shown. If the target stands third, first is 2 and the list scrolls to index 2.
        var shown = all.Find(rated => rated == _target) ?? all[0];
        int first = all.IndexOf(shown);
        SelectCategory(Categories.CollectionElements[first], shown);
        CategoriesScroll.Value = first;
    }

    void SelectCategory(TabModel category, Entity rated)
    {
        // Tapping the chosen category again sends no request. ShowCategories creates new TabModel
        // objects on each call, so its own selection passes this check even for the same entity.
        if (category == _categorySelector.Selected) return;
        _categorySelector.Select(category);
        _rated = rated;
        _ratings.RequestUpdateFlightsRating(rated.Id);
        // The request may be declined or still be under way, so the known rating is drawn at once.
        ShowRating();
    }

    /// <summary>
    /// The event does not say which rating changed, so the chosen one is looked up anew. Ranking
    /// receives null when nothing is chosen or the player has not scored there this week.
    /// </summary>
    void ShowRating() => Ranking.Show(_rated is null ? null : _ratings.GetRatingList(_rated.Id), MakeRow);

    /// <summary>
    /// The copy made by "with" keeps the PlayerButton that Of set up, so a tap on the row still
    /// works; only the prizes are replaced.
    /// </summary>
    RatingsFriendModel MakeRow(int place, RatingInfo info) => RatingsFriendModel.Of(place, info, Assets.Picture(_type.ScoreIcon), _player, _services) with
    {
        Rewards = RatingRewardCardModel.DescribeItems(_ratings.GetRewardByPlace(place), _texts, _services.MessageService),
    };

    void UpdateTimer()
    {
        // With FinishTime at 1000 and the time at 940, 60 seconds are left; from 1000 on the text
        // is empty. A FinishTime of 0 gives a negative number, and so an empty text too.
        long left = _ratings.FinishTime - _services.TimeService.NowUtcUnixTime;
        Timer.Value = left > 0 ? _texts.LocalizeTime(left) : "";
    }
}

public sealed class RatingsWindow : WindowView
{
    const float LeastListHeight = 400;

    public readonly Fact Timer = new("thing_time", "text_rating_time_left") { Width = 480 };
    public readonly Label EmptyStateDescription = Labels.Heading(align: TextAlign.Centre);
    public readonly TextButton EmptyStateButton = Buttons.Blue();
    public readonly RowList CategoryList;
    public readonly PoolViewProvider<TabButton> Tabs;
    public readonly PoolViewProvider<TabButton> Categories;
    public readonly RankingView Ranking;

    public RatingsWindow() : base(Frames.FullScreen("title_ratings"))
    {
        var tabs = new Row { Spacing = 14, Grow = 1 };
        var categories = new Column { Spacing = 4, Stretch = true };
        Tabs = new(tabs, () => new());
        Categories = new(categories, () => new(isLine: true));
        // This list wraps the same column that the Categories pool fills, so both must receive one
        // object.
        CategoryList = new(categories, float.PositiveInfinity) { Height = LeastListHeight, Grow = 1 };

        var cup = new Image(Assets.Picture("menu_ranking")) { Size = new(130) };
        var emptyState = new Column(cup, EmptyStateDescription, EmptyStateButton) { Grow = 1, Spacing = 22, Align = Corner.Middle };
        Ranking = new(emptyState, isOfEvent: false);

        var left = new Column(CategoryList) { Surface = Backgrounds.Paper(30), Width = 460, Padding = new(20, 22, 40, 22), Stretch = true };
        Body.Add(new Row(tabs, Timer), new Row(left, Ranking) { Grow = 1, Spacing = 26, Stretch = true });
    }
}

public sealed class RatingsWindowViewModel : ZCViewBinder<RatingsWindowModel, RatingsWindow>
{
    /// <summary>
    /// An observable added to the model stays invisible until it is paired with a widget here.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.Tabs),
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Categories, View.Categories),
        new RankingViewModel().Setup(Model.Ranking, View.Ranking),
        new StringBinder(Model.EmptyStateDescription, View.EmptyStateDescription),
        new UiViewButtonBinder().Setup(Model.EmptyStateButton, View.EmptyStateButton),
        new ValueBinder<string?>(Model.Timer, View.Timer.ShowOrHide),
        new IntBinder(Model.CategoriesScroll, View.CategoryList.Scroll.ScrollTo),
    ];
}

public static class RatingsWindowRegister
{
    public static void AddRatingsWindow(this ServicesSystem services)
    {
        var messages = services.Get<IMessageService>();
        var queue = services.Get<IWindowQueueController>();
        messages.AddListener<RatingsWindowMessage>(message =>
        {
            // The session is checked for each message, so a player who signs in later gets the
            // window without a new registration.
            if (services.Get<INetworkSystem>().GetSession().IsActive)
                queue.Show<RatingsWindow, RatingsWindowModel, RatingsWindowViewModel>(services.New<RatingsWindowModel>(message));
            else
                messages.AskToSignIn(services.Get<ILocalizationService>());
        });
    }
}
