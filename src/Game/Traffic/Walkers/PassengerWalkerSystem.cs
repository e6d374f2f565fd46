namespace Ostrevia.Game;

/// <summary>The citizens who are walking.</summary>
public interface IPassengerWalkerSystem : ICitizenWalks
{
    /// <summary>Raised when a walker has been created at a house or a school. His way is not known yet.</summary>
    event Action<Walker> OnWalkerSpawn;

    /// <summary>Raised when a walker has found his way and leaves the house or the school.</summary>
    event Action<Walker, MapObject> OnWalkerStart;

    /// <summary>The walkers who have set out and have not arrived yet. Whoever has no way stands among them until the map changes.</summary>
    IReadOnlyList<Walker> ActiveWalkers { get; }

    /// <summary>How many walkers there are, including those that still wait for their way. 0 while the player visits another city.</summary>
    ObservableInt WalkersCount { get; }

    /// <summary>
    /// Sends a citizen to a bus stop. False when no bus stop can be reached, when there is no room for another passenger, when too many
    /// citizens are walking, or while the player visits another city.
    /// </summary>
    bool Walk(Entity walker, MapObject house, PassengerType passengerType);

    /// <summary>
    /// Sends a citizen to a school that has room for another pupil, and whose specialists have room in the city. False when there is no such
    /// school, when too many citizens are walking, or while the player visits another city.
    /// </summary>
    bool WalkToPassengerConversionBuilding(Entity walker, MapObject house);

    /// <summary>
    /// Returns how many passengers of a type walk, wait at a stop or in a school, or ride in a bus. Each school saves one of those who wait there,
    /// so he does not count.
    /// </summary>
    int CountOnTheWay(PassengerType passengerType);
}

