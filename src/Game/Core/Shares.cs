namespace Ostrevia.Game;

/// <summary>
/// Calculates shares of whole amounts, rounded up. A share counts as the decimal number that its author wrote. The float 0.3f is a little more
/// than 0.3, so without this rule 0.3 of 100 would be 31.
/// </summary>
public static class Shares
{
    /// <summary>
    /// The number of decimal places that count. Sums of floats are wrong from the seventh place on, and no author writes more than five.
    /// </summary>
    const int Places = 5;

    /// <summary>Returns a share of an amount, rounded up: 15 % of 100 is 15, and 15 % of 101 is 16.</summary>
    public static int Of(int amount, float share) => int.CreateSaturating(Math.Ceiling(amount * Math.Round((decimal)share, Places)));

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
