using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Street tiles with pavement, kerb and painted lines. A tile has an arm on each side where the street goes on.</summary>
static class Roads
{
    const double Half = Clay.Tile / 2, Street = 1.72, Corner = .75;

    static readonly (string Name, bool[] Arms)[] Pieces =
    [
        ("RoadQuad", [false, false, false, false]), ("RoadEnd", [true, false, false, false]), ("RoadPass", [true, false, true, false]),
        ("RoadTurn", [true, true, false, false]), ("RoadThreeway", [true, true, false, true]), ("RoadCrossroad", [true, true, true, true]),
    ];

    public static IEnumerable<(string Name, Action<Clay> Method)> Tiles => Pieces.Select(piece => (piece.Name, (Action<Clay>)(tile => Tile(tile, piece.Arms))));

    /// <summary>A tile of the main road, which is wider than a street and runs along z.</summary>
    public static void MainRoad(Clay tile, bool west, bool east)
    {
        const double edge = RoadPlan.HalfWidth;
        tile.At(0, .02).Patch(Highway, Clay.Tile, Clay.Tile);
        foreach (var (side, hasArm) in tile.Sides.Zip([east, west]))
        {
            var pavement = side.On((edge + Half) / 2, 0);
            if (!hasArm) pavement.Block(Paints.Kerb, Half - edge, .12, Clay.Tile);
            else foreach (int end in (int[])[-1, 1]) pavement.On(0, end * (Street + Half) / 2).Block(Paints.Kerb, Half - edge, .12, Half - Street);
            if (!west && !east) side.At(.13, .032).Patch(Yellow, .11, Clay.Tile);
        }

        if (!west && !east) return;
        foreach (double z in (double[])[-2.45, 2.45]) tile.At(0, .032, z, 90).Dashes(Mark, .85, 2 * edge - .3, .3, .24);
    }

    /// <param name="arms">whether the street goes on to the north, east, south and west</param>
    static void Tile(Clay tile, params ReadOnlySpan<bool> arms)
    {
        tile.At(0, .02).Patch(Asphalt, Clay.Tile, Clay.Tile);
        int count = 0;
        foreach (bool arm in arms) count += arm ? 1 : 0;
        bool isEnd = count == 1, straight = count == 2 && arms[0] == arms[2];
        for (int i = 0; i < 4; i++)
        {
            // Seen from the turned place, this arm is in front, and the next arm lies to the right.
            var side = tile.Turned(i * 90);
            bool ahead = IsOpen(arms, i), beside = IsOpen(arms, i + 1);
            Pavement(side, ahead, beside);
            if (!ahead) continue;
            if (!arms[i]) side.At(0, .03, 2.8).Patch(Paints.Kerb, 2 * Street, .4).On(0, -.75).Patch(Mark, 2 * Street - .4, .22);
            else if (count > 2) Zebra(side);
            else if (isEnd || straight) side.At(0, .032, 1.5).Dashes(Mark, .1, 3, .8, .7);
            else if (beside) Bend(side);
        }
    }

    /// <summary>
    /// Whether a side has no raised kerb, so that vehicles can drive over it. A street that ends has only a flat kerb at its end, so that a
    /// road of another kind, such as a forest track, can go on from there.
    /// </summary>
    static bool IsOpen(ReadOnlySpan<bool> arms, int side) => arms[side % 4] || arms[(side + 2) % 4] && !arms[(side + 1) % 4] && !arms[(side + 3) % 4];

    /// <summary>Fills the corner to the front and right with pavement.</summary>
    static void Pavement(Clay side, bool ahead, bool beside)
    {
        (double X, double Z)[] edge = (ahead, beside) switch
        {
            (true, true) => [(Street, Half), .. Arc(Street + Corner, Street + Corner, Corner, 180, 270), (Half, Street)],
            (true, false) => [(Street, Half), (Street, 0)],
            (false, true) => [(0, Street), (Half, Street)],
            _ => Arc(0, 0, Street, 90, 0),
        };
        (double, double)[] rest = (ahead, beside) switch
        {
            (true, true) => [(Half, Half)],
            (true, false) => [(Half, 0), (Half, Half)],
            (false, true) => [(Half, Half), (0, Half)],
            _ => [(Half, 0), (Half, Half), (0, Half)],
        };
        side.Solid(Paints.Pavement, Outline.Polygon(0, 1, [.. edge, .. rest]), (0, 0), (0, .12));
        Kerb(side, edge);
        if (ahead == beside || side.Far) return;
        double middle = (Street + Half) / 2 + .08, wide = Half - Street - .2;
        foreach (double along in (double[])[.5, 2.5])
            if (ahead) side.At(middle, .123, along).Patch(Paints.Pavement.Mixed(DarkStone, .25), wide, .96);
            else side.At(along, .123, middle).Patch(Paints.Pavement.Mixed(DarkStone, .25), .96, wide);
    }

