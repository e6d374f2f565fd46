using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Playing;

/// <summary>
/// Plays frames, and notes when an aircraft or a truck does what must never happen: when it jams, jumps, rolls over the grass, or goes through
/// another vehicle.
/// </summary>
public sealed class AirfieldWatch(PlayedGame game)
{
    const float FrameTime = 0.05f;

    /// <summary>
    /// The longest move of a vehicle in one second, in units, and its greatest turn in one second, in degrees. An aircraft that climbs moves
    /// almost as far as this.
    /// </summary>
    const float LongestMove = 60, LongestTurn = 170;

    /// <summary>
    /// The longest time that one step of a trip may take, in seconds. Even the last vehicle of a full airport waits less than this for its
    /// turn.
    /// </summary>
    const float LongestStep = 400;

    /// <summary>The distance from the middle of an aircraft to the outside of its wheels, in units.</summary>
    const float HalfTrack = 2;

    readonly Dictionary<int, Silhouette> _silhouettes = [];
    readonly Dictionary<KeyObject, (Vector3 Place, Vector3 Forward)> _seen = [];
    readonly Dictionary<KeyObject, (TripChainElement? Step, double Since)> _steps = [];
    readonly Way[] _pavement = [.. Enumerable.Range(0, 2).SelectMany(PavementOf)];

    /// <summary>The faults that were seen, each with the time and place at which it was first seen.</summary>
    public Dictionary<string, string> Faults { get; } = [];

    public bool AllIsQuiet => Trips.Chains.Count == 0;

    ITripsDispatcher Trips => game.Get<ITripsDispatcher>();
    IRunwaysSystem Runways => game.Get<IRunwaysSystem>();

    public void Play(float seconds)
    {
        double end = game.Stage.Now + seconds;
        PlayUntil(() => game.Stage.Now >= end, seconds + 1);
    }

    public void PlayUntil(Func<bool> isSo, float atMostSeconds = 600)
    {
        // The old places are forgotten, because the player may have put a vehicle onto its stand since the last call. That would look like a
        // jump.
        _seen.Clear();
        for (double end = game.Stage.Now + atMostSeconds; !isSo();)
        {
            if (game.Stage.Now > end) throw new TimeoutException($"Not so after {atMostSeconds} seconds. The vehicles are at: {Steps()}");
            game.Stage.Frame(FrameTime);
            WatchMoves();
            WatchChains();
        }
    }

    /// <summary>
    /// Notes each vehicle of the fleet that is neither away nor on its stand. Call it only while <see cref="AllIsQuiet"/> is true.
    /// </summary>
    public void CheckFleetAtRest()
    {
        foreach (var transport in game.Fleet)
        {
            var vehicle = transport.KeyObject;
            var stand = game.Get<IParkingSystem>().FindParkingWithTransport(vehicle);
            if (transport.Contract.Value.IsRunning())
            {
                if (stand is not null || IsSeen(vehicle)) Note(vehicle, "is away, and yet at the airport");
            }
            else if (stand is not { Booking: false } || !IsSeen(vehicle)) Note(vehicle, "is at home, but not on a stand");
            else if (IsAircraft(vehicle) && Vector3.Distance(PlaceOf(vehicle), vehicle.Entity.GetAircraftParkingStartPosition(stand.ParkingIndex)) > 0.01f)
                Note(vehicle, "stands beside its place");
        }
    }

    static IEnumerable<Way> PavementOf(int runway) =>
        [.. AirfieldPlan.TaxiwaysOf(runway, isLong: false), .. AirfieldPlan.TaxiwaysOf(runway, isLong: true), AirfieldPlan.Run(runway, isLong: true),
            new(0, AirfieldPlan.Run(runway, isLong: true).End, (AirfieldPlan.RunwayMiddle(runway), AirfieldPlan.RunwaySouthEnd)),
            new(0, AirfieldPlan.Run(runway, isLong: true).Start, (AirfieldPlan.RunwayMiddle(runway), AirfieldPlan.RunwayNorthEnd(isLong: true)))];

    static bool IsAircraft(KeyObject thing) => thing.Entity.HasTagFromList(GameConst.AIRCRAFT_TAG_ID, GameConst.GUEST_AIRCRAFT_TAG_ID);

