namespace Ostrevia.Game;

/// <summary>The player lacks items for something: offers ways to get them.</summary>
/// <param name="Items">all that is needed, or just what is missing</param>
/// <param name="AllBuyAction">when nothing is missing any more: mostly what the player wanted to do</param>
/// <param name="OnRedirectFromInfoButton">the player goes to look for an item: mostly closes the window that has asked</param>
public sealed record ItemShortageMessage(IReadOnlyList<IInventoryItem> Items, Action? AllBuyAction = null, Action? OnRedirectFromInfoButton = null);

/// <summary>Sells what is missing for banknotes, and closes when the player has it all, from here or from elsewhere.</summary>
public sealed class ShortageWindowModel(
    ItemShortageMessage request,
    IDb db,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IDropSystem dropSystem,
    IMessageService messages,
    ILocalizationService texts,
    ITextPopupService textPopups) : WindowModel, IAnalyticWindowNameProvider, ISubscribing
{
    /// <summary>Of passengers and fuel, five cost one banknote.</summary>
    const float PriceOfSupplies = 0.2f;

    readonly Entity _banknotes = db.GetEntitiesById(GameConst.HARD_ID)!;

    /// <summary>Lines of the same item count together, as they do when the inventory takes them.</summary>
    readonly List<InventoryItem> _needed =
        [.. request.Items.GroupBy(line => line.Entity, (item, lines) => new InventoryItem(item, lines.Sum(line => line.Count)))];

    public ObservableCollection<ShortageWindowElementModel> Items { get; } = new();

    public string AnalyticWindowName => "item_shortage" + string.Concat(Missing.Select(line => $"_{line.Entity.Id}"));

    IEnumerable<InventoryItem> Missing => _needed.Where(line => inventory.GetItemCount(line.Entity) < line.Count);

    public void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;

        // Without AllBuyAction: whoever asked although nothing is missing would ask again, without an end.
        if (Missing.Any()) ShowMissing();
        else CloseWindow();
    }

    public void Unsubscribe() => inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void OnItemCountChanged(Entity item)
    {
        if (Missing.Any())
        {
            ShowMissing();
            return;
        }

        CloseWindow();
        request.AllBuyAction?.Invoke();
    }

    void ShowMissing()
    {
        Items.Clear();
        foreach (var line in Missing) Items.Add(MakeRow(line.Entity, line.Count));
    }

    ShortageWindowElementModel MakeRow(Entity item, int needed)
    {
        int held = inventory.GetItemCount(item);
        int price = GetPrice(item, needed - held);
        var row = new ShortageWindowElementModel
        {
            Item = item,
            ItemName = item.LocalizeName(texts),
            HaveAndNeed = $"{held} / {needed}",
            BuyButtonVisibility = price > 0,
        };
        row.InfoButton.Setup(() => messages.SendMessage(new ItemInfoMessage(item, LeaveToFindItem)));
        row.BuyButton.Setup(() => BuyWithConfirmation(item, needed - held));
        row.BuyButton.SetPrice(_banknotes, price, texts);
        return row;
    }

    void LeaveToFindItem()
    {
        request.OnRedirectFromInfoButton?.Invoke();
        CloseWindow();
    }

    /// <summary>In banknotes, for the button and for the purchase; 0 for what is not for sale.</summary>
    int GetPrice(Entity item, int count) =>
        item.HasTagFromList(GameConst.PASSENGERS_TAG_ID, GameConst.FUEL_A_TAG_ID, GameConst.FUEL_T_TAG_ID)
            ? Shares.Of(count, PriceOfSupplies)
            : count * (db.GetStorePageItem(item.Id)?.Count ?? 0);

    void BuyWithConfirmation(Entity item, int count)
    {
        int price = GetPrice(item, count);
        if (inventory.CanTakeItem(_banknotes, price)) messages.SendMessage(new SpendConfirmationMessage($"{price}", () => Buy(item, count, price)));
        else messages.SendMessage(new NotEnoughCurrencyMessage(_banknotes));
    }

    void Buy(Entity item, int count, int price)
    {
        var context = new BuyInStoreContext(GameConst.ITEM_SHORTAGE_STORE_ID);
        if (!inventory.TryTakeItem(_banknotes, price, context)) return;

        // What finds no room in the storage is not paid for.
        int received = dropSystem.Receive([new InventoryItem(item, count)], context)[0].Count;
        int paid = GetPrice(item, received);
        if (paid < price) inventory.AddItem(_banknotes, price - paid, context);
        if (paid > 0) textPopups.ShowSpent(texts, _banknotes, paid);
    }
}

/// <summary>One item that is missing. A row is made anew when a count changes, so its values need not be observable.</summary>
public sealed class ShortageWindowElementModel
{
    public required Entity Item { get; init; }
    public required string ItemName { get; init; }
    public required string HaveAndNeed { get; init; }
    public required bool BuyButtonVisibility { get; init; }
    public UIViewButtonReceiver InfoButton { get; } = new();
    public UiViewIconTextButtonModel BuyButton { get; } = new();
}

public sealed class ShortageWindowElementView : Row
{
    public readonly ItemCell Icon = new(hasName: false) { Count = "" };
    public readonly Button Info = Buttons.Square(ButtonColour.Blue, "symbol_search");
    public readonly TextButton BuyButton = Buttons.Green();

    readonly Label _itemName = Labels.Heading();
    readonly Label _haveAndNeed = Labels.Value();

    public ShortageWindowElementView()
    {
        Surface = Backgrounds.Row();
        Padding = new(14, 12, 20, 12);
        Spacing = 20;
        _haveAndNeed.Tint = Palette.Short;
        BuyButton.MinSize = new(170, 72);
        var texts = new Column(_itemName, _haveAndNeed) { Spacing = 4, Grow = 1, Stretch = true };
        Add(Icon, texts, Info, BuyButton);
    }

    /// <summary>Sets all that differs from row to row: this view has shown another one before.</summary>
    public void Show(ShortageWindowElementModel row)
    {
        Icon.Icon = row.Item.GetPicture();
        Icon.Rarity = row.Item.GetRarity();
        _itemName.Text = row.ItemName;
        _haveAndNeed.Text = row.HaveAndNeed;
        BuyButton.Active = row.BuyButtonVisibility;
    }
}

public sealed class ShortageWindowElementViewModel : ZCViewBinder<ShortageWindowElementModel, ShortageWindowElementView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ButtonBinder(View.Info, Model.InfoButton),
            new ButtonBinder(View.Icon, Model.InfoButton),
            new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
        ];
    }
}

/// <summary>All that is missing, each with its price and with a way to where it is found.</summary>
public sealed class ItemShortageWindow : WindowView
{
    public readonly PoolViewProvider<ShortageWindowElementView> Items;

    public ItemShortageWindow() : base(Frames.Popup("text_not_enough_items"))
    {
        var rows = new Column { Spacing = 12, Stretch = true };
        Items = new(rows, () => new ShortageWindowElementView());
        Body.Add(new RowList(rows, mostHeight: 640));
    }
}

public sealed class ItemShortageWindowViewModel : ZCViewBinder<ShortageWindowModel, ItemShortageWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [new ViewBinder<ShortageWindowElementModel, ShortageWindowElementView, ShortageWindowElementViewModel>(Model.Items, View.Items)];
}

public static class ItemShortageServiceRegister
{
    public static void AddItemShortageService(this ServicesSystem services) =>
        services.AddWindow<ItemShortageMessage, ItemShortageWindow, ShortageWindowModel, ItemShortageWindowViewModel>();
}
