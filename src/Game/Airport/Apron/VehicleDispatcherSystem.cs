using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Sends the tanker, the bus and the tug that serve an aircraft before it leaves. These three cars are a pack. Each guest stand has its own
/// pack, and so has each stand at the terminal or at a terminal section. All other stands share one pack.
/// </summary>
public interface IVehicleDispatcherSystem
{
    IEnumerable<KeyObject> Busses { get; }
    IEnumerable<KeyObject> Tankers { get; }
    IEnumerable<KeyObject> Tractors { get; }

    /// <summary>How many stands use the shared pack or wait for it.</summary>
    int SharedQueueLength { get; }

    void CreatePrepareFlightAnimation(int parkingIndex, MapObject aircraft, Action callback);

    /// <summary>Serves an aircraft with the shared pack, as soon as it is the aircraft's turn.</summary>
    void CreatePrepareFlightAnimationWithSharedTransport(int parkingIndex, MapObject aircraft, Action callback);

    /// <summary>Lets the tug push the aircraft back and go home. If no tug serves the stand, the callback is called at once.</summary>
    void CreateSecondTractorAnimation(int parkingIndex, bool withSection, Action? callback);

    /// <summary>
    /// Ends the service of a stand, or removes the stand from those that wait for the shared pack. Other stands are not affected.
    /// </summary>
    void ResetAnimation(bool hasSection, int parkingIndex);

    void CreateGuestPrepareFlightAnimation(int guestParkingIndex, MapObject aircraft, Action callback, bool gaz, bool bus);
    void CreateGuestSecondTractorAnimation(int guestParkingIndex, Action? callback);
    void ResetGuestAnimation(int guestParkingIndex);

    // Nothing in the game uses the member below.

    /// <summary>Removes all stands from those that wait for the shared pack. Their callbacks are never called.</summary>
    void ClearQueue();
}

