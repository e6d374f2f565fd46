/*
 * Lays out the window that the hangar and the garage share, and binds it to a FleetWindowModel.
 * The constructor builds the fixed arrangement from a FleetWindowKind, which supplies the texts
 * and pictures that differ. Afterwards the binders drive everything: Show switches between the
 * selected vehicle and the empty stand, while the showcase, trip card and several buttons have
 * binders of their own.
 */
namespace Ostrevia.Game;

/// <summary>
/// The window of the hangar or the garage. The list of stands is on the left, the showcase in the middle, and the vehicle's properties and
/// ticket are on the right.
/// </summary>
public abstract class FleetWindow : WindowView
{
    /// <summary>
    /// Shared by the list, the right column and the contract card, so that both sides stay equally
    /// wide.
    /// </summary>
    const float SideWidth = 420;

    public readonly PoolViewProvider<TransportView3_0> Transport;
    public readonly TextButton BuyParkingButton = Buttons.Blue("text_buy_stand", 66);
    public readonly TransportPresentmentView Showcase;
    public readonly TransportSign Sign = new();
    public readonly TransportInfoView3_0 TransportInfo;
    public readonly ContractCardView3_0 ContractCard;
    public readonly TextButton SelectButton;
    public readonly ButtonsZoneView3_0 ButtonsZone = new();
    public readonly Column EmptyState;
    public readonly TextButton EmptyBuyButton = Buttons.Orange(GameConst.BTN_BUY, 66);
    public readonly TextButton EmptyReserveButton = Buttons.Blue("btn_from_reserve", 66);
    public readonly TextButton EmptyToWarehouseButton = Buttons.Blue("btn_from_storage", 66);

    readonly ScrollView _scroll;

    protected FleetWindow(FleetWindowKind kind, params ReadOnlySpan<View> counters) : base(Frames.FullScreen(kind.Title, null, counters))
    {
        // Relies on the base constructor having set Ground; a null one would throw here. The
        // showcase goes there and not into Body, which holds the three columns.
        Showcase = Ground!.Add(new TransportPresentmentView(kind.Light));
        TransportInfo = new(kind);
        ContractCard = new(kind, SideWidth);
        SelectButton = Buttons.Orange(kind.SelectTrip, 66);
        BuyParkingButton.LeftIcon = Assets.Picture("symbol_plus");

        var cards = new Column { Spacing = 14, Stretch = true };
        // The pool makes cards through this function when it needs them, so every card gets the
        // same kind.
        Transport = new(cards, () => new TransportView3_0(kind));
        var list = new RowList(cards, float.PositiveInfinity, isOnSky: true) { Grow = 1 };
        _scroll = list.Scroll;
        _scroll.Overhang = new(24, 12, 24, 12);

        // These three appear and vanish with EmptyState. The warehouse button also has its own
        // visibility binder, so it can be absent while the other two remain.
        var ways = new Row(EmptyToWarehouseButton, EmptyReserveButton, EmptyBuyButton) { Spacing = 16, Align = Corner.Middle, Padding = new(0, 12, 0, 0) };
        EmptyState = new Column(Labels.Heading("text_flights_empty_stand_name"), Labels.Second("text_flights_empty_stand_desc", TextAlign.Centre), ways)
        {
            Surface = Backgrounds.Paper(30), Padding = new(32, 24), Spacing = 8, Solid = true,
        };

        var left = new Column(list, BuyParkingButton) { Width = SideWidth, Spacing = 20, Stretch = true };
        // Sign and EmptyState are never both active after Show, so they take turns at the top. The
        // empty growing view takes the spare height and keeps the buttons at the bottom.
        var middle = new Column(Sign, EmptyState, new View { Grow = 1 }, ButtonsZone) { Grow = 1 };
        var right = new Column(TransportInfo, new View { Grow = 1 }, ContractCard, SelectButton) { Width = SideWidth, Stretch = true };
        Body.Add(new Row(left, middle, right) { Grow = 1, Spacing = 32, Stretch = true });
    }

    /// <summary>Shows a vehicle. For null, shows an empty stand and the ways to get a vehicle.</summary>
    public void Show(TransportValues? vehicle)
    {
        EmptyState.Active = vehicle is null;
        Sign.Active = TransportInfo.Active = ButtonsZone.Active = vehicle is not null;
        // For null the sign and the panel keep their old values, which is harmless as both were
        // hidden above.
        if (vehicle is null) return;
        Sign.Show(vehicle);
        TransportInfo.Show(vehicle);
    }

    public void ScrollTo(int card)
    {
        // Motion left from an earlier scroll is stopped and the offset cleared first, so the jump
        // to the card starts from the same place each time.
        _scroll.StopMoving();
        _scroll.Offset = default;
        _scroll.ScrollTo(card);
    }
}

public abstract class FleetWindowViewModel<TModel, TView> : ZCViewBinder<TModel, TView> where TModel : FleetWindowModel where TView : FleetWindow
{
    /// <summary>
    /// Returns the bindings common to both windows. An heir that overrides this must include the
    /// base list, or those parts of the window stop following the model.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Clears the showcase before the new binders can put an exhibit into it; a reset after
        // them could wipe what they had shown.
        View.Showcase.Reset();
        return
        [
            new ViewBinder<TransportModel3_0, TransportView3_0, TransportViewModel3_0>(Model.Transport, View.Transport),
            new ObservableBinder<int>(Model.TransportScroll, View.ScrollTo),
            new ObservableBinder<Entity?>(Model.Exhibit, View.Showcase.Show),
            new BoolBinder(Model.ShowcaseVisibility, View.Showcase),
            new ValueBinder<TransportValues?>(Model.TransportInfo, View.Show),
            new ContractCardViewModel3_0().Setup(Model.ContractCard, View.ContractCard),
            new ButtonBinder(View.SelectButton, Model.SelectButton),
            new BoolBinder(Model.SelectButtonVisibility, View.SelectButton),
            new ButtonsZoneViewModel3_0().Setup(Model.ButtonsZone, View.ButtonsZone),
            new ButtonBinder(View.EmptyBuyButton, Model.EmptyBuyButton),
            new ButtonBinder(View.EmptyReserveButton, Model.EmptyReserveButton),
            new ButtonBinder(View.EmptyToWarehouseButton, Model.EmptyToWarehouseButton),
            new BoolBinder(Model.EmptyToWarehouseButtonVisibility, View.EmptyToWarehouseButton),
            new ButtonBinder(View.BuyParkingButton, Model.BuyParkingButton),
            new BoolBinder(Model.BuyParkingButtonVisibility, View.BuyParkingButton),
        ];
    }
}
