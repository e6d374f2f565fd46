using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Turns drags into movements of the showcase. A drag to the side turns the vehicle, which then slows down by itself. A drag up or down moves
/// the background, as if the camera were tilted. The background then springs back.
/// </summary>
public sealed class Turntable
{
    public const float LowestPitch = -10, HighestPitch = 20;

    const float YawPerPoint = 0.2f, PitchPerPoint = 0.05f;

    /// <summary>
    /// A drag turns the vehicle and tilts the view. When one of these two angles is more than this many times the other, the smaller angle is
    /// ignored.
    /// </summary>
    const float Dominance = 3;

    /// <summary>
    /// The speed after a drag, in degrees a second, for each degree that the vehicle has turned in the last frame of the drag.
    /// </summary>
    const float CoastingPerDegree = 14.3f;

    const float Braking = 3.55f, SpringBack = 10;

    /// <summary>
    /// The smallest speed, in degrees a second, and the smallest tilt, in degrees. Anything below them counts as 0, so that the picture comes
    /// to rest.
    /// </summary>
    const float LeastSpeed = 0.5f, LeastPitch = 0.01f;

    float _yawToCome, _pitchToCome, _speed;

    public float Yaw { get; private set; }
    public float Pitch { get; private set; }
    public bool IsDragged { get; set; }

    /// <param name="way">how far the pointer has moved, in points</param>
    public void Drag(Vector2 way)
    {
        float yaw = way.X * YawPerPoint;
        float pitch = way.Y * PitchPerPoint;
        if (MathF.Abs(pitch) <= Dominance * MathF.Abs(yaw)) _yawToCome -= yaw;
        if (MathF.Abs(yaw) <= Dominance * MathF.Abs(pitch)) _pitchToCome -= pitch;
    }

    public void Advance(float seconds)
    {
        Yaw += _yawToCome;
        Pitch = Math.Clamp(Pitch + _pitchToCome, LowestPitch, HighestPitch);
        if (IsDragged) _speed = _yawToCome * CoastingPerDegree;
        else Coast(seconds);
        _yawToCome = _pitchToCome = 0;
    }

    void Coast(float seconds)
    {
        _speed *= 1 - MathF.Min(1, Braking * seconds);
        if (MathF.Abs(_speed) < LeastSpeed) _speed = 0;
        Yaw += _speed * seconds;

        float back = MathF.Min(1, SpringBack * seconds);
        Pitch *= 1 - back * back * (3 - 2 * back);
        if (MathF.Abs(Pitch) < LeastPitch) Pitch = 0;
    }
}
