namespace Ostrevia.Game;

/// <summary>
/// A tanker, a bus and a tug, which serve one aircraft at a time. The bus sets off when the tanker begins to drive home. The tug sets off when
/// the bus begins to drive home.
/// </summary>
public sealed class VehiclePack
{
    const int BUS_ID = 157, GAZ_ID = 154, TRACTOR_ID = 163;
    const int Passengers = 10;
    const float FuellingSeconds = 1.5f, BoardingSeconds = 3;

    /// <summary>The distance between the middle of the tug and the aircraft's nose, in units. The tow bar lies between them.</summary>
    const float TowBar = 1.5f;

    readonly ApronTraffic _traffic;
    readonly IPassengersBoardingSystem _boarding;
    readonly List<(KeyObject Car, Pose Place)> _homes = [];

    /// <summary>The aircraft that is being served, until the pushback begins.</summary>
    (ApronRoutes Routes, MapObject Aircraft)? _job;

    /// <param name="routes">the ways to one of the pack's stands, no matter which: the cars always wait in the same places</param>
    public VehiclePack(ApronRoutes routes, ApronTraffic traffic, IPassengersBoardingSystem boarding, IMapObjectSystem map, IDb db)
    {
        _traffic = traffic;
        _boarding = boarding;
        Tanker = Add(GAZ_ID, routes.Tanker.Home);
        Bus = Add(BUS_ID, routes.Bus.Home);
        Tractor = Add(TRACTOR_ID, routes.TugHome());
        Reset();

        KeyObject Add(int entityId, CarPath wayHome)
        {
            var car = map.AddVirtual(db.GetEntitiesById(entityId)!, wayHome.End.Position);
            _homes.Add((car, wayHome.End));
            return car;
        }
    }

    public KeyObject Tanker { get; }
    public KeyObject Bus { get; }
    public KeyObject Tractor { get; }

    /// <summary>
    /// Serves an aircraft. The task ends when the tug stands at the nose. If <see cref="Reset"/> is called before that, the task never ends.
    /// </summary>
    public async Task Prepare(ApronRoutes routes, MapObject aircraft, bool withTanker, bool withBus)
    {
        _job = (routes, aircraft);
        if (withTanker) await Visit(Tanker, routes.Tanker, FuellingSeconds);
        if (withBus) await Visit(Bus, routes.Bus, BoardingSeconds, () => Board(routes, aircraft));
        await _traffic.Drive(Tractor, routes.TugToNose(ApronRoutes.On(Pushing(routes, aircraft).Start.Position)));
    }

    /// <summary>
    /// Pushes the aircraft back, while the aircraft plays its own animation of this. The task ends when the tug is home. If <see cref="Reset"/>
    /// is called before that, the task never ends. Without an aircraft to push, the task ends at once.
    /// </summary>
    public async Task PushBack()
    {
        if (_job is not var (routes, aircraft)) return;
        _job = null;
        var pushing = Pushing(routes, aircraft);
        _traffic.DriveAtOnce(Tractor, pushing.Then(routes.TugOffLane(pushing.End))).Forget();
        await _traffic.Drive(Tractor, routes.TugHome());
    }

    /// <summary>Brings all cars home at once, and removes the walking passengers.</summary>
    public void Reset()
    {
        foreach (var (car, place) in _homes) _traffic.Put(car, place);
        _boarding.ResetAnimations(Bus.MapObject!);
        if (_job is var (_, aircraft)) _boarding.ResetAnimations(aircraft);
        _job = null;
    }

    static CarPath Pushing(ApronRoutes routes, MapObject aircraft)
    {
        var body = aircraft.ViewTransform!.Find<Collider>()!;
        float nose = body.Centre.Z + body.Size.Z / 2;
        return CarPath.AtNose(AircraftClips.Pushback(routes.IsGuest, routes.Stand, aircraft.KeyObject!.Entity.GetAircraftLevel()), nose + TowBar);
    }

    async Task Visit(KeyObject car, CarRoute route, float seconds, Action? onArrival = null)
    {
        await _traffic.Drive(car, route.Out);
        onArrival?.Invoke();
        await _traffic.DriveAtOnce(car, route.Out.Rest(seconds));
        _traffic.Drive(car, route.Home).Forget();
    }

    /// <summary>
    /// Lets passengers walk between the bus and the aircraft. The player's passengers board the aircraft, and a guest's passengers leave it.
    /// </summary>
    void Board(ApronRoutes routes, MapObject aircraft)
    {
        if (routes.IsGuest) _boarding.GoToBoard(Passengers, aircraft, Bus.MapObject!);
        else _boarding.GoToBoard(Passengers, Bus.MapObject!, aircraft);
    }
}
