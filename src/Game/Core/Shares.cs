namespace Ostrevia.Game;

/// <summary>
/// Shares of whole amounts, rounded up. A share counts as the decimal number that its author wrote: 0.3f is a little more
/// than 0.3, and would make 31 of 100.
/// </summary>
public static class Shares
{
    /// <summary>Sums of shares are off in the seventh place, and no author writes more than five.</summary>
    const int Places = 5;

    /// <summary>15 % of 100 is 15, and of 101 it is 16.</summary>
    public static int Of(int amount, float share) => int.CreateSaturating(Math.Ceiling(amount * Math.Round((decimal)share, Places)));

    /// <summary>How full a bar is, from 0 to 1; 0 where there is nothing to fill.</summary>
    public static float Ratio(long part, long whole) => whole > 0 ? Math.Clamp((float)part / whole, 0, 1) : 0;

    /// <summary>An amount with its bonuses. Each is a share of the plain amount, and is rounded up on its own.</summary>
    public static int Add(int amount, params ReadOnlySpan<float> shares)
    {
        long sum = amount;
        foreach (float share in shares) sum += Of(amount, share);
        return int.CreateSaturating(sum);
    }
}
