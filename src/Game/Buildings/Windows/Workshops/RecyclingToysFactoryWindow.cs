/*
 * Runs the window of a factory that burns fuel and piles up goods without separate orders.
 * Subscribe sets up the items and buttons, then listens to the factory and to the clock; both lead
 * to UpdateData, which reads the whole state again and writes it to the observables. The binders
 * carry those values into three columns for fuel, work and goods. Button handlers act on the
 * factory and leave the refresh to its change event or the next second. Each Subscribe needs a
 * matching Unsubscribe.
 */
namespace Ostrevia.Game;

/// <summary>Shows the event's toy factory, which works by itself while there is material in it.</summary>
public sealed class RecyclingToysFactoryWindowModel(
    ToyFactoryRecyclingInfoWindowMessage request,
    RecyclingServices services,
    IInventoryService inventory,
    ITimeService time,
    IDropViewService dropView) : RecyclingWindowModel(request.Component.KeyObject, services)
{
    readonly IdleGenerationComponent _factory = request.Component;

    public ItemModel Fuel { get; } = new();
    public ItemModel Goods { get; } = new();
    public ObservableValue<(int Loaded, int Capacity)> FuelLevel { get; } = new(default);
    public ObservableBool IsWorking { get; } = new();
    public ObservableString TimerText { get; } = new();
    public ObservableFloat CurrentContractProgress { get; } = new();
    public ObservableBool SkipButtonVisibility { get; } = new();
    public ObservableBool ClaimButtonVisibility { get; } = new();
    public UiViewIconTextButtonModel AddOneButton { get; } = new();
    public UiViewIconTextButtonModel AddMaxButton { get; } = new();
    public UiViewTextIconTextButtonModel SkipButton { get; } = new();
    public UIViewButtonReceiver ClaimButton { get; } = new();

    protected override string AnalyticWindowName => "recycling_toys_factory_window";

    /// <summary>
    /// Either item can be missing, so OfType drops the nulls before the counts are read. Items with
    /// a count of zero are left out too.
    /// </summary>
    protected override List<IInventoryItem> Contents =>
        [.. new[] { _factory.GetFuelItem(), _factory.GetClaimItem() }.OfType<IInventoryItem>().Where(line => line.Count > 0)];

    /// <summary>
    /// A load above the capacity also counts as full.
    /// </summary>
    bool IsFull => _factory.GetFuelItem().Count >= _factory.GetFuelCapacity();

    public override void Subscribe()
    {
        base.Subscribe();
        Fuel.Setup(_factory.GetFuelItem().Entity, 1, Texts, Messages);
        // Without a ShieldItem the goods cell is not set up.
        if (_factory.ShieldItem is { } goods) Goods.Setup(goods, 1, Texts, Messages);
        AddOneButton.Setup("1", () => AddFuel(1));
        // Asks for the whole capacity, not for the room that is left; with 30 of 100 loaded it
        // still passes 100. This class does not reduce the number, so the factory receives it as
        // it is.
        AddMaxButton.Setup(() => AddFuel(_factory.GetFuelCapacity()));
        SkipButton.Setup(_factory.Accelerate);
        ClaimButton.Setup(Claim);

        _factory.OnIdleGenerationComponentChanged += UpdateData;
        time.OnPerSecondUpdate += UpdateData;
        // Fills the window at once; otherwise it would stay blank until the next second or the
        // next change. It comes after the setup because it writes to the same items and buttons.
        UpdateData();
    }

    /// <summary>
    /// Must remove the same two handlers that Subscribe adds, or the factory and the clock would
    /// keep updating a closed window.
    /// </summary>
    public override void Unsubscribe()
    {
        base.Unsubscribe();
        _factory.OnIdleGenerationComponentChanged -= UpdateData;
        time.OnPerSecondUpdate -= UpdateData;
    }

    /// <summary>
    /// Does not wait for a result from the factory and reports success each time.
    /// </summary>
    protected override bool TryEmpty()
    {
        _factory.ReturnAll();
        return true;
    }

    /// <summary>
    /// Runs each second and at each change of the factory, so it only derives values from the
    /// current state and must not add anything up.
    /// </summary>
    void UpdateData()
    {
        FuelLevel.Value = (_factory.GetFuelItem().Count, _factory.GetFuelCapacity());
        // Grey is only a look: the button can still be clicked, and AddFuel is what refuses when
        // the factory is full.
        AddOneButton.Background.Value = IsFull ? ButtonColour.Grey : ButtonColour.Blue;
        AddMaxButton.Background.Value = AddOneButton.Background.Value;

        int waiting = _factory.GetClaimItem()?.Count ?? 0;
        Goods.Count.Value = waiting > 0 ? Texts.LocalizeCount(waiting) : "";
        // The button follows GetCountToClaim, while the number on the goods comes from
        // GetClaimItem, so the two are read separately.
        ClaimButtonVisibility.Value = _factory.GetCountToClaim() > 0;

        // No contract means that the factory stands still: the ring goes to 0 and the time becomes
        // empty.
        var contract = _factory.Contract;
        IsWorking.Value = contract is not null;
        CurrentContractProgress.Value = contract?.GetProgress() ?? 0;
        TimerText.Value = contract is null ? "" : Texts.LocalizeTime(contract.TimeLeft.Value);

        int price = _factory.GetCurrentCostToAccelerate();
        // A negative price means that there is nothing to skip. A price of 0 still shows the
        // button.
        SkipButtonVisibility.Value = price >= 0;
        // Relies on Acceleration being set whenever the price is not negative; a change to the
        // price rule must keep this true.
        if (price >= 0) SkipButton.SetPrice(_factory.Acceleration!.GameItem, price, Texts);
    }

    void AddFuel(int count)
    {
        var fuel = _factory.GetFuelItem().Entity;
        // A full factory ignores the click, even when the player has no fuel, so the window about
        // the item does not open then.
        if (IsFull) return;
        // Checks only that the player has some fuel, not that he has the requested count. With
        // none, he is led to the information about the item instead.
        if (inventory.GetItemCount(fuel) > 0) _factory.AddFuel(count);
        else Messages.SendMessage(new ItemInfoMessage(fuel, CloseWindow));
    }

    void Claim(Button button)
    {
        // The goods are read and sent flying from the button before the claim, while the factory
        // still reports them as waiting. With nothing waiting there is no animation, but the claim
        // is still made.
        if (_factory.GetClaimItem() is { Count: > 0 } goods) dropView.WindowDrop(button, goods.Entity.ConvertToListDropInfo(goods.Count));
        _factory.Claim();
    }
}

