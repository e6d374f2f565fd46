namespace Ostrevia.Game;

/// <summary>A vehicle has arrived from the end of its trip until the trip is claimed.</summary>
public enum TrackedState { Idle, InTrip, Arrived }

public enum TrackedCategory { Other, Aircrafts, Trucks }

/// <summary>How far the trip of one vehicle has come. It is changed in place, so listeners may keep it.</summary>
public sealed class TrackedTransport(Transport transport, TrackedCategory category)
{
    public Transport Transport => transport;
    public TrackedCategory TrackerCategory => category;
    public TrackedState State { get; set; }

    /// <summary>The seconds that are left; null unless the vehicle is on a trip.</summary>
    public long? TripTime { get; set; }

    /// <summary>From 1 on, and -1 before it is tracked. The id of a vehicle that has left the fleet is used again.</summary>
    public int TrackerID { get; set; } = -1;
}

/// <summary>The trips of the whole fleet. It is changed in place, once a second.</summary>
public sealed class TrackingState
{
    /// <summary>Those that run, and those that wait to be claimed.</summary>
    public int ActiveTripsCount { get; set; }

    public int TotalTransportCount { get; set; }

    /// <summary>Those that wait to be claimed.</summary>
    public int FinishedTripsCount { get; set; }

    /// <summary>The first vehicle that has arrived, or else the one that arrives next.</summary>
    public TrackedTransport? Closest { get; set; }
}
