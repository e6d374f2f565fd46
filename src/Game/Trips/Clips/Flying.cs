using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Calculates the movements of take-offs and landings. Both go southwards along the runway. A take-off ends in the haze south of the airport. A
/// landing begins in the haze north of it, except in the first lesson.
/// </summary>
static class Flying
{
    const float TakeOffAcceleration = 8, ClimbingSpeed = 52, ClimbSlope = 0.27f, TakeOffLength = 500;
    const float LandingSpeed = 38, GlideSlope = 0.15f;

    /// <summary>The distance from the start of the way "run" to the point where the wheels touch the ground, in units.</summary>
    const float TouchDown = 10;

    /// <summary>The length of the bend between the runway and the slope on which the aircraft climbs or sinks, in units.</summary>
    const float Rounding = 25;

    /// <summary>
    /// By how many degrees the nose is raised while only the main wheels are on the ground, while the aircraft climbs, and while it sinks.
    /// While it sinks, the nose points down a little. On the ground, a higher nose would let a long tail touch the runway.
    /// </summary>
    const float PitchOnWheels = 5, ClimbPitch = 15, GlidePitch = -2;

    /// <summary>The distance between the middle of the aircraft and its main wheels, in units. The aircraft tips about these wheels.</summary>
    const float MainWheels = 0.6f;

    public static IEnumerable<Pose> TakeOff(Way run)
    {
        float liftOff = run.Length / 2;
        float speed = 0;
        for (float time = 0, rolled = 0; rolled < TakeOffLength; time += Taxiing.PoseSeconds)
        {
            float flown = rolled - liftOff;
            float pitch = PitchOnWheels * Between(-18, 0, flown) + (ClimbPitch - PitchOnWheels) * Between(4, 45, flown);
            yield return PoseOn(run, time, rolled, HeightAt(flown, ClimbSlope), pitch);
            speed = MathF.Min(ClimbingSpeed, speed + TakeOffAcceleration * Taxiing.PoseSeconds);
            rolled += speed * Taxiing.PoseSeconds;
        }
    }

    /// <param name="approach">how far before the touchdown the landing begins, in units</param>
    /// <param name="endSpeed">the speed at the end of the run, in units a second</param>
    public static IEnumerable<Pose> Landing(Way run, float approach, float endSpeed = 0)
    {
        float gliding = approach / LandingSpeed;
        float braking = 2 * (run.Length - TouchDown) / (LandingSpeed + endSpeed);
        int poses = (int)((gliding + braking) / Taxiing.PoseSeconds);
        for (int i = 0; i <= poses; i++)
        {
            float time = (gliding + braking) * i / poses;
            float braked = MathF.Max(0, time - gliding);
            float rolled = LandingSpeed * (time - gliding) - (LandingSpeed - endSpeed) * braked * braked / (2 * braking);
            float pitch = float.Lerp(GlidePitch, PitchOnWheels, Between(-90, -10, rolled)) * (1 - Between(6, 40, rolled));
            yield return PoseOn(run, time, TouchDown + rolled, HeightAt(-rolled, GlideSlope), pitch);
        }
    }

    static float HeightAt(float fromWheelsOnGround, float slope) =>
        fromWheelsOnGround <= 0 ? 0 : slope * fromWheelsOnGround * fromWheelsOnGround / (fromWheelsOnGround + Rounding);

    /// <summary>Returns a number that rises smoothly from 0 to 1 while the value goes from the first limit to the second.</summary>
    static float Between(float from, float to, float value)
    {
        float part = Math.Clamp((value - from) / (to - from), 0, 1);
        return part * part * (3 - 2 * part);
    }

    static Pose PoseOn(Way run, float time, float along, float height, float pitch)
    {
        float tipped = MainWheels * MathF.Sin(float.DegreesToRadians(pitch));
        return new(time, new Vector3(run.Start.X, height + tipped, run.Start.Z - along), Turn.Degrees(-pitch, 180, 0));
    }
}
