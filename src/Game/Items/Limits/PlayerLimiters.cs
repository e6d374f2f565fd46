namespace Ostrevia.Game;

public interface IPlayerLevelLimiter
{
    /// <summary>How much of some experience the player can still get. False at the highest level.</summary>
    bool CanAddMoreExperience(int count, out int expCount);
}

public interface IPlayerLoyaltyLimiter
{
    /// <summary>How much of some loyalty the player can still get. False at the highest level.</summary>
    bool CanAddMoreLoyalty(int amount, out int loyaltyAmount);
}
