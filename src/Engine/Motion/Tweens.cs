using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>All motions of a stage. A new motion does not end older motions of the same target: kill those first.</summary>
public sealed class Tweens
{
    readonly LiveList<Motion> _running = new();
    readonly List<Motion> _ended = [];
    readonly Random _random;

    internal Tweens(Random random) => _random = random;

    /// <summary>Whether any motion is moving a view. Motions that have not begun, or that go on for ever, do not count.</summary>
    public bool AreMovingViews
    {
        get
        {
            bool isMoving = false;
            _running.Each(0, (motion, _) => isMoving |= motion.MovesView);
            return isMoving;
        }
    }

    public Motion To(Func<float> read, Action<float> write, float to, float seconds) =>
        Start(new Tween<float>(read, write, seconds, (from, part) => from + (to - from) * part));

    public Motion To(Func<Vector2> read, Action<Vector2> write, Vector2 to, float seconds) =>
        Start(new Tween<Vector2>(read, write, seconds, (from, part) => Vector2.Lerp(from, to, part)));

    public Motion To(Func<Vector3> read, Action<Vector3> write, Vector3 to, float seconds) =>
        Start(new Tween<Vector3>(read, write, seconds, (from, part) => Vector3.Lerp(from, to, part)));

    /// <summary>Turns to a rotation by the shortest way.</summary>
    public Motion To(Func<Quaternion> read, Action<Quaternion> write, Quaternion to, float seconds) =>
        Start(new Tween<Quaternion>(read, write, seconds, (from, part) => Quaternion.Slerp(from, to, part)));

    /// <summary>
    /// Moves any value. The function "way" gets the first value and the eased time, which is 0 at the start and 1 at the end. It returns the
    /// present value.
    /// </summary>
    public Motion Along<T>(Func<T> read, Action<T> write, float seconds, Func<T, float, T> way) =>
        Start(new Tween<T>(read, write, seconds, way));

    /// <summary>Moves along a smooth line through some points, beginning where the value is.</summary>
    public Motion Path(Func<Vector3> read, Action<Vector3> write, IReadOnlyList<Vector3> points, float seconds) =>
        Start(new Tween<Vector3>(read, write, seconds, SmoothPath.Through(points)));

    public Motion Punch(Func<Vector3> read, Action<Vector3> write, Vector3 blow, float seconds, int vibrato = 10, float elasticity = 1) =>
        Start(new Tween<Vector3>(read, write, seconds, Swings.Punch(blow, seconds, vibrato, elasticity))).Eased(Eases.Linear);

    public Motion Shake(Func<Vector3> read, Action<Vector3> write, Vector3 strength, float seconds, int vibrato = 10, float randomness = 90) =>
        Start(new Tween<Vector3>(read, write, seconds, Swings.Shake(strength, seconds, vibrato, randomness, _random))).Eased(Eases.Linear);

    public Sequence Sequence() => (Sequence)Start(new Sequence());

    /// <summary>Calls something once after some seconds, unless the motion is killed before.</summary>
    public Motion Call(float after, Action call) => Sequence().Pause(after).OnComplete(call);

    public void KillAll(object target) => _running.Each(target, static (motion, owner) =>
    {
        if (motion.Target == owner) motion.Kill();
    });

    internal void Advance(float seconds)
    {
        _running.Each((this, seconds), static (motion, state) =>
        {
            if (!motion.IsInner) Advance(motion, state.seconds);
            if (motion.IsInner || !motion.IsRunning) state.Item1._ended.Add(motion);
        });
        foreach (var motion in _ended) _running.Remove(motion);
        _ended.Clear();
    }

    /// <summary>Moves a motion on. A motion that fails is killed, since it would fail again in each frame.</summary>
    static void Advance(Motion motion, float seconds)
    {
        try
        {
            motion.Advance(seconds);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            motion.Kill();
        }
    }

    Motion Start(Motion motion)
    {
        _running.Add(motion);
        return motion;
    }
}
