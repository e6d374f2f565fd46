namespace Ostrevia.Game;

/// <summary>The vehicle that a chain of steps moves, and what the steps have chosen for it so far, such as a runway.</summary>
public sealed class ChainInfo(KeyObject transport)
{
    public KeyObject Transport => transport;

    public bool IsGuestAircraft { get; } = transport.Entity.HasTag(GameConst.GUEST_AIRCRAFT_TAG_ID);

    /// <summary>The vehicle's stand. This value remains when the vehicle leaves and releases the stand.</summary>
    public ParkingObject? Parking { get; set; }

    public int ParkingIndex => Parking?.ParkingIndex ?? 0;

    /// <summary>Whether the stand has service cars of its own.</summary>
    public bool HasSection { get; set; }

    public bool IsPushedBack { get; set; }

    /// <summary>
    /// Whether this is the landing in the first lesson. There, a single clip leads from the sky to the place before the stands.
    /// </summary>
    public bool IsTutorialLanding { get; set; }

    public int RunwayIndex { get; private set; }

    /// <summary>
    /// Whether the runway was long when the aircraft reserved it. This value stays the same during the chain, so that the clips fit together
    /// even if the runway is upgraded meanwhile.
    /// </summary>
    public bool RunwayIsLong { get; private set; }

    public void UseRunway(Runway runway)
    {
        RunwayIndex = runway.Index;
        RunwayIsLong = runway.IsLong;
    }
}
