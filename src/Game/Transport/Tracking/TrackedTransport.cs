namespace Ostrevia.Game;

/// <summary>What a vehicle is doing. "Arrived" lasts from the end of the trip until its reward is claimed.</summary>
public enum TrackedState { Idle, InTrip, Arrived }

public enum TrackedCategory { Other, Aircrafts, Trucks }

/// <summary>How far the trip of a vehicle has come. The object is changed in place, so listeners may keep it.</summary>
public sealed class TrackedTransport(Transport transport, TrackedCategory category)
{
    public Transport Transport => transport;
    public TrackedCategory TrackerCategory => category;
    public TrackedState State { get; set; }

    /// <summary>How many seconds of the trip are left. Null unless the vehicle is on a trip.</summary>
    public long? TripTime { get; set; }

    /// <summary>
    /// The number of the vehicle, counted from 1. It is -1 before the vehicle is tracked. When a vehicle leaves the fleet, another vehicle may
    /// get its number.
    /// </summary>
    public int TrackerID { get; set; } = -1;
}

/// <summary>An overview of all trips of the fleet. The object is changed in place, at least once a second.</summary>
public sealed class TrackingState
{
    /// <summary>How many trips are running or can be claimed.</summary>
    public int ActiveTripsCount { get; set; }

    public int TotalTransportCount { get; set; }

    /// <summary>How many trips can be claimed.</summary>
    public int FinishedTripsCount { get; set; }

    /// <summary>A vehicle that has arrived. If none has arrived, the vehicle that will arrive next. Null when all vehicles are idle.</summary>
    public TrackedTransport? Closest { get; set; }
}
