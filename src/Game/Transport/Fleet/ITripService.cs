namespace Ostrevia.Game;

/// <summary>Lets a vehicle leave when its contract starts, and come back when that ends.</summary>
public interface ITripService
{
    /// <summary>True when some runway serves this aircraft.</summary>
    bool AllowsRunwayToStartFlight(Transport aircraft);

    /// <summary>
    /// For a vehicle whose trip is collected while it is seen on its way home: at once, without the rest of that way. One that is
    /// still leaving, since others left before it, is seen to go and to come back.
    /// </summary>
    void PutTransportOnStand(KeyObject transport);
}