/// <summary>Shows three columns: what goes in, the work, and what has come out.</summary>
public sealed class RecyclingToysFactoryWindow : RecyclingWindow
{
    public readonly ItemCell Fuel = new(zoom: 1.2f);
    public readonly ItemCell Goods = new(zoom: 1.2f) { CountsOne = true };
    public readonly Fact FuelLevel = new(key: "text_event_factory_loaded");
    public readonly PictureRing Dial = new(200);
    public readonly Label TimerText = Labels.Heading(align: TextAlign.Centre);
    public readonly Label MiddleBottomText = Labels.Second("text_event_factory_process_desc", TextAlign.Centre);
    public readonly Label RightBottomText = Labels.Second("text_event_factory_waiting", TextAlign.Centre);
    public readonly TextButton AddOneButton = Buttons.Blue(height: 64);
    public readonly TextButton AddMaxButton = Buttons.Blue("text_max", 64);
    public readonly TextButton SkipButton = Buttons.Green(GameConst.BTN_SKIP, 64);
    public readonly TextButton ClaimButton = Buttons.Blue(GameConst.BTN_CLAIM, 64);

    public RecyclingToysFactoryWindow() : base("text_event_factory_desc")
    {
        AddOneButton.LeftIcon = AddMaxButton.LeftIcon = Assets.Picture("symbol_plus");
        AddMaxButton.Grow = 1;

        // The next run begins at once, and its price appears on the same button. A double click must not pay for both runs.
        SkipButton.Clicked += SkipButton.IgnoreSecondClick;
        Work.Add(new Row(
            Step("text_event_factory_raw_resource", Fuel, FuelLevel, new Row(AddOneButton, AddMaxButton) { Spacing = 12 }),
            Step("text_event_factory_process", Dial, TimerText, SkipButton, MiddleBottomText),
            Step("text_event_factory_result", Goods, ClaimButton, RightBottomText))
        {
            Spacing = 16, Stretch = true, Grow = 1,
        });
    }

