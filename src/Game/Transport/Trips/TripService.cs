namespace Ostrevia.Game;

/// <summary>Lets a vehicle leave when its contract starts, and come back when that ends.</summary>
public interface ITripService
{
    /// <summary>True when some runway serves this aircraft.</summary>
    bool AllowsRunwayToStartFlight(Transport aircraft);

    /// <summary>At once, without its way home.</summary>
    void PutTransportOnStand(KeyObject transport);
}
