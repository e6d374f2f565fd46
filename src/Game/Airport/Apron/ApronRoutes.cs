using System.Numerics;
using Ostrevia.Art;
using static Ostrevia.Art.AirfieldPlan;
using static Ostrevia.Game.CarPath;

namespace Ostrevia.Game;

/// <summary>The way of a car from the place where it waits to its place at the aircraft, and the way back.</summary>
public readonly record struct CarRoute(CarPath Out, CarPath Home)
{
    public static CarRoute ThereAndBack(CarPath path) => new(path, path.Retraced());
}

/// <summary>
/// The ways of a tanker, a bus and a tug to one stand. These ways avoid the buildings and the largest aircraft, and no waiting car blocks
/// another one. The tug's ways depend on the aircraft, since the tug drives right up to the nose.
/// </summary>
public abstract class ApronRoutes(int stand)
{
    /// <summary>How far a tug backs away from the nose before it turns, in units.</summary>
    const float BackingOff = 2.6f;

    public int Stand => stand;
    public virtual bool IsGuest => false;

    public abstract CarRoute Tanker { get; }
    public abstract CarRoute Bus { get; }

    /// <summary>The points over which the tug drives back onto the stand, after it has pushed the aircraft away from there.</summary>
    protected abstract Waypoint[] OntoStand { get; }

    /// <param name="stop">the place on the line of the stand where the tug stops</param>
    public abstract CarPath TugToNose(Waypoint stop);

    public abstract CarPath TugHome();

    /// <summary>Returns the way of the tug from the lane, around the aircraft that it has pushed there.</summary>
    public CarPath TugOffLane(Pose pushed)
    {
        var back = Vector3.Transform(-Vector3.UnitZ, pushed.Rotation);
        var towardsStand = IsGuest ? -Vector3.UnitZ : -Vector3.UnitX;
        var backedOff = pushed.Position + BackingOff * back;
        var corner = pushed.Position + back;
        return Backward(On(pushed.Position), On(backedOff)).Then(Forward([On(backedOff), On(corner), On(corner + 9 * towardsStand), .. OntoStand]));
    }

    public static Waypoint On(Vector3 place) => (place.X, place.Z);
}

/// <summary>
/// The places and lanes that all ways to the player's stands have in common. Seen from the aircraft, the tanker stops to the left of the nose,
/// and the bus to the right.
/// </summary>
public abstract class PlayerStandRoutes(int stand) : ApronRoutes(stand)
{
    /// <summary>
    /// The two halves of the service lane, as X in the world. They lie between the legs of the passenger bridges and the floodlights.
    /// </summary>
    protected const float Southbound = ServiceLane + 0.3f, Northbound = ServiceLane + 2;

    protected Waypoint TankerStop => At(52.6f, -6.2f);

    /// <summary>The place where the bus stops. It is so far from the aircraft that the wing does not hide the passengers.</summary>
    protected Waypoint BusStop => At(51.5f, 8.6f);

    protected override Waypoint[] OntoStand => [At(66, 0), At(50, 0)];

    /// <param name="beside">how far north of the stand's line the place is, in units</param>
    protected Waypoint At(float x, float beside) => (x, StandLine(Stand) + beside);
}

/// <summary>
/// The ways of cars that belong to the terminal or one of its sections. The cars wait with their backs to the wall of that building.
/// </summary>
public sealed class OwnPackRoutes(int stand) : PlayerStandRoutes(stand)
{
    public override CarRoute Tanker => CarRoute.ThereAndBack(Forward(At(39.3f, -10.5f), At(44, -10.5f), (48, TankerStop.Z), TankerStop));
    public override CarRoute Bus => CarRoute.ThereAndBack(Forward(At(39.2f, 10.5f), At(43.5f, 10.5f), (47.5f, BusStop.Z), BusStop));

    Waypoint TugPlace => At(38, -9);

    public override CarPath TugToNose(Waypoint stop) => Forward(TugPlace, At(46, -9), At(46, 0), stop);

    public override CarPath TugHome() => Forward(OntoStand[^1], At(46, 0), At(46, -12)).Then(Backward(At(46, -12), At(46, -9), TugPlace));
}

/// <summary>
/// The ways of the cars that several stands share. These cars wait at the service yard. They drive north on the service lane, and come back on
/// its other half.
/// </summary>
public sealed class SharedPackRoutes(int stand) : PlayerStandRoutes(stand)
{
    static readonly Waypoint TankerPlace = (58.4f, 91.5f), BusPlace = (60.4f, 80), TugPlace = (54.5f, 80);

    public override CarRoute Tanker => new(
        Forward(TankerPlace, (TankerPlace.X, 86.8f), (Northbound, 86.8f), (Northbound, TankerStop.Z), TankerStop),
        BackOutAndOn(TankerStop, (Southbound, 94.6f), (TankerPlace.X, 94.6f), TankerPlace));

    public override CarRoute Bus => new(
        Forward(BusPlace, (BusPlace.X, 81.6f), (Northbound, 90), (Northbound, BusStop.Z), BusStop),
        BackOutAndOn(BusStop, RoundTheYardTo(BusPlace)));

    public override CarPath TugToNose(Waypoint stop) => Forward(TugPlace, (TugPlace.X, 85), (Northbound, 90), At(Northbound, 0), stop);

    public override CarPath TugHome() => Forward([OntoStand[^1], At(46.2f, 0), At(46.2f, -5), At(Southbound, -9), .. RoundTheYardTo(TugPlace)]);

    static Waypoint[] RoundTheYardTo(Waypoint place) => [(Southbound, SharedServiceLane), (place.X, SharedServiceLane), place];

    /// <summary>Returns the path of a car that backs onto the lane until its front points south, and then drives away.</summary>
    static CarPath BackOutAndOn(Waypoint stop, params Waypoint[] onward)
    {
        Waypoint turned = (46, stop.Z + 3);
        return Backward(stop, (turned.X, stop.Z), turned).Then(Forward([turned, (turned.X, stop.Z), (Southbound, stop.Z - 4), .. onward]));
    }
}

/// <summary>
/// The ways of the cars at a guest stand. The cars wait beside the nose of the aircraft. The tanker stops in front of the wing, the bus behind
/// it.
/// </summary>
public sealed class GuestPackRoutes(int stand) : ApronRoutes(stand)
{
    const float TugLane = 31.4f;

    public override bool IsGuest => true;

    public override CarRoute Tanker =>
        CarRoute.ThereAndBack(Backward(At(-6.8f, 35), At(-6.8f, 31)).Then(Forward(At(-6.8f, 31), At(-6.8f, 32.2f), At(-4.4f, 34.4f))));

    /// <summary>The bus waits so far to the side that it can drive straight past the tip of the lowest wing.</summary>
    public override CarRoute Bus => CarRoute.ThereAndBack(Forward(At(-10.6f, 35.2f), At(-10.6f, 47.6f), At(-5, 47.6f)));

    protected override Waypoint[] OntoStand => [At(0, 46), At(0, 38)];

    Waypoint TugPlace => At(-10, TugLane);

    public override CarPath TugToNose(Waypoint stop) => Forward(TugPlace, At(-5.5f, TugLane), At(-2.8f, 30), At(0, 30), stop);

    public override CarPath TugHome() => Forward(OntoStand[^1], At(0, TugLane), At(4, TugLane)).Then(Backward(At(4, TugLane), TugPlace));

    /// <param name="beside">how far east of the stand's line the place is, in units</param>
    Waypoint At(float beside, float z) => (GuestStandLine(Stand) + beside, z);
}
