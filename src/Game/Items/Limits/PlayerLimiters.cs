namespace Ostrevia.Game;

public interface IPlayerLevelLimiter
{
    /// <summary>False at the highest level.</summary>
    bool CanAddMoreExperience(int count, out int expCount);
}

public interface IPlayerLoyaltyLimiter
{
    /// <summary>False at the highest level.</summary>
    bool CanAddMoreLoyalty(int amount, out int loyaltyAmount);
}
