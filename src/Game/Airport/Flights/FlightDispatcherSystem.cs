namespace Ostrevia.Game;

/// <summary>What an aircraft is doing, or what it lacks. <see cref="InProgress"/> lasts until the reward of the flight is collected.</summary>
public enum AircraftState { Idle, NeedFuel, NeedPassengers, Ready, InProgress }

/// <summary>Tells the speech bubbles whether an aircraft could fly.</summary>
public interface IFlightDispatcher
{
    AircraftState GetAircraftState(KeyObject keyObject);
    bool CanFlight(KeyObject aircraft, Entity flight);
}

/// <summary>
/// Compares what an aircraft needs with what the player has. An aircraft counts as ready only when there are enough citizens for all its seats,
/// although the player may let it leave with fewer.
/// </summary>
public sealed class FlightDispatcherSystem(IDb db, ITransportSystem transportSystem, IInventoryService inventory, IParkingSystem parkingSystem)
    : IFlightDispatcher
{
    public AircraftState GetAircraftState(KeyObject keyObject)
    {
        if (transportSystem.GetTransport(keyObject) is { IsFree: false }) return AircraftState.InProgress;
        if (NeedMorePassengers(keyObject)) return AircraftState.NeedPassengers;
        var flights = db.AircraftsFlightContainer.GetFlightsByAircraft(keyObject.Entity);
        return flights.Any(flight => CanFlight(keyObject, flight)) ? AircraftState.Ready : AircraftState.Idle;
    }

    public bool CanFlight(KeyObject aircraft, Entity flight) =>
        parkingSystem.FindParkingWithTransport(aircraft) is { Booking: false }
        && !NeedMorePassengers(aircraft)
        && inventory.CanTakeItems(TransportTools.GetRequirementItems(transportSystem.GetTransport(aircraft), flight));

    bool NeedMorePassengers(KeyObject aircraft) => inventory.GetItemCount(GameConst.PASSENGERS_ID) < aircraft.Entity.Get<Behavior.Transport>()?.Capacity;

    // Nothing in the game uses the method below.

    /// <summary>Whether the player has too little kerosene for a flight.</summary>
    public bool NeedMoreFuel(KeyObject aircraft, Entity flight) =>
        TransportTools.GetRequirementItems(transportSystem.GetTransport(aircraft), flight).Find(item => item.Entity.Id is GameConst.AIRCRAFT_OIL_ID) is { } fuel
        && !inventory.CanTakeItem(fuel.Entity, fuel.Count);
}