public sealed class VehicleDispatcherSystem(
    IDb db,
    IMapObjectSystem map,
    IKeyObjectEventDispatcher events,
    ITerminalSectionsSystem sections,
    IParkingSystem parkings,
    IPassengersBoardingSystem boarding,
    ITimeService timeService,
    GameState gameState) : IVehicleDispatcherSystem, IShouldInitializeOnGameLoad
{
    readonly ApronTraffic _traffic = new(timeService);

    /// <summary>The packs that belong to a stand, by the number of the stand.</summary>
    readonly SortedDictionary<int, VehiclePack> _ownPacks = [];

    readonly List<VehiclePack> _guestPacks = [];

    /// <summary>The stands that wait for the shared pack, the one that has waited longest first.</summary>
    readonly List<(int Stand, Action Begin)> _sharedTransportWaiter = [];

    VehiclePack _sharedPack = null!;

    /// <summary>The stand that uses the shared pack, until the tug of the pack is home again. Null while the pack is free.</summary>
    int? _parkingWhoLockTractor;

    public IEnumerable<KeyObject> Busses => Packs.Select(pack => pack.Bus);
    public IEnumerable<KeyObject> Tankers => Packs.Select(pack => pack.Tanker);
    public IEnumerable<KeyObject> Tractors => Packs.Select(pack => pack.Tractor);

    public int SharedQueueLength => _sharedTransportWaiter.Count + (_parkingWhoLockTractor is null ? 0 : 1);

    IEnumerable<VehiclePack> Packs => [_sharedPack, .. _ownPacks.Values, .. _guestPacks];

    public Task<LoadingState> Load()
    {
        _sharedPack = CreatePack(new SharedPackRoutes(1));
        for (int stand = 0; stand < AirfieldPlan.GuestStands; stand++) _guestPacks.Add(CreatePack(new GuestPackRoutes(stand)));
        CreateOwnPacks();
        events.OnKeyObjectCreated += _ => CreateOwnPacks();
        parkings.OnParkingCreated += stand => stand.OnChangeTransport += () => MakeRoomOn(stand);
        timeService.OnUpdate += HandOutSharedPack;
        return Task.FromResult(LoadingState.Loaded);
    }

    public void CreatePrepareFlightAnimation(int parkingIndex, MapObject aircraft, Action callback)
    {
        bool isFullService = !gameState.TutorialIsActive;
        Run(_ownPacks[parkingIndex], pack => pack.Prepare(new OwnPackRoutes(parkingIndex), aircraft, isFullService, isFullService), callback).Forget();
    }

    public void CreatePrepareFlightAnimationWithSharedTransport(int parkingIndex, MapObject aircraft, Action callback)
    {
        _sharedTransportWaiter.Add((parkingIndex, Begin));

        void Begin() => Run(
            _sharedPack,
            pack => pack.Prepare(new SharedPackRoutes(parkingIndex), aircraft, withTanker: true, withBus: true),
            callback).Forget();
    }

    public void CreateSecondTractorAnimation(int parkingIndex, bool withSection, Action? callback)
    {
        if (withSection) PushBack(_ownPacks[parkingIndex], callback);
        else if (_parkingWhoLockTractor == parkingIndex) PushBack(_sharedPack, FreeTractor + callback);
        else callback.CallEach();
    }

    public void ResetAnimation(bool hasSection, int parkingIndex)
    {
        if (hasSection)
        {
            _ownPacks[parkingIndex].Reset();
            return;
        }

        _sharedTransportWaiter.RemoveAll(waiter => waiter.Stand == parkingIndex);
        if (_parkingWhoLockTractor == parkingIndex) Reset(_sharedPack);
    }

    public void CreateGuestPrepareFlightAnimation(int guestParkingIndex, MapObject aircraft, Action callback, bool gaz, bool bus) =>
        Run(_guestPacks[guestParkingIndex], pack => pack.Prepare(new GuestPackRoutes(guestParkingIndex), aircraft, gaz, bus), callback).Forget();

    public void CreateGuestSecondTractorAnimation(int guestParkingIndex, Action? callback) => PushBack(_guestPacks[guestParkingIndex], callback);

    public void ResetGuestAnimation(int guestParkingIndex) => _guestPacks[guestParkingIndex].Reset();

    public void ClearQueue() => _sharedTransportWaiter.Clear();

    VehiclePack CreatePack(ApronRoutes routes) => new(routes, _traffic, boarding, map, db);

    void CreateOwnPacks()
    {
        for (int stand = 0; stand < AirfieldPlan.Stands; stand++)
            if (sections.GetSectionForParking(stand) == stand && !_ownPacks.ContainsKey(stand)) _ownPacks[stand] = CreatePack(new OwnPackRoutes(stand));
    }

    /// <summary>
    /// Ends the last service of a stand when an aircraft takes the stand. The player may have bought this aircraft or paid for its return while
    /// the tug was still on its way home.
    /// </summary>
    void MakeRoomOn(ParkingObject stand)
    {
        if (stand is not { Booking: false, Transport: { } newcomer }
            || parkings.GetTransportTypeForParking(newcomer.Entity) is not TransportType.Aircraft) return;
        _ownPacks.GetValueOrDefault(stand.ParkingIndex)?.Reset();
        ResetAnimation(hasSection: false, stand.ParkingIndex);
    }

    void HandOutSharedPack()
    {
        if (_parkingWhoLockTractor is not null || _sharedTransportWaiter is not [var next, ..]) return;
        _sharedTransportWaiter.RemoveAt(0);
        _parkingWhoLockTractor = next.Stand;
        next.Begin();
    }

    void PushBack(VehiclePack pack, Action? callback) => Run(pack, _ => pack.PushBack(), callback).Forget();

    void FreeTractor() => _parkingWhoLockTractor = null;

    void Reset(VehiclePack pack)
    {
        pack.Reset();
        if (pack == _sharedPack) FreeTractor();
    }

    /// <summary>
    /// Runs a service, and then calls back, even after a failure: the aircraft then leaves without the service, and the pack is free for
    /// others.
    /// </summary>
    async Task Run(VehiclePack pack, Func<VehiclePack, Task> service, Action? callback)
    {
        try
        {
            await service(pack);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Reset(pack);
        }

        callback.CallEach();
    }
}

public static class VehicleDispatcherSystemRegistrator
{
    public static void AddVehicleDispatcherSystem(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IVehicleDispatcherSystem, VehicleDispatcherSystem>());
}
