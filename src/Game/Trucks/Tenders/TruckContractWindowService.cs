namespace Ostrevia.Game;

public sealed record OpenSelectTruckContractWindowMessage(Transport Transport);

/// <summary>Opens the garage and the list of trips, and starts the trips that the player chooses there.</summary>
public interface ITruckContractWindowService
{
    /// <param name="keyObject">the truck to select; null for the first truck</param>
    void ShowWindow(KeyObject? keyObject = null);

    void ShowWindowWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);

    /// <param name="tenderId">the trip to whose card the list scrolls, and at which an arrow points; 0 for none</param>
    void OpenSelectTender(Transport transport, int tenderId = 0);
}

public sealed class TruckContractWindowService(
    IFleetWindows garage,
    IWindowQueueController queue,
    Func<FleetActionKind, IFleetTrips, FleetActions> makeActions,
    Func<Transport, TenderCardActions, SelectTenderModel> makeTenders,
    TenderTrips trips,
    TenderCooldown cooldown,
    IMessageService messages) : ITruckContractWindowService, IFleetTrips
{
    FleetActions Actions => field ??= makeActions(FleetActionKind.Trucks, this);

    public void ShowWindow(KeyObject? keyObject = null) => garage.Show(TransportType.Truck, Actions, keyObject);

    public void ShowWindowWithEmptyStand() => garage.ShowOnEmptyStand(TransportType.Truck, Actions);

    public void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button) =>
        garage.Show(TransportType.Truck, Actions, transport.KeyObject, button);

    public void OpenSelectTender(Transport transport, int tenderId = 0)
    {
        var model = makeTenders(transport, new(trips.Start, cooldown.Skip, ShowOrigin));
        model.SelectTender(tenderId);
        queue.Show<SelectTenderWindow, SelectTenderModel, SelectTenderWindowViewModel>(model);
    }

    public void SelectTrip(Transport transport) => OpenSelectTender(transport);

    public void Collect(Transport transport, View button) => trips.Collect(transport, button);

    public void CompleteAccelerated(Transport transport) => trips.Accelerate(transport);

    /// <summary>Shows in the shop the level of the contract bureau that offers this trip.</summary>
    void ShowOrigin(TruckTender tender)
    {
        if (tender.BuildingEntity is not { } bureau) return;
        garage.CloseAll(TransportType.Truck);
        messages.SendMessage(new ShowShopEntityMessage(bureau));
    }
}

public static class TruckContractWindowServiceRegister
{
    public static void AddTruckContractWindowService(this ServicesSystem services)
    {
        var garage = services.Add<ITruckContractWindowService, TruckContractWindowService>(services.New<TenderTrips>(), services.New<TenderCooldown>());
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenTruckContractWindowMessage>(_ => garage.ShowWindow());
        messages.AddListener<OpenTruckContractWindowOnTransportMessage>(message => garage.ShowWindow(message.KeyObjectTransport));
        messages.AddListener<OpenSelectTruckContractWindowMessage>(message => garage.OpenSelectTender(message.Transport));
    }
}
