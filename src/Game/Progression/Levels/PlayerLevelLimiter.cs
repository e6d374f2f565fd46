namespace Ostrevia.Game;

public interface IPlayerLevelLimiter
{
    /// <summary>False at the highest level.</summary>
    bool CanAddMoreExperience(int count, out int expCount);
}

public sealed class StandInLevelLimiter : IPlayerLevelLimiter
{
    public bool CanAddMoreExperience(int count, out int expCount)
    {
        expCount = count;
        return true;
    }
}

public static class PlayerLevelLimiterRegister
{
    public static void AddPlayerLevelLimiter(this ServicesSystem services) => services.Add<IPlayerLevelLimiter, StandInLevelLimiter>();
}
