/*
 * Lays out the sheet with the order, the board with the title, the arrows and the rating panel,
 * and binds them to the model. The constructor nests the parts: the paper and the board form the
 * sheet, and the sheet stands between the arrows. Center and Bottom are mere position marks, which
 * the model reads to aim the camera. The binder class connects observables and buttons to the
 * public fields, and calls ShowRating when the rating opens or closes.
 */
namespace Ostrevia.Game;

/// <summary>Shows an order on a sheet of paper in the lower half of the screen. The building stays visible above the sheet.</summary>
public sealed class CommercialBuildingWithOrderWindow : WindowView
{
    /// <summary>
    /// The board overlaps the top 36 units of the paper. MakePaper and the padding of the sheet
    /// both count on BoardOverlap, so the overlap can be changed here alone.
    /// </summary>
    const float PaperWidth = 1160, RatingWidth = 540, Margin = 20, BoardHeight = 92, BoardOverlap = 36;

    public readonly Label BuildingName = new("", Boards.Title) { Narrows = true, Grow = 1 };
    public readonly Stars Stars = new(40);
    public readonly Button StartsButton;
    public readonly Button RatingButton = new(new Image(Assets.Picture("IconsClean/Ico_Rating")) { Size = new(56), Tint = Palette.Amber });
    public readonly Button AdditionalCloseButton = Buttons.Close();
    public readonly Button LeftButton = Buttons.Round(ButtonColour.Blue, "symbol_caret_left", 64);
    public readonly Button RightButton = Buttons.Round(ButtonColour.Blue, "symbol_caret_right", 64);
    public readonly ProgressBar Progress = new(BarColour.Amber) { Grow = 1 };
    public readonly Fact Timer = new("thing_time", "text_time_left");
    public readonly RequiredElementRow RequiredElements = new(zoom: 0.8f);
    public readonly BuildingWindowRewardBlockView RewardBlock = new(GameConst.KEY_REWARD, iconSize: 60, gap: 12); // small, so that a race's medals fit, too
    public readonly CommercialBuildingBonusPanelView BonusPanel = new() { Width = 270 };
    public readonly TextButton CompleteButton = Buttons.Orange("btn_complete");
    public readonly TextButton GetItemsButton = Buttons.Blue("btn_get_items");
    public readonly UIAnimationShine CompleteButtonAnimation, GetItemsButtonAnimation;
    public readonly Box MainButton;
    /// <summary>
    /// Stands at 0.72 of the height, while Bottom stands at the middle. The distance between these
    /// two marks decides how far above the middle of the screen the building appears.
    /// </summary>
    public readonly View Center = new() { At = new(0.5f, 0.72f), Size = new(1) };
    public readonly View Bottom = new() { At = Corner.Middle, Size = new(1) };

    public readonly FlightCardRatingStateView RatingStateView = new(listHeight: 740)
    {
        At = Corner.BottomRight, Position = new(-Margin, Margin), Width = RatingWidth, Floats = true, Active = false,
    };

    readonly Box _sheetPlace;
    readonly SlideInShowAnimationComponent _ratingSlide;

    public CommercialBuildingWithOrderWindow() : base(Frames.Panel())
    {
        StartsButton = new(Stars);
        CompleteButtonAnimation = new(CompleteButton);
        GetItemsButtonAnimation = new(GetItemsButton);
        // The order matters: the binder of CanComplete picks a child by index, 0 for completing
        // and 1 for getting items.
        MainButton = new(CompleteButton, GetItemsButton) { Stretch = true };
        _ratingSlide = new(RatingStateView, duration: 0.3f);

        // The top padding of 92 - 36 = 56 leaves the board room above the paper, so that only its
        // lower 36 units cover the paper.
        var sheet = new Box(MakePaper(), MakeBoard()) { Padding = new(18, BoardHeight - BoardOverlap, 18, 0) };
        _sheetPlace = new(new Row(LeftButton, sheet, RightButton)) { Inset = 0, Floats = true, Align = Corner.Bottom };
        Center.Floats = true;
        Bottom.Floats = true;
        Body.Add(Center, Bottom, _sheetPlace, RatingStateView);
    }

    /// <summary>Moves the sheet aside for the rating, or back.</summary>
    public void ShowRating(bool isShown)
    {
        // The rating must be active before it slides in, but may be switched off only after it has
        // slid out. Hiding therefore passes the change of layout as a callback, or the panel would
        // vanish without its animation.
        if (isShown)
        {
            MakeRoomForRating(true);
            _ratingSlide.Show();
        }
        else _ratingSlide.Hide(() => MakeRoomForRating(false));
    }

