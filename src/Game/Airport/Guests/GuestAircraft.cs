namespace Ostrevia.Game;

public enum GuestAircraftState
{
    Load,
    Approaching,
    RequestedLanding,
    StartDescent,
    InLandingProcess,
    Parked,
    RequestedDeparture,
    Takeoff,
    Departed,
    Unload,
}

/// <summary>A visitor from elsewhere: on offer first, then landing, parked with its reward, and leaving again.</summary>
/// <param name="flightEntity">the destination that its card names</param>
public sealed class GuestAircraft(Entity aircraftEntity, Entity flightEntity)
{
    public Entity AircraftEntity => aircraftEntity;
    public Entity FlightEntity => flightEntity;
    public ObservableValue<GuestAircraftState> State { get; } = new(GuestAircraftState.Load);

    /// <summary>In seconds.</summary>
    public float TimeInState { get; set; }

    public bool DropReceived { get; set; }

    /// <summary>It stands on its stand, and its reward waits for a tap.</summary>
    public bool HasDrop => State.Value is GuestAircraftState.Parked && !DropReceived;

    /// <summary>The UTC unix time at which the player accepted it; 0 until then.</summary>
    public long ShouldTrace { get; set; }

    /// <summary>Null until it has been made.</summary>
    public KeyObject? KeyObject { get; set; }
}
