namespace Ostrevia.Game;

/// <summary>Lets citizens walk. A request is refused, with false, while there is no place to go to or no room for another passenger.</summary>
public interface IPassengerWalkerSystem
{
    /// <summary>A walker stands at the door, without a path yet.</summary>
    event Action<Walker> OnWalkerSpawn;

    /// <summary>The walker, and the house that it leaves.</summary>
    event Action<Walker, MapObject> OnWalkerStart;

    /// <summary>A walker has arrived at this place.</summary>
    event Action<MapObject> OnWalkerFinish;

    /// <summary>Those that are walking.</summary>
    IReadOnlyList<Walker> ActiveWalkers { get; }

    /// <summary>Those that are walking or wait for a path.</summary>
    ObservableInt WalkersCount { get; }

    /// <summary>To the nearest bus stop.</summary>
    bool Walk(Entity walker, MapObject house, PassengerType passengerType);

    bool Walk(int walkerId, MapObject house, PassengerType passengerType);

    /// <summary>To a building that trains citizens and expects nobody yet.</summary>
    bool WalkToPassengerConversionBuilding(Entity walker, MapObject house);

    bool WalkToPassengerConversionBuilding(int walkerId, MapObject house);
}

/// <summary>What every user of <see cref="IPassengerWalkerSystem"/> holds, since many are made before the system. Until then nobody walks.</summary>
public sealed class PassengerWalkerSystemDummy : IPassengerWalkerSystem
{
    IPassengerWalkerSystem? _system;

    public event Action<Walker>? OnWalkerSpawn;
    public event Action<Walker, MapObject>? OnWalkerStart;
    public event Action<MapObject>? OnWalkerFinish;

    public IReadOnlyList<Walker> ActiveWalkers => _system?.ActiveWalkers ?? [];
    public ObservableInt WalkersCount { get; } = new();

    public void Setup(IPassengerWalkerSystem system)
    {
        _system = system;
        system.WalkersCount.AddObserver(new IntZCObserver(count => WalkersCount.Value = count));
        system.OnWalkerSpawn += walker => OnWalkerSpawn.CallEach(walker);
        system.OnWalkerStart += (walker, house) => OnWalkerStart.CallEach(walker, house);
        system.OnWalkerFinish += place => OnWalkerFinish.CallEach(place);
    }

    public bool Walk(Entity walker, MapObject house, PassengerType passengerType) => _system?.Walk(walker, house, passengerType) ?? false;
    public bool Walk(int walkerId, MapObject house, PassengerType passengerType) => _system?.Walk(walkerId, house, passengerType) ?? false;
    public bool WalkToPassengerConversionBuilding(Entity walker, MapObject house) => _system?.WalkToPassengerConversionBuilding(walker, house) ?? false;
    public bool WalkToPassengerConversionBuilding(int walkerId, MapObject house) => _system?.WalkToPassengerConversionBuilding(walkerId, house) ?? false;
}

public static class PassagerWalkerSystemRegistrator
{
    public static void AddPassengerWalkerSystemDummy(this ServicesSystem services) =>
        services.Add<IPassengerWalkerSystem>(services.Add(new PassengerWalkerSystemDummy()));
}