    void MakeRoomForRating(bool isShown)
    {
        RatingStateView.Active = isShown;
        // The open rating takes 540 + 20 = 560 units on the right, its width plus its margin, so
        // the sheet is centred in what is left. The bottom margin of 20 applies in both states.
        _sheetPlace.Padding = new(0, 0, isShown ? RatingWidth + Margin : 0, Margin);
    }

    /// <summary>
    /// Spans the whole width of the sheet through its anchors and hangs from the top edge. It
    /// floats, so it takes no room in the layout, and the sheet and the paper have to keep that
    /// room free by their padding.
    /// </summary>
    Row MakeBoard() => new(StartsButton, BuildingName, new Row(RatingButton, AdditionalCloseButton) { Width = 194, Spacing = 24, Align = Corner.Right })
    {
        AnchorMin = Corner.TopLeft,
        AnchorMax = Corner.TopRight,
        Pivot = Corner.Top,
        Height = BoardHeight,
        Floats = true,
        Solid = true,
        Surface = Boards.Popup,
        Padding = new(28, 0, 18, 6),
        Spacing = 16,
    };

    Row MakePaper()
    {
        var needs = new Column(Labels.Value("text_contract"), RequiredElements) { Spacing = 14, Stretch = true, Width = 400 };
        RewardBlock.Grow = 1;
        MainButton.Grow = 1;
        // The row of the timer takes the width of the needs, 400, and both lower rows have a
        // spacing of 28. The main button thus begins exactly below the reward block. Change these
        // values together.
        var order = new Column(
            new Row(Labels.Second("text_contracts_completed"), Progress) { Spacing = 16 },
            new Row(needs, RewardBlock) { Spacing = 28, Align = Corner.TopLeft, Grow = 1 },
            new Row(new Row(Timer) { Width = needs.Width }, MainButton) { Spacing = 28 })
        {
            Spacing = 14, Stretch = true, Grow = 1,
        };
        // The upper padding of 36 + 24 = 60 covers the part hidden by the board and leaves 24
        // units of free paper below it.
        return new(order, BonusPanel)
        {
            Surface = Backgrounds.Paper(), Width = PaperWidth, Padding = new(32, BoardOverlap + 24, 32, 28), Spacing = 32, Stretch = true, Solid = true,
        };
    }
}

public sealed class CommercialBuildingWithOrderWindowViewModel : ZCViewBinder<CommercialBuildingWithOrderWindowModel, CommercialBuildingWithOrderWindow>
{
    /// <summary>
    /// The three rectangle binders hand places on the screen to the model: two for aiming the
    /// camera, and the main button as the target of the guiding arrow. The bonus panel has two
    /// binders because its rows and its sums are separate observables.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View.AdditionalCloseButton, Model.CloseReceiver),
        new ButtonBinder(View.StartsButton, Model.StartsButton),
        new ButtonBinder(View.RatingButton, Model.RatingButton),
        new ButtonBinder(View.LeftButton, Model.LeftButton),
        new ButtonBinder(View.RightButton, Model.RightButton),
        new ButtonBinder(View.CompleteButton, Model.CompleteButton),
        new ButtonBinder(View.GetItemsButton, Model.GetItemsButton),
        new AnimatedWhileBinder(Model.GetItemsButtonAnimation, View.GetItemsButtonAnimation),
        new UiViewRectTransformBinder(Model.CenterRect, View.Center),
        new UiViewRectTransformBinder(Model.BottomRect, View.Bottom),
        new UiViewRectTransformBinder(Model.ButtonRectTransformProvider, View.MainButton),
        new StringBinder(Model.Title, View.BuildingName),
        new IntBinder(Model.StarsOn, stars => View.Stars.Count = stars),
        new ValueBinder<(int Done, int All)>(Model.Progress, points => View.Progress.Show(points.Done, points.All)),
        new StringBinder(Model.Timer, View.Timer.Value),
        new BoolBinder(Model.ArrowsVisibility, View.LeftButton, View.RightButton),
        new ValueBinder<bool>(Model.CanComplete, can => View.MainButton.ShowOnly(can ? 0 : 1)),
        View.RequiredElements.BinderOf(Model.RequiredElementsPool),
        new BuildingWindowRewardBlockViewModel().Setup(Model.RewardBlock, View.RewardBlock),
        View.BonusPanel.BinderOfItems(Model.BonusPanel),
        View.BonusPanel.BinderOfTotals(Model.BonusPanel),
        new ValueBinder<bool>(Model.RatingStateModel.IsShown, View.ShowRating),
        new FlightCardRatingStateViewModel().Setup(Model.RatingStateModel, View.RatingStateView),
    ];
}
