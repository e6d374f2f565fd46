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

/// <summary>
/// An aircraft that wants to visit the airport. When the player has accepted it, it lands, waits on a stand until its reward was collected, and
/// leaves.
/// </summary>
/// <param name="flightEntity">the destination that the guest's card names</param>
public sealed class GuestAircraft(Entity aircraftEntity, Entity flightEntity)
{
    public Entity AircraftEntity => aircraftEntity;
    public Entity FlightEntity => flightEntity;
    public ObservableValue<GuestAircraftState> State { get; } = new(GuestAircraftState.Load);

    /// <summary>
    /// For how long the guest has been in its present state, in seconds. After a landing or a take-off, that movement is counted, too.
    /// </summary>
    public float TimeInState { get; set; }

    public bool DropReceived { get; set; }

    /// <summary>Whether the guest stands on its stand, and its reward was not collected yet.</summary>
    public bool HasDrop => State.Value is GuestAircraftState.Parked && !DropReceived;

    /// <summary>The time at which the player accepted the guest, in unix time. 0 before that.</summary>
    public long ShouldTrace { get; set; }

    /// <summary>The aircraft as an object of the city. Null until it was created.</summary>
    public KeyObject? KeyObject { get; set; }
}