    static bool IsSeen(KeyObject vehicle) => vehicle.MapObject is { Transform: { Active: true, Position.Y: > -1 } };

    static Vector3 PlaceOf(KeyObject vehicle) => vehicle.MapObject?.Transform.Position ?? default;

    void WatchMoves()
    {
        var cars = game.Get<IVehicleDispatcherSystem>();
        List<KeyObject> vehicles = [.. game.Get<IKeyObjectManager>().Where(IsAircraft).Union(game.Fleet.Select(own => own.KeyObject)).Where(IsSeen)];
        KeyObject[] obstacles = [.. vehicles, .. cars.Busses, .. cars.Tankers, .. cars.Tractors];
        foreach (var gone in _seen.Keys.Except(obstacles).ToList()) _seen.Remove(gone);

        foreach (var mover in obstacles)
        {
            var body = mover.MapObject!.Transform;
            bool wasSeen = _seen.TryGetValue(mover, out var before);
            _seen[mover] = (body.Position, body.Forward);
            if (!wasSeen || before == _seen[mover]) continue;

            bool isVehicle = vehicles.Contains(mover);
            if (isVehicle) WatchMove(mover, before.Place, before.Forward);
            foreach (var other in isVehicle ? obstacles : [.. vehicles])
                if (other != mover && SilhouetteOf(mover).Touches(body, SilhouetteOf(other), other.MapObject!.Transform))
                    Note(mover, $"goes through {other.Entity}");
        }
    }

    void WatchMove(KeyObject vehicle, Vector3 placeBefore, Vector3 forwardBefore)
    {
        var body = vehicle.MapObject!.Transform;
        if (Vector3.Distance(body.Position, placeBefore) > LongestMove * FrameTime) Note(vehicle, "jumps");
        if (Vector3.Distance(body.Forward, forwardBefore) > float.DegreesToRadians(LongestTurn * FrameTime)) Note(vehicle, "jerks round");
        if (!IsAircraft(vehicle) || body.Position.Y > 0.2f) return;

        var place = new Vector2(body.Position.X, body.Position.Z);
        bool isOnApron = AirfieldPlan.Apron.Any(area => area.DistanceTo(place) <= 0);
        if (!isOnApron && _pavement.All(way => way.DistanceTo(place) > AirfieldPlan.TaxiwayWidth / 2 - HalfTrack)) Note(vehicle, "rolls over the grass");
    }

    void WatchChains()
    {
        foreach (var (vehicle, chain) in Trips.Chains)
        {
            if (!_steps.TryGetValue(vehicle, out var known) || known.Step != chain.Current) _steps[vehicle] = (chain.Current, game.Stage.Now);
            else if (chain.Current is { } step && game.Stage.Now - known.Since > LongestStep) Note(vehicle, $"is stuck in {step.GetType().Name}");
        }

        KeyObject?[] holders =
        [
            Runways.P0.Holder, Runways.P2.Holder, Runways.P3.Holder, Runways.G0.Holder, Runways.GetRunway(0)!.Transport, Runways.GetRunway(1)!.Transport,
            .. game.Get<IParkingSystem>().Parkings.Where(stand => stand.Booking).Select(stand => stand.Transport),
        ];
        foreach (var holder in holders.OfType<KeyObject>().Where(holder => !Trips.Chains.ContainsKey(holder))) Note(holder, "holds something, and is gone");
    }

    Silhouette SilhouetteOf(KeyObject vehicle) => _silhouettes.TryGetValue(vehicle.Entity.Id, out var known)
        ? known
        : _silhouettes[vehicle.Entity.Id] = new((ModelNode)vehicle.MapObject!.ViewTransform!);

    string StepOf(KeyObject vehicle) => Trips.GetController(vehicle)?.Current?.GetType().Name ?? "no step";

    string Steps() => string.Join(", ", Trips.Chains.Keys.Select(vehicle => $"{vehicle.Entity} in {StepOf(vehicle)}"));

    void Note(KeyObject vehicle, string what)
    {
        string fault = $"{vehicle.Entity} {what}";
        if (!Faults.ContainsKey(fault)) Faults[fault] = $"at {game.Stage.Now:F1} s and {PlaceOf(vehicle):F1}, in {StepOf(vehicle)}";
    }
}
