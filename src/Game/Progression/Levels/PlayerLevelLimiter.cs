namespace Ostrevia.Game;

/// <summary>Stops experience one point before the last level would end.</summary>
public sealed class PlayerLevelLimiter(Lazy<IPlayerLevelController> level) : IPlayerLevelLimiter
{
    public bool CanAddMoreExperience(int count, out int expCount)
    {
        int remaining = Math.Max(0, level.Value.MaximumExperience - level.Value.TotalReceivedExperience - 1);
        expCount = Math.Min(count, remaining);
        return remaining > 0;
    }
}

public static class PlayerLevelLimiterRegister
{
    public static void AddPlayerLevelLimiter(this ServicesSystem services) => services.Add<IPlayerLevelLimiter, PlayerLevelLimiter>();
}
