/*
 * Runs one production place of a building as a card that goes from locked to ready, working and
 * completed. Subscribe fills in what stays fixed, sets up the buttons and listens to the place,
 * the inventory and the clock. Each change of a place and each second leads to Refresh, which
 * derives the state and all changing texts anew from the slot. The binders carry these values to
 * the view, which picks its surface, contents and button by the state. Clicks go back to the
 * component, whose change event brings the next refresh. Unsubscribe has to follow Subscribe to
 * end this.
 */
namespace Ostrevia.Game;

/// <summary>
/// The order is that of the buttons in SlotCardView, which uses the number of the state as an
/// index. A new or moved state needs the same change there.
/// </summary>
public enum CardStateType { Unopened, ReadyToRecycle, Recycling, Completed }

/// <summary>
/// The card of a production place in a building. Here the player starts the order of the place, accelerates it and claims it. In the recycling
/// plant, he first has to buy some of the places.
/// </summary>
/// <param name="startKey">the key of the text on the button that starts an order</param>
/// <param name="onRedirect">is called when the player goes to where he gets a missing item</param>
public sealed class SlotCardModel(
    GenerationSlotsComponent component,
    GenerationSlot slot,
    string startKey,
    Action onRedirect,
    BuildingServices services,
    IInventoryEventsDispatcher inventoryEvents,
    ILocalizationService texts) : ISubscribing
{
    public ObservableValue<CardStateType> CardState { get; } = new(default);
    public ObservableString Caption { get; } = new();
    public ObservableString RecyclingTimer { get; } = new();
    public ObservableFloat Progress { get; } = new();
    /// <summary>
    /// Created on first use, because an initializer cannot refer to the instance method
    /// ShowItemInfo.
    /// </summary>
    public UIViewRequiredElementModelCollection Needs => field ??= new(services.Inventory, ShowItemInfo);
    public ObservableCollection<RewardElementModel> Inputs { get; } = new();
    public BuildingWindowRewardBlockModel Output { get; } = new(texts, services.Messages);
    public UiViewTextIconTextButtonModel UnopenedButton { get; } = new();
    public UiViewTextIconTextButtonModel ReadyToRecycleButton { get; } = new();
    public UiViewTextIconTextButtonModel SkipRecyclingButton { get; } = new();
    public ObservableBool SkipVisibility { get; } = new();
    public UiViewTextButtonModel ClaimButton { get; } = new();

    /// <summary>
    /// The key of the text that the card of a bought place shows before its order is started. When this is null, such a card always shows the
    /// name of the order.
    /// </summary>
    public string? ReadyKey { get; set; }

    OrderData Order => slot.OrderData;

    public void Subscribe()
    {
        // Subscribe may run again on the same model, and without this the inputs would then be
        // listed twice.
        Inputs.Clear();
        foreach (var item in Order.RequirementItems) Inputs.Add(new RewardElementModel().Setup(item.Entity, item.Count, texts, services.Messages));
        Output.Show(services.DropProviders.GetPreviewDropItems(Order.Order));
        UnopenedButton.Setup(() => component.BuySlot(slot));
        UnopenedButton.SetPrice(slot.CurrencyGameItem, slot.Count, texts);
        ReadyToRecycleButton.Setup(Start);
        SkipRecyclingButton.Setup(() => component.Accelerate(slot));
        ClaimButton.Button.Setup(button => component.TryClaim(slot, button));

        component.OnGenerationSlotChanged += OnSlotChanged;
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        services.Time.OnPerSecondUpdate += Refresh;
        // Fills the card at once, rather than at the next tick of the clock.
        Refresh();
    }

    /// <summary>
    /// Takes off the same three handlers that Subscribe adds. One left behind would keep this model
    /// alive and at work after its card is gone.
    /// </summary>
    public void Unsubscribe()
    {
        component.OnGenerationSlotChanged -= OnSlotChanged;
        inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        services.Time.OnPerSecondUpdate -= Refresh;
    }

    /// <summary>
    /// Does not compare the changed slot with its own: a refresh only reads the state again, so an
    /// extra one does no harm.
    /// </summary>
    void OnSlotChanged(GenerationSlot changed) => Refresh();

    void OnItemCountChanged(Entity item) => Needs.Show(Order.RequirementItems);

    void Refresh()
    {
        // The order of the cases counts: a place that is not bought is Unopened whatever its
        // contract, and only a bought one is judged by its contract.
        CardState.Value = slot switch
        {
            { WasBought: false } => CardStateType.Unopened,
            { Contract: null } => CardStateType.ReadyToRecycle,
            { Contract: var contract } => contract.IsCompleted() ? CardStateType.Completed : CardStateType.Recycling,
        };
        // Reads the state set just above. With a ReadyKey, the name of the order is not shown in
        // any state; without one, it stands on every card that is bought.
        Caption.Value = CardState.Value switch
        {
            CardStateType.Unopened => texts.Localize("text_event_production_slot_desc_locked"),
            CardStateType.ReadyToRecycle when ReadyKey is not null => texts.Localize(ReadyKey),
            _ => ReadyKey is null ? Order.Order.LocalizeName(texts) : "",
        };
        Needs.Show(Order.RequirementItems);

        // While the place rests, the button is grey and counts down the rest. Otherwise it is
        // orange and shows how long the order takes.
        long rest = component.GetRest(slot);
        bool isResting = rest > 0;
        ReadyToRecycleButton.Background.Value = isResting ? ButtonColour.Grey : ButtonColour.Orange;
        ReadyToRecycleButton.Text.Value = texts.Localize(isResting ? "text_slot_rests" : startKey);
        ReadyToRecycleButton.Text2.Value = isResting ? texts.LocalizeTime(rest) : texts.LocalizeTimeWithoutZeros(Order.Interval);
        // What follows needs a running or completed contract. Without one, the timer, progress and
        // price keep their old values, which is not seen, as the view hides them in those states.
        if (slot.Contract is not { } work) return;

        // The time left can fall below 0 once the work is over, so -5 is shown as 0.
        RecyclingTimer.Value = texts.LocalizeTime(Math.Max(0, component.DeltaTime(slot)));
        Progress.Value = work.GetProgress();
        SkipVisibility.Value = component.CanAccelerate();
        if (component.Acceleration?.GameItem is { } currency) SkipRecyclingButton.SetPrice(currency, component.GetFinishCost(slot), texts);
    }

    /// <summary>Starts the order, or tells where the player gets the first of the missing goods.</summary>
    void Start()
    {
        // The grey button changes only its colour and texts and still takes clicks, so a resting
        // place is refused here.
        if (component.GetRest(slot) > 0) return;
        // Missing currency is passed over. If wood and coins are lacking, the player is told about
        // the wood; if only coins are lacking, the order goes on to StartContract.
        var missing = services.Inventory.GetMissingItems(Order.RequirementItems).Find(item => !item.Entity.IsCurrency());
        if (missing is null) component.StartContract(slot);
        else services.Messages.SendMessage(new ItemInfoMessage(missing.Entity, onRedirect));
    }

    void ShowItemInfo(Entity item, View tapped) => services.Messages.ExplainNeed(item, tapped, onRedirect);
}

