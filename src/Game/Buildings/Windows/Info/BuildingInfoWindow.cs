/*
 * Lays out the window that the building models share, and binds a model to it. The constructor
 * builds a left and a right column once. ShowRightPart later changes the width and moves the timer
 * block and the action button between the columns. The view model joins the parts of a
 * BuildingInfoModel to the views, so a model never touches the layout itself: it sets
 * RightPartVisibility, and the binder passes that value to ShowRightPart.
 */
namespace Ostrevia.Game;

/// <summary>Shows the building on the left. A right part, which can be hidden, shows what the building does or could become.</summary>
public sealed class BuildingInfoWindow : WindowView
{
    public const float RightWidth = 520;

    /// <summary>
    /// Widths of the body without and with the right part. With it, 1220 - 520 - 40 (the spacing of
    /// the row) leaves 660 for the left part, which is narrower than the 800 it has alone.
    /// </summary>
    const float Narrow = 800, Wide = 1220, Gap = 20;

    public readonly BuildingDescriptionView BuildingDescription = new();
    public readonly UIViewRequiredCondition NoRoad = new("shield_no_road", "text_production_needs_road");
    public readonly TextButton UpgradeButton = Buttons.Blue();
    public readonly MapButtonsView MapButtons = new();
    public readonly BuildingWindowNextLevelDescriptionView NextLevelDescription = new();
    public readonly BuildingWindowImprovementsBlockView Improvements = new();
    public readonly WorkBlockView Work = new() { Grow = 1 };
    public readonly BuildingWindowRewardBlockView RewardBlock = new() { Grow = 1 };
    public readonly BuildingWindowRequirementsBlockView RequirementsBlock = new();
    public readonly BuildingWindowConstructionTimerBlockView TimerBlock = new();
    public readonly BoosterBlockView Booster = new();
    public readonly TextButton ActionButton = Buttons.Blue();

    readonly Column _leftBlocks, _rightBlocks, _leftPart, _rightPart;

    public BuildingInfoWindow() : base(Frames.PaperPanel())
    {
        _leftBlocks = new(BuildingDescription, NoRoad) { Spacing = Gap, Grow = 1, Stretch = true };
        // TimerBlock and ActionButton are in neither column here, because ShowRightPart places
        // them.
        _rightBlocks = new(NextLevelDescription, Improvements, Work, RewardBlock, RequirementsBlock, Booster) { Spacing = Gap, Grow = 1, Stretch = true };
        _leftPart = new(_leftBlocks, UpgradeButton, MapButtons) { Spacing = Gap, Grow = 1, Stretch = true };
        _rightPart = new(_rightBlocks) { Spacing = 24, Width = RightWidth, Stretch = true };
        Body.Add(new Row(_leftPart, _rightPart) { Spacing = 40, Stretch = true });
        // Must follow the creation of all four columns. It gives the timer block and the action
        // button their first place, before a model is bound.
        ShowRightPart(false);
    }

    /// <summary>
    /// Shows or hides the right part. The construction time and the action button stand at its foot. While the right part is hidden, they stand
    /// at the foot of the left part.
    /// </summary>
    public void ShowRightPart(bool isShown)
    {
        // Both views are added again at each call, so this relies on Add moving a view that
        // already stands in a column. When shown, the timer follows Booster and the button follows
        // _rightBlocks. When hidden, they follow NoRoad and MapButtons.
        _rightPart.Active = isShown;
        Body.Width = isShown ? Wide : Narrow;
        (isShown ? _rightBlocks : _leftBlocks).Add(TimerBlock);
        (isShown ? _rightPart : _leftPart).Add(ActionButton);
    }
}

public sealed class BuildingInfoViewModel : ZCViewBinder<BuildingInfoModel, BuildingInfoWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Set in both cases, since the shared view may still have the state of an earlier model.
        // It is read once, so a model must have its booster before the binders are created.
        View.Booster.Active = Model.Booster is not null;
        // A model without a booster adds an empty array here, so no binder is made for it.
        return
        [
            new StringBinder(Model.BuildingDescription.BuildingName, View.Title),
            new BuildingDescriptionViewModel().Setup(Model.BuildingDescription, View.BuildingDescription),
            new BoolBinder(Model.NoRoadVisibility, View.NoRoad),
            new ButtonBlockViewModel().Setup(Model.UpgradeButton, View.UpgradeButton),
            new MapButtonsViewModel().Setup(Model.MapButtons, View.MapButtons),
            new ValueBinder<bool>(Model.RightPartVisibility, View.ShowRightPart),
            new BuildingWindowNextLevelDescriptionViewModel().Setup(Model.NextLevelDescription, View.NextLevelDescription),
            new BuildingWindowImprovementsBlockViewModel().Setup(Model.Improvements, View.Improvements),
            new WorkBlockViewModel().Setup(Model.Work, View.Work),
            new BuildingWindowRewardBlockViewModel().Setup(Model.RewardBlock, View.RewardBlock),
            new BuildingWindowRequirementsBlockViewModel().Setup(Model.RequirementsBlock, View.RequirementsBlock),
            new BuildingWindowConstructionTimerBlockViewModel().Setup(Model.TimerBlock, View.TimerBlock),
            .. Model.Booster is { } booster ? [new BoosterBlockViewModel().Setup(booster, View.Booster)] : (IZCBinder[])[],
            new ButtonBlockViewModel().Setup(Model.ButtonBlock, View.ActionButton),
        ];
    }
}
