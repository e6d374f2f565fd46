using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Lets working restaurants and shops send small trucks with gifts to the unloading station, whenever there is a free place.</summary>
public interface IIdleTruckSystem : IActivatable
{
    event Action<IdleTruck> OnTruckCreated;

    IdleTruckStation Station { get; }
    IReadOnlyList<IdleTruck> Trucks { get; }

    /// <summary>Whether a gift from this kind of truck can be claimed at the station.</summary>
    bool HasGift(Entity truck);

    /// <summary>Whether the key object is a container that can be claimed.</summary>
    bool CanClaim(KeyObject keyObject);

    void Claim(KeyObject keyObject);
}

public sealed class IdleTruckSystem(FleetServices services, IdleTruckStation station, Stage stage)
    : IIdleTruckSystem, IShouldInitializeOnGameLoad, IOnOwnProfileSystem
{
    const float UnloadingSeconds = 2;

    /// <summary>Half the length of a delivery truck, in units.</summary>
    const float HalfLength = 1.25f;

    readonly List<IdleTruck> _trucks = [];

    /// <summary>
    /// The working restaurants and shops with their trucks. Of the trucks that are at home, the first one in this list is sent next.
    /// </summary>
    readonly OrderedDictionary<KeyObject, IdleTruck> _buildings = [];

    bool _needUpdate = true;

    public event Action<IdleTruck>? OnTruckCreated;

    public IdleTruckStation Station => station;
    public IReadOnlyList<IdleTruck> Trucks => _trucks;

    /// <summary>Whether trucks can set off.</summary>
    public bool IsActive => station.IsActive;

    public void Activate() => station.Activate();

    public void Deactivate() => station.Deactivate();

    public bool HasGift(Entity truck) => station.HasGift(truck);

    public bool CanClaim(KeyObject keyObject) => station.GetContainerIndex(keyObject) >= 0;

    public void Claim(KeyObject keyObject) => station.Claim(station.GetContainerIndex(keyObject));

    public int GetPriority() => LoadOrder.Deliveries;

    public Task<LoadingState> Load()
    {
        services.MapEvents.OnMapChanged += () => _needUpdate = true;
        services.Graphs.OnGraphUpdated += () => _needUpdate = true;
        services.Components.OnConstractionComplete += _ => _needUpdate = true;
        services.Time.OnPerSecondUpdate += TickPerSecond;
        Activate();
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Load(ILoadingQueue loadingQueue)
    {
        foreach (var truck in _trucks.Where(truck => truck.IsBusy)) truck.KeyObject.MapObject!.Show();
        Activate();
        return Task.CompletedTask;
    }

    /// <summary>Hides the trucks. Trucks that are on their way drive on, but cannot be seen.</summary>
    public Task Unload(ILoadingQueue loadingQueue)
    {
        Deactivate();
        foreach (var truck in _trucks) truck.KeyObject.MapObject!.Hide();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Lets one truck set off, if the station has a place for its gift. Every truck that is not at home counts as if it needed a place, even
    /// after it has left its gift.
    /// </summary>
    void TickPerSecond()
    {
        if (!IsActive) return;
        if (_needUpdate) FollowMap();
        if (station.CountFilled + _trucks.Count(truck => truck.IsBusy) >= station.Count) return;
        foreach (var (building, truck) in _buildings)
        {
            if (!truck.IsBusy && TryStartTrip(building, truck)) return;
        }
    }

    void FollowMap()
    {
        _needUpdate = false;
        station.SetStation(services.MapObjects.FindByTag(GameConst.SERVICE_TRANSPORT_LOGISTIC_TAG).FirstOrDefault());
        var working = services.MapObjects.FindByTag(GameConst.COMMERCIAL_CONTRACT_BUILDING_TAG_ID).Where(services.Components.IsOpen).ToList();
        foreach (var building in _buildings.Keys.Except(working).ToList()) _buildings.Remove(building);
        foreach (var building in working.Except(_buildings.Keys).ToList())
        {
            if (GetTruck(building) is { } truck) _buildings[building] = truck;
        }
    }

    /// <summary>
    /// Finds a truck for a restaurant. A parked truck of a suitable kind is used again if its own restaurant is gone or no longer works.
    /// Otherwise a new truck is created. Null when this restaurant gets no delivery trucks.
    /// </summary>
    IdleTruck? GetTruck(KeyObject building)
    {
        List<Entity> kinds = [.. building.Entity.Get<TruckIdleMetaBeh>()?.Items.Select(item => item.GameItem) ?? []];
        if (kinds.Count == 0) return null;
        var spare = _trucks.Find(truck => !truck.IsBusy && !_buildings.ContainsValue(truck) && kinds.Contains(truck.KeyObject.Entity));
        if (spare is not null) return spare;

        var created = new IdleTruck(services.MapObjects.AddVirtual(kinds.Random(stage.Random), building.MapObject!.GetVisualCenter()));
        created.KeyObject.MapObject!.Hide();
        _trucks.Add(created);
        OnTruckCreated.CallEach(created);
        return created;
    }

    /// <summary>Sends a truck to the station. False when no road leads to the station, or no road leads back.</summary>
    bool TryStartTrip(KeyObject building, IdleTruck truck)
    {
        var roads = services.Graphs.GraphRoad;
        var start = roads.GetNearest(building.MapObject!.GetVisualCenter())!;
        var crane = roads.GetRequiredNode(WaypointNames.IdleTruckWait);
        if (Astar.FindPath(start, crane) is not { } there || Astar.FindPath(crane, start) is not { } back) return false;

        var body = truck.KeyObject.MapObject!.Transform;
        var trip = new AnimationSequence
        {
            Animations =
            {
                Drive(there),
                new ExternFuncSequence(() => truck.State = IdleTruckState.Unloading),
                new DelaySequence(UnloadingSeconds),
                new ExternFuncSequence(LeaveGift),
                Drive(back),
                new ExternFuncSequence(body.Disappear),
                new DelaySequence(DeliveryMotions.Seconds),
            },
        };
        trip.OnFinish += Park;
        truck.State = IdleTruckState.Driving;
        body.Appear();
        services.Animator.Play(truck.KeyObject, trip);
        return true;

        FollowPathSequence Drive(List<TrafficMapPointData> path) => 
            new(services.BusyPoints, truck.KeyObject, path) { Speed = 1, Acceleration = 1, HalfLength = HalfLength, StaysOnRoad = path == there };

        void LeaveGift()
        {
            truck.State = IdleTruckState.Returning;
            station.AddGift(truck.KeyObject.Entity);
        }

        void Park()
        {
            truck.State = IdleTruckState.Idle;
            body.Active = false;
        }
    }
}

public static class IdleTruckSystemInstaller
{
    public static void AddIdleTruckSystem(this ServicesSystem services)
    {
        var station = services.New<IdleTruckStation>(services.New<IdleTruckContainerSpawner>(services.New<VirtualObjectPool>()));
        var system = services.Add<IIdleTruckSystem, IdleTruckSystem>(services.New<FleetServices>(), station);
        services.AddToLoadSequence(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
