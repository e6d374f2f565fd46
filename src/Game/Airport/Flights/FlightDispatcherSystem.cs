namespace Ostrevia.Game;

/// <summary><see cref="InProgress"/> lasts until the flight is collected.</summary>
public enum AircraftState { Idle, NeedFuel, NeedPassengers, Ready, InProgress }

/// <summary>Tells the speech bubbles whether an aircraft could fly.</summary>
public interface IFlightDispatcher
{
    AircraftState GetAircraftState(KeyObject keyObject);
    bool CanFlight(KeyObject aircraft, Entity flight);
}