/// <summary>Shows what goes in, what comes out, and a button for what the player can do now.</summary>
public sealed class SlotCardView : Row
{
    public readonly RequiredElementRow Needs = new(zoom: 0.7f);
    public readonly RewardRow Inputs = new(iconSize: 64);
    public readonly RewardRow Outputs = new(iconSize: 64);
    public readonly RewardElementView PossibleReward = new(iconSize: 64);
    public readonly Label Caption = new("", new(22, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre }) { Narrows = true };
    public readonly ProgressBar Progress = new(BarColour.Amber);
    public readonly TextButton UnopenedButton = Buttons.Green("btn_unlock", 64);
    public readonly TextButton ReadyToRecycleButton = Buttons.Orange(height: 64);
    public readonly TextButton SkipRecyclingButton = Buttons.Green(GameConst.BTN_SKIP, 64);
    public readonly TextButton ClaimButton = Buttons.Blue(GameConst.BTN_CLAIM, 64);
    readonly Image _arrow = new(Assets.Picture("symbol_forward")) { Size = new(32), Tint = Palette.SecondInk };
    readonly View _done = new DoneMark();
    readonly Box _buttons;

    public SlotCardView()
    {
        MinSize = new(0, 172);
        Padding = new(20, 12);
        Spacing = 20;
        PossibleReward.Icon.Picture = Assets.Picture(PossibleRewardsModel.BoxIcon);
        PossibleReward.Count.Text = "?";
        ReadyToRecycleButton.Icon = Assets.Picture("symbol_time");
        // The children stand in the order of CardStateType. The skip button has a box of its own
        // because two things switch it: Show switches the box by state, and SkipVisibility the
        // button inside. On a single view, each would undo the other.
        _buttons = new(UnopenedButton, ReadyToRecycleButton, new Box(SkipRecyclingButton) { Stretch = true }, ClaimButton) { Stretch = true };
        Add(
            new Box(Needs, Inputs, _done) { Width = 290 },
            _arrow,
            new Row(Outputs, PossibleReward) { Spacing = 28, Grow = 1, Align = Corner.Middle },
            new Column(Caption, Progress, _buttons) { Width = 330, Spacing = 8, Stretch = true });
    }

