namespace Ostrevia.Game;

/// <summary>The services that the buses and the collector cars need.</summary>
public sealed record FleetServices(
    IDb Db,
    IGraphSystem Graphs,
    BusyPoints BusyPoints,
    ITripAnimator Animator,
    IMapObjectSystem MapObjects,
    IKeyObjectEventDispatcher MapEvents,
    IComponentsService Components,
    IDropSystem Drops,
    ITimeService Time);

/// <param name="StationTagId">the tag of the building whose level decides the number of vehicles</param>
/// <param name="StandTag">the tag of the stands on the road graph, without their number</param>
/// <param name="Name">the name of the fleet, for the log</param>
public sealed record FleetKind(int VehicleId, int StationTagId, string StandTag, string Name);

/// <summary>
/// The vehicles of one station, such as the buses of the bus station. Higher levels of the station bring more vehicles. After each change of
/// the map, the buildings are divided among the vehicles anew.
/// </summary>
public abstract class ServiceFleet<TVehicle>(FleetServices services, FleetKind kind) : IOnOwnProfileSystem, IShouldInitializeOnGameLoad
    where TVehicle : ServiceVehicle
{
    const int LongestFreezeSeconds = 5;

    readonly List<TVehicle> _vehicles = [];
    bool _isShown = true;
    int _frozenSeconds;

    /// <summary>
    /// Whether the map has changed since the routes were planned. New routes are planned only in the next frame, when every building knows
    /// whether it still has a road.
    /// </summary>
    bool _hasMapChanged;

    /// <summary>The vehicles in the order of their stands.</summary>
    public IReadOnlyList<TVehicle> Vehicles => _vehicles;

    protected FleetServices Services => services;

    public int GetPriority() => LoadOrder.Fleet;

    public Task<LoadingState> Load()
    {
        if (services.MapObjects.FindByTag(kind.StationTagId).FirstOrDefault() is { } station) GrowWith(station);
        services.MapEvents.OnKeyObjectUpgraded += (upgraded, _, _) => GrowWith(upgraded);
        services.MapEvents.OnMapChanged += NoteChange;
        services.Graphs.OnGraphUpdated += NoteChange;
        services.MapObjects.OnAllBuildingsArranged += NoteChange;
        services.Components.OnConstractionComplete += _ => NoteChange();
        services.Time.OnUpdate += FollowMap;
        services.Time.OnPerSecondUpdate += WatchForFreeze;
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Load(ILoadingQueue loadingQueue)
    {
        _isShown = true;
        foreach (var vehicle in _vehicles) vehicle.MapObject.Show();
        NoteChange();
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        _isShown = false;
        foreach (var vehicle in _vehicles)
        {
            vehicle.Stop();
            vehicle.MapObject.Hide();
            Hidden(vehicle);
        }

        return Task.CompletedTask;
    }

    protected abstract TVehicle Create(KeyObject keyObject, TrafficMapPointData stand);

    protected abstract void Added(TVehicle vehicle);
    protected abstract void Hidden(TVehicle vehicle);

    /// <summary>Finds the buildings that must be visited, always in the same order.</summary>
    protected abstract IEnumerable<KeyObject> FindBuildings();

    protected TVehicle? Find(KeyObject keyObject) => _vehicles.Find(vehicle => vehicle.KeyObject == keyObject);

    protected void AddVehicles(int count)
    {
        int first = _vehicles.Count + 1;
        for (int number = first; number < first + count; number++)
        {
            if (services.Graphs.GraphRoad.GetNodeByTag(kind.StandTag + number) is not { } stand)
            {
                Log.Error($"[{GetType().Name}] no spawnPoint for {kind.StandTag}{number}");
                continue;
            }

            var vehicle = Create(services.MapObjects.AddVirtual(services.Db.GetEntitiesById(kind.VehicleId)!, stand.Position), stand);
            if (!_isShown) vehicle.MapObject.Hide();
            _vehicles.Add(vehicle);
            Added(vehicle);
        }

        NoteChange();
    }

    void GrowWith(KeyObject building)
    {
        if (building.Entity.HasTag(kind.StationTagId) && building.Entity.Get<IdleBuildingTransportAvailableCountMetaBeh>() is { } available)
            AddVehicles(available.Count - _vehicles.Count);
    }

    void NoteChange() => _hasMapChanged = true;

    void FollowMap()
    {
        if (!_hasMapChanged || !_isShown) return;
        _hasMapChanged = false;
        List<MapObject> buildings = [.. FindBuildings().Select(building => building.MapObject!)];
        foreach (var (number, vehicle) in _vehicles.Index())
            vehicle.SetStops([.. buildings.Where((_, position) => (position + number) % _vehicles.Count == 0)]);

        // The station looks busy while its vehicles have buildings to visit. For example, the tax office opens its garage.
        services.MapObjects.FindByTag(kind.StationTagId).FirstOrDefault()?.MapObject?.ShowWork(buildings.Count > 0);
    }

    /// <summary>
    /// Counts the seconds in which some vehicle has buildings to visit, but is not on a lap. After a few such seconds, plans the routes anew,
    /// since the vehicle would never set off by itself.
    /// </summary>
    void WatchForFreeze()
    {
        if (!_isShown || !_vehicles.Exists(vehicle => vehicle.IsFrozen) || ++_frozenSeconds <= LongestFreezeSeconds) return;
        _frozenSeconds = 0;
        Log.Error($"Refresh {kind.Name} system after 5 seconds freeze");
        NoteChange();
    }
}
