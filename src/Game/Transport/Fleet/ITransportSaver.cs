namespace Ostrevia.Game;

/// <summary>Saves the fleet and its trips, and restores them.</summary>
public interface ITransportSaver
{
    /// <summary>Restores one vehicle, without adding it to the fleet or giving it a place.</summary>
    Transport DeserializeTransport(Entity entity, int transportId, TransportProperties properties);

    // Nothing in the game uses the members below.

    /// <summary>Raised when a vehicle has its contract back. It does not stand on its stand yet.</summary>
    event Action<Transport> OnTransportDeserialized;
}
