namespace Ostrevia.Game;

/// <summary>Counts the passengers who wait at bus stops or ride in buses.</summary>
public interface IPassagerWalkerContainer
{
    void Add(MapObject mapObject, int count, PassengerType passengerType);

    /// <summary>Takes passengers of one type from a stop or a bus, but not more than the given number. Returns how many were taken.</summary>
    int TryTake(MapObject mapObject, int max, PassengerType passengerType);

    /// <summary>
    /// Takes up to <paramref name="max"/> passengers of each type. Returns how many were taken of each type. Types without any passengers are
    /// left out.
    /// </summary>
    Dictionary<PassengerType, int> TryTakeAllPassenger(MapObject mapObject, int max);

    int GetCount(MapObject mapObject);
    int GetCount(MapObject mapObject, PassengerType passengerType);

    /// <summary>Returns how many passengers of a type there are at all stops and in all buses.</summary>
    int GetAllCount(PassengerType passengerType);

    // Nothing in the game uses the event below.
    event Action<MapObject> OnCountChanged;
}

public sealed class PassagerWalkerContainer : IPassagerWalkerContainer
{
    static readonly PassengerType[] Types = Enum.GetValues<PassengerType>();

    /// <summary>
    /// The number of passengers for each place and type. An entry with 0 passengers is removed, so that buildings that are gone do not stay in
    /// memory.
    /// </summary>
    readonly Dictionary<(MapObject Place, PassengerType Type), int> _passengers = [];

    public event Action<MapObject>? OnCountChanged;

    public void Add(MapObject mapObject, int count, PassengerType passengerType) =>
        Set(mapObject, passengerType, GetCount(mapObject, passengerType) + count);

    public int TryTake(MapObject mapObject, int max, PassengerType passengerType)
    {
        int waiting = GetCount(mapObject, passengerType);
        int taken = Math.Min(max, waiting);
        if (taken > 0) Set(mapObject, passengerType, waiting - taken);
        return taken;
    }

    public Dictionary<PassengerType, int> TryTakeAllPassenger(MapObject mapObject, int max)
    {
        Dictionary<PassengerType, int> taken = [];
        foreach (var type in Types)
            if (TryTake(mapObject, max, type) is > 0 and int count) taken[type] = count;
        return taken;
    }

    public int GetCount(MapObject mapObject) => Types.Sum(type => GetCount(mapObject, type));

    public int GetCount(MapObject mapObject, PassengerType passengerType) => _passengers.GetValueOrDefault((mapObject, passengerType));

    public int GetAllCount(PassengerType passengerType)
    {
        int all = 0;
        foreach (var ((_, type), count) in _passengers)
            if (type == passengerType) all += count;
        return all;
    }

    void Set(MapObject mapObject, PassengerType passengerType, int count)
    {
        if (count > 0) _passengers[(mapObject, passengerType)] = count;
        else _passengers.Remove((mapObject, passengerType));
        OnCountChanged.CallEach(mapObject);
    }
}

public static class PassagerWalkerContainerRegistrator
{
    public static void AddPassagerWalkerContainer(this ServicesSystem services) => services.Add<IPassagerWalkerContainer, PassagerWalkerContainer>();
}
