namespace Ostrevia.Game;

/// <summary>Calculates shares of whole amounts, rounded up.</summary>
public static class Shares
{
    /// <summary>
    /// Returns a share of an amount, rounded up. The product is a float, so what lies just above a whole number counts as the next one: 30 % of
    /// 100 is 31.
    /// </summary>
    public static int Of(int amount, float share) => int.CreateSaturating(MathF.Ceiling(amount * share));

    /// <summary>Returns how full something is, from 0 to 1. If the whole is 0, the result is 0.</summary>
    public static float Ratio(long part, long whole) => whole > 0 ? Math.Clamp((float)part / whole, 0, 1) : 0;

    /// <summary>Adds bonuses to an amount. Each bonus is a share of the amount without bonuses, and is rounded up by itself.</summary>
    public static int Add(int amount, params ReadOnlySpan<float> shares)
    {
        long sum = amount;
        foreach (float share in shares) sum += Of(amount, share);
        return int.CreateSaturating(sum);
    }
}
