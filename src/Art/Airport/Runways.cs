using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The lanes of the airfield in the world, for all that rolls there. Aircraft stands lie west of the stand lane,
/// guest stands south of the guest lane; the cross lanes lead to the ends of both runways.
/// </summary>
public static class AirfieldPlan
{
    public const double StandLane = 81, SouthLane = 87, GuestLane = 63;
    public const double LeftRunway = 105, RightRunway = 135, RunwaySouthEnd = 95;

    public static double RunwayNorthEnd(bool isLong) => isLong ? 275 : 221;

    /// <summary>The lane round the north end of a runway.</summary>
    public static double NorthLane(bool isLong) => RunwayNorthEnd(isLong) + 8;
}

/// <summary>Runways and taxiways: flat, but for their lights.</summary>
static class Runways
{
    const double Lane = 8;

    /// <summary>Starts 15 units behind its origin. The lights that burn while it is taken are a part of their own.</summary>
    public static void Runway(Clay origin, int length, int level, string south, string north)
    {
        const double width = 11;
        double total = length * 6;
        var middle = origin.On(0, total / 2 - 15);
        middle.At(0, .02).Patch(Shoulder, width + 2.4, total + 4);
        middle.At(0, .035).Patch(Art.Paints.Runway.Mixed(0x454A60, level * .12), width, total);
        var paint = middle.At(0, .05);
        foreach (var side in paint.Sides) side.On(width / 2 - .3, 0).Patch(Mark, .2, total - 1);
        paint.Dashes(Mark, .28, total - 32, 3.2, 2.6);
        for (int end = 0; end < 2; end++)
        {
            var threshold = paint.On(0, 0, end * 180).On(0, -total / 2);
            foreach (var side in threshold.Sides)
            {
                for (int i = 0; i < 4; i++) side.On(1.2 + i * 1.05, 3.4).Patch(Mark, .6, 4.2);
                side.On(width * .27, 24).Patch(Mark, 1.3, 5).On(0, 10).Patch(Mark, .45, 3).On(.8, 0).Patch(Mark, .45, 3);
            }

            threshold.On(0, 9.4).GroundText(end == 0 ? south : north, 4, Mark);
            for (int i = 0; i < 10; i++) threshold.At((i - 4.5) * width / 9.5, .02, -.8).Ball((end == 0 ? 0x59E07A : Red).Glowing(.9), .13, 6);
        }

        // Two white, two red: whoever sees them so comes down at the right height.
        for (int i = 0; i < 4; i++) middle.On(-width / 2 - 3 - i * 1.1, 18 - total / 2).Block(DarkMetal, .5, .25, .6).At(0, .2, -.3).Ball((i < 2 ? White : Red).Glowing(.9), .16, 6);
        Lights(middle.Part("lights", off: true), width, total);
        for (double z = 8 - total / 2; z < total / 2; z += 12)
            foreach (var side in middle.On(0, z).Sides) side.On(width / 2 + .6, 0).Cylinder(DarkMetal, .1, .18, sides: 6, bevel: 0).At(0, .16).Ball(White, .11, 6);
    }

    static void Lights(Clay middle, double width, double total)
    {
        for (double z = 2 - total / 2; z < total / 2; z += 12)
            foreach (var side in middle.On(0, z).Sides) side.At(width / 2 + .6, .24).Ball(new(0xFFF6C8, Glow: 1), .17, 6);
    }

    /// <summary>A strip of earth with stakes and larks.</summary>
    public static void PlannedRunway(Clay origin, int length)
    {
        double total = length * 6;
        var middle = origin.On(0, total / 2 - 15);
        for (double z = 5 - total / 2; z < total / 2 - 4; z += 9) middle.On(Math.Sin(z) * 2.4, z).Slab(Soil.Mixed(Sand, .55), 4 + Math.Cos(z) * 1.5, .025, 6, 1.8, .015);
        for (double z = 6 - total / 2; z < total / 2; z += 10)
            foreach (var side in middle.On(0, z).Sides) side.On(6, 0).Block(Wood, .12, .8, .12).At(0, .72).Block(Coral, .3, .18, .04);
        middle.On(-3, 4 - total / 2, 180).Notice("SOON", Navy);
        middle.On(2, 20 - total / 2).Heap(Soil, 2.4).On(-3, 6).Heap(Sand, 1.8).On(1, 30).Pallet(Stone);
    }

