namespace Ostrevia.Game;

/// <summary>What the buttons of hangar and garage do. These windows only show the fleet; their controllers act on it.</summary>
public interface IFleetActions
{
    /// <summary>Opens the choice of flights, or of tenders.</summary>
    void SelectTrip(Transport transport);

    void Repair(Transport transport);
    void Upgrade(Transport transport);
    void Sell(Transport transport);
    void Accelerate(Transport transport);

    /// <param name="button">where the rewards fly from</param>
    void Collect(Transport transport, Engine.View button);

    void PutInReserve(Transport transport);
    void BuyNew();
    void OpenReserve();
    void OpenWarehouse();
}
