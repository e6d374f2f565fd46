namespace Ostrevia.Game;

/// <summary>What the buttons of the hangar and the garage do. The windows themselves only show the fleet, and call these methods.</summary>
public interface IFleetActions
{
    /// <summary>Opens the list of destinations for an aircraft, or of goods for a truck.</summary>
    void SelectTrip(Transport transport);

    void Repair(Transport transport);
    void Upgrade(Transport transport);
    void Sell(Transport transport);
    void Accelerate(Transport transport);

    /// <param name="button">the button from which the rewards fly</param>
    void Collect(Transport transport, Engine.View button);

    void PutInReserve(Transport transport);
    void BuyNew();
    void OpenReserve();
    void OpenWarehouse();
}

/// <summary>What differs between flights and trips by road when the player uses the buttons of the hangar or the garage.</summary>
public interface IFleetTrips
{
    /// <inheritdoc cref="IFleetActions.SelectTrip"/>
    void SelectTrip(Transport transport);

    /// <inheritdoc cref="IFleetActions.Collect"/>
    void Collect(Transport transport, Engine.View button);

    /// <summary>Ends a trip at once, after the player has paid for that.</summary>
    void CompleteAccelerated(Transport transport);
}

/// <summary>
/// Does what the buttons of the hangar and the garage say. Whatever differs between flights and trips by road is left to
/// <see cref="IFleetTrips"/>.
/// </summary>
public sealed class FleetActions(
    FleetActionKind kind,
    IFleetTrips trips,
    TripChecks checks,
    TripAcceleration acceleration,
    VehicleSale sale,
    ReserveAccess reserve,
    ITransportUpgradeController upgrades,
    IFleetWindows windows,
    IShopController shop,
    IMessageService messages) : IFleetActions
{
    public void SelectTrip(Transport transport) => trips.SelectTrip(transport);

    public void Collect(Transport transport, Engine.View button) => trips.Collect(transport, button);

    public void Accelerate(Transport transport) => acceleration.Accelerate(transport, trips.CompleteAccelerated);

    public void Repair(Transport transport) => checks.Repair(transport);

    public void Upgrade(Transport transport)
    {
        if (!checks.RefuseUnderWay(transport)) upgrades.ShowTransportUpgradeWindow(transport, () => windows.CloseAll(kind.Type));
    }

    public void Sell(Transport transport) => sale.Sell(transport);

    public void PutInReserve(Transport transport) => reserve.PutInReserve(transport);

    public void BuyNew()
    {
        windows.CloseAll(kind.Type);
        shop.ShowShop(kind.StorePage);
    }

    public void OpenReserve() => reserve.Open(kind.Type);

    public void OpenWarehouse()
    {
        windows.CloseAll(kind.Type);
        messages.SendMessage(new OpenWarehouseWindowMessage(kind.WarehousePage));
    }
}

public static class FleetActionsRegister
{
    public static void AddFleetActions(this ServicesSystem services)
    {
        services.Add(services.New<FleetQuestions>());
        services.Add(services.New<TripChecks>());
        services.Add(services.New<TripAcceleration>());
        services.Add(services.New<VehicleSale>());
        services.Add(services.New<ReserveAccess>());
    }
}
