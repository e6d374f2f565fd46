using System.Numerics;

namespace Ostrevia.Art;

/// <summary>A point on the ground of the world. Vehicles find the point by its name, if it has one.</summary>
public readonly record struct Waypoint(float X, float Z, string? Name = null)
{
    public Vector2 Place => new(X, Z);

    public static implicit operator Waypoint((float X, float Z) place) => new(place.X, place.Z);
    public static implicit operator Waypoint((float X, float Z, string Name) place) => new(place.X, place.Z, place.Name);
}

/// <summary>
/// A line on the ground with rounded bends, such as the middle of a road. Vehicles follow a way from its first corner to its last. They can
/// change from one way to another where one of the two begins or ends on a point of the other.
/// </summary>
/// <param name="Radius">the radius of the bends; a bend is tighter where two corners are too close together</param>
public sealed record Way(float Radius, params Waypoint[] Corners)
{
    const float DegreesPerPiece = 11.25f;

    /// <summary>The points of the line with its bends rounded. Both ends, named corners, and corners on a straight stay as they are.</summary>
    public IReadOnlyList<Waypoint> Points { get; } = Round(Radius, Corners);

    public Waypoint Start => Corners[0];
    public Waypoint End => Corners[^1];

    public float Length => Points.Zip(Points.Skip(1), (from, to) => Vector2.Distance(from.Place, to.Place)).Sum();

    public float DistanceTo(Vector2 place)
    {
        float nearest = float.MaxValue;
        for (int i = 1; i < Points.Count; i++)
        {
            var from = Points[i - 1].Place;
            var along = Points[i].Place - from;
            float share = Math.Clamp(Vector2.Dot(place - from, along) / along.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(place, from + along * share));
        }

        return MathF.Sqrt(nearest);
    }

    /// <summary>Returns places at equal distances along the line, each with its heading in degrees.</summary>
    public IEnumerable<(Vector2 Place, float Heading)> Every(float spacing)
    {
        float next = spacing / 2;
        for (int i = 1; i < Points.Count; i++)
        {
            var from = Points[i - 1].Place;
            var along = Points[i].Place - from;
            float length = along.Length();
            float heading = float.RadiansToDegrees(MathF.Atan2(along.X, along.Y));
            for (; next < length; next += spacing) yield return (from + along * (next / length), heading);
            next -= length;
        }
    }

    static List<Waypoint> Round(float radius, Waypoint[] corners)
    {
        List<Waypoint> points = [corners[0]];
        for (int i = 1; i < corners.Length; i++)
        {
            IEnumerable<Waypoint> next = IsBend(corners, i) ? Bend(radius, corners, i) : [corners[i]];
            foreach (var point in next)
            {
                // A bend may use up the whole straight beside it, so that the bend begins or ends exactly on the next point of the line. Only
                // one of the two points is kept: the corner rather than the end of a bend, since a corner may have a name.
                if (Vector2.Distance(point.Place, points[^1].Place) > 0.01f) points.Add(point);
                else if (!IsBend(corners, i)) points[^1] = point;
            }
        }

        return points;
    }

    static bool IsBend(Waypoint[] corners, int i) => i > 0 && i < corners.Length - 1 && corners[i].Name is null && MathF.Abs(TurnAt(corners, i)) > 0.01f;

    /// <summary>Returns the angle by which the line turns at a corner, in radians. It is positive for a turn to the left.</summary>
    static float TurnAt(Waypoint[] corners, int i)
    {
        var come = corners[i].Place - corners[i - 1].Place;
        var go = corners[i + 1].Place - corners[i].Place;
        return MathF.Atan2(Outline.Cross(come, go), Vector2.Dot(come, go));
    }

    static IEnumerable<Waypoint> Bend(float radius, Waypoint[] corners, int i)
    {
        float turn = TurnAt(corners, i);
        float tangent = MathF.Tan(MathF.Abs(turn) / 2);
        float reach = MathF.Min(radius * tangent, MathF.Min(RoomTowards(i - 1), RoomTowards(i + 1)));
        var come = Vector2.Normalize(corners[i].Place - corners[i - 1].Place);
        var spoke = new Vector2(come.Y, -come.X) * MathF.Sign(turn) * reach / tangent;
        var middle = corners[i].Place - come * reach - spoke;
        int pieces = Math.Max(1, (int)MathF.Round(float.RadiansToDegrees(MathF.Abs(turn)) / DegreesPerPiece));
        for (int piece = 0; piece <= pieces; piece++)
        {
            var point = middle + Vector2.Transform(spoke, Matrix3x2.CreateRotation(turn * piece / pieces));
            yield return new(point.X, point.Y);
        }

        float RoomTowards(int other) => Vector2.Distance(corners[i].Place, corners[other].Place) / (IsBend(corners, other) ? 2 : 1);
    }
}
