using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The texts and places by which the actions on aircraft differ from those on trucks.</summary>
/// <param name="LockedKey">says that the vehicle is under way</param>
/// <param name="ReserveBuildingId">the first level of the reserve hangar or garage</param>
public sealed record FleetActionKind(
    TransportType Type,
    StorePageType StorePage,
    WarehousePageType WarehousePage,
    int ReserveBuildingId,
    string LockedKey,
    string ReserveFullKey,
    string NoReserveKey,
    string NoReserveWindowName,
    string ReserveQuestionWindowName)
{
    public static readonly FleetActionKind Aircraft = new(
        TransportType.Aircraft, StorePageType.Aircraft, WarehousePageType.Aircraft, RESERVE_HANGAR_LEVEL_1_ID,
        LockedKey: "text_aircraft_lock_in_flight",
        ReserveFullKey: "text_reserve_no_free_aircarft_stands",
        NoReserveKey: "text_reserve_no_reserve_hangar_desc",
        NoReserveWindowName: "no_reserve_hangar",
        ReserveQuestionWindowName: "put_aircraft_in_reserve_confirmation");

    public static readonly FleetActionKind Trucks = new(
        TransportType.Truck, StorePageType.Truck, WarehousePageType.Truck, RESERVE_GARAGE_LEVEL_1_ID,
        LockedKey: "text_truck_lock_in_ride",
        ReserveFullKey: "text_reserve_no_free_truck_stands",
        NoReserveKey: "text_reserve_no_reserve_garage_desc",
        NoReserveWindowName: "no_reserve_garage",
        ReserveQuestionWindowName: "put_truck_in_reserve_confirmation");
}

/// <summary>What every <see cref="FleetWindowController"/> needs, so that its heirs name only their own services.</summary>
public sealed record FleetActionServices(
    IWindowQueueController Windows,
    IMessageService Messages,
    ILocalizationService Texts,
    IDb Db,
    IInventoryService Inventory,
    IContractService Contracts,
    IShopController Shop,
    IOfferTriggerService Offers,
    ITextPopupService TextPopups,
    IMoveCameraToFocus Camera,
    IParkingSystem Parkings,
    IParkingPopupSystem ParkingPopups,
    ITransportSeller Seller,
    ITransportReserveSystem Reserve,
    ITransportRepairAndDamageController Repairs,
    ITransportUpgradeController Upgrades,
    ITripService Trips);

/// <summary>What the buttons of hangar and garage do alike, and the steps that the starts of flights and of tenders share.</summary>
public abstract class FleetWindowController : IFleetActions
{
    readonly FleetActionKind _kind;

    /// <summary>The window that asks for the fuel to speed up this vehicle. The player may have closed it since.</summary>
    (Transport Transport, IWindowViewData? Window)? _fuelQuestion;

    protected FleetWindowController(FleetActionKind kind, FleetActionServices fleet)
    {
        _kind = kind;
        Fleet = fleet;
        fleet.Contracts.OnContractFinish += (vehicle, _) => WithdrawFuelQuestion(vehicle);
    }

    protected FleetActionServices Fleet { get; }

    public abstract void SelectTrip(Transport transport);
    public abstract void Collect(Transport transport, View button);

    /// <summary>The hangar or garage, and the choice of trips above it.</summary>
    public abstract void CloseAllWindows();

    public void Repair(Transport transport)
    {
        if (!RefuseUnderWay(transport)) Fleet.Repairs.TryShowWindow(transport);
    }

    public void Upgrade(Transport transport)
    {
        if (!RefuseUnderWay(transport)) Fleet.Upgrades.ShowTransportUpgradeWindow(transport, CloseAllWindows);
    }

    public virtual void Sell(Transport transport)
    {
        if (RefuseUnderWay(transport)) return;
        string refund = Fleet.Texts.LocalizeCount(transport.CoinRefund).Highlight();
        var sell = Answer("btn_sell", () => Fleet.Seller.TrySell(transport)) with { ButtonBackground = ButtonColour.Red };
        string question = Fleet.Texts.LocalizeFormat("text_vehicle_sell_confirm", refund);
        AskAbout(transport.KeyObject.Entity, question, "vehicle_sell_confirm", sell, titleKey: "caption_sell_vehicle");
    }

    public void Accelerate(Transport transport)
    {
        if (transport.Contract.Value is not { } contract || contract.IsCompleted()) return;
        if (contract.GetContractComponent<IAccelerateContractComponent>() is not { } acceleration) return;
        if (!acceleration.ExistBeh() || acceleration.AccelerationItem() is not { } fuel)
        {
            Fleet.Messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action", "cannot_complete_action"));
            return;
        }

        int cost = acceleration.GetCurrentCost();
        if (!acceleration.CanAccelerate())
        {
            AskForFuel(transport, new InventoryItem(fuel, cost));
            return;
        }

        if (RefuseWithoutStand(transport)) return;
        acceleration.Accelerate(() =>
        {
            CompleteAccelerated(transport);
            Fleet.TextPopups.ShowSpent(Fleet.Texts, fuel, cost);
        });
    }

    public void PutInReserve(Transport transport)
    {
        if (RefuseUnderWay(transport) || Fleet.Repairs.TryShowPopup(transport) || RefuseWithoutReserve()) return;
        var model = transport.KeyObject.Entity;
        if (Fleet.Reserve.CanPutInReserve(transport))
            Ask(model, "text_reserve_inquiry", _kind.ReserveQuestionWindowName, Answer("btn_ok", () => Fleet.Reserve.TryPutInReserve(transport)));
        else
            Ask(model, _kind.ReserveFullKey, "no_free_reserve_stand", ShowMe(OpenReserve));
    }

