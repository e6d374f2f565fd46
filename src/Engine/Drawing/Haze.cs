using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Says where the haze over distant land lies. The shader light.glsl draws the haze.</summary>
/// <param name="Land">the land of the city that is shown, which stays clear unless it is far away</param>
/// <param name="From">about how far from the eye the haze begins, in units</param>
internal readonly record struct Haze(Rect Land, float From)
{
    public static Haze Of(World world) => new(world.Land, world.IsTransparent ? 1e6f : MathF.Max(85, world.Camera.Distance));

    /// <summary>Whether haze hides a place at this distance from the eye almost completely.</summary>
    public bool Hides(Vector3 place, float distance)
    {
        var ground = new Vector2(place.X, place.Z);
        return distance > 1.45f * From && Vector2.Distance(ground, Vector2.Clamp(ground, Land.Min, Land.Max)) > 105;
    }
}
