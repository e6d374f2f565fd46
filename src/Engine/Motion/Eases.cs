/*
 * Supplies stateless curves that a motion applies to its share of time before it shows a value;
 * Out and InOut derive further curves by mirroring a slow-start one.
 */
namespace Ostrevia.Engine;

/// <summary>
/// Lets a motion speed up or slow down. It turns the share of the time that has passed into the share of the way that is done. Both begin at 0
/// and end at 1.
/// </summary>
public delegate float Ease(float at);

public static class Eases
{
    const float UsualOvershoot = 1.70158f;

    /// <summary>
    /// Static fields are set from top to bottom, so a curve must stand above those built from it,
    /// or Out and InOut capture null.
    /// </summary>
    public static readonly Ease Linear = at => at;
    public static readonly Ease InQuad = at => at * at;
    public static readonly Ease OutQuad = Out(InQuad);
    public static readonly Ease InCubic = at => at * at * at;
    public static readonly Ease OutCubic = Out(InCubic);
    public static readonly Ease InOutCubic = InOut(InCubic);
    public static readonly Ease InSine = at => 1 - MathF.Cos(at * MathF.PI / 2);
    public static readonly Ease OutSine = Out(InSine);
    public static readonly Ease InOutSine = InOut(InSine);
    public static readonly Ease InCirc = at => 1 - MathF.Sqrt(Math.Max(0, 1 - at * at));
    public static readonly Ease OutCirc = Out(InCirc);
    /// <summary>
    /// Without the case for 1, the curve would end at about 0.999.
    /// </summary>
    public static readonly Ease OutExpo = at => at >= 1 ? 1 : 1 - MathF.Pow(2, -10 * at);
    public static readonly Ease OutBounce = Bounce;
    public static readonly Ease InBack = Back(UsualOvershoot);
    public static readonly Ease OutBack = Out(InBack);

    /// <summary>
    /// Dips below 0 first: with the usual overshoot, 0.5 gives about -0.088.
    /// </summary>
    static Ease Back(float overshoot) => at => at * at * ((overshoot + 1) * at - overshoot);

    static Ease Out(Ease way) => at => 1 - way(1 - at);

    /// <summary>
    /// With InCubic, 0.25 gives 0.0625 and 0.75 gives 0.9375.
    /// </summary>
    static Ease InOut(Ease way) => at => at < 0.5f ? way(at * 2) / 2 : 1 - way(2 - at * 2) / 2;

    static float Bounce(float at)
    {
        const float strength = 7.5625f;
        const float part = 1 / 2.75f;
        // Each arm shifts the time to the middle of its arc, where the added constant is the
        // lowest value; neighbouring arcs meet at 1.
        return at switch
        {
            < part => strength * at * at,
            < 2 * part => strength * (at -= 1.5f * part) * at + 0.75f,
            < 2.5f * part => strength * (at -= 2.25f * part) * at + 0.9375f,
            _ => strength * (at -= 2.625f * part) * at + 0.984375f,
        };
    }
}
