/*
 * Distributes the seats of one flight among the passengers that its order needs, and hands the
 * result to the caller. The model owns one PassengersModel per line of the order. Each row knows
 * its own limits, while the window model supplies the free seats, which depend on all rows
 * together. Every press of a fill or clear button changes one row and then runs Refresh, which
 * recomputes the totals and the look of all rows. Pressing the start button closes the window and
 * passes the chosen numbers to the request.
 */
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
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;

    public OnboardingPassengersPopupWindowModel(
        OnboardingRequest request,
        Func<FlightOrderProgressInfo, Action, PassengersModel> makeRow,
        IInventoryEventsDispatcher inventoryEvents,
        ILocalizationService texts,
        IMessageService messages)
    {
        _request = request;
        _texts = texts;
        _messages = messages;
        _inventoryEvents = inventoryEvents;
        Description = request.Aircraft.KeyObject.Entity.LocalizeName(texts);
        // Without a current order there are no rows. Load then stays 0, and Start only shows its
        // message.
        foreach (var row in request.Flight.CurrentOrder?.Progress ?? []) AddRow(makeRow(row, Leave));
        ButtonOk.Setup(Start);
        Refresh();
    }

    /// <summary>The name of the aircraft.</summary>
    public string Description { get; }

    public ObservableCollection<PassengersModel> Passengers { get; } = new();
    public ObservableString CapacityValue { get; } = new();
    public ObservableFloat AircraftFill { get; } = new();

    /// <summary>Whether all seats are taken, or everything that the order needs is on board.</summary>
    public ObservableBool IsFull { get; } = new();

    /// <summary>Whether the order will still lack passengers after this flight. The order then pays only after another flight.</summary>
    public ObservableBool LeavesOrderOpen { get; } = new();

    public UiViewTextButtonModel ButtonOk { get; } = new();

    IReadOnlyList<PassengersModel> Rows => Passengers.CollectionElements;
    int Capacity => _request.Aircraft.DefaultCapacity;
    int Load => Rows.Sum(row => row.OnBoard);
    /// <summary>
    /// A load above the capacity counts as no free seats and not as a negative number, which Fill
    /// would subtract from the row.
    /// </summary>
    int FreeSeats => Math.Max(Capacity - Load, 0);

    /// <summary>
    /// The dispatcher holds the handler until Unsubscribe removes it, so the two calls must come in
    /// pairs. A second Subscribe would run Refresh twice for each change.
    /// </summary>
    public void Subscribe() => _inventoryEvents.OnItemCountChanged += OnItemCountChanged;

    public void Unsubscribe() => _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    /// <summary>
    /// Gives the row what the earlier rows have left. With 50 seats, a first line that lacks 30 and
    /// has 40 waiting takes 30. A second line that lacks 40 and has 25 waiting then finds 20 free
    /// seats and takes 20.
    /// </summary>
    void AddRow(PassengersModel row)
    {
        row.Fill(FreeSeats);
        row.MaxButton.Setup(() =>
        {
            // FreeSeats is read at the time of the press and not captured when the row is added,
            // because the other rows may have changed since.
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

    /// <summary>
    /// Must run after each change of a row's OnBoard, since the observables do not follow it by
    /// themselves. The rows come along even if only one changed: seats that one row gives up can
    /// make the fill button of another useful again.
    /// </summary>
    void Refresh()
    {
        foreach (var row in Rows) row.Refresh(FreeSeats);
        CapacityValue.Value = $"{Load}<size=-6>/{Capacity}</size>";
        AircraftFill.Value = Shares.Ratio(Load, Capacity);
        // The smaller of seats and need is the goal. With 50 seats and 70 missing, 50 on board are
        // enough; with 50 seats and 30 missing, 30 are. In the first case LeavesOrderOpen is true
        // as well, so the two flags do not exclude each other.
        IsFull.Value = Load >= Math.Min(Capacity, Rows.Sum(row => row.Missing));
        ButtonOk.Background.Value = Load > 0 ? ButtonColour.Blue : ButtonColour.Grey;
        LeavesOrderOpen.Value = Rows.Any(row => row.OnBoard < row.Missing);
    }

    void Start()
    {
        // The grey colour that Refresh gives the button is only a look, so a press with nobody on
        // board arrives here and has to be answered.
        if (Load == 0)
        {
            _messages.SendMessage(new ToastMessage(_texts.Localize("text_onboarding_empty")));
            return;
        }

        CloseWindow();
        // Rows with nobody on board are passed on with the count 0. The list is built from
        // Passengers after the window was closed, so closing must not empty that collection.
        _request.Start([.. Rows.Select(row => new ResourceInfo(row.Kind, row.OnBoard))]);
    }

    /// <summary>
    /// The rows receive this method as their way out. It closes this popup first and then lets the
    /// request close the windows of the airport.
    /// </summary>
    void Leave()
    {
        CloseWindow();
        _request.Leave();
    }
}

public sealed class OnboardingPassengersPopup : WindowView
{
    public readonly TextButton ButtonCancel = Buttons.Red(GameConst.BTN_CANCEL);
    public readonly TextButton ButtonOk = Buttons.Blue("btn_start");
    public readonly Label Description = Labels.Heading();
    public readonly Label CapacityValue = Labels.Heading();
    public readonly RunwayBar AircraftFill = new() { Height = 34 };
    public readonly PoolViewProvider<PassengersView> Passengers;
    public readonly Label OrderNote = Labels.Body("text_boarding_order_open");

    public OnboardingPassengersPopup() : base(Frames.Popup("text_onboarding", 960))
    {
        var caption = Labels.Second("text_onboarding_capacity");
        caption.Grow = 1;
        var seats = new Column(Description, new Row(caption, CapacityValue), AircraftFill) { Spacing = 10, Stretch = true };

        var rows = new Column { Spacing = 10, Stretch = true };
        Passengers = new(rows, () => new PassengersView());
        ButtonCancel.Grow = 1;
        ButtonOk.Grow = 1;
        ButtonOk.LeftIcon = Assets.Picture("symbol_start_flight");
        Body.Add(seats, rows, OrderNote, new Row(ButtonCancel, ButtonOk) { Spacing = 20 });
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
        // The description is fixed for the life of the model and needs no binder. The bar is
        // cleared before its binder exists, so that MoveTo does not start from an earlier filling.
        View.Description.Text = Model.Description;
        View.AircraftFill.Clear();
        return
        [
            new ButtonBinder(View.ButtonCancel, Model.CloseReceiver),
            new UiViewButtonBinder().Setup(Model.ButtonOk, View.ButtonOk),
            new StringBinder(Model.CapacityValue, View.CapacityValue),
            new FloatBinder(Model.AircraftFill, part => View.AircraftFill.MoveTo(part)),
            new ValueBinder<bool>(Model.IsFull, View.ShowFull),
            new BoolBinder(Model.LeavesOrderOpen, View.OrderNote),
            new ViewBinder<PassengersModel, PassengersView, PassengersViewModel>(Model.Passengers, View.Passengers),
        ];
    }
}
