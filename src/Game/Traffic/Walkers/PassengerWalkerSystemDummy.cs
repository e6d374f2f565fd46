/*
 * Forwards calls to an inner system that arrives later through Setup, and relays that system's
 * events and walker count back through members of its own. Listeners therefore attach to this
 * object, and those who subscribe before Setup still hear everything raised after it.
 */
namespace Ostrevia.Game;

/// <summary>
/// Passes all calls on to the real <see cref="IPassengerWalkerSystem"/>, so that services may ask for it before it is created. Until then, nobody
/// walks.
/// </summary>
public sealed class PassengerWalkerSystemDummy : IPassengerWalkerSystem
{
    IPassengerWalkerSystem? _system;

    public event Action<Walker>? OnWalkerSpawn;
    public event Action<Walker, MapObject>? OnWalkerStart;
    public event Action<MapObject>? OnWalkerFinish;

    /// <summary>
    /// Asks the inner system on each read, so an empty list fetched before Setup never fills up
    /// later.
    /// </summary>
    public IReadOnlyList<Walker> ActiveWalkers => _system?.ActiveWalkers ?? [];
    public ObservableInt WalkersCount { get; } = new();

    /// <summary>
    /// Call this once: the handlers are never detached, so a second system's events would mix with
    /// the first's.
    /// </summary>
    public void Setup(IPassengerWalkerSystem system)
    {
        _system = system;
        system.WalkersCount.AddObserver(new IntZCObserver(count => WalkersCount.Value = count));
        system.OnWalkerSpawn += walker => OnWalkerSpawn.CallEach(walker);
        system.OnWalkerStart += (walker, house) => OnWalkerStart.CallEach(walker, house);
        system.OnWalkerFinish += place => OnWalkerFinish.CallEach(place);
    }

    /// <summary>
    /// Without a system the call yields null, which becomes false, the same answer as when no
    /// walker may set out.
    /// </summary>
    public bool Walk(Entity walker, MapObject house, PassengerType passengerType) => _system?.Walk(walker, house, passengerType) ?? false;
    public bool Walk(int walkerId, MapObject house, PassengerType passengerType) => _system?.Walk(walkerId, house, passengerType) ?? false;
    public bool WalkToPassengerConversionBuilding(Entity walker, MapObject house) => _system?.WalkToPassengerConversionBuilding(walker, house) ?? false;
    public bool WalkToPassengerConversionBuilding(int walkerId, MapObject house) => _system?.WalkToPassengerConversionBuilding(walkerId, house) ?? false;
    public int CountOnTheWay(PassengerType passengerType) => _system?.CountOnTheWay(passengerType) ?? 0;
}
