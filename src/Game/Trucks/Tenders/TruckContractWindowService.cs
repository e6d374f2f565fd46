namespace Ostrevia.Game;

public sealed record OpenSelectTruckContractWindowMessage(Transport Transport);

/// <summary>Opens the garage and the choice of tenders, and starts the trips that are chosen there.</summary>
public interface ITruckContractWindowService
{
    /// <param name="keyObject">the truck to select; null for the first</param>
    void ShowWindow(KeyObject? keyObject = null);

    void ShowWindowWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);

    /// <param name="tenderId">the card to scroll to and point at; 0 for none</param>
    void OpenSelectTender(Transport transport, int tenderId = 0);
}

public sealed class TruckContractWindowService(
    Func<Transport, TenderCardActions, SelectTenderModel> makeTenders,
    FleetActionServices fleet,
    IFleetWindows fleetWindows,
    ITruckTenderService tenders,
    ICargoStorageController cargoStorage,
    IUISoundsSystem sounds,
    Till till,
    Payments payments) : FleetWindowController(FleetActionKind.Trucks, fleet), ITruckContractWindowService
{
    public void ShowWindow(KeyObject? keyObject = null) => fleetWindows.Show(TransportType.Truck, this, keyObject);

    public void ShowWindowWithEmptyStand() => fleetWindows.ShowOnEmptyStand(TransportType.Truck, this);

    public void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button) =>
        fleetWindows.Show(TransportType.Truck, this, transport.KeyObject, button);

    public void OpenSelectTender(Transport transport, int tenderId = 0)
    {
        var model = makeTenders(transport, new(OnSelectTender, OnSpeedUpTenderCooldown, OnRedirect));
        model.SelectTender(tenderId);
        Fleet.Windows.Show<SelectTenderWindow, SelectTenderModel, SelectTenderWindowViewModel>(model);
    }

    public override void SelectTrip(Transport transport) => OpenSelectTender(transport);

    public override void Collect(Transport transport, View button)
    {
        if (transport.Contract.Value is not { } trip || !trip.IsCompleted()) return;
        var tender = tenders.GetTender(transport.KeyObject);
        if (tender is null || cargoStorage.CheckCargoStorageEnoughPlaceOnFinishContract(transport, tender, CloseAllWindows, Finish)) Finish();

        void Finish()
        {
            Fleet.Trips.PutTransportOnStand(transport.KeyObject);
            Fleet.Contracts.ClaimDropWindow(trip, button, new ClaimDropTender { TenderId = tender?.TenderEntity.Id ?? 0 });
        }
    }

    public override void CloseAllWindows()
    {
        Fleet.Windows.GetWindowModel<TruckGarageModel3_0>()?.CloseWindow();
        CloseTripChoice();
    }

    protected override void CloseTripChoice() => Fleet.Windows.GetWindowModel<SelectTenderModel>()?.CloseWindow();

    protected override void CompleteAccelerated(Transport transport) => tenders.AccelerateTender(transport);

    void OnSelectTender(Transport truck, TruckTender tender)
    {
        if (RefuseTrip(truck, tender)) return;
        ConfirmLastTrip(truck, tender.TenderEntity, () =>
        {
            if (cargoStorage.CheckCargoStorageEnoughPlaceOnStartContract(truck, tender, CloseAllWindows, Start)) Start();
        });

        void Start() => StartContract(truck, tender);
    }

    /// <summary>Tells the player what stands in the way, and answers true.</summary>
    bool RefuseTrip(Transport truck, TruckTender tender)
    {
        if (RefuseUnderWay(truck) || Fleet.Repairs.TryShowPopup(truck)) return true;
        if (!tender.IsOpen || !tenders.Tenders.Contains(tender))
        {
            Fleet.Messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action", "cannot_complete_action"));
            return true;
        }

        return RefuseWithoutItems(TransportTools.GetRequirementItems(truck, tender.TenderEntity), () => OnSelectTender(truck, tender));
    }

    /// <summary>Checks again, for a question may have been open for long.</summary>
    void StartContract(Transport truck, TruckTender tender)
    {
        if (RefuseTrip(truck, tender) || !TryPayTrip(truck, tender.TenderEntity, TransportTools.GetRequirementItems(truck, tender.TenderEntity))) return;
        tenders.StartContract(truck, tender);
        sounds.PlayTenderStart();
        CloseAllWindows();
        LookAt(truck);
    }

    /// <summary>The price does not shrink with the time that is left.</summary>
    void OnSpeedUpTenderCooldown(TruckTender tender)
    {
        var banknotes = Fleet.Db.GetEntitiesById(GameConst.HARD_ID)!;
        int price = tender.TenderBehavior.CooldownAcceleration;
        if (!till.Check(banknotes, price, CloseAllWindows)) return;
        payments.Pay(banknotes, price, new SkipTenderCooldownContract(tender.TenderEntity.Id), () => tender.IsCooling, () =>
        {
            tenders.SkipCooldown(tender);
            Fleet.TextPopups.ShowSpent(Fleet.Texts, banknotes, price);
        });
    }

    void OnRedirect(TruckTender tender)
    {
        if (tender.BuildingEntity is { } bureau) LeaveFor(new ShowShopEntityMessage(bureau));
    }
}

public static class TruckContractWindowServiceRegister
{
    public static void AddTruckContractWindowService(this ServicesSystem services)
    {
        var garage = services.Add<ITruckContractWindowService, TruckContractWindowService>(services.New<FleetActionServices>());
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenTruckContractWindowMessage>(_ => garage.ShowWindow());
        messages.AddListener<OpenTruckContractWindowOnTransportMessage>(message => garage.ShowWindow(message.KeyObjectTransport));
        messages.AddListener<OpenSelectTruckContractWindowMessage>(message => garage.OpenSelectTender(message.Transport));
    }
}
