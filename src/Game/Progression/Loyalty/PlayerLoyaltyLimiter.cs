namespace Ostrevia.Game;

/// <summary>Stops the points exactly where the last level begins.</summary>
public sealed class PlayerLoyaltyLimiter(Lazy<IPlayerLoyaltyController> loyalty) : IPlayerLoyaltyLimiter
{
    public bool CanAddMoreLoyalty(int amount, out int loyaltyAmount)
    {
        int remaining = Math.Max(0, loyalty.Value.MaxLoyaltyPoints - loyalty.Value.TotalReceivedLoyaltyPoints);
        loyaltyAmount = Math.Min(amount, remaining);
        return remaining > 0;
    }
}

public static class PlayerLoyaltyLimiterRegister
{
    public static void AddPlayerLoyaltyLimiter(this ServicesSystem services) => services.Add<IPlayerLoyaltyLimiter, PlayerLoyaltyLimiter>();
}
