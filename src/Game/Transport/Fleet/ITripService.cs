namespace Ostrevia.Game;

/// <summary>Lets a vehicle leave when its contract starts, and come back when the contract ends.</summary>
public interface ITripService
{
    /// <summary>Whether any runway suits this aircraft.</summary>
    bool AllowsRunwayToStartFlight(Transport aircraft);

    /// <summary>
    /// Puts a vehicle on its stand at once if it can be seen leaving or coming home. This is called, for example, when the player collects the
    /// reward of its trip. Nothing happens to a vehicle that is away.
    /// </summary>
    void PutTransportOnStand(KeyObject transport);
}
