/*
 * Eases a value to its target with a damped spring, one call per frame. The float and Vector2
 * forms pad their values with zeros and use the Vector3 form, so all three move alike.
 */
using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Moves a value towards a target like a spring, but never past the target. The caller keeps the velocity between frames.</summary>
public static class SmoothDamp
{
    public static float Step(float current, float target, ref float velocity, float smoothTime, float maximumSpeed, float seconds)
    {
        var moving = new Vector3(velocity, 0, 0);
        var result = Step(new Vector3(current, 0, 0), new(target, 0, 0), ref moving, smoothTime, maximumSpeed, seconds);
        velocity = moving.X;
        return result.X;
    }

    public static Vector2 Step(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float maximumSpeed, float seconds)
    {
        var moving = new Vector3(velocity, 0);
        var result = Step(new Vector3(current, 0), new(target, 0), ref moving, smoothTime, maximumSpeed, seconds);
        velocity = new(moving.X, moving.Y);
        return new(result.X, result.Y);
    }

    public static Vector3 Step(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float maximumSpeed, float seconds)
    {
        // A smooth time of zero would divide by zero below.
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime, x = omega * seconds;
        // Approximates e to the power of -x: for x = 1 it gives about 0.368.
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);

        var change = current - target;
        float length = change.Length(), longest = maximumSpeed * smoothTime;
        // Shortening the whole vector limits the speed but keeps the direction.
        if (length > longest) change *= longest / length;

        var push = (velocity + omega * change) * seconds;
        velocity = (velocity - omega * push) * decay;
        var result = current - change + (change + push) * decay;
        // A positive product means that the step went past the target; it then ends there, at
        // rest.
        if (Vector3.Dot(target - current, result - target) <= 0) return result;

        velocity = Vector3.Zero;
        return target;
    }
}
