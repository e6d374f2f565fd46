using Ostrevia.Engine;
using static Ostrevia.Art.WaypointNames;

namespace Ostrevia.Art;

/// <summary>
/// The roads outside the city's tiles. Traffic keeps to the right. Where a point of the yard and a point of the highway have the same name,
/// vehicles drive on from the first to the second.
/// </summary>
public static class RoadPlan
{
    /// <summary>The x of the main road's middle. South of z 0 the road goes on as the highway.</summary>
    public const float MainRoad = 3;

    /// <summary>The distances from the middle of a road to the middle of a lane, and to the road's edge.</summary>
    public const float Lane = 1.5f, HalfWidth = 2.35f;

    /// <summary>The z of the roads that run along x, and the x of the bridge on the way to the harbour.</summary>
    public const float FestivalRoad = -63, HarbourRoad = 3, HarbourBridge = 138;

    /// <summary>The length of the pieces of a forest track. When the player buys a block of land, the pieces on it disappear.</summary>
    public const float ForestTrackPiece = 3;

    public const int TruckStands = 8, BusStands = 4, TaxStands = 4;

    const float Southwards = MainRoad - Lane, Northwards = MainRoad + Lane;
    const float YardGate = -82.5f, IntoYard = YardGate - Lane, OutOfYard = YardGate + Lane;
    const float BehindStands = 40, BeforeStands = 55.8f, UnloadingLane = 58.6f, YardTop = -27;
    const float BusLane = 7.5f, BusBays = 10.3f;

    /// <summary>The ways out of the city, and back into it.</summary>
    public static readonly Way[] Highway =
    [
        new(0, (Southwards, -1.5f, CityOut), (Southwards, -76), (Southwards, -90, TruckOut)),
        new(0, (Northwards, -90), (Northwards, -75, IdleTruckOut), (Northwards, -1.5f, CityIn)),
    ];

    /// <summary>The way from one lane of the highway to the other. Vehicles turn round far away, where the haze hides them.</summary>
    public static readonly Way HighwayLoop = new(
        Lane,
        (Southwards, -90), (Southwards, -240, TruckFinish), (Southwards, -400), (Northwards, -400), (Northwards, -240, TruckStart), (Northwards, -90));

    /// <summary>The part of the highway that only trucks take: from both lanes to the gate of the yard.</summary>
    public static readonly Way[] HighwayExits =
    [
        new(5, (Southwards, -76), (Southwards, IntoYard), (10, IntoYard, TruckIn)),
        new(4, (Northwards, -90), (Northwards, IntoYard), (10, IntoYard, TruckIn)),
    ];

    /// <summary>
    /// The ways of the truck yard. All vehicles go round in the same direction, and begin with the first way. Trucks drive through their
    /// stands, and delivery trucks stop beside the crane.
    /// </summary>
    public static readonly Way[] Yard =
    [
        new(4,
        [
            (13, IntoYard), (BehindStands, IntoYard), .. Enumerable.Range(0, TruckStands).Reverse().Select(stand => BehindStand(stand)),
            (BehindStands, YardTop), (UnloadingLane, YardTop), (UnloadingLane, -54, IdleTruckWait), (UnloadingLane, -66), (BeforeStands, -72),
            BeforeStand(TruckStands - 1),
        ]),
        .. Enumerable.Range(0, TruckStands).Select(ThroughStand),
        new(3, [.. Enumerable.Range(0, TruckStands).Select(BeforeStand), (BeforeStands, OutOfYard), (10, OutOfYard)]),
        new(4, (10, OutOfYard), (Southwards, OutOfYard), (Southwards, -86, TruckOut)),
        new(3, (10, OutOfYard), (Northwards, OutOfYard), (Northwards, -78, IdleTruckOut)),
    ];

    /// <summary>The ways of the bus station: northwards along the platforms, with a bay for each bus.</summary>
    public static readonly Way[] BusStation =
    [
        new(2, [(6.2f, 81, BusStationIn), (BusLane, 82), .. Enumerable.Range(0, BusStands + 1).Select(BesideBays), (BusLane, 118.5f), (5, 119.5f, BusStationOut)]),
        .. Enumerable.Range(0, BusStands).Select(ThroughBay),
    ];

    /// <summary>The ways of the tax office: southwards through its forecourt, with a lane for each car.</summary>
    public static readonly Way[] TaxStation = [.. Enumerable.Range(0, TaxStands).Select(ThroughForecourt)];

    /// <summary>The middle lines of everything that is paved as a road.</summary>
    public static readonly Way[] Roads =
    [
        new(0, (MainRoad, 0), (MainRoad, -600)),
        new(0, (MainRoad, 420), (MainRoad, 860)),
        new(0, (MainRoad + HalfWidth, YardGate), (18, YardGate)),
        new(0, (MainRoad - HalfWidth, FestivalRoad), (-37, FestivalRoad)),
        new(0, (24, 75), (42, 75)),
        new(5, (132, -33), (HarbourBridge, -33), (HarbourBridge, HarbourRoad), (198, HarbourRoad)),
        new(6, (270, 36), (282, 36), (282, 26.5f)),
    ];

    /// <summary>The gravel tracks through the land for sale, from the main road to the buildings that stand there.</summary>
    public static readonly Way[] ForestTracks =
    [
        new(0, (0, 75), (-153, 75), (-153, 72)),
        new(0, (-57, 75), (-57, 66)),
        new(0, (-87, 75), (-87, 78)),
        new(0, (-105, 75), (-105, 48)),
        new(0, (-135, 102), (-135, 18)),
        new(0, (0, 105), (-6, 105)),
        new(0, (0, 129), (-48, 129)),
    ];

    /// <summary>The areas of the truck yard, which are paved with slabs.</summary>
    public static readonly Rect[] YardPaving =
    [
        Rect.Between(new(12, -54), new(36, -24)), Rect.Between(new(36, -90), new(90, -24)), Rect.Between(new(18, -90), new(36, -54)),
        Rect.Between(new(90, -90), new(108, -30)), Rect.Between(new(108, -54), new(132, -30)), Rect.Between(new(60, -114), new(78, -90)),
    ];

    /// <summary>Returns the z of a truck stand's middle line, which runs along x.</summary>
    public static float TruckStand(int stand) => -33 - 6 * stand;

    static Waypoint BehindStand(int stand) => (BehindStands, TruckStand(stand) - 3);
    static Waypoint BeforeStand(int stand) => (BeforeStands, TruckStand(stand) - 3);

    static Way ThroughStand(int stand)
    {
        float z = TruckStand(stand);
        return new(3, BehindStand(stand), (BehindStands, z), (48, z, WaypointNames.TruckStand + stand), (BeforeStands, z), BeforeStand(stand));
    }

    static Waypoint BesideBays(int bay) => (BusLane, 84 + 8 * bay);

    static Way ThroughBay(int bay)
    {
        float z = BesideBays(bay).Z;
        return new(2, BesideBays(bay), (BusBays, z + 2), (BusBays, z + 4, BusStand + (bay + 1)), (BusBays, z + 6), BesideBays(bay + 1));
    }

    static Way ThroughForecourt(int lane)
    {
        float x = 7.6f + 1.6f * lane;
        return new(1.5f, (5.6f, 5, TaxIn), (x, 5), (x, 0.5f, TaxStand + (lane + 1)), (x, -4), (5.6f, -4, TaxOut));
    }
}
