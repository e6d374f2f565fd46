namespace Ostrevia.Game;

/// <summary>The passengers who wait at a bus stop or a training building, or ride in a bus. They are not saved.</summary>
public interface IPassagerWalkerContainer
{
    event Action<MapObject> OnCountChanged;

    void Add(MapObject mapObject, int count, PassengerType passengerType);

    /// <summary>Gives how many were taken.</summary>
    int TryTake(MapObject mapObject, int max, PassengerType passengerType);

    /// <summary>Takes up to <paramref name="max"/> of each type, and gives the types of which any were taken.</summary>
    Dictionary<PassengerType, int> TryTakeAllPassenger(MapObject mapObject, int max);

    int GetCount(MapObject mapObject);
    int GetCount(MapObject mapObject, PassengerType passengerType);

    /// <summary>Everywhere, also in buses.</summary>
    int GetAllCount(PassengerType passengerType);
}

/// <summary>Nobody waits anywhere.</summary>
public sealed class StandInWaitingPassengers : IPassagerWalkerContainer
{
    public event Action<MapObject> OnCountChanged { add { } remove { } }

    public void Add(MapObject mapObject, int count, PassengerType passengerType) { }
    public int TryTake(MapObject mapObject, int max, PassengerType passengerType) => 0;
    public Dictionary<PassengerType, int> TryTakeAllPassenger(MapObject mapObject, int max) => [];
    public int GetCount(MapObject mapObject) => 0;
    public int GetCount(MapObject mapObject, PassengerType passengerType) => 0;
    public int GetAllCount(PassengerType passengerType) => 0;
}

public static class PassagerWalkerContainerRegistrator
{
    public static void AddPassagerWalkerContainer(this ServicesSystem services) => services.Add<IPassagerWalkerContainer, StandInWaitingPassengers>();
}
