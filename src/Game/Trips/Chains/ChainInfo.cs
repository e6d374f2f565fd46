namespace Ostrevia.Game;

/// <summary>The vehicle of a chain, and what the steps of the chain have chosen for it so far.</summary>
public sealed class ChainInfo(KeyObject transport)
{
    public KeyObject Transport => transport;

    public bool IsGuestAircraft { get; } = transport.Entity.HasTag(GameConst.GUEST_AIRCRAFT_TAG_ID);

    /// <summary>The vehicle's stand. A departing vehicle remembers it after it has released the stand.</summary>
    public ParkingObject? Parking { get; set; }

    public int ParkingIndex => Parking?.ParkingIndex ?? 0;

    /// <summary>Whether the stand has service cars of its own.</summary>
    public bool HasSection { get; set; }

    public bool IsPushedBack { get; set; }

    /// <summary>Whether this is the landing in the first lesson, which leads to the apron in one clip.</summary>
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
