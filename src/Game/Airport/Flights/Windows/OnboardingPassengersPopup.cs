namespace Ostrevia.Game;

/// <param name="Start">is called with what the player has put on board, with one entry for each line of the order</param>
/// <param name="Leave">closes the windows of the airport</param>
public sealed record OnboardingRequest(Transport Aircraft, FlightInfo Flight, Action<List<ResourceInfo>> Start, Action Leave);

/// <summary>
/// Lets the player choose who flies. When the window opens, the seats are already given to the passengers of the first line of the order, and
/// then to those of the next lines.
/// </summary>
public sealed class OnboardingPassengersPopupWindowModel : WindowModel, ISubscribing
{
    readonly OnboardingRequest _request;
    readonly OrderRewards _rewards;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly IMessageService _messages;

    public OnboardingPassengersPopupWindowModel(
        OnboardingRequest request,
        Func<FlightOrderProgressInfo, Action, PassengersModel> makeRow,
        OrderRewards rewards,
        IBuffSystem buffs,
        IInventoryEventsDispatcher inventoryEvents,
        ILocalizationService texts,
        IMessageService messages)
    {
        _request = request;
        _rewards = rewards;
        _inventoryEvents = inventoryEvents;
        _messages = messages;
        Reward = new(buffs, messages);
        Description = request.Aircraft.KeyObject.Entity.LocalizeName(texts);
        Destination = request.Flight.FlightEntity.LocalizeName(texts);
        foreach (var row in request.Flight.CurrentOrder?.Progress ?? []) AddRow(makeRow(row, Leave));
        ButtonOk.Setup(Start);
        Refresh();
    }

    public Picture? Aircraft => _request.Aircraft.KeyObject.Entity.GetPicture();
    public string Description { get; }
    public string Destination { get; }
    public ObservableCollection<PassengersModel> Passengers { get; } = new();
    public ObservableString CapacityValue { get; } = new();
    public ObservableFloat AircraftFill { get; } = new();

    /// <summary>Whether all seats are taken, or everything that the order needs is on board.</summary>
    public ObservableBool IsFull { get; } = new();

    /// <summary>What this flight brings with the present passengers.</summary>
    public FlightCardRewardModel Reward { get; }

    /// <summary>Whether the order will still lack passengers after this flight. The order then pays only after another flight.</summary>
    public ObservableBool LeavesOrderOpen { get; } = new();

    public UiViewTextButtonModel ButtonOk { get; } = new();

    IReadOnlyList<PassengersModel> Rows => Passengers.CollectionElements;
    int Capacity => _request.Aircraft.DefaultCapacity;
    int Load => Rows.Sum(row => row.OnBoard);
    int FreeSeats => Math.Max(Capacity - Load, 0);

    public void Subscribe() => _inventoryEvents.OnItemCountChanged += OnItemCountChanged;

    public void Unsubscribe() => _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void AddRow(PassengersModel row)
    {
        row.Fill(FreeSeats);
        row.MaxButton.Setup(() =>
        {
            row.Fill(FreeSeats);
            Refresh();
        });
        row.MinButton.Setup(() =>
        {
            row.Clear();
            Refresh();
        });
        Passengers.Add(row);
    }

    void OnItemCountChanged(Entity item) => Refresh();

    void Refresh()
    {
        foreach (var row in Rows) row.Refresh(FreeSeats);
        CapacityValue.Value = $"{Load}<size=-6>/{Capacity}</size>";
        AircraftFill.Value = Shares.Ratio(Load, Capacity);
        IsFull.Value = Load >= Math.Min(Capacity, Rows.Sum(row => row.Missing));
        ButtonOk.Background.Value = Load > 0 ? ButtonColour.Blue : ButtonColour.Grey;
        LeavesOrderOpen.Value = Rows.Any(row => row.OnBoard < row.Missing);
        ShowReward();
    }