    /// <summary>
    /// In the left box, exactly one of the three views is active in each state: Inputs when locked
    /// or working, Needs when ready, and the mark when completed.
    /// </summary>
    public void Show(CardStateType state)
    {
        Surface = state switch
        {
            CardStateType.Completed => Backgrounds.HoveredRow(),
            CardStateType.Unopened => Backgrounds.Well(20),
            _ => Backgrounds.Row(),
        };
        Needs.Active = state is CardStateType.ReadyToRecycle;
        Inputs.Active = state is CardStateType.Unopened or CardStateType.Recycling;
        Progress.Active = state is CardStateType.Recycling;
        _done.Active = state is CardStateType.Completed;
        // Recycling is 2, for example, and so shows the third child, the box around the skip
        // button.
        _buttons.ShowOnly((int)state);
    }
}

public sealed class SlotCardViewModel : ZCViewBinder<SlotCardModel, SlotCardView>
{
    /// <summary>
    /// All four buttons are bound whatever the state, since Show alone decides which of them is
    /// seen. A new observable in the model reaches the card only through an entry here.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<CardStateType>(Model.CardState, View.Show),
        new ValueBinder<string?>(Model.Caption, View.Caption.ShowOrHide),
        new StringBinder(Model.RecyclingTimer, View.Progress.Text),
        new SliderBinder(Model.Progress, View.Progress),
        View.Needs.BinderOf(Model.Needs),
        View.Inputs.BinderOf(Model.Inputs),
        View.Outputs.BinderOf(Model.Output.RewardItemCollection),
        new BoolBinder(Model.Output.PossibleRewardVisibility, View.PossibleReward),
        new BoolBinder(Model.Output.InfoButtonVisibility, View.PossibleReward.Info),
        new ButtonBinder(View.PossibleReward, Model.Output.PossibleRewardButton),
        new BoolBinder(Model.SkipVisibility, View.SkipRecyclingButton),
        new UiViewButtonBinder().Setup(Model.UnopenedButton, View.UnopenedButton),
        new UiViewButtonBinder().Setup(Model.ReadyToRecycleButton, View.ReadyToRecycleButton),
        new UiViewButtonBinder().Setup(Model.SkipRecyclingButton, View.SkipRecyclingButton),
        new UiViewButtonBinder().Setup(Model.ClaimButton, View.ClaimButton),
    ];
}
