namespace Ostrevia.Game;

/// <summary>The players of a rating. Known rows stay visible while newer ones are loading.</summary>
public sealed class RankingModel(IPlayerData player)
{
    public ObservableBool EmptyState { get; } = new();
    public ObservableBool ActiveState { get; } = new();
    public ObservableBool LoadingState { get; } = new();
    public ObservableCollection<RatingsFriendModel> Players { get; } = new();

    /// <summary>
    /// The index of the row to which the list scrolls. This is the player's own row, or the first row if he is not in the rating.
    /// </summary>
    public AnnoyingInt PlayersScroll { get; } = new();

    /// <param name="rating">null when there is no rating to show</param>
    /// <param name="makeRow">creates the row for a place and the player at that place</param>
    public void Show(WeekRating? rating, Func<int, RatingInfo, RatingsFriendModel> makeRow)
    {
        var ranked = rating?.GetRanking() ?? [];
        ActiveState.Value = ranked.Count > 0;
        LoadingState.Value = ranked.Count == 0 && rating is { Loading: true };
        EmptyState.Value = !ActiveState.Value && !LoadingState.Value;

        Players.Clear();
        foreach (var (place, row) in ranked) Players.Add(makeRow(place, row));
        PlayersScroll.Value = Math.Max(0, ranked.FindIndex(entry => entry.Row.IsOf(player)));
    }
}

/// <summary>Shows the players on a sheet of paper that fills the room it gets.</summary>
public sealed class RankingView : Column
{
    const float LeastListHeight = 300;

    public readonly RowList PlayerList;
    public readonly PoolViewProvider<RatingsFriendView> Players;
    public readonly View LoadingState = new Box(new LoadingWheel(96)) { Grow = 1 };
    public readonly View EmptyState;
    public readonly View ActiveState;

    /// <param name="emptyState">is shown while the rating has no players, and none are loading</param>
    /// <param name="isOfEvent">whether the rating belongs to an event; see <see cref="RatingsFriendView"/></param>
    public RankingView(View emptyState, bool isOfEvent)
    {
        Surface = Backgrounds.Paper(30);
        Grow = 1;
        Padding = new(20, 22, 40, 22);
        Stretch = true;

        var players = new Column { Spacing = 8, Stretch = true };
        Players = new(players, () => new(isOfEvent));
        PlayerList = new(players, float.PositiveInfinity) { Height = LeastListHeight, Grow = 1 };
        EmptyState = emptyState;
        ActiveState = new Column(RatingsFriendView.Heads(isOfEvent), PlayerList) { Grow = 1, Spacing = 12, Stretch = true };
        Add(LoadingState, EmptyState, ActiveState);
    }
}

public sealed class RankingViewModel : ZCViewBinder<RankingModel, RankingView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<RatingsFriendModel, RatingsFriendView, RatingsFriendViewModel>(Model.Players, View.Players),
        new BoolBinder(Model.LoadingState, View.LoadingState),
        new BoolBinder(Model.EmptyState, View.EmptyState),
        new BoolBinder(Model.ActiveState, View.ActiveState),
        new IntBinder(Model.PlayersScroll, View.PlayerList.Scroll.ScrollTo),
    ];
}
