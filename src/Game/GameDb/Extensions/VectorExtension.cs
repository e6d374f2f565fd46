using System.Globalization;
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Converts between places in the world, points on the map, and texts such as "1.5;0;-2". In the world, y is the height.</summary>
public static class VectorExtension
{
    public static bool TryParseVector3(this string text, out Vector3 vector)
    {
        vector = default;
        if (text.Split(';') is not [var first, var second, var third]) return false;
        if (!first.TryParseFloat(out float x) || !second.TryParseFloat(out float y) || !third.TryParseFloat(out float z)) return false;
        vector = new(x, y, z);
        return true;
    }

    public static (float X, float Y, float Z) ToTuple(this Vector3 vector) => (vector.X, vector.Y, vector.Z);
    public static Vector3 ToVector3(this (float X, float Y, float Z) vector) => new(vector.X, vector.Y, vector.Z);

    public static Vector3 ToX0Y(this Vector2 point) => new(point.X, 0, point.Y);
    public static Vector3 ToX0Z(this Vector3 place) => place with { Y = 0 };
    public static Vector2 ToXZ(this Vector3 place) => new(place.X, place.Z);

    // Nothing in the game uses the methods below.

    /// <summary>Writes a place as a text such as "1.5;0;-2".</summary>
    public static string AsString(this Vector3 vector) => string.Create(CultureInfo.InvariantCulture, $"{vector.X};{vector.Y};{vector.Z}");

    public static Vector3 ToX0Y(this (int X, int Y) point) => new(point.X, 0, point.Y);

    public static (int X, int Y) ToXZi(this Vector3 place) => ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));
}
