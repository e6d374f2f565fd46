namespace Ostrevia.Game;

public interface IPlayerLevelLimiter
{
    /// <summary>
    /// Finds how much of the given experience the player can still get. False when he already has the most experience that is possible.
    /// </summary>
    bool CanAddMoreExperience(int count, out int expCount);
}

public interface IPlayerLoyaltyLimiter
{
    /// <summary>Finds how many of the given loyalty points the player can still get. False at the highest level, where he gets none.</summary>
    bool CanAddMoreLoyalty(int amount, out int loyaltyAmount);
}