    public void BuyNew()
    {
        CloseAllWindows();
        Fleet.Shop.ShowShop(_kind.StorePage);
    }

    public void OpenReserve()
    {
        if (!RefuseWithoutReserve()) LeaveFor(new OpenReserveWindowMessage(_kind.Type));
    }

    public void OpenWarehouse() => LeaveFor(new OpenWarehouseWindowMessage(_kind.WarehousePage));

    /// <summary>The choice of flights or tenders alone.</summary>
    protected abstract void CloseTripChoice();

    /// <summary>Ends the trip whose acceleration has just been paid.</summary>
    protected abstract void CompleteAccelerated(Transport transport);

    protected void LeaveFor<TMessage>(TMessage message)
    {
        CloseAllWindows();
        Fleet.Messages.SendMessage(message);
    }

    // Each refusal tells the player why, and answers true.

    /// <summary>A vehicle is under way until its trip is collected.</summary>
    protected bool RefuseUnderWay(Transport transport)
    {
        if (transport.Contract.Value is null) return false;
        Fleet.Messages.SendMessage(new OkPopupKeyMessage(_kind.LockedKey));
        return true;
    }

    protected bool RefuseWithoutStand(Transport transport)
    {
        var stand = Fleet.Parkings.FindParkingWithTransport(transport.KeyObject) ?? Fleet.Parkings.GetAvailableParking(transport.KeyObject.Entity);
        if (stand is null) Fleet.ParkingPopups.ShowPopupNoFreeStand(_kind.Type, CloseAllWindows);
        return stand is null;
    }

    /// <param name="whenBought">runs when the player has got all that was missing</param>
    protected bool RefuseWithoutItems(List<IInventoryItem> items, Action whenBought)
    {
        if (Fleet.Inventory.CanTakeItems(items)) return false;
        Fleet.Messages.SendMessage(new ItemShortageMessage(items, whenBought, CloseAllWindows));
        return true;
    }

    /// <summary>Goes on at once, or asks first when the trip would wear the vehicle out.</summary>
    protected void ConfirmLastTrip(Transport transport, Entity trip, Action goOn)
    {
        if (Fleet.Repairs.CheckEnoughTransportHealth(transport, trip.Get<RepairAndDamage>()))
        {
            goOn();
            return;
        }

        Ask(transport.KeyObject.Entity, "text_last_vehicle_trip", "last_vehicle_trip", Answer("btn_continue_anyway", goOn), Answer("btn_repair", () =>
        {
            CloseTripChoice();
            Repair(transport);
        }));
    }

    /// <summary>Takes the items of a trip and wears its vehicle, or does neither.</summary>
    protected bool TryPayTrip(Transport transport, Entity trip, List<IInventoryItem> items)
    {
        if (!Fleet.Inventory.TryTakeItems(items, new StartContractContext(transport.KeyObject.Entity.Id, trip.Id))) return false;
        Fleet.Repairs.TakeHealthPoints(transport, trip.Get<RepairAndDamage>()?.DamageValue ?? 0);
        return true;
    }

    protected void LookAt(Transport transport)
    {
        if (transport.KeyObject.MapObject is { } vehicle) Fleet.Camera.MoveTo(vehicle.Transform.Position, 0.35f);
    }

    /// <summary>One that only closes the question is white.</summary>
    protected AttentionPopupButtonContent Answer(string key, Action? action = null) =>
        new(Fleet.Texts.Localize(key), action) { ButtonBackground = action is null ? ButtonColour.White : ButtonColour.Blue };

    protected void Ask(Entity subject, string key, string windowName, AttentionPopupButtonContent yes, AttentionPopupButtonContent? no = null) =>
        AskAbout(subject, Fleet.Texts.Localize(key), windowName, yes, no);

    /// <param name="subject">its picture and name stand beside the question</param>
    /// <param name="no">"Cancel" when none is given</param>
    protected void AskAbout(
        Entity subject,
        string question,
        string windowName,
        AttentionPopupButtonContent yes,
        AttentionPopupButtonContent? no = null,
        string titleKey = AttentionPopupModel.UsualTitleKey) =>
        Fleet.Messages.SendMessage(
            new TwoButtonsAttentionPopupMessage(question, yes, no ?? Answer("btn_cancel"), windowName) { Subject = subject, TitleKey = titleKey });

    protected AttentionPopupButtonContent ShowMe(Action action) => AttentionPopupButtonContent.ShowMe(Fleet.Texts, action);

    bool RefuseWithoutReserve()
    {
        if (Fleet.Reserve.IsReserveHangarBuild(_kind.Type)) return false;
        var building = Fleet.Db.GetEntitiesById(_kind.ReserveBuildingId)!;
        Ask(building, _kind.NoReserveKey, _kind.NoReserveWindowName, ShowMe(() => LeaveFor(new ShowShopEntityMessage(building))));
        return true;
    }

    void AskForFuel(Transport transport, IInventoryItem fuel)
    {
        if (Fleet.Offers.ItemShortageTrigger(fuel.Entity)) return;
        Ask(fuel.Entity, "text_not_enough_fuel", "not_enough_fuel", ShowMe(() =>
        {
            if (RefuseWithoutItems([fuel], () => Accelerate(transport))) _fuelQuestion = (transport, Fleet.Windows.FirstWindow);
            else Accelerate(transport);
        }));
        _fuelQuestion = (transport, Fleet.Windows.FirstWindow);
    }

    /// <summary>Nobody shall buy fuel to speed up a vehicle that has arrived.</summary>
    void WithdrawFuelQuestion(KeyObject arrived)
    {
        if (_fuelQuestion is not ({ } transport, { } window) || transport.KeyObject != arrived) return;
        _fuelQuestion = null;
        Fleet.Windows.CloseWindow(window);
    }
}
