namespace Ostrevia.Game;

public sealed class TripService : ITripService, IOnOwnProfileSystem
{
    /// <summary>
    /// After a pause of at least this many seconds, all vehicles that were leaving or coming home have reached their goal. During a tutorial,
    /// they go on from where they were.
    /// </summary>
    const int LongPause = 5;

    readonly ITransportSystem _fleet;
    readonly ITransportAnimationDispatcher _animations;
    readonly ITripAnimationDispatcher _arrivals;
    readonly IParkingSystem _parkings;
    readonly IRunwaysSystem _runways;
    readonly GameState _gameState;

    /// <summary>The vehicles whose trip is over, but whose way home has not begun. They are in the order in which their trips ended.</summary>
    readonly List<KeyObject> _finishTripAnimationList = [];

    /// <summary>The vehicles whose trip is over, but whose arrival was not announced yet.</summary>
    readonly HashSet<KeyObject> _expected = [];

    bool _inGuest;

    public TripService(
        IContractService contracts,
        ITransportSystem fleet,
        ITransportAnimationDispatcher animations,
        ITripAnimationDispatcher arrivals,
        IParkingSystem parkings,
        IRunwaysSystem runways,
        ITimeService timeService,
        GameState gameState)
    {
        _fleet = fleet;
        _animations = animations;
        _arrivals = arrivals;
        _parkings = parkings;
        _runways = runways;
        _gameState = gameState;
        contracts.OnContractStart += (owner, _) => Move(owner, Depart);
        contracts.OnContractFinish += (owner, _) => Move(owner, QueueReturn);
        contracts.OnContractAcceleratedFinish += (owner, _) => Move(owner, BringHomeAtOnce);
        contracts.OnContractClaim += (owner, _) => Move(owner, EndReturn);
        contracts.OnContractCancel += (owner, _) => Move(owner, BringHomeAtOnce);
        fleet.OnTransportRemoved += transport => Remove(transport.KeyObject);
        timeService.OnEndPause += EndPause;
        timeService.OnPerSecondUpdate += StartNextReturn;
    }

    public bool AllowsRunwayToStartFlight(Transport aircraft) => _runways.AllowsRunwayToStartFlight(aircraft.KeyObject.Entity);

    public void PutTransportOnStand(KeyObject transport)
    {
        if (!_animations.IsNotAnimating(transport) && transport.MapObject is { IsActive: true }) PutOnStand(transport);
    }

    Task IOnOwnProfileSystem.Load(ILoadingQueue loadingQueue)
    {
        _inGuest = false;
        return Task.CompletedTask;
    }

    Task IOnOwnProfileSystem.Unload(ILoadingQueue loadingQueue)
    {
        _inGuest = true;
        return Task.CompletedTask;
    }

    int IOnOwnProfileSystem.GetPriority() => VisitOrder.City;

    static bool IsAircraft(KeyObject vehicle) => vehicle.Entity.HasTag(GameConst.AIRCRAFT_TAG_ID);

    /// <summary>Moves the owner of a contract if it is a vehicle. Buildings have contracts, too.</summary>
    void Move(KeyObject owner, Action<KeyObject> move)
    {
        if (_fleet.GetTransport(owner) is not null) move(owner);
    }

    /// <summary>
    /// Lets a vehicle leave. If the player has collected the reward of the last trip before the vehicle was home, the vehicle is first put on
    /// its stand.
    /// </summary>
    void Depart(KeyObject vehicle)
    {
        _expected.Remove(vehicle);
        if (_finishTripAnimationList.Contains(vehicle) || !_animations.IsNotAnimating(vehicle)) PutOnStand(vehicle);

        if (_parkings.FindParkingWithTransport(vehicle) is null)
            Log.Error("[TripService::PlayStartTripAnimation] something went wrong, transport doesn't have parking");
        else if (IsAircraft(vehicle)) _animations.PlayStartTrip(vehicle, callback: null);
        else _animations.PlayStartTruckTrip(vehicle, callback: null);
    }

    void QueueReturn(KeyObject vehicle)
    {
        if (_expected.Add(vehicle)) _finishTripAnimationList.Add(vehicle);
    }

    /// <summary>
    /// Lets the next vehicle come home: the vehicle whose trip has ended last. Vehicles that are still leaving are passed over until they have
    /// left.
    /// </summary>
    void StartNextReturn()
    {
        if (_inGuest || _finishTripAnimationList.Count == 0) return;
        if (_finishTripAnimationList.FindLast(_animations.IsNotAnimating) is not { } vehicle) return;

        _finishTripAnimationList.Remove(vehicle);
        if (IsAircraft(vehicle)) _animations.PlayFinishTrip(vehicle, () => Announce(vehicle));
        else _animations.PlayFinishTruckTrip(vehicle, () => Announce(vehicle));
    }

    void EndReturn(KeyObject vehicle)
    {
        if (_animations.FinishAnimationPlayed(vehicle)) PutOnStand(vehicle);
    }

    void BringHomeAtOnce(KeyObject vehicle)
    {
        _expected.Add(vehicle);
        PutOnStand(vehicle);
    }

    void PutOnStand(KeyObject vehicle)
    {
        _finishTripAnimationList.Remove(vehicle);
        _animations.PutTransportOnStandWithoutAnimation(vehicle, () => Announce(vehicle));
    }

    void Announce(KeyObject vehicle)
    {
        if (_expected.Remove(vehicle)) _arrivals.DispatchAnimationFinished(vehicle);
    }

    void Remove(KeyObject vehicle)
    {
        _expected.Remove(vehicle);
        _finishTripAnimationList.Remove(vehicle);
        _animations.SkipAnimations(vehicle);
    }

    void EndPause(int secondsAway)
    {
        if (secondsAway >= LongPause && !_gameState.TutorialIsActive) _animations.SkipAllAnimation();
    }
}

public static class TripServiceRegistrator
{
    public static void AddTripService(this ServicesSystem services) =>
        services.AddToContainer<IOnOwnProfileSystem>(services.Add<ITripService, TripService>());
}
