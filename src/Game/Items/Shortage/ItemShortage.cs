namespace Ostrevia.Game;

/// <summary>Sent when the player lacks items for something. Opens a window that offers ways to get them.</summary>
/// <param name="Items">the items that are needed, with their full counts; the window itself finds out what is missing</param>
/// <param name="AllBuyAction">is called when nothing is missing any more; usually it does what the player wanted to do</param>
/// <param name="OnRedirectFromInfoButton">
/// is called when the player goes to look for an item; usually it closes the window that has asked
/// </param>
public sealed record ItemShortageMessage(IReadOnlyList<IInventoryItem> Items, Action? AllBuyAction = null, Action? OnRedirectFromInfoButton = null);

/// <summary>
/// Sells what is missing, for banknotes or for a video. The window closes when nothing is missing any more, even if the player got the items
/// elsewhere.
/// </summary>
public sealed class ShortageWindowModel(
    ItemShortageMessage request,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IMessageService messages,
    ILocalizationService texts,
    IOfferTriggerService offers,
    ItemSeller seller) : WindowModel, IAnalyticWindowNameProvider, ISubscribing
{
    const int SuppliesForVideo = 10;

    /// <summary>Everything that is needed. If the request lists an item twice, both counts are added up.</summary>
    readonly List<InventoryItem> _needed =
        [.. request.Items.GroupBy(line => line.Entity, (item, lines) => new InventoryItem(item, lines.Sum(line => line.Count)))];

    public ObservableCollection<ShortageWindowElementModel> Items { get; } = new();

    public string AnalyticWindowName => "item_shortage" + string.Concat(Missing.Select(line => $"_{line.Entity.Id}"));

    List<IInventoryItem> Missing => inventory.GetMissingItems(_needed);

    public void Subscribe()
    {
        if (Missing.Count == 0)
        {
            // This window stays in the queue until the action has ended. So if the action asks for the same window by mistake, the queue drops
            // that request, and the two do not call each other without end.
            request.AllBuyAction?.Invoke();
            CloseWindow();
            return;
        }

        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        WindowVisibleReceiver.Setup(isVisible =>
        {
            if (isVisible) offers.ItemShortageTrigger(_needed);
        });
        ShowMissing();
    }

    public void Unsubscribe() => inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void OnItemCountChanged(Entity item)
    {
        if (!_needed.Exists(line => line.Entity == item)) return;
        if (Missing.Count > 0)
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
        int price = seller.GetPrice(item, needed - held);
        var row = new ShortageWindowElementModel
        {
            Item = item,
            ItemName = item.LocalizeName(texts),
            HaveAndNeed = $"{held.Grouped()} / {needed.Grouped()}",
            BuyButtonVisibility = price > 0,
            ADButton = seller.OfferVideo(AdvPlace.ItemShortage, item, AmountForVideo(item)),
        };
        row.InfoButton.Setup(() => messages.SendMessage(new ItemInfoMessage(item, LeaveToFindItem)));
        row.BuyButton.Setup(() => seller.BuyWithConfirmation(item, needed - held));
        row.BuyButton.SetPrice(seller.Currency, price, texts);
        return row;
    }

    void LeaveToFindItem()
    {
        request.OnRedirectFromInfoButton?.Invoke();
        CloseWindow();
    }

    /// <summary>Returns how many items a video brings: ten supplies, or one item of any other kind.</summary>
    static int AmountForVideo(Entity item) => item.Tags is [var first, ..] && ItemSeller.SupplyTags.Contains(first.Id) ? SuppliesForVideo : 1;
}

/// <summary>One missing item. When a count changes, the window creates a new row, so the values of a row need not be observable.</summary>
public sealed class ShortageWindowElementModel
{
    public required Entity Item { get; init; }
    public required string ItemName { get; init; }
    public required string HaveAndNeed { get; init; }
    public required bool BuyButtonVisibility { get; init; }
    public required VideoButtonModel ADButton { get; init; }
    public UIViewButtonReceiver InfoButton { get; } = new();
    public UiViewIconTextButtonModel BuyButton { get; } = new();
}

public sealed class ShortageWindowElementView : Row
{
    public readonly ItemCell Icon = new(hasName: false) { Count = "" };
    public readonly Button Info = Buttons.Square(ButtonColour.Blue, "symbol_search");
    public readonly TextButton BuyButton = Buttons.Green();
    public readonly VideoButton ADButton = new();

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
        Add(Icon, texts, Info, ADButton, BuyButton);
    }

    /// <summary>Shows a row. Every value has to be set, since the view may have shown another row before.</summary>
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
            new VideoButtonViewModel().Setup(Model.ADButton, View.ADButton),
        ];
    }
}

/// <summary>Lists everything that is missing, with buttons to buy each item, to get it for a video, or to look for it.</summary>
public sealed class ItemShortageWindow : WindowView
{
    public readonly PoolViewProvider<ShortageWindowElementView> Items;
    public readonly TextButton Leave = Buttons.White("btn_close");

    public ItemShortageWindow() : base(Frames.Popup("text_not_enough_items", 960))
    {
        var rows = new Column { Spacing = 12, Stretch = true };
        Items = new(rows, () => new ShortageWindowElementView());
        Body.Add(new RowList(rows, mostHeight: 640), new Row(Leave) { Align = Corner.Middle });
    }
}

public sealed class ItemShortageWindowViewModel : ZCViewBinder<ShortageWindowModel, ItemShortageWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<ShortageWindowElementModel, ShortageWindowElementView, ShortageWindowElementViewModel>(Model.Items, View.Items),
        new ButtonBinder(View.Leave, Model.CloseReceiver),
    ];
}

public static class ItemShortageServiceRegister
{
    public static void AddItemShortageService(this ServicesSystem services) =>
        services.AddWindow<ItemShortageMessage, ItemShortageWindow, ShortageWindowModel, ItemShortageWindowViewModel>();
}
