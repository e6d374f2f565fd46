using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Runways with their lights and taxiways, and the painted lines of the apron.</summary>
static class Runways
{
    /// <summary>The z at which the game puts the origins of the runways and of the taxiway.</summary>
    const double RunwayOrigin = 110, TaxiwayOrigin = 87;

    /// <summary>
    /// A runway, whose south end lies 15 units south of the origin. The lights that burn only while an aircraft lands or takes off are separate
    /// parts of the model.
    /// </summary>
    public static void Runway(Clay origin, int runway, int level)
    {
        const double width = AirfieldPlan.RunwayWidth;
        bool isLong = level >= 2;
        double total = AirfieldPlan.RunwayNorthEnd(isLong) - AirfieldPlan.RunwaySouthEnd;
        string north = runway == 0 ? "18R" : "18L";
        var middle = origin.On(0, total / 2 - 15);
        var paint = Strip(middle, level, total);
        paint.Dashes(Mark, .28, total - 32, 3.2, 2.6);
        for (int end = 0; end < 2; end++)
        {
            var threshold = paint.On(0, 0, end * 180).On(0, -total / 2);
            Threshold(threshold, end == 0 ? SouthName(runway) : north);
            foreach (var side in threshold.Sides) side.On(width * .27, 24).Patch(Mark, 1.3, 5).On(0, 10).Patch(Mark, .45, 3).On(.8, 0).Patch(Mark, .45, 3);
            for (int i = 0; i < 10; i++) threshold.At((i - 4.5) * width / 9.5, .02, -.8).Ball((end == 0 ? 0x59E07A : Red).Glowing(.9), .13, 6);
        }

        // These lamps show pilots how high they are. A pilot who comes down at the right height sees two white lamps and two red ones.
        for (int i = 0; i < 4; i++) middle.On(width / 2 + 2.4 + i * 1.1, total / 2 - 22, 180).Block(DarkMetal, .5, .25, .6).At(0, .2, -.3).Ball((i < 2 ? White : Red).Glowing(.9), .16, 6);
        Taxiways(origin.Part("taxiways").On(-AirfieldPlan.RunwayMiddle(runway), -RunwayOrigin), runway, isLong);
        Lights(middle.Part("lights", off: true), width, total);
        ApproachLights(middle.On(0, total / 2).Part("approach lights", off: true));
        for (double z = 8 - total / 2; z < total / 2; z += 12)
            foreach (var side in middle.On(0, z).Sides) side.On(width / 2 + .6, 0).Cylinder(DarkMetal, .1, .18, sides: 6, bevel: 0).At(0, .16).Ball(White, .11, 6);
    }

    /// <summary>
    /// One end of a runway on a piece of lawn. Pictures show it in place of the whole runway, which would look like a thin line. Each level has
    /// more lamps.
    /// </summary>
    public static void RunwayEnd(Clay origin, int runway, int level)
    {
        const double width = AirfieldPlan.RunwayWidth, total = 24, thick = 1.2;
        var lawn = origin.On(0, 0, 180).Slab(Art.Paints.Soil, width + 8, thick - .05, total + 4, .3, .08).At(0, thick - .06);
        lawn.Slab(Art.Paints.Lawn, width + 8, .05, total + 4, .3, .02);
        var paint = Strip(lawn.At(0, .06), level, total);
        Threshold(paint.On(0, -total / 2), SouthName(runway));
        paint.On(0, 6.5).Dashes(Mark, .4, 10, 3.2, 2.6);
        int lamps = 2 + 2 * level;
        for (int i = 0; i < lamps; i++)
            foreach (var side in paint.On(0, (total - 2) * (i / (lamps - 1.0) - .5)).Sides)
                side.On(width / 2 + 2.3, 0).Cylinder(DarkMetal, .22, .7).At(0, .8).Ball(new(0xFFD25A, Glow: .6f), .5);
    }

    static string SouthName(int runway) => runway == 0 ? "36L" : "36R";

    /// <summary>Lays the strip of a runway, and returns the place of the markings.</summary>
    static Clay Strip(Clay middle, int level, double total)
    {
        const double width = AirfieldPlan.RunwayWidth;
        middle.At(0, .012).Patch(Shoulder, width + 2.4, total + 2.4);
        middle.At(0, .035).Patch(Art.Paints.Runway.Mixed(0x454A60, level * .12), width, total);
        var paint = middle.At(0, .05);
        foreach (var side in paint.Sides) side.On(width / 2 - .3, 0).Patch(Mark, .2, total - 1);
        return paint;
    }

    static void Threshold(Clay end, string name)
    {
        foreach (var side in end.Sides)
            for (int i = 0; i < 4; i++) side.On(1.2 + i * 1.05, 3.4).Patch(Mark, .6, 4.2);
        end.On(0, 9.4).GroundText(name, 3.2, Mark);
    }

    static void Lights(Clay middle, double width, double total)
    {
        for (double z = 2 - total / 2; z < total / 2; z += 12)
            foreach (var side in middle.On(0, z).Sides) side.At(width / 2 + .6, .24).Ball(new(0xFFF6C8, Glow: 1), .17, 6);
    }

    /// <summary>An arrow of lights in the ground that points at the north end.</summary>
    static void ApproachLights(Clay northEnd)
    {
        for (int row = 0; row < 6; row++)
            foreach (var side in northEnd.On(0, 4 + row * 5).Sides) side.At(1.2 + row * .5, .2).Ball(new(0xFFF6C8, Glow: 1), .5, 8);
    }

    /// <summary>The taxiways of a runway. They are a separate part of the model, so that pointing at them does not choose the runway.</summary>
    static void Taxiways(Clay world, int runway, bool isLong)
    {
        const float width = AirfieldPlan.TaxiwayWidth;
        foreach (var way in AirfieldPlan.TaxiwaysOf(runway, isLong))
        {
            world.At(0, .012).Band(Shoulder, width + 1.6, way);
            world.At(0, .024).Band(Paints.Taxiway, width, way);
            world.At(0, .03).Band(Yellow, .24, way);
        }

        var wait = AirfieldPlan.RunwayWait;
        foreach (double z in (double[])[0, .5]) world.At(wait.X, .03, wait.Z + z).Patch(Yellow, width, .2);
    }

    public static void PlannedRunway(Clay origin)
    {
        double total = AirfieldPlan.RunwayNorthEnd(isLong: false) - AirfieldPlan.RunwaySouthEnd;
        origin.On(0, total / 2 - 15, 180).Plot(AirfieldPlan.RunwayWidth, total);
    }

    /// <summary>The yellow lines that lead aircraft over the apron.</summary>
    public static void Taxiway(Clay origin)
    {
        var paint = origin.At(-AirfieldPlan.StandLane, .042, -TaxiwayOrigin);
        Way[] ways =
        [
            AirfieldPlan.ApronLanes[0],
            new(7, AirfieldPlan.StandWait, (AirfieldPlan.StandLane, AirfieldPlan.SouthLane), AirfieldPlan.GuestWait),
            .. Enumerable.Range(0, AirfieldPlan.Stands).Select(stand => AirfieldPlan.ToStand(stand, 72)),
            .. Enumerable.Range(0, AirfieldPlan.GuestStands).Select(stand => AirfieldPlan.ToGuestStand(stand, 53)),
        ];
        foreach (var way in ways) paint.Band(Yellow, .24, way);
    }
}
