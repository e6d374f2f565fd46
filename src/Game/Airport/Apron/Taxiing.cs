using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// How fast a vehicle rolls on the apron. The speeds are in units a second, and the acceleration says how much the speed grows each second.
/// </summary>
public readonly record struct Pace(float OnStraights, float InBends, float Acceleration);

/// <summary>
/// Turns ways of the ground plan into recordings of vehicles that drive there. A vehicle slows down before bends, and stops at the end of its
/// way.
/// </summary>
public static class Taxiing
{
    /// <summary>The usual time between two places of a recording, in seconds.</summary>
    public const float PoseSeconds = 0.04f;

    /// <summary>The length of the pieces into which a way is divided, in units.</summary>
    const float Piece = 0.1f;

    /// <summary>
    /// A vehicle points along the line between two points of its way, which lie this many pieces behind and ahead of it. So its heading changes
    /// smoothly.
    /// </summary>
    const int HalfWheelbase = 20;

    /// <summary>A way that turns by more than this many degrees in a unit counts as a bend.</summary>
    const float Bending = 2;

    /// <param name="backwards">whether the vehicle drives in reverse</param>
    public static Recording Along(Way way, Pace pace, bool backwards = false) => new([.. PosesAlong(way, pace, backwards)]);

    /// <param name="startSpeed">the speed at the start, in units a second, for a vehicle that is already rolling</param>
    public static IEnumerable<Pose> PosesAlong(Way way, Pace pace, bool backwards = false, float startSpeed = 0)
    {
        Vector2[] places = [way.Start.Place, .. way.Every(Piece).Select(at => at.Place), way.End.Place];
        float[] headings = HeadingsAt(places, way);
        float[] speeds = SpeedsAt(places, headings, pace, startSpeed);
        float time = 0, recorded = -PoseSeconds;
        for (int i = 0; i < places.Length; i++)
        {
            if (i > 0 && places[i] != places[i - 1]) time += 2 * Vector2.Distance(places[i - 1], places[i]) / (speeds[i - 1] + speeds[i]);
            if (time - recorded < PoseSeconds && i < places.Length - 1) continue;
            recorded = time;
            yield return new(time, places[i].ToX0Y(), Turn.Yaw(backwards ? headings[i] + 180 : headings[i]));
        }
    }

    /// <summary>
    /// Delays a recording by some seconds, so that it can follow another recording. If none comes before it, the vehicle waits at its first
    /// place.
    /// </summary>
    public static IEnumerable<Pose> After(this IEnumerable<Pose> poses, float seconds) => poses.Select(pose => pose with { Time = pose.Time + seconds });

    /// <summary>
    /// Returns the headings along a way. At both ends they are exactly those of the way's first and last line, so that recordings join without
    /// a jerk.
    /// </summary>
    static float[] HeadingsAt(Vector2[] places, Way way)
    {
        var atStart = Vector2.Normalize(way.Corners[1].Place - way.Start.Place);
        var atEnd = Vector2.Normalize(way.End.Place - way.Corners[^2].Place);
        int last = places.Length - 1;
        return [.. Enumerable.Range(0, places.Length).Select(i =>
        {
            int reach = Math.Min(HalfWheelbase, Math.Min(i, last - i));
            var atNearerEnd = i < last - i ? atStart : atEnd;
            var chord = reach > 0 ? Vector2.Normalize(places[i + reach] - places[i - reach]) : atNearerEnd;
            var ahead = Vector2.Lerp(atNearerEnd, chord, (float)reach / HalfWheelbase);
            return float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Y));
        })];
    }

    static float[] SpeedsAt(Vector2[] places, float[] headings, Pace pace, float startSpeed)
    {
        float[] speeds = new float[headings.Length];
        speeds[0] = startSpeed;
        for (int i = 1; i < speeds.Length - 1; i++)
        {
            float turn = MathF.Abs(MathF.IEEERemainder(headings[i + 1] - headings[i], 360)) / Piece;
            speeds[i] = MathF.Min(turn > Bending ? pace.InBends : pace.OnStraights, Reached(i, from: i - 1));
        }

        for (int i = speeds.Length - 2; i > 0; i--) speeds[i] = MathF.Min(speeds[i], Reached(i, from: i + 1));
        return speeds;

        float Reached(int to, int from) => MathF.Sqrt(speeds[from] * speeds[from] + 2 * pace.Acceleration * Vector2.Distance(places[from], places[to]));
    }
}
