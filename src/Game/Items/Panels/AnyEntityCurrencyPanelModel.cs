namespace Ostrevia.Game;

/// <summary>The services that the counters of items need.</summary>
public sealed record PanelSources(
    IDb Db,
    IInventoryService Inventory,
    IInventoryEventsDispatcher InventoryEvents,
    ICityParams City,
    ILocalizationService Texts,
    ITimeService Time,
    IMessageService Messages,
    IWindowQueueController Windows);

/// <summary>A counter that shows how much the player has of an item.</summary>
public class AnyEntityCurrencyPanelModel(int item, PanelSources sources) : CurrencyPanelModel
{
    public int EntityId => item;

    /// <summary>The city's limit for the item; null when there is none.</summary>
    public Func<int>? Maximum { get; init; }

    /// <summary>Whether a bar shows the amount as a share of the limit.</summary>
    public bool HasBar { get; init; }

    /// <summary>
    /// Returns the seconds until the next unit comes, for a tank that fills by itself. The counter shows them while the tank is not full.
    /// </summary>
    public Func<long>? SecondsToNext { get; init; }

    protected PanelSources Sources => sources;
    protected int Count => sources.Inventory.GetItemCount(item);

    public override void Subscribe()
    {
        sources.InventoryEvents.OnInventoryLoaded += ShowAll;
        sources.InventoryEvents.OnItemCountChanged += OnItemCountChanged;
        sources.City.LimitChanged += OnLimitChanged;
        if (SecondsToNext is not null) sources.Time.OnPerSecondUpdate += ShowTimer;
        ShowAll();
    }

    public override void Unsubscribe()
    {
        sources.InventoryEvents.OnInventoryLoaded -= ShowAll;
        sources.InventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        sources.City.LimitChanged -= OnLimitChanged;
        if (SecondsToNext is not null) sources.Time.OnPerSecondUpdate -= ShowTimer;
    }

    protected virtual void OnItemCountChanged(Entity changed)
    {
        if (changed.Id == item) ShowCount();
    }

    protected void ShowCount() => Show(Count);

    protected virtual void Show(int count)
    {
        Text.Value = sources.Texts.LocalizeCount(count);
        if (Maximum?.Invoke() is not { } limit) return;

        Limit.Value = $"/{sources.Texts.LocalizeCount(limit)}";
        if (HasBar) Progress.Value = limit > 0 ? (float)count / limit : 0;
        ShowTimer();
    }

    void ShowTimer() => Timer.Value = SecondsToNext is not null && Count < Maximum?.Invoke() ? sources.Texts.LocalizeTime(SecondsToNext()).Trim() : "";

    /// <summary>
    /// Shows the icon and the count. Nothing happens before the game data has loaded, since the counters of the main screen are created
    /// earlier. They are filled when the inventory has loaded.
    /// </summary>
    void ShowAll()
    {
        if (sources.Db.GetEntitiesById(item) is not { } entity) return;
        Icon.Value = entity.GetPicture();
        ShowCount();
    }

    void OnLimitChanged(int parameter)
    {
        if (Maximum is not null) ShowCount();
    }
}

/// <summary>
/// A counter that follows flying icons. What the player has won is counted when its icons arrive, or after a while if no icon comes. When he
/// spends something, even another item, the counter shows the real amount at once.
/// </summary>
public sealed class AnyEntityCurrencyPanelWithAnimationModel(int item, PanelSources sources)
    : AnyEntityCurrencyPanelModel(item, sources), IListener<DropAnimationMessage>
{
    int _shown, _wait;

    public override void Subscribe()
    {
        base.Subscribe();
        Sources.InventoryEvents.OnItemChanged += OnItemChanged;
        Sources.Time.OnPerSecondUpdate += Wait;
        Sources.Messages.AddListener(this);
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        Sources.InventoryEvents.OnItemChanged -= OnItemChanged;
        Sources.Time.OnPerSecondUpdate -= Wait;
        Sources.Messages.RemoveListener(this);
    }

    public void ReceiveMessage(DropAnimationMessage message)
    {
        if (message.DropInfo.DropEntity?.Id != EntityId) return;
        _wait = GameConst.DELAY_OF_UPDATE_FOR_DROP;

        // Citizens have a limit but no bar. All of them are counted when the first icon arrives.
        if (Maximum is not null && !HasBar) ShowCount();
        else CountUp(message.DropInfo.Count);
    }

    protected override void OnItemCountChanged(Entity changed) { }

    protected override void Show(int count)
    {
        _shown = count;
        base.Show(count);
    }

    void OnItemChanged(Entity changed, int change, IFlowContext? context)
    {
        _wait = GameConst.DELAY_OF_UPDATE_FOR_DROP;
        if (change < 0) ShowCount();

        // No icons fly for the fuel that comes into the tanks by itself.
        else if (context is ClaimDropFuelGeneration && changed.Id == EntityId) CountUp(change);
    }

    void CountUp(int amount) => Show((int)Math.Min((long)_shown + amount, Count));

    /// <summary>
    /// Counts down the seconds for which the counter waits for icons, and then shows the real count. The countdown stops during a reward scene,
    /// since the icons of the scene fly only when the player claims the reward.
    /// </summary>
    void Wait()
    {
        if (_shown == Count || Sources.Windows.GetWindowModel<RewardSceneModel>() is not null) return;
        if (--_wait < 0) ShowCount();
    }
}
