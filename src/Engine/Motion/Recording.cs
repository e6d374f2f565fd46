using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A place on a recorded way, and the time at which it is reached.</summary>
/// <param name="Time">in seconds from the start</param>
public readonly record struct Pose(float Time, Vector3 Position, Quaternion Rotation);

/// <summary>A recorded way through the world, with all its turns and stops. It can be played on any node.</summary>
/// <param name="poses">in the order of their times</param>
public sealed class Recording(params Pose[] poses)
{
    const int PosesToPoint = 12;

    public float Duration => poses.Length > 0 ? poses[^1].Time : 0;

    /// <summary>
    /// Makes the recording of a vehicle that drives through all points on a smooth curve. The vehicle starts and ends at rest.
    /// </summary>
    /// <param name="speed">the full speed, in units a second; the vehicle is slower at the start and at the end</param>
    /// <param name="backwards">whether the vehicle drives in reverse</param>
    public static Recording Drive(IReadOnlyList<Vector3> points, float speed, bool backwards = false)
    {
        if (points.Count < 2) return new();
        var way = SmoothPath.Through([.. points.Skip(1)]);
        var places = new Vector3[(points.Count - 1) * PosesToPoint + 1];
        float[] lengths = new float[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = way(points[0], i / (float)(places.Length - 1));
            if (i > 0) lengths[i] = lengths[i - 1] + Vector3.Distance(places[i], places[i - 1]);
        }

        // Speeding up from rest takes twice as long as the same way at full speed, and so does braking.
        float whole = lengths[^1], ramp = MathF.Min(speed, whole / 2);
        var rotation = Quaternion.Identity;
        return new([.. places.Select((place, i) =>
        {
            var ahead = places[Math.Min(i + 1, places.Length - 1)] - places[Math.Max(i - 1, 0)];
            if (Turn.TryAlong(backwards ? -ahead : ahead, out var along)) rotation = along;
            return new Pose(TimeAt(lengths[i]), place, rotation);
        })]);

        float TimeAt(float length) => speed <= 0 || whole <= 0 ? 0
            : length < ramp ? 2 * MathF.Sqrt(length * ramp) / speed
            : length > whole - ramp ? (whole + 2 * ramp - 2 * MathF.Sqrt((whole - length) * ramp)) / speed
            : (length + ramp) / speed;
    }

    public Pose At(float time)
    {
        int next = 0;
        while (next < poses.Length && poses[next].Time <= time) next++;
        if (next == 0 || next == poses.Length) return poses[Math.Max(0, next - 1)];
        var (from, to) = (poses[next - 1], poses[next]);
        float part = (time - from.Time) / (to.Time - from.Time);
        return new(time, Vector3.Lerp(from.Position, to.Position, part), Quaternion.Slerp(from.Rotation, to.Rotation, part));
    }

    /// <summary>
    /// Moves a node along the way. The node is put at the start at once, and stays at the end. Without a recording, the motion ends at once.
    /// </summary>
    public static Motion Play(Recording? recording, Node3D node, Tweens tweens)
    {
        float duration = recording?.Duration ?? 0;
        if (duration > 0) Place(0);
        return tweens.Along(static () => 0f, Place, duration, (_, part) => part * duration).Eased(Eases.Linear).On(node);

        void Place(float time)
        {
            if (duration <= 0) return;
            var pose = recording!.At(time);
            (node.Position, node.Rotation) = (pose.Position, pose.Rotation);
        }
    }
}
