/*
 * Shows one level of a pass as an icon with its price and a piece of an upright bar. The model
 * works out progress and state from the pass, but only when Refresh is called; it does not listen
 * to the pass itself. The view binder carries changes of these two values into the view and passes
 * clicks and animations on. Adjacent levels join up because each piece starts at the price of the
 * level before.
 */
namespace Ostrevia.Game;

/// <summary>
/// The first two states count as reached. In the view, the last one differs from RewardNotReady
/// only in the surface of the icon.
/// </summary>
public enum IconStateType { RewardClaimed, RewardReadyToClaim, RewardNotReady, RewardLastNotReady }

/// <summary>A level of the pass on the upright bar of the laboratory.</summary>
public sealed class LabEventFairProgressSliderModel
{
    readonly IBattlePass _pass;
    readonly BattlePassRewardGroup _level;
    /// <summary>
    /// The number of tokens at which this level's piece of the bar begins, 0 for the first level.
    /// </summary>
    readonly int _previousPrice;

    /// <param name="index">the index among the levels of the pass</param>
    public LabEventFairProgressSliderModel(IBattlePass pass, int index, Action onIconClick, ILocalizationService texts)
    {
        _pass = pass;
        _level = pass.RewardGroups[index];
        _previousPrice = index > 0 ? pass.RewardGroups[index - 1].Price : 0;
        SliderVisibility = index > 0;
        TokenCount = texts.LocalizeCount(_level.Price);
        IconButton.Setup(onIconClick);
        // Needs the level and the previous price set above. The state starts as RewardNotReady, so
        // a level that can already be claimed plays its animation here too.
        Refresh();
    }

    /// <summary>Whether there is a piece of the bar below the level. The lowest level has none.</summary>
    public bool SliderVisibility { get; }

    public string TokenCount { get; }
    public Picture? TokenIcon => _pass.TokenEntity.GetPicture();
    /// <summary>
    /// False sorts before true, so a premium reward is shown only when the level has no free one.
    /// </summary>
    public Picture? RewardIcon => _level.Rewards.MinBy(reward => reward.Premium)?.GoodsGameItem.GetPicture();

    /// <summary>The part of the way from the previous level to this level that the player has covered with his tokens, from 0 to 1.</summary>
    public ObservableFloat Progress { get; } = new();

    public ObservableValue<IconStateType> IconState { get; } = new(IconStateType.RewardNotReady);
    public UIViewButtonReceiver IconButton { get; } = new();
    public UIAnimationProvider IconAnimation { get; } = new();
    public bool IsReached => IconState.Value is IconStateType.RewardClaimed or IconStateType.RewardReadyToClaim;

    /// <summary>
    /// Has to be called after the tokens or the collected rewards change, otherwise the row keeps
    /// its old state.
    /// </summary>
    public void Refresh()
    {
        int tokens = _pass.TokenCount.Value;
        // Read before IconState is overwritten, since the animation below depends on the change
        // between the two.
        bool wasReached = IsReached;
        // With a previous price of 10 and a price of 30, 20 tokens give 0.5.
        Progress.Value = ProgressSliderModel.PartOfWay(tokens, _previousPrice, _level.Price);
        IconState.Value = GetState(tokens);
        // Plays only on the step from not reached to claimable. A level that goes straight to
        // claimed, or stays claimable, does not play it.
        if (!wasReached && IconState.Value is IconStateType.RewardReadyToClaim) IconAnimation.AnimationShow();
    }

    IconStateType GetState(int tokens)
    {
        // Comes before the price check, because a claimed level usually still has enough tokens
        // and would otherwise look claimable again.
        if (_pass.IsRewardsCollected(_level.SortNumber)) return IconStateType.RewardClaimed;
        if (tokens >= _level.Price) return IconStateType.RewardReadyToClaim;
        // Only the last level of the pass gets the special look, and only until it is reached.
        return _level == _pass.RewardGroups[^1] ? IconStateType.RewardLastNotReady : IconStateType.RewardNotReady;
    }
}