    static void Kerb(Clay side, (double X, double Z)[] edge)
    {
        const double width = .17, height = .14;
        var ribs = new Vector3[edge.Length][];
        for (int i = 0; i < edge.Length; i++)
        {
            var (before, after) = (edge[Math.Max(i - 1, 0)], edge[Math.Min(i + 1, edge.Length - 1)]);
            var across = Vector2.Normalize(new((float)(before.Z - after.Z), (float)(after.X - before.X))) * (float)width;
            if (Vector2.Dot(across, new((float)(Half - edge[i].X), (float)(Half - edge[i].Z))) < 0) across = -across;
            ribs[i] = [At(0, 0), At(0, height - .03), At(.2f, height), At(1, height), At(1, 0)];
            Vector3 At(float share, double y) => new((float)edge[i].X + across.X * share, (float)y, (float)edge[i].Z + across.Y * share);
        }

        side.Loft(Paints.Kerb, ribs);
    }

    static void Zebra(Clay side)
    {
        for (int i = 0; i < 6; i++) side.At(i * .54 - 1.35, .032, 2.45).Patch(Mark, .3, .85);
    }

    static void Bend(Clay side)
    {
        for (int i = 0; i < 3; i++)
        {
            var line = Arc(Half, Half, Half, 188 + i * 28, 206 + i * 28);
            side.At(0, .032).Line(Mark, .1, line);
        }
    }

    static (double, double)[] Arc(double x, double z, double radius, double from, double to)
    {
        const int pieces = 7;
        var arc = new (double, double)[pieces + 1];
        for (int i = 0; i <= pieces; i++)
        {
            var (sine, cosine) = Math.SinCos(double.DegreesToRadians(from + (to - from) * i / pieces));
            arc[i] = (x + radius * cosine, z + radius * sine);
        }

        return arc;
    }

    /// <summary>
    /// A bridge for a road that is one tile wide and runs along z. The bridge stands on two piers, and has a coral arch on each side.
    /// </summary>
    public static void Bridge(Clay river, double length)
    {
        const double width = 7.6, rise = 4.3;
        river.At(0, -.62).Box(Stone, width, .56, length);
        foreach (var side in river.Sides)
        {
            side.On(width / 2 - .2, 0).Box(Trim, .4, .22, length, .04);
            side.At(width / 2 - .12, .62).Block(Trim, .07, .08, length);
            for (double z = .4 - length / 2; z < length / 2; z += .8) side.At(width / 2 - .12, .2, z).Block(Trim, .06, .45, .06);
            side.On(width / 2 - .2, 0).Arch(length * .82, rise);
        }

        foreach (double share in (double[])[-.42, 0, .42]) river.At(0, rise * (1 - share * share) - .02, share * length * .41).Box(Coral.Glossy(.2), width - .4, .24, .3);
        foreach (double share in (double[])[-.3, .3]) river.On(0, length * share).Hull(DarkStone, Outline.Rectangle(width - .8, 1.2, .55), (-.2, -1.4), (0, -.9), (0, -.5));
    }

    static void Arch(this Clay side, double length, double rise)
    {
        const int pieces = 14;
        var points = new Vector3[pieces + 1];
        for (int i = 0; i <= pieces; i++)
        {
            double share = 2.0 * i / pieces - 1;
            points[i] = new(0, (float)(.1 + rise * (1 - share * share)), (float)(share * length / 2));
            if (i is > 0 and < pieces) side.At(0, .2, points[i].Z).Cylinder(Trim, .045, points[i].Y - .2, sides: 5, bevel: 0);
        }

        side.Tube(Coral.Glossy(.2), .26, points);
    }
}
