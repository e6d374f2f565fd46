namespace Ostrevia.Game;

/// <summary>The vehicle of a chain, and what its steps have chosen for it so far.</summary>
public sealed class ChainInfo(KeyObject transport)
{
    public KeyObject Transport => transport;

    public bool IsGuestAircraft { get; } = transport.Entity.HasTag(GameConst.GUEST_AIRCRAFT_TAG_ID);

    /// <summary>The vehicle's stand. A departure remembers it after it has released it.</summary>
    public ParkingObject? Parking { get; set; }

    public int ParkingIndex => Parking?.ParkingIndex ?? 0;

    /// <summary>The stand has service cars of its own.</summary>
    public bool HasSection { get; set; }

    public bool IsPushedBack { get; set; }

    /// <summary>The first lesson's landing, which rolls on to the apron in one clip.</summary>
    public bool IsTutorialLanding { get; set; }

    public int RunwayIndex { get; private set; }

    /// <summary>As it was when the aircraft booked it, so that its clips join even if the runway is upgraded between them.</summary>
    public bool RunwayIsLong { get; private set; }

    public void UseRunway(Runway runway)
    {
        RunwayIndex = runway.Index;
        RunwayIsLong = runway.IsLong;
    }
}
