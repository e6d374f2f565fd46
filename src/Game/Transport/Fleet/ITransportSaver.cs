namespace Ostrevia.Game;

/// <summary>Restores saved vehicles.</summary>
public interface ITransportSaver
{
    /// <summary>Restores one vehicle. The vehicle is not in the fleet yet, and has no stand yet.</summary>
    Transport DeserializeTransport(Entity entity, int transportId, TransportProperties properties);

    // Nothing in the game uses the members below.

    /// <summary>Raised when a vehicle was restored, with its contract if it has one. The vehicle is not on its stand yet.</summary>
    event Action<Transport> OnTransportDeserialized;
}
