namespace Ostrevia.Game;

/// <summary>
/// Shows what the player gets from the production of a building, for an order, or from a guest. Items that he gets each time stand in a row.
/// Usually, items that he gets only by chance are in a gift box.
/// </summary>
public sealed class BuildingWindowRewardBlockModel(ILocalizationService texts, IMessageService messages)
{
    public ObservableBool BlockVisibility { get; } = new();
    public ObservableCollection<RewardElementModel> RewardItemCollection { get; } = new();
    public ObservableBool PossibleRewardVisibility { get; } = new();
    public UIViewButtonReceiver PossibleRewardButton { get; } = new();

    /// <summary>Whether the gift box has its info mark. The mark is hidden while the contents of the box are shown.</summary>
    public ObservableBool InfoButtonVisibility { get; } = new(true);

    /// <summary>How long the production takes. An empty text hides the time.</summary>
    public ObservableString Timer { get; } = new();

    /// <param name="getExtra">how much bonuses and boosts add to an item; this gain stands in green behind the plain count</param>
    public void Show(IReadOnlyList<DropItem> drop, Func<DropItem, int>? getExtra = null) =>
        Show([.. drop.Where(item => item.IsCertain)], [.. drop.Where(item => !item.IsCertain)], getExtra);

    /// <param name="inRow">the items that stand in a row; several lines of the same item become one sum</param>
    /// <param name="inBox">the items that the gift box lists; there is no box without them</param>
    public void Show(IReadOnlyList<DropItem> inRow, IReadOnlyList<DropItem> inBox, Func<DropItem, int>? getExtra = null)
    {
        RewardItemCollection.Clear();
        foreach (var same in inRow.GroupBy(item => item.GameItem))
        {
            var element = new RewardElementModel().Setup(same.Key, same.Sum(item => item.Count), texts, messages);
            if (getExtra is not null && same.Sum(getExtra) is var extra and not 0) element.Count.Value += InlineValues.DescribeGain(extra);
            RewardItemCollection.Add(element);
        }

        BlockVisibility.Value = RewardItemCollection.CollectionElements.Count > 0;
        PossibleRewardVisibility.Value = inBox.Count > 0;
        PossibleRewardButton.Setup(box =>
        {
            InfoButtonVisibility.Value = false;
            messages.SendMessage(new PossibleRewardsMessage(inBox, box.ScreenBounds, () => InfoButtonVisibility.Value = true));
        });
    }
}

public sealed class BuildingWindowRewardBlockView : Column
{
    public readonly RewardRow RewardItems;
    public readonly RewardElementView PossibleReward;
    public readonly Fact Timer = new("thing_time", "text_production");

    public BuildingWindowRewardBlockView(string captionKey = "text_building_generates", float iconSize = 76, float gap = 28)
    {
        RewardItems = new(iconSize) { Spacing = gap };
        PossibleReward = new(iconSize);
        Spacing = 8;
        Stretch = true;
        PossibleReward.Icon.Picture = Assets.Picture(PossibleRewardsModel.BoxIcon);
        PossibleReward.Count.Text = "?";
        var well = new Row(RewardItems, PossibleReward)
        {
            Surface = Backgrounds.Well(), Padding = new(16, 14, 16, 10), Spacing = gap, Align = Corner.Middle, Grow = 1,
        };
        Add(Labels.Value(captionKey), well, Timer);
    }
}

public sealed class BuildingWindowRewardBlockViewModel : ZCViewBinder<BuildingWindowRewardBlockModel, BuildingWindowRewardBlockView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        View.RewardItems.BinderOf(Model.RewardItemCollection),
        new BoolBinder(Model.BlockVisibility, View),
        new BoolBinder(Model.PossibleRewardVisibility, View.PossibleReward),
        new ButtonBinder(View.PossibleReward, Model.PossibleRewardButton),
        new BoolBinder(Model.InfoButtonVisibility, View.PossibleReward.Info),
        new ValueBinder<string?>(Model.Timer, View.Timer.ShowOrHide),
    ];
}
