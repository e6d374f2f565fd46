namespace Ostrevia.Game;

/// <summary>Lets a vehicle leave when its contract starts, and come back when the contract ends.</summary>
public interface ITripService
{
    /// <summary>Whether any runway suits this aircraft.</summary>
    bool AllowsRunwayToStartFlight(Transport aircraft);

    /// <summary>
    /// Puts a vehicle on its stand at once, because its trip was collected while it was coming home. A vehicle that is still leaving, since
    /// others had to leave before it, is first seen to go and to come back.
    /// </summary>
    void PutTransportOnStand(KeyObject transport);
}
