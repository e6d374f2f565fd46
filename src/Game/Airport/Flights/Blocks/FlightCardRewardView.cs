namespace Ostrevia.Game;

/// <summary>
/// Shows what a flight pays: coins, experience, tokens, and one box for everything else. Nothing in the game uses this model and its view at
/// present.
/// </summary>
public sealed class FlightCardRewardModel(IBuffSystem buffs, IMessageService messages)
{
    public ObservableValue<IReadOnlyList<TicketFigure>> Rewards { get; } = new([]);

    /// <param name="onBoxClicked">is called when the player has tapped the box, with all items and the view of the box</param>
    public void SetupRewards(IReadOnlyList<DropItem> items, Action<IReadOnlyList<DropItem>, View>? onBoxClicked)
    {
        int[] shownTags = [GameConst.MONEY_TAG_ID, GameConst.EXPERIENCE_TAG_ID, GameConst.EVENT_TOKEN_TAG_ID];
        List<TicketFigure> figures =
        [
            .. from tag in shownTags
               from item in items
               where item.GameItem.HasTag(tag)
               select Figure(item, buffs.WithExperienceBoost(item).Count),
        ];
        if (figures.Count < items.Count) figures.Add(new(Assets.Picture(PossibleRewardsModel.BoxIcon), "?", box => onBoxClicked?.Invoke(items, box)));
        Rewards.Value = figures;
    }

    TicketFigure Figure(DropItem item, int count) => new(
        item.GameItem.GetPicture(),
        count.Grouped(),
        figure => messages.Explain(item.GameItem, figure),
        count == item.Count ? FigureMood.Usual : FigureMood.Improved);
}

public sealed class FlightCardRewardView : Column
{
    public readonly TicketFigureRow Rewards = new(areRewards: true);

    public FlightCardRewardView()
    {
        Stretch = true;
        Add(Labels.Second(GameConst.KEY_REWARD), Rewards);
    }
}

public sealed class FlightCardRewardViewModel : ZCViewBinder<FlightCardRewardModel, FlightCardRewardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [new ValueBinder<IReadOnlyList<TicketFigure>>(Model.Rewards, View.Rewards.Show)];
}
