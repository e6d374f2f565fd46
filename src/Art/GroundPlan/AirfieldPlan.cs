using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// The ways of the airport. Aircraft land and take off southwards. On the ground they go round in one direction, so that no two meet head-on:
/// from the runway's south end past the stands to the runway's north end. Only the lane to the guest stands is used in both directions, by one
/// guest at a time. Runway 0 is the left one, and stands count from 0. There is room for aircraft up to 20 units wide and 18 units long.
/// </summary>
public static class AirfieldPlan
{
    public const int Stands = 6, GuestStands = 4;
    public const float StandPitch = 24, RunwayWidth = 11, TaxiwayWidth = 8;

    /// <summary>
    /// The x of the lanes that run along z: the one for aircraft behind the stands, and the one for service cars between stands and terminal.
    /// </summary>
    public const float StandLane = 81, ServiceLane = 45;

    /// <summary>
    /// The z of the lanes that run along x: the one from the runways, the one behind the guest stands, and the one of the shared service cars.
    /// </summary>
    public const float SouthLane = 82, GuestLane = 61, SharedServiceLane = 75;

    public const float RunwaySouthEnd = 95;

    const float Bend = 7, PushedBack = 7;

    /// <summary>The point north of the last stand where a departing aircraft waits for its runway.</summary>
    public static readonly Waypoint RunwayWait = (StandLane, 251);

    /// <summary>
    /// The point where a landed aircraft waits until the lane of the stands is free. Aircraft that leave their stands do not come near it.
    /// </summary>
    public static readonly Waypoint StandWait = (98, SouthLane);

    /// <summary>The point where a landed guest stops before it rolls to its stand. There it can block only other guests.</summary>
    public static readonly Waypoint GuestWait = (StandLane, 70);

    public static readonly Vector2 Helipad = new(63, 19);

    /// <summary>The areas of the apron, which are paved with slabs.</summary>
    public static readonly Rect[] Apron =
    [
        Rect.Between(new(36, 96), new(90, 240)), Rect.Between(new(42, 72), new(90, 96)), Rect.Between(new(30, 30), new(126, 72)),
    ];

    /// <summary>The middle lines of the lanes on the apron: behind the stands, behind the guests, and from the runways.</summary>
    public static readonly Way[] ApronLanes =
    [
        new(0, (StandLane, GuestLane), (StandLane, Apron[0].Top)),
        new(0, (Apron[2].Left, GuestLane), (Apron[2].Right, GuestLane)),
        new(0, (StandLane, SouthLane), (Apron[1].Right, SouthLane)),
    ];

    /// <summary>The way of the shared service cars along all stands. The cars wait beside it, at z 80 and 91.5.</summary>
    public static readonly Way ServiceRoad = new(3, (66, SharedServiceLane), (ServiceLane, SharedServiceLane), (ServiceLane, 238));

    public static float RunwayMiddle(int runway) => 105 + 30 * runway;
    public static float RunwayNorthEnd(bool isLong) => isLong ? 275 : 221;

    /// <summary>Returns the z of a stand's middle line, which runs along x. The noses of the aircraft point west.</summary>
    public static float StandLine(int stand) => 108 + StandPitch * stand;

    /// <summary>Returns the x of a guest stand's middle line, which runs along z. The noses of the aircraft point south.</summary>
    public static float GuestStandLine(int stand) => 42 + StandPitch * stand;

    /// <summary>Returns the way on which an aircraft leaves its stand: tail first onto the lane, until its nose points north.</summary>
    /// <param name="x">the place of the aircraft on the line of its stand</param>
    public static Way Pushback(int stand, float x) => new(Bend, (x, StandLine(stand)), (StandLane, StandLine(stand)), (StandLane, StandLine(stand) - PushedBack));

    public static Way ToRunwayWait(int stand) => new(Bend, (StandLane, StandLine(stand) - PushedBack), RunwayWait);

    /// <summary>
    /// Returns the way on which a guest leaves its stand: tail first onto the guests' lane, until its nose points to the lane of the stands.
    /// </summary>
    /// <param name="z">the place of the aircraft on the line of its stand</param>
    public static Way GuestPushback(int stand, float z) => new(Bend, (GuestStandLine(stand), z), (GuestStandLine(stand), GuestLane), GuestPushedBack(stand));

    public static Way GuestToRunwayWait(int stand) => new(Bend, GuestPushedBack(stand), (StandLane, GuestLane), RunwayWait);

    /// <summary>
    /// Returns the first part of the way to the right runway. It crosses the line of the left runway and ends between the two runways, where
    /// aircraft wait.
    /// </summary>
    public static Way ToRightRunwayWait(bool isLong) => new(Bend, RunwayWait, (StandLane, NorthLane(isLong)), RightRunwayWait(isLong));

    /// <summary>Returns the way from the place where an aircraft waits for this runway to the place where its take-off begins.</summary>
    public static Way LineUp(int runway, bool isLong)
    {
        Waypoint[] start = runway == 0 ? [RunwayWait, (StandLane, NorthLane(isLong))] : [RightRunwayWait(isLong)];
        return new(Bend, [.. start, (RunwayMiddle(runway), NorthLane(isLong)), Run(runway, isLong).Start]);
    }

    /// <summary>
    /// Returns the stretch of a runway on which aircraft roll. A landed aircraft rolls to the end of the stretch. An aircraft that takes off is
    /// in the air well before that end.
    /// </summary>
    public static Way Run(int runway, bool isLong) => new(0, (RunwayMiddle(runway), RunwayNorthEnd(isLong) - 8), RolledOut(runway));

    public static Way ToStandWait(int runway) => new(Bend, RolledOut(runway), (RunwayMiddle(runway), SouthLane), StandWait);

    /// <param name="x">the place of the aircraft on the line of its stand</param>
    public static Way ToStand(int stand, float x) => new(Bend, StandWait, (StandLane, SouthLane), (StandLane, StandLine(stand)), (x, StandLine(stand)));

    public static Way ToGuestWait(int runway) => new(Bend, RolledOut(runway), (RunwayMiddle(runway), SouthLane), (StandLane, SouthLane), GuestWait);

    /// <param name="z">the place of the aircraft on the line of its stand</param>
    public static Way ToGuestStand(int stand, float z) =>
        new(Bend, GuestWait, (StandLane, GuestLane), (GuestStandLine(stand), GuestLane), (GuestStandLine(stand), z));

    /// <summary>
    /// Returns the taxiways that are built together with a runway: from the apron to the runway's north end, and from its south end back to the
    /// apron.
    /// </summary>
    public static Way[] TaxiwaysOf(int runway, bool isLong) =>
    [
        new(Bend, (StandLane, Apron[0].Top), (StandLane, NorthLane(isLong)), (RunwayMiddle(runway), NorthLane(isLong)), (RunwayMiddle(runway), RunwayNorthEnd(isLong))),
        new(Bend, (RunwayMiddle(runway), RunwaySouthEnd), (RunwayMiddle(runway), SouthLane), (Apron[1].Right, SouthLane)),
    ];

    static float NorthLane(bool isLong) => isLong ? 283 : 259;
    static Waypoint RightRunwayWait(bool isLong) => (120, NorthLane(isLong));
    static Waypoint RolledOut(int runway) => (RunwayMiddle(runway), 108);
    static Waypoint GuestPushedBack(int stand) => (GuestStandLine(stand) + MathF.CopySign(PushedBack, GuestStandLine(stand) - StandLane), GuestLane);
}