/// <summary>
/// Shows the free reward of a level, and how many tokens the level needs. Below them is the piece of the bar that leads to the level.
/// </summary>
public sealed class LabEventFairProgressSliderView : Column
{
    const float IconSize = 96, PieceHeight = 48, PieceWidth = 18, Indent = 44;

    public readonly Button IconButton;

    readonly Image _reward = new() { Size = new(68) };
    readonly Image _tokenIcon = new() { Size = new(40) };
    readonly Label _tokenCount = Labels.Value();
    readonly View _done = new DoneMark();
    readonly Image _fill = new(Marks.Word) { KeepsProportions = false, At = Corner.Bottom, Width = PieceWidth, Tint = GameConst.MainOrangeColor };
    readonly View _piece = new() { Height = PieceHeight };

    public LabEventFairProgressSliderView()
    {
        Stretch = true;
        _done.At = Corner.TopRight;
        _done.Position = new(20, 0);
        IconButton = new(_reward, _done) { Size = new(IconSize) };
        // Wraps the button, so it has to be created after it.
        IconAnimation = new(IconButton);
        var track = new Image(Marks.Word) { KeepsProportions = false, At = Corner.Bottom, Size = new(PieceWidth, PieceHeight), Tint = Palette.SecondOnDark };
        // This frame repeats the indent and width of the icon, which keeps the bar in line with
        // it. The fill is added after the track so that it lies on top.
        _piece.Add(new View { At = Corner.Left, Position = new(Indent, 0), Size = new(IconSize, PieceHeight) }).Add(track, _fill);
        var price = new Row(_tokenIcon, _tokenCount) { Spacing = 8 };
        Add(new Row(IconButton, price) { Spacing = 36, Padding = new(Indent, 0, 0, 0) }, _piece);
    }

    public UIAnimationBubble IconAnimation { get; }

    public float Progress
    {
        set
        {
            // A small part is raised to half the bar's width to stay visible: 0.1 gives 4.8, which
            // becomes 9, while 0.5 gives 24.
            _fill.Height = MathF.Max(PieceHeight * value, PieceWidth / 2);
            // Without this, the minimum height would show a stub of fill at zero progress.
            _fill.Active = value > 0;
        }
    }

    /// <summary>
    /// Sets everything except the progress, which has its own binder.
    /// </summary>
    public void Show(LabEventFairProgressSliderModel level)
    {
        var state = level.IconState.Value;
        _reward.Picture = level.RewardIcon;
        _reward.Opacity = state is IconStateType.RewardClaimed ? 0.6f : 1;
        _tokenIcon.Picture = level.TokenIcon;
        _tokenCount.Text = level.TokenCount;
        _piece.Active = level.SliderVisibility;
        _done.Active = state is IconStateType.RewardClaimed;
        // A claimed level shares the plain surface with one that is not ready; its mark and the
        // paler picture tell them apart.
        IconButton.Surface = state switch
        {
            IconStateType.RewardReadyToClaim => Backgrounds.Amber(24),
            IconStateType.RewardLastNotReady => Festive.Card(FestiveColour.Magenta),
            _ => Backgrounds.Well(24),
        };
    }
}

public sealed class LabEventFairProgressSliderViewModel : ZCViewBinder<LabEventFairProgressSliderModel, LabEventFairProgressSliderView>
{
    /// <summary>
    /// A new state redraws the whole row from the model. Progress is bound separately because
    /// tokens can move the bar without changing the state.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<IconStateType>(Model.IconState, _ => View.Show(Model)),
        new ValueBinder<float>(Model.Progress, part => View.Progress = part),
        new ButtonBinder(View.IconButton, Model.IconButton),
        new UIAnimationBinder(Model.IconAnimation, View.IconAnimation),
    ];
}
