namespace Ostrevia.Game;

/// <summary>
/// A sheet of paper with the best players of the week. The window that contains this sheet decides its size, its place and how it appears.
/// </summary>
public sealed class FlightCardRatingStateView : Column
{
    public readonly Button BackButton = Buttons.Round(ButtonColour.White, "symbol_caret_right");
    public readonly Fact RatingTimer = new("thing_time", "text_time_left");
    public readonly Label EmptyStateText = Labels.Body(align: TextAlign.Centre);
    public readonly View LoadingState = new Box(new LoadingWheel(96)) { Height = 360 };
    public readonly RowList ActiveState;
    public readonly RowList EmptyState;
    public readonly PoolViewProvider<FlightRatingCardView> RatingCards;
    public readonly PoolViewProvider<RatingRewardCard> RatingRewardCards;

    /// <param name="listHeight">the greatest height of the list in points; a longer list can be scrolled</param>
    public FlightCardRatingStateView(float listHeight)
    {
        Surface = Backgrounds.Paper();
        Padding = new(28, 24, 34, 28);
        Spacing = 16;
        Stretch = true;
        Solid = true;

        var rows = new Column { Spacing = 8, Stretch = true };
        var prizes = new Column { Spacing = 8, Stretch = true };
        var cup = new Image(Assets.Picture("IconsClean/Ico_Rating")) { Size = new(120), Tint = GameConst.GoldColor };
        RatingCards = new(rows, () => new());
        RatingRewardCards = new(prizes, () => new());
        ActiveState = new(rows, listHeight);
        EmptyState = new(new Column(new Box(cup), EmptyStateText, prizes) { Spacing = 20, Stretch = true }, listHeight);

        var title = Labels.Heading("text_weekly_top");
        title.Grow = 1;
        Add(new Row(title, BackButton) { Spacing = 12 }, RatingTimer, LoadingState, EmptyState, ActiveState);
    }
}

/// <summary>Binds everything except <see cref="FlightCardRatingStateModel.IsShown"/>, which belongs to the animation of the window.</summary>
public sealed class FlightCardRatingStateViewModel : ZCViewBinder<FlightCardRatingStateModel, FlightCardRatingStateView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.EmptyStateText.Text = Model.EmptyStateText;
        return
        [
            new ButtonBinder(View.BackButton, Model.BackButton),
            new ValueBinder<string?>(Model.RatingTimer, View.RatingTimer.ShowOrHide),
            new BoolBinder(Model.LoadingStateVisibility, View.LoadingState),
            new BoolBinder(Model.EmptyStateVisibility, View.EmptyState),
            new BoolBinder(Model.ActiveStateVisibility, View.ActiveState),
            new ViewBinder<FlightRatingCardModel, FlightRatingCardView, FlightRatingCardViewModel>(Model.RatingCards, View.RatingCards),
            new ViewBinder<RatingRewardCardModel, RatingRewardCard, RatingRewardCardViewModel>(Model.RatingRewardCards, View.RatingRewardCards),
            new ObservableBinder<int>(Model.RatingCardsScroll, View.ActiveState.Scroll.ScrollTo),
        ];
    }
}
