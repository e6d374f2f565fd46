namespace Ostrevia.Game;

/// <summary>Says which level the player is at.</summary>
public interface IPlayerLevelDispatcher
{
    /// <summary>With each level that the player is set to, also when the game loads.</summary>
    event Action<int> OnLevelChanged;

    /// <summary>With each level that the player has gained.</summary>
    event Action<int> OnNewLevel;

    void DispatchPlayerLevelChanged(int level);
    void DispatchPlayerLevelNew(int level);
}

public sealed class PlayerLevelDispatcher : IPlayerLevelDispatcher
{
    public event Action<int>? OnLevelChanged;
    public event Action<int>? OnNewLevel;

    public void DispatchPlayerLevelChanged(int level) => OnLevelChanged.CallEach(level);

    public void DispatchPlayerLevelNew(int level) => OnNewLevel.CallEach(level);
}

public static class PlayerLevelDispatcherRegisterSystem
{
    public static void AddPlayerLevelDispatcherSystem(this ServicesSystem services) =>
        services.Add<IPlayerLevelDispatcher>(new PlayerLevelDispatcher());
}
