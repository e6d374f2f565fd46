/*
 * Appends each call's method name and vehicle to a list, so that a test can check which actions a
 * view asked for, in what order and for which vehicle.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Does nothing to the fleet, and notes what hangar or garage have asked for.</summary>
sealed class NotedFleetActions : IFleetActions
{
    /// <summary>
    /// Vehicle is null for the actions that concern no single vehicle, such as BuyNew.
    /// </summary>
    public List<(string Action, Transport? Vehicle)> Calls { get; } = [];

    public void SelectTrip(Transport transport) => Calls.Add((nameof(SelectTrip), transport));
    public void Repair(Transport transport) => Calls.Add((nameof(Repair), transport));
    public void Upgrade(Transport transport) => Calls.Add((nameof(Upgrade), transport));
    public void Sell(Transport transport) => Calls.Add((nameof(Sell), transport));
    public void Accelerate(Transport transport) => Calls.Add((nameof(Accelerate), transport));
    /// <summary>
    /// The button is not noted, so a test cannot tell from Calls which one was passed.
    /// </summary>
    public void Collect(Transport transport, View button) => Calls.Add((nameof(Collect), transport));
    public void PutInReserve(Transport transport) => Calls.Add((nameof(PutInReserve), transport));
    public void BuyNew() => Calls.Add((nameof(BuyNew), null));
    public void OpenReserve() => Calls.Add((nameof(OpenReserve), null));
    public void OpenWarehouse() => Calls.Add((nameof(OpenWarehouse), null));
}
