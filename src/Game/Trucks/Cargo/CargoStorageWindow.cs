/*
 * Presents the cargo storage as a bar, a capacity text and a row of cards, with ways to the shop
 * and to the truck contracts. Subscribe sets up the buttons, attaches the model to inventory and
 * buff events and fills in the first values; Unsubscribe detaches it. Item events for cargo
 * rebuild cards and capacity, buff events only the capacity. The model writes these results to
 * observables, which the view model binds to the view, while caption, picture and description are
 * copied once.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows how full the cargo storages are, and lists the goods in them, which the player can sell. The window follows the inventory and the
/// boosts.
/// </summary>
public sealed class CargoStorageWindowModel(
    Entity building,
    CargoRoom storage,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IBuffSystem buffs,
    IMessageService messages,
    ILocalizationService texts) : WindowModel, ISubscribing
{
    public string Caption => building.LocalizeName(texts);
    public Picture? Image => building.GetScenery();
    /// <summary>
    /// Evaluated once when the model is made, so the description and the visibility of the increase
    /// button cannot disagree while the window is open.
    /// </summary>
    public bool CanIncrease { get; } = !storage.AreAllBuilt;
    public string Description => texts.Localize(CanIncrease ? "text_cargo_storage_upgrade_desc" : "text_cargo_storage_capacity_maxed");

    public ObservableString CapacityPoints { get; } = new();
    public ObservableFloat CapacityProgress { get; } = new();
    public ObservableCollection<CargoStorageCardModel> Cards { get; } = new();
    public ObservableBool IsEmpty { get; } = new();
    public UIViewButtonReceiver IncreaseCapacityButton { get; } = new();
    public UIViewButtonReceiver RedirectButton { get; } = new();

    public void Subscribe()
    {
        IncreaseCapacityButton.Setup(() => Leave(new ShowShopEntityByTagMessage(GameConst.CARGO_STORAGE_TAG_ID)));
        RedirectButton.Setup(() => Leave(new OpenTruckContractWindowMessage()));
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        buffs.OnAddBuff += OnBuffChanged;
        buffs.OnRemoveBuff += OnBuffChanged;
        // The events report only later changes, so the first cards and numbers have to be produced
        // here.
        Refresh();
    }

    /// <summary>
    /// Must mirror Subscribe. A handler left behind would keep this model attached to the services,
    /// and it would go on refreshing after the window has gone.
    /// </summary>
    public void Unsubscribe()
    {
        inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        buffs.OnAddBuff -= OnBuffChanged;
        buffs.OnRemoveBuff -= OnBuffChanged;
    }

    void OnItemCountChanged(Entity item)
    {
        if (item.HasTag(GameConst.CARGO_ITEM_TAG_ID)) Refresh();
    }

    void OnBuffChanged(Entity buff) => ShowCapacity();

    void Refresh()
    {
        // The list is rebuilt from scratch; without clearing it first, each cargo change would add
        // a second card for the same goods.
        Cards.Clear();
        foreach (var goods in inventory.GetCargoItemsFromInventory()) Cards.Add(new(goods, texts, messages));
        IsEmpty.Value = Cards.CollectionElements.Count == 0;
        ShowCapacity();
    }

    void ShowCapacity()
    {
        // The bonus is the part of the total that goes beyond the plain capacity. With 35 held, a
        // capacity of 50 and a total of 60, the text reads 35 / 50 followed by the gain of 10,
        // while the bar stands at 35 of 60. Without a bonus nothing is appended.
        int bonus = storage.Total - storage.Capacity;
        CapacityPoints.Value = $"{storage.Held.Grouped()} / {storage.Capacity.Grouped()}" + (bonus == 0 ? "" : InlineValues.DescribeGain(bonus));
        CapacityProgress.Value = Shares.Ratio(storage.Held, storage.Total);
    }

    void Leave<T>(T message)
    {
        // Closes this window before the message can open another one.
        CloseWindow();
        messages.SendMessage(message);
    }
}

public sealed class CargoStorageWindow : WindowView
{
    /// <summary>
    /// Shared by the row of goods and the panel that replaces it, so both take up the same height
    /// when they swap.
    /// </summary>
    const float GoodsHeight = 330;

    public readonly Image Picture = new() { Size = new(220, 208), KeepsProportions = false };
    public readonly Label CapacityPoints = Labels.Value();
    public readonly ProgressBar CapacityProgress = new();
    public readonly Label Description = Labels.Second();
    public readonly TextButton IncreaseCapacityButton = Buttons.Orange("btn_increase_capacity", 62);
    public readonly TextButton RedirectButton = Buttons.Orange("btn_get");
    public readonly PoolViewProvider<CargoStorageCardView> Cards;
    public readonly TextButton Leave = Buttons.White("btn_close");

    readonly CardRow _goods = new(new Row { Spacing = 20 }, isOnSky: false) { Spacing = 14, Height = GoodsHeight, Grow = 0 };
    readonly Column _empty;

    public CargoStorageWindow() : base(Frames.Popup(width: 1220))
    {
        Description.Grow = 1;
        RedirectButton.MinSize = new(240, 72);
        Cards = new(_goods.Cards, () => new CargoStorageCardView());
        _goods.Scroll.Overhang = new(14, 8, 14, 8);
        _empty = new(Labels.Body("text_empty_storage_info", TextAlign.Centre), RedirectButton)
        {
            Surface = Backgrounds.Well(26),
            Height = GoodsHeight,
            Spacing = 24,
            Align = Corner.Middle,
        };

        var capacity = new Column(
            new Row(Labels.Heading("text_cargo_storage_capacity"), new View { Grow = 1 }, CapacityPoints),
            CapacityProgress,
            new Row(Description, IncreaseCapacityButton) { Spacing = 24, Padding = new(0, 12, 0, 0) })
        {
            Spacing = 12,
            Grow = 1,
            Stretch = true,
        };
        var stock = new Row(Picture, capacity) { Spacing = 32 };
        Body.Add(stock, Labels.Heading("text_cargo_storage_desc"), _goods, _empty, new Row(Leave) { Align = Corner.Middle });
    }

    /// <summary>
    /// Leaves exactly one of the two active. Both sit in the body one below the other and would
    /// otherwise show together.
    /// </summary>
    public void ShowEmpty(bool isEmpty)
    {
        _empty.Active = isEmpty;
        _goods.Active = !isEmpty;
    }
}

public sealed class CargoStorageWindowViewModel : ZCViewBinder<CargoStorageWindowModel, CargoStorageWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Caption;
        View.Picture.ShowOrHide(Model.Image);
        View.Description.Text = Model.Description;
        View.IncreaseCapacityButton.Active = Model.CanIncrease;
        return
        [
            new StringBinder(Model.CapacityPoints, View.CapacityPoints),
            new SliderBinder(Model.CapacityProgress, View.CapacityProgress),
            new ValueBinder<bool>(Model.IsEmpty, View.ShowEmpty),
            new ButtonBinder(View.IncreaseCapacityButton, Model.IncreaseCapacityButton),
            new ButtonBinder(View.RedirectButton, Model.RedirectButton),
            new ButtonBinder(View.Leave, Model.CloseReceiver),
            new ViewBinder<CargoStorageCardModel, CargoStorageCardView, CargoStorageCardViewModel>(Model.Cards, View.Cards),
        ];
    }
}