    public void ShowFuel((int Loaded, int Capacity) fuel)
    {
        FuelLevel.Value.Text = $"{fuel.Loaded.Grouped()} / {fuel.Capacity.Grouped()}";
        // Marks the fuel as short only when it has run out completely, not when it is merely low.
        FuelLevel.IsShort = fuel.Loaded == 0;
    }

    /// <summary>
    /// The hint below the dial appears only while the factory stands still.
    /// </summary>
    public void ShowWork(bool isWorking)
    {
        Dial.Disc.Tint = isWorking ? WorkRings.Working : WorkRings.Waiting;
        MiddleBottomText.Active = !isWorking;
    }

    /// <summary>
    /// The foot has a fixed height and is aligned to the bottom, so the columns keep their pictures
    /// level although they hold different numbers of buttons and texts. A taller set of controls
    /// needs a greater height here.
    /// </summary>
    static Column Step(string headerKey, View picture, params ReadOnlySpan<View> foot) => new(
        Labels.Heading(headerKey, TextAlign.Centre),
        new Box(picture) { Grow = 1 },
        new Column(foot) { Height = 122, Spacing = 12, Stretch = true, Align = Corner.Bottom })
    {
        Surface = Backgrounds.Row(), Width = 332, Padding = 20, Spacing = 16, Stretch = true,
    };
}

public sealed class RecyclingToysFactoryWindowViewModel : ZCViewBinder<RecyclingToysFactoryWindowModel, RecyclingToysFactoryWindow>
{
    /// <summary>
    /// The icons of the two items are used twice: the fuel also marks the load, and the goods also
    /// fill the middle of the dial. ClaimButtonVisibility also has two binders, so that the claim
    /// button and the waiting text take turns and never show together.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        .. View.BindersOf(Model),
        new ItemBinder().Setup(Model.Fuel, View.Fuel),
        new ItemBinder().Setup(Model.Goods, View.Goods),
        new SpriteBinder(Model.Fuel.Icon, View.FuelLevel.Icon),
        new SpriteBinder(Model.Goods.Icon, View.Dial.Icon),
        new ValueBinder<(int, int)>(Model.FuelLevel, View.ShowFuel),
        new ValueBinder<bool>(Model.IsWorking, View.ShowWork),
        new ValueBinder<string?>(Model.TimerText, View.TimerText.ShowOrHide),
        new CircleProgressBinder(Model.CurrentContractProgress, View.Dial.Ring),
        new BoolBinder(Model.SkipButtonVisibility, View.SkipButton),
        new BoolBinder(Model.ClaimButtonVisibility, View.ClaimButton),
        new ValueBinder<bool>(Model.ClaimButtonVisibility, hasGoods => View.RightBottomText.Active = !hasGoods),
        new UiViewButtonBinder().Setup(Model.AddOneButton, View.AddOneButton),
        new UiViewButtonBinder().Setup(Model.AddMaxButton, View.AddMaxButton),
        new UiViewButtonBinder().Setup(Model.SkipButton, View.SkipButton),
        new ButtonBinder(View.ClaimButton, Model.ClaimButton),
    ];
}
