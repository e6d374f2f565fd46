using System.Numerics;
using Ostrevia.Art;
using static Ostrevia.Art.AirfieldPlan;

namespace Ostrevia.Game;

/// <summary>
/// All movements of aircraft as clips, which are calculated from the plan of the airfield. Each size of aircraft has one set of clips for
/// departures and one for arrivals. Each clip begins where the clip before it has ended, and the aircraft stands still there. So an aircraft
/// can wait between any two clips.
/// </summary>
public static class AircraftClips
{
    /// <summary>How long the aircraft waits after the pushback, in seconds. Meanwhile its engines start and the tug leaves.</summary>
    public const float TugLeavesSeconds = 1.5f;

    /// <summary>
    /// The name of the clip for the landing in the first lesson. The approach is short, and the same clip also leads the aircraft off the
    /// runway.
    /// </summary>
    public const string Tutorial = "tutorial";

    const float Approach = 330, TutorialApproach = 100;

    static readonly Pace Taxi = new(OnStraights: 19, InBends: 9, Acceleration: 7);
    static readonly Pace Pushed = new(OnStraights: 5.5f, InBends: 5.5f, Acceleration: 3);
    static readonly int[] Levels = [1, 3];

    /// <summary>The sets of clips by the keys of their assets. A set never changes. It is made when the first aircraft needs it.</summary>
    static readonly Dictionary<string, Lazy<Dictionary<string, Recording>>> Sets = new(
    [
        .. Levels.Select(level => Set(DepartureSet(level), () => Departures(level))),
        .. Levels.Select(level => Set(ArrivalSet(level), () => Arrivals(level))),
    ]);

    public static string DepartureSet(int level) => $"AnimationFlyUp_{level}";
    public static string ArrivalSet(int level) => $"AnimationFlyDown_{level}";

    // The names of the clips of a departure, in their order.
    public static string Back(bool isGuest, int stand) => isGuest ? $"back_guest_p{stand + 1}" : $"back_p{stand + 1}";
    public static string ToTaxiway(bool isGuest, int stand) => isGuest ? $"to_tw_guest_p{stand + 1}" : $"to_tw_p{stand + 1}";
    public static string ToRightRunway(bool isLong) => $"to_tw_{Runway(IRunwaysSystem.Right, isLong)}";
    public static string ToFlyUp(int runway, bool isLong) => $"to_fly_up_{Runway(runway, isLong)}";
    public static string FlyUp(int runway, bool isLong) => $"fly_up_{Runway(runway, isLong)}";

    // The names of the clips of an arrival, in their order.
    public static string FlyDown(int runway, bool isLong) => $"fly_down_{Runway(runway, isLong)}";
    public static string OffRunway(bool isGuest, int runway) => isGuest ? $"move_to_g0_{runway + 1}" : $"move_to_prepea_point_{runway + 1}";
    public static string ToParking(bool isGuest, int stand) => isGuest ? $"move_to_guest_parking_{stand + 1}" : $"move_to_parking_{stand + 1}";

    /// <summary>Returns how an aircraft of this size moves while the tug pushes it.</summary>
    public static Recording Pushback(bool isGuest, int stand, int level) => Get(DepartureSet(level))[Back(isGuest, stand)];

    public static IReadOnlyDictionary<string, Recording> Get(string set) => Sets[set].Value;

    public static void AddAssets()
    {
        foreach (string set in Sets.Keys) Assets.Add(set, () => new AnimationFlyWorker(Get(set)));
    }

    static Dictionary<string, Recording> Departures(int level)
    {
        Dictionary<string, Recording> clips = [];
        for (int stand = 0; stand < AirfieldPlan.Stands; stand++)
        {
            clips[Back(isGuest: false, stand)] = Taxiing.Along(AirfieldPlan.Pushback(stand, OwnPlace(level).X), Pushed, backwards: true);
            clips[ToTaxiway(isGuest: false, stand)] = AfterTug(ToRunwayWait(stand));
        }

        for (int stand = 0; stand < GuestStands; stand++)
        {
            clips[Back(isGuest: true, stand)] = Taxiing.Along(GuestPushback(stand, GuestPlace(level).Z), Pushed, backwards: true);
            clips[ToTaxiway(isGuest: true, stand)] = AfterTug(GuestToRunwayWait(stand));
        }

        foreach (var (runway, isLong) in Runways())
        {
            if (runway is IRunwaysSystem.Right) clips[ToRightRunway(isLong)] = Taxiing.Along(ToRightRunwayWait(isLong), Taxi);
            clips[ToFlyUp(runway, isLong)] = Taxiing.Along(LineUp(runway, isLong), Taxi);
            clips[FlyUp(runway, isLong)] = new([.. Flying.TakeOff(Run(runway, isLong))]);
        }

        return clips;
    }

    static Dictionary<string, Recording> Arrivals(int level)
    {
        Dictionary<string, Recording> clips = new() { [Tutorial] = TutorialLanding() };
        foreach (var (runway, isLong) in Runways())
        {
            clips[FlyDown(runway, isLong)] = new([.. Flying.Landing(Run(runway, isLong), Approach)]);
            if (isLong) continue;
            clips[OffRunway(isGuest: false, runway)] = Taxiing.Along(ToStandWait(runway), Taxi);
            clips[OffRunway(isGuest: true, runway)] = Taxiing.Along(ToGuestWait(runway), Taxi);
        }

        for (int stand = 0; stand < AirfieldPlan.Stands; stand++)
            clips[ToParking(isGuest: false, stand)] = Taxiing.Along(ToStand(stand, OwnPlace(level).X), Taxi);
        for (int stand = 0; stand < GuestStands; stand++)
            clips[ToParking(isGuest: true, stand)] = Taxiing.Along(ToGuestStand(stand, GuestPlace(level).Z), Taxi);
        return clips;
    }

    static Recording TutorialLanding()
    {
        Pose[] landing = [.. Flying.Landing(Run(IRunwaysSystem.Left, isLong: false), TutorialApproach, endSpeed: Taxi.InBends)];
        var rolling = Taxiing.PosesAlong(ToStandWait(IRunwaysSystem.Left), Taxi, startSpeed: Taxi.InBends);
        return new([.. landing, .. rolling.Skip(1).After(landing[^1].Time)]);
    }

    static Recording AfterTug(Way way) => new([.. Taxiing.PosesAlong(way, Taxi).After(TugLeavesSeconds)]);

    static (int Runway, bool IsLong)[] Runways() =>
        [(IRunwaysSystem.Left, false), (IRunwaysSystem.Left, true), (IRunwaysSystem.Right, false), (IRunwaysSystem.Right, true)];

    static string Runway(int runway, bool isLong) => $"{runway + 1}_t{(isLong ? 2 : 1)}";

    static Vector3 OwnPlace(int level) => GameConst.AIRCRAFT_START_POSITION_BY_LEVEL[level];
    static Vector3 GuestPlace(int level) => GameConst.GUEST_AIRCRAFT_START_POSITION_BY_LEVEL[level];

    static KeyValuePair<string, Lazy<Dictionary<string, Recording>>> Set(string key, Func<Dictionary<string, Recording>> make) => new(key, new(make));
}
