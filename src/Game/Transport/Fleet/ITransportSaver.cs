namespace Ostrevia.Game;

/// <summary>Writes the fleet and its trips into the profile, and rebuilds them from there.</summary>
public interface ITransportSaver
{
    /// <summary>A vehicle of the fleet has its contract back, and is not on its stand yet.</summary>
    event Action<Transport> OnTransportDeserialized;

    /// <summary>Rebuilds one vehicle, without adding it to the fleet or placing it.</summary>
    Transport DeserializeTransport(Entity entity, int transportId, TransportProperties properties);
}