    /// <param name="north">leads round the north ends of the runways as well; the first taxiway does not</param>
    public static void Taxiway(Clay origin, bool north, bool leftLong, bool rightLong, bool sixth)
    {
        const double left = AirfieldPlan.LeftRunway - AirfieldPlan.StandLane, right = AirfieldPlan.RightRunway - AirfieldPlan.StandLane;
        const double guests = AirfieldPlan.GuestLane - AirfieldPlan.SouthLane, runway = AirfieldPlan.RunwaySouthEnd - AirfieldPlan.SouthLane;
        double leftEnd = AirfieldPlan.NorthLane(leftLong) - AirfieldPlan.SouthLane, rightEnd = AirfieldPlan.NorthLane(rightLong) - AirfieldPlan.SouthLane;
        double last = sixth ? 153 : north ? 129 : 57;

        var ways = new List<Way>
        {
            new(0, guests, 0, north ? leftEnd : last), new(-43, guests, 37, guests), new(0, 0, north ? right : left, 0), new(left, 0, left, runway),
        };
        if (north)
        {
            ways.AddRange([new(right, 0, right, runway), new(0, leftEnd, left, leftEnd), new(left, leftEnd - 8, left, leftEnd)]);
            if (rightEnd == leftEnd) ways.Add(new(left, leftEnd, right, leftEnd));
            else ways.AddRange([new(left, leftEnd, (left + right) / 2, leftEnd), new((left + right) / 2, leftEnd, (left + right) / 2, rightEnd), new((left + right) / 2, rightEnd, right, rightEnd)]);
            ways.Add(new(right, rightEnd - 8, right, rightEnd));
        }

        foreach (var way in ways) way.Pave(origin.At(0, .015), Shoulder, Lane + 1.6);
        foreach (var way in ways) way.Pave(origin.At(0, .026), Art.Paints.Taxiway, Lane);
        Corners(origin, ways);
        foreach (var way in ways) way.Pave(origin.At(0, .05), Yellow, .2, 0);
    }

    /// <summary>Rounds the inner corners wherever ways meet, and paints the lines of those who turn off.</summary>
    static void Corners(Clay origin, List<Way> ways)
    {
        foreach (var (x, z) in ways.SelectMany(way => new[] { (way.X, way.Z), (way.ToX, way.ToZ) }).Distinct())
            foreach (double right in (double[])[-1, 1])
                foreach (double front in (double[])[-1, 1])
                {
                    if (!ways.Exists(way => way.Leaves(x, z, right, 0)) || !ways.Exists(way => way.Leaves(x, z, 0, front))) continue;
                    const double half = Lane / 2;
                    origin.At(0, .026).Fillet(Art.Paints.Taxiway, (x + right * half, z + front * half), right, front, 4);
                    origin.At(x, .05, z).Line(Yellow, .16, Clay.Bend(7, right, front));
                }
    }

    readonly record struct Way(double X, double Z, double ToX, double ToZ)
    {
        public void Pave(Clay ground, Paint paint, double width, double? longer = null)
        {
            double over = longer ?? width / 2;
            ground.On((X + ToX) / 2, (Z + ToZ) / 2).Patch(paint, X == ToX ? width : Math.Abs(ToX - X) + 2 * over, Z == ToZ ? width : Math.Abs(ToZ - Z) + 2 * over);
        }

        /// <summary>The way goes on from this point in this direction.</summary>
        public bool Leaves(double x, double z, double right, double front) => right != 0
            ? Z == ToZ && Z == z && Math.Min(X, ToX) <= x && x <= Math.Max(X, ToX) && (right > 0 ? Math.Max(X, ToX) > x : Math.Min(X, ToX) < x)
            : X == ToX && X == x && Math.Min(Z, ToZ) <= z && z <= Math.Max(Z, ToZ) && (front > 0 ? Math.Max(Z, ToZ) > z : Math.Min(Z, ToZ) < z);
    }
}
