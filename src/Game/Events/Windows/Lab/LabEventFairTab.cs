/*
 * Offers the goods of an event for exchange and shows the levels of its pass beside them. The
 * model turns the exchange list into slots and the reward groups of the pass into levels; the view
 * lays both out, and the view model binds them. Between Subscribe and Unsubscribe, a change of the
 * pass's token count refreshes the levels. That leaves the scroll position alone: UpdateScroll
 * sets it from the states of the levels, so they should be refreshed first.
 */
namespace Ostrevia.Game;

/// <summary>The laboratory, where the player gets tokens for goods or for money. A bar shows how far his tokens reach in the pass.</summary>
public sealed class LabEventFairTabModel : ISubscribing
{
    readonly IBattlePass? _pass;
    /// <summary>
    /// Kept in a field, because Unsubscribe must remove the same observer that Subscribe added.
    /// </summary>
    readonly IntZCObserver _onTokens;

    public LabEventFairTabModel(LabFair fair, IBattlePass? pass, Action onRedirectToBattlePass, LabFairServices services)
    {
        _pass = pass;
        _onTokens = new(_ => RefreshProgressBar());
        foreach (var offer in ReadOffers(fair.GameEvent.EventEntity, services.Db)) Slots.Add(new(offer, fair, services));
        // The slots need no pass. Without one the bar has no levels, and UpdateScroll gives 0.
        if (pass is null) return;

        var levels = pass.RewardGroups;
        // UpdateScroll relies on this descending order. With 10 levels of which the lowest 3 are
        // claimed, 7 are left, and it picks position 6, the fourth level from below.
        for (int i = levels.Count - 1; i >= 0; i--)
            ProgressBar.Add(new(pass, i, onRedirectToBattlePass, services.Texts));
    }

    public ObservableCollection<LabEventFairTabSlotModel> Slots { get; } = new();

    /// <summary>The levels of the pass, the highest first.</summary>
    public ObservableCollection<LabEventFairProgressSliderModel> ProgressBar { get; } = new();

    public AnnoyingInt ProgressBarScroll { get; } = new();

    public void Subscribe() => _pass?.TokenCount.AddObserver(_onTokens);

    public void Unsubscribe() => _pass?.TokenCount.RemoveObserver(_onTokens);

    public void RefreshProgressBar()
    {
        foreach (var level in ProgressBar.CollectionElements) level.Refresh();
    }

    /// <summary>Scrolls to the lowest level that was not collected. The player can claim it, or reaches it next.</summary>
    public void UpdateScroll() => ProgressBarScroll.Value =
        Math.Max(0, ProgressBar.CollectionElements.Count(level => level.IconState.Value is not IconStateType.RewardClaimed) - 1);

    /// <summary>
    /// Joins each exchange item to the store entry with the same id, which supplies the price. An
    /// event without exchange data gives no offers and no log line; one without a pass token gives
    /// none and logs an error.
    /// </summary>
    static IEnumerable<LabFairOffer> ReadOffers(Entity gameEvent, IDb db)
    {
        if (gameEvent.Get<CurrencyExchangeMetaBeh>() is not { } exchange) yield break;
        if (gameEvent.Get<BattlePassPageMetaBeh>()?.CurrencyItem is not { } token)
        {
            Log.Error($"gameEvent {gameEvent.Id} token is null");
            yield break;
        }

        foreach (var item in exchange.Items)
        {
            // item.Count becomes the tokens gained, sale.Count the price. An item without a store
            // entry or currency is logged and skipped, and the others are kept.
            if (db.GetStorePageItem(item.CurrencyEntity.Id) is { CurrencyGameItem: { } currency } sale)
                yield return new(item.CurrencyEntity, token, item.Count, currency, sale.Count);
            else
                Log.Error($"no {item.CurrencyEntity.Id} in shop bd");
        }
    }
}

public sealed class LabEventFairTabView : Row
{
    const int SlotsInRow = 3;
    const float BarWidth = 400, LeastBarHeight = 300;

    public readonly PoolViewProvider<LabEventFairTabSlotView> Slots;
    public readonly PoolViewProvider<LabEventFairProgressSliderView> ProgressBar;
    public readonly RowList Levels;

    public LabEventFairTabView()
    {
        Spacing = 22;
        Stretch = true;
        var slots = new Grid { Columns = SlotsInRow, CellSize = new(432, 352), Spacing = new(18) };
        var levels = new Column { Stretch = true };
        Slots = new(slots, () => new());
        ProgressBar = new(levels, () => new());
        Levels = new(levels, float.PositiveInfinity) { Height = LeastBarHeight, Grow = 1 };
        Levels.Scroll.ElementsBefore = 3;

        var goods = Sheet("text_event_science_desc_1", new Box(slots) { Grow = 1 });
        goods.Grow = 1;
        var bar = Sheet("text_event_science_desc_2", Levels);
        bar.Width = BarWidth;
        bar.Padding = new(24, 24, 40, 24);
        Add(goods, bar);
    }

    /// <summary>
    /// Gives both halves the same paper and heading. The caller sets the width or growth
    /// afterwards.
    /// </summary>
    static Column Sheet(string headingKey, View content) =>
        new(Labels.Heading(headingKey, TextAlign.Centre), content) { Surface = Backgrounds.Paper(30), Padding = 24, Spacing = 16, Stretch = true };
}

public sealed class LabEventFairTabViewModel : ZCViewBinder<LabEventFairTabModel, LabEventFairTabView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<LabEventFairTabSlotModel, LabEventFairTabSlotView, LabEventFairTabSlotViewModel>(Model.Slots, View.Slots),
        new ViewBinder<LabEventFairProgressSliderModel, LabEventFairProgressSliderView, LabEventFairProgressSliderViewModel>(
            Model.ProgressBar, View.ProgressBar),
        new IntBinder(Model.ProgressBarScroll, View.Levels.Scroll.ScrollTo),
    ];
}
