namespace Ostrevia.Game;

/// <summary>Stops the player's loyalty points exactly where the last level begins.</summary>
public sealed class PlayerLoyaltyLimiter : IPlayerLoyaltyLimiter
{
    IPlayerLoyaltyController? _loyalty;

    /// <summary>
    /// Sets the controller of the loyalty points. The constructor cannot ask for it: the controller needs the inventory, and the inventory
    /// needs this limiter.
    /// </summary>
    public void SetDependency(IPlayerLoyaltyController loyalty) => _loyalty = loyalty;

    public bool CanAddMoreLoyalty(int amount, out int loyaltyAmount)
    {
        int remaining = Math.Max(0, _loyalty!.MaxLoyaltyPoints - _loyalty!.TotalReceivedLoyaltyPoints);
        loyaltyAmount = Math.Min(amount, remaining);
        return remaining > 0;
    }
}

public static class PlayerLoyaltyLimiterRegister
{
    public static void AddPlayerLoyaltyLimiter(this ServicesSystem services) =>
        services.Add<IPlayerLoyaltyLimiter>(services.Add(new PlayerLoyaltyLimiter()));

    public static void PlayerLoyaltyLimiterSetDependency(this ServicesSystem services) =>
        services.Get<PlayerLoyaltyLimiter>().SetDependency(services.Get<IPlayerLoyaltyController>());
}
