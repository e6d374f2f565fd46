namespace Ostrevia.Game;

/// <summary>Stops the player's experience one point before the last level would end.</summary>
public sealed class PlayerLevelLimiter : IPlayerLevelLimiter
{
    IPlayerLevelController? _level;

    /// <summary>Sets the service for levels, which is created later: it needs the inventory, and the inventory needs this limiter.</summary>
    public void SetDependency(IPlayerLevelController level) => _level = level;

    public bool CanAddMoreExperience(int count, out int expCount)
    {
        int remaining = Math.Max(0, _level!.MaximumExperience - _level!.TotalReceivedExperience - 1);
        expCount = Math.Min(count, remaining);
        return remaining > 0;
    }
}

public static class PlayerLevelLimiterRegister
{
    public static void AddPlayerLevelLimiter(this ServicesSystem services) =>
        services.Add<IPlayerLevelLimiter>(services.Add(new PlayerLevelLimiter()));

    public static void PlayerLevelLimiterSetDependency(this ServicesSystem services) =>
        services.Get<PlayerLevelLimiter>().SetDependency(services.Get<IPlayerLevelController>());
}