public sealed class PassengerWalkerSystem(
    IDb db,
    WalkerDestinations destinations,
    VirtualObjectPool figures,
    ITripAnimator tripAnimator,
    WalkerPaths paths,
    IRoadMatrixSystem roadMatrixSystem,
    IUpgradeBuildingSystem upgrades,
    IPassagerWalkerContainer waiting,
    ICityParams cityParams,
    IInventoryService inventoryService,
    ITimeService timeService) : IPassengerWalkerSystem, IOnOwnProfileSystem, IShouldInitializeOnGameLoad
{
    const int MAX_WALKER = 1000;

    /// <summary>All walkers, including those that still wait for their first way.</summary>
    readonly List<Walker> _walkers = [];

    readonly List<Walker> _activeWalkers = [];
    bool _enable = true;

    /// <summary>
    /// Whether the map has changed, or the upgrade of a school has begun. The walkers react a little later, when every building knows whether it
    /// still has a road.
    /// </summary>
    bool _hasMapChanged = true;

    public event Action<Walker>? OnWalkerSpawn;
    public event Action<Walker, MapObject>? OnWalkerStart;
    public event Action<MapObject>? OnWalkerFinish;

    public IReadOnlyList<Walker> ActiveWalkers => _activeWalkers;
    public ObservableInt WalkersCount { get; } = new();

    bool HasRoomForWalker => _enable && _walkers.Count < MAX_WALKER;

    public int GetPriority() => LoadOrder.Fleet;

    public Task<LoadingState> Load()
    {
        roadMatrixSystem.OnUpdatedMatrix += () => _hasMapChanged = true;
        upgrades.OnStartUpgrade += (building, _) => _hasMapChanged |= building.MapObject is { } place && destinations.IsTraining(place);
        timeService.OnUpdate += FollowMap;
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Load(ILoadingQueue loadingQueue)
    {
        _enable = true;
        _hasMapChanged = true;
        foreach (var walker in _walkers) walker.WalkerKeyObject.MapObject!.Show();
        WalkersCount.Value = _walkers.Count;
        return Task.CompletedTask;
    }

    /// <summary>Stops all walkers where they are. When the player is back in his own city, they go on from there.</summary>
    public Task Unload(ILoadingQueue loadingQueue)
    {
        _enable = false;
        foreach (var walker in _walkers) walker.StopWalkerImmideatly();
        WalkersCount.Value = 0;
        return Task.CompletedTask;
    }

    public bool Walk(int walkerId, MapObject house, PassengerType passengerType) =>
        db.GetEntitiesById(walkerId) is { } walker && Walk(walker, house, passengerType);

    public bool Walk(Entity walker, MapObject house, PassengerType passengerType)
    {
        FollowMap();
        if (!HasRoomForWalker || destinations.BusStops.Count == 0 || !CanSpawn(passengerType)) return false;
        Spawn(walker, house).UpdatePath(destinations.BusStops);
        return true;
    }

    public bool WalkToPassengerConversionBuilding(int walkerId, MapObject house) =>
        db.GetEntitiesById(walkerId) is { } walker && WalkToPassengerConversionBuilding(walker, house);

    public bool WalkToPassengerConversionBuilding(Entity walker, MapObject house)
    {
        FollowMap();
        if (!HasRoomForWalker || destinations.TakeSlot(CanSpawn) is not { } building) return false;
        Spawn(walker, house).UpdatePath([building]);
        return true;
    }

    public int CountOnTheWay(PassengerType passengerType) =>
        waiting.GetAllCount(passengerType)
        + _walkers.Count(walker => walker.Type == passengerType)
        + (passengerType is PassengerType.Common ? destinations.CountUnsavedPupils() : 0);

    /// <summary>
    /// Whether another citizen of this type may set out. All walkers count towards the limit of plain passengers. Towards the other limits,
    /// walkers do not count.
    /// </summary>
    bool CanSpawn(PassengerType type)
    {
        int room = type switch
        {
            PassengerType.Medic => cityParams.MaxMedics,
            PassengerType.Tourist => cityParams.MaxTourists,
            PassengerType.Engineer => cityParams.MaxEngineers,
            _ => cityParams.MaxPassengers - _walkers.Count,
        };
        return inventoryService.GetItemCount(type.GetPassengerId()) + waiting.GetAllCount(type) < room;
    }

    Walker Spawn(Entity entity, MapObject house)
    {
        var walker = new Walker(figures.Take(entity, house.GetVisualCenter()), house, tripAnimator, paths);
        walker.OnStart += Start;
        walker.OnFinish += Arrive;
        walker.OnLost += GiveUp;
        _walkers.Add(walker);
        WalkersCount.Value = _walkers.Count;
        OnWalkerSpawn.CallEach(walker);
        return walker;
    }

    void Start(Walker walker)
    {
        _activeWalkers.Add(walker);
        OnWalkerStart.CallEach(walker, walker.House);
    }

    /// <summary>
    /// Ends a walk. A citizen who has reached a bus stop waits there. A citizen who has reached a school disappears, and the school sends out
    /// another walker later.
    /// </summary>
    void Arrive(Walker walker)
    {
        Remove(walker);
        var place = walker.BusStop!;
        if (destinations.BusStops.Contains(place)) waiting.Add(place, 1, walker.Type);
        OnWalkerFinish.CallEach(place);
    }

    /// <summary>
    /// Sends a citizen who cannot reach his school to a bus stop, so that the school can take another one. Whoever cannot reach a stop, either,
    /// stands until the map changes. Whoever has not left his house yet disappears: otherwise the citizens of a house that has lost its way
    /// would one by one use up the city's limit. Only a specialist, whose training is over, waits at a stop at once.
    /// </summary>
    void GiveUp(Walker walker)
    {
        if (walker.Destinations is [var building] && destinations.IsTraining(building))
        {
            destinations.GiveUp(building);
            walker.UpdatePath(destinations.BusStops);
        }
        else if (walker.BusStop is null)
        {
            Remove(walker);
            if (walker.Type is not PassengerType.Common && destinations.BusStops is [var stop, ..]) waiting.Add(stop, 1, walker.Type);
        }
    }

    void Remove(Walker walker)
    {
        walker.Stop();
        figures.Release(walker.WalkerKeyObject);
        _walkers.Remove(walker);
        _activeWalkers.Remove(walker);
        WalkersCount.Value = _walkers.Count;
    }

    void FollowMap()
    {
        if (!_hasMapChanged || !_enable) return;
        _hasMapChanged = false;
        paths.ForgetAll();
        destinations.Refresh();

        // A school takes only a few citizens at a time. So those who were already on their way to one choose first, and go on to it if they can.
        foreach (var walker in _walkers.OrderByDescending(walker => walker.Destinations is [var only] && destinations.IsTraining(only)).ToArray())
        {
            var building = walker.Type is PassengerType.Common ? destinations.TakeSlot(CanSpawn, preferred: walker.Destinations.FirstOrDefault()) : null;
            walker.UpdatePath(building is null ? destinations.BusStops : [building]);
        }
    }
}

public static class PassagerWalkerSystemRegistrator
{
    public static void AddPassengerWalkerSystemDummy(this ServicesSystem services)
    {
        var walkers = services.Add(new PassengerWalkerSystemDummy());
        services.Add<IPassengerWalkerSystem>(walkers);
        services.Add<ICitizenWalks>(walkers);
    }

    public static void AddPassengerWalkerSystem(this ServicesSystem services)
    {
        services.Add<IAsyncPathFinder, AsyncPathFinder>();
        var system = services.New<PassengerWalkerSystem>(services.New<WalkerDestinations>(), services.New<VirtualObjectPool>(), services.New<WalkerPaths>());
        services.Get<PassengerWalkerSystemDummy>().Setup(system);
        services.AddToLoadSequence(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
