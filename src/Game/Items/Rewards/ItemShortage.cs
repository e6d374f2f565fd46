namespace Ostrevia.Game;

/// <summary>The player lacks items for something: offers ways to get them.</summary>
/// <param name="Items">all that is needed, or just what is missing</param>
/// <param name="AllBuyAction">when nothing is missing any more: mostly what the player wanted to do</param>
/// <param name="OnRedirectFromInfoButton">the player goes to look for an item: mostly closes the window that has asked</param>
public sealed record ItemShortageMessage(IReadOnlyList<IInventoryItem> Items, Action? AllBuyAction = null, Action? OnRedirectFromInfoButton = null);

public sealed class ShortageWindowModel(
    ItemShortageMessage request,
    IWindowServicesContainer services,
    IDb db,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IDropSystem dropSystem,
    ITextPopupService textPopups) : WindowModel, IAnalyticWindowNameProvider, ISubscribing
{
    /// <summary>Five of these cost one banknote.</summary>
    const float PriceOfSupplies = 0.2f;

    readonly Entity _hard = db.GetEntitiesById(GameConst.HARD_ID)!;

    public ObservableCollection<ShortageWindowElementModel> Items { get; } = new();

    public string AnalyticWindowName => string.Join('_', [.. GetMissing().Select(item => $"{item.Entity.Id}").Prepend("item_shortage")]);

    public void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += Refresh;
        Refresh(_hard);
    }

    public void Unsubscribe() => inventoryEvents.OnItemCountChanged -= Refresh;

    IEnumerable<IInventoryItem> GetMissing() => request.Items.Where(item => inventory.GetItemCount(item.Entity) < item.Count);

    void Refresh(Entity changed)
    {
        Items.Clear();
        foreach (var item in GetMissing()) Items.Add(MakeRow(item.Entity, item.Count));
        if (Items.CollectionElements.Count > 0) return;
        Unsubscribe();
        CloseWindow();
        request.AllBuyAction?.Invoke();
    }

    ShortageWindowElementModel MakeRow(Entity item, int needed)
    {
        int missing = needed - inventory.GetItemCount(item);
        var row = new ShortageWindowElementModel(item, item.LocalizeName(services.LocalizationService), $"{needed - missing} / {needed}");
        row.InfoButton.Setup(() => services.MessageService.SendMessage(new ItemInfoMessage(item, () =>
        {
            request.OnRedirectFromInfoButton?.Invoke();
            CloseWindow();
        })));
        int price = GetPrice(item, missing);
        row.BuyButtonVisibility = price > 0;
        row.BuyButton.Setup(() => BuyWithConfirmation(item, missing));
        row.BuyButton.SetPrice(_hard, price, services.LocalizationService);
        return row;
    }

    /// <summary>In banknotes; 0 for what is not for sale.</summary>
    int GetPrice(Entity item, int count) =>
        item.HasTagFromList(GameConst.PASSENGERS_TAG_ID, GameConst.FUEL_A_TAG_ID, GameConst.FUEL_T_TAG_ID)
            ? Shares.Of(count, PriceOfSupplies)
            : count * (db.GetStorePageItem(item.Id)?.Count ?? 0);

    void BuyWithConfirmation(Entity item, int count)
    {
        int price = GetPrice(item, count);
        if (inventory.CanTakeItem(_hard, price)) services.MessageService.SendMessage(new SpendConfirmationMessage($"{price}", () => Buy(item, count, price)));
        else services.MessageService.SendMessage(new NotEnoughCurrencyMessage(_hard));
    }

    void Buy(Entity item, int count, int price)
    {
        var context = new BuyInStoreContext(GameConst.ITEM_SHORTAGE_STORE_ID);
        if (!inventory.TryTakeItem(_hard, price, context)) return;

        // What finds no room in the storage is not paid for.
        int received = dropSystem.Receive([new InventoryItem(item, count)], context)[0].Count;
        int paid = received == 0 ? 0 : GetPrice(item, received);
        if (paid < price) inventory.AddItem(_hard, price - paid, context);
        if (paid > 0) textPopups.ShowSpent(services.LocalizationService, _hard, paid);
    }
}

/// <summary>One item that is missing.</summary>
public sealed class ShortageWindowElementModel(Entity item, string itemName, string haveAndNeed)
{
    public Entity Item => item;
    public string ItemName => itemName;
    public string HaveAndNeed => haveAndNeed;
    public UIViewButtonReceiver InfoButton { get; } = new();
    public UiViewIconTextButtonModel BuyButton { get; } = new();
    public bool BuyButtonVisibility { get; set; }
}

public sealed class ShortageWindowElementView : Row
{
    public readonly ItemCell Icon = new(hasName: false);
    public readonly Label ItemName = Labels.Heading();
    public readonly Label HaveAndNeed = Labels.Value();
    public readonly Button Info = Buttons.Square(ButtonColour.Blue, "symbol_search");
    public readonly TextButton BuyButton = Buttons.Green();

    public ShortageWindowElementView()
    {
        Surface = Backgrounds.Row();
        Padding = new(14, 12, 20, 12);
        Spacing = 20;
        HaveAndNeed.Tint = Palette.Short;
        BuyButton.MinSize = new(170, 72);
        foreach (var part in (View[])[Icon, new Column(ItemName, HaveAndNeed) { Spacing = 4, Grow = 1, Stretch = true }, Info, BuyButton]) Add(part);
    }
}

public sealed class ShortageWindowElementViewModel : ZCViewBinder<ShortageWindowElementModel, ShortageWindowElementView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.ItemName.Text = Model.ItemName;
        View.HaveAndNeed.Text = Model.HaveAndNeed;
        View.BuyButton.Active = Model.BuyButtonVisibility;
        View.Icon.Icon = Model.Item.GetPicture();
        View.Icon.Rarity = Model.Item.GetRarity();
        View.Icon.Count = "";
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