    void ShowReward()
    {
        var landing = _rewards.PreviewLanding(_request.Flight);
        Reward.SetupRewards(LeavesOrderOpen.Value ? landing : [.. _rewards.Preview(_request.Flight), .. landing], ShowAll);

        void ShowAll(IReadOnlyList<DropItem> items, View box) => _messages.SendMessage(new PossibleRewardsMessage(items, box.ScreenBounds));
    }

    void Start()
    {
        if (Load == 0) return;
        CloseWindow();
        _request.Start([.. Rows.Select(row => new ResourceInfo(row.Kind, row.OnBoard))]);
    }

    void Leave()
    {
        CloseWindow();
        _request.Leave();
    }
}

public sealed class OnboardingPassengersPopup : WindowView
{
    public readonly TextButton ButtonCancel = Buttons.White(GameConst.BTN_CANCEL);
    public readonly TextButton ButtonOk = Buttons.Blue("btn_start");
    public readonly Image Aircraft = new() { Size = new(230, 150), KeepsProportions = false };
    public readonly Label Description = Labels.Heading();
    public readonly Label Destination = Labels.Heading();
    public readonly Label CapacityValue = Labels.Heading();
    public readonly RunwayBar AircraftFill = new() { Height = 34 };
    public readonly PoolViewProvider<PassengersView> Passengers;
    public readonly FlightCardRewardView Reward = new() { Grow = 1 };
    public readonly Label OrderNote = Labels.Body("text_boarding_order_open");

    public OnboardingPassengersPopup() : base(Frames.Popup("text_onboarding", 960))
    {
        var arrow = new Image(Assets.Picture("symbol_start_flight")) { Size = new(32), Tint = Palette.SecondInk };
        var route = new Row(Description, arrow, Destination) { Spacing = 14 };
        var caption = Labels.Second("text_onboarding_capacity");
        caption.Grow = 1;
        var seats = new Column(route, new Row(caption, CapacityValue), AircraftFill) { Spacing = 10, Grow = 1, Stretch = true };

        var rows = new Column { Spacing = 10, Stretch = true };
        Passengers = new(rows, () => new PassengersView());
        ButtonCancel.Grow = 1;
        ButtonOk.Grow = 1;
        ButtonOk.LeftIcon = arrow.Picture;
        OrderNote.Grow = 1;
        Body.Add(
            new Row(Aircraft, seats) { Spacing = 28 },
            rows,
            new Row(OrderNote, Reward) { Spacing = 28 },
            new Row(ButtonCancel, ButtonOk) { Spacing = 20 });
    }

    public void ShowFull(bool isFull)
    {
        CapacityValue.Tint = isFull ? Palette.Good : Palette.BlueInk;
        AircraftFill.Filling = Bars.Fill(isFull ? BarColour.Green : BarColour.Amber);
    }
}

public sealed class OnboardingPassengersPopupWindowViewModel : ZCViewBinder<OnboardingPassengersPopupWindowModel, OnboardingPassengersPopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Aircraft.Picture = Model.Aircraft is { } aircraft ? Scenery.Of(aircraft, SkyColour.Blue) : null;
        View.Description.Text = Model.Description;
        View.Destination.Text = Model.Destination;
        View.AircraftFill.Clear();
        return
        [
            new ButtonBinder(View.ButtonCancel, Model.CloseReceiver),
            new UiViewButtonBinder().Setup(Model.ButtonOk, View.ButtonOk),
            new StringBinder(Model.CapacityValue, View.CapacityValue),
            new FloatBinder(Model.AircraftFill, part => View.AircraftFill.MoveTo(part)),
            new ValueBinder<bool>(Model.IsFull, View.ShowFull),
            new BoolBinder(Model.LeavesOrderOpen, View.OrderNote),
            new ValueBinder<IReadOnlyList<TicketFigure>>(Model.Reward.Rewards, figures => View.Reward.Active = figures.Count > 0),
            new FlightCardRewardViewModel().Setup(Model.Reward, View.Reward),
            new ViewBinder<PassengersModel, PassengersView, PassengersViewModel>(Model.Passengers, View.Passengers),
        ];
    }
}
