/*
 * Checks that the recorded aircraft movements can be played one after another without a visible
 * seam. For each kind of trip the clips are put in playing order, and each end is compared with
 * the next start in position, rotation and speed.
 */
using System.Numerics;
using Ostrevia.Art;
using static Ostrevia.Game.AircraftClips;

namespace Ostrevia.Game.Tests;

public class AircraftClipsTests
{
    /// <summary>
    /// Combines two values for each of four parameters, which gives 16 cases.
    /// </summary>
    public static MatrixTheoryData<int, bool, int, bool> Trips => new([1, 3], [false, true], [0, 1], [false, true]);

    [Theory]
    [MemberData(nameof(Trips))]
    public void FromEachStandAndBackEachClipBeginsAtRestWhereTheOneBeforeEnds(int level, bool isGuest, int runway, bool isLong)
    {
        for (int stand = 0; stand < (isGuest ? AirfieldPlan.GuestStands : AirfieldPlan.Stands); stand++)
        {
            // Only a departure from the right runway has this extra clip between taxiway and
            // take-off.
            string[] crossing = runway is IRunwaysSystem.Right ? [ToRightRunway(isLong)] : [];
            string[] departure = [Back(isGuest, stand), ToTaxiway(isGuest, stand), .. crossing, ToFlyUp(runway, isLong), FlyUp(runway, isLong)];
            string[] arrival = [FlyDown(runway, isLong), OffRunway(isGuest, runway), ToParking(isGuest, stand)];
            // Arrival comes before departure, so the join on the stand, from parking to backing
            // out, is checked as well. Seven clips give six joins, and eight give seven.
            Recording[] clips = [.. arrival.Select(key => Get(ArrivalSet(level))[key]), .. departure.Select(key => Get(DepartureSet(level))[key])];
            foreach (var (before, after) in clips.Zip(clips.Skip(1))) AssertJoin(before, after);
        }
    }

    [Fact]
    public void TheFirstLessonsLandingEndsWhereTheWayToTheStandBegins()
    {
        var clips = Get(ArrivalSet(1));
        Assert.True(clips[Tutorial].At(0).Position.Y > 3);
        AssertJoin(clips[Tutorial], clips[ToParking(isGuest: false, stand: 0)]);
    }

    static void AssertJoin(Recording before, Recording after)
    {
        // Within 0.1 seconds of a join the aircraft may move at most 0.1 units.
        const float moment = 0.1f, crawl = 1;
        var end = before.At(before.Duration);
        var start = after.At(0);
        Assert.InRange(Vector3.Distance(end.Position, start.Position), 0, 0.01f);
        // A quaternion and its negative are the same rotation, hence the absolute value. 0.99999
        // allows about half a degree.
        Assert.InRange(MathF.Abs(Quaternion.Dot(end.Rotation, start.Rotation)), 0.99999f, 1.001f);
        Assert.InRange(Vector3.Distance(before.At(before.Duration - moment).Position, end.Position), 0, crawl * moment);
        Assert.InRange(Vector3.Distance(after.At(moment).Position, start.Position), 0, crawl * moment);
    }
}
