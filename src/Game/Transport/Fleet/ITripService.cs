namespace Ostrevia.Game;

/// <summary>Lets a vehicle leave when its contract starts, and come back when the contract ends.</summary>
public interface ITripService
{
    /// <summary>Whether any runway suits this aircraft.</summary>
    bool AllowsRunwayToStartFlight(Transport aircraft);

    /// <summary>
    /// Puts a vehicle that is coming home on its stand at once, for example because the player has already collected the reward of its trip.
    /// Nothing happens while the vehicle is still leaving: the player then sees it leave and come back.
    /// </summary>
    void PutTransportOnStand(KeyObject transport);
}
