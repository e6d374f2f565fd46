namespace Ostrevia.Game;

public interface IPlayerLoyaltyLimiter
{
    bool CanAddMoreLoyalty(int amount, out int loyaltyAmount);
}

public sealed class StandInLoyaltyLimiter : IPlayerLoyaltyLimiter
{
    public bool CanAddMoreLoyalty(int amount, out int loyaltyAmount)
    {
        loyaltyAmount = amount;
        return true;
    }
}

public static class PlayerLoyaltyLimiterRegister
{
    public static void AddPlayerLoyaltyLimiter(this ServicesSystem services) => services.Add<IPlayerLoyaltyLimiter, StandInLoyaltyLimiter>();
}
