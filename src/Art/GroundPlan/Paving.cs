using System.Numerics;
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Lays what the plans describe. It lies lower than the paving that buildings bring along.</summary>
static class Paving
{
    /// <summary>A band along a way.</summary>
    /// <param name="aside">from the way's middle to the right</param>
    public static Clay Band(this Clay world, Paint paint, double width, Way way, float aside = 0)
    {
        Vector2[] line = [.. way.Points.Select(point => point.Place)];
        return world.Line(paint, width, [.. line.Select((place, i) => place + aside * RightOf(line, i))]);
    }

    public static Clay Dashed(this Clay world, Paint paint, double width, Way way, float dash)
    {
        foreach (var (place, heading) in way.Every(2 * dash)) world.On(place.X, place.Y, heading).Patch(paint, width, dash);
        return world;
    }

    /// <summary>Areas of slabs with a pale rim round them all.</summary>
    public static Clay Slabs(this Clay world, IEnumerable<Rect> areas)
    {
        const double rim = .5;
        foreach (var area in areas)
        {
            world.At(area.Centre.X, .006, area.Centre.Y).Patch(Kerb, area.Width + 2 * rim, area.Height + 2 * rim);
            world.At(area.Centre.X, -.012, area.Centre.Y).Paved(area.Width, area.Height, Apron, ApronJoint, Clay.Tile);
        }

        return world;
    }

    static Vector2 RightOf(Vector2[] line, int i)
    {
        var along = Vector2.Normalize(line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)]);
        return new(along.Y, -along.X);
    }
}
