using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// The water: the sea, the harbour, and a river. The river comes from the west and runs between the airport and the truck yard into the sea.
/// </summary>
public static class WaterPlan
{
    /// <summary>The z of the river's middle where the river runs straight, under all three bridges.</summary>
    public const float Narrows = -15.5f;

    /// <summary>The water of the harbour between the quays.</summary>
    public static readonly Rect Basin = Rect.Between(new(236, -36), new(258, 30));

    /// <summary>The areas round the harbour's basin that are paved with slabs.</summary>
    public static readonly Rect[] Quays =
    [
        Rect.Between(new(222, -36), new(236, -6)), Rect.Between(new(198, -6), new(236, 30)), Rect.Between(new(216, 30), new(270, 42)),
        Rect.Between(new(258, -36), new(270, 30)),
    ];

    static readonly Rect OpenSea = Rect.Between(new(230, -900), new(1500, -90));

    /// <summary>Returns the z of the river's middle at this x.</summary>
    public static float RiverBed(float x) =>
        float.Lerp(-19.4f + 0.7f * MathF.Sin(x * 0.045f + 0.6f), Narrows, Rise(x, -38, -2)) - 45 * Rise(x, 160, 235);

    /// <summary>Returns the distance to the edge of the water. It is negative in the water.</summary>
    public static float DistanceToShore(Vector2 place)
    {
        float wave = 0.9f * MathF.Sin(place.X * 0.07f + 2) + 0.6f * MathF.Sin(place.Y * 0.11f + place.X * 0.19f);
        float halfWidth = 7.2f - 1.8f * Rise(place.X, -38, -2) + 6 * Rise(place.X, 160, 200);
        float river = MathF.Abs(place.Y - RiverBed(place.X)) - halfWidth + 0.5f * wave;
        float sea = OpenSea.DistanceTo(place) - 60 + 1.5f * wave;

        // The bed of the harbour reaches under the quays, so that no beach lies before their walls.
        float harbour = Basin.DistanceTo(place) - 4;
        return MathF.Min(harbour, MathF.Min(river, sea));
    }

    /// <summary>Returns the distance to the nearest edge of the area. It is negative inside the area.</summary>
    public static float DistanceTo(this Rect area, Vector2 place)
    {
        var outside = Vector2.Abs(place - area.Centre) - area.Size / 2;
        return Vector2.Max(outside, Vector2.Zero).Length() + MathF.Min(0, MathF.Max(outside.X, outside.Y));
    }

    /// <summary>Rises from 0 to 1 in a soft step between two values.</summary>
    static float Rise(float x, float from, float to)
    {
        float share = Math.Clamp((x - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }
}
